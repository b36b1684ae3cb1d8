using Halden;

namespace TarvFramework;

/// <summary>Opens the save menu, saves at once, or keeps a point to try again from.</summary>
public enum SavePointType { SavePoint = 0, AutoSave = 1, RetryPoint = 2 }

[MenuPath("Tarv Framework/Events/Save Point"), SceneIcon("SavePoint.psd")]
public class SavePoint : BaseInteraction, IEventStarter
{
    public SavePointType savePointType;

    /// <summary>The save point disappears once the game was saved there.</summary>
    public bool destroyAfter;

    private Held? block;

    /// <summary>How often the game had been saved when it started.</summary>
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
        // Before it saves, so that the loaded game has them, too.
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

    /// <summary>The menu has closed without a word.</summary>
    protected override void EndWithGame()
    {
        EventStarted = false;
        block?.GiveBack();
    }
}

[MenuPath("Tarv Framework/Events/Shop Interaction"), SceneIcon("ShopEvent.psd")]
public class ShopInteraction : BaseInteraction, IEventStarter
{
    /// <summary>The name under which the game remembers the shop's stock.</summary>
    public string shopSceneID = "";
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;

    /// <summary>Who starts it turns to the object.</summary>
    public bool turnToEvent = true;

    /// <summary>The object turns to who starts it.</summary>
    public bool turnToPlayer;

    /// <summary>The shop belongs to a faction, and its prices depend on what that thinks of the player.</summary>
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
        // Only now: a shop that could not open can be tried again.
        EventStarted = true;
    }

    public void EventEnded()
    {
        shopScreen = null;
        SetVariables();
        FinishRun();
    }

    /// <summary>The shop has closed without a word.</summary>
    protected override void EndWithGame() => (shopScreen, EventStarted) = (null, false);

    /// <summary>Nobody buys from a shop that has gone with its scene.</summary>
    protected override void WhenDestroyed() => shopScreen?.Close();
}

[MenuPath("Tarv Framework/Events/Music Player"), SceneIcon("MusicPlayer.psd")]
public class MusicPlayer : BaseInteraction
{
    /// <summary>The music channel. Several pieces can play at once, each on its own.</summary>
    public int channel;
    [TarvEditorInfo(TarvDataType.MusicClip)] public int musicID;
    public MusicPlayType playType;

    /// <summary>Seconds in which the music comes or goes.</summary>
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

/// <summary>The area that the player enters by its trigger.</summary>
[MenuPath("Tarv Framework/Scenes/Area Name"), SceneIcon("Area.psd")]
public class AreaComponent : Script
{
    [TarvEditorInfo(TarvDataType.Area)] public int areaID;

    /// <summary>The player is told the area's name when he comes there.</summary>
    public bool show = true;

    /// <summary>In an editor, the object is called what the area is called.</summary>
    public bool autoName = true;

    public void SetAutoName()
    {
        if (autoName)
            WorldObject.Name = $"Area: {Tarv.Areas.GetName(areaID)}";
    }

    protected override void WhenInContact(Contact contact)
    {
        if (contact is { Phase: ContactPhase.Enter, IsTrigger: true } && Tarv.Game.GetPlayer().Alive() is { } player
            && contact.OtherObject.Transform.Root == player.Transform.Root)
            Tarv.Game.SetArea(areaID, show);
    }
}
