using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>
/// Starts a battle. The event continues when the battle is over, even if its own object has disappeared in it, for example an enemy who has
/// fallen. But a battle's start or end event ends here if the next battle takes place in the same arena.
/// </summary>
[TarvEditorHelp("Start Battle"), TarvNodeInfo("Battle/Battle")]
public class StartBattleStep : BaseEventStep
{
    /// <summary>
    /// Either the scene object whose <see cref="BattleComponent"/> defines the battle, or the combatants to fight against.
    /// </summary>
    public EventObjectSetting onObject = new();

    /// <summary>Further combatants who join the battle at its start.</summary>
    public EventObjectSetting[] join = [];

    public override void Execute(BaseEvent baseEvent)
    {
        var objects = onObject.GetObject(baseEvent);
        var battle = ComponentHelper.GetInChildren<BattleComponent>(objects);
        if (!battle.IsAlive() && ComponentHelper.GetCombatants(objects) is { Count: > 0 } enemies)
            battle = BattleComponent.CreateBattle(enemies);
        if (!battle.IsAlive())
        {
            EngineLog.Warning($"{baseEvent.Place}: found neither an arena nor anybody to fight, so no battle begins.");
            baseEvent.MissBattle();
            baseEvent.StepFinished(next);
            return;
        }
        foreach (var selection in join)
            battle.JoinOnStart(selection.GetCombatant(baseEvent));
        baseEvent.SetNextStep(next);
        // This event continues after the battle, so it has to survive even if the battle's start or end event loads another scene.
        baseEvent.DontDestroy();
        battle.StartEvent(baseEvent);
    }
}

[TarvEditorHelp("End Battle"), TarvNodeInfo("Battle/Battle")]
public class EndBattleStep : BaseEventStep
{
    public BattleOutcome outcome = BattleOutcome.Victory;

    public override string GetNodeDetails() => $"{outcome}";

    protected override void Run(BaseEvent baseEvent) => Tarv.Battle.EndBattle(outcome);
}

[TarvEditorHelp("End Phase"), TarvNodeInfo("Battle/Battle")]
public class EndPhaseStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent && Tarv.Battle.IsPhase)
            Tarv.BattleSystem.phase.ClearCurrentFaction();
    }
}

/// <summary>Changes the battle system of the running battle, for example from turn-based to real-time.</summary>
[TarvEditorHelp("Change Battle Type"), TarvNodeInfo("Battle/Battle")]
public class ChangeBattleTypeStep : BaseEventStep
{
    public BattleSystemType type;

    /// <summary>Whether to drop actions that have been chosen but not started.</summary>
    public bool clear;

    /// <summary>Whether to stop actions that are running.</summary>
    public bool stop;

    protected override void Run(BaseEvent baseEvent) => Tarv.Battle.ChangeType(type, clear, stop);
}

[TarvEditorHelp("Block Active Time"), TarvNodeInfo("Battle/Battle")]
public class BlockActiveTimeStep : BaseEventStep
{
    /// <summary>Whether to stop the time bars of all combatants; false to let the bars fill again.</summary>
    public bool block;

    public override string GetNodeDetails() => block ? "Block" : "Unblock";

    protected override void Run(BaseEvent baseEvent) => baseEvent.StopTimeBars(block);
}

[TarvEditorHelp("Restore Control"), TarvNodeInfo("Battle/Battle", "Input")]
public class RestoreControlStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action.User: { } user } && Tarv.Battle.IsRealTime && Tarv.Game.PlayerHandler.IsPlayer(user))
            Tarv.Control.RestoreControl();
    }
}

/// <summary>
/// Marks the battle as finished, so that it can't be fought again, or removes this mark. Works only in events that were started by the
/// battle's <see cref="BattleComponent"/>.
/// </summary>
[TarvEditorHelp("Set Battle Scene ID"), TarvNodeInfo("Battle/Battle")]
public class SetBattleSceneIDStep : BaseEventStep
{
    /// <summary>
    /// Whether to remove the mark that the battle is finished, so that the battle can be fought
    /// again. If this is false, the step sets the mark.
    /// </summary>
    public bool remove;

    public override string GetNodeDetails() => remove ? "Remove" : "Set";

    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent.Starter is BattleComponent battle && battle.IsAlive())
            battle.SetSceneID(!remove);
    }
}

[TarvEditorHelp("Place Spots On Ground"), TarvNodeInfo("Battle/Battle", "Battle/Combatant")]
public class PlaceSpotsOnGroundStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent) => Tarv.Battle.BattleArena.Alive()?.PlaceSpotsOnGround();
}

/// <summary>Checks who has an advantage in the battle: the player's side, the enemies or nobody.</summary>
[TarvEditorHelp("Check Battle Advantage"), TarvNodeInfo("Battle/Battle", "Check/Battle")]
public class CheckBattleAdvantageStep : ForkStep
{
    public int nextPlayer = -1;
    public int nextEnemy = -1;

    protected override int BranchCount => 2;

    protected override ref int Branch(int index) => ref index == 0 ? ref nextPlayer : ref nextEnemy;

    public override string GetNextName(int index) => index switch { 0 => "None", 1 => "Player", 2 => "Enemy", _ => "" };

    public override void Execute(BaseEvent baseEvent) => baseEvent.StepFinished(GetNext((int)Tarv.Battle.Advantage));
}
