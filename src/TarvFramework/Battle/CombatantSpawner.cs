using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Puts groups of enemies into the scene, and new ones for those that were beaten.</summary>
public class CombatantSpawner : BaseBattleComponent
{
    /// <summary>Where the conditions fail at first, they are checked again.</summary>
    public bool repeatCheckSpawn;

    /// <summary>Seconds between the checks; 0 means 0.1.</summary>
    public float repeatCheckTime;

    /// <summary>The spawner is there only by chance.</summary>
    public bool useAppearingChance;
    public float appearingChance = 100;

    /// <summary>Where it isn't, its battle counts as finished.</summary>
    public bool appearingChanceFailSetID;

    /// <summary>What counts as ground.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>One of the entries, drawn; else all.</summary>
    public bool spawnRandom;

    /// <summary>Who comes back is drawn too.</summary>
    public bool respawnRandom;

    /// <summary>Of x and z.</summary>
    public Rounding roundSpawnPosition;

    /// <summary>They come back where they were when the scene is entered again.</summary>
    public bool rememberCombatants;

    /// <summary>Without it nobody is remembered.</summary>
    public string spawnerID = "";

    /// <summary>Where the spawner has no collider to fill.</summary>
    public WorldObject[] spawnPoint = [];

    /// <summary>The arena for the spawned groups' battles.</summary>
    public WorldObject? battleComponentObject;
    public bool setBCPos;
    public bool setBCRot;
    public bool useNearestArena;

    /// <summary>Kept for stored scenes.</summary>
    public float arenaRange = 20;
    public BattleSystemType battleType;

    /// <summary>The following arrays are parallel to it.</summary>
    public BattleCombatant[] combatant = [new()];

    /// <summary>How many groups there are at most.</summary>
    public int[] quantity = [1];
    public bool[] randomRotation = [false];
    public bool[] setScale = [false];
    public Vector3[] scale = [Vector3.One];

    /// <summary>The whole battle group; else only its leader.</summary>
    public bool[] spawnAll = [false];
    public bool[] respawn = [false];

    /// <summary>Seconds of battle time.</summary>
    public float[] respawnTime = [60];
    public bool[] blockMoveAI = [false];
    public bool[] ownMoveAI = [false];
    [TarvEditorInfo(TarvDataType.MoveAI, noAutoAdd = true)] public int[] moveAIID = [0];
    public bool randomWaypointOrder;
    public WorldObject[] waypoints = [];

    public override void StartEvent(WorldObject? startingObject) => throw new NotImplementedException();

    /// <summary>Only where nothing was spawned yet.</summary>
    public void StartFromEvent() => throw new NotImplementedException();

    public BattleComponent GetBattleComponent(Vector3 position, Vector3 rotation) => throw new NotImplementedException();

    /// <summary>A group was beaten.</summary>
    public void CheckRespawn(int index, Group group) => throw new NotImplementedException();

    /// <summary>Writes those that are remembered into the scene's record.</summary>
    public void StoreSpawned() => throw new NotImplementedException();

    public bool IsBlockMoveAI(int index) => index >= 0 && index < blockMoveAI.Length && blockMoveAI[index];

    public bool OwnMoveAI(int index) => index >= 0 && index < ownMoveAI.Length && ownMoveAI[index];

    /// <summary>−1 for an index that there isn't.</summary>
    public int GetMoveAI(int index) => index >= 0 && index < moveAIID.Length ? moveAIID[index] : -1;
}

/// <summary>Keeps count of what one entry of a spawner has spawned.</summary>
public class SpawnerData : ISaveData
{
    private readonly List<Group> groups = [];

    /// <summary>Seconds of battle time until each replacement.</summary>
    private readonly List<float> respawn = [];

    /// <summary>Groups that were spawned and not beaten since.</summary>
    public int Quantity { get; private set; }

    public bool CanSpawn(int maxQuantity) => Quantity + respawn.Count < maxQuantity;

    public void UpdateSpawner(CombatantSpawner spawner, int spawnerIndex, bool respawn) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>Keeps spawned combatants out of its collider.</summary>
public class BlockCombatantSpawn : BaseColliderZone
{
    protected override void Join(SceneHandler scene) => scene.AddNoSpawn(this);
}
