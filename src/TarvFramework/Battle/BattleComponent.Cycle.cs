using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The course of a battle: a start event, the fight, an end event, and back to the field.
public partial class BattleComponent
{
    private readonly ArenaSpots playerSpots = new("_PlayerSpot");
    private readonly ArenaSpots allySpots = new("_AllySpot");
    private readonly ArenaSpots enemySpots = new("_EnemySpot");

    private enum Stage { Idle, StartEvent, Battle, EndEvent }

    private Stage stage;

    /// <summary>The battle's start or end event while it is running; otherwise null.</summary>
    private BaseEvent? running;

    /// <summary>How the last battle in this arena ended; <see cref="BattleOutcome.None"/> before the first one and during a battle.</summary>
    public BattleOutcome Outcome { get; private set; }

    /// <summary>Whether the player's group had already fallen when the fight began.</summary>
    private bool hadFallen;

    /// <summary>Everything that has to be notified when this battle is over, usually the event that has started it.</summary>
    private readonly List<Waiting> waiting = [];

    /// <param name="LoweredBlock">Whether the starter is an event that blocks the player's controls,
    /// and has unblocked them for the battle.</param>
    private record struct Waiting(IEventStarter? Starter, bool LoweredBlock);

    /// <summary>
    /// The groups that fight here instead of the arena's own combatants. Once they are set, they also fight in all later
    /// battles in this arena. Null for the arena's own combatants.
    /// </summary>
    private List<Group>? startGroup;

    /// <summary>Combatants who join the next battle here, besides the groups that fight in it.</summary>
    private readonly List<Combatant> joined = [];

    /// <summary>
    /// The spawners of the additional combatants who joined this battle. They are stored when the battle starts, since a
    /// combatant may belong to another group when it ends.
    /// </summary>
    private readonly List<CombatantSpawner> spawners = [];
    private (Transform? Parent, Vector3 Position, Quaternion Rotation, float FieldOfView)? camera;

    /// <summary>The combatants who were already registered before the latest battle was to begin.</summary>
    private List<Combatant> present = [];

    /// <summary>Whether the arena survives scene changes.</summary>
    private bool isKept;

    /// <summary>
    /// Whether a new scene has been loaded since <see cref="isKept"/> was set. The arena is then destroyed after the battle.
    /// </summary>
    private bool isInNewScene;

    public WorldObject? StarterObject => WorldObject;

    /// <summary>The rules by which nearby combatants join the battle; null if nobody joins.</summary>
    internal AutoJoinBattle? AutoJoin => useDefaultAutoJoin ? Tarv.BattleSettings.autoJoin : autoJoin;

    protected override void WhenStarted()
    {
        if (useAppearingChance && !Tarv.GameSettings.CheckRandom(appearingChance))
        {
            // Marks the battle as finished. Otherwise it would get another chance to appear at the player's next visit.
            if (appearingChanceFailSetID)
                SetSceneID(finished: true);
            HaldenWrapper.Destroy(WorldObject);
        }
        else if (IsSceneIDSet())
            HaldenWrapper.Destroy(WorldObject);
        else
            base.WhenStarted();
    }

    protected override void EveryFrame()
    {
        if (Tarv.Game.Paused)
            return;
        if (stage == Stage.Idle)
            base.EveryFrame();
        else if (running is { Executing: true })
            running.Tick(Tarv.Game.DeltaTime);
    }

    /// <summary>Ends a running battle if its arena is destroyed. Otherwise the controls would stay blocked, and events would wait forever.</summary>
    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        if (stage == Stage.Idle || !Tarv.Instantiated)
            return;
        stage = Stage.Idle;
        running?.BreakOff();
        running = null;
        if (Tarv.Battle.BattleArena == this)
            Tarv.Battle.ClearBattle();
        if (Tarv.Control.ChangingScene)
        {
            TellInNextScene();
            return;
        }
        RemoveAbsent();
        var following = FollowingEvents();
        TellStarters();
        Tarv.Battle.ResumeArea(following);
    }

    #region Starting the battle

    public override void StartEvent(WorldObject? startingObject)
    {
        if (!IsBlocked && !IsSceneIDSet())
            Begin();
        else if (stage == Stage.Idle)
            TellStarters();
    }

    protected override bool IsBlocked => stage != Stage.Idle || Tarv.Control is { CanInteract: false } or { InBattle: true } or { ChangingScene: true };

    /// <summary>Starts the battle, even if it is marked as finished or the player can't interact at the moment.</summary>
    /// <param name="starter">Notified when the battle is over, or immediately if there are no enemies.</param>
    public void StartEvent(IEventStarter? starter)
    {
        waiting.Add(new(starter, LoweredBlock: false));
        Begin();
    }

    public void StartGroup(Group group, IEventStarter? starter) => StartGroups([group], starter);

    public void StartGroups(List<Group> groups, IEventStarter? starter)
    {
        // There is already a battle in this arena. Notifies the starter immediately, or it would wait for the end of the wrong battle.
        if (stage != Stage.Idle)
        {
            starter.Alive()?.EventEnded();
            return;
        }
        startGroup = groups;
        waiting.Add(new(starter, LoweredBlock: false));
        StartEvent(Tarv.Game.GetPlayer());
    }

    public void JoinOnStart(Combatant combatant)
    {
        if (!joined.Contains(combatant))
            joined.Add(combatant);
    }

    public void JoinOnStart(List<Combatant> combatants)
    {
        foreach (var combatant in combatants)
            JoinOnStart(combatant);
    }

    private void Begin()
    {
        StopAutoDestroy();
        running = null;
        stage = Stage.StartEvent;
        playerSpots.Clear();
        allySpots.Clear();
        enemySpots.Clear();
        var battle = Tarv.Battle;
        // Events that wait for the end of the interrupted battle now have to wait for the end of the new
        // one. ClearBattle would notify them too early.
        if (battle.BattleArena.Alive() is { stage: Stage.Battle } interrupted)
            interrupted.HandOn(this);
        battle.ClearBattle();
        battle.SetBattleArena(this);
        present = Tarv.Game.Combatants.GetAll();
        JoinAll(battle);
        if (!HasEnemy())
        {
            if (waiting.Exists(static one => one.Starter is BaseEvent))
                EngineLog.Warning($"\"{Name}\": there is nobody to fight, so the event that has called this battle continues without it.");
            stage = Stage.Idle;
            battle.ClearBattle();
            RemoveAbsent();
            TellStarters();
            battle.ResumeArea([]);
            return;
        }
        battle.NameEnemies();
        Outcome = BattleOutcome.None;
        battle.SetType(battleType);
        RememberCamera();
        Tarv.Control.SetInBattle(1);
        battle.DoBattleBlock(1);
        LowerEventBlocks();
        Run(new BattleStartEvent(), useDefaultStart ? Tarv.BattleSystem.GetStartEvent(battleType) : startEventAsset);
    }

    /// <summary>
    /// Called when an event has begun another battle during this one. Events that wait for this battle now wait for the new one.
    /// </summary>
    private void HandOn(BattleComponent next)
    {
        var following = FollowingEvents();
        next.waiting.AddRange(waiting);
        waiting.Clear();
        stage = Stage.Idle;
        LeaveNewScene(following);
    }

    private void LowerEventBlocks()
    {
        for (var i = 0; i < waiting.Count; i++)
            if (waiting[i] is { Starter: GameEvent { blockingEvent: true }, LoweredBlock: false })
            {
                waiting[i] = waiting[i] with { LoweredBlock = true };
                Tarv.Control.SetEventBlock(-1);
            }
    }

    private void JoinAll(Battle battle)
    {
        battle.Join(Tarv.Game.ActiveGroup.GetBattle());
        if (startGroup is { Count: > 0 })
            foreach (var group in startGroup)
                battle.Join(group.GetBattle());
        else if (allGroups)
            foreach (var entry in combatant)
                JoinEntry(battle, entry);
        else if (combatant.Length > 0)
            JoinEntry(battle, combatant[Chance.Int(0, combatant.Length)]);
        AutoJoin?.GetCombatants(joined, WorldObject.Transform.Position);
        battle.Join(joined);
        spawners.Clear();
        foreach (var combatant in joined)
            if (combatant.Group.Spawner.Alive() is { } spawner)
                spawners.Add(spawner);
        joined.Clear();
    }

    private void JoinEntry(Battle battle, BattleCombatant entry)
    {
        if (entry.GetGroup() is not { } group)
            return;
        group.BattleType = battleType;
        battle.Join(group.GetBattle());
    }

    /// <summary>
    /// Unregisters the combatants who were registered only for a battle that doesn't take place, for example friends who were met at
    /// random. They have no body, so nothing else would remove them before the next scene.
    /// </summary>
    private void RemoveAbsent()
    {
        foreach (var combatant in Tarv.Game.Combatants.GetAll())
            if (!combatant.SpawnedObject.IsAlive() && !combatant.Battle.InBattle && !present.Contains(combatant))
                Tarv.Game.Combatants.Remove(combatant);
    }

    private static bool HasEnemy() => Tarv.Game.Combatants.Get(
        Tarv.Game.ActiveGroup.Leader, addPlayerGroup: false, isEnemy: Consider.Yes, isDead: Consider.No, inBattle: Consider.Yes).Count > 0;

    private void RememberCamera()
    {
        camera = null;
        if (Camera.Main is { } main)
            camera = (main.Transform.Parent, main.Transform.Position, main.Transform.Rotation, main.FieldOfView);
    }

    /// <summary>
    /// Starts the event with the steps of the asset. Without an asset, the event has no steps and ends before this method returns.
    /// </summary>
    private void Run(BaseEvent next, TarvEventAsset? asset)
    {
        if (asset.IsAlive())
            asset.Lend(next);
        running = next;
        next.StartEvent(this, Tarv.Game.GetPlayer());
    }

    #endregion

    /// <summary>Stores how the fight has ended, and starts the next stage. Called by <see cref="Battle"/> when the fight is over.</summary>
    public void BattleFinished(BattleOutcome outcome)
    {
        Outcome = outcome;
        EventEnded();
    }

    /// <summary>Called when the start event, the fight or the end event is over. Starts the next stage of the battle.</summary>
    public void EventEnded()
    {
        running = null;
        switch (stage)
        {
            case Stage.StartEvent: StartFight(); break;
            case Stage.Battle: EndFight(); break;
            case Stage.EndEvent: ReturnToField(); break;
        }
    }

    private void StartFight()
    {
        // If the start event has begun another battle or left the scene, this arena's battle doesn't take place.
        if (Tarv.Battle.BattleArena != this)
        {
            stage = Stage.Idle;
            RemoveAbsent();
            GiveUp();
            return;
        }
        stage = Stage.Battle;
        Tarv.Game.Combatants.SpawnBattle();
        if (setLooks)
            Tarv.Battle.SetLooks(null);
        try
        {
            Tarv.Battle.StartBattle(canEscape);
            hadFallen = Tarv.Game.HasFallen;
            // Usually, each action leads to this check. But if none of the player's combatants can fight, there may never be an action.
            Tarv.Battle.CheckBattleEnd();
        }
        catch
        {
            // StartBattle throws if a fighter isn't ready. The battle is given up, so that the player can continue in the field.
            ReturnToField();
            throw;
        }
    }

    private void EndFight()
    {
        stage = Stage.EndEvent;
        // The end event can check the variables and whether the battle is finished, so both are set before it starts.
        SetVariables();
        SetSceneID(finished: true);
        var end = new BattleEndEvent();
        if (camera is { } before)
            end.SetInitialCameraPosition(before.Parent.Alive(), before.Position, before.Rotation, before.FieldOfView);
        Run(end, GetEndEvent());
    }

    private TarvBattleEndEvent? GetEndEvent()
    {
        var system = Tarv.BattleSystem;
        return Outcome switch
        {
            BattleOutcome.Victory => useDefaultEnd ? system.GetVictoryEvent(battleType) : victoryEventAsset,
            BattleOutcome.Escape => useDefaultEnd ? system.GetEscapeEvent(battleType) : escapeEventAsset,
            BattleOutcome.Defeat => useDefaultEnd ? system.GetDefeatEvent(battleType) : defeatEventAsset,
            BattleOutcome.LeaveArena => useDefaultEnd ? system.GetLeaveArenaEvent(battleType) : leaveArenaEventAsset,
            _ => null,
        };
    }

    private void ReturnToField()
    {
        stage = Stage.Idle;
        var battle = Tarv.Battle;
        // Another battle can have begun during the end event. It goes on.
        var isReplaced = battle.BattleArena.IsAlive() && battle.BattleArena != this;
        if (!isReplaced)
        {
            battle.ClearObjectsAndAnimations();
            Tarv.Game.Combatants.EndBattle();
            battle.DoBattleBlock(-1);
            battle.DoMoveAIBlock(-1);
            Tarv.Control.SetInBattle(-1);
            battle.ClearBattle();
        }
        var following = FollowingEvents();
        // An event that goes on for ever, for example with one wave of enemies after the other, would never let the game end.
        if (Outcome == BattleOutcome.Defeat && !waiting.Exists(one => one.Starter is BaseEvent waits && waits.LosesOnAndOn(hadFallen)))
            Tarv.StartRoutine(JudgeDefeat(following));
        // Poison, for example, can kill the player in spite of the victory. This is checked before the waiting events continue.
        else if (Tarv.Game.HasFallen && !isReplaced)
            Tarv.Game.CheckGameOver();
        TellStarters();
        if (Outcome != BattleOutcome.Defeat)
            battle.ResumeArea(following);
        // One of the events may have begun the next battle here.
        if (stage != Stage.Idle)
            return;
        if (!LeaveNewScene(following) && repeatDestroy)
            CheckAutoDestroy();
    }

    /// <summary>
    /// Destroys the arena after the battle if it has come along from another scene, or would come along to the next game. Otherwise
    /// gives it back to its scene, and returns false.
    /// </summary>
    /// <param name="following">The events that continue after the battle.</param>
    private bool LeaveNewScene(List<BaseEvent> following)
    {
        if (!isKept)
            return false;
        var hasEvent = following.Exists(one => one.StarterObject == WorldObject);
        if (!isInNewScene && !Tarv.Game.IsInOldScene)
        {
            // An event on the same object does this itself when it ends. Until then, it can go on in another scene.
            if (!hasEvent)
                WorldObject.GiveBackToScene();
            isKept = false;
            return false;
        }
        if (hasEvent || HasBattleInChild)
            Tarv.StartRoutine(DestroyAfterEvent());
        else
            HaldenWrapper.Destroy(WorldObject);
        return true;
    }

    /// <summary>
    /// Whether a battle is taking place in an arena that is a child of this one, for example because the event that follows has begun it.
    /// </summary>
    private bool HasBattleInChild => WorldObject.AllInChildren<BattleComponent>().Exists(one => one != this && one.stage != Stage.Idle);

    /// <summary>
    /// Destroys the arena when the interaction that has led to the battle, and is on the same object, has ended. Also waits for battles in
    /// the arena's children, which are destroyed together with it.
    /// </summary>
    private IEnumerator<Wait> DestroyAfterEvent()
    {
        while (this.IsAlive() && (HasBattleInChild || WorldObject.AllInChildren<BaseInteraction>().Exists(static one => one.EventStarted)))
            yield return Wait.Frame;
        if (this.IsAlive() && stage == Stage.Idle)
            HaldenWrapper.Destroy(WorldObject);
    }

    /// <summary>
    /// Returns the events that continue after the battle. If another event has called one of them, returns the caller, which ends last.
    /// </summary>
    private List<BaseEvent> FollowingEvents() => [.. waiting.Select(static one => one.Starter).OfType<BaseEvent>().Select(static one => one.Outermost)];

    /// <summary>
    /// Called after a defeat. Waits until the events that continue after the battle have ended, since they can
    /// revive the player. If none of them did, the game is over.
    /// </summary>
    private static IEnumerator<Wait> JudgeDefeat(List<BaseEvent> following)
    {
        var game = Tarv.GameNumber;
        do
            yield return Wait.Frame;
        while (Tarv.Control.InBattle || following.Exists(static one => one.Executing));
        if (game != Tarv.GameNumber)
            yield break;
        if (Tarv.Game.HasFallen)
            Tarv.Game.CheckGameOver();
        Tarv.Battle.ResumeArea([]);
    }

    /// <summary>
    /// Called when the battle has been cleared. If the fight was still running, notifies the events that wait for its end. If the whole
    /// game has ended, also ends the battle's start or end event. Its next steps would change the next game, and even its scene.
    /// </summary>
    internal void BattleCleared()
    {
        if (stage != Stage.Battle && (stage == Stage.Idle || !Tarv.Game.IsInOldScene))
            return;
        stage = Stage.Idle;
        running?.BreakOff();
        running = null;
        GiveUp();
    }

    /// <summary>Lets the waiting events continue without the regular end of the battle.</summary>
    private void GiveUp()
    {
        var following = FollowingEvents();
        TellStarters();
        if (stage == Stage.Idle)
            LeaveNewScene(following);
    }

    /// <summary>Ends the fight in the new scene if nobody is left to fight against, without deciding who has won.</summary>
    /// <param name="loader">The event that has loaded the scene; null if there is none. It can still let new enemies join the fight.</param>
    internal void EndWithoutEnemies(BaseEvent? loader)
    {
        if (IsDeserted)
            Tarv.StartRoutine(End());

        IEnumerator<Wait> End()
        {
            do
                yield return Wait.Frame;
            while (Tarv.Control.ChangingScene || loader is { Executing: true });
            if (this.IsAlive() && Tarv.Battle.BattleArena == this && IsDeserted)
                Tarv.Battle.ClearBattle();
        }
    }

    /// <summary>Whether the battle's start event is running, and the fight hasn't begun yet.</summary>
    internal bool IsStarting => stage == Stage.StartEvent;

    private bool IsDeserted => stage == Stage.Battle && !HasEnemy();

    /// <summary>Notifies the events that wait for the battle's end. They may immediately start another battle in this arena.</summary>
    private void TellStarters()
    {
        foreach (var one in TakeWaiting())
        {
            RestoreEventBlock(one);
            one.Starter.Alive()?.EventEnded();
        }
    }

    /// <summary>
    /// Notifies the events that wait for the battle's end when the player has arrived in the next scene. If they continued while the old
    /// scene is being destroyed, they could save a game without a player, or begin a battle that never ends.
    /// </summary>
    private void TellInNextScene()
    {
        var told = TakeWaiting();
        Array.ForEach(told, RestoreEventBlock);
        Tarv.StartRoutine(Tell(told));

        static IEnumerator<Wait> Tell(Waiting[] told)
        {
            var game = Tarv.GameNumber;
            while (Tarv.Control.ChangingScene)
                yield return Wait.Frame;
            if (game != Tarv.GameNumber)
                yield break;
            foreach (var (starter, _) in told)
                starter.Alive()?.EventEnded();
        }
    }

    private Waiting[] TakeWaiting()
    {
        Waiting[] taken = [.. waiting];
        waiting.Clear();
        return taken;
    }

    /// <summary>Blocks the controls again, but only if the event continues. An event that has ended would never unblock them.</summary>
    private static void RestoreEventBlock(Waiting one)
    {
        if (one is { LoweredBlock: true, Starter: GameEvent { Executing: true } })
            Tarv.Control.SetEventBlock(1);
    }

    /// <summary>
    /// Marks the battle as finished, so that the player can't start it again. If <paramref name="finished"/> is
    /// false, removes this mark. Does the same with the spawners of additional combatants who joined the battle.
    /// </summary>
    public override void SetSceneID(bool finished)
    {
        base.SetSceneID(finished);
        foreach (var spawner in spawners)
            spawner.Alive()?.SetSceneID(finished);
        spawners.Clear();
    }

    #region Spots

    public void SetNextPlayerSpot(Combatant combatant, GroupAdvantageType advantage) => combatant.BattleSpot = playerSpots.Take(
        combatant, this, ownSpots ? ArenaSpots.Choose(playerSpots.Count, advantage, playerSpot, playerSpotPA, playerSpotEA) : null,
        (index, spot) => Tarv.BattleSpots.SetPlayerSpot(index, advantage, WorldObject, spot));

    public void SetNextAllySpot(Combatant combatant, GroupAdvantageType advantage) => combatant.BattleSpot = allySpots.Take(
        combatant, this, ownSpots ? ArenaSpots.Choose(allySpots.Count, advantage, allySpot, allySpotPA, allySpotEA) : null,
        (index, spot) => Tarv.BattleSpots.SetAllySpot(index, advantage, WorldObject, spot));

    public void SetNextEnemySpot(Combatant combatant, GroupAdvantageType advantage) => combatant.BattleSpot = enemySpots.Take(
        combatant, this, ownSpots ? ArenaSpots.Choose(enemySpots.Count, advantage, enemySpot, enemySpotPA, enemySpotEA) : null,
        (index, spot) => Tarv.BattleSpots.SetEnemySpot(index, advantage, WorldObject, spot));

    /// <param name="newUser">The combatant who takes over the spot of <paramref name="oldUser"/>; null to leave the spot empty.</param>
    public void SetSpot(Combatant oldUser, Combatant? newUser)
    {
        if (!playerSpots.HandOn(oldUser, newUser) && !allySpots.HandOn(oldUser, newUser))
            enemySpots.HandOn(oldUser, newUser);
    }

    public void PlaceSpotsOnGround()
    {
        if (!Tarv.BattleSpots.onGround || Ground.NothingFalls)
            return;
        var height = WorldObject.Transform.Position.Y + 1;
        playerSpots.PlaceOnGround(height);
        allySpots.PlaceOnGround(height);
        enemySpots.PlaceOnGround(height);
    }

    #endregion
}
