namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Stop Battle Actions"), TarvNodeInfo("Battle/Action")]
public class StopBattleActionsStep : BaseEventStep
{
    /// <summary>Whether to stop the actions of all combatants, instead of only those of <see cref="userObject"/>.</summary>
    public bool all = true;
    public EventObjectSetting? userObject;

    public override string GetNodeDetails() => all ? "All" : $"{userObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (all)
            Tarv.Battle.Actions.StopActiveActions();
        else
            foreach (var user in userObject?.GetCombatant(baseEvent) ?? [])
                Tarv.Battle.Actions.StopActiveActions(user);
    }
}

/// <summary>Cancels all later events of the battle action, so that the action ends together with the current event.</summary>
[TarvEditorHelp("End Battle Action"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class EndBattleActionStep : BaseEventStep
{
    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent) => (baseEvent as BattleEvent)?.Action?.ClearEvents();
}

/// <summary>
/// Ends the turn of the combatants, even if they could still choose other actions. An action that is already running continues.
/// </summary>
[TarvEditorHelp("End Turn"), TarvNodeInfo("Battle/Action")]
public class EndTurnStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Battle.EndTurnCommand(isSilent: true);
    }
}

/// <summary>Prevents the event's action from using up any part of its user's turn.</summary>
[TarvEditorHelp("No Time Consume"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class NoTimeConsumeStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action })
            action.ConsumeTime = false;
    }
}

/// <summary>Removes all battle actions that haven't started yet. During a battle, actions that show a combatant's death are kept.</summary>
[TarvEditorHelp("Clear Battle Actions"), TarvNodeInfo("Battle/Action")]
public class ClearBattleActionsStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent) => Tarv.Battle.Actions.ClearStack();
}

/// <summary>Makes the user pay the action's costs now. Without this step, the user pays when the action's effect is calculated.</summary>
[TarvEditorHelp("Consume Costs"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class ConsumeCostsStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent) => (baseEvent as BattleEvent)?.Action?.ConsumeCosts();
}

[TarvEditorHelp("Damage Multiplier"), TarvNodeInfo("Battle/Action"), TarvEventStep(typeof(BattleEvent))]
public class DamageMultiplierStep : BaseEventStep
{
    /// <summary>
    /// The factor for the action's effect on its targets from now on: 1 is the normal effect, 0.5 is half of it. Replaces an earlier factor.
    /// </summary>
    public float mult = 1;

    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: { } action })
            action.damageMultiplier = mult;
    }
}

[TarvEditorHelp("Enable Auto Attack"), TarvNodeInfo("Battle/Action")]
public class EnableAutoAttackStep : BaseEventStep
{
    public EnableSelection autoAttack;
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}: {autoAttack}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Battle.EnableAutoAttack = autoAttack switch
            {
                EnableSelection.Enable => true,
                EnableSelection.Disable => false,
                _ => !combatant.Battle.EnableAutoAttack,
            };
    }
}
