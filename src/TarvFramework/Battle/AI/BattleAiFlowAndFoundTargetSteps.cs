/*
 * Holds the options of steps that steer the path through a battle AI by chance, difficulty or
 * target count, that work on the found targets, or that refer to another AI. The check steps have
 * a success and a failure exit, while the two forks keep their exits in arrays.
 */
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Random")]
public class RandomStep : BaseAIStep
{
    /// <summary>
    /// Holds step indexes; a new step has one exit, which leads nowhere.
    /// </summary>
    public int[] random = [-1];
}

[TarvEditorHelp("Chance Fork")]
public class ChanceForkStep : BaseAIStep
{
    public ChanceAINextNode[] range = [new()];
}

[TarvEditorHelp("Check Chance")]
public class CheckChanceStep : BaseAICheckStep
{
    public AIFloat chance = new();
}

[TarvEditorHelp("Check Difficulty")]
public class CheckDifficultyStep : BaseAICheckStep
{
    [TarvEditorInfo(TarvDataType.Difficulty)] public int id;
    public ValueCheck check;
}

[TarvEditorHelp("Check Target Count")]
public class CheckTargetCountStep : BaseAICheckStep
{
    public ValueCheck check;
    public AIFloat value = new();
}

[TarvEditorHelp("Clear Found Targets")]
public class ClearFoundTargetsStep : BaseAIStep;

[TarvEditorHelp("Comment")]
public class CommentStep : BaseAIStep
{
    public string comment = "";
}

[TarvEditorHelp("Use Last Targets")]
public class UseLastTargetsStep : BaseAIStep
{
    public BattleAITargetOrigin targetOrigin;
}

[TarvEditorHelp("Use Attacked By")]
public class UseAttackedByStep : BaseAIStep
{
    public BattleAITargetOrigin targetOrigin;
}

[TarvEditorHelp("Battle AI")]
public class BattleAIStep : BaseAIStep
{
    /// <summary>
    /// AIs can refer to one another in a circle; BattleAI stops such a chain at a depth of 20.
    /// </summary>
    [TarvEditorInfo(TarvDataType.BattleAI)] public int id;
}
