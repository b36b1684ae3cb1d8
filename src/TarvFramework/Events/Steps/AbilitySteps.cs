using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Learn Ability"), TarvNodeInfo("Combatant/Ability")]
public class LearnAbilityStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool useSelectedData;
    public StringValue? selectedKey;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int lvl = 1;
    public bool isGroupAbility;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref abilityID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Forget Ability"), TarvNodeInfo("Combatant/Ability")]
public class ForgetAbilityStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool useSelectedData;
    public StringValue? selectedKey;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public bool isGroupAbility;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref abilityID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Learn Ability Tree"), TarvNodeInfo("Combatant/Ability")]
public class LearnAbilityTreeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.AbilityTree)] public int abilityTreeID;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref abilityTreeID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Forget Ability Tree"), TarvNodeInfo("Combatant/Ability")]
public class ForgetAbilityTreeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.AbilityTree)] public int abilityTreeID;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref abilityTreeID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Temporary Ability"), TarvNodeInfo("Combatant/Ability")]
public class AddTemporaryAbilityStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool useSelectedData;
    public StringValue? selectedKey;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;
    public EndAfter removeType;
    public EventFloat? removeAfter;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Temporary Ability"), TarvNodeInfo("Combatant/Ability")]
public class RemoveTemporaryAbilityStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool all;
    public bool useSelectedData;
    public StringValue? selectedKey;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Ability Reuse"), TarvNodeInfo("Combatant/Ability", "Combatant/Status")]
public class BlockAbilityReuseStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool useSelectedData;
    public StringValue? selectedKey;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public EndAfter reuseType;
    public UseBlockScope reuseScope;
    public EventFloat? reuseAfter;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Cancel Ability Cast"), TarvNodeInfo("Combatant/Ability")]
public class CancelAbilityCastStep : BaseEventStep
{
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Ability Reuse"), TarvNodeInfo("Combatant/Ability", "Combatant/Status")]
public class ClearAbilityReuseStep : BaseEventStep
{
    public EventObjectSetting useObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Casting Ability"), TarvNodeInfo("Combatant/Ability", "Check/Combatant")]
public class IsCastingAbilityStep : BaseEventCheckStep
{
    public EventObjectSetting onObject = new();
    public UseBlockScope checkScope = UseBlockScope.All;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    public Needed needed;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
