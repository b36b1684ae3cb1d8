/*
 * Describes formula steps that change variables, store a number in one, select or clear data under
 * a key, or carry a note. Each step is a set of public fields, and their initializers are the
 * settings a new step starts with. The two variable steps also override SetData, which hands the
 * incoming data to the base class. With the origin "Selected", OriginStores looks variables up by
 * key, so that key must match the one under which the data was selected.
 */
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;

namespace TarvFramework.Formulas.Steps;

[TarvEditorHelp("Change Game Variables")]
public class ChangeGameVariableStep : BaseFormulaStep
{
    public VariableOrigin variableOrigin = VariableOrigin.Global;
    public FormulaStatusOrigin origin = new(); // TODO starts as: used with `Object`
    public StringValue selectedKey = new(); // TODO starts as: used with `Selected`
    /// <summary>
    /// Order matters, since the changes run one by one on the same store: setting a number to 2 and
    /// then adding 3 leaves 5.
    /// </summary>
    public VariableSetter change = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: useObjectVariable
    }
}

[TarvEditorHelp("Store Formula Value")]
public class StoreFormulaValueStep : BaseFormulaStep
{
    public VariableOrigin variableOrigin = VariableOrigin.Global;
    public FormulaStatusOrigin origin = new(); // TODO starts as: used with `Object`
    public StringValue selectedKey = new(); // TODO starts as: used with `Selected`
    /// <summary>
    /// VariableHandler ignores an attempt to set a variable whose name is empty.
    /// </summary>
    public StringValue key = new();
    /// <summary>
    /// "Set" replaces the old number. Operators that build on it start from 0 if the variable is
    /// missing, as in VariableHandler.ChangeFloat.
    /// </summary>
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: useObjectVariable
    }
}

[TarvEditorHelp("Clear Selected Data")]
public class ClearSelectedDataStep : BaseFormulaStep
{
    public bool all;
    public StringValue selectedKey = new();
}

[TarvEditorHelp("Select Ability")]
public class SelectAbilityStep : BaseFormulaStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public bool createAbility;
    public bool allAbilities;
    public UseableIn useableIn;
    public IncludeCheckType addTemporary;
    public bool limitAbilityType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;
    public FormulaStatusOrigin origin = new();
}

[TarvEditorHelp("Select Base Attack")]
public class SelectBaseAttackStep : BaseFormulaStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public BaseAttackScope attackScope;
    /// <summary>
    /// Null until configured, unlike the other object fields here, so readers must handle null.
    /// </summary>
    public FormulaFloat? attackIndex;
    public FormulaStatusOrigin origin = new();
}

[TarvEditorHelp("Select Counter Attack")]
public class SelectCounterAttackStep : BaseFormulaStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public FormulaStatusOrigin origin = new();
}

[TarvEditorHelp("Select Equipment")]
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

[TarvEditorHelp("Select Item")]
public class SelectItemStep : BaseFormulaStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public bool createItem;
    public bool allItems;
    public bool addMoney;
    /// <summary>
    /// These three flags start as true, but addMoney as false: a new step includes items, weapons
    /// and armors, not money.
    /// </summary>
    public bool addItems = true;
    public bool addWeapons = true;
    public bool addArmors = true;
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;
    /// <summary>
    /// Starts with one entry, not an empty list.
    /// </summary>
    public ItemGain[] item = [new()];
    public FormulaStatusOrigin origin = new();
}

[TarvEditorHelp("Comment")]
public class CommentStep : BaseFormulaStep
{
    public string comment = "";
}
