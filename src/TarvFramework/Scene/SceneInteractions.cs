using Halden;

namespace TarvFramework;

/// <summary>
/// What a save point does: open the save menu, save automatically, or save a state from which the player can try again after a defeat.
/// </summary>
public enum SavePointType { SavePoint = 0, AutoSave = 1, RetryPoint = 2 }

[MenuPath("Tarv Framework/Events/Save Point"), SceneIcon("SavePoint.psd")]
public class SavePoint : BaseInteraction, IEventStarter
{
    public SavePointType savePointType;

    /// <summary>Whether the save point disappears after the game was saved there.</summary>
    public bool destroyAfter;

    private Held? block;

    /// <summary>
    /// The number of saves in this game when the player opened the save point. If it has grown since, the player has saved.
    /// </summary>
    private int saveCount;

    public override InteractionType Type => InteractionType.SavePoint;

    public WorldObject? StarterObject => WorldObject;

    public override void StartEvent(WorldObject? startingObject)
    {
        if (EventStarted || IsBlocked)
            return;
        StopAutoDestroy();
        EventStarted = true;
        saveCount = Tarv.SaveGame.SaveCount;
        if (savePointType == SavePointType.SavePoint)
        {
            OpenMenu();
            return;
        }
        // The variables change before the game is saved, so that the saved game contains their new values.
        SetVariables();
        var isAuto = savePointType == SavePointType.AutoSave;
        var isSaved = Tarv.SaveGame.Save(isAuto ? SaveGameHandler.AUTOSAVE_INDEX - Tarv.Game.AutoSaveSlot : SaveGameHandler.RETRY_INDEX);
        if (isAuto && isSaved && Tarv.SaveGameMenu.showAutoSaveMessage)
            Tarv.SaveGameMenu.ShowAutoSaveMessage();
        EventEnded();
    }

    private bool IsBlocked => savePointType == SavePointType.SavePoint && !Tarv.Control.CanInteract;

    protected override bool MustWait => base.MustWait || IsBlocked;

    private void OpenMenu()
    {
        block ??= new(static on => Tarv.Control.SetBlockControl(on ? 1 : -1), this);
        block.Raise();
        var menu = Tarv.SaveGameMenu;
        if (menu.showSPChoice)
            menu.savePoint.Show(this);
        else
            menu.saveMenu.Show(null, starter: this);
    }

    public void EventEnded()
    {
        block?.GiveBack();
        if (destroyAfter && Tarv.SaveGame.SaveCount != saveCount)
        {
            EventStarted = false;
            HaldenWrapper.Destroy(WorldObject);
        }
        else
            FinishRun();
    }

    /// <summary>
    /// Called when the game ends. Unblocks the player's controls, since the save menu has closed without notifying the save point.
    /// </summary>
    protected override void EndWithGame()
    {
        EventStarted = false;
        block?.GiveBack();
    }
}

[MenuPath("Tarv Framework/Events/Shop Interaction"), SceneIcon("ShopEvent.psd")]
public class ShopInteraction : BaseInteraction, IEventStarter
{
    /// <summary>
    /// The id under which the game remembers the shop's stock, if the shop's settings allow this; empty to restock the shop each time.
    /// </summary>
    public string shopSceneID = "";
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;

    /// <summary>Whether the object that starts the interaction, usually the player, turns towards this object.</summary>
    public bool turnToEvent = true;

    /// <summary>Whether this object turns towards the object that starts the interaction, usually the player.</summary>
    public bool turnToPlayer;

    /// <summary>Whether the shop belongs to a faction. Its prices then depend on the faction's sympathy for the player's faction.</summary>
    public bool useFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    private ShopScreen? shopScreen;

    public override InteractionType Type => InteractionType.Shop;

    public WorldObject? StarterObject => WorldObject;

    public override void StartEvent(WorldObject? startingObject)
    {
        StopAutoDestroy();
        if (EventStarted)
            return;
        TurnToEachOther(startingObject, turnToEvent, turnToPlayer);
        WarnIfMissing(TarvDataType.Shop, shopID);
        shopScreen = new(this, shopID, shopSceneID, useFaction ? factionID : -1);
        // Set last, so that the player can try again if an exception prevents the shop from opening.
        EventStarted = true;
    }

    public void EventEnded()
    {
        shopScreen = null;
        SetVariables();
        FinishRun();
    }

    /// <summary>Called when the game ends. Resets this component, since the shop has closed without notifying it.</summary>
    protected override void EndWithGame() => (shopScreen, EventStarted) = (null, false);

    /// <summary>Closes the shop if this object is destroyed, for example because the scene changes.</summary>
    protected override void WhenDestroyed() => shopScreen?.Close();
}

[MenuPath("Tarv Framework/Events/Music Player"), SceneIcon("MusicPlayer.psd")]
public class MusicPlayer : BaseInteraction
{
    /// <summary>The music channel. Pieces of music on different channels can play at the same time.</summary>
    public int channel;
    [TarvEditorInfo(TarvDataType.MusicClip)] public int musicID;
    public MusicPlayType playType;

    /// <summary>How long the music fades in or out, in seconds.</summary>
    public float fadeTime = 1;
    public EaseType interpolate;

    public override InteractionType Type => InteractionType.MusicPlayer;

    public override void StartEvent(WorldObject? startingObject)
    {
        StopAutoDestroy();
        new PlayMusic { channel = channel, type = playType, id = musicID, fade = fadeTime, interpolation = interpolate }.Play();
        SetVariables();
        FinishRun();
    }
}

/// <summary>Attached to a trigger: sets the current area when the player enters it.</summary>
[MenuPath("Tarv Framework/Scenes/Area Name"), SceneIcon("Area.psd")]
public class AreaComponent : Script
{
    [TarvEditorInfo(TarvDataType.Area)] public int areaID;

    /// <summary>Whether the area's name appears on the screen when the player enters the area.</summary>
    public bool show = true;

    /// <summary>Whether editors name the object after its area, for example "Area: Harbour".</summary>
    public bool autoName = true;

    public void SetAutoName()
    {
        if (autoName)
            WorldObject.Name = $"Area: {Tarv.Areas.GetName(areaID)}";
    }

    /// <summary>
    /// Whether the player hasn't touched the trigger since this component was enabled. The player may have been inside before, so the
    /// first contact counts even if it isn't new.
    /// </summary>
    private bool isNew;

    protected override void WhenEnabled() => isNew = true;

    protected override void WhenInContact(Contact contact)
    {
        var enters = contact.Phase == ContactPhase.Enter || contact.Phase == ContactPhase.Stay && isNew;
        if (!enters || !IsActiveAndEnabled || !contact.IsTrigger
            || Tarv.Game.GetPlayer().Alive() is not { } player || contact.OtherObject.Transform.Root != player.Transform.Root)
            return;
        isNew = false;
        Tarv.Game.SetArea(areaID, show);
    }
}
