namespace TarvFramework.Formulas.Steps;

[TarvEditorHelp("Change Game Variables"), TarvNodeInfo("Variable")]
public class ChangeGameVariableStep : BaseFormulaStep
{
    public VariableOrigin variableOrigin = VariableOrigin.Global;

    /// <summary>Whose scene object has the variables, for <see cref="VariableOrigin.Object"/>.</summary>
    public FormulaStatusOrigin? origin;

    /// <summary>Where the selected data lie, for <see cref="VariableOrigin.Selected"/>.</summary>
    public StringValue? selectedKey;

    public VariableSetter change = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("useObjectVariable", false))
            variableOrigin = VariableOrigin.Object;
    }
}

[TarvEditorHelp("Store Formula Value"), TarvNodeInfo("Variable")]
public class StoreFormulaValueStep : BaseFormulaStep
{
    public VariableOrigin variableOrigin = VariableOrigin.Global;

    /// <summary>Whose scene object has the variables, for <see cref="VariableOrigin.Object"/>.</summary>
    public FormulaStatusOrigin? origin;

    /// <summary>Where the selected data lie, for <see cref="VariableOrigin.Selected"/>.</summary>
    public StringValue? selectedKey;

    public StringValue key = new();
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("useObjectVariable", false))
            variableOrigin = VariableOrigin.Object;
    }
}

[TarvEditorHelp("Clear Selected Data"), TarvNodeInfo("Selected Data")]
public class ClearSelectedDataStep : BaseFormulaStep
{
    public bool all;
    public StringValue selectedKey = new();
}

[TarvEditorHelp("Select Ability"), TarvNodeInfo("Selected Data")]
public class SelectAbilityStep : BaseFormulaStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>Selects a new ability instead of one that the combatant has.</summary>
    public bool createAbility;

    public bool allAbilities;
    public UseableIn useableIn = UseableIn.Both;
    public IncludeCheckType addTemporary;
    public bool limitAbilityType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;
    public FormulaStatusOrigin origin = new();
}

[TarvEditorHelp("Select Base Attack"), TarvNodeInfo("Selected Data")]
public class SelectBaseAttackStep : BaseFormulaStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public BaseAttackScope attackScope;
    public FormulaFloat? attackIndex;
    public FormulaStatusOrigin origin = new();
}

[TarvEditorHelp("Select Counter Attack"), TarvNodeInfo("Selected Data")]
public class SelectCounterAttackStep : BaseFormulaStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public FormulaStatusOrigin origin = new();
}

[TarvEditorHelp("Select Equipment"), TarvNodeInfo("Selected Data")]
public class SelectEquipmentStep : BaseFormulaStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public bool allEquipment;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int equipmentPartID;
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;
    public FormulaStatusOrigin origin = new();
}

[TarvEditorHelp("Select Item"), TarvNodeInfo("Selected Data")]
public class SelectItemStep : BaseFormulaStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>Selects new items instead of some that the combatant has.</summary>
    public bool createItem;

    public bool allItems;
    public bool addMoney;
    public bool addItems = true;
    public bool addWeapons = true;
    public bool addArmors = true;
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;
    public ItemGain[] item = [new()];
    public FormulaStatusOrigin origin = new();
}

[TarvEditorHelp("Comment"), TarvNodeInfo("Base")]
public class CommentStep : BaseFormulaStep
{
    public string comment = "";
}
