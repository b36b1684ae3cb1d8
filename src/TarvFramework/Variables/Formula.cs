using System.Collections.Generic;
using Halden;
using TarvFramework.Formulas.Steps;

namespace TarvFramework;

/// <summary>The data of one calculation of a formula, such as its combatants and the result so far.</summary>
/// <param name="result">The value with which the calculation begins. At the end, the field of the
/// same name contains the formula's result.</param>
/// <param name="localVariables">The caller's local variables, which the formula can change; null to begin without any.</param>
/// <param name="selectedData">What the caller has selected, such as abilities or items; null to begin without a selection.</param>
public class FormulaCall(float result, Combatant? user, Combatant? target, VariableHandler? localVariables = null,
    SelectedDataHandler? selectedData = null) : IVariableOwner
{
    public float result = result;
    public Combatant? user = user;
    public Combatant? target = target;

    /// <summary>How deeply this calculation is nested: the number of other formulas that wait for its result.</summary>
    internal int Depth { get; init; }

    public VariableHandler Variables => localVariables ??= new();

    public SelectedDataHandler SelectedData => selectedData ??= new();

    /// <summary>
    /// Prepares this object for another calculation, with the combatant as both user and target. Code that calculates for
    /// many combatants can use one object for all of them.
    /// </summary>
    public void Reset(float result, Combatant combatant)
    {
        (this.result, user, target) = (result, combatant, combatant);
        (localVariables, selectedData) = (null, null);
    }
}

/// <summary>A calculation that designers build as a graph of steps.</summary>
public class Formula : BaseNode, INamed
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.FormulaType)] public int typeID;
    public bool useMinValue;

    /// <summary>The lowest possible result; used only if <see cref="useMinValue"/> is true.</summary>
    public float minValue;
    public bool useMaxValue;

    /// <summary>The highest possible result; used only if <see cref="useMaxValue"/> is true.</summary>
    public float maxValue;

    /// <summary>
    /// The formula's own start value. Before the first step, <see cref="formulaOperator"/> combines it with the number
    /// that the caller passes, for example by adding them.
    /// </summary>
    public FormulaFloat startValue = new();

    /// <summary>
    /// How <see cref="startValue"/> changes the number that the caller passes to the formula, for example by adding to it.
    /// </summary>
    public FormulaOperator formulaOperator;

    /// <summary>The index of the formula's first step in <see cref="step"/>; −1 to perform no steps.</summary>
    public int startIndex = -1;

    /// <summary>The formula's steps. They refer to each other by their indexes in this list.</summary>
    public BaseFormulaStep[] step = [];

    public Formula() { }

    public Formula(string name) => this.name = name;

    string INamed.Name { get => name; set => name = value; }

    public override bool IsRemovable() => false;

    public override string GetNodeName() => "Formula Settings";

    public override string GetNodeDetails() => $"{(useMinValue ? Culture.Text(minValue) : "X")} - {(useMaxValue ? Culture.Text(maxValue) : "X")}";

    public override string GetNextName(int index) => "Start";

    public override int GetNextCount() => 1;

    protected override ref int Exit(int index) => ref startIndex;

    /// <summary>How many steps a calculation can perform. If it needs more, it counts as an endless loop and is stopped.</summary>
    private const int MostSteps = 10000;

    /// <summary>Maximum depth of formulas that call each other. Deeper calls count as an endless loop.</summary>
    private const int DeepestCall = 50;

    public float Calculate(FormulaCall call) => Calculate(call, isPreview: false);

    /// <summary>Calculates the formula with the values that the combatants would have after a change that is only previewed.</summary>
    public float CalculatePreview(FormulaCall call) => Calculate(call, isPreview: true);

    private float Calculate(FormulaCall call, bool isPreview)
    {
        if (call.Depth > DeepestCall)
        {
            EngineLog.Warning($"Formula {name} was stopped: it calls itself again and again, directly or through other formulas. Remove one of these calls.");
            return call.result;
        }
        // The start value and the steps may need both the user and the target. If one is missing, only the limits below apply.
        if (call.user != null && call.target != null)
        {
            ValueHelper.UseOperator(ref call.result, startValue.GetValue(call), formulaOperator);
            Walk(call, isPreview);
        }
        if (useMinValue && call.result < minValue)
            call.result = minValue;
        else if (useMaxValue && call.result > maxValue)
            call.result = maxValue;
        return call.result;
    }

    private void Walk(FormulaCall call, bool isPreview)
    {
        var steps = 0;
        for (var index = startIndex; index >= 0 && index < step.Length;)
        {
            if (++steps > MostSteps)
            {
                EngineLog.Warning($"Formula {name} was stopped at step {index}, {step[index]}: its steps lead back to each other and never end. Change the step that leads back.");
                return;
            }
            // A step is null if its class no longer exists. The formula ends there, since its next step is unknown.
            if (step[index] is not { } next)
                return;
            index = !next.IsEnabled ? next.GetNext(0) : isPreview ? next.CalculatePreview(call) : next.Calculate(call);
        }
    }
}

/// <summary>A number that a formula uses. It is either fixed or comes from elsewhere, for example from a variable.</summary>
public class FormulaFloat : BaseData
{
    public FormulaFloatType type;

    /// <summary>The name of the variable or stored preference that the value comes from.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>Whether the stored preference is a whole number. Has no effect on values from other sources.</summary>
    public bool isInt;
    public VariableOrigin variableOrigin = VariableOrigin.Global;

    /// <summary>How the values are combined if several objects have the variable, for example by their sum or average.</summary>
    public MultiFloatValueUse multiVariableUseType;

    /// <summary>
    /// The key under which the objects with the variables were selected, for example by an earlier step; used
    /// only if <see cref="variableOrigin"/> is "Selected".
    /// </summary>
    public StringValue? selectedKey;

    /// <summary>The combatant whose scene object has the variable; used only if <see cref="variableOrigin"/> is "Object".</summary>
    public FormulaStatusOrigin? origin;
    [TarvEditorInfo(TarvDataType.Formula)] public int id;

    /// <summary>The initial value that the formula <see cref="id"/> changes; used only if this number comes from a formula.</summary>
    public float initialValue;

    /// <summary>Seconds that are added to the value; used only if it is a time, for example the time of day.</summary>
    public float offset;

    /// <summary>
    /// Whether the date is in UTC, instead of the player's local time. Has no effect on times of day, which are always local.
    /// </summary>
    public bool isUTC;

    /// <summary>The value. If the value is random, this is one end of its range, and <see cref="value2"/> is the other end.</summary>
    public float value;
    public float value2;

    public FormulaFloat() { }

    public FormulaFloat(float value) => this.value = value;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("useObjectVariable", false))
            variableOrigin = VariableOrigin.Object;
    }

    public float GetValue(FormulaCall call) => type switch
    {
        FormulaFloatType.Value => value,
        FormulaFloatType.CurrentValue => call.result,
        FormulaFloatType.GameVariable when variableOrigin == VariableOrigin.Global => Tarv.Game.Variables.GetFloat(name),
        FormulaFloatType.GameVariable when variableOrigin == VariableOrigin.Local => call.Variables.GetFloat(name),
        FormulaFloatType.GameVariable => VariableHandler.GetMultiFloat(name, call.GetStores(variableOrigin, selectedKey, origin), multiVariableUseType),
        FormulaFloatType.StoredPreference => NumberSource.Stored(name, isInt),
        FormulaFloatType.Formula => Tarv.Formulas.Get(id).Calculate(
            new(initialValue, call.user, call.target, call.Variables, call.SelectedData) { Depth = call.Depth + 1 }),
        FormulaFloatType.GameTime => Tarv.Game.GameTime + offset,
        FormulaFloatType.TimeOfDay => NumberSource.TimeOfDay + offset,
        FormulaFloatType.DateAndTime => NumberSource.DateAndTime(isUTC) + offset,
        FormulaFloatType.Random => Chance.Float(value, value2),
        _ => 0,
    };

    public override string GetInfoText() => type switch
    {
        FormulaFloatType.Value => Culture.Text(value),
        FormulaFloatType.GameVariable => $"{name}({(variableOrigin == VariableOrigin.Object ? origin?.GetInfoText() : $"{variableOrigin}")})",
        FormulaFloatType.Formula => Tarv.Formulas.GetName(id),
        FormulaFloatType.GameTime => $"Game time + {Culture.Text(offset)}",
        FormulaFloatType.TimeOfDay => $"Real time since midnight + {Culture.Text(offset)}",
        FormulaFloatType.DateAndTime => $"Real date/time + {Culture.Text(offset)}",
        FormulaFloatType.Random => $"{Culture.Text(value)}~{Culture.Text(value2)}",
        FormulaFloatType.CurrentValue => "Current Formula Value",
        _ => name,
    };
}

public enum FormulaFloatType
{
    Value = 0,
    GameVariable = 1,
    StoredPreference = 2,

    /// <summary>The result of another formula, for the same user and target.</summary>
    Formula = 3,

    /// <summary>How long this game has been played, in seconds.</summary>
    GameTime = 4,

    /// <summary>Seconds since midnight, by the player's clock.</summary>
    TimeOfDay = 5,

    /// <summary>Seconds since the beginning of 1970.</summary>
    DateAndTime = 6,
    Random = 7,

    /// <summary>The number that the formula has calculated so far.</summary>
    CurrentValue = 8,
}

/// <summary>
/// Selects a combatant for a step of a formula: the user, the target or the player. If there is no such combatant, a step that
/// checks something fails, and any other step changes nothing.
/// </summary>
public class FormulaStatusOrigin : BaseData
{
    public StatusOrigin origin;

    /// <summary>Whether to use the leader of the chosen combatant's group, instead of the combatant.</summary>
    public bool groupLeader;

    public Combatant? GetCombatant(FormulaCall call)
    {
        if (origin == StatusOrigin.Player)
            return Tarv.Game.ActiveGroup.Leader;
        var chosen = origin == StatusOrigin.Target ? call.target : call.user;
        return groupLeader ? chosen?.Group.Leader : chosen;
    }

    public override string GetInfoText() => groupLeader ? $"{origin} (Leader)" : $"{origin}";
}

internal static class FormulaStores
{
    /// <summary>
    /// Returns the variable stores that a number or step of a formula uses. The list is empty if their owner isn't found.
    /// </summary>
    public static List<VariableHandler> GetStores(this FormulaCall call, VariableOrigin origin, StringValue? selectedKey, FormulaStatusOrigin? owner) =>
        origin != VariableOrigin.Object ? OriginStores.GetStores(call, origin, selectedKey, null)
        : owner?.GetCombatant(call)?.SpawnedObject.Alive()?.InChildren<ObjectVariablesComponent>() is { } component ? [component.GetHandler()] : [];
}

/// <summary>
/// One exit of a <see cref="ChanceForkStep"/>. The formula takes it if the random number is in this exit's range.
/// </summary>
public class ChanceFormulaNextNode : BaseData
{
    public FormulaFloat minimum = new();
    public FormulaFloat maximum = new();
    public int next = -1;

    /// <summary>Returns whether the number is in the range, which includes both ends.</summary>
    public bool Contains(float chance, FormulaCall call) => minimum.GetValue(call) <= chance && chance <= maximum.GetValue(call);

    public override string GetInfoText() => $"{minimum.GetInfoText()} - {maximum.GetInfoText()}";
}

/// <summary>A named group in which editors list formulas.</summary>
public class FormulaType : BaseNamedData
{
    public FormulaType() { }

    public FormulaType(string name) => this.name = name;
}

public class FormulasSettings(TarvProjectAsset project) : ListSettings<Formula>(project, [new("Default Formula")])
{
    public override string FILENAME => "formulas";
    public override TarvDataType DataType => TarvDataType.Formula;

    protected override string TypeOf(int index) => Tarv.FormulaTypes.GetName(data[index].typeID);
}

public class FormulaTypesSettings(TarvProjectAsset project) : ListSettings<FormulaType>(project, [new("Default Type")])
{
    public override string FILENAME => "formulaTypes";
    public override TarvDataType DataType => TarvDataType.FormulaType;
    protected override string Word => "Formula Type";
}

public enum StatusOrigin
{
    User = 0,
    Target = 1,

    /// <summary>The leader of the player's active group.</summary>
    Player = 2,
}

public enum StatusValueOrigin
{
    /// <summary>The value without bonuses.</summary>
    Base = 0,
    Current = 1,
    Maximum = 2,
}
