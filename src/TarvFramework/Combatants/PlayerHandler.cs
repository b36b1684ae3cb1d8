using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public delegate void PlayerChanged(Combatant? player, Combatant? old);

public delegate void PlayerObjectChanged(WorldObject? player, WorldObject? old);

/// <summary>
/// The player's groups, each under an id. One of them is active, and its first member is the player: whom the controls
/// move.
/// </summary>
public class PlayerHandler : ISaveData
{
    private static readonly PerWorld<PlayerHandler> instance = new();
    private readonly OrderedDictionary<int, Group> playerGroup = [];
    private int activeID;

    /// <summary>Where the player stood who has left the scene, for who follows him.</summary>
    private (Vector3 Position, float Rotation)? heirsPlace;

    private PlayerHandler()
    {
        instance.Value = this;
        Init();
    }

    public static PlayerHandler Instance => instance.Value ?? new PlayerHandler();

    /// <summary>Another member leads the active group.</summary>
    public event PlayerChanged? Changed;

    public Group ActiveGroup => GetGroup(activeID);

    /// <summary>Forgets all groups and begins with an empty one.</summary>
    public void Init()
    {
        playerGroup.Clear();
        activeID = 0;
        heirsPlace = null;
        AddGroup(0);
    }

    /// <summary>Its player appears where the old one stood.</summary>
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
        // While it rested it took any number of fighters.
        ActiveGroup.CheckMaxBattleGroup();
        // In a fight the leader can be somebody else than who walks through the field.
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

    /// <summary>A fight without anybody of the player's would be lost, so the old ones leave it last.</summary>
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

    /// <summary>Also for the group, whose first member can come and go by himself.</summary>
    internal void Tell(Combatant? player, Combatant? old) =>
        Changed.Tell((player, old), static (changed, who) => changed(who.player, who.old));

    /// <summary>Does nothing when the group exists.</summary>
    public void AddGroup(int id)
    {
        if (!GroupExists(id))
            playerGroup.Add(id, new Group(Tarv.GameSettings.playerFactionID));
    }

    /// <summary>Group 0 always stays, and is active then.</summary>
    public void RemoveGroup(int id)
    {
        if (id == 0 || !GroupExists(id))
            return;
        // First, since the switch needs to know where the old player stands.
        SetActiveGroup(0);
        // Its members have gone over to others. Former ones don't come back any more.
        if (playerGroup[id] is { Size: 0 } deserted)
            ActiveGroup.Inventory.Add(deserted.Inventory);
        playerGroup.Remove(id);
    }

    /// <summary>Makes the group when it is missing.</summary>
    public Group GetGroup(int id)
    {
        AddGroup(id);
        return playerGroup[id];
    }

    /// <summary>−1 for a group that is not the player's.</summary>
    public int GetGroupID(Group group)
    {
        foreach (var (id, stored) in playerGroup)
            if (stored == group)
                return id;
        return -1;
    }

    /// <summary>A new list of all in the player's groups, inactive members too.</summary>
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

    /// <param name="joined">Where he is to go, and isn't looked for; none for the active group.</param>
    public Combatant? GetMemberFromInactiveGroup(int id, Group? joined = null)
    {
        joined ??= ActiveGroup;
        foreach (var group in playerGroup.Values)
            if (group != joined && group.GetMember(id) is { } member)
                return member;
        return null;
    }

    /// <summary>The object that the player controls.</summary>
    public WorldObject? GetPlayer() => Tarv.Control.ControlledPlayer.Alive() ?? ActiveGroup.Leader?.SpawnedObject.Alive();

    public bool IsPlayer(Combatant? combatant) => combatant != null && ActiveGroup.Leader == combatant;

    /// <param name="moveOldBack">The old player becomes the group's last member.</param>
    public void SetPlayer(Combatant newPlayer, bool moveOldBack)
    {
        var old = ActiveGroup.FieldLeader;
        if (newPlayer == old)
            return;
        // Who fights needs his body: a new player from the reserve appears after the battle. Areas have no end without one.
        if (old is not { Battle.InBattle: true } || newPlayer.HasBody || newPlayer.Battle.InBattle || Tarv.Battle.IsRealTimeArea)
        {
            if (old != null && old.SpawnedObject.IsAlive())
                MakeRoom(old, newPlayer);
            Tarv.Control.ControlledPlayer = newPlayer.SpawnedObject;
        }
        else
            RememberPlace(old);
        ActiveGroup.SetLeader(newPlayer, moveOldBack);
        // The next question finds that of the new player.
        Tarv.Control.InteractionController = null;
        Tell(newPlayer, old);
    }

    /// <summary>A new player who isn't in the scene yet takes the old one's place.</summary>
    private static void MakeRoom(Combatant old, Combatant newPlayer)
    {
        Tarv.Control.ControlledPlayer = null;
        if (newPlayer.HasBody)
            return;
        var place = old.SpawnedObject!.Transform;
        old.DestroyPrefab();
        newPlayer.SpawnInPlaceOf(place.Position, Heading.Of(place));
    }

    /// <summary>Does nothing when no scene has such a spawn point.</summary>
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

    /// <summary>The player gets control, and his group beside him where the project says so.</summary>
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
    /// When the last one who fought has left the group, somebody from the reserve follows him, after the battle if there is
    /// one. Else nobody would be the player, and the next battle be lost before it began.
    /// </summary>
    internal void LetReserveFollow(Combatant left)
    {
        if (ActiveGroup.GetBattle().Count > 0)
            return;
        if (ActiveGroup.GetNonBattle().Find(static member => !member.Dead) is not { } heir)
        {
            // Another group may follow instead.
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

    /// <summary>With him the last one of the player's side can leave the scene.</summary>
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

    /// <summary>Members whose turn the end has cut short keep no control, and the next battle knows no place of this one.</summary>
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

    /// <summary>Puts the player back where another battle member stands, or where the last of them stood.</summary>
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
        // All groups stand before any member is made.
        List<(Group Group, DataObject Data)> groups = [];
        foreach (var (key, entry) in data.GetData<DataObject>() ?? [])
            if (int.TryParse(key, out var id))
            {
                playerGroup[id] = new Group(entry);
                groups.Add((playerGroup[id], entry));
            }
        // Else an empty group would be made, and nobody would be the player.
        if (!GroupExists(activeID) && groups.Count > 0)
        {
            EngineLog.Warning($"The saved game has no group {activeID}: the first one plays.");
            activeID = playerGroup.GetAt(0).Key;
        }
        foreach (var (group, entry) in groups)
            group.LoadMembers(entry, Tarv.SaveGameMenu.saveGroupPosition);
        heirsPlace = null;
        if (Tarv.SaveGameMenu.saveGroupPosition && data.Get("inBattle", false))
        {
            // The battle is over now, and who became the player in it has no body yet.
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
