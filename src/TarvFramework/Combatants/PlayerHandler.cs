using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class PlayerHandler : ISaveData
{
    public PlayerHandler Instance() => throw new NotImplementedException();

    public void Init() => throw new NotImplementedException();

    public Group ActiveGroup => throw new NotImplementedException();

    public int SetActiveGroup(int id) => throw new NotImplementedException();

    public int AddGroup(int id) => throw new NotImplementedException();

    public int RemoveGroup(int id) => throw new NotImplementedException();

    public Group GetGroup(int id) => throw new NotImplementedException();

    public int GetGroupID(Group group) => throw new NotImplementedException();

    public int ReplaceGroup(int id, bool newGroup) => throw new NotImplementedException();

    public bool GroupExists(int id) => throw new NotImplementedException();

    public bool IsActiveGroup(int id) => throw new NotImplementedException();

    public Combatant GetMemberFromInactiveGroup(int id) => throw new NotImplementedException();

    public WorldObject GetPlayer() => throw new NotImplementedException();

    public bool IsPlayer(Combatant c) => throw new NotImplementedException();

    public Combatant SetPlayer(Combatant newPlayer, bool moveOldBack) => throw new NotImplementedException();

    public int SpawnPlayer(int spawnID) => throw new NotImplementedException();

    public Vector3 SpawnPlayer(Vector3 position, bool setRotation, float yRotation, bool setScale, Vector3 scale) => throw new NotImplementedException();

    public void DestroyPlayer() => throw new NotImplementedException();

    public void AfterBattleSpawn() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public PlayerChanged Changed(PlayerChanged playerChanged) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public delegate void PlayerChanged(Combatant? player, Combatant? old);
