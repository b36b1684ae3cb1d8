/*
 * Holds the settings of event steps that change or check groups of combatants and their members.
 * The steps for a single member, from joining to the check for locked members, pick the combatant
 * in the same way: actor decides between the combatants of usedObject and the one with the
 * definition id. Each of these classes declares the three fields itself, so a change to this
 * choice has to be repeated in all of them. The battle group is a part of the whole group, and
 * whoever leaves it is still a member. The remaining steps deal with groups as a whole, their size
 * or the player.
 */
using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Join Active Group")]
public class JoinActiveGroupStep : BaseEventStep
{
    /// <summary>
    /// The first of several switches that decide who joins, in this order: actor,
    /// useCombatantGroup, otherGroup, useInactive. If only the last two are true, the player's
    /// other groups are searched for id, former members are not, and a new combatant is created if
    /// the search finds nobody.
    /// </summary>
    public bool actor;
    public bool showNotification = true;
    public bool showConsole = true;
    public EventObjectSetting usedObject = new();
    /// <summary>
    /// Whether all members of the combatant group groupID join, in place of the single id. Has no
    /// meaning while actor is true.
    /// </summary>
    public bool useCombatantGroup;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int groupID;
    public int id; // TODO which kind of data?
    public bool otherGroup;
    /// <summary>
    /// Whether a former member with this id comes back in their old state instead of being created
    /// anew. Ignored if otherGroup is true.
    /// </summary>
    public bool useInactive;
    /// <summary>
    /// Like the equipment, event and level settings below, this concerns only a newly created
    /// combatant, not one who already exists.
    /// </summary>
    public bool useStartInventory = true;
    public bool useStartEquipment = true;
    public bool useInitEvent = true;
    public bool setLevel;
    /// <summary>
    /// Counts only if setLevel is true. Otherwise the start level in the combatant's definition
    /// applies, so this 1 is not the usual level of a new combatant. The same goes for cLevel and
    /// setCLevel.
    /// </summary>
    public int level = 1;
    public bool setCLevel;
    public int cLevel = 1;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

[TarvEditorHelp("Leave Active Group")]
public class LeaveActiveGroupStep : BaseEventStep
{
    public bool actor;
    public EventObjectSetting usedObject = new();
    public int id; // TODO which kind of data?
    /// <summary>
    /// Whether the member is gone for good. If false, they become a former member, whom a later
    /// join with useInactive can bring back.
    /// </summary>
    public bool delete;
    /// <summary>
    /// Concerns only the member's object in the scene; the membership ends whether this is true or
    /// false.
    /// </summary>
    public bool destroyPrefab = true;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Join Battle Group")]
public class JoinBattleGroupStep : BaseEventStep
{
    public bool actor;
    public EventObjectSetting usedObject = new();
    public int id; // TODO which kind of data?

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Leave Battle Group")]
public class LeaveBattleGroupStep : BaseEventStep
{
    public bool actor;
    public EventObjectSetting usedObject = new();
    public int id; // TODO which kind of data?
    /// <summary>
    /// Whether the member's object leaves the scene as well. It has no influence on their place in
    /// the whole group.
    /// </summary>
    public bool destroyPrefab = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Hide Member")]
public class HideMemberStep : BaseEventStep
{
    /// <summary>
    /// False means to show the member again, so a step that is to hide somebody has to set this.
    /// </summary>
    public bool doHide;
    public bool actor;
    public EventObjectSetting usedObject = new();
    public int id; // TODO which kind of data?

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Lock Battle Member")]
public class LockBattleMemberStep : BaseEventStep
{
    /// <summary>
    /// False means to unlock. A locked member can't be taken out of the battle group until they are
    /// unlocked.
    /// </summary>
    public bool doLock;
    public bool actor;
    public EventObjectSetting usedObject = new();
    public int id; // TODO which kind of data?

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: id2
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Member")]
public class IsMemberStep : BaseEventStep
{
    public bool actor;
    public EventObjectSetting usedObject = new();
    public int id; // TODO which kind of data?
    /// <summary>
    /// True asks for a current member, false for a former one who can return. The two are not
    /// opposites: a combatant who has never been in the group fails both.
    /// </summary>
    public bool isActive = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Battle Member")]
public class IsBattleMemberStep : BaseEventStep
{
    public bool actor;
    public EventObjectSetting usedObject = new();
    public int id; // TODO which kind of data?

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Hidden Member")]
public class IsHiddenMemberStep : BaseEventStep
{
    public bool actor;
    public EventObjectSetting usedObject = new();
    public int id; // TODO which kind of data?

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Locked Battle Member")]
public class IsLockedBattleMemberStep : BaseEventStep
{
    public bool actor;
    public EventObjectSetting usedObject = new();
    public int id; // TODO which kind of data?

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Max Battle Group")]
public class CheckMaxBattleGroupStep : BaseEventStep
{
    public VariableValueCheck check;
    /// <summary>
    /// Null until set, as is checkValue2, so both have to be tested before a comparison.
    /// </summary>
    public EventFloat? checkValue;
    public EventFloat? checkValue2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Max Battle Group")]
public class ChangeMaxBattleGroupStep : BaseEventStep
{
    public bool reset;
    public SimpleOperator simpleOperator;
    /// <summary>
    /// Null until set, so a step can exist without an operand for simpleOperator.
    /// </summary>
    public EventFloat? value;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Active Group")]
public class ChangeActiveGroupStep : BaseEventStep
{
    public int id; // TODO which kind of data?

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Create Group")]
public class CreateGroupStep : BaseEventStep
{
    /// <summary>
    /// Starts at 1, whereas the id of ChangeActiveGroupStep starts at 0.
    /// </summary>
    public int id = 1; // TODO which kind of data?

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Group")]
public class RemoveGroupStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.MoveAI)] public int id = 1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Group Size")]
public class CheckGroupSizeStep : BaseEventStep
{
    public bool onlyBattle;
    public ValueCheck check;
    public EventFloat? value;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Group")]
public class CheckGroupStep : BaseEventStep
{
    public int id; // TODO which kind of data?
    /// <summary>
    /// Starts as false, unlike the field of the same name in IsMemberStep.
    /// </summary>
    public bool isActive;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Player")]
public class CheckPlayerStep : BaseEventStep
{
    public bool checkObject;
    /// <summary>
    /// Null until set. Since checkObject starts as false, a step with default settings has only id
    /// to go by.
    /// </summary>
    public EventObjectSetting? useObject;
    [TarvEditorInfo(TarvDataType.GUILayer)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
