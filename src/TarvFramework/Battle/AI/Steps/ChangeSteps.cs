namespace TarvFramework.AI.Steps;

// With onFound they change the found targets, else those that the fields below it name.

[TarvEditorHelp("Add Temporary Ability")]
public class AddTemporaryAbilityStep : BaseAIStep
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;
    public EndAfter removeType;

    /// <summary>Turns or seconds.</summary>
    public AIFloat? removeAfter;
    public bool onFound;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
}

[TarvEditorHelp("Remove Temporary Ability")]
public class RemoveTemporaryAbilityStep : BaseAIStep
{
    public bool all;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public bool onFound;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
}

[TarvEditorHelp("Change Object Variables")]
public class ChangeObjectVariablesStep : BaseAIStep
{
    public bool onFound;
    public BattleAITargetType targetType = BattleAITargetType.Ally;
    public bool targetExcludeSelf;
    public bool targetExcludeFoundTargets;
    public VariableSetter change = new();
}
