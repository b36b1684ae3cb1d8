using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Stop Battle Actions"), TarvNodeInfo("Battle/Action")]
public class StopBattleActionsStep : BaseEventStep
{
    public bool all = true;
    public EventObjectSetting? userObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>The action ends with this event; what should have followed is dropped.</summary>
[TarvEditorHelp("End Battle Action"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class EndBattleActionStep : BaseEventStep
{
    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("End Turn"), TarvNodeInfo("Battle/Action")]
public class EndTurnStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("No Time Consume"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class NoTimeConsumeStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Drops the actions that wait for their turn.</summary>
[TarvEditorHelp("Clear Battle Actions"), TarvNodeInfo("Battle/Action")]
public class ClearBattleActionsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Consume Costs"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class ConsumeCostsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Damage Multiplier"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class DamageMultiplierStep : BaseEventStep
{
    public float mult = 1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Enable Auto Attack"), TarvNodeInfo("Battle/Action")]
public class EnableAutoAttackStep : BaseEventStep
{
    public EnableSelection autoAttack;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
