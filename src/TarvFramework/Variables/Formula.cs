using System.Collections.Generic;
using Halden;
using TarvFramework.Formulas.Steps;

namespace TarvFramework;

/// <summary>One evaluation of a formula, with all that it changes on its way.</summary>
/// <param name="result">The initial value, and at the end the formula's result.</param>
/// <param name="localVariables">The caller's own; without them the call has some of its own, as with selected data.</param>
public class FormulaCall(float result, Combatant? user, Combatant? target, VariableHandler? localVariables = null,
    SelectedDataHandler? selectedData = null) : IVariableOwner
{
    public float result = result;
    public Combatant? user = user;
    public Combatant? target = target;

    /// <summary>How many formulas wait for this one.</summary>
    internal int Depth { get; init; }

    public VariableHandler Variables => localVariables ??= new();

    public SelectedDataHandler SelectedData => selectedData ??= new();

    /// <summary>Makes a new call of this one, for who calculates the same for many combatants again and again.</summary>
    public void Reset(float result, Combatant combatant)
    {
        (this.result, user, target) = (result, combatant, combatant);
        (localVariables, selectedData) = (null, null);
    }
}

/// <summary>A calculation that designers draw as a graph of steps.</summary>
public class Formula : BaseNode
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.FormulaType)] public int typeID;
    public bool useMinValue;

    /// <summary>The result is never lower; only with <see cref="useMinValue"/>.</summary>
    public float minValue;
    public bool useMaxValue;

    /// <summary>The result is never higher; only with <see cref="useMaxValue"/>.</summary>
    public float maxValue;

    /// <summary>A number that is joined with the one that the caller gives, before the first step.</summary>
    public FormulaFloat startValue = new();

    /// <summary>How <see cref="startValue"/> is joined with the number that the caller gives: added, multiplied, in its place.</summary>
    public FormulaOperator formulaOperator;

    /// <summary>The step with which the formula begins, by its place in <see cref="step"/>; −1 means none.</summary>
    public int startIndex = -1;

    /// <summary>The formula's steps. They lead to each other by their places here.</summary>
    public BaseFormulaStep[] step = [];

    public Formula() { }

    public Formula(string name) => this.name = name;

    public override bool IsRemovable() => false;

    public override string GetNodeName() => "Formula Settings";

    public override string GetNodeDetails() => $"{(useMinValue ? Culture.Text(minValue) : "X")} - {(useMaxValue ? Culture.Text(maxValue) : "X")}";

    public override string GetNextName(int index) => "Start";

    public override int GetNextCount() => 1;

    public override int GetNext(int index) => startIndex;

    public override void SetNext(int index, int next) => startIndex = next;

    /// <summary>Longer walks, and formulas that ask each other deeper than that, are taken for circles.</summary>
    private const int MostSteps = 10000, DeepestCall = 50;

    public float Calculate(FormulaCall call) => Calculate(call, isPreview: false);

    /// <summary>The same with the combatants' preview values.</summary>
    public float CalculatePreview(FormulaCall call) => Calculate(call, isPreview: true);

    private float Calculate(FormulaCall call, bool isPreview)
    {
        if (call.Depth > DeepestCall)
        {
            EngineLog.Warning($"Formula {name} asks for itself without end.");
            return call.result;
        }
        // The start value may ask for either of them.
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
                EngineLog.Warning($"Formula {name} goes round in a circle at step {index}, {step[index]}.");
                return;
            }
            // A step whose class there is no more leads nowhere.
            if (step[index] is not { } next)
                return;
            index = !next.IsEnabled ? next.GetNext(0) : isPreview ? next.CalculatePreview(call) : next.Calculate(call);
        }
    }
}

/// <summary>A number inside a formula.</summary>
public class FormulaFloat : BaseData
{
    public FormulaFloatType type;

    /// <summary>The name of the variable or stored preference that the value comes from.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";

    /// <summary>Whether the stored preference is a whole number.</summary>
    public bool isInt;
    public VariableOrigin variableOrigin = VariableOrigin.Global;

    /// <summary>How the values are combined when several objects have the variable: the first, the sum, the average.</summary>
    public MultiFloatValueUse multiVariableUseType;

    /// <summary>The key of the selected data whose variables are read; only for the origin "Selected".</summary>
    public StringValue? selectedKey;

    /// <summary>The combatant whose scene object has the variable; only for the origin "Object".</summary>
    public FormulaStatusOrigin? origin;
    [TarvEditorInfo(TarvDataType.Formula)] public int id;

    /// <summary>The number with which the other formula begins.</summary>
    public float initialValue;

    /// <summary>Seconds to add if the value is a time.</summary>
    public float offset;

    /// <summary>Whether dates and times of day are in UTC, instead of the player's local time.</summary>
    public bool isUTC;

    /// <summary>The value itself or, where it is drawn by lot, one end of the range.</summary>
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
    GameTime = 4,
    TimeOfDay = 5,
    DateAndTime = 6,
    Random = 7,

    /// <summary>The running result.</summary>
    CurrentValue = 8,
}

/// <summary>Chooses a combatant of a formula's call. Without one a step changes nothing, and a check fails.</summary>
public class FormulaStatusOrigin : BaseData
{
    public StatusOrigin origin;

    /// <summary>Takes the leader of that combatant's group.</summary>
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
    /// <summary>The variable stores that a value or step of a formula names; of an object's the first.</summary>
    public static List<VariableHandler> GetStores(this FormulaCall call, VariableOrigin origin, StringValue? selectedKey, FormulaStatusOrigin? owner) =>
        origin != VariableOrigin.Object ? OriginStores.GetStores(call, origin, selectedKey, null)
        : owner?.GetCombatant(call)?.SpawnedObject.Alive()?.InChildren<ObjectVariablesComponent>() is { } component ? [component.GetHandler()] : [];
}

/// <summary>One range of a chance fork, with its own exit.</summary>
public class ChanceFormulaNextNode : BaseData
{
    public FormulaFloat minimum = new();
    public FormulaFloat maximum = new();
    public int next = -1;

    /// <summary>Both ends belong to the range.</summary>
    public bool Contains(float chance, FormulaCall call) => minimum.GetValue(call) <= chance && chance <= maximum.GetValue(call);

    public override string GetInfoText() => $"{minimum.GetInfoText()} - {maximum.GetInfoText()}";
}

/// <summary>Groups formulas in the editor.</summary>
public class FormulaType : BaseIndexData
{
    public string name = "";

    public FormulaType() { }

    public FormulaType(string name) => this.name = name;
}

public class FormulasSettings(TarvProjectAsset project) : ListSettings<Formula>(project)
{
    public Formula[] data = [new("Default Formula")];

    public override string FILENAME => "formulas";
    public override TarvDataType DataType => TarvDataType.Formula;
    protected override ref Formula[] Entries => ref data;

    protected override Formula NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex)
    {
        var names = GetNames(addIndex);
        if (addIndex)
            for (var i = 0; i < names.Length; i++)
                names[i] = $"{Tarv.FormulaTypes.GetName(data[i].typeID)}/{names[i]}";
        return names;
    }

    protected override string NameOf(Formula entry) => entry.name;
}

public class FormulaTypesSettings(TarvProjectAsset project) : ListSettings<FormulaType>(project)
{
    public FormulaType[] data = [new("Default Type")];

    public override string FILENAME => "formulaTypes";
    public override TarvDataType DataType => TarvDataType.FormulaType;
    protected override ref FormulaType[] Entries => ref data;
    protected override string Word => "Formula Type";

    protected override FormulaType NewEntry() => new("New");

    protected override string NameOf(FormulaType entry) => entry.name;
}

public enum StatusOrigin
{
    User = 0,
    Target = 1,

    /// <summary>Whoever leads the group that plays.</summary>
    Player = 2,
}

public enum StatusValueOrigin
{
    /// <summary>The value without bonuses.</summary>
    Base = 0,
    Current = 1,
    Maximum = 2,
}
