namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Check Turn"), TarvNodeInfo("Combatant")]
public class CheckTurnStep : BaseAITargetCheckStep
{
    /// <summary>
    /// Whether the check succeeds at regular intervals: if <see cref="turn"/> is 3, in every third turn of the examined combatant.
    /// Otherwise the check compares the number of the combatant's current turn with <see cref="turn"/>.
    /// </summary>
    public bool everyTurn;
    public int turn = 1;
    public ValueCheck check;

    public override string GetNodeDetails() =>
        $"{targetType}, {foundType} found: {(everyTurn ? turn == 1 ? "Every turn" : $"Every {turn} turns" : $"{check} {turn}")}";

    protected override bool Passes(Combatant user, Combatant target) => everyTurn
        ? turn != 0 && target.Battle.Turn % turn == 0 : ValueHelper.CheckValue(target.Battle.Turn, turn, check);
}

/// <summary>Base class of steps that compare a number of each target, or the average of the target's group, with another number.</summary>
public abstract class BaseAIGroupCheckStep : BaseAITargetCheckStep
{
    /// <summary>Whether to use the average of the target's group, instead of the target's own number.</summary>
    public bool useAverage;

    /// <summary>Whether only members who are fighting count for the average; used only if <see cref="useAverage"/> is true.</summary>
    public bool onlyBattle = true;
    public VariableValueCheck check;
    public AIFloat turn = new();

    /// <summary>The second value to compare with; used only if <see cref="check"/> compares with a range.</summary>
    public AIFloat? turn2;

    public override string GetNodeDetails() => $"{targetType}, {foundType} found: {Comparison(check, turn, turn2)}";

    protected override bool Passes(Combatant user, Combatant target) =>
        ValueHelper.CheckVariableValue(Read(target), turn.GetValue(user, target), turn2?.GetValue(user, target) ?? 0, check);

    protected abstract float Read(Combatant target);
}

/// <summary>Checks the turn value, the number that decides who acts first.</summary>
[TarvEditorHelp("Check Turn Value"), TarvNodeInfo("Combatant")]
public class CheckTurnValueStep : BaseAIGroupCheckStep
{
    protected override float Read(Combatant target) => CombatantReadings.TurnValue(target, useAverage, onlyBattle);
}

[TarvEditorHelp("Check Action Bar"), TarvNodeInfo("Combatant")]
public class CheckActionBarStep : BaseAIGroupCheckStep
{
    /// <summary>Whether to check how much of the action bar the chosen actions use up, instead of how full the bar is.</summary>
    public bool usedActionBar;

    protected override float Read(Combatant target) => CombatantReadings.ActionBar(target, usedActionBar, useAverage, onlyBattle);
}

[TarvEditorHelp("Check Status"), TarvNodeInfo("Combatant")]
public class CheckStatusStep : BaseAITargetCheckStep
{
    /// <summary>
    /// Whether the AI knows everything about enemies. Otherwise the game settings can limit AIs on
    /// the player's side to what is in the bestiary.
    /// </summary>
    public bool forceKnowledge;
    public Needed needed;
    public StatusRequirement[] req = [new()];

    public override string GetNodeDetails() => $"{targetType}, {foundType} found";

    protected override bool Passes(Combatant user, Combatant target) => !forceKnowledge && IsKnowledgeLimited(user, target)
        ? StatusRequirement.CheckBestiary(target, req, needed) : StatusRequirement.Check(target, req, needed);
}
