namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Check Turn")]
public class CheckTurnStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>Every so many turns.</summary>
    public bool everyTurn;
    public int turn = 1;
    public ValueCheck check;
}

[TarvEditorHelp("Check Turn Value")]
public class CheckTurnValueStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>The average of the combatant's group; with <see cref="onlyBattle"/> of its battle group.</summary>
    public bool useAverage;
    public bool onlyBattle = true;
    public VariableValueCheck check;
    public AIFloat turn = new();

    /// <summary>The other end of a range.</summary>
    public AIFloat? turn2;
}

[TarvEditorHelp("Check Action Bar")]
public class CheckActionBarStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>The part of the bar that chosen actions take.</summary>
    public bool usedActionBar;

    /// <summary>The average of the combatant's group; with <see cref="onlyBattle"/> of its battle group.</summary>
    public bool useAverage;
    public bool onlyBattle = true;
    public VariableValueCheck check;
    public AIFloat turn = new();

    /// <summary>The other end of a range.</summary>
    public AIFloat? turn2;
}

[TarvEditorHelp("Check Status")]
public class CheckStatusStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>Count only what the bestiary knows.</summary>
    public bool forceKnowledge;
    public Needed needed;
    public StatusRequirement[] req = [new()];
}
