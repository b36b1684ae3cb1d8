namespace TarvFramework.AI.Steps;

// What the user's move AI makes of each combatant.

[TarvEditorHelp("Check Move AI Detection")]
public class CheckMoveAIDetectionStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
}

[TarvEditorHelp("Check Move AI Hunting")]
public class CheckMoveAIHuntingStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
}

[TarvEditorHelp("Check Move AI Flee")]
public class CheckMoveAIFleeStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
}

[TarvEditorHelp("Check Move AI Caution")]
public class CheckMoveAICautionStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
}

[TarvEditorHelp("Check Move AI Target")]
public class CheckMoveAITargetStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
}
