using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Join Active Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class JoinActiveGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>The combatants of <see cref="usedObject"/> join, not a new one.</summary>
    public bool actor;

    public bool showNotification = true;
    public bool showConsole = true;
    public EventObjectSetting usedObject = new();
    public bool useCombatantGroup;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int groupID;
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>A member of another player group changes over.</summary>
    public bool otherGroup;

    public bool useInactive;
    public bool useStartInventory = true;
    public bool useStartEquipment = true;
    public bool useInitEvent = true;
    public bool setLevel;
    public int level = 1;
    public bool setCLevel;
    public int cLevel = 1;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Leave Active Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class LeaveActiveGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>Forgets the member; otherwise he is inactive and can return.</summary>
    public bool delete;

    public bool destroyPrefab = true;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Join Battle Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class JoinBattleGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Leave Battle Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class LeaveBattleGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public bool destroyPrefab = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Hide Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class HideMemberStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();
    public bool doHide;
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Lock Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class LockBattleMemberStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();
    public bool doLock;
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public bool isActive = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsBattleMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Hidden Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsHiddenMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Locked Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsLockedBattleMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
