using System;

namespace TarvFramework.Events.Steps;

[TarvNodeInfo("Event/Selected Data")]
public class SelectAbilityStep : BaseEventStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>A new ability, not one that a combatant knows.</summary>
    public bool createAbility;

    public bool allAbilities;
    public UseableIn useableIn = UseableIn.Both;
    public IncludeCheckType addTemporary;
    public bool limitAbilityType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;

    /// <summary>Of every combatant, not only the first that has something.</summary>
    public bool allCombatants;

    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectBaseAttackStep : BaseEventStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public BaseAttackScope attackScope;
    public EventInteger? attackIndex;
    public bool allCombatants;
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectCounterAttackStep : BaseEventStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public bool allCombatants;
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectCombatantStep : BaseEventStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public bool allCombatants;
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectEquipmentStep : BaseEventStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>What all parts hold, not only one.</summary>
    public bool allEquipment;

    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int equipmentPartID;
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;
    public bool allCombatants;
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectItemStep : BaseEventStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;

    /// <summary>New stacks, not those of inventories.</summary>
    public bool createItem;

    /// <summary>All that an inventory holds, not only the listed items.</summary>
    public bool allItems;

    public bool addMoney;
    public bool addItems = true;
    public bool addWeapons = true;
    public bool addArmors = true;
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;
    public EventItemGain[] item = [new()];
    public bool allCombatants;
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Event/Selected Data")]
public class SelectSceneObjectStep : BaseEventStep
{
    public StringValue selectedKey = new();
    public ListChangeType changeType = ListChangeType.Set;
    public bool all;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Changes a bonus of the selected equipment.</summary>
[TarvNodeInfo("Event/Selected Data")]
public class ChangeEquipStatusValueStep : BaseEventStep
{
    public StringValue selectedKey = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;
    public SimpleOperator op;
    public EventInteger value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvNodeInfo("Event/Selected Data")]
public class ClearSelectedDataStep : BaseEventStep
{
    public bool all;
    public StringValue selectedKey = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
