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

    protected override bool IsBlocked => savePointType == SavePointType.SavePoint && !Tarv.Control.CanInteract;

    protected override bool MustWait => base.MustWait || IsBlocked || Tarv.Game.IsBeginning;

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
