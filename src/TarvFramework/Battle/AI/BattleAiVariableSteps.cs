/*
 * Holds the options of steps that check, fork on or search by variables; the checks have a success
 * and a failure exit.
 */
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Check Object Variables")]
public class CheckObjectVariablesStep : BaseAICheckStep
{
    public VariableCondition condition = new();
}

[TarvEditorHelp("Check Game Variables")]
public class CheckGameVariablesStep : BaseAICheckStep
{
    public VariableCondition condition = new();
}

[TarvEditorHelp("Game Variable Fork")]
public class GameVariableForkStep : BaseAIStep
{
    public StringValue key = new();
    /// <summary>
    /// Each entry carries its own next and its own target options, so branches can treat found
    /// targets differently.
    /// </summary>
    public CheckVariableAINextNode[] condition = [new()];
}

[TarvEditorHelp("Get Object Variable")]
public class GetObjectVariableStep : BaseAIStep
{
    public StringValue key = new();
    public bool getHighest;
    public bool variableMustExist;
}
