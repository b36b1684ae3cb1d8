namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Stop Battle Actions"), TarvNodeInfo("Battle/Action")]
public class StopBattleActionsStep : BaseEventStep
{
    public bool all = true;
    public EventObjectSetting? userObject;

    public override void Execute(BaseEvent baseEvent)
    {
        if (all)
            Tarv.Battle.Actions.StopActiveActions();
        else
            foreach (var user in userObject?.GetCombatant(baseEvent) ?? [])
                Tarv.Battle.Actions.StopActiveActions(user);
        baseEvent.StepFinished(next);
    }
}

/// <summary>The action ends with this event; what should have followed is dropped.</summary>
[TarvEditorHelp("End Battle Action"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class EndBattleActionStep : BaseEventStep
{
    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent)
    {
        (baseEvent as BattleEvent)?.Action?.ClearEvents();
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("End Turn"), TarvNodeInfo("Battle/Action")]
public class EndTurnStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Battle.EndTurnCommand(true);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("No Time Consume"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class NoTimeConsumeStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action })
            action.ConsumeTime = false;
        baseEvent.StepFinished(next);
    }
}

/// <summary>Drops the actions that wait for their turn.</summary>
[TarvEditorHelp("Clear Battle Actions"), TarvNodeInfo("Battle/Action")]
public class ClearBattleActionsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.Battle.Actions.ClearStack();
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Consume Costs"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class ConsumeCostsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent)
    {
        (baseEvent as BattleEvent)?.Action?.ConsumeCosts();
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Damage Multiplier"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class DamageMultiplierStep : BaseEventStep
{
    public float mult = 1;

    public override void Execute(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action })
            action.damageMultiplier = mult;
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Enable Auto Attack"), TarvNodeInfo("Battle/Action")]
public class EnableAutoAttackStep : BaseEventStep
{
    public EnableSelection autoAttack;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Battle.EnableAutoAttack = autoAttack switch
            {
                EnableSelection.Enable => true,
                EnableSelection.Disable => false,
                _ => !combatant.Battle.EnableAutoAttack,
            };
        baseEvent.StepFinished(next);
    }
}
