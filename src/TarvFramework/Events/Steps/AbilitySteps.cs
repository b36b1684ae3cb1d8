using System;
using TarvFramework.AI.Steps;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Learn Ability")]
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
        // TODO older data: id, id2
    }

    public bool IsCastingAbilityStep => throw new NotImplementedException();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Forget Ability")]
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
        // TODO older data: id, id2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Learn Ability Tree")]
public class LearnAbilityTreeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.AbilityTree)] public int abilityTreeID;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id, id2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Forget Ability Tree")]
public class ForgetAbilityTreeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.AbilityTree)] public int abilityTreeID;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id, id2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Temporary Ability")]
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

[TarvEditorHelp("Remove Temporary Ability")]
public class RemoveTemporaryAbilityStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool all;
    public bool useSelectedData;
    public StringValue? selectedKey;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Ability Reuse")]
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

[TarvEditorHelp("Cancel Ability Cast")]
public class CancelAbilityCastStep : BaseEventStep
{
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Ability Reuse")]
public class ClearAbilityReuseStep : BaseEventStep
{
    public EventObjectSetting useObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Casting Ability")]
public class IsCastingAbilityStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    public UseBlockScope checkScope = UseBlockScope.All;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    public Needed needed;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
