using Halden;

namespace TarvFramework.AI.Steps;

// These steps ask the move AI of the acting combatant about other combatants, for example whether it would hunt them.

[TarvEditorHelp("Check Move AI Detection"), TarvNodeInfo("Move AI", "Check")]
public class CheckMoveAIDetectionStep : BaseAITargetCheckStep
{
    /// <summary>Which targets of earlier steps are kept: all of them, only those who pass this check as well, or none.</summary>
    public FoundTargets foundType;

    /// <summary>
    /// Which combatants this step examines: the acting combatant, that combatant's allies or enemies, everybody, or nobody. If
    /// <see cref="foundType"/> is "Check" or "CheckKeep", the step also examines the targets of earlier steps.
    /// </summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to exclude the acting combatant. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to exclude targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    protected override bool Check(BattleAICall call) =>
        CheckAny(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override bool Passes(Combatant user, Combatant target) =>
        user.MoveAI.Alive()?.settings is { useDetection: true } settings && settings.Detect(user, target);
}

[TarvEditorHelp("Check Move AI Hunting"), TarvNodeInfo("Move AI", "Check")]
public class CheckMoveAIHuntingStep : BaseAITargetCheckStep
{
    /// <summary>Which targets of earlier steps are kept: all of them, only those who pass this check as well, or none.</summary>
    public FoundTargets foundType;

    /// <summary>
    /// Which combatants this step examines: the acting combatant, that combatant's allies or enemies, everybody, or nobody. If
    /// <see cref="foundType"/> is "Check" or "CheckKeep", the step also examines the targets of earlier steps.
    /// </summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to exclude the acting combatant. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to exclude targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    protected override bool Check(BattleAICall call) =>
        CheckAny(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override bool Passes(Combatant user, Combatant target) =>
        user.MoveAI.Alive()?.settings?.hunting is { enabled: true } hunting && hunting.IsHunting(user, target);
}

[TarvEditorHelp("Check Move AI Flee"), TarvNodeInfo("Move AI", "Check")]
public class CheckMoveAIFleeStep : BaseAITargetCheckStep
{
    /// <summary>Which targets of earlier steps are kept: all of them, only those who pass this check as well, or none.</summary>
    public FoundTargets foundType;

    /// <summary>
    /// Which combatants this step examines: the acting combatant, that combatant's allies or enemies, everybody, or nobody. If
    /// <see cref="foundType"/> is "Check" or "CheckKeep", the step also examines the targets of earlier steps.
    /// </summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to exclude the acting combatant. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to exclude targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    protected override bool Check(BattleAICall call) =>
        CheckAny(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override bool Passes(Combatant user, Combatant target) =>
        user.MoveAI.Alive()?.settings?.flee is { enabled: true } flee && flee.IsFlee(user, target);
}

[TarvEditorHelp("Check Move AI Caution"), TarvNodeInfo("Move AI", "Check")]
public class CheckMoveAICautionStep : BaseAITargetCheckStep
{
    /// <summary>Which targets of earlier steps are kept: all of them, only those who pass this check as well, or none.</summary>
    public FoundTargets foundType;

    /// <summary>
    /// Which combatants this step examines: the acting combatant, that combatant's allies or enemies, everybody, or nobody. If
    /// <see cref="foundType"/> is "Check" or "CheckKeep", the step also examines the targets of earlier steps.
    /// </summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to exclude the acting combatant. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to exclude targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    protected override bool Check(BattleAICall call) =>
        CheckAny(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override bool Passes(Combatant user, Combatant target) =>
        user.MoveAI.Alive()?.settings?.caution is { enabled: true } caution && caution.IsCautious(user, target);
}

[TarvEditorHelp("Check Move AI Target"), TarvNodeInfo("Move AI", "Check")]
public class CheckMoveAITargetStep : BaseAITargetCheckStep
{
    /// <summary>Which targets of earlier steps are kept: all of them, only those who pass this check as well, or none.</summary>
    public FoundTargets foundType;

    /// <summary>
    /// Which combatants this step examines: the acting combatant, that combatant's allies or enemies, everybody, or nobody. If
    /// <see cref="foundType"/> is "Check" or "CheckKeep", the step also examines the targets of earlier steps.
    /// </summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to exclude the acting combatant. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to exclude targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    protected override bool Check(BattleAICall call) =>
        CheckAny(call, foundType, targetType, targetExcludeSelf, targetExcludeFoundTargets);

    protected override bool Passes(Combatant user, Combatant target) =>
        user.MoveAI.Alive() is { settings.useDetection: true } ai && ai.IsTarget(target);
}
