using System;

namespace TarvFramework.Events.Steps;

/// <summary>Ends the event.</summary>
[TarvEditorHelp("Auto Load Game")]
[TarvNodeInfo("Game/Save Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class AutoLoadGameStep : BaseEventStep
{
    public bool retry;

    public override int GetNextCount() => 0;

    public override int GetNext(int index) => -1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Auto Save Game")]
[TarvNodeInfo("Game/Save Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class AutoSaveGameStep : BaseEventStep
{
    public bool retry;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Call Save Menu"), TarvNodeInfo("Game/Save Game"), TarvEventStep(typeof(GameEvent))]
public class CallSaveLoadMenuStep : BaseEventStep
{
    public bool savePoint;
    public bool loadMenu;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Loads the newest saved game and ends the event.</summary>
[TarvEditorHelp("Continue")]
[TarvNodeInfo("Game/Save Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class ContinueStep : BaseEventStep
{
    public override int GetNextCount() => 0;

    public override int GetNext(int index) => -1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Delete Auto Save"), TarvNodeInfo("Game/Save Game")]
public class DeleteAutoSaveStep : BaseEventStep
{
    public bool retry;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Delete Save Game"), TarvNodeInfo("Game/Save Game")]
public class DeleteSaveGameStep : BaseEventStep
{
    public EventInteger index = new();
    public bool isAutoSave;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has Auto Save Game")]
[TarvNodeInfo("Game/Save Game", "Check/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class HasAutoSaveGameStep : BaseEventCheckStep
{
    public bool retry;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Auto Save Slot"), TarvNodeInfo("Game/Save Game", "Check/Game")]
public class CheckAutoSlotStep : BaseEventCheckStep
{
    public EventInteger slot = new();
    public ValueCheck check;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Can Continue")]
[TarvNodeInfo("Game/Save Game", "Check/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class CanContinueStep : BaseEventCheckStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
