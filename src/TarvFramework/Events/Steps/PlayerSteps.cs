using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

public enum PlayerSpawnTarget
{
    SpawnPoint = 0,
    Position = 1,

    /// <summary>The player appears at the position of an object, or at the centre of several objects.</summary>
    Object = 2,
}

[TarvEditorHelp("Spawn Player"), TarvNodeInfo("Game/Player"), TarvEventStep(typeof(GameEvent))]
public class SpawnPlayerStep : BaseEventStep
{
    /// <summary>Whether to spawn the member <see cref="memberIndex"/> of the player's group, instead of the group's leader.</summary>
    [TarvEditorHelp("Spawn Member")] public bool useMember;

    /// <summary>The member's position in the group, counted from 0. If the group has no such member, the first one is spawned.</summary>
    public int memberIndex;

    /// <summary>Whether <see cref="memberIndex"/> counts only members of the battle group.</summary>
    [TarvEditorHelp("Only Battle Group")] public bool onlyBattle;
    [TarvEditorHelp("Spawn At")] public PlayerSpawnTarget target;

    /// <summary>The spawn point's number in its scene.</summary>
    [TarvEditorHelp("Spawn Point ID")] public int id;

    public EventVector3? position;
    public bool setYRotation;

    /// <summary>
    /// The direction in which the player looks, in degrees about the vertical axis. Used only if the target is a
    /// position and <see cref="setYRotation"/> is true.
    /// </summary>
    public float yRotation;
    public bool setScale;
    public Vector3 scale = Vector3.One;
    public EventObjectSetting? useObject;

    public override string GetNodeDetails() => $"{(useMember ? $"Member {memberIndex}" : "Player")}: " + target switch
    {
        PlayerSpawnTarget.SpawnPoint => $"Spawn Point {id}",
        PlayerSpawnTarget.Position => $"{position}",
        _ => "Object",
    };

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("atObject", false))
            target = PlayerSpawnTarget.Object;
    }

    protected override void Run(BaseEvent baseEvent)
    {
        var group = Tarv.Game.ActiveGroup;
        if (target == PlayerSpawnTarget.SpawnPoint)
            SpawnPoint.WarnIfMissing(id, Scenes.Active.Name);
        var member = !useMember ? null : onlyBattle ? group.BattleMemberAt(memberIndex) : group.MemberAt(memberIndex);
        if (!useMember && target == PlayerSpawnTarget.SpawnPoint)
            Tarv.Game.PlayerHandler.SpawnPlayer(id);
        else if (FindPlace(baseEvent) is var (place, turns, heading, scales, size))
        {
            if (useMember)
                member?.Spawn(place, turns, heading, scales, size);
            else
                Tarv.Game.PlayerHandler.SpawnPlayer(place, turns, heading, scales, size);
        }
    }

    /// <summary>
    /// Returns where the combatant should appear, in which direction and at which size. Returns null if the target doesn't exist.
    /// </summary>
    private (Vector3 Position, bool SetRotation, Heading Heading, bool SetScale, Vector3 Scale)? FindPlace(BaseEvent baseEvent)
    {
        switch (target)
        {
            case PlayerSpawnTarget.Position:
                return (position?.GetValue(baseEvent) ?? default, setYRotation, yRotation, setScale, scale);
            case PlayerSpawnTarget.Object when useObject?.GetObject(baseEvent) is { Count: > 0 } objects:
                return (TransformHelper.GetCenterPosition(objects), true, Heading.Of(TransformHelper.GetAverageEulerAngles(objects)), false, Vector3.One);
            case PlayerSpawnTarget.SpawnPoint when SpawnPoint.GetSpawnPoint(id) is { } point:
                return (point.Transform.Position, point.useYRotation, Heading.Of(point.Transform), point.useScale, point.Transform.LocalScale);
            default:
                return null;
        }
    }
}

[TarvEditorHelp("Set Player")]
[TarvNodeInfo("Game/Player")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class SetPlayerStep : BaseEventStep
{
    /// <summary>
    /// Whether the last combatant of <see cref="usedObject"/> joins the player's group and becomes the player. Otherwise the group's
    /// member with the definition <see cref="combatantID"/> does.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant), OldName("id")] public int combatantID;

    public override string GetNodeDetails() => Named(actor, usedObject, combatantID);

    protected override void Run(BaseEvent baseEvent)
    {
        var chosen = !actor ? Tarv.Game.ActiveGroup.GetMember(combatantID) : usedObject.GetCombatant(baseEvent) is [.., var last] ? last : null;
        if (chosen != null)
        {
            Tarv.Game.ActiveGroup.Join(chosen);
            Tarv.Game.PlayerHandler.SetPlayer(chosen, moveOldBack: false);
        }
    }
}

[TarvEditorHelp("Spawn Group Members")]
[TarvNodeInfo("Game/Player", "Game/Active Group", "Combatant/Active Group")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class SpawnGroupMembersStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    /// <summary>Whether to spawn only the battle group, instead of the whole group.</summary>
    public bool battleGroup = true;

    /// <summary>Whether to also move members who are already in the scene to their places behind the leader.</summary>
    [TarvEditorHelp("Respawn")] public bool respawnCreated;

    public override string GetNodeDetails() => $"{(battleGroup ? "Battle Group" : "Whole Group")}{If(respawnCreated, ", respawn")}";

    protected override void Run(BaseEvent baseEvent)
    {
        var group = groupSelection.GetGroup(baseEvent);
        if (group.Leader is { } leader && leader.SpawnedObject.IsAlive())
            group.SpawnGroup(battleGroup, !respawnCreated);
    }
}

/// <summary>Makes the next or previous member the leader of the player's group.</summary>
[TarvEditorHelp("Switch Player")]
[TarvNodeInfo("Game/Player")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class SwitchPlayerStep : BaseEventStep
{
    public bool previous;
    public bool onlyBattle;

    /// <summary>Whether to skip dead members.</summary>
    public bool notDead;

    public override string GetNodeDetails() => $"{(previous ? "Previous" : "Next")}{If(notDead, ", alive")}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (Tarv.Game.ActiveGroup.Leader is { } player)
            Tarv.Control.SwitchMember(previous ? -1 : 1, player, onlyBattle, notDead);
    }
}

/// <summary>
/// Removes a group's members from the scene, except the leader. If the leader isn't in the scene,
/// one member of the battle group stays instead.
/// </summary>
[TarvEditorHelp("Destroy Group Members")]
[TarvNodeInfo("Game/Player", "Game/Active Group", "Combatant/Active Group")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class DestroyGroupMembersStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    public override string GetNodeDetails() => $"{groupSelection}";

    protected override void Run(BaseEvent baseEvent) => groupSelection.GetGroup(baseEvent).DestroySpawnedGroup();
}

/// <summary>
/// Removes the objects of the player, another member or the whole group from the scene. The combatants stay in the group.
/// </summary>
[TarvEditorHelp("Destroy Player")]
[TarvNodeInfo("Game/Player")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class DestroyPlayerStep : BaseEventStep
{
    [TarvEditorHelp("Destroy Member")] public bool useMember;

    /// <summary>The member's position in the group, counted from 0. If the group has no such member, the first one is removed.</summary>
    public int memberIndex;

    /// <summary>Whether <see cref="memberIndex"/> counts only members of the battle group.</summary>
    public bool onlyBattle;

    /// <summary>
    /// Whether to remove all members of the player's group from the scene, instead of only the player;
    /// used only if <see cref="useMember"/> is false.
    /// </summary>
    [TarvEditorHelp("Whole Group")] public bool all;

    public override string GetNodeDetails() => all ? "Whole Group" : useMember ? $"Member {memberIndex}" : "Player";

    protected override void Run(BaseEvent baseEvent)
    {
        var group = Tarv.Game.ActiveGroup;
        if (useMember)
            (onlyBattle ? group.BattleMemberAt(memberIndex) : group.MemberAt(memberIndex))?.DestroyPrefab();
        else if (all)
            group.DestroyInstances();
        else
            Tarv.Game.PlayerHandler.DestroyPlayer();
    }
}
