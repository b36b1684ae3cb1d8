using System;
using System.Collections.Generic;

namespace TarvFramework.Formulas.Steps;

/// <summary>Base class of steps that change variables, for example those of the game or of a scene object.</summary>
public abstract class BaseFormulaVariableStep : BaseFormulaStep
{
    public VariableOrigin variableOrigin = VariableOrigin.Global;

    /// <summary>The combatant whose scene object has the variables; used only if <see cref="variableOrigin"/> is "Object".</summary>
    public FormulaStatusOrigin? origin;

    /// <summary>
    /// The key under which the objects with the variables were selected, for example by an earlier step; used
    /// only if <see cref="variableOrigin"/> is "Selected".
    /// </summary>
    public StringValue? selectedKey;

    public override string GetNodeDetails() => variableOrigin.GetInfoText(origin);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("useObjectVariable", false))
            variableOrigin = VariableOrigin.Object;
    }

    protected List<VariableHandler> GetStores(FormulaCall call) => call.GetStores(variableOrigin, selectedKey, origin);
}

/// <summary>
/// Changes variables each time the formula is calculated, even if a HUD calculates it only to show the result.
/// </summary>
[TarvEditorHelp("Change Game Variables"), TarvNodeInfo("Variable")]
public class ChangeGameVariableStep : BaseFormulaVariableStep
{
    public VariableSetter change = new();

    public override int Calculate(FormulaCall call)
    {
        foreach (var store in GetStores(call))
            change.SetVariables(store);
        return next;
    }
}

/// <summary>
/// Changes a variable by the number that the formula has calculated so far, or replaces its value with this number.
/// </summary>
[TarvEditorHelp("Store Formula Value"), TarvNodeInfo("Variable")]
public class StoreFormulaValueStep : BaseFormulaVariableStep
{
    public StringValue key = new();

    /// <summary>How the number changes the variable; "Set" to replace the variable's value.</summary>
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override string GetNodeDetails() => !Enum.IsDefined(variableOrigin) ? ""
        : $"{variableOrigin} Variables{If(variableOrigin == VariableOrigin.Object, $" ({origin})")}: {key} {floatOperator}";

    public override int Calculate(FormulaCall call)
    {
        foreach (var store in GetStores(call))
            store.ChangeFloat(key.GetValue(), call.result, floatOperator);
        return next;
    }
}

[TarvEditorHelp("Clear Selected Data"), TarvNodeInfo("Selected Data")]
public class ClearSelectedDataStep : BaseFormulaStep
{
    /// <summary>
    /// Whether to clear the selections under all keys, instead of only the one under <see cref="selectedKey"/>.
    /// </summary>
    public bool all;
    public StringValue selectedKey = new();

    public override string GetNodeDetails() => all ? "All" : $"{selectedKey}";

    public override int Calculate(FormulaCall call)
    {
        if (all)
            call.SelectedData.Clear();
        else
            call.SelectedData.Change(selectedKey.GetValue(), null, ListChangeType.Clear);
        return next;
    }
}

/// <summary>Base class of the steps that select something, such as an ability, and store it under a key for later steps.</summary>
public abstract class BaseSelectStep : BaseFormulaStep
{
    /// <summary>The key under which the step stores its selection.</summary>
    public StringValue selectedKey = new();

    /// <summary>How the selection changes what is already stored under the key, for example by replacing it.</summary>
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>The combatant whose abilities or items are selected.</summary>
    public FormulaStatusOrigin origin = new();

    /// <summary>Describes for the editor what the step selects.</summary>
    protected abstract string Selection { get; }

    public override string GetNodeDetails() => $"{selectedKey} {changeType}{If(changeType != ListChangeType.Clear, $" {Selection}")}";

    public override int Calculate(FormulaCall call)
    {
        object? selected = null;
        if (changeType == ListChangeType.Clear || Select(call, out selected))
            call.SelectedData.ChangeSelection(selectedKey.GetValue(), selected, changeType);
        return next;
    }

    /// <summary>
    /// Finds what the step selects. Returns false to keep the earlier selection, for example if there is no combatant.
    /// </summary>
    protected abstract bool Select(FormulaCall call, out object? selected);
}

[TarvEditorHelp("Select Ability"), TarvNodeInfo("Selected Data")]
public class SelectAbilityStep : BaseSelectStep
{
    /// <summary>Whether to create a new ability, instead of selecting one that a combatant knows.</summary>
    public bool createAbility;

    /// <summary>
    /// Whether to select all abilities of the combatant that fit the fields from <see cref="useableIn"/> to <see cref="abilityTypeID"/>.
    /// Otherwise only <see cref="abilityID"/> is selected. Has no effect if <see cref="createAbility"/> is true.
    /// </summary>
    public bool allAbilities;
    public UseableIn useableIn = UseableIn.Both;

    /// <summary>
    /// How to treat abilities that the combatant has only temporarily: include them, leave them out, or select only them.
    /// </summary>
    public IncludeCheckType addTemporary;
    public bool limitAbilityType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;

    protected override string Selection => $"{(createAbility ? "Create" : origin)} {(allAbilities ? "all abilities" : Tarv.Abilities.GetName(abilityID))}";

    protected override bool Select(FormulaCall call, out object? selected)
    {
        selected = createAbility ? new AbilityShortcut(abilityID, level, AbilityActionType.Ability)
            : origin.GetCombatant(call)?.Abilities is not { } abilities ? null
            : allAbilities ? abilities.GetByType(limitAbilityType ? abilityTypeID : -1, useableIn, addTemporary, checkParent: true)
            : abilities.Get(abilityID, level);
        return selected != null;
    }
}

[TarvEditorHelp("Select Base Attack"), TarvNodeInfo("Selected Data")]
public class SelectBaseAttackStep : BaseSelectStep
{
    public BaseAttackScope attackScope;
    public FormulaFloat? attackIndex;

    protected override string Selection => $"{origin} {attackScope}";

    protected override bool Select(FormulaCall call, out object? selected)
    {
        selected = null;
        if (origin.GetCombatant(call)?.Abilities is not { } abilities)
            return false;
        if (attackScope == BaseAttackScope.All)
            selected = abilities.GetBaseAttacks();
        else if (attackScope == BaseAttackScope.Current)
            selected = abilities.GetCurrentBaseAttack();
        else if (attackScope == BaseAttackScope.Index)
            selected = abilities.GetBaseAttack((int)(attackIndex?.GetValue(call) ?? 0));
        return selected != null;
    }
}

[TarvEditorHelp("Select Counter Attack"), TarvNodeInfo("Selected Data")]
public class SelectCounterAttackStep : BaseSelectStep
{
    protected override string Selection => $"{origin}";

    /// <summary>Selects the combatant's counter attack. Selects null if there is none, so that later steps can check this.</summary>
    protected override bool Select(FormulaCall call, out object? selected)
    {
        var combatant = origin.GetCombatant(call);
        selected = combatant?.Abilities.GetCounterAttack();
        return combatant != null;
    }
}

[TarvEditorHelp("Select Equipment"), TarvNodeInfo("Selected Data")]
public class SelectEquipmentStep : BaseSelectStep
{
    /// <summary>
    /// Whether to select everything that the combatant wears, instead of only the piece on <see cref="equipmentPartID"/>.
    /// </summary>
    public bool allEquipment;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int equipmentPartID;

    /// <summary>Whether to select only equipment of the type <see cref="itemTypeID"/>.</summary>
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;

    protected override string Selection => $"{origin} {(allEquipment ? "all equipment" : Tarv.EquipmentParts.GetName(equipmentPartID))}";

    protected override bool Select(FormulaCall call, out object? selected)
    {
        var worn = origin.GetCombatant(call)?.Equipment;
        var typeID = limitItemType ? itemTypeID : -1;
        selected = allEquipment ? worn?.GetWorn(typeID) : worn?.GetWorn(equipmentPartID, typeID);
        return selected != null;
    }
}

[TarvEditorHelp("Select Item"), TarvNodeInfo("Selected Data")]
public class SelectItemStep : BaseSelectStep
{
    /// <summary>
    /// Whether to create the items in <see cref="item"/> and select them. Otherwise the step selects items that the combatant has.
    /// </summary>
    public bool createItem;

    /// <summary>
    /// Whether to select everything in the combatant's inventory that the fields below allow, instead of only
    /// <see cref="item"/>. Has no effect if <see cref="createItem"/> is true.
    /// </summary>
    public bool allItems;
    public bool addMoney;
    public bool addItems = true;
    public bool addWeapons = true;
    public bool addArmors = true;
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;

    /// <summary>
    /// The items to create or select, each with its quantity. The chance of each item counts only if <see cref="createItem"/> is false.
    /// </summary>
    [TarvEditorArray] public ItemGain[] item = [new()];

    protected override string Selection => createItem ? "Create" : $"{origin}{If(allItems, " all items")}";

    protected override bool Select(FormulaCall call, out object? selected)
    {
        selected = null;
        List<IShortcut> stacks = [];
        if (createItem)
        {
            foreach (var gain in item)
                if (gain.CreateShortcut() is { } stack)
                    stacks.Add(stack);
        }
        else if (origin.GetCombatant(call)?.Inventory is not { } inventory)
            return false;
        else if (allItems)
            stacks = inventory.GetContent(addMoney, addItems, addWeapons, addArmors, limitItemType ? itemTypeID : -1, checkParent: true);
        else
            foreach (var gain in item)
                gain.GetFromInventory(inventory, useChance: true, stacks);
        selected = stacks;
        return true;
    }
}

[TarvEditorHelp("Comment"), TarvNodeInfo("Base")]
public class CommentStep : BaseFormulaStep
{
    public string comment = "";

    public override string GetNodeDetails() => comment;

    public override int Calculate(FormulaCall call) => next;
}
