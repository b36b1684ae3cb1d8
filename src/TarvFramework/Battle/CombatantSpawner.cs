using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Spawns groups of enemies in the scene, and can replace those that were beaten.</summary>
[MenuPath("Tarv Framework/Battles/Combatant Spawner")]
public class CombatantSpawner : BaseBattleComponent
{
    /// <summary>Whether the spawner checks its conditions again and again until they are met.</summary>
    public bool repeatCheckSpawn;

    /// <summary>Time between two checks of the conditions, in seconds; 0 means 0.1.</summary>
    public float repeatCheckTime;

    /// <summary>Whether chance decides if the spawner exists. The decision is made when the scene starts.</summary>
    public bool useAppearingChance;

    /// <summary>
    /// The chance that the spawner exists, in percent. The game settings can define another range for chances. Used
    /// only if <see cref="useAppearingChance"/> is true.
    /// </summary>
    public float appearingChance = 100;

    /// <summary>
    /// Whether the spawner is gone for good if chance has decided against it. Otherwise chance decides again at the next visit to
    /// the scene. Used only if <see cref="SceneID.useSceneID"/> is true.
    /// </summary>
    public bool appearingChanceFailSetID;

    /// <summary>The layers that count as ground, where combatants can appear.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>Whether only one entry of <see cref="combatant"/> appears, chosen at random. Otherwise all entries appear.</summary>
    public bool spawnRandom;

    /// <summary>
    /// Whether a beaten group is replaced by a random entry of <see cref="combatant"/>. Otherwise the same entry appears
    /// again. Used only if <see cref="spawnRandom"/> is true.
    /// </summary>
    public bool respawnRandom;

    /// <summary>How random positions in the spawner's zone are rounded. Affects X and Z, or X and Y in 2D games.</summary>
    public Rounding roundSpawnPosition;

    /// <summary>
    /// Whether the spawner's combatants are still in the same places when the player comes back to the
    /// scene. They are there even if the spawner's conditions are no longer met, unless <see cref="BaseConditionComponent.autoDestroy"/> is
    /// true. Used only with a <see cref="spawnerID"/>.
    /// </summary>
    public bool rememberCombatants;

    /// <summary>The spawner's name in saved games. Without a name its combatants aren't remembered.</summary>
    public string spawnerID = "";

    /// <summary>
    /// Objects at which combatants appear if the spawner has no collider. With a collider, they appear anywhere inside the
    /// collider. With neither, they appear at the spawner itself.
    /// </summary>
    public WorldObject[] spawnPoint = [];

    /// <summary>The object with the arena for battles against these combatants.</summary>
    public WorldObject? battleComponentObject;

    /// <summary>
    /// Whether the arena of <see cref="battleComponentObject"/> is moved to the place where the battle
    /// begins. New arenas are always created there.
    /// </summary>
    public bool setBCPos;

    /// <summary>
    /// Whether the arena of <see cref="battleComponentObject"/> is turned in the direction in which the
    /// player looks. New arenas always face that way.
    /// </summary>
    public bool setBCRot;

    /// <summary>Whether to use the nearest arena, instead of a new one, if <see cref="battleComponentObject"/> has none.</summary>
    public bool useNearestArena;

    /// <summary>Has no effect, but stored scenes contain it.</summary>
    public float arenaRange = 20;

    /// <summary>The battle system for fights against the spawned groups. Only groups with "RealTime" take part in real-time areas.</summary>
    public BattleSystemType battleType;

    /// <summary>
    /// The combatants that appear. Other lists, such as <see cref="quantity"/> and
    /// <see cref="respawn"/>, have one value for each entry of this list.
    /// </summary>
    public BattleCombatant[] combatant = [new()];

    /// <summary>How many groups there can be at once, for each entry of <see cref="combatant"/>.</summary>
    public int[] quantity = [1];

    /// <summary>
    /// Whether combatants look in a random direction, for each entry of <see cref="combatant"/>.
    /// Otherwise they look in the spawner's direction.
    /// </summary>
    public bool[] randomRotation = [false];

    /// <summary>
    /// Whether the leader of a spawned group gets the size in <see cref="scale"/>. There is one
    /// value for each entry of <see cref="combatant"/>.
    /// </summary>
    public bool[] setScale = [false];
    public Vector3[] scale = [Vector3.One];

    /// <summary>
    /// Whether the whole group appears, for each entry of <see cref="combatant"/>. Otherwise only the group's leader appears.
    /// </summary>
    public bool[] spawnAll = [false];

    /// <summary>Whether a new group replaces a beaten one, for each entry of <see cref="combatant"/>.</summary>
    public bool[] respawn = [false];

    /// <summary>Time until a beaten group is replaced, in seconds of battle time, for each entry of <see cref="combatant"/>.</summary>
    public float[] respawnTime = [60];

    /// <summary>
    /// Whether the combatants' own move AI is switched off, so that they stand still. There is one value for each entry of
    /// <see cref="combatant"/>. It has no effect if <see cref="ownMoveAI"/> is true for this entry.
    /// </summary>
    public bool[] blockMoveAI = [false];

    /// <summary>
    /// For each entry of <see cref="combatant"/>: whether its combatants use the move AI in <see cref="moveAIID"/>, instead of their own.
    /// </summary>
    public bool[] ownMoveAI = [false];
    [TarvEditorInfo(TarvDataType.MoveAI, noAutoAdd = true)] public int[] moveAIID = [0];
    public bool randomWaypointOrder;

    /// <summary>The places between which the combatants walk.</summary>
    public WorldObject[] waypoints = [];

    /// <summary>The groups that each entry of <see cref="combatant"/> has spawned; empty until the spawner is ready.</summary>
    private SpawnerData[] spawned = [];
    private ColliderBase? zone;
    private bool isReady;

    /// <summary>
    /// Whether the spawner has begun to spawn its combatants, or has restored those that it remembered from the player's last visit.
    /// </summary>
    private bool isSpawned;

    /// <summary>Whether the spawner has removed itself at the start, without spawning anybody.</summary>
    private bool isGone;

    /// <summary>Whether the spawner creates new combatants at the player's next visit, although it remembers them otherwise.</summary>
    private bool beginsAgain;

    #region Starting and being destroyed

    protected override void WhenStarted() => MakeReady();

    private void MakeReady()
    {
        if (isReady)
            return;
        isReady = true;
        if (useAppearingChance && !Tarv.GameSettings.CheckRandom(appearingChance))
        {
            // A spawner that is marked as finished doesn't appear again. Without this mark, chance
            // decides again at the player's next visit.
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

    /// <summary>
    /// Adjusts the length of all arrays that need one value for each entry of
    /// <see cref="combatant"/>. Entries may have been added or removed.
    /// </summary>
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

    /// <param name="inSavedGame">Whether the combatants are to be stored in a saved game, and not only
    /// until the player returns to the scene.</param>
    internal bool Stores(bool inSavedGame) => Remembers && (!inSavedGame || SceneHandler.SavesCombatants(sceneName));

    /// <summary>
    /// Restores the combatants that were stored at the player's last visit, at their old places. Returns false if there is
    /// nothing to restore.
    /// </summary>
    private bool Restore()
    {
        spawned = new SpawnerData[combatant.Length];
        for (var i = 0; i < spawned.Length; i++)
            (spawned[i] = new()).UpdateSpawner(this, i, respawn[i]);
        // Stored combatants are ignored if the spawner has another number of entries now, since they might belong to other entries. They
        // are also ignored while another game is being loaded, since they already belong to that game.
        if (!Remembers || Tarv.Game.IsInOldScene || Tarv.Game.Scene.GetSpawnerData(sceneName, spawnerID)?.GetFileArray("spawned") is not { } stored
            || stored.Length != spawned.Length)
            return false;
        isSpawned = true;
        for (var i = 0; i < spawned.Length; i++)
            spawned[i].LoadGame(stored[i]);
        return true;
    }

    /// <summary>Stores the combatants for the next visit to this scene, if the spawner is set to remember them.</summary>
    public void StoreSpawned()
    {
        if (!Remembers || !isSpawned || isGone || beginsAgain)
            return;
        var data = new DataObject();
        data.Set("spawned", Array.ConvertAll(spawned, static entry => entry.SaveGame()));
        Tarv.Game.Scene.SetSpawnerData(sceneName, spawnerID, data);
    }

    /// <summary>
    /// Called when the game forgets the combatants of a scene. If the spawner has already lost somebody, it creates new ones at the player's next
    /// visit. Otherwise it goes on remembering, since an enemy who is beaten only after this, such as a boss, mustn't return.
    /// </summary>
    /// <param name="scene">The name of the scene; empty for all scenes.</param>
    internal void ForgetFallen(string scene) =>
        beginsAgain |= (scene == "" || scene == sceneName) && Array.Exists(spawned, static entry => entry.HasLosses);

    protected override void WhenDestroyed()
    {
        // While a game is loading, the stored combatants come from the saved game and mustn't be overwritten. The combatants of a game that has
        // ended mustn't appear in the next one.
        if (Tarv.Instantiated && !Tarv.SaveGame.IsLoading && !Tarv.Game.IsInOldScene)
            StoreSpawned();
    }

    #endregion

    #region Spawning

    public override void StartEvent(WorldObject? startingObject)
    {
        StopAutoDestroy();
        // An event can start the spawner so early that it isn't ready yet.
        MakeReady();
        if (spawned.Length == 0)
            return;
        isSpawned = true;
        var drawn = Chance.Int(0, spawned.Length);
        Tarv.StartRoutine(spawnRandom ? Fill(drawn, drawn + 1) : Fill(0, spawned.Length));
    }

    protected override bool IsBlocked => isReady && !spawned.Where((entry, i) => entry.CanSpawn(quantity[i])).Any();

    /// <summary>Starts the spawner, unless it has spawned something already.</summary>
    public void StartFromEvent()
    {
        if (!isSpawned)
            StartEvent(null);
    }

    /// <summary>
    /// Spawns groups for the entries of <see cref="combatant"/> from <paramref name="first"/> to just before
    /// <paramref name="end"/>, until each entry has as many groups as <see cref="quantity"/> allows.
    /// </summary>
    private IEnumerator<Wait> Fill(int first, int end)
    {
        var failures = 0;
        for (var i = first; i < end; i++)
            while (spawned[i].CanSpawn(quantity[i]))
                if (ChoosePlace() is { } place)
                {
                    // If the project doesn't have this group, it can't be spawned at another place either.
                    if (!Spawn(i, place))
                        break;
                }
                else if (++failures > MostFailures)
                {
                    failures = 0;
                    yield return Wait.Frame;
                    if (!this.IsAlive())
                        yield break;
                }
    }

    /// <summary>Spawns one group in place of a beaten one. If there is no place for it, tries again in the next frames.</summary>
    private IEnumerator<Wait> Replace(int index)
    {
        Vector3? place;
        for (var failures = 0; (place = ChoosePlace()) == null;)
            if (++failures > MostFailures)
            {
                failures = 0;
                yield return Wait.Frame;
                if (!this.IsAlive())
                    yield break;
            }
        Spawn(index, place.Value);
    }

    /// <summary>
    /// How many attempts to find a place can fail in one frame. After more failures, the spawner continues in the next frame.
    /// </summary>
    private const int MostFailures = 10;

    /// <summary>Returns a place for a new group. Returns null if this attempt has found none, or if the spawner's object is inactive.</summary>
    private Vector3? ChoosePlace()
    {
        if (!WorldObject.ActiveInHierarchy)
            return null;
        if (!zone.IsAlive())
            return GetPoint();
        return FindPlace(zone.Bounds) is { } place && !Tarv.Game.Scene.WithinNoSpawn(place) ? place : null;
    }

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

    /// <summary>Spawns a group. Returns false if the project doesn't have it.</summary>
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
        // 2D games turn combatants about Z, where positive angles turn anticlockwise. The minus
        // makes them turn clockwise, as in 3D games.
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

    /// <summary>Counts down the time until beaten groups are replaced.</summary>
    protected override void EveryFrame()
    {
        Register();
        for (var i = 0; i < spawned.Length; i++)
            for (var due = spawned[i].CountDown(Tarv.Game.DeltaBattleTime); due > 0; due--)
                Tarv.StartRoutine(Replace(spawnRandom && respawnRandom ? Chance.Int(0, spawned.Length) : i));
    }

    /// <summary>Called when a group was beaten. Prepares its replacement if the settings and conditions allow one.</summary>
    public void CheckRespawn(int index, Group group)
    {
        if (DefinitionList.Has(spawned, index) && !IsSceneIDSet() && CheckConditions())
            spawned[index].Remove(group, respawn[index] ? respawnTime[index] : null);
    }

    /// <summary>
    /// Returns the arena for a battle against the spawner's groups. The arena has the spawner's scene ID, so that a
    /// finished battle marks the spawner as finished too.
    /// </summary>
    /// <param name="rotation">Euler angles in degrees.</param>
    public BattleComponent GetBattleComponent(Vector3 position, Vector3 rotation)
    {
        var arena = BattleComponent.Find(battleComponentObject, setBCPos, setBCRot, useNearestArena, position, rotation, "_Battle", out _);
        (arena.battleType, arena.useSceneID, arena.sceneID) = (battleType, useSceneID, RememberedID);
        return arena;
    }

    public bool IsBlockMoveAI(int index) => index >= 0 && index < blockMoveAI.Length && blockMoveAI[index];

    public bool OwnMoveAI(int index) => index >= 0 && index < ownMoveAI.Length && ownMoveAI[index];

    /// <summary>Returns the index of the move AI for an entry of <see cref="combatant"/>; −1 if there is no such entry.</summary>
    public int GetMoveAI(int index) => index >= 0 && index < moveAIID.Length ? moveAIID[index] : -1;
}

/// <summary>
/// Attached to an object with a collider: combatant spawners choose no random positions inside this collider. Spawn points
/// inside it still work. Starts before the spawners, which choose positions as soon as they start.
/// </summary>
[Order(-1)]
[MenuPath("Tarv Framework/Battles/Block Combatant Spawn")]
public class BlockCombatantSpawn : BaseColliderZone
{
    protected override void Join(SceneHandler scene) => scene.AddNoSpawn(this);
}
