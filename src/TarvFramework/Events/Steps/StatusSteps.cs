using System;
using TarvFramework.AI.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Status Value")]
public class ChangeStatusValueStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool wholeGroup;
    public bool onlyBattle;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;
    public bool init;
    public bool ignoreBarrier;
    public bool notify;
    public bool notifyCritical;
    public bool console;
    public ValueSetter setIn = ValueSetter.Value;
    public SimpleOperator op;
    public EventInteger value = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id, id2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Status Effect")]
public class ChangeStatusEffectStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool wholeGroup;
    public bool onlyBattle;
    public StatusEffectCast[] effect = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Revive")]
public class ReviveStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool wholeGroup;
    public bool onlyBattle;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Level Up")]
public class LevelUpStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool wholeGroup;
    public bool onlyBattle;
    public bool doClass;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Initialize to Level")]
public class InitializeToLevelStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool wholeGroup;
    public bool onlyBattle;
    public bool useStartInventory = true;
    public bool useStartEquipment = true;
    public bool useInitEvent = true;
    public LevelInitSettings level = new();
    public LevelInitSettings classLevel = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Reset Combatant Status")]
public class ResetCombatantStatusStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool immediately;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Class")]
public class ChangeClassStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public ClassChange change = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Regenerate")]
public class RegenerateStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool wholeGroup;
    public bool onlyBattle;
    public bool reviveDead;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Defence Attribute")]
public class ChangeDefenceAttributeStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;
    public int id2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Status Fork")]
public class StatusForkStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public StatusRequirementNextNode[] req = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Status")]
public class CheckStatusStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool wholeGroup;
    public bool onlyBattle;
    public bool storeCombatants;
    public FoundObjectSetting? foundObject;
    public Needed needed;
    public StatusRequirement[] req = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Status Value To Variable")]
public class StatusValueToVariableStep : BaseEventStep
{
    public EventObjectSetting userObject = new();
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;
    public StatusValueGetValue getType;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Atk Attribute To Variable")]
public class AtkAttributeToVariableStep : BaseEventStep
{
    public EventObjectSetting userObject = new();
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;
    public int subAttributeID;
    public AttributeGetValue getType;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Def Attribute To Variable")]
public class DefAttributeToVariableStep : BaseEventStep
{
    public EventObjectSetting userObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
