using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Events.Steps;

/// <summary>Whom a step on a group is about.</summary>
internal static class GroupMembers
{
    /// <param name="actor">Those that the event names; else the group's own member.</param>
    /// <returns>Always a new list, since joining and leaving change the group's.</returns>
    public static List<Combatant> Choose(BaseEvent baseEvent, bool actor, EventObjectSetting usedObject, Combatant? member) =>
        actor ? [.. usedObject.GetCombatant(baseEvent)] : member != null ? [member] : [];
}

[TarvEditorHelp("Join Active Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class JoinActiveGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>The combatants of <see cref="usedObject"/> join, not a new one.</summary>
    public bool actor;

    public bool showNotification = true;
    public bool showConsole = true;
    public EventObjectSetting usedObject = new();

    /// <summary>A whole combatant group of the project joins, not only <see cref="id"/>.</summary>
    public bool useCombatantGroup;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int groupID;
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>A member of another player group comes over.</summary>
    public bool otherGroup;

    /// <summary>Who belonged to the group before returns as he was then; otherwise a new combatant is made.</summary>
    public bool useInactive;

    /// <summary>A new combatant brings the things with which his definition lets him start.</summary>
    public bool useStartInventory = true;
    public bool useStartEquipment = true;

    /// <summary>For a new combatant the event runs that his definition has for his first appearance.</summary>
    public bool useInitEvent = true;
    public bool setLevel;

    /// <summary>The level of a new combatant; only with <see cref="setLevel"/>, otherwise that of his definition.</summary>
    public int level = 1;
    public bool setCLevel;

    /// <summary>The class level of a new combatant; only with <see cref="setCLevel"/>, otherwise that of his definition.</summary>
    public int cLevel = 1;

    public override string GetNodeDetails() =>
        !actor && useCombatantGroup ? Tarv.CombatantGroups.GetName(groupID) : Named(actor, usedObject, id);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        var fighting = group.GetBattle().ToArray();
        if (actor)
            foreach (var combatant in (Combatant[])[.. usedObject.GetCombatant(baseEvent)])
                group.Join(combatant, showNotification, showConsole);
        else if (useCombatantGroup)
            Tarv.CombatantGroups.Get(groupID).Join(group);
        else if (FindKnown(group) is { } known)
            group.Join(known, showNotification, showConsole);
        else
            Create(group);
        foreach (var member in group.GetBattle().Except(fighting).ToArray())
            group.LetFight(member);
        baseEvent.StepFinished(next);
    }

    private Combatant? FindKnown(Group group) =>
        otherGroup ? Tarv.Game.PlayerHandler.GetMemberFromInactiveGroup(id, group) : useInactive ? group.GetInactive(id) : null;

    private void Create(Group group)
    {
        if (Tarv.Combatants.Create(id, group) is { Setting: var setting } combatant)
            combatant.Init(setLevel ? level : setting.startLevel, setCLevel ? cLevel : setting.startClassLevel, setting.startClassID,
                useStartInventory, useStartEquipment, useInitEvent);
    }
}

[TarvEditorHelp("Leave Active Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class LeaveActiveGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether this means the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>The game forgets him as he is now. Otherwise he can return to the group later as he left it.</summary>
    public bool delete;

    /// <summary>His body leaves the scene.</summary>
    public bool destroyPrefab = true;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() => $"{If(delete, "Delete ")}{Named(actor, usedObject, id)}";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        foreach (var member in GroupMembers.Choose(baseEvent, actor, usedObject, group.Get(id)))
            if (delete)
                // He can be of another of the player's groups.
                member.Group.Remove(member, setGroup: true, destroyPrefab, showNotification, showConsole);
            else
                group.Leave(member, destroyPrefab, showNotification, showConsole);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Join Battle Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class JoinBattleGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether this means the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    public EventObjectSetting usedObject = new();

    /// <summary>The member who joins those who fight, by his definition. If the group doesn't have him, a new combatant is made.</summary>
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        foreach (var member in GroupMembers.Choose(baseEvent, actor, usedObject, actor ? null : group.GetMember(id) ?? Create(group)))
        {
            group.JoinBattle(member);
            group.LetFight(member);
        }
        baseEvent.StepFinished(next);
    }

    private Combatant? Create(Group group)
    {
        var combatant = Tarv.Combatants.Create(id, group);
        combatant?.Init();
        return combatant;
    }
}

[TarvEditorHelp("Leave Battle Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class LeaveBattleGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether this means the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>His body leaves the scene.</summary>
    public bool destroyPrefab = true;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        foreach (var member in GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)))
            group.LeaveBattle(member, destroyPrefab);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Hide Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class HideMemberStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>True hides him: he belongs to the group, but doesn't fight, and menus can leave him out. False shows him again.</summary>
    public bool doHide;

    /// <summary>
    /// Whether this means the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => $"{(doHide ? "Hide" : "Unhide")} {Named(actor, usedObject, id)}";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        foreach (var member in GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)))
            if (doHide)
                group.HideMember(member);
            else
                group.UnhideMember(member);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Lock Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class LockBattleMemberStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>True: the player can't take him out of the battle group, until another such step releases him with false.</summary>
    public bool doLock;

    /// <summary>
    /// Whether this means the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => $"{(doLock ? "Lock" : "Unlock")} {Named(actor, usedObject, id)}";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        foreach (var member in GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)))
            if (doLock)
                group.LockBattleMember(member);
            else
                group.UnlockBattleMember(member);
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Is Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether this means the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>True asks whether he belongs to the group now, false whether he has left it and could return.</summary>
    public bool isActive = true;

    public override string GetNodeDetails() => $"{(isActive ? "Active" : "Inactive")} {Named(actor, usedObject, id)}";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        var holds = GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)) is [var first, ..] && (isActive ? group.IsMember(first) : group.IsInactive(first));
        baseEvent.StepFinished(holds ? next : nextFail);
    }
}

[TarvEditorHelp("Is Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsBattleMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether this means the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        var holds = GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)) is [var first, ..] && group.IsBattleMember(first);
        baseEvent.StepFinished(holds ? next : nextFail);
    }
}

[TarvEditorHelp("Is Hidden Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsHiddenMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether this means the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        var holds = GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)) is [var first, ..] && group.IsHiddenMember(first);
        baseEvent.StepFinished(holds ? next : nextFail);
    }
}

[TarvEditorHelp("Is Locked Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsLockedBattleMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether this means the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        var holds = GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)) is [var first, ..] && group.IsLockedBattleMember(first);
        baseEvent.StepFinished(holds ? next : nextFail);
    }
}
