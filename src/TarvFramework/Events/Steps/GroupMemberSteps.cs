using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Base class of the steps that change members of a group.</summary>
public abstract class GroupMemberStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>
    /// Whether to change the combatants of <see cref="usedObject"/>, instead of the member whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    public override string GetNodeDetails() => Named(actor, usedObject, id);

    protected override void Run(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        // Uses a new list, since joining and leaving change the group's own lists.
        Combatant?[] chosen = actor ? [.. usedObject.GetCombatant(baseEvent)] : [Find(group)];
        foreach (var member in chosen)
            if (member != null)
                Change(group, member);
    }

    /// <summary>Returns the member whose definition is <see cref="id"/>; null if there is none.</summary>
    protected virtual Combatant? Find(Group group) => group.GetMember(id);

    protected abstract void Change(Group group, Combatant member);
}

/// <summary>Base class of the steps that check a member of a group.</summary>
public abstract class GroupMemberCheckStep : BaseEventCheckStep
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
        return (actor ? usedObject.GetFirstCombatant(baseEvent) : group.GetMember(id)) is { } member && Check(group, member);
    }

    protected abstract bool Check(Group group, Combatant member);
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

    /// <summary>Whether a new combatant begins with the items and the money that are listed in their definition.</summary>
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
public class LeaveActiveGroupStep : GroupMemberStep
{
    /// <summary>Whether the member leaves for good. Otherwise they can return to the group later, in the same state.</summary>
    public bool delete;

    /// <summary>Whether to remove the member's object from the scene.</summary>
    public bool destroyPrefab = true;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() => $"{If(delete, "Delete ")}{Named(actor, usedObject, id)}";

    protected override Combatant? Find(Group group) => group.Get(id);

    protected override void Change(Group group, Combatant member)
    {
        if (delete)
            // The combatant may belong to another group than the selected one, and has to be removed from their own.
            member.Group.Remove(member, setGroup: true, destroyPrefab, showNotification, showConsole);
        else
            group.Leave(member, destroyPrefab, showNotification, showConsole);
    }
}

/// <summary>
/// Lets members of the group fight in battles. If no member has the definition <see cref="GroupMemberStep.id"/>, a new combatant is
/// created.
/// </summary>
[TarvEditorHelp("Join Battle Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class JoinBattleGroupStep : GroupMemberStep
{
    protected override Combatant? Find(Group group)
    {
        if (base.Find(group) is { } member)
            return member;
        var combatant = Tarv.Combatants.Create(id, group);
        combatant?.Init();
        return combatant;
    }

    protected override void Change(Group group, Combatant member)
    {
        group.JoinBattle(member);
        group.LetFight(member);
    }
}

/// <summary>Takes members out of the battle group, unless they are locked there. They still belong to the whole group.</summary>
[TarvEditorHelp("Leave Battle Group"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class LeaveBattleGroupStep : GroupMemberStep
{
    /// <summary>Whether to remove the member's object from the scene.</summary>
    public bool destroyPrefab = true;

    protected override void Change(Group group, Combatant member) => group.LeaveBattle(member, destroyPrefab);
}

[TarvEditorHelp("Hide Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class HideMemberStep : GroupMemberStep
{
    /// <summary>
    /// Whether to hide the member; false to show them again. Hidden members stay in the group but
    /// don't fight, and can be left out of menus.
    /// </summary>
    public bool doHide;

    public override string GetNodeDetails() => $"{(doHide ? "Hide" : "Unhide")} {Named(actor, usedObject, id)}";

    protected override void Change(Group group, Combatant member)
    {
        if (doHide)
            group.HideMember(member);
        else
            group.UnhideMember(member);
    }
}

[TarvEditorHelp("Lock Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group")]
public class LockBattleMemberStep : GroupMemberStep
{
    /// <summary>Whether to lock the member, so that the player can't remove them from the battle group; false to unlock them.</summary>
    public bool doLock;

    public override string GetNodeDetails() => $"{(doLock ? "Lock" : "Unlock")} {Named(actor, usedObject, id)}";

    protected override void Change(Group group, Combatant member)
    {
        if (doLock)
            group.LockBattleMember(member);
        else
            group.UnlockBattleMember(member);
    }
}

[TarvEditorHelp("Is Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsMemberStep : GroupMemberCheckStep
{
    /// <summary>Whether the combatant must belong to the group now. Otherwise they must be a former member who can return.</summary>
    public bool isActive = true;

    public override string GetNodeDetails() => $"{(isActive ? "Active" : "Inactive")} {Named(actor, usedObject, id)}";

    protected override bool Check(Group group, Combatant member) => isActive ? group.IsMember(member) : group.IsInactive(member);
}

[TarvEditorHelp("Is Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsBattleMemberStep : GroupMemberCheckStep
{
    protected override bool Check(Group group, Combatant member) => group.IsBattleMember(member);
}

[TarvEditorHelp("Is Hidden Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsHiddenMemberStep : GroupMemberCheckStep
{
    protected override bool Check(Group group, Combatant member) => group.IsHiddenMember(member);
}

[TarvEditorHelp("Is Locked Battle Member"), TarvNodeInfo("Game/Active Group", "Combatant/Active Group", "Check/Player Group")]
public class IsLockedBattleMemberStep : GroupMemberCheckStep
{
    protected override bool Check(Group group, Combatant member) => group.IsLockedBattleMember(member);
}
