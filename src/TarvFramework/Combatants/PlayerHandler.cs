using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public delegate void PlayerChanged(Combatant? player, Combatant? old);

public delegate void PlayerObjectChanged(WorldObject? player, WorldObject? old);

/// <summary>The player's groups by id, one of which is active. "The player" is the combatant who comes first in the active group.</summary>
public class PlayerHandler : ISaveData
{
    private static readonly PerWorld<PlayerHandler> instance = new();
    private readonly OrderedDictionary<int, Group> playerGroup = [];
    private int activeID;

    /// <summary>
    /// Where the player appears after a battle if nobody from the battle group is left in the scene: the place of the member who was the last
    /// to leave. If the group is empty when it enters a new scene, this is the spawn point, where the next group can appear. Null if unknown.
    /// </summary>
    private (Vector3 Position, float Rotation)? heirsPlace;

    private PlayerHandler()
    {
        instance.Value = this;
        Init();
    }

    public static PlayerHandler Instance => instance.Value ?? new PlayerHandler();

    /// <summary>Raised when another combatant has become the player, or when no player is left.</summary>
    public event PlayerChanged? Changed;

    public Group ActiveGroup => GetGroup(activeID);

    /// <summary>Removes all of the player's groups. Then creates an empty group 0 and activates it.</summary>
    public void Init()
    {
        playerGroup.Clear();
        activeID = 0;
        heirsPlace = null;
        AddGroup(0);
    }

    /// <summary>
    /// Activates the group with this id, and creates it if necessary. The old group leaves the scene, and
    /// the new leader appears in place of the old one.
    /// </summary>
    public void SetActiveGroup(int id)
    {
        if (id != activeID)
            Switch(ActiveGroup, id);
    }

    private void Switch(Group old, int id)
    {
        var (player, isFighting) = (old.Leader, old.IsFighting);
        AddGroup(id);
        activeID = id;
        // While a group is inactive, its battle group can exceed the maximum size. So the battle
        // group is reduced when the group becomes active.
        ActiveGroup.CheckMaxBattleGroup();
        // While their group was inactive, the new members noticed no changes of variables, on which automatic effects can depend.
        foreach (var member in ActiveGroup.GetGroup())
            member.MarkStartEffects();
        // If the old leader isn't in the scene, the new player appears where another member of the old group stands.
        var last = player?.HasBody == true ? player : old.GetGroup().Find(static member => member.HasBody);
        var place = last?.SpawnedObject.Alive()?.Transform;
        // If the new group is empty, the leader of the next active group appears here.
        if (ActiveGroup.FieldLeader == null && last != null)
            RememberPlace(last);
        if (isFighting)
            TakeOverFight(old, ActiveGroup, place);
        old.DestroyInstances();
        if (place.IsAlive() && !(isFighting && ActiveGroup.FieldLeader?.HasBody == true))
            SpawnInPlaceOf(place.Position, Heading.Of(place));
        else if (!isFighting)
            AfterBattleSpawn();
        Tell(ActiveGroup.FieldLeader, player);
    }

    /// <summary>
    /// Lets the player's new group replace the old one in the current battle. The old group leaves only after the
    /// new one has joined, or the battle would be lost.
    /// </summary>
    private void TakeOverFight(Group old, Group next, Transform? place)
    {
        if (Tarv.Battle.BattleArena.IsAlive())
            Tarv.Battle.Join(next.GetBattle());
        else if (place.IsAlive())
            SpawnInPlaceOf(place.Position, Heading.Of(place));
        foreach (var member in old.GetEverybody())
            Group.EndFight(member, destroyObject: true);
        if (next.Leader?.HasBody == true)
            Tarv.Control.ControlledPlayer = next.Leader.SpawnedObject;
    }

    /// <summary>
    /// Raises <see cref="Changed"/>. The active group calls this if the player changes without
    /// <see cref="SetPlayer"/>, because its first member has joined or left.
    /// </summary>
    internal void Tell(Combatant? player, Combatant? old) =>
        Changed.Tell((player, old), static (changed, who) => changed(who.player, who.old));

    /// <summary>Creates the player's group with this id if it doesn't exist yet.</summary>
    public void AddGroup(int id)
    {
        if (!GroupExists(id))
            playerGroup.Add(id, new Group(Tarv.GameSettings.playerFactionID));
    }

    /// <summary>
    /// Removes the player's group with this id and activates group 0, even if another group was active. Group 0 itself can't be removed.
    /// </summary>
    public void RemoveGroup(int id)
    {
        if (id == 0 || !GroupExists(id))
            return;
        // Group 0 is activated before the old group is removed, because the new player appears where the old one stands.
        SetActiveGroup(0);
        // If no active member is left in the removed group, its inventory goes to group 0. Inactive members
        // don't count, since they can't come back after this.
        if (playerGroup[id] is { Size: 0 } deserted)
            ActiveGroup.Inventory.Add(deserted.Inventory);
        playerGroup.Remove(id);
    }

    /// <summary>Returns the player's group with this id. Creates the group if it doesn't exist yet.</summary>
    public Group GetGroup(int id)
    {
        AddGroup(id);
        return playerGroup[id];
    }

    /// <summary>Returns the id of a group, or −1 if the group isn't one of the player's.</summary>
    public int GetGroupID(Group group)
    {
        foreach (var (id, stored) in playerGroup)
            if (stored == group)
                return id;
        return -1;
    }

    /// <summary>Returns a new list of all combatants in the player's groups, including inactive members.</summary>
    internal List<Combatant> GetEverybody()
    {
        List<Combatant> list = [];
        foreach (var group in playerGroup.Values)
            list.AddRange(group.GetEverybody());
        return list;
    }

    public void ReplaceGroup(int id, Group newGroup) => playerGroup[id] = newGroup;

    public bool GroupExists(int id) => playerGroup.ContainsKey(id);

    public bool IsActiveGroup(int id) => id == activeID;

    /// <summary>
    /// Returns the member with this id from any of the player's groups except <paramref name="joined"/>, even
    /// if the member is inactive. Null if there is none.
    /// </summary>
    /// <param name="joined">The group that isn't searched, for example because the member is to join it; null for the active group.</param>
    public Combatant? GetMemberFromInactiveGroup(int id, Group? joined = null)
    {
        joined ??= ActiveGroup;
        foreach (var group in playerGroup.Values)
            if (group != joined && group.GetMember(id) is { } member)
                return member;
        return null;
    }

    /// <summary>
    /// Returns the object that the player controls. If there is none, returns the object of the active group's leader, or null.
    /// </summary>
    public WorldObject? GetPlayer() => Tarv.Control.ControlledPlayer.Alive() ?? ActiveGroup.Leader?.SpawnedObject.Alive();

    public bool IsPlayer(Combatant? combatant) => combatant != null && ActiveGroup.Leader == combatant;

    /// <summary>Makes a combatant the player, and thereby the first member of the active group.</summary>
    /// <param name="moveOldBack">Whether the old player becomes the last member of the group.
    /// Otherwise the old player becomes the second.</param>
    public void SetPlayer(Combatant newPlayer, bool moveOldBack)
    {
        var old = ActiveGroup.FieldLeader;
        if (newPlayer == old)
            return;
        // During a battle, a new player from the reserve appears only when the battle is over. In a real-time area they
        // appear immediately, since its battle might never end.
        if (old is not { Battle.InBattle: true } || newPlayer.HasBody || newPlayer.Battle.InBattle || Tarv.Battle.IsRealTimeArea)
        {
            if (old != null && old.SpawnedObject.IsAlive())
                MakeRoom(old, newPlayer);
            Tarv.Control.ControlledPlayer = newPlayer.SpawnedObject;
        }
        else
            RememberPlace(old);
        ActiveGroup.SetLeader(newPlayer, moveOldBack);
        // Forgets the old player's interaction controller. The next access to this property finds the new player's.
        Tarv.Control.InteractionController = null;
        Tell(newPlayer, old);
    }

    /// <summary>
    /// Ends the control over the old player. If the new player isn't in the scene yet, their object replaces the old player's.
    /// </summary>
    private static void MakeRoom(Combatant old, Combatant newPlayer)
    {
        Tarv.Control.ControlledPlayer = null;
        if (newPlayer.HasBody)
            return;
        var place = old.SpawnedObject!.Transform;
        old.DestroyPrefab();
        newPlayer.SpawnInPlaceOf(place.Position, Heading.Of(place));
    }

    /// <summary>Spawns the player at the spawn point with this id. Does nothing if the scene has no such point.</summary>
    public void SpawnPlayer(int spawnID)
    {
        if (!(SpawnPoint.GetSpawnPoint(spawnID) is { } point && point.IsAlive()))
            return;
        var place = point.Transform;
        SpawnPlayer(place.Position, point.useYRotation, Heading.Of(place), point.useScale, place.LocalScale);
    }

    public void SpawnPlayer(Vector3 position, bool setRotation = false, Heading heading = default, bool setScale = false, Vector3 scale = default)
    {
        if (PlayerToSpawn() is not { } player)
        {
            heirsPlace = (position, heading.Y);
            return;
        }
        player.Spawn(position, setRotation, heading, setScale, scale);
        Spawned(player);
    }

    private void SpawnInPlaceOf(Vector3 position, Heading heading, bool setScale = false, Vector3 scale = default)
    {
        if (PlayerToSpawn() is not { } player)
            return;
        player.SpawnInPlaceOf(position, heading, setScale, scale);
        Spawned(player);
    }

    /// <summary>Called when the player leaves the scene. Forgets where somebody else would have appeared in the old scene.</summary>
    internal void SceneLeft() => heirsPlace = null;

    private Combatant? PlayerToSpawn()
    {
        if (ActiveGroup.FieldLeader is not { } player)
        {
            EngineLog.Warning("Set a player before spawning it!");
            return null;
        }
        return player;
    }

    /// <summary>
    /// Called when the player has been spawned. Connects the controls with the player's new object, and spawns
    /// the rest of the group if the game settings say so.
    /// </summary>
    private void Spawned(Combatant player)
    {
        if (!player.HasBody)
            return;
        heirsPlace = null;
        Tarv.Control.ControlledPlayer = player.SpawnedObject;
        var settings = Tarv.GameSettings;
        if (settings.spawnGroup && (!settings.onlyInBattleArea || Tarv.Battle.IsRealTime && Tarv.Control.InBattle))
            ActiveGroup.SpawnGroup(player, onlyBattle: true, onlyNonCreated: false);
    }

    public void DestroyPlayer() => ActiveGroup.Leader?.DestroyPrefab();

    /// <summary>
    /// Called when a member has left the active group or become inactive. If the battle group is now empty, or if a living member has left
    /// only dead ones behind, a living member of the reserve joins it and becomes the player.
    /// </summary>
    /// <param name="wasPlayer">Whether the member who has left was the player. If not, a hidden player, who
    /// only lets others fight, remains the player.</param>
    internal void LetReserveFollow(Combatant left, bool wasPlayer)
    {
        if (ActiveGroup.GetBattle().Exists(member => !member.Dead || left.Dead))
            return;
        if (ActiveGroup.GetNonBattle().Find(static member => !member.Dead) is not { } heir)
        {
            // Nobody in this group can take over. If another group becomes active, its leader appears where this member stood.
            RememberPlace(left);
            return;
        }
        if (wasPlayer || ActiveGroup.FieldLeader is not { } player || !ActiveGroup.IsHiddenMember(player))
            SetPlayer(heir, moveOldBack: false);
        ActiveGroup.JoinBattle(heir);
        RememberPlace(left);
        if (Tarv.Battle.InBattle && !Tarv.Battle.IsRealTimeArea)
            return;
        // The event at the start of a battle may have sent the last fighter away. Without a
        // successor, the battle would be lost immediately.
        if (Tarv.Battle is { InBattle: false, BattleEnd: false } && Tarv.Battle.BattleArena.IsAlive())
            Tarv.Battle.Join(heir);
        AfterBattleSpawn();
        TakeControl();
    }

    /// <summary>
    /// Called when a combatant leaves a battle. If the combatant belongs to the active group, remembers
    /// their position for <see cref="AfterBattleSpawn"/>.
    /// </summary>
    internal void LeavesFight(Combatant combatant)
    {
        if (combatant.IsPlayerControlled())
            RememberPlace(combatant);
    }

    private void RememberPlace(Combatant left)
    {
        if (left.SpawnedObject.Alive()?.Transform is { } place)
            heirsPlace = (place.Position - left.SpawnOffset, place.EulerAngles.Y);
    }

    /// <summary>
    /// Called when a battle is over. Lets the controls move the active group's first member again, and forgets the place
    /// that was remembered for <see cref="AfterBattleSpawn"/>.
    /// </summary>
    internal void BattleCleared()
    {
        // If the group is empty, keeps the place, since the leader of the next active group appears there.
        if (ActiveGroup.FieldLeader != null)
            heirsPlace = null;
        TakeControl();
    }

    private void TakeControl()
    {
        if (ActiveGroup.FieldLeader is { HasBody: true } player)
            Tarv.Control.ControlledPlayer = player.SpawnedObject;
    }

    /// <summary>
    /// If the player isn't in the scene after a battle, spawns the player in place of another member of the battle group. If no member is
    /// in the scene, spawns the player where the last member left the battle.
    /// </summary>
    public void AfterBattleSpawn()
    {
        // While the group is empty, the place is kept for the next group.
        if (ActiveGroup.FieldLeader is not { } player)
            return;
        var empty = heirsPlace;
        heirsPlace = null;
        if (player.HasBody)
            return;
        if (ActiveGroup.GetBattle().Find(static member => member.HasBody) is { } other)
        {
            var body = other.SpawnedObject!.Transform;
            other.DestroyPrefab();
            SpawnInPlaceOf(body.Position, Heading.Of(body), setScale: true, body.LocalScale);
        }
        else if (empty is { } place)
            SpawnPlayer(place.Position, setRotation: true, place.Rotation);
    }

    public void CheckMaxBattleGroups()
    {
        foreach (var group in playerGroup.Values)
            group.CheckMaxBattleGroup();
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("activeID", activeID);
        if (Tarv.Control.InBattle)
            data.Set("inBattle", true);
        if (heirsPlace is var (position, rotation))
            data.Set("heirsPlace", new[] { position.X, position.Y, position.Z, rotation });
        foreach (var (id, group) in playerGroup)
            data.Set(Culture.Text(id), group.SaveGame());
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        playerGroup.Clear();
        data.Get("activeID", ref activeID);
        // All groups have to exist before the first member is loaded, since loading a member needs the active group.
        List<(Group Group, DataObject Data)> groups = [];
        foreach (var (key, entry) in data.GetData<DataObject>() ?? [])
            if (int.TryParse(key, out var id))
            {
                playerGroup[id] = new Group(entry);
                groups.Add((playerGroup[id], entry));
            }
        // If the saved game lacks the active group, another group becomes active. Otherwise an empty group
        // would be created, and there would be no player.
        if (!GroupExists(activeID) && groups.Count > 0)
        {
            EngineLog.Warning($"The saved game lacks the player's active group {activeID}. Its first group becomes active instead.");
            activeID = playerGroup.GetAt(0).Key;
        }
        foreach (var (group, entry) in groups)
            group.LoadMembers(entry, Tarv.SaveGameMenu.saveGroupPosition);
        var isPlaced = Tarv.SaveGameMenu.saveGroupPosition;
        // Loaded even if there was no battle: if the active group is empty, the leader of the next active group appears there.
        heirsPlace = isPlaced && data.Get<float>("heirsPlace", []) is [var x, var y, var z, var rotation, ..] ? (new(x, y, z), rotation) : null;
        // The saved battle doesn't continue. A combatant who became the player during that battle
        // appears where the previous player stood.
        if (isPlaced && data.Get("inBattle", false))
            AfterBattleSpawn();
        var leader = ActiveGroup.Leader;
        if (leader != null)
            Tarv.Control.ControlledPlayer = leader.SpawnedObject;
        Tarv.Game.FollowPlayer(leader);
    }
}
