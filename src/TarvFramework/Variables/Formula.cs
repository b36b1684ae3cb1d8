using System;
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

    public VariableHandler Variables => localVariables ??= new();

    public SelectedDataHandler SelectedData => selectedData ??= new();
}

/// <summary>A calculation that designers draw as a graph of steps.</summary>
public class Formula : BaseNode
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.FormulaType)] public int typeID;
    public bool useMinValue;
    public float minValue;
    public bool useMaxValue;
    public float maxValue;

    /// <summary>Combined with the initial value before the first step.</summary>
    public FormulaFloat startValue = new();
    public FormulaOperator formulaOperator;

    /// <summary>The first step; −1 for none.</summary>
    public int startIndex = -1;
    public BaseFormulaStep[] step = [];

    public Formula() { }

    public Formula(string name) => this.name = name;

    public override bool IsRemovable() => false;

    public override string GetNodeName() => "Formula Settings";

    public override string GetNodeDetails() => $"{(useMinValue ? minValue : "X")} - {(useMaxValue ? maxValue : "X")}";

    public override string GetNextName(int index) => "Start";

    public override int GetNextCount() => 1;

    public override int GetNext(int index) => startIndex;

    public override void SetNext(int index, int next) => startIndex = next;

    public float Calculate(FormulaCall call) => throw new NotImplementedException();

    public float CalculatePreview(FormulaCall call) => throw new NotImplementedException();
}

/// <summary>A number inside a formula.</summary>
public class FormulaFloat : BaseData
{
    public FormulaFloatType type;

    /// <summary>The key of the game variable or stored preference.</summary>
    [TarvEditorInfo(isVariableField = true)] public string name = "";
    public bool isInt;
    public VariableOrigin variableOrigin = VariableOrigin.Global;
    public MultiFloatValueUse multiVariableUseType;
    public StringValue? selectedKey;
    public FormulaStatusOrigin? origin;
    [TarvEditorInfo(TarvDataType.Formula)] public int id;
    public float initialValue;

    /// <summary>Seconds that are added to the times.</summary>
    public float offset;
    public bool isUTC;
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

    public float GetValue(FormulaCall call) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

public enum FormulaFloatType
{
    Value = 0, GameVariable = 1, StoredPreference = 2, Formula = 3, GameTime = 4, TimeOfDay = 5, DateAndTime = 6, Random = 7,
    CurrentValue = 8,
}

/// <summary>Chooses a combatant of a formula's call.</summary>
public class FormulaStatusOrigin : BaseData
{
    public StatusOrigin origin;

    /// <summary>Takes the leader of that combatant's group.</summary>
    public bool groupLeader;

    public Combatant? GetCombatant(FormulaCall call) => throw new NotImplementedException();

    public string GetInfoText() => groupLeader ? $"{origin} (Leader)" : $"{origin}";
}

/// <summary>One range of a chance fork, with its own exit.</summary>
public class ChanceFormulaNextNode : BaseData
{
    public FormulaFloat minimum = new();
    public FormulaFloat maximum = new();
    public int next = -1;

    /// <summary>Both ends belong to the range.</summary>
    public bool Contains(float chance, FormulaCall call) => minimum.GetValue(call) <= chance && chance <= maximum.GetValue(call);

    public string GetInfoText() => $"{minimum.GetInfoText()} - {maximum.GetInfoText()}";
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

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();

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

public enum StatusOrigin { User = 0, Target = 1, Player = 2 }

public enum StatusValueOrigin { Base = 0, Current = 1, Maximum = 2 }
