using System;
using System.Collections.Generic;

namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Check Object Variables"), TarvNodeInfo("Variable")]
public class CheckObjectVariablesStep : BaseAITargetCheckStep
{
    public VariableCondition condition = new();

    public override string GetNodeDetails() => $"{targetType}, {foundType} found";

    protected override bool Passes(Combatant user, Combatant target) =>
        GetObjectVariables(target) is { } variables && condition.CheckVariables(variables);
}

[TarvEditorHelp("Check Game Variables"), TarvNodeInfo("Variable", "Check")]
public class CheckGameVariablesStep : BaseAICheckStep
{
    public VariableCondition condition = new();

    protected override bool Check(BattleAICall call) => condition.CheckVariables();
}

/// <summary>Checks several conditions for a game variable. The AI continues at the exit of the first condition that is met.</summary>
[TarvEditorHelp("Game Variable Fork"), TarvNodeInfo("Variable", "Check")]
public class GameVariableForkStep : BaseAIStep
{
    /// <summary>The name of the variable to check.</summary>
    public StringValue key = new();
    public CheckVariableAINextNode[] condition = [new()];

    public override string GetNodeDetails() => $"{key}";

    // Exit 0 is taken if no condition is met. The exits of the conditions follow it.

    public override string GetNextName(int index) => index == 0 ? "Failed" : $"Condition {index - 1}: {condition[index - 1].GetInfoText()}";

    public override int GetNextCount() => condition.Length + 1;

    protected override ref int Exit(int index) => ref index == 0 ? ref next : ref condition[index - 1].next;

    public override BaseAction? Execute(ref int currentStep, BattleAICall call)
    {
        var name = key.GetValue();
        currentStep = Array.Find(condition, entry => entry.Check(name, Tarv.Game.Variables))?.next ?? next;
        return null;
    }
}

public class CheckVariableAINextNode : CheckVariableBase
{
    public int next = -1;
}

[TarvEditorHelp("Get Object Variable"), TarvNodeInfo("Variable")]
public class GetObjectVariableStep : BaseAIPickStep
{
    /// <summary>The name of the object variable whose values the step compares.</summary>
    public StringValue key = new();

    /// <summary>Whether to find the combatant with the highest value, instead of the lowest.</summary>
    public bool getHighest;

    /// <summary>
    /// Whether to exclude combatants who don't have the variable <see cref="key"/>. Otherwise a missing variable counts as 0.
    /// Combatants without any object variables are always excluded.
    /// </summary>
    public bool variableMustExist;

    public override string GetNodeDetails() => $"{(getHighest ? "Highest" : "Lowest")} {key}";

    protected override List<Combatant> Pick(Combatant user, List<Combatant> list)
    {
        var name = key.GetValue();
        return PickBy(list, getHighest, all: false, combatant =>
            GetObjectVariables(combatant) is { } variables && (!variableMustExist || variables.GetFloatKeys().Contains(name)) ? variables.GetFloat(name) : null);
    }
}
