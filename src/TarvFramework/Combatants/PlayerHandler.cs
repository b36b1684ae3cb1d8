using System;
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

    private PlayerHandler()
    {
        instance.Value = this;
        Init();
    }

    public static PlayerHandler Instance => instance.Value ?? new PlayerHandler();

    public event PlayerChanged Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public Group ActiveGroup => GetGroup(activeID);

    /// <summary>Forgets all groups and begins with an empty one.</summary>
    public void Init()
    {
        playerGroup.Clear();
        activeID = 0;
        AddGroup(0);
    }

    public void SetActiveGroup(int id) => throw new NotImplementedException();

    /// <summary>Does nothing when the group exists.</summary>
    public void AddGroup(int id)
    {
        if (!GroupExists(id))
            playerGroup.Add(id, new Group(Tarv.GameSettings.playerFactionID));
    }

    /// <summary>Group 0 always stays.</summary>
    public void RemoveGroup(int id) => throw new NotImplementedException();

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

    public Combatant? GetMemberFromInactiveGroup(int id) => throw new NotImplementedException();

    /// <summary>The object that the player controls.</summary>
    public WorldObject? GetPlayer() => throw new NotImplementedException();

    public bool IsPlayer(Combatant? c) => c != null && ActiveGroup.Leader == c;

    /// <param name="moveOldBack">The old player becomes the group's last member.</param>
    public void SetPlayer(Combatant newPlayer, bool moveOldBack) => throw new NotImplementedException();

    public void SpawnPlayer(int spawnID) => throw new NotImplementedException();

    /// <param name="yRotation">Degrees.</param>
    public void SpawnPlayer(Vector3 position, bool setRotation, float yRotation, bool setScale, Vector3 scale) => throw new NotImplementedException();

    public void DestroyPlayer() => throw new NotImplementedException();

    /// <summary>Puts the player back where another battle member stands.</summary>
    public void AfterBattleSpawn() => throw new NotImplementedException();

    public void CheckMaxBattleGroups() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
