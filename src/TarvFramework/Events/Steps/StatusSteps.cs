using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Status Value"), TarvNodeInfo("Combatant/Status")]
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
        usedObject.ReadActor(data, "id", "id2", ref statusValueID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Status Effect"), TarvNodeInfo("Combatant/Status")]
public class ChangeStatusEffectStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool wholeGroup;
    public bool onlyBattle;
    public StatusEffectCast[] effect = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent).ToArray())
            foreach (var changed in !wholeGroup ? [combatant] : (onlyBattle ? combatant.Group.GetBattle() : combatant.Group.GetGroup()).ToArray())
                foreach (var cast in effect)
                    cast.ChangeEffect(changed, changed, false, null);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Revive"), TarvNodeInfo("Combatant/Status")]
public class ReviveStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    public bool wholeGroup;
    public bool onlyBattle;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Level Up"), TarvNodeInfo("Combatant/Status")]
public class LevelUpStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool wholeGroup;
    public bool onlyBattle;
    public bool doClass;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Initialize to Level"), TarvNodeInfo("Combatant/Status")]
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
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Reset Combatant Status"), TarvNodeInfo("Combatant/Status")]
public class ResetCombatantStatusStep : BaseEventStep
{
    public EventObjectSetting useObject = new();

    /// <summary>Calculates anew at once, not with the next change.</summary>
    public bool immediately;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Class"), TarvNodeInfo("Combatant/Status")]
public class ChangeClassStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public ClassChange change = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Regenerate"), TarvNodeInfo("Combatant/Status")]
public class RegenerateStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool wholeGroup;
    public bool onlyBattle;
    public bool reviveDead;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Defence Attribute"), TarvNodeInfo("Combatant/Status")]
public class ChangeDefenceAttributeStep : BaseEventStep
{
    public EventObjectSetting useObject = new();
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(id))] public int id2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Status Fork"), TarvNodeInfo("Combatant/Status")]
public class StatusForkStep : ForkStep
{
    public EventObjectSetting usedObject = new();
    public StatusRequirementNextNode[] req = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    protected override int BranchCount => req.Length;

    protected override ref int Branch(int index) => ref req[index].next;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Status"), TarvNodeInfo("Combatant/Status", "Check/Combatant")]
public class CheckStatusStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    public bool wholeGroup;
    public bool onlyBattle;

    /// <summary>Those who pass go to <see cref="foundObject"/>.</summary>
    public bool storeCombatants;

    public FoundObjectSetting? foundObject;
    public Needed needed;
    public StatusRequirement[] req = [new()];

    public override bool ExecuteOnStop => true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
