using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Events.Steps;

/// <summary>
/// Leaves something in the event's selected data for later steps and formulas: under <c>selectedKey</c>, in the way that
/// <c>changeType</c> says.
/// </summary>
public abstract class SelectStep : BaseEventStep
{
    /// <summary>Where the selection goes. Each step stores it itself, before its own fields.</summary>
    protected abstract (StringValue Key, ListChangeType Change) Target { get; }

    /// <summary>What is selected, for the summary.</summary>
    protected abstract string Selection { get; }

    public override string GetNodeDetails() => $"{Target.Key} {Target.Change}{If(Target.Change != ListChangeType.Clear, $" {Selection}")}";

    public override void Execute(BaseEvent baseEvent)
    {
        var (key, change) = (Target.Key.GetValue(), Target.Change);
        object? selected = null;
        if (change == ListChangeType.Clear || Select(baseEvent, out selected))
            baseEvent.SelectedData.ChangeSelection(key, selected, change);
        baseEvent.StepFinished(next);
    }

    /// <summary>False for nothing to select, which changes nothing.</summary>
    protected abstract bool Select(BaseEvent baseEvent, out object? selected);

    /// <summary>Returns a new list each time.</summary>
    /// <param name="scope">The members of their groups instead of the combatants themselves.</param>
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

/// <summary>Selects something that combatants have: that of one of them, or all of them together.</summary>
public abstract class SelectOwnedStep<T> : SelectStep where T : class
{
    protected abstract (EventObjectSetting From, bool All, MenuCombatantScope Scope) Owners { get; }

    /// <summary>When the first combatant has nothing, the next one is asked.</summary>
    protected virtual bool AsksNext => false;

    /// <summary>One thing, a list of them, or none.</summary>
    protected abstract object? Get(BaseEvent baseEvent, Combatant combatant);

    protected override bool Select(BaseEvent baseEvent, out object? selected)
    {
        var (from, all, scope) = Owners;
        selected = null;
        List<T> together = [];
        foreach (var combatant in Gather(baseEvent, from, all ? scope : MenuCombatantScope.Current))
        {
            selected = Get(baseEvent, combatant);
            if (all)
                together.AddRange((selected as List<T> ?? (selected is T one ? [one] : [])).Except(together));
            else if (selected != null || !AsksNext)
                break;
        }
        if (all)
            selected = together;
        return selected != null;
    }
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectAbilityStep : SelectOwnedStep<AbilityShortcut>
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>Selects a new ability, not one that a combatant knows.</summary>
    public bool createAbility;

    /// <summary>Selects all abilities that a combatant knows, as far as the fields below allow; otherwise <see cref="abilityID"/>.</summary>
    public bool allAbilities;
    public UseableIn useableIn = UseableIn.Both;

    /// <summary>Whether abilities count that a combatant has only for a time.</summary>
    public IncludeCheckType addTemporary;
    public bool limitAbilityType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>The level of the new ability, or that at which a known one is used.</summary>
    public int level = 1;

    /// <summary>Selects from each combatant, not only from the first who has something.</summary>
    public bool allCombatants;

    /// <summary>
    /// Whether the combatants count themselves, those who fight in their groups, or their whole groups; only with
    /// <see cref="allCombatants"/>.
    /// </summary>
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    protected override (StringValue Key, ListChangeType Change) Target => (selectedKey, changeType);

    protected override string Selection =>
        $"{(createAbility ? "Create" : $"{usedObject}{If(allCombatants, " (all)")}")} {(allAbilities ? "all abilities" : Tarv.Abilities.GetName(abilityID))}";

    protected override (EventObjectSetting From, bool All, MenuCombatantScope Scope) Owners => (usedObject, allCombatants, combatantScope);

    /// <summary>Those who don't know the ability are passed over.</summary>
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
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public BaseAttackScope attackScope;
    public EventInteger? attackIndex;

    /// <summary>Whether to select from all combatants, not only from the first.</summary>
    public bool allCombatants;

    /// <summary>
    /// Whether the combatants count themselves, those who fight in their groups, or their whole groups; only with
    /// <see cref="allCombatants"/>.
    /// </summary>
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    protected override (StringValue Key, ListChangeType Change) Target => (selectedKey, changeType);

    protected override string Selection => $"{usedObject}{If(allCombatants, " (all)")} {attackScope}";

    protected override (EventObjectSetting From, bool All, MenuCombatantScope Scope) Owners => (usedObject, allCombatants, combatantScope);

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
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>Whether to select from all combatants, not only from the first.</summary>
    public bool allCombatants;

    /// <summary>
    /// Whether the combatants count themselves, those who fight in their groups, or their whole groups; only with
    /// <see cref="allCombatants"/>.
    /// </summary>
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    protected override (StringValue Key, ListChangeType Change) Target => (selectedKey, changeType);

    protected override string Selection => $"{usedObject}{If(allCombatants, " (all)")}";

    protected override (EventObjectSetting From, bool All, MenuCombatantScope Scope) Owners => (usedObject, allCombatants, combatantScope);

    protected override object? Get(BaseEvent baseEvent, Combatant combatant) => combatant.Abilities.GetCounterAttack();
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectCombatantStep : SelectStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>Selects all of the combatants, not only the first.</summary>
    public bool allCombatants;

    /// <summary>
    /// Whether the combatants count themselves, those who fight in their groups, or their whole groups; only with
    /// <see cref="allCombatants"/>.
    /// </summary>
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();
    public bool useRequirements;

    /// <summary>What combatants must meet to be selected; only with <see cref="useRequirements"/>.</summary>
    public SimpleCombatantRequirement? requirement;

    protected override (StringValue Key, ListChangeType Change) Target => (selectedKey, changeType);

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
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>Selects what is worn on all parts, not only on one.</summary>
    public bool allEquipment;

    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int equipmentPartID;

    /// <summary>Selects only pieces of <see cref="itemTypeID"/>.</summary>
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;

    /// <summary>Whether to select from all combatants, not only from the first.</summary>
    public bool allCombatants;

    /// <summary>
    /// Whether the combatants count themselves, those who fight in their groups, or their whole groups; only with
    /// <see cref="allCombatants"/>.
    /// </summary>
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    protected override (StringValue Key, ListChangeType Change) Target => (selectedKey, changeType);

    protected override string Selection =>
        $"{usedObject}{If(allCombatants, " (all)")} {(allEquipment ? "all equipment" : Tarv.EquipmentParts.GetName(equipmentPartID))}";

    protected override (EventObjectSetting From, bool All, MenuCombatantScope Scope) Owners => (usedObject, allCombatants, combatantScope);

    protected override object? Get(BaseEvent baseEvent, Combatant combatant)
    {
        var typeID = limitItemType ? itemTypeID : -1;
        return allEquipment ? combatant.Equipment.GetWorn(typeID) : combatant.Equipment.GetWorn(equipmentPartID, typeID);
    }
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectItemStep : SelectStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>Selects new things, not those of an inventory.</summary>
    public bool createItem;

    /// <summary>Selects all that an inventory holds, not only <see cref="item"/>.</summary>
    public bool allItems;

    public bool addMoney;
    public bool addItems = true;
    public bool addWeapons = true;
    public bool addArmors = true;
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;

    /// <summary>The things that are selected, each with its number and chance.</summary>
    public EventItemGain[] item = [new()];

    /// <summary>Selects from everybody's inventory, not only from that of the first.</summary>
    public bool allCombatants;

    /// <summary>
    /// Whether the combatants count themselves, those who fight in their groups, or their whole groups; only with
    /// <see cref="allCombatants"/>.
    /// </summary>
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    protected override (StringValue Key, ListChangeType Change) Target => (selectedKey, changeType);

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

    /// <summary>Each once, also where a group shares one.</summary>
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
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public bool all;
    public EventObjectSetting usedObject = new();

    protected override (StringValue Key, ListChangeType Change) Target => (selectedKey, changeType);

    protected override string Selection => $"{usedObject}{If(all, " (all)")}";

    protected override bool Select(BaseEvent baseEvent, out object? selected)
    {
        selected = all ? usedObject.GetObject(baseEvent) : usedObject.GetFirstObject(baseEvent);
        return true;
    }
}

/// <summary>Changes a bonus of the selected equipment.</summary>
[TarvNodeInfo("Event/Selected Data")]
public class ChangeEquipStatusValueStep : BaseEventStep
{
    public StringValue selectedKey = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;
    public SimpleOperator op;
    public EventInteger value = new();

    public override string GetNodeDetails() => $"{selectedKey}: {Tarv.StatusValues.GetName(statusValueID)} {op} {value}";

    public override void Execute(BaseEvent baseEvent)
    {
        foreach (var piece in SelectedDataHelper.GetEquipment(baseEvent.SelectedData.Get(selectedKey.GetValue())))
            piece.ChangeStatusValueBonus(statusValueID, value.GetValue(baseEvent), op);
        baseEvent.StepFinished(next);
    }
}

[TarvNodeInfo("Event/Selected Data")]
public class ClearSelectedDataStep : BaseEventStep
{
    /// <summary>Forgets all selected data, not only what <see cref="selectedKey"/> names.</summary>
    public bool all;
    public StringValue selectedKey = new();

    public override string GetNodeDetails() => all ? "All" : $"{selectedKey}";

    public override void Execute(BaseEvent baseEvent)
    {
        if (all)
            baseEvent.SelectedData.Clear();
        else
            baseEvent.SelectedData.Change(selectedKey.GetValue(), null, ListChangeType.Clear);
        baseEvent.StepFinished(next);
    }
}
