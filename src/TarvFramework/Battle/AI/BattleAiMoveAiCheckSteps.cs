/*
 * Defines checks on a combatant's move AI that add no options of their own and differ only by
 * type, with next for success and nextFail for failure.
 */
using TarvFramework.Events.Steps;

namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Check Move AI Detection")]
public class CheckMoveAIDetectionStep : BaseAICheckStep;

[TarvEditorHelp("Check Move AI Hunting")]
public class CheckMoveAIHuntingStep : BaseAICheckStep;

[TarvEditorHelp("Check Move AI Flee")]
public class CheckMoveAIFleeStep : BaseAICheckStep;

[TarvEditorHelp("Check Move AI Caution")]
public class CheckMoveAICautionStep : BaseAICheckStep;

[TarvEditorHelp("Check Move AI Target")]
public class CheckMoveAITargetStep : BaseAICheckStep;
