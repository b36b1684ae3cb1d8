using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Finds the combatants that a step acts on.</summary>
internal static class GroupMembers
{
    /// <param name="actor">Whether to use the combatants of <paramref name="usedObject"/>, instead of <paramref name="member"/>.</param>
    /// <returns>A new list, since joining and leaving change the group's own lists.</returns>
    public static List<Combatant> Choose(BaseEvent baseEvent, bool actor, EventObjectSetting usedObject, Combatant? member) =>
        actor ? [.. usedObject.GetCombatant(baseEvent)] : member != null ? [member] : [];
}

[TarvEditorHelp("Join Active Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class JoinActiveGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether the combatants of <see cref="usedObject"/> join the group, instead of a combatant with the definition <see cref="id"/>.
    /// </summary>
    public bool actor;

    public bool showNotification = true;
    public bool showConsole = true;
    [OldName("id2")] public EventObjectSetting usedObject = new();

    /// <summary>
    /// Whether to create all members of the combatant group <see cref="groupID"/> and add them, instead of only
    /// <see cref="id"/>. Not used if <see cref="actor"/> is true.
    /// </summary>
    public bool useCombatantGroup;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int groupID;
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>
    /// Whether to take the combatant from one of the player's other groups. If none of these groups
    /// contains the combatant, a new combatant is created.
    /// </summary>
    public bool otherGroup;

    /// <summary>
    /// Whether a former member of this group returns in their old state. If there is no such member, or if this is false, a new
    /// combatant is created. Not used if <see cref="otherGroup"/> is true.
    /// </summary>
    public bool useInactive;

    /// <summary>Whether a new combatant begins with the items that are listed in their definition.</summary>
    public bool useStartInventory = true;
    public bool useStartEquipment = true;

    /// <summary>
    /// Whether <see cref="CombatantEventSettings.initGameEvent"/> in the combatant's definition starts when a new combatant is created.
    /// </summary>
    public bool useInitEvent = true;
    public bool setLevel;

    /// <summary>
    /// The level of a new combatant; used only if <see cref="setLevel"/> is true. Otherwise the combatant's definition decides.
    /// </summary>
    public int level = 1;
    public bool setCLevel;

    /// <summary>
    /// The class level of a new combatant; used only if <see cref="setCLevel"/> is true. Otherwise the combatant's definition decides.
    /// </summary>
    public int cLevel = 1;

    public override string GetNodeDetails() =>
        !actor && useCombatantGroup ? Tarv.CombatantGroups.GetName(groupID) : Named(actor, usedObject, id);

    protected override void Run(BaseEvent baseEvent)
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
    /// Whether the combatants of <see cref="usedObject"/> leave the group. Otherwise the member with
    /// the definition <see cref="id"/> leaves it.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>Whether the member leaves for good. Otherwise they can return to the group later, in the same state.</summary>
    public bool delete;

    /// <summary>Whether to remove the member's object from the scene.</summary>
    public bool destroyPrefab = true;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() => $"{If(delete, "Delete ")}{Named(actor, usedObject, id)}";

    protected override void Run(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        foreach (var member in GroupMembers.Choose(baseEvent, actor, usedObject, group.Get(id)))
            if (delete)
                // The combatant may belong to another group than the selected one, and has to be removed from their own.
                member.Group.Remove(member, setGroup: true, destroyPrefab, showNotification, showConsole);
            else
                group.Leave(member, destroyPrefab, showNotification, showConsole);
    }
}

[TarvEditorHelp("Join Battle Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class JoinBattleGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether the combatants of <see cref="usedObject"/> join the battle group, instead of the
    /// member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();

    /// <summary>
    /// The definition of the combatant who joins the battle group. If no member of the group has
    /// this definition, a new combatant is created.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    protected override void Run(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        foreach (var member in GroupMembers.Choose(baseEvent, actor, usedObject, actor ? null : group.GetMember(id) ?? Create(group)))
        {
            group.JoinBattle(member);
            group.LetFight(member);
        }
    }

    private Combatant? Create(Group group)
    {
        var combatant = Tarv.Combatants.Create(id, group);
        combatant?.Init();
        return combatant;
    }
}

/// <summary>Takes members out of the battle group, unless they are locked there. They still belong to the whole group.</summary>
[TarvEditorHelp("Leave Battle Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class LeaveBattleGroupStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether the combatants of <see cref="usedObject"/> leave the battle group. Otherwise the member
    /// with the definition <see cref="id"/> leaves it.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>Whether to remove the member's object from the scene.</summary>
    public bool destroyPrefab = true;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    protected override void Run(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        foreach (var member in GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)))
            group.LeaveBattle(member, destroyPrefab);
    }
}

[TarvEditorHelp("Hide Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class HideMemberStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether to hide the member; false to show them again. Hidden members stay in the group but
    /// don't fight, and can be left out of menus.
    /// </summary>
    public bool doHide;

    /// <summary>
    /// Whether to hide or show the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => $"{(doHide ? "Hide" : "Unhide")} {Named(actor, usedObject, id)}";

    protected override void Run(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        foreach (var member in GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)))
            if (doHide)
                group.HideMember(member);
            else
                group.UnhideMember(member);
    }
}

[TarvEditorHelp("Lock Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class LockBattleMemberStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>Whether to lock the member, so that the player can't remove them from the battle group; false to unlock them.</summary>
    public bool doLock;

    /// <summary>
    /// Whether to lock or unlock the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => $"{(doLock ? "Lock" : "Unlock")} {Named(actor, usedObject, id)}";

    protected override void Run(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        foreach (var member in GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)))
            if (doLock)
                group.LockBattleMember(member);
            else
                group.UnlockBattleMember(member);
    }
}

[TarvEditorHelp("Is Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether to check the first combatant of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>Whether the combatant must belong to the group now. Otherwise they must be a former member who can return.</summary>
    public bool isActive = true;

    public override string GetNodeDetails() => $"{(isActive ? "Active" : "Inactive")} {Named(actor, usedObject, id)}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        return GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)) is [var first, ..] && (isActive ? group.IsMember(first) : group.IsInactive(first));
    }
}

[TarvEditorHelp("Is Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsBattleMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether to check the first combatant of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    protected override bool Check(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        return GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)) is [var first, ..] && group.IsBattleMember(first);
    }
}

[TarvEditorHelp("Is Hidden Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsHiddenMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether to check the first combatant of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    protected override bool Check(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        return GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)) is [var first, ..] && group.IsHiddenMember(first);
    }
}

[TarvEditorHelp("Is Locked Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsLockedBattleMemberStep : BaseEventCheckStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether to check the first combatant of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    protected override bool Check(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        return GroupMembers.Choose(baseEvent, actor, usedObject, group.GetMember(id)) is [var first, ..] && group.IsLockedBattleMember(first);
    }
}
