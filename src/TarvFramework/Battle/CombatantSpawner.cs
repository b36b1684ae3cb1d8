using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class CombatantSpawner : BaseBattleComponent
{
    public bool repeatCheckSpawn;

    /// <summary>Seconds.</summary>
    public float repeatCheckTime;
    public bool useAppearingChance;
    public float appearingChance = 100;
    public bool appearingChanceFailSetID;
    public Layers layerMask = Layers.All;
    public bool spawnRandom;
    public bool respawnRandom;
    public Rounding roundSpawnPosition;
    public bool rememberCombatants;
    public string spawnerID = "";
    public WorldObject[] spawnPoint = [];
    public WorldObject? battleComponentObject;
    public bool setBCPos;
    public bool setBCRot;
    public bool useNearestArena;
    public float arenaRange = 20;
    public BattleSystemType battleType;
    public BattleCombatant[] combatant = [new()];
    public int[] quantity = [1];
    public bool[] randomRotation = [];
    public bool[] setScale = [];
    public Vector3[] scale = []; // TODO starts as: (1, 1, 1)
    public bool[] spawnAll = [];
    public bool[] respawn = [];
    public float[] respawnTime = [60];
    public bool[] blockMoveAI = [];
    public bool[] ownMoveAI = [];
    [TarvEditorInfo(TarvDataType.MoveAI)] public int[] moveAIID = [0];
    public bool randomWaypointOrder;
    public WorldObject[] waypoints = [];

    public void StartEvent(WorldObject startingObject) => throw new NotImplementedException();

    public void StartFromEvent() => throw new NotImplementedException();

    public void StoreSpawned() => throw new NotImplementedException();

    public bool IsBlockMoveAI(int index) => throw new NotImplementedException();

    public void OwnMoveAI(int index) => throw new NotImplementedException();
}

public class SpawnerData : ISaveData
{
    public bool CanSpawn(int maxQuantity) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void UpdateSpawner(CombatantSpawner spawner, int spawnerIndex, bool respawn) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public class BlockCombatantSpawn : BaseColliderZone;
