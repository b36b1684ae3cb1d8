using System;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.Events.Steps;

public class SelectAbilityStep : BaseEventStep
{
    // TODO shared settings that it may have: selectedKey, changeType
    public bool createAbility;
    public bool allAbilities;
    public UseableIn useableIn = UseableIn.Both;
    public IncludeCheckType addTemporary;
    public bool limitAbilityType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;
    public bool allCombatants;
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SelectBaseAttackStep : BaseEventStep
{
    // TODO shared settings that it may have: selectedKey, changeType
    public BaseAttackScope attackScope;
    public EventInteger? attackIndex;
    public bool allCombatants;
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SelectCombatantStep : BaseEventStep
{
    // TODO shared settings that it may have: selectedKey, changeType
    public bool allCombatants;
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SelectCounterAttackStep : BaseEventStep
{
    // TODO shared settings that it may have: selectedKey, changeType
    public bool allCombatants;
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SelectEquipmentStep : BaseEventStep
{
    // TODO shared settings that it may have: selectedKey, changeType
    public bool allEquipment;
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int equipmentPartID;
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemTypeID;
    public bool allCombatants;
    public MenuCombatantScope combatantScope;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SelectSceneObjectStep : BaseEventStep
{
    // TODO shared settings that it may have: selectedKey, changeType
    public bool all;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class SelectItemStep : BaseEventStep
{
    // TODO shared settings that it may have: selectedKey, changeType
    public bool createItem;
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

    public override string GetNodeDetails() => throw new NotImplementedException();
}

public class ChangeEquipStatusValueStep : BaseEventStep
{
    // TODO shared settings that it may have: changeType
    public StringValue selectedKey = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;
    public SimpleOperator op;
    public EventInteger value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ClearSelectedDataStep : BaseEventStep
{
    // TODO shared settings that it may have: changeType
    public bool all;
    public StringValue selectedKey = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
