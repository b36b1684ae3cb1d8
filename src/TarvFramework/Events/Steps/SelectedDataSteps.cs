using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Events.Steps;

/// <summary>Base class of the steps that select data for later steps and formulas. The event stores the data under a key.</summary>
public abstract class SelectStep : BaseEventStep
{
    /// <summary>The key under which the event stores the selection.</summary>
    public StringValue selectedKey = new();

    /// <summary>Whether the selection replaces the data under <see cref="selectedKey"/>, or is added to it or removed from it.</summary>
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>Describes what the step selects. This text is a part of the step's details.</summary>
    protected abstract string Selection { get; }

    public override string GetNodeDetails() => $"{selectedKey} {changeType}{If(changeType != ListChangeType.Clear, $" {Selection}")}";

    protected override void Run(BaseEvent baseEvent)
    {
        var key = selectedKey.GetValue();
        object? selected = null;
        if (changeType == ListChangeType.Clear || Select(baseEvent, out selected))
            baseEvent.SelectedData.ChangeSelection(key, selected, changeType);
    }

    /// <summary>Finds the data to select. Returns false to leave the earlier selection unchanged.</summary>
    protected abstract bool Select(BaseEvent baseEvent, out object? selected);

    /// <summary>Returns the combatants to select from, in a new list that the caller may change.</summary>
    /// <param name="scope">The combatants to return: only those of <paramref name="from"/>, the fighting
    /// members of their groups, or all members.</param>
    private protected static List<Combatant> Gather(BaseEvent baseEvent, EventObjectSetting from, MenuCombatantScope scope = MenuCombatantScope.Current)
    {
        var named = from.GetCombatant(baseEvent);
        if (scope == MenuCombatantScope.Current)
            return [.. named];
        List<Combatant> members = [];
        foreach (var combatant in named)
            combatant.Group.GetMembers(scope, members);
        return members;
    }
}

/// <summary>Base class of the steps that select what one or several combatants have, for example their abilities.</summary>
public abstract class SelectOwnedStep<T> : SelectStep where T : class
{
    /// <summary>
    /// Whether to select from all combatants of <see cref="usedObject"/>. Otherwise the step selects only from the first,
    /// or from the first who knows a certain ability.
    /// </summary>
    public bool allCombatants;

    /// <summary>
    /// Which combatants the step selects from: only those of <see cref="usedObject"/>, the fighting members of their groups, or all members
    /// of their groups. Used only if <see cref="allCombatants"/> is true.
    /// </summary>
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    /// <summary>
    /// Whether the step tries one combatant after the other until it finds something to select. Otherwise it tries only the first
    /// combatant. Used only if <see cref="allCombatants"/> is false.
    /// </summary>
    protected virtual bool AsksNext => false;

    /// <summary>Returns what the step selects from a combatant: a single thing, a list of things, or null for nothing.</summary>
    protected abstract object? Get(BaseEvent baseEvent, Combatant combatant);

    protected override bool Select(BaseEvent baseEvent, out object? selected)
    {
        selected = null;
        List<T> together = [];
        foreach (var combatant in Gather(baseEvent, usedObject, allCombatants ? combatantScope : MenuCombatantScope.Current))
        {
            selected = Get(baseEvent, combatant);
            if (allCombatants)
                together.AddRange((selected as List<T> ?? (selected is T one ? [one] : [])).Except(together));
            else if (selected != null || !AsksNext)
                break;
        }
        if (allCombatants)
            selected = together;
        return selected != null;
    }
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectAbilityStep : SelectOwnedStep<AbilityShortcut>
{
    /// <summary>Whether to select a newly created ability, instead of one that a combatant knows.</summary>
    public bool createAbility;

    /// <summary>
    /// Whether to select all abilities of a combatant that pass the filters from <see cref="useableIn"/> to <see cref="abilityTypeID"/>.
    /// Otherwise only <see cref="abilityID"/> is selected.
    /// </summary>
    public bool allAbilities;
    public UseableIn useableIn = UseableIn.Both;

    /// <summary>How to treat temporary abilities: include them, leave them out, or select only them.</summary>
    public IncludeCheckType addTemporary;
    public bool limitAbilityType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>
    /// The level of a newly created ability. If the step selects a single ability that a combatant already knows, it also sets that ability
    /// to this level. This works only for abilities whose level the player can choose.
    /// </summary>
    public int level = 1;

    protected override string Selection =>
        $"{(createAbility ? "Create" : $"{usedObject}{If(allCombatants, " (all)")}")} {(allAbilities ? "all abilities" : Tarv.Abilities.GetName(abilityID))}";

    /// <summary>
    /// Whether to ask one combatant after the other until somebody knows the ability. If
    /// <see cref="allAbilities"/> is true, only the first combatant is asked.
    /// </summary>
    protected override bool AsksNext => !allAbilities;

    protected override bool Select(BaseEvent baseEvent, out object? selected)
    {
        if (!createAbility)
            return base.Select(baseEvent, out selected);
        selected = new AbilityShortcut(abilityID, level, AbilityActionType.Ability);
        return true;
    }

    protected override object? Get(BaseEvent baseEvent, Combatant combatant) => allAbilities
        ? combatant.Abilities.GetByType(limitAbilityType ? abilityTypeID : -1, useableIn, addTemporary, checkParent: true)
        : combatant.Abilities.Get(abilityID, level);
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectBaseAttackStep : SelectOwnedStep<AbilityShortcut>
{
    public BaseAttackScope attackScope;
    public EventInteger? attackIndex;

    protected override string Selection => $"{usedObject}{If(allCombatants, " (all)")} {attackScope}";

    protected override object? Get(BaseEvent baseEvent, Combatant combatant) => attackScope switch
    {
        BaseAttackScope.Current => combatant.Abilities.GetCurrentBaseAttack(),
        BaseAttackScope.Index => combatant.Abilities.GetBaseAttack(attackIndex?.GetValue(baseEvent) ?? 0),
        BaseAttackScope.All => combatant.Abilities.GetBaseAttacks(),
        _ => null,
    };
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectCounterAttackStep : SelectOwnedStep<AbilityShortcut>
{
    protected override string Selection => $"{usedObject}{If(allCombatants, " (all)")}";

    protected override object? Get(BaseEvent baseEvent, Combatant combatant) => combatant.Abilities.GetCounterAttack();
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectCombatantStep : SelectStep
{
    /// <summary>Whether to select all of the combatants, instead of only the first.</summary>
    public bool allCombatants;

    /// <summary>
    /// Which combatants to select: only those of <see cref="usedObject"/>, the fighting members of their groups, or all members of
    /// their groups. Used only if <see cref="allCombatants"/> is true.
    /// </summary>
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();
    public bool useRequirements;

    /// <summary>The requirements that combatants must meet to be selected; used only if <see cref="useRequirements"/> is true.</summary>
    public SimpleCombatantRequirement? requirement;

    protected override string Selection => $"{usedObject}{If(allCombatants, " (all)")}";

    protected override bool Select(BaseEvent baseEvent, out object? selected)
    {
        var found = Gather(baseEvent, usedObject, allCombatants ? combatantScope : MenuCombatantScope.Current);
        if (useRequirements)
            requirement?.FilterList(found);
        selected = allCombatants ? found : found is [var first, ..] ? first : null;
        return selected != null;
    }
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectEquipmentStep : SelectOwnedStep<EquipShortcut>
{
    /// <summary>
    /// Whether to select everything that the combatant wears, instead of only the equipment on <see cref="equipmentPartID"/>.
    /// </summary>
    public bool allEquipment;

    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int equipmentPartID;

    /// <summary>Whether to select only equipment of the type <see cref="itemTypeID"/>.</summary>
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;

    protected override string Selection =>
        $"{usedObject}{If(allCombatants, " (all)")} {(allEquipment ? "all equipment" : Tarv.EquipmentParts.GetName(equipmentPartID))}";

    protected override object? Get(BaseEvent baseEvent, Combatant combatant)
    {
        var typeID = limitItemType ? itemTypeID : -1;
        return allEquipment ? combatant.Equipment.GetWorn(typeID) : combatant.Equipment.GetWorn(equipmentPartID, typeID);
    }
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectItemStep : SelectStep
{
    /// <summary>Whether to select newly created things, instead of those in an inventory.</summary>
    public bool createItem;

    /// <summary>
    /// Whether to select everything in an inventory that passes the filters from <see cref="addMoney"/> to <see cref="itemTypeID"/>,
    /// instead of only <see cref="item"/>.
    /// </summary>
    public bool allItems;

    public bool addMoney;
    public bool addItems = true;
    public bool addWeapons = true;
    public bool addArmors = true;
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;

    /// <summary>
    /// The things to select, each with its quantity. Each also has a chance to be selected, which is
    /// ignored if <see cref="createItem"/> is true.
    /// </summary>
    public EventItemGain[] item = [new()];

    /// <summary>
    /// Whether to select from the inventories of all combatants that <see cref="combatantScope"/> includes. Otherwise
    /// only the inventory of the first combatant is used.
    /// </summary>
    public bool allCombatants;

    /// <summary>
    /// Which combatants the step selects from: only those of <see cref="usedObject"/>, the fighting members of their groups, or all members
    /// of their groups. Used only if <see cref="allCombatants"/> is true.
    /// </summary>
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    protected override string Selection => createItem ? "Create" : $"{usedObject}{If(allCombatants, " (all)")}{If(allItems, " all items")}";

    protected override bool Select(BaseEvent baseEvent, out object? selected)
    {
        List<IShortcut> stacks = [];
        selected = stacks;
        if (createItem)
        {
            foreach (var gain in item)
                if (gain.GetItemGain(baseEvent).CreateShortcut() is { } stack)
                    stacks.Add(stack);
            return true;
        }
        var inventories = GetInventories(baseEvent);
        foreach (var inventory in inventories)
            if (allItems)
                stacks.AddRange(inventory.GetContent(addMoney, addItems, addWeapons, addArmors, limitItemType ? itemTypeID : -1, checkParent: true));
            else
                foreach (var gain in item)
                    gain.GetFromInventory(baseEvent, inventory, useChance: true, stacks);
        return allCombatants || inventories.Count > 0;
    }

    /// <summary>Returns the inventories to select from. An inventory that a group shares is listed only once.</summary>
    private List<Inventory> GetInventories(BaseEvent baseEvent)
    {
        var scope = Tarv.InventorySettings.IsGroup() ? MenuCombatantScope.Current : combatantScope;
        var owners = allCombatants ? Gather(baseEvent, usedObject, scope) : Gather(baseEvent, usedObject).Take(1);
        return [.. owners.Select(static owner => owner.Inventory).Distinct()];
    }
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectSceneObjectStep : SelectStep
{
    public bool all;
    public EventObjectSetting usedObject = new();

    protected override string Selection => $"{usedObject}{If(all, " (all)")}";

    protected override bool Select(BaseEvent baseEvent, out object? selected)
    {
        selected = all ? usedObject.GetObject(baseEvent) : usedObject.GetFirstObject(baseEvent);
        return true;
    }
}

/// <summary>Changes a status bonus of the equipment that an earlier step has selected under <see cref="selectedKey"/>.</summary>
[TarvNodeInfo("Event/Selected Data")]
public class ChangeEquipStatusValueStep : BaseEventStep
{
    public StringValue selectedKey = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;
    public SimpleOperator op;
    public EventInteger value = new();

    public override string GetNodeDetails() => $"{selectedKey}: {Tarv.StatusValues.GetName(statusValueID)} {op} {value}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var piece in SelectedDataHelper.GetEquipment(baseEvent.SelectedData.Get(selectedKey.GetValue())))
            piece.ChangeStatusValueBonus(statusValueID, value.GetValue(baseEvent), op);
    }
}

[TarvNodeInfo("Event/Selected Data")]
public class ClearSelectedDataStep : BaseEventStep
{
    /// <summary>Whether to remove all selected data, instead of only that under <see cref="selectedKey"/>.</summary>
    public bool all;
    public StringValue selectedKey = new();

    public override string GetNodeDetails() => all ? "All" : $"{selectedKey}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (all)
            baseEvent.SelectedData.Clear();
        else
            baseEvent.SelectedData.Change(selectedKey.GetValue(), null, ListChangeType.Clear);
    }
}
