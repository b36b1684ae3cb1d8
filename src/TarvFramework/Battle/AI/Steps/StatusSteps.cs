using System.Collections.Generic;

namespace TarvFramework.AI.Steps;

/// <summary>The base class of steps that find the combatant with the highest or lowest value.</summary>
public abstract class BaseAIPickValueStep : BaseAIPickStep
{
    /// <summary>
    /// Whether the AI knows the values of all enemies. Otherwise the game settings can limit AIs on the player's side to what the
    /// bestiary shows. They then ignore enemies whose value isn't in the bestiary yet.
    /// </summary>
    public bool forceKnowledge;

    /// <summary>Whether to find the combatant with the highest value, instead of the lowest.</summary>
    public bool getHighest;

    /// <summary>Whether to find all combatants who share the highest or lowest value, not only the first.</summary>
    public bool allMatching;

    protected override List<Combatant> Pick(Combatant user, List<Combatant> list) => PickBy(list, getHighest, allMatching,
        combatant => forceKnowledge || Knows(user, combatant, IsRevealed) ? GetValue(combatant.Status) : null);

    /// <summary>Returns whether the bestiary shows the value that this step compares.</summary>
    protected abstract bool IsRevealed(BestiaryStatus known);

    protected abstract float GetValue(CombatantStatus status);
}

[TarvEditorHelp("Get Status Value"), TarvNodeInfo("Combatant")]
public class GetStatusValueStep : BaseAIPickValueStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    public override string GetNodeDetails() => $"{(getHighest ? "Highest" : "Lowest")} {Tarv.StatusValues.GetName(statusID)}";

    protected override bool IsRevealed(BestiaryStatus known) => known.StatusValues;

    protected override float GetValue(CombatantStatus status) => status[statusID].GetValue();
}

[TarvEditorHelp("Get Attack Attribute"), TarvNodeInfo("Combatant")]
public class GetAttackAttributeStep : BaseAIPickValueStep
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;

    /// <summary>The index of the sub-attribute, such as "Fire" of the attribute "Element".</summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(attributeID))] public int subID;

    public override string GetNodeDetails() =>
        $"{(getHighest ? "Highest" : "Lowest")} {Tarv.AttackAttributes.GetName(attributeID, subID)} ({Tarv.AttackAttributes.GetName(attributeID)})";

    protected override bool IsRevealed(BestiaryStatus known) => known.AttackAttribute[attributeID][subID];

    protected override float GetValue(CombatantStatus status) => status.GetAttackAttribute(attributeID).GetValue(subID);
}

[TarvEditorHelp("Get Defence Attribute"), TarvNodeInfo("Combatant")]
public class GetDefenceAttributeStep : BaseAIPickValueStep
{
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;

    /// <summary>The index of the sub-attribute, such as "Fire" of the attribute "Element".</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(attributeID))] public int subID;

    public override string GetNodeDetails() =>
        $"{(getHighest ? "Highest" : "Lowest")} {Tarv.DefenceAttributes.GetName(attributeID, subID)} ({Tarv.DefenceAttributes.GetName(attributeID)})";

    protected override bool IsRevealed(BestiaryStatus known) => known.DefenceAttribute[attributeID][subID];

    protected override float GetValue(CombatantStatus status) => status.GetDefenceAttribute(attributeID).GetValue(subID);
}

/// <summary>
/// Finds combatants by comparing one of their status values with a status value of the acting combatant. If the targets of earlier steps
/// are kept with "CheckKeep", they are compared only if there is nobody else to examine.
/// </summary>
[TarvEditorHelp("Compare Status Value"), TarvNodeInfo("Combatant")]
public class CompareStatusValueStep : BaseAITargetCheckStep
{
    /// <summary>
    /// Whether the AI knows the values of all enemies. Otherwise the game settings can limit AIs on the player's side to what the
    /// bestiary shows.
    /// </summary>
    public bool forceKnowledge;

    /// <summary>
    /// Whether the AI continues at <see cref="BaseAICheckStep.nextFail"/> if nobody passes the comparison. The step then finds the
    /// combatants who don't pass it. If this is false, the AI always continues at <see cref="BaseStep.next"/>.
    /// </summary>
    public bool useFailedNext;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>
    /// How the target's value is compared with that of the acting combatant. For example, "IsLess" finds targets with a lower value.
    /// </summary>
    public ValueCheck check;

    /// <summary>What the step compares: the amounts themselves, or how full the status values are, in percent.</summary>
    public ValueSetter checkIn = ValueSetter.Value;

    /// <summary>
    /// Whether to compare the target's amount with <see cref="percentValue"/> percent of the acting combatant's amount. Otherwise the step
    /// compares how full both status values are. Used only if <see cref="checkIn"/> is "Percent".
    /// </summary>
    public bool usePercentValue;
    public AIFloat? percentValue;

    /// <summary>
    /// Whether the target's status value <see cref="targetStatusID"/> is compared with the acting combatant's
    /// <see cref="statusID"/>. If false, <see cref="statusID"/> is used for both.
    /// </summary>
    public bool checkOther;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int targetStatusID;

    public override string GetNodeDetails() =>
        $"{Tarv.StatusValues.GetName(statusID)} {check}{If(checkOther, $" {Tarv.StatusValues.GetName(targetStatusID)}")}";

    public override string GetNextName(int index) => useFailedNext ? base.GetNextName(index) : "Next";

    public override int GetNextCount() => useFailedNext ? 2 : 1;

    protected override bool Check(BattleAICall call)
    {
        var (user, found) = (call.User, call.FoundTargets);
        if (foundType == FoundTargets.Clear)
            found.Clear();
        // If useFailedNext is true, first finds out whether anybody passes the comparison. If nobody does, the
        // step finds the combatants who don't pass instead.
        var others = GetTargetList(targetType, targetExcludeSelf, targetExcludeFoundTargets, call);
        var asked = others.Count == 0 && foundType is FoundTargets.Check or FoundTargets.CheckKeep ? found : others;
        var wanted = !useFailedNext || asked.Exists(target => Passes(user, target));
        if (foundType == FoundTargets.Check)
            found.RemoveAll(target => !Compares(user, target, wanted));
        foreach (var target in others)
            if (Compares(user, target, wanted) && !found.Contains(target))
                found.Add(target);
        return wanted;
    }

    protected override bool Passes(Combatant user, Combatant target) => Compares(user, target, wanted: true);

    /// <summary>
    /// Returns whether the comparison of the two combatants' status values has the result <paramref name="wanted"/>. Always
    /// returns false if the user doesn't know the target's values.
    /// </summary>
    private bool Compares(Combatant user, Combatant target, bool wanted)
    {
        if (!forceKnowledge && !Knows(user, target, static known => known.StatusValues))
            return false;
        var own = user.Status[statusID];
        var other = target.Status[checkOther ? targetStatusID : statusID];
        return wanted == (checkIn == ValueSetter.Value ? ValueHelper.CheckValue(other.GetValue(), own.GetValue(), check)
            : usePercentValue ? ValueHelper.CheckValue(other.GetValue(), own.GetValue() * (percentValue?.GetValue(user, target) ?? 0) / 100, check)
            : ValueHelper.CheckValue(other.Percent, own.Percent, check));
    }
}

[TarvEditorHelp("Status Value Sort Targets"), TarvNodeInfo("Combatant")]
public class StatusValueSortTargetsStep : BaseAIStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public StatusValueGetValue usedValue;

    /// <summary>Whether the target with the highest value comes first, instead of the one with the lowest.</summary>
    public bool inverseOrder;

    public override string GetNodeDetails() => $"{Tarv.StatusValues.GetName(statusID)} ({usedValue}){If(inverseOrder, ": Inverse")}";

    protected override void Run(BattleAICall call) => call.FoundTargets.Sort(new StatusValueSorter(statusID, usedValue, inverseOrder));
}
