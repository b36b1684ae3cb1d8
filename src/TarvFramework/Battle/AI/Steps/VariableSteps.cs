using System;

namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Check Object Variables")]
public class CheckObjectVariablesStep : BaseAICheckStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
    public VariableCondition condition = new();
}

[TarvEditorHelp("Check Game Variables")]
public class CheckGameVariablesStep : BaseAICheckStep
{
    public VariableCondition condition = new();
}

/// <summary>Goes on where the first condition holds.</summary>
[TarvEditorHelp("Game Variable Fork")]
public class GameVariableForkStep : BaseAIStep
{
    /// <summary>The variable's name.</summary>
    public StringValue key = new();
    public CheckVariableAINextNode[] condition = [new()];

    // The first exit leads on when none holds.

    public override string GetNextName(int index) => throw new NotImplementedException();

    public override int GetNextCount() => condition.Length + 1;

    public override int GetNext(int index) => index == 0 ? next : index > 0 && index <= condition.Length ? condition[index - 1].next : -1;

    public override void SetNext(int index, int next)
    {
        if (index == 0)
            this.next = next;
        else if (index > 0 && index <= condition.Length)
            condition[index - 1].next = next;
    }
}

public class CheckVariableAINextNode : CheckVariableBase
{
    public int next = -1;
}

[TarvEditorHelp("Get Object Variable")]
public class GetObjectVariableStep : BaseAIStep
{
    public FoundTargets foundType;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;

    /// <summary>The variable's name.</summary>
    public StringValue key = new();

    /// <summary>Else the lowest.</summary>
    public bool getHighest;
    public bool variableMustExist;
}
