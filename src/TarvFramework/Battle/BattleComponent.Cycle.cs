using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The course of a battle, from top to bottom: a start event, the fight, an end event, and back to the field. EventEnded leads from one stage to
// the next. However a battle ends, the events that wait for its end continue exactly once.
public partial class BattleComponent
{
    private enum Stage { Idle, StartEvent, Battle, EndEvent }

    private Stage stage;

    /// <summary>The battle's start or end event while it is running; otherwise null.</summary>
    private BaseEvent? running;

    /// <summary>Everything that is notified when the battle is over, usually the event that has started it.</summary>
    private readonly List<IEventStarter?> starters = [];

    /// <summary>Where the camera was before the battle, and what it saw; null if there was none.</summary>
    private (Transform? Parent, Vector3 Position, Quaternion Rotation, float FieldOfView)? camera;

    /// <summary>How the last battle in this arena ended; <see cref="BattleOutcome.None"/> before the first one and during a battle.</summary>
    public BattleOutcome Outcome { get; private set; }

    /// <summary>Whether the battle's start event is running, and the fight hasn't begun yet.</summary>
    internal bool IsStarting => stage == Stage.StartEvent;

    public WorldObject? StarterObject => WorldObject;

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

    #region The start

    public override void StartEvent(WorldObject? startingObject)
    {
        if (!IsBlocked && !IsSceneIDSet())
            Begin();
        else if (stage == Stage.Idle)
            Leave();
    }

    protected override bool IsBlocked => stage != Stage.Idle || Tarv.Control is { CanInteract: false } or { InBattle: true } or { ChangingScene: true };

    /// <summary>Starts the battle, even if it is marked as finished or the player can't interact at the moment.</summary>
    /// <param name="starter">Notified when the battle is over, or immediately if there are no enemies.</param>
    public void StartEvent(IEventStarter? starter)
    {
        starters.Add(starter);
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
        starters.Add(starter);
        StartEvent(Tarv.Game.GetPlayer());
    }

    private void Begin()
    {
        StopAutoDestroy();
        // An event of the last battle can still be running here. It has to end, since nothing would continue it, and it blocks the player.
        BreakOff();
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
        JoinAll(battle);
        if (!HasEnemy())
        {
            if (starters.Exists(static one => one is BaseEvent))
                EngineLog.Warning($"\"{Name}\": there is nobody to fight, so no battle begins.");
            starters.ForEach(static one => (one as BaseEvent)?.MissBattle());
            battle.ClearBattle();
            Battle.RestoreFigures();
            GiveUp();
            return;
        }
        battle.NameEnemies();
        Outcome = BattleOutcome.None;
        battle.SetType(battleType);
        camera = Camera.Main is { } main ? (main.Transform.Parent, main.Transform.Position, main.Transform.Rotation, main.FieldOfView) : null;
        Tarv.Control.SetInBattle(1);
        battle.DoBattleBlock(1);
        starters.ForEach(static one => (one as GameEvent)?.WaitForBattle(true));
        Run(new BattleStartEvent(), useDefaultStart ? Tarv.BattleSystem.GetStartEvent(battleType) : startEventAsset);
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

    #endregion

    #region The fight and its end

    private void StartFight()
    {
        // If the start event has begun another battle or left the scene, this arena's battle doesn't take place.
        if (Tarv.Battle.BattleArena != this)
        {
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
            // Usually, each action leads to this check. But if none of the player's combatants can fight, there may never be an action.
            Tarv.Battle.CheckBattleEnd();
            if (battleType == BattleSystemType.RealTime && Tarv.BattleSystem.realTime.playerControl != BattleControlBlock.Battle && Tarv.Control.Blocked
                && starters.Exists(static one => one is GameEvent { blockPlayer: true }) && Tarv.Game.ActiveGroup.Leader?.IsAIControlled() == false)
                EngineLog.WarningOnce($"\"{Name}\": the player can't move in this fight, because \"blockPlayer\" of the event that has started it lasts until the event ends. Unblock the player with \"Block Player Control\" before \"Start Battle\".");
        }
        catch
        {
            // StartBattle throws if a fighter isn't ready. The battle is given up, so that the player can continue in the field.
            ReturnToField();
            throw;
        }
    }

    /// <summary>Stores how the fight has ended, and starts the next stage. Called by <see cref="Battle"/> when the fight is over.</summary>
    public void BattleFinished(BattleOutcome outcome)
    {
        Outcome = outcome;
        EventEnded();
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
        // Another battle can have begun during the end event. It goes on.
        if (!Tarv.Battle.BattleArena.IsAlive() || Tarv.Battle.BattleArena == this)
        {
            Tarv.Battle.ReturnToField();
            // Everybody can fall in spite of the victory, for example by poison. Otherwise the story would go on with a dead group.
            if (Outcome != BattleOutcome.Defeat && Tarv.Game.ActiveGroup.HasFallen(countDying: false))
                Tarv.Game.CheckGameOver();
        }
        Leave();
    }

    /// <summary>Lets the waiting events continue, and gives the arena back to its scene. But one of them may begin the next battle here.</summary>
    private void Leave()
    {
        TellStarters();
        if (this.IsAlive() && stage == Stage.Idle && ReturnHome() && repeatDestroy)
            CheckAutoDestroy();
    }

    private void TellStarters()
    {
        IEventStarter?[] told = [.. starters];
        starters.Clear();
        foreach (var starter in told)
        {
            (starter as GameEvent)?.WaitForBattle(false);
            starter.Alive()?.EventEnded();
        }
    }

    #endregion

    #region Early ends

    /// <summary>
    /// Called when an event has begun another battle during this one. Events that wait for this battle now wait for the new one.
    /// </summary>
    private void HandOn(BattleComponent next)
    {
        next.starters.AddRange(starters);
        starters.Clear();
        stage = Stage.Idle;
        ReturnHome();
    }

    /// <summary>Called when the battle has been cleared. Ends the fight, but not a start or end event, which may have cleared the battle.</summary>
    internal void BattleCleared()
    {
        if (stage == Stage.Battle)
            GiveUp();
    }

    /// <summary>
    /// Called when the whole game has ended. Also ends a start or end event. Its next steps would change the next game, and even its scene.
    /// </summary>
    internal void GameEnded()
    {
        if (stage != Stage.Idle)
            GiveUp();
    }

    private void GiveUp()
    {
        BreakOff();
        RemoveAbsent();
        Leave();
    }

    private void BreakOff()
    {
        stage = Stage.Idle;
        running?.BreakOff();
        running = null;
    }

    /// <summary>Ends a running battle if its arena is destroyed. Otherwise the controls would stay blocked, and events would wait forever.</summary>
    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        if (stage == Stage.Idle || !Tarv.Instantiated)
            return;
        BreakOff();
        if (Tarv.Battle.BattleArena == this)
            Tarv.Battle.ClearBattle();
        if (Tarv.Control.ChangingScene)
        {
            starters.ForEach(static one => (one as GameEvent)?.WaitForBattle(false));
            Tarv.StartRoutine(TellInNextScene());
            return;
        }
        RemoveAbsent();
        TellStarters();
    }

    /// <summary>
    /// Lets the waiting events continue when the player has arrived in the next scene. If they continued while the old scene is being destroyed,
    /// they could save a game without a player, or begin a battle that never ends.
    /// </summary>
    private IEnumerator<Wait> TellInNextScene()
    {
        var game = Tarv.GameNumber;
        while (Tarv.Control.ChangingScene)
            yield return Wait.Frame;
        if (game == Tarv.GameNumber)
            TellStarters();
    }

    #endregion

    #region Changes of scene

    public void DontDestroy()
    {
        ComeAlong();
        // The groups leave the scene together with the arena. Their spawners are notified as if the groups were defeated, and can create new ones.
        foreach (var group in startGroup ?? [])
            if (group.Spawner.IsAlive())
                group.CheckSpawner(force: true);
    }

    public void OnSceneLoaded()
    {
        PlaceSpotsOnGround();
        // The start event continues in the new scene. It may need the combatants' bodies, which were destroyed with the old scene.
        if (stage == Stage.StartEvent)
            Tarv.Game.Combatants.SpawnBattle();
        // Goes through a copy of the list, since an event that continues now can begin or end battles, which changes the list.
        foreach (var starter in starters.ToArray())
            starter.Alive()?.OnSceneLoaded();
    }

    /// <summary>Ends the fight if no enemy is left in the new scene. It is neither won nor lost, so it can be fought again.</summary>
    internal void EndIfDeserted()
    {
        if (stage == Stage.Battle && !HasEnemy())
            Tarv.Battle.ClearBattle();
    }

    #endregion
}
