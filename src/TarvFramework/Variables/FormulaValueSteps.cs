using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework.Formulas.Steps;

/// <summary>Reads a status value of one combatant, or combines those of a whole group.</summary>
internal readonly record struct StatusReader(
    FormulaStatusOrigin Origin, int ID, StatusValueOrigin ValueOrigin, bool WholeGroup, bool OnlyBattle, MultiFloatValueUse Use, bool IsPreview)
{
    /// <summary>Returns the status value, or the combined value of the whole group; null if there is no combatant.</summary>
    public float? Read(FormulaCall call)
    {
        if (Origin.GetCombatant(call) is not { } combatant)
            return null;
        if (!WholeGroup)
            return Value(combatant);
        List<float> values = [];
        foreach (var member in OnlyBattle ? combatant.Group.GetBattle() : combatant.Group.GetGroup())
            values.Add(Value(member));
        return ValueHelper.GetMultiValue(values, Use);
    }

    private int Value(Combatant combatant) => ValueOrigin switch
    {
        StatusValueOrigin.Base => combatant.Status[ID].GetBaseValue(),
        StatusValueOrigin.Current => IsPreview ? combatant.Status[ID].GetPreviewValue(false) : combatant.Status[ID].GetValue(),
        StatusValueOrigin.Maximum => IsPreview ? combatant.Status[ID].GetPreviewMaxValue() : combatant.Status[ID].GetMaxValue(),
        _ => 0,
    };
}

/// <summary>
/// Base class of steps that change the number that the formula has calculated so far by another number, for example by adding it.
/// </summary>
public abstract class BaseFormulaValueStep : BaseFormulaStep
{
    /// <summary>How the step changes the number that the formula has calculated so far, for example by adding to it or replacing it.</summary>
    public FormulaOperator formulaOperator = FormulaOperator.Set;

    /// <summary>
    /// Changes what the formula has calculated so far by a number. Null changes nothing. Returns the index of the next step.
    /// </summary>
    protected int Apply(FormulaCall call, float? number)
    {
        if (number != null)
            ValueHelper.UseOperator(ref call.result, number.Value, formulaOperator);
        return next;
    }

    /// <summary>Returns a random number between two numbers, which can be in any order. <paramref name="asInt"/> cuts off its decimals.</summary>
    protected static float Draw(float first, float second, bool asInt)
    {
        var drawn = first == second ? first : Chance.Float(MathF.Min(first, second), MathF.Max(first, second));
        return asInt ? (int)drawn : drawn;
    }
}

/// <summary>Base class of steps that use a number of a combatant, such as the level, or the average of the combatant's group.</summary>
public abstract class BaseFormulaGroupStep : BaseFormulaValueStep
{
    public FormulaStatusOrigin origin = new();

    /// <summary>Whether to use the average of the combatant's group, instead of the combatant's own number.</summary>
    public bool useAverage;

    /// <summary>Whether the average includes only members of the battle group; used only if <see cref="useAverage"/> is true.</summary>
    public bool onlyBattle = true;

    public override int Calculate(FormulaCall call) => Apply(call, origin.GetCombatant(call) is { } combatant ? Read(combatant) : null);

    protected abstract float Read(Combatant combatant);
}

[TarvEditorHelp("Value")]
public class ValueStep : BaseFormulaValueStep
{
    public FormulaFloat value = new();

    public override string GetNodeDetails() => $"{formulaOperator} {value}";

    public override int Calculate(FormulaCall call) => Apply(call, value.GetValue(call));
}

[TarvEditorHelp("Random Value"), TarvNodeInfo("Value")]
public class RandomValueStep : BaseFormulaValueStep
{
    /// <summary>Whether to cut off the decimals of the random number.</summary>
    public bool asInt;
    public FormulaFloat min = new();
    public FormulaFloat max = new();

    public override string GetNodeDetails() => $"{formulaOperator} {min} ~ {max}";

    public override int Calculate(FormulaCall call) => Apply(call, Draw(min.GetValue(call), max.GetValue(call), asInt));
}

/// <summary>Applies the lower of two values to the formula's result, for example by adding it.</summary>
[TarvEditorHelp("Minimum Value"), TarvNodeInfo("Value")]
public class MinimumValueStep : BaseFormulaValueStep
{
    public FormulaFloat min = new();
    public FormulaFloat max = new();

    public override string GetNodeDetails() => $"{formulaOperator} min({min}, {max})";

    public override int Calculate(FormulaCall call) => Apply(call, MathF.Min(min.GetValue(call), max.GetValue(call)));
}

/// <summary>
/// Changes the formula's result with the higher of two values. <see cref="BaseFormulaValueStep.formulaOperator"/> defines how, for example
/// by adding this value.
/// </summary>
[TarvEditorHelp("Maximum Value"), TarvNodeInfo("Value")]
public class MaximumValueStep : BaseFormulaValueStep
{
    public FormulaFloat min = new();
    public FormulaFloat max = new();

    public override string GetNodeDetails() => $"{formulaOperator} max({min}, {max})";

    public override int Calculate(FormulaCall call) => Apply(call, MathF.Max(min.GetValue(call), max.GetValue(call)));
}

[TarvEditorHelp("Limit Value"), TarvNodeInfo("Base")]
public class LimitValueStep : BaseFormulaStep
{
    public bool useMin;
    public float min;
    public bool useMax;
    public float max;

    public override string GetNodeDetails() => $"{(useMin ? Culture.Text(min) : "X")} - {(useMax ? Culture.Text(max) : "X")}";

    /// <summary>
    /// Limits the formula's current result. If the minimum is higher than the maximum, results below the minimum become the
    /// minimum, and all others become the maximum.
    /// </summary>
    public override int Calculate(FormulaCall call)
    {
        if (useMin && call.result < min)
            call.result = min;
        else if (useMax && call.result > max)
            call.result = max;
        return next;
    }
}

[TarvEditorHelp("Rounding"), TarvNodeInfo("Base")]
public class RoundingStep : BaseFormulaStep
{
    public Rounding rounding;

    /// <summary>
    /// Whether to add up all whole numbers from 1 to the rounded number: 4 becomes 10. Used only if <see cref="rounding"/> isn't "None".
    /// </summary>
    public bool doSum;

    public override string GetNodeDetails() => $"{rounding}{If(doSum, ", Sum")}";

    public override int Calculate(FormulaCall call)
    {
        call.result = ValueHelper.GetRounded(call.result, rounding);
        // 1 + 2 + … + n = n · (n + 1) / 2
        if (doSum && rounding != Rounding.None)
            call.result = call.result * (call.result + 1) / 2;
        return next;
    }
}

[TarvEditorHelp("Absolute Value"), TarvNodeInfo("Base")]
public class AbsoluteValueStep : BaseFormulaStep
{
    public override int Calculate(FormulaCall call)
    {
        call.result = MathF.Abs(call.result);
        return next;
    }
}

[TarvEditorHelp("Status Value"), TarvNodeInfo("Combatant")]
public class StatusValueStep : BaseFormulaValueStep
{
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id;

    /// <summary>Which amount of the status value is used: the current one, the one without bonuses, or the maximum.</summary>
    public StatusValueOrigin svOrigin = StatusValueOrigin.Current;

    /// <summary>Whether to combine the values of the combatant's group, instead of using the combatant's own value.</summary>
    public bool wholeGroup;

    /// <summary>Whether to use only the values of the battle group; used only if <see cref="wholeGroup"/> is true.</summary>
    public bool onlyBattle = true;

    /// <summary>
    /// How the values of a group are combined, for example by their sum or maximum; used only if <see cref="wholeGroup"/> is true.
    /// </summary>
    public MultiFloatValueUse multiValueType = MultiFloatValueUse.Add;

    public override string GetNodeDetails() => $"{formulaOperator} {origin} {svOrigin} {Tarv.StatusValues.GetName(id)}";

    public override int Calculate(FormulaCall call) => Apply(call, Reader(isPreview: false).Read(call));

    public override int CalculatePreview(FormulaCall call) => Apply(call, Reader(isPreview: true).Read(call));

    private StatusReader Reader(bool isPreview) => new(origin, id, svOrigin, wholeGroup, onlyBattle, multiValueType, isPreview);
}

/// <summary>Changes the formula's result by a random number between two status values, for example adds it.</summary>
[TarvEditorHelp("Random Status Value"), TarvNodeInfo("Combatant")]
public class RandomStatusValueStep : BaseFormulaValueStep
{
    /// <summary>Whether to cut off the decimals of the random number.</summary>
    public bool asInt;
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id;
    public StatusValueOrigin svOrigin = StatusValueOrigin.Current;
    public bool wholeGroup;
    public bool onlyBattle = true;
    public MultiFloatValueUse multiValueType = MultiFloatValueUse.Add;
    public FormulaStatusOrigin origin2 = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id2;
    public StatusValueOrigin svOrigin2 = StatusValueOrigin.Current;
    public bool wholeGroup2;
    public bool onlyBattle2 = true;
    public MultiFloatValueUse multiValueType2 = MultiFloatValueUse.Add;

    public override string GetNodeDetails() =>
        $"{formulaOperator} {origin} {svOrigin} {Tarv.StatusValues.GetName(id)} ~ {origin2} {svOrigin2} {Tarv.StatusValues.GetName(id2)}";

    public override int Calculate(FormulaCall call) => Calculate(call, isPreview: false);

    public override int CalculatePreview(FormulaCall call) => Calculate(call, isPreview: true);

    private int Calculate(FormulaCall call, bool isPreview)
    {
        var first = new StatusReader(origin, id, svOrigin, wholeGroup, onlyBattle, multiValueType, isPreview).Read(call);
        var second = new StatusReader(origin2, id2, svOrigin2, wholeGroup2, onlyBattle2, multiValueType2, isPreview).Read(call);
        return Apply(call, first != null && second != null ? Draw(first.Value, second.Value, asInt) : null);
    }
}

[TarvEditorHelp("Attack Attribute"), TarvNodeInfo("Combatant")]
public class AttackAttributeStep : BaseFormulaValueStep
{
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int id;

    /// <summary>
    /// The sub-attribute that the formula reads, as an index within the attribute <see cref="id"/>. For example, "Fire" within "Element".
    /// </summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(id))] public int id2;

    public override string GetNodeDetails() =>
        $"{formulaOperator} {origin} {Tarv.AttackAttributes.GetName(id)} {Tarv.AttackAttributes.GetName(id, id2)}";

    public override int Calculate(FormulaCall call) =>
        Apply(call, origin.GetCombatant(call)?.Status.GetAttackAttribute(id).GetValue(id2));

    public override int CalculatePreview(FormulaCall call) =>
        Apply(call, origin.GetCombatant(call)?.Status.GetAttackAttribute(id).GetPreviewValue(id2));
}

[TarvEditorHelp("Defence Attribute"), TarvNodeInfo("Combatant")]
public class DefenceAttributeStep : BaseFormulaValueStep
{
    public FormulaStatusOrigin origin = new();
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;

    /// <summary>
    /// The sub-attribute that the formula reads, as an index within the attribute <see cref="id"/>. For example, "Fire" within "Element".
    /// </summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(id))] public int id2;

    public override string GetNodeDetails() =>
        $"{formulaOperator} {origin} {Tarv.DefenceAttributes.GetName(id)} {Tarv.DefenceAttributes.GetName(id, id2)}";

    public override int Calculate(FormulaCall call) =>
        Apply(call, origin.GetCombatant(call)?.Status.GetDefenceAttribute(id).GetValue(id2));

    public override int CalculatePreview(FormulaCall call) =>
        Apply(call, origin.GetCombatant(call)?.Status.GetDefenceAttribute(id).GetPreviewValue(id2));
}

[TarvEditorHelp("Level"), TarvNodeInfo("Combatant")]
public class LevelStep : BaseFormulaGroupStep
{
    /// <summary>Whether to use the level of the combatant's class, instead of the combatant's own.</summary>
    public bool useClass;

    /// <summary>Whether to use the highest level that the combatant can reach, instead of the current one.</summary>
    public bool useMax;

    public override string GetNodeDetails() =>
        $"{formulaOperator} {origin}{If(useAverage, " Avg.")} {If(useMax, "Max ")}{(useClass ? "Class Level" : "Level")}";

    protected override float Read(Combatant combatant)
    {
        if (!useAverage)
            return useClass ? useMax ? combatant.MaxClassLevel : combatant.ClassLevel : useMax ? combatant.MaxLevel : combatant.Level;
        var group = combatant.Group;
        return (useClass, useMax, onlyBattle) switch
        {
            (false, false, false) => group.AverageLevel,
            (false, false, true) => group.AverageBattleLevel,
            (false, true, false) => group.AverageMaxLevel,
            (false, true, true) => group.AverageBattleMaxLevel,
            (true, false, false) => group.AverageClassLevel,
            (true, false, true) => group.AverageBattleClassLevel,
            (true, true, false) => group.AverageMaxClassLevel,
            (true, true, true) => group.AverageBattleMaxClassLevel,
        };
    }
}

[TarvEditorHelp("Turn"), TarvNodeInfo("Combatant")]
public class TurnStep : BaseFormulaGroupStep
{
    public override string GetNodeDetails() => $"{formulaOperator} {origin}{If(useAverage, " Avg.")} Turn";

    protected override float Read(Combatant combatant) => CombatantReadings.Turn(combatant, useAverage, onlyBattle);
}

/// <summary>Reads a combatant's turn value, the number that decides the turn order.</summary>
[TarvEditorHelp("Turn Value"), TarvNodeInfo("Combatant")]
public class TurnValueStep : BaseFormulaGroupStep
{
    public override string GetNodeDetails() => $"{formulaOperator} {origin}{If(useAverage, " Avg.")} Turn Value";

    protected override float Read(Combatant combatant) => CombatantReadings.TurnValue(combatant, useAverage, onlyBattle);
}

[TarvEditorHelp("Action Bar"), TarvNodeInfo("Combatant")]
public class ActionBarStep : BaseFormulaGroupStep
{
    /// <summary>Whether to use only the part of the action bar that is reserved for chosen actions, instead of the whole bar.</summary>
    public bool usedActionBar;

    public override string GetNodeDetails() =>
        $"{formulaOperator} {origin}{If(useAverage, " Avg.")}{If(usedActionBar, " Used")} Action Bar";

    protected override float Read(Combatant combatant) => CombatantReadings.ActionBar(combatant, usedActionBar, useAverage, onlyBattle);
}

[TarvEditorHelp("Action Time"), TarvNodeInfo("Combatant")]
public class ActionTimeStep : BaseFormulaGroupStep
{
    /// <summary>Whether to use the whole time that the combatant has for the turn, instead of what is left of it.</summary>
    public bool useMax;

    public override string GetNodeDetails() => $"{formulaOperator} {origin}{If(useAverage, " Avg.")} Action Time{If(useMax, " Max")}";

    protected override float Read(Combatant combatant) => CombatantReadings.ActionTime(combatant, useMax, useAverage, onlyBattle);
}

[TarvEditorHelp("Inventory Space"), TarvNodeInfo("Combatant")]
public class InventorySpaceStep : BaseFormulaValueStep
{
    public FormulaStatusOrigin origin = new();

    /// <summary>Whether to read how much space the inventory has in total, instead of how much of it is taken.</summary>
    public bool useMax;

    public override string GetNodeDetails() => $"{formulaOperator} {origin}{If(useMax, " Max")}";

    public override int Calculate(FormulaCall call) => Apply(call,
        origin.GetCombatant(call)?.Inventory is { } inventory ? useMax ? inventory.TotalSpace : inventory.Space : null);
}

[TarvEditorHelp("Inventory Quantity"), TarvNodeInfo("Combatant")]
public class InventoryQuantityStep : BaseFormulaValueStep
{
    public FormulaStatusOrigin origin = new();
    public ItemDropType type;
    [TarvEditorInfo(TarvDataType.Item, itemFieldName = nameof(type))] public int itemID;

    public override string GetNodeDetails() =>
        $"{formulaOperator} {origin}: {Tarv.GetNameFunction(EnumConverter.Convert(type))?.Invoke(itemID)}";

    public override int Calculate(FormulaCall call) =>
        Apply(call, origin.GetCombatant(call)?.Inventory.GetCount(new ItemGain { type = type, id = itemID }));
}

[TarvEditorHelp("Equipment Durability"), TarvNodeInfo("Combatant")]
public class EquipmentDurabilityStep : BaseFormulaValueStep
{
    public bool useMaxDurability;

    /// <summary>
    /// The key under which the pieces of equipment were selected, for example by an earlier step; "action" for those that
    /// the current action uses.
    /// </summary>
    public StringValue selectedKey = new();

    /// <summary>Whether to use only the first piece that has a durability. Otherwise the durability of all pieces is added up.</summary>
    public bool useFirst;

    public override string GetNodeDetails() => $"{formulaOperator} {selectedKey} {(useFirst ? "(First)" : "(All)")}";

    public override int Calculate(FormulaCall call)
    {
        var sum = 0f;
        foreach (var piece in SelectedDataHelper.GetEquipment(call.SelectedData.Get(selectedKey.GetValue())))
            if (piece.Durability >= 0)
            {
                sum += useMaxDurability ? piece.MaxDurability : piece.Durability;
                if (useFirst)
                    break;
            }
        return Apply(call, sum);
    }
}

[TarvEditorHelp("Distance"), TarvNodeInfo("Position")]
public class DistanceStep : BaseFormulaValueStep
{
    /// <summary>Whether to ignore differences in height and measure only along the ground.</summary>
    [OldName("ignY")] public bool ignoreHeightDistance;

    /// <summary>Whether to measure between the combatants' centres, instead of the edges of their bodies.</summary>
    public bool ignComRad;

    public override string GetNodeDetails() => $"{formulaOperator}";

    public override int Calculate(FormulaCall call) => Apply(call,
        call.user!.DistanceTo(call.target!, ignoreHeightDistance, ignComRad, Tarv.GameSettings.horizontalPlane));
}

[TarvEditorHelp("Angle"), TarvNodeInfo("Position")]
public class AngleStep : BaseFormulaValueStep
{
    /// <summary>
    /// Whether to measure the angle between the directions in which both combatants look, instead of how far one must turn
    /// to look at the other.
    /// </summary>
    public bool direction;
    public HorizontalPlaneType horizontalPlane;

    /// <summary>
    /// Whether to measure how far the target would have to turn to look at the user. Otherwise this is how far the user would have to turn
    /// to look at the target. Has no effect if <see cref="direction"/> is true.
    /// </summary>
    public bool fromTarget;

    public override string GetNodeDetails() => $"{formulaOperator}{If(direction, " Direction")}{If(fromTarget, " from Target")}";

    public override int Calculate(FormulaCall call) =>
        Apply(call, CombatantReadings.Angle(call.user, call.target, direction, horizontalPlane, fromTarget) ?? 0);
}
