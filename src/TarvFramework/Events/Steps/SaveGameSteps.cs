namespace TarvFramework.Events.Steps;

internal static class EventSaves
{
    /// <summary>The index under which <see cref="SaveGameHandler"/> stores the automatic save of the current slot.</summary>
    public static int Auto => SaveGameHandler.AUTOSAVE_INDEX - Tarv.Game.AutoSaveSlot;
}

/// <summary>Loads the automatically saved game and ends the event.</summary>
[TarvEditorHelp("Auto Load Game")]
[TarvNodeInfo("Game/Save Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class AutoLoadGameStep : BaseEventStep
{
    /// <summary>
    /// Whether to load the game that was saved for a retry after a defeat. Without such a save, loads the slot that was
    /// used last. If there is neither, loads the automatic save.
    /// </summary>
    [TarvEditorHelp("Load From Retry")] public bool retry;

    public override string GetNodeDetails() => $"{(retry ? "Retry" : "AUTO")}: Ends the event";

    public override int GetNextCount() => 0;

    protected override void Run(BaseEvent baseEvent) =>
        Tarv.SaveGame.Load(retry && Tarv.SaveGame.RetryAvailable() ? SaveGameHandler.RETRY_INDEX : EventSaves.Auto);
}

[TarvEditorHelp("Auto Save Game")]
[TarvNodeInfo("Game/Save Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class AutoSaveGameStep : BaseEventStep
{
    /// <summary>
    /// Whether to save the game only for a retry after a defeat. This save is kept in memory, and is lost when the program is closed.
    /// </summary>
    [TarvEditorHelp("Save To Retry")] public bool retry;

    public override string GetNodeDetails() => retry ? "Retry" : "AUTO";

    protected override void Run(BaseEvent baseEvent) => Tarv.SaveGame.Save(retry ? SaveGameHandler.RETRY_INDEX : EventSaves.Auto);
}

[TarvEditorHelp("Call Save Menu"), TarvNodeInfo("Game/Save Game"), TarvEventStep(typeof(GameEvent))]
public class CallSaveLoadMenuStep : BaseEventStep
{
    /// <summary>Whether to open the dialogue of a save point, where the player chooses between saving and loading.</summary>
    [TarvEditorHelp("Call Save Point")] public bool savePoint;

    /// <summary>
    /// Whether to open the menu for loading, instead of the one for saving; used only if <see cref="savePoint"/> is false.
    /// </summary>
    [TarvEditorHelp("Call Load Menu")] public bool loadMenu;

    public override string GetNodeDetails() => savePoint ? "Save Point" : loadMenu ? "Load Menu" : "Save Menu";

    public override void Execute(BaseEvent baseEvent)
    {
        baseEvent.SetNextStep(next);
        if (savePoint)
            Tarv.SaveGameMenu.savePoint.Show(baseEvent);
        else if (loadMenu)
            Tarv.SaveGameMenu.loadMenu.Show(null, baseEvent);
        else
            Tarv.SaveGameMenu.saveMenu.Show(null, starter: baseEvent);
    }
}

/// <summary>Loads the newest saved game and ends the event.</summary>
[TarvEditorHelp("Continue")]
[TarvNodeInfo("Game/Save Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class ContinueStep : BaseEventStep
{
    public override string GetNodeDetails() => "Ends the event";

    public override int GetNextCount() => 0;

    protected override void Run(BaseEvent baseEvent) => Tarv.SaveGame.Continue();
}

[TarvEditorHelp("Delete Auto Save"), TarvNodeInfo("Game/Save Game")]
public class DeleteAutoSaveStep : BaseEventStep
{
    /// <summary>
    /// Whether to delete the state from which the player can retry after a defeat, instead of the automatic save. No retry is
    /// possible then until the player saves or loads the game again.
    /// </summary>
    [TarvEditorHelp("Delete Retry")] public bool retry;

    public override string GetNodeDetails() => retry ? "Retry" : "AUTO";

    protected override void Run(BaseEvent baseEvent) => Tarv.SaveGame.DeleteFile(retry ? SaveGameHandler.RETRY_INDEX : EventSaves.Auto);
}

[TarvEditorHelp("Delete Save Game"), TarvNodeInfo("Game/Save Game")]
public class DeleteSaveGameStep : BaseEventStep
{
    /// <summary>The index of the saved game, counted from 0.</summary>
    [TarvEditorHelp("Save Game Index")] public EventInteger index = new();

    /// <summary>Whether <see cref="index"/> is the index of an automatic save, instead of one that the player made.</summary>
    public bool isAutoSave;

    public override string GetNodeDetails() => $"{index}{If(isAutoSave, " (AUTO)")}";

    protected override void Run(BaseEvent baseEvent)
    {
        var slot = index.GetValue(baseEvent);
        if (slot >= 0)
            // Automatic saves have negative indexes, which count downwards.
            Tarv.SaveGame.DeleteFile(isAutoSave ? SaveGameHandler.AUTOSAVE_INDEX - slot : slot);
    }
}

[TarvEditorHelp("Has Auto Save Game")]
[TarvNodeInfo("Game/Save Game", "Check/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class HasAutoSaveGameStep : BaseEventCheckStep
{
    /// <summary>
    /// Whether to check if the player can retry, instead of looking for the automatic save. A retry loads the game that was saved for
    /// retries. If there is none, it loads the slot that was used last.
    /// </summary>
    [TarvEditorHelp("Check Retry")] public bool retry;

    public override string GetNodeDetails() => retry ? "Retry" : "AUTO";

    protected override bool Check(BaseEvent baseEvent) => retry ? Tarv.SaveGame.RetryAvailable() : Tarv.SaveGame.FileExists(EventSaves.Auto);
}

[TarvEditorHelp("Check Auto Save Slot"), TarvNodeInfo("Game/Save Game", "Check/Game")]
public class CheckAutoSlotStep : BaseEventCheckStep
{
    public EventInteger slot = new();
    public ValueCheck check;

    public override string GetNodeDetails() => $"{check} {slot}";

    protected override bool Check(BaseEvent baseEvent) => ValueHelper.CheckValue(Tarv.Game.AutoSaveSlot, slot.GetValue(baseEvent), check);
}

[TarvEditorHelp("Can Continue")]
[TarvNodeInfo("Game/Save Game", "Check/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class CanContinueStep : BaseEventCheckStep
{
    protected override bool Check(BaseEvent baseEvent) => Tarv.SaveGame.HasContinue();
}
