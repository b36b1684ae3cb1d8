namespace TarvFramework.AI.Steps;

/// <summary>
/// Base class of steps that change combatants while the AI is choosing an action, for example by giving them a temporary ability.
/// </summary>
public abstract class BaseAIChangeStep : BaseAIStep
{
    /// <summary>
    /// Whether to change the targets that earlier steps have found, instead of the combatants whom <see cref="targetType"/> selects.
    /// </summary>
    public bool onFound;

    /// <summary>
    /// Which combatants this step changes: the acting combatant, that combatant's allies or enemies, everybody, or nobody
    /// ("None"). Used only if <see cref="onFound"/> is false.
    /// </summary>
    public BattleAITargetType targetType = BattleAITargetType.Ally;

    /// <summary>Whether to exclude the acting combatant. Otherwise this combatant counts as an ally.</summary>
    public bool targetExcludeSelf;

    /// <summary>Whether to exclude targets that earlier steps have found.</summary>
    public bool targetExcludeFoundTargets;

    protected override void Run(BattleAICall call)
    {
        foreach (var target in onFound ? call.FoundTargets : GetTargetList(targetType, targetExcludeSelf, targetExcludeFoundTargets, call))
            Change(call.User, target);
    }

    protected abstract void Change(Combatant user, Combatant target);
}

[TarvEditorHelp("Add Temporary Ability"), TarvNodeInfo("Combatant")]
public class AddTemporaryAbilityStep : BaseAIChangeStep
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>The ability's level, counted from 1.</summary>
    public int level = 1;

    /// <summary>
    /// Whether the ability is removed after a number of turns or after some time. With "None", it stays until another step removes it.
    /// </summary>
    public EndAfter removeType;

    /// <summary>How long the combatant has the ability, in turns or seconds, depending on <see cref="removeType"/>.</summary>
    public AIFloat? removeAfter;

    public override string GetNodeDetails() => $"{(onFound ? "Found Targets" : targetType)}: {Tarv.Abilities.GetName(abilityID)} {level}";

    protected override void Change(Combatant user, Combatant target) => target.Abilities.AddTemporaryAbility(
        abilityID, level, removeType, removeType == EndAfter.None ? -1 : removeAfter?.GetValue(user, target) ?? 0);
}

[TarvEditorHelp("Remove Temporary Ability"), TarvNodeInfo("Combatant")]
public class RemoveTemporaryAbilityStep : BaseAIChangeStep
{
    /// <summary>Whether to remove all temporary abilities, instead of only <see cref="abilityID"/>.</summary>
    public bool all;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    public override string GetNodeDetails() =>
        $"{(onFound ? "Found Targets" : targetType)}: {(all ? "All" : Tarv.Abilities.GetName(abilityID))}";

    protected override void Change(Combatant user, Combatant target)
    {
        if (all)
            target.Abilities.ClearTemporaryAbilities();
        else
            target.Abilities.RemoveTemporaryAbility(abilityID);
    }
}

[TarvEditorHelp("Change Object Variables"), TarvNodeInfo("Variable")]
public class ChangeObjectVariablesStep : BaseAIChangeStep
{
    public VariableSetter change = new();

    public override string GetNodeDetails() => onFound ? "Found Targets" : $"{targetType}";

    protected override void Change(Combatant user, Combatant target)
    {
        if (GetObjectVariables(target) is { } variables)
            change.SetVariables(variables);
    }
}
