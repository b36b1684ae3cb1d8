/*
 * Lets a battle AI branch on the state of the acting combatant's move AI. Each step overrides only
 * the test of a single target and leaves choosing targets and the next step to its base class. A
 * missing move AI, missing settings or a switched-off feature makes the test false, not an error.
 */
using Halden;

namespace TarvFramework.AI.Steps;

// These steps ask the move AI of the acting combatant about other combatants, for example whether it would hunt them.

[TarvEditorHelp("Check Move AI Detection"), TarvNodeInfo("Move AI", "Check")]
public class CheckMoveAIDetectionStep : BaseAITargetCheckStep
{
    protected override bool Passes(Combatant user, Combatant target) =>
        user.MoveAI.Alive()?.settings is { useDetection: true } settings && settings.Detect(user, target);
}

[TarvEditorHelp("Check Move AI Hunting"), TarvNodeInfo("Move AI", "Check")]
public class CheckMoveAIHuntingStep : BaseAITargetCheckStep
{
    /// <summary>
    /// The pattern rejects both null and disabled hunting settings, so IsHunting runs only on
    /// enabled ones.
    /// </summary>
    protected override bool Passes(Combatant user, Combatant target) =>
        user.MoveAI.Alive()?.settings?.hunting is { enabled: true } hunting && hunting.IsHunting(user, target);
}

[TarvEditorHelp("Check Move AI Flee"), TarvNodeInfo("Move AI", "Check")]
public class CheckMoveAIFleeStep : BaseAITargetCheckStep
{
    protected override bool Passes(Combatant user, Combatant target) =>
        user.MoveAI.Alive()?.settings?.flee is { enabled: true } flee && flee.IsFlee(user, target);
}

[TarvEditorHelp("Check Move AI Caution"), TarvNodeInfo("Move AI", "Check")]
public class CheckMoveAICautionStep : BaseAITargetCheckStep
{
    protected override bool Passes(Combatant user, Combatant target) =>
        user.MoveAI.Alive()?.settings?.caution is { enabled: true } caution && caution.IsCautious(user, target);
}

[TarvEditorHelp("Check Move AI Target"), TarvNodeInfo("Move AI", "Check")]
public class CheckMoveAITargetStep : BaseAITargetCheckStep
{
    /// <summary>
    /// Unlike the other steps, this asks the move AI itself, not its settings, but still requires
    /// detection to be on.
    /// </summary>
    protected override bool Passes(Combatant user, Combatant target) =>
        user.MoveAI.Alive() is { settings.useDetection: true } ai && ai.IsTarget(target);
}
