using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Puts groups of enemies into the scene, and new ones for those that were beaten.</summary>
[MenuPath("Tarv Framework/Battles/Combatant Spawner")]
public class CombatantSpawner : BaseBattleComponent
{
    /// <summary>As long as its conditions don't hold, the spawner asks them again and again.</summary>
    public bool repeatCheckSpawn;

    /// <summary>Seconds until the conditions are asked again; 0 means 0.1.</summary>
    public float repeatCheckTime;

    /// <summary>Whether the spawner is there at all is drawn by lot when the scene starts.</summary>
    public bool useAppearingChance;

    /// <summary>How likely it is there, in percent unless the game's settings give chances another range.</summary>
    public float appearingChance = 100;

    /// <summary>When the lot is against it, it counts as fought for good and isn't drawn again.</summary>
    public bool appearingChanceFailSetID;

    /// <summary>The layers that are ground, on which combatants appear.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>One of the entries below appears, drawn by lot; otherwise all.</summary>
    public bool spawnRandom;

    /// <summary>Who comes in place of the beaten is drawn by lot as well.</summary>
    public bool respawnRandom;

    /// <summary>How X and Z of the places are rounded at which they appear; in flat games X and Y.</summary>
    public Rounding roundSpawnPosition;

    /// <summary>When the player enters the scene again, its combatants are where they were.</summary>
    public bool rememberCombatants;

    /// <summary>The spawner's name in saved games; without one its combatants aren't remembered.</summary>
    public string spawnerID = "";

    /// <summary>Objects at which they appear. Without any they appear anywhere within the spawner's collider.</summary>
    public WorldObject[] spawnPoint = [];

    /// <summary>The object with the arena in which one fights them.</summary>
    public WorldObject? battleComponentObject;

    /// <summary>The arena moves to where the fight begins.</summary>
    public bool setBCPos;

    /// <summary>The arena turns as the player looks.</summary>
    public bool setBCRot;

    /// <summary>Without an arena of its own the spawner takes the nearest one; otherwise it makes one.</summary>
    public bool useNearestArena;

    /// <summary>Does nothing, and is only kept for stored scenes.</summary>
    public float arenaRange = 20;
    public BattleSystemType battleType;

    /// <summary>Who appears. Each of the lists below has one entry for each of these.</summary>
    public BattleCombatant[] combatant = [new()];

    /// <summary>For each of the entries, how many of them there are at most.</summary>
    public int[] quantity = [1];

    /// <summary>For each of the entries, whether they look anywhere; otherwise as the spawner does.</summary>
    public bool[] randomRotation = [false];

    /// <summary>For each of the entries, whether its leader gets the size of <see cref="scale"/>.</summary>
    public bool[] setScale = [false];
    public Vector3[] scale = [Vector3.One];

    /// <summary>For each of the entries, whether the whole group appears; otherwise only its leader.</summary>
    public bool[] spawnAll = [false];

    /// <summary>For each of the entries, whether somebody new comes when they were beaten.</summary>
    public bool[] respawn = [false];

    /// <summary>For each of the entries, seconds of battle time until somebody new comes.</summary>
    public float[] respawnTime = [60];

    /// <summary>For each of the entries, whether they stand still because they get no move AI.</summary>
    public bool[] blockMoveAI = [false];

    /// <summary>For each of the entries, whether they move by <see cref="moveAIID"/>, not by their own move AI.</summary>
    public bool[] ownMoveAI = [false];
    [TarvEditorInfo(TarvDataType.MoveAI, noAutoAdd = true)] public int[] moveAIID = [0];
    public bool randomWaypointOrder;

    /// <summary>Places between which they walk.</summary>
    public WorldObject[] waypoints = [];

    /// <summary>For each entry; none before the start.</summary>
    private SpawnerData[] spawned = [];
    private ColliderBase? zone;
    private bool isReady;

    /// <summary>It was started, or has brought back whom it remembered.</summary>
    private bool isSpawned;

    /// <summary>It was never there.</summary>
    private bool isGone;

    #region Start and end

    protected override void WhenStarted() => MakeReady();

    private void MakeReady()
    {
        if (isReady)
            return;
        isReady = true;
        if (useAppearingChance && !Tarv.GameSettings.CheckRandom(appearingChance))
        {
            // Else the next visit would draw again.
            if (appearingChanceFailSetID)
                SetSceneID(finished: true);
            Vanish();
            return;
        }
        zone = WorldObject.Get<Collider>().Alive() ?? (ColliderBase?)WorldObject.Get<Collider2D>();
        FitArrays();
        if (CheckAutoDestroy())
            return;
        if (IsSceneIDSet())
            Vanish();
        else if (!Restore())
            AutoStart();
    }

    private void Vanish()
    {
        isGone = true;
        HaldenWrapper.Destroy(WorldObject);
    }

    /// <summary>Entries may have been added since the arrays beside them were filled.</summary>
    private void FitArrays()
    {
        Fit(ref quantity);
        Fit(ref randomRotation);
        Fit(ref setScale);
        Fit(ref scale);
        Fit(ref spawnAll);
        Fit(ref respawn);
        Fit(ref respawnTime);
        Fit(ref blockMoveAI);
        Fit(ref ownMoveAI);
        Fit(ref moveAIID);

        void Fit<T>(ref T[] values)
        {
            if (values.Length != combatant.Length)
                values = ArrayHelper.Copy(combatant.Length, values);
        }
    }

    protected override void AutoStart() => AutoStart(repeatCheckSpawn, repeatCheckTime);

    private bool Remembers => rememberCombatants && spawnerID != "";

    /// <summary>Brings back whom the scene remembers, where they were.</summary>
    private bool Restore()
    {
        spawned = new SpawnerData[combatant.Length];
        for (var i = 0; i < spawned.Length; i++)
            (spawned[i] = new()).UpdateSpawner(this, i, respawn[i]);
        // What was remembered of other entries is of no use.
        if (!Remembers || Tarv.Game.Scene.GetSpawnerData(sceneName, spawnerID)?.GetFileArray("spawned") is not { } stored
            || stored.Length != spawned.Length)
            return false;
        isSpawned = true;
        for (var i = 0; i < spawned.Length; i++)
            spawned[i].LoadGame(stored[i]);
        return true;
    }

    /// <summary>Writes those that are remembered into the scene's record.</summary>
    public void StoreSpawned()
    {
        if (!Remembers || !isSpawned || isGone)
            return;
        var data = new DataObject();
        data.Set("spawned", Array.ConvertAll(spawned, static entry => entry.SaveGame()));
        Tarv.Game.Scene.SetSpawnerData(sceneName, spawnerID, data);
    }

    protected override void WhenDestroyed()
    {
        // A game that is being loaded brings its own record.
        if (Tarv.Instantiated && !Tarv.SaveGame.IsLoading)
            StoreSpawned();
    }

    #endregion

    #region Spawning

    public override void StartEvent(WorldObject? startingObject)
    {
        StopAutoDestroy();
        // An event can start it before its own first frame.
        MakeReady();
        if (spawned.Length == 0)
            return;
        isSpawned = true;
        var drawn = Chance.Int(0, spawned.Length);
        StartRoutine(spawnRandom ? Fill(drawn, drawn + 1) : Fill(0, spawned.Length));
    }

    /// <summary>Only where nothing was spawned yet.</summary>
    public void StartFromEvent()
    {
        if (!isSpawned)
            StartEvent(null);
    }

    /// <summary>Each of these entries up to its number of groups.</summary>
    private IEnumerator<Wait> Fill(int first, int end)
    {
        var failures = 0;
        for (var i = first; i < end; i++)
            while (spawned[i].CanSpawn(quantity[i]))
                if (!TrySpawn(i) && ++failures > MostFailures)
                {
                    failures = 0;
                    yield return Wait.Frame;
                }
    }

    /// <summary>One group for one that was beaten.</summary>
    private IEnumerator<Wait> Replace(int index)
    {
        for (var failures = 0; !TrySpawn(index);)
            if (++failures > MostFailures)
            {
                failures = 0;
                yield return Wait.Frame;
            }
    }

    /// <summary>In a frame, before the next one goes on.</summary>
    private const int MostFailures = 10;

    private bool TrySpawn(int index) => !zone.IsAlive() ? Spawn(index, GetPoint())
        : FindPlace(zone.Bounds) is { } place && !Tarv.Game.Scene.WithinNoSpawn(place) && Spawn(index, place);

    private Vector3? FindPlace(Box zone)
    {
        var (middle, half) = (zone.Center, zone.Size / 2);
        var x = Draw(middle.X, half.X);
        return Ground.NothingFalls ? new(x, Draw(middle.Y, half.Y), middle.Z)
            : Ground.Below(new(x, zone.Max.Y - 0.1f, Draw(middle.Z, half.Z)), zone.Size.Y, layerMask);
    }

    private float Draw(float middle, float reach) => ValueHelper.GetRounded(middle + Chance.Float(-reach, reach), roundSpawnPosition);

    private Vector3 GetPoint()
    {
        var points = Array.FindAll(spawnPoint, static point => point.IsAlive());
        return points.Length == 0 ? Transform.Position : points[Chance.Int(0, points.Length)].Transform.Position;
    }

    private bool Spawn(int index, Vector3 position)
    {
        if (combatant[index].GetGroup(this, index, respawn[index]) is not { Leader: { } leader } group)
            return false;
        spawned[index].Add(group);
        group.BattleType = battleType;
        leader.Spawn(position, setRotation: true, GetHeading(index), setScale[index], scale[index]);
        if (spawnAll[index])
            group.SpawnGroup(onlyBattle: true, onlyNonCreated: true);
        Instruct(group);
        return true;
    }

    private Heading GetHeading(int index)
    {
        var own = Heading.Of(Transform);
        if (!randomRotation[index])
            return own;
        var angle = Chance.Float(0, 360);
        // About y as about z he turns clockwise for who looks from above.
        return own.Z == null ? angle : own with { Z = -angle };
    }

    internal void Instruct(Group group)
    {
        foreach (var member in group.GetBattle())
        {
            member.RememberPosition |= rememberCombatants;
            if (waypoints.Length > 0)
                member.MoveAI.Alive()?.SetWaypoints(waypoints, randomWaypointOrder);
        }
    }

    #endregion

    /// <summary>Counts the time until others take the place of those that were beaten.</summary>
    protected override void EveryFrame()
    {
        Register();
        for (var i = 0; i < spawned.Length; i++)
            for (var due = spawned[i].CountDown(Tarv.Game.DeltaBattleTime); due > 0; due--)
                StartRoutine(Replace(spawnRandom && respawnRandom ? Chance.Int(0, spawned.Length) : i));
    }

    /// <summary>A group was beaten.</summary>
    public void CheckRespawn(int index, Group group)
    {
        if (DefinitionList.Has(spawned, index) && !IsSceneIDSet() && CheckConditions())
            spawned[index].Remove(group, respawn[index] ? respawnTime[index] : null);
    }

    /// <summary>The arena for a battle of its groups, which then counts as the spawner's own.</summary>
    /// <param name="rotation">Degrees.</param>
    public BattleComponent GetBattleComponent(Vector3 position, Vector3 rotation)
    {
        var arena = BattleComponent.Find(battleComponentObject, setBCPos, setBCRot, useNearestArena, position, rotation, "_Battle", out _);
        (arena.battleType, arena.useSceneID, arena.sceneID) = (battleType, useSceneID, RememberedID);
        return arena;
    }

    public bool IsBlockMoveAI(int index) => index >= 0 && index < blockMoveAI.Length && blockMoveAI[index];

    public bool OwnMoveAI(int index) => index >= 0 && index < ownMoveAI.Length && ownMoveAI[index];

    /// <summary>−1 for an index that there isn't.</summary>
    public int GetMoveAI(int index) => index >= 0 && index < moveAIID.Length ? moveAIID[index] : -1;
}

/// <summary>Keeps spawned combatants out of its collider.</summary>
[MenuPath("Tarv Framework/Battles/Block Combatant Spawn")]
public class BlockCombatantSpawn : BaseColliderZone
{
    protected override void Join(SceneHandler scene) => scene.AddNoSpawn(this);
}
