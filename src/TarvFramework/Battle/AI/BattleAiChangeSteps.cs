/*
 * Holds the options of steps that add or remove a temporary ability or change object variables,
 * and that have the inherited next as their one exit.
 */
using TarvFramework.Events.Steps;

namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Add Temporary Ability")]
public class AddTemporaryAbilityStep : BaseAIStep
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;
    public EndAfter removeType;
    /// <summary>
    /// Null by default, unlike most options here.
    /// </summary>
    public AIFloat? removeAfter;
}

[TarvEditorHelp("Remove Temporary Ability")]
public class RemoveTemporaryAbilityStep : BaseAIStep
{
    public bool all;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
}

[TarvEditorHelp("Change Object Variables")]
public class ChangeObjectVariablesStep : BaseAIStep
{
    public VariableSetter change = new();
}
