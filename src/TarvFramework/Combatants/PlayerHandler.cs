using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public delegate void PlayerChanged(Combatant? player, Combatant? old);

public delegate void PlayerObjectChanged(WorldObject? player, WorldObject? old);

/// <summary>The player's groups, by their ids. The first member of the active group is the player, whom the controls move.</summary>
public class PlayerHandler : ISaveData
{
    private static readonly PerWorld<PlayerHandler> instance = new();
    private readonly OrderedDictionary<int, Group> playerGroup = [];
    private int activeID;

    /// <summary>
    /// Where the group's last fighter stood. The player appears there if nobody from the battle
    /// group is left in the scene. Null if unknown.
    /// </summary>
    private (Vector3 Position, float Rotation)? heirsPlace;

    private PlayerHandler()
    {
        instance.Value = this;
        Init();
    }

    public static PlayerHandler Instance => instance.Value ?? new PlayerHandler();

    /// <summary>Raised when another combatant has become the player.</summary>
    public event PlayerChanged? Changed;

    public Group ActiveGroup => GetGroup(activeID);

    /// <summary>Removes all groups and starts with a new, empty one.</summary>
    public void Init()
    {
        playerGroup.Clear();
        activeID = 0;
        heirsPlace = null;
        AddGroup(0);
    }

    /// <summary>Activates another group. Its leader appears where the old group's leader stood.</summary>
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
        // While the group was inactive, its battle group had no maximum size, so it may be too large now.
        ActiveGroup.CheckMaxBattleGroup();
        // During a battle, "player" is the leader of the fighters. If this leader isn't in the scene, the new player
        // appears where another member of the old group stands.
        var place = ((player?.SpawnedObject).Alive() ?? old.GetGroup().Find(static member => member.HasBody)?.SpawnedObject).Alive()?.Transform;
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
    /// Lets the player's new group replace the old one in the current battle. The old group leaves last, or the battle would be lost.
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
    /// Raises <see cref="Changed"/>. The group calls this as well: if its first member joins or leaves, the
    /// player changes without <see cref="SetPlayer"/>.
    /// </summary>
    internal void Tell(Combatant? player, Combatant? old) =>
        Changed.Tell((player, old), static (changed, who) => changed(who.player, who.old));

    /// <summary>Creates a group if it doesn't exist yet.</summary>
    public void AddGroup(int id)
    {
        if (!GroupExists(id))
            playerGroup.Add(id, new Group(Tarv.GameSettings.playerFactionID));
    }

    /// <summary>Removes one of the player's groups and activates group 0, which can't be removed.</summary>
    public void RemoveGroup(int id)
    {
        if (id == 0 || !GroupExists(id))
            return;
        // Group 0 is activated before the old group is removed, because the new player appears where the old one stands.
        SetActiveGroup(0);
        // If no member is left in the group, its inventory goes to the active group. Inactive members don't
        // count, since they can't come back after this.
        if (playerGroup[id] is { Size: 0 } deserted)
            ActiveGroup.Inventory.Add(deserted.Inventory);
        playerGroup.Remove(id);
    }

    /// <summary>Returns the player's group with this number. Creates it if it doesn't exist yet.</summary>
    public Group GetGroup(int id)
    {
        AddGroup(id);
        return playerGroup[id];
    }

    /// <summary>Returns the id of a group, or −1 if it isn't one of the player's.</summary>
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
    /// <param name="joined">The group that the combatant should join. It isn't searched. Null for the active group.</param>
    public Combatant? GetMemberFromInactiveGroup(int id, Group? joined = null)
    {
        joined ??= ActiveGroup;
        foreach (var group in playerGroup.Values)
            if (group != joined && group.GetMember(id) is { } member)
                return member;
        return null;
    }

    /// <summary>Returns the object that the player controls.</summary>
    public WorldObject? GetPlayer() => Tarv.Control.ControlledPlayer.Alive() ?? ActiveGroup.Leader?.SpawnedObject.Alive();

    public bool IsPlayer(Combatant? combatant) => combatant != null && ActiveGroup.Leader == combatant;

    /// <param name="moveOldBack">Whether the old player becomes the last member of the group.</param>
    public void SetPlayer(Combatant newPlayer, bool moveOldBack)
    {
        var old = ActiveGroup.FieldLeader;
        if (newPlayer == old)
            return;
        // During a battle, a new player from the reserve has to wait until it is over. But in a real-time area, the battle might never end.
        if (old is not { Battle.InBattle: true } || newPlayer.HasBody || newPlayer.Battle.InBattle || Tarv.Battle.IsRealTimeArea)
        {
            if (old != null && old.SpawnedObject.IsAlive())
                MakeRoom(old, newPlayer);
            Tarv.Control.ControlledPlayer = newPlayer.SpawnedObject;
        }
        else
            RememberPlace(old);
        ActiveGroup.SetLeader(newPlayer, moveOldBack);
        // Forgets the old player's controller. The next access then finds that of the new player.
        Tarv.Control.InteractionController = null;
        Tell(newPlayer, old);
    }

    /// <summary>
    /// Ends the control over the old player. If the new player has no object in the scene yet, one is created in place of the old player's.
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

    /// <summary>Spawns the player at a spawn point. Does nothing if the scene has no such point.</summary>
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
            return;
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

    private Combatant? PlayerToSpawn()
    {
        if (ActiveGroup.FieldLeader is not { } player)
        {
            EngineLog.Warning("Set a player before spawning it!");
            return null;
        }
        return player;
    }

    /// <summary>Gives the player control of their new object. Also spawns the rest of the group, depending on the game settings.</summary>
    private void Spawned(Combatant player)
    {
        if (!player.HasBody)
            return;
        Tarv.Control.ControlledPlayer = player.SpawnedObject;
        var settings = Tarv.GameSettings;
        if (settings.spawnGroup && (!settings.onlyInBattleArea || Tarv.Battle.IsRealTime && Tarv.Control.InBattle))
            ActiveGroup.SpawnGroup(player, onlyBattle: true, onlyNonCreated: false);
    }

    public void DestroyPlayer() => ActiveGroup.Leader?.DestroyPrefab();

    /// <summary>
    /// Called when a member has left the active group. If the battle group is empty, a member of the reserve becomes the player.
    /// </summary>
    internal void LetReserveFollow(Combatant left)
    {
        if (ActiveGroup.GetBattle().Count > 0)
            return;
        if (ActiveGroup.GetNonBattle().Find(static member => !member.Dead) is not { } heir)
        {
            // Nobody in this group can take over. If another group becomes active, its leader appears where this member stood.
            RememberPlace(left);
            return;
        }
        SetPlayer(heir, moveOldBack: false);
        ActiveGroup.JoinBattle(heir);
        RememberPlace(left);
        if (Tarv.Battle.InBattle && !Tarv.Battle.IsRealTimeArea)
            return;
        AfterBattleSpawn();
        TakeControl();
    }

    /// <summary>
    /// Called when a combatant leaves a battle. If the player controls the combatant, remembers their position,
    /// since <see cref="AfterBattleSpawn"/> may need it.
    /// </summary>
    internal void LeavesFight(Combatant combatant)
    {
        if (combatant.IsPlayerControlled())
            RememberPlace(combatant);
    }

    private void RememberPlace(Combatant left)
    {
        if (left.SpawnedObject.Alive()?.Transform is { } place)
            heirsPlace = (place.Position, place.EulerAngles.Y);
    }

    /// <summary>
    /// Called when a battle is over. Lets the player control the group's leader again, and forgets the place that was
    /// remembered for <see cref="AfterBattleSpawn"/>.
    /// </summary>
    internal void BattleCleared()
    {
        heirsPlace = null;
        TakeControl();
    }

    private void TakeControl()
    {
        if (ActiveGroup.FieldLeader is { HasBody: true } player)
            Tarv.Control.ControlledPlayer = player.SpawnedObject;
    }

    /// <summary>Makes sure that the player has a body in the scene after a battle, if necessary in the place of another fighter.</summary>
    public void AfterBattleSpawn()
    {
        var empty = heirsPlace;
        heirsPlace = null;
        if (ActiveGroup.FieldLeader is not { } player || player.HasBody)
            return;
        if (ActiveGroup.GetBattle().Find(static member => member.HasBody) is { } other)
        {
            var body = other.SpawnedObject!.Transform;
            other.DestroyPrefab();
            SpawnInPlaceOf(body.Position, Heading.Of(body), setScale: true, body.LocalScale);
        }
        else if (empty is { } place)
            SpawnInPlaceOf(place.Position, place.Rotation);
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
        // If the saved game lacked the active group, an empty one would take its place, and there would be no player.
        if (!GroupExists(activeID) && groups.Count > 0)
        {
            EngineLog.Warning($"The saved game lacks the player's active group {activeID}. Its first group becomes active instead.");
            activeID = playerGroup.GetAt(0).Key;
        }
        foreach (var (group, entry) in groups)
            group.LoadMembers(entry, Tarv.SaveGameMenu.saveGroupPosition);
        heirsPlace = null;
        if (Tarv.SaveGameMenu.saveGroupPosition && data.Get("inBattle", false))
        {
            // The saved battle doesn't continue. A combatant who became the player during that battle
            // appears where the previous player stood.
            if (data.Get<float>("heirsPlace", []) is [var x, var y, var z, var rotation])
                heirsPlace = (new(x, y, z), rotation);
            AfterBattleSpawn();
        }
        var leader = ActiveGroup.Leader;
        if (leader != null)
            Tarv.Control.ControlledPlayer = leader.SpawnedObject;
        Tarv.Game.FollowPlayer(leader);
    }
}
