using System;

namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Random")]
public class RandomStep : BaseAIStep
{
    /// <summary>The steps to choose from.</summary>
    public int[] random = [-1];

    public override string GetNextName(int index) => $"Random {index}";

    public override int GetNextCount() => random.Length;

    public override int GetNext(int index) => random[index];

    public override void SetNext(int index, int next) => random[index] = next;
}

/// <summary>Draws a number and goes on where it lies within a range.</summary>
[TarvEditorHelp("Chance Fork")]
public class ChanceForkStep : BaseAIStep
{
    public ChanceAINextNode[] range = [new()];

    // The first exit leads on when none holds.

    public override string GetNextName(int index) => throw new NotImplementedException();

    public override int GetNextCount() => range.Length + 1;

    public override int GetNext(int index) => index == 0 ? next : index > 0 && index <= range.Length ? range[index - 1].next : -1;

    public override void SetNext(int index, int next)
    {
        if (index == 0)
            this.next = next;
        else if (index > 0 && index <= range.Length)
            range[index - 1].next = next;
    }
}

public class ChanceAINextNode : BaseData
{
    public AIFloat minimum = new();
    public AIFloat maximum = new();
    public int next = -1;
}

[TarvEditorHelp("Check Chance")]
public class CheckChanceStep : BaseAICheckStep
{
    /// <summary>Percent.</summary>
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
    /// <summary>Whose last targets become found ones.</summary>
    public BattleAITargetOrigin targetOrigin;
}

[TarvEditorHelp("Use Attacked By")]
public class UseAttackedByStep : BaseAIStep
{
    /// <summary>Whose attackers become found targets.</summary>
    public BattleAITargetOrigin targetOrigin;
}

/// <summary>Asks another battle AI.</summary>
[TarvEditorHelp("Battle AI")]
public class BattleAIStep : BaseAIStep
{
    [TarvEditorInfo(TarvDataType.BattleAI)] public int id;
}
