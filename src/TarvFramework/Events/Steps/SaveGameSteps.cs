namespace TarvFramework.Events.Steps;

internal static class EventSaves
{
    /// <summary>The file of the slot in which the game saves by itself.</summary>
    public static int Auto => SaveGameHandler.AUTOSAVE_INDEX - Tarv.Game.AutoSaveSlot;
}

/// <summary>Ends the event.</summary>
[TarvEditorHelp("Auto Load Game")]
[TarvNodeInfo("Game/Save Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class AutoLoadGameStep : BaseEventStep
{
    /// <summary>Loads what was saved for another try, if there is that. Such a save is gone when the game is closed.</summary>
    [TarvEditorHelp("Load From Retry")] public bool retry;

    public override string GetNodeDetails() => $"{(retry ? "Retry" : "AUTO")}: Ends the event";

    public override int GetNextCount() => 0;

    public override int GetNext(int index) => -1;

    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.SaveGame.Load(retry && Tarv.SaveGame.RetryAvailable() ? SaveGameHandler.RETRY_INDEX : EventSaves.Auto);
        baseEvent.StepFinished(-1);
    }
}

[TarvEditorHelp("Auto Save Game")]
[TarvNodeInfo("Game/Save Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class AutoSaveGameStep : BaseEventStep
{
    /// <summary>Saves only for another try: not in a file, and gone when the game is closed.</summary>
    [TarvEditorHelp("Save To Retry")] public bool retry;

    public override string GetNodeDetails() => retry ? "Retry" : "AUTO";

    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.SaveGame.Save(retry ? SaveGameHandler.RETRY_INDEX : EventSaves.Auto);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Call Save Menu"), TarvNodeInfo("Game/Save Game"), TarvEventStep(typeof(GameEvent))]
public class CallSaveLoadMenuStep : BaseEventStep
{
    /// <summary>Opens what a save point opens, which may first ask whether to save or load.</summary>
    [TarvEditorHelp("Call Save Point")] public bool savePoint;

    /// <summary>Opens the menu for loading, not the one for saving.</summary>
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

    public override int GetNext(int index) => -1;

    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.SaveGame.Continue();
        baseEvent.StepFinished(-1);
    }
}

[TarvEditorHelp("Delete Auto Save"), TarvNodeInfo("Game/Save Game")]
public class DeleteAutoSaveStep : BaseEventStep
{
    /// <summary>Deletes what was saved for another try, not the automatic save.</summary>
    [TarvEditorHelp("Delete Retry")] public bool retry;

    public override string GetNodeDetails() => retry ? "Retry" : "AUTO";

    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.SaveGame.DeleteFile(retry ? SaveGameHandler.RETRY_INDEX : EventSaves.Auto);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Delete Save Game"), TarvNodeInfo("Game/Save Game")]
public class DeleteSaveGameStep : BaseEventStep
{
    /// <summary>The number of the saved game, counted from 0.</summary>
    [TarvEditorHelp("Save Game Index")] public EventInteger index = new();

    /// <summary>The number is that of an automatic save, not of one that the player made.</summary>
    public bool isAutoSave;

    public override string GetNodeDetails() => $"{index}{If(isAutoSave, " (AUTO)")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var slot = index.GetValue(baseEvent);
        if (slot >= 0)
            // The slots of automatic saves count downwards.
            Tarv.SaveGame.DeleteFile(isAutoSave ? SaveGameHandler.AUTOSAVE_INDEX - slot : slot);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Has Auto Save Game")]
[TarvNodeInfo("Game/Save Game", "Check/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class HasAutoSaveGameStep : BaseEventCheckStep
{
    /// <summary>Asks for what was saved for another try, not for the automatic save.</summary>
    [TarvEditorHelp("Check Retry")] public bool retry;

    public override string GetNodeDetails() => retry ? "Retry" : "AUTO";

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished((retry ? Tarv.SaveGame.RetryAvailable() : Tarv.SaveGame.FileExists(EventSaves.Auto)) ? next : nextFail);
}

[TarvEditorHelp("Check Auto Save Slot"), TarvNodeInfo("Game/Save Game", "Check/Game")]
public class CheckAutoSlotStep : BaseEventCheckStep
{
    public EventInteger slot = new();
    public ValueCheck check;

    public override string GetNodeDetails() => $"{check} {slot}";

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(ValueHelper.CheckValue(Tarv.Game.AutoSaveSlot, slot.GetValue(baseEvent), check) ? next : nextFail);
}

[TarvEditorHelp("Can Continue")]
[TarvNodeInfo("Game/Save Game", "Check/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class CanContinueStep : BaseEventCheckStep
{
    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(Tarv.SaveGame.HasContinue() ? next : nextFail);
}
