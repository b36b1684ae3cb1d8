using Halden;

namespace TarvFramework;

public enum ValueOrigin { Value = 0, Status = 1, Formula = 2, Random = 3 }

/// <summary>A change of one status value, for example damage, healing or a cost.</summary>
public class ValueChange : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>Whether the change ignores barriers: other status values that would absorb a part of it.</summary>
    public bool ignoreBarrier;

    /// <summary>Whether to ignore the target's bonuses that strengthen or weaken changes of this status value.</summary>
    public bool ignoreStatusChangeModifier;
    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>How the amount changes the status value: it is added, it is subtracted, or it replaces the value.</summary>
    public SimpleOperator simpleOperator;

    /// <summary>Where the amount comes from, for example a formula. Only the fields below that belong to this choice are used.</summary>
    public ValueOrigin valueOrigin;

    /// <summary>The amount; used only if <see cref="valueOrigin"/> is "Value".</summary>
    public int value;

    /// <summary>Which of the target's status values is used as the amount; used only if <see cref="valueOrigin"/> is "Status".</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int valID;
    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;

    /// <summary>The initial value that the formula <see cref="formulaID"/> changes.</summary>
    public float initialValue;

    /// <summary>
    /// Whether previews show the lowest and the highest possible amount, which <see cref="minFormulaID"/> and <see cref="maxFormulaID"/>
    /// calculate. Used only if <see cref="valueOrigin"/> is "Formula".
    /// </summary>
    public bool formulaMinMaxDisplay;
    [TarvEditorInfo(TarvDataType.Formula)] public int minFormulaID;
    public float minInitialValue;
    [TarvEditorInfo(TarvDataType.Formula)] public int maxFormulaID;
    public float maxInitialValue;
    public int randomMin;

    /// <summary>The upper limit of a random amount, itself excluded. With limits of 1 and 4, the amount is 1, 2 or 3.</summary>
    public int randomMax;

    /// <summary>The factor by which the amount is multiplied; 1 leaves it unchanged.</summary>
    public float efficiency = 1;

    /// <summary>Whether the change interrupts an action that the target is casting.</summary>
    public bool cancelCasts;

    /// <summary>Whether the target has a chance to block this change. Each change of a status value is decided separately.</summary>
    public bool blockable;

    /// <summary>Whether the target suffers the full damage even while defending.</summary>
    public bool ignoreDefend;

    /// <summary>
    /// Whether the status effects of the action's user decide how much of the change the user gains, instead of
    /// <see cref="absorb"/> and <see cref="absorbePercent"/>.
    /// </summary>
    public bool useAbsorbEffect;

    /// <summary>
    /// Whether the action's user gains a part of the change, for example of the damage. <see cref="absorbePercent"/> sets how
    /// much. Used only if <see cref="useAbsorbEffect"/> is false.
    /// </summary>
    public bool absorb;

    /// <summary>
    /// Whether the action's user absorbs only positive amounts: damage if <see cref="simpleOperator"/> is "Sub", healing if it is "Add". If
    /// this is false, a negative amount lowers the user's own status value. Used only if <see cref="absorb"/> is true.
    /// </summary>
    public bool absorbPositive;

    /// <summary>
    /// How much the action's user gains, in percent of the change that the target suffers; used only if <see cref="absorb"/> is true.
    /// </summary>
    public float absorbePercent;

    /// <summary>
    /// Whether the attributes of the attack and the target make the damage larger or smaller, for example water against fire.
    /// </summary>
    public bool useAttributeChanges;
    public StatusValueAttributeChange? attributeChanges;

    /// <summary>
    /// Who has to meet <see cref="requirement"/> for this change to happen: the user of the action, or its
    /// target. With "None", the change always happens.
    /// </summary>
    public RequirementTargetType requirementType;
    public SimpleCombatantRequirement? requirement;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // In older data, the settings for attributes are stored directly in this object.
        if (!data.Contains<bool>("useEffectAttributes"))
            return;
        useAttributeChanges = true;
        attributeChanges = new();
        attributeChanges.SetData(data);
    }

    public bool IsAdd => simpleOperator == SimpleOperator.Add;

    public bool IsSub => simpleOperator == SimpleOperator.Sub;

    public bool IsSet => simpleOperator == SimpleOperator.Set;

    /// <summary>Returns whether previews show a range instead of a single amount.</summary>
    public bool HasRandomDisplay() =>
        valueOrigin == ValueOrigin.Random ? randomMax != randomMin + 1 : valueOrigin == ValueOrigin.Formula && formulaMinMaxDisplay;

    public bool CheckRequirements(Combatant user, Combatant target) => requirementType switch
    {
        RequirementTargetType.User => requirement?.Check(user) ?? true,
        RequirementTargetType.Target => requirement?.Check(target) ?? true,
        _ => true,
    };

    /// <summary>Returns the amount of the change without changing anything. A random amount can be different each time.</summary>
    /// <param name="damageFactor">The factor for a single hit, for example 2 for a hit on the head.</param>
    /// <param name="damageMultiplier">The factor for the whole action, <see cref="BaseAction.damageMultiplier"/>.</param>
    public int GetChange(
        Combatant user, Combatant target, float damageFactor, float damageMultiplier, VariableHandler? localVariables,
        SelectedDataHandler? selectedData) =>
        GetChange(user, target, damageFactor, damageMultiplier, localVariables, selectedData, happens: false);

    private int GetChange(
        Combatant user, Combatant target, float damageFactor, float damageMultiplier, VariableHandler? localVariables,
        SelectedDataHandler? selectedData, bool happens)
    {
        var amount = valueOrigin switch
        {
            ValueOrigin.Status => target.Status[valID].GetValue(),
            ValueOrigin.Formula => Calculate(formulaID, initialValue, user, target, localVariables, selectedData),
            ValueOrigin.Random => Chance.Int(randomMin, randomMax),
            _ => value,
        };
        return (int)GetModifiedChange(amount, user, target, damageFactor, damageMultiplier, happens);
    }

    /// <summary>Returns the lowest amount that previews show. If they show only a single amount, returns that.</summary>
    public int GetDisplayChangeMin(
        Combatant user, Combatant target, float damageFactor, float damageMultiplier, VariableHandler? localVariables,
        SelectedDataHandler? selectedData) =>
        HasRandomDisplay()
            ? (int)GetModifiedChange(
                valueOrigin == ValueOrigin.Random ? randomMin : Calculate(minFormulaID, minInitialValue, user, target, localVariables, selectedData),
                user, target, damageFactor, damageMultiplier)
            : GetChange(user, target, damageFactor, damageMultiplier, localVariables, selectedData);

    public int GetDisplayChangeMax(
        Combatant user, Combatant target, float damageFactor, float damageMultiplier, VariableHandler? localVariables,
        SelectedDataHandler? selectedData) =>
        HasRandomDisplay()
            ? (int)GetModifiedChange(
                valueOrigin == ValueOrigin.Random ? randomMax - 1 : Calculate(maxFormulaID, maxInitialValue, user, target, localVariables, selectedData),
                user, target, damageFactor, damageMultiplier)
            : GetChange(user, target, damageFactor, damageMultiplier, localVariables, selectedData);

    private static float Calculate(
        int formula, float initialValue, Combatant user, Combatant target, VariableHandler? localVariables, SelectedDataHandler? selectedData) =>
        Tarv.Formulas.Get(formula).Calculate(new FormulaCall(initialValue, user, target, localVariables, selectedData));

    private float GetModifiedChange(float amount, Combatant user, Combatant target, float damageFactor, float damageMultiplier, bool happens = false)
    {
        if (useAttributeChanges && Hurts(amount) && target.Status[statusID].IsConsumable())
            attributeChanges?.GetChange(ref amount, user, target, happens);
        if (!ignoreStatusChangeModifier && !IsSet && amount != 0)
            amount = amount * (IsAdd == amount > 0
                ? target.Status.GetPositiveChangeModifier(statusID) : target.Status.GetNegativeChangeModifier(statusID)) / 100;
        if (!ignoreDefend && Hurts(amount) && target.Battle.Defending)
            amount = amount * Tarv.BattleSettings.defendRate.GetValue(user, target) / 100;
        return amount * efficiency * damageFactor * damageMultiplier;
    }

    private bool Hurts(float amount) => IsAdd && amount < 0 || IsSub && amount > 0;

    /// <summary>
    /// Changes the target's status value, unless the target blocks the change. The target's next update checks
    /// whether the target has died or reached a new level.
    /// </summary>
    /// <returns>The amount of the change, even if barriers absorb a part of it; 0 if the target blocked the change.</returns>
    public int ChangeValue(
        Combatant user, Combatant target, float damageFactor = 1, float damageMultiplier = 1, ActionResults? results = null, bool isCritical = false,
        DamageType? damageType = null, VariableHandler? localVariables = null, SelectedDataHandler? selectedData = null)
    {
        var status = target.Status[statusID];
        if (blockable && Tarv.GameSettings.CheckRandom(target.GetBlockChance(user)))
        {
            results?.block += 1;
            if (damageType is { useBlock: true })
                target.Animations.Play(damageType.blockAnimationTypeID);
            status.ShowBlockNotification();
            return 0;
        }
        if (isCritical)
            results?.critical += 1;
        else
            results?.hit += 1;
        var change = GetChange(user, target, damageFactor, damageMultiplier, localVariables, selectedData, happens: true);
        var before = status.GetValue();
        Apply(status, change, isCritical);
        target.MarkStatusBoundsCheck();
        // A hit counts as an attack even if it does no damage. Healing somebody who is already healthy isn't an attack.
        if (status.IsConsumable() && (status.GetValue() < before || status.GetValue() == before && !Raises(change, before)))
        {
            target.CheckAggressive(AggressionType.OnDamage, user);
            target.Battle.SetAttackedBy(user);
        }
        if (cancelCasts)
            target.Actions.CancelCast();
        Absorb(user, change, isCritical);
        return change;
    }

    private bool Raises(int change, int before) => IsSet ? change > before : IsSub ? change < 0 : change > 0;

    private void Apply(StatusValue status, int change, bool isCritical)
    {
        if (IsSet)
        {
            if (status.IsNormal())
                status.SetBaseValue(change);
            status.SetValue(change, isCritical, ignoreBarrier: ignoreBarrier, showNotification: showNotification, showConsole: showConsole);
            return;
        }
        var add = IsSub ? -change : change;
        if (status.IsNormal())
            status.AddBaseValue(add);
        status.AddValue(add, isCritical, ignoreBarrier: ignoreBarrier, showNotification: showNotification, showConsole: showConsole);
    }

    private void Absorb(Combatant user, int change, bool isCritical)
    {
        var percent = useAbsorbEffect ? user.Status.GetEffectAbsorb(statusID, change)
            : absorb && (!absorbPositive || change >= 1) ? absorbePercent : 0;
        if (percent != 0 && change != 0)
            user.Status[statusID].AddValue(
                (int)(change * percent / 100), isCritical, checkDeath: true, ignoreBarrier: ignoreBarrier,
                showNotification: showNotification, showConsole: showConsole);
    }
}
