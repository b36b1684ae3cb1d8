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

    /// <summary>Where the last fighter fell whom somebody from the reserve is to follow.</summary>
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
        var player = old.Leader;
        AddGroup(id);
        activeID = id;
        if ((player?.SpawnedObject).IsAlive())
        {
            var place = player!.SpawnedObject!.Transform;
            var (position, rotation) = (place.Position, place.EulerAngles.Y);
            old.DestroyInstances();
            SpawnInPlaceOf(position, rotation);
        }
        else
            old.DestroyInstances();
        Tell(ActiveGroup.FieldLeader, player);
    }

    private void Tell(Combatant? player, Combatant? old) =>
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

    public void ReplaceGroup(int id, Group newGroup) => playerGroup[id] = newGroup;

    public bool GroupExists(int id) => playerGroup.ContainsKey(id);

    public bool IsActiveGroup(int id) => id == activeID;

    public Combatant? GetMemberFromInactiveGroup(int id)
    {
        foreach (var (groupID, group) in playerGroup)
            if (groupID != activeID && group.GetMember(id) is { } member)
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
        // Who fights needs his body: a new player from the reserve appears after the battle.
        if (old is not { Battle.InBattle: true } || newPlayer.SpawnedObject.IsAlive() || ActiveGroup.IsBattleMember(newPlayer))
        {
            if (old != null && old.SpawnedObject.IsAlive())
                MakeRoom(old, newPlayer);
            Tarv.Control.ControlledPlayer = newPlayer.SpawnedObject;
        }
        ActiveGroup.SetLeader(newPlayer, moveOldBack);
        // The next question finds that of the new player.
        Tarv.Control.InteractionController = null;
        Tell(newPlayer, old);
    }

    /// <summary>A new player who isn't in the scene yet takes the old one's place.</summary>
    private static void MakeRoom(Combatant old, Combatant newPlayer)
    {
        Tarv.Control.ControlledPlayer = null;
        if (newPlayer.SpawnedObject.IsAlive())
            return;
        var place = old.SpawnedObject!.Transform;
        old.DestroyPrefab();
        newPlayer.SpawnInPlaceOf(place.Position, place.EulerAngles.Y);
    }

    /// <summary>Does nothing when no scene has such a spawn point.</summary>
    public void SpawnPlayer(int spawnID)
    {
        if (!(SpawnPoint.GetSpawnPoint(spawnID) is { } point && point.IsAlive()))
            return;
        var place = point.Transform;
        SpawnPlayer(place.Position, point.useYRotation, place.EulerAngles.Y, point.useScale, place.LocalScale);
    }

    /// <param name="yRotation">Degrees.</param>
    public void SpawnPlayer(Vector3 position, bool setRotation = false, float yRotation = 0, bool setScale = false, Vector3 scale = default)
    {
        if (PlayerToSpawn() is not { } player)
            return;
        player.Spawn(position, setRotation, yRotation, setScale, scale);
        Spawned(player);
    }

    private void SpawnInPlaceOf(Vector3 position, float yRotation, bool setScale = false, Vector3 scale = default)
    {
        if (PlayerToSpawn() is not { } player)
            return;
        player.SpawnInPlaceOf(position, yRotation, setScale, scale);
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
        if (!player.SpawnedObject.IsAlive())
            return;
        Tarv.Control.ControlledPlayer = player.SpawnedObject;
        var settings = Tarv.GameSettings;
        if (settings.spawnGroup && (!settings.onlyInBattleArea || Tarv.Battle.IsRealTime && Tarv.Control.InBattle))
            ActiveGroup.SpawnGroup(player, onlyBattle: true, onlyNonCreated: false);
    }

    public void DestroyPlayer() => ActiveGroup.Leader?.DestroyPrefab();

    /// <summary>
    /// The last one who fought has left the group by dying: somebody from the reserve follows him, after the battle if there
    /// is one. Else nobody would be the player, and the next battle be lost before it began.
    /// </summary>
    /// <param name="rotation">Degrees.</param>
    internal void LetReserveFollow(Vector3 position, float rotation)
    {
        if (ActiveGroup.GetBattle().Count > 0 || ActiveGroup.GetNonBattle().Find(static member => !member.Dead) is not { } heir)
            return;
        SetPlayer(heir, moveOldBack: false);
        ActiveGroup.JoinBattle(heir);
        heirsPlace = (position, rotation);
        if (!Tarv.Battle.InBattle || Tarv.Battle.IsRealTimeArea)
            AfterBattleSpawn();
    }

    /// <summary>Puts the player back where another battle member stands, or where the last of them fell.</summary>
    public void AfterBattleSpawn()
    {
        var empty = heirsPlace;
        heirsPlace = null;
        if (ActiveGroup.FieldLeader is not { } player || player.SpawnedObject.IsAlive())
            return;
        if (ActiveGroup.GetBattle().Find(static member => member.SpawnedObject.IsAlive()) is { } other)
        {
            var body = other.SpawnedObject!.Transform;
            other.DestroyPrefab();
            SpawnInPlaceOf(body.Position, body.EulerAngles.Y, setScale: true, body.LocalScale);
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
        var leader = ActiveGroup.Leader;
        if (leader != null)
            Tarv.Control.ControlledPlayer = leader.SpawnedObject;
        Tarv.Game.FollowPlayer(leader);
    }
}
