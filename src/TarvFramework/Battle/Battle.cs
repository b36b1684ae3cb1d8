using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// The battle handler: knows whether a battle runs, under which system, in which arena and on which grid, how it will
/// end and what it has won so far. Outside battles no system is set, and the field mode answers.
/// </summary>
public partial class Battle : ISaveData
{
    private static readonly PerWorld<Battle> instance = new();

    private BattleSystemType type;
    private BattleOutcome waitForLastActionOutcome;
    private int maxPlayerBattleGroupSize;
    private int realTimeAreaCount;
    private bool sidesHaveChanged;

    // Set first, since the code that is called next already uses this instance.
    private Battle() => instance.Value = this;

    /// <summary>After the battle is marked as running and before its system starts.</summary>
    public event Notify? BattleStarted;

    public event CombatantChanged? EnemyKilled;

    /// <summary>A combatant starts to choose its actions; none when a choice was cancelled.</summary>
    public event CombatantChanged? LatestTurn;

    public static Battle Instance => instance.Value ?? new Battle();

    /// <summary>The current battle system; none outside battles.</summary>
    public BaseBattle? System { get; private set; }

    /// <summary>The battle's turns so far, counted by the turn-based and the phase system.</summary>
    public int Turn { get; set; }

    public bool InBattle { get; private set; }
    public bool BattleEnd { get; private set; }

    /// <summary>The battle is decided and ends with its last action.</summary>
    public bool WaitForLastAction => waitForLastActionOutcome != BattleOutcome.None;
    public bool CanEscape { get; private set; } = true;
    public GroupAdvantageType Advantage { get; private set; }

    /// <summary>Of the current system; outside battles of the last one.</summary>
    internal BattleSystemType Type => type;

    /// <summary>None in the battles of real-time areas.</summary>
    public BattleComponent? BattleArena { get; private set; }
    public BattleGridComponent? Grid { get; set; }

    /// <summary>The queue through which all actions run, in battles and in the field.</summary>
    public BattleActionHandler Actions { get; } = new();

    /// <summary>How many members of the player's group fight at once; at least 1.</summary>
    public int PlayerMaxBattleGroupSize
    {
        get => maxPlayerBattleGroupSize;
        set
        {
            if (value == maxPlayerBattleGroupSize)
                return;
            maxPlayerBattleGroupSize = Math.Max(1, value);
            Tarv.Game.PlayerHandler.CheckMaxBattleGroups();
        }
    }

    public void Tick()
    {
        if (Tarv.Game.Paused)
            return;
        Actions.Tick();
        if (Grid.IsAlive())
        {
            Tarv.BattleSystem.gridSettings.Tick();
            Tarv.BattleSystem.gridHighlights.Tick();
        }
        if (!InBattle || System == null)
            return;
        Camera.Tick();
        System.Tick();
        // The system's own frame can have ended it.
        if (!IsBattleRunning)
            return;
        if (sidesHaveChanged)
        {
            sidesHaveChanged = false;
            CheckBattleEnd();
        }
        else if (WaitForLastAction && (CanEnd(System) || Actions.CanEndBattle()))
        {
            BattleEnd = true;
            End(waitForLastActionOutcome);
        }
        else if (BattleArena.IsAlive())
            TickArena(BattleArena, System);
    }

    private void TickArena(BattleComponent arena, BaseBattle system)
    {
        var place = arena.WorldObject.Transform.Position;
        if (system.useLeaveArena && system.leaveArenaRange.OutOfRange(place, Tarv.Game.ActiveGroup.Leader))
        {
            if (system.EndImmediately)
                BattleLeftArena();
            else
                waitForLastActionOutcome = BattleOutcome.LeaveArena;
        }
        else if (arena.AutoJoin is { runningBattle: true } autoJoin)
        {
            autoJoin.GetCombatants(joining, place);
            // So it is in nearly every frame, and to look for those who have left would take memory each time.
            if (joining.Count == 0)
                return;
            joining.RemoveAll(left.Contains);
            Join(joining);
            joining.Clear();
        }
    }

    private readonly List<Combatant> joining = [];

    /// <summary>Who has left this battle. His body stays until the frame ends, and near enough to join once more.</summary>
    private readonly List<Combatant> left = [];

    #region The start

    /// <summary>Takes the arena's grid and draws whether one side has a head start.</summary>
    public void SetBattleArena(BattleComponent? arena)
    {
        BattleArena = arena;
        Advantage = GroupAdvantageType.None;
        if (!arena.IsAlive())
            return;
        Grid = arena.gridUseType switch
        {
            GridUseBattleType.DefinedGrid => arena.gridObject.Alive(),
            GridUseBattleType.NearestGrid => ComponentHelper.GetNearest<BattleGridComponent>(arena.WorldObject.Transform.Position),
            _ => null,
        };
        Advantage = DrawAdvantage(arena);
    }

    private static GroupAdvantageType DrawAdvantage(BattleComponent arena)
    {
        var settings = Tarv.BattleSettings;
        // One draw for both: its low end is the player's, its high end the enemies'.
        var drawn = Tarv.GameSettings.GetRandom();
        var player = arena.overridePAChance ? arena.paChance : settings.playerAdvantage.chance;
        var enemy = arena.overrideEAChance ? arena.eaChance : settings.enemyAdvantage.chance;
        if (settings.playerAdvantage.enabled && arena.enablePA && player > 0 && drawn <= player)
            return GroupAdvantageType.Player;
        return settings.enemyAdvantage.enabled && arena.enableEA && enemy > 0 && drawn >= Tarv.GameSettings.maxRandomRange - enemy
            ? GroupAdvantageType.Enemy : GroupAdvantageType.None;
    }

    public void SetType(BattleSystemType type)
    {
        System = Tarv.BattleSystem.Get(type) ?? System;
        this.type = type;
        DoMoveAIBlock(1);
    }

    /// <summary>Exchanges the system of a running battle.</summary>
    public void ChangeType(BattleSystemType type, bool clearActions, bool stopActions)
    {
        if (!IsBattleRunning || type == this.type)
            return;
        if (clearActions)
            Actions.ClearStack();
        if (stopActions)
            Actions.StopActiveActions();
        // Before the exchange, since open menus are cancelled with the system that called them.
        foreach (var fighter in Tarv.Game.Combatants.Get(addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes))
            fighter.Actions.LeaveSystem();
        System!.EndBattle();
        DoMoveAIBlock(-1);
        DoBattleBlock(-1);
        SetType(type);
        DoBattleBlock(1);
        System.StartBattle(changed: true);
    }

    /// <summary>Behind <see cref="SetType"/> and <see cref="Join(Combatant)"/>; a <see cref="BattleComponent"/> does all of that.</summary>
    public void StartBattle(bool canEscape)
    {
        CheckStart();
        waitForLastActionOutcome = BattleOutcome.None;
        sidesHaveChanged = false;
        Turn = 0;
        left.Clear();
        if (BattleArena.IsAlive())
        {
            foreach (var gain in BattleArena.itemGains)
                AddLoot(gain);
            Camera.StartBattle(BattleArena);
        }
        // No arena has drawn one, and that of the last battle still stands.
        if (IsRealTimeArea)
            Advantage = GroupAdvantageType.None;
        var advantage = GetAdvantage();
        CanEscape = canEscape && advantage is not { blockEscape: true };
        PrepareSides(advantage);
        ClearChoosingCombatants();
        ClearMenuUsers();
        Actions.BattleStarts();
        InBattle = true;
        BattleEnd = false;
        if (!IsRealTime)
            Tarv.Statistic.BattleStarted();
        BattleStarted.Tell(static started => started());
        System?.StartBattle(changed: false);
    }

    /// <summary>Without these a battle would begin, and never end.</summary>
    private void CheckStart()
    {
        if (System == null)
            throw new InvalidOperationException("The battle has no system. Call Tarv.Battle.SetType before StartBattle.");
        foreach (var fighter in Tarv.Game.Combatants.Get(addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes))
            if (!fighter.IsInitialized)
                throw new InvalidOperationException($"{fighter.GetName()} has no level yet. Call Combatant.Init before the battle.");
            else if (!fighter.HasBody)
                throw new InvalidOperationException(
                    $"{fighter.GetName()} has no object in the scene. Give the definition a prefab, or call Combatant.Spawn or set SpawnedObject before the battle.");
    }

    /// <summary>None when no side has a head start.</summary>
    public BattleAdvantage? GetAdvantage() => Advantage switch
    {
        GroupAdvantageType.Player => Tarv.BattleSettings.playerAdvantage,
        GroupAdvantageType.Enemy => Tarv.BattleSettings.enemyAdvantage,
        _ => null,
    };

    private void PrepareSides(BattleAdvantage? advantage)
    {
        var leader = Tarv.Game.ActiveGroup.Leader;
        foreach (var ally in GetFighting(leader, Consider.No, Consider.No))
            Prepare(ally, advantage?.playerGroupCondition);
        NameEnemies();
        foreach (var enemy in GetFighting(leader, Consider.Yes, Consider.No))
            Prepare(enemy, advantage?.enemyGroupCondition);
    }

    /// <summary>A head start replaces both the bar and the bonus with which others begin.</summary>
    private void Prepare(Combatant combatant, GroupAdvantage? advantage)
    {
        if (advantage != null)
        {
            advantage.Apply(combatant);
            return;
        }
        FillStartBar(combatant);
        StartBonus(combatant);
    }

    private void FillStartBar(Combatant combatant)
    {
        if (!IsActiveTime)
            return;
        var settings = Tarv.BattleSystem.activeTime;
        var start = Tarv.Formulas.Get(settings.startFormulaID).Calculate(new(settings.initialValueStart, combatant, combatant));
        combatant.Battle.ActionBar = Math.Min(start, settings.maxTimebar);
    }

    #endregion

    #region The end

    public void RemoveCombatant(Combatant combatant, bool died) =>
        // The player still has to walk out of a battle area.
        TakeOut(combatant, destroyObject: died ? !combatant.Setting.deathKeepPrefab : !IsRealTimeArea || combatant != Tarv.Game.ActiveGroup.FieldLeader);

    /// <summary>It fights no longer, whether it has fallen, fled or left its group.</summary>
    public void TakeOut(Combatant combatant, bool destroyObject)
    {
        Actions.RemoveFromUser(combatant);
        Actions.RemoveTarget(combatant);
        Actions.StopAttacks(combatant);
        left.Add(combatant);
        Tarv.Game.PlayerHandler.LeavesFight(combatant);
        combatant.Battle.EndBattle();
        if (destroyObject)
            combatant.DestroyPrefab();
        BattleArena.Alive()?.SetSpot(combatant, null);
        if (IsTurnBased)
            Tarv.BattleSystem.turnBased.Left(combatant);
        // Only now, when he counts no longer.
        CheckBattleEnd();
    }

    /// <summary>The last enemy may be a friend now. The next frame asks, when all have come to their new groups.</summary>
    internal void SidesChanged() => sidesHaveChanged = true;

    /// <summary>Decides victory or defeat.</summary>
    public void CheckBattleEnd()
    {
        if (!IsBattleRunning || WaitForLastAction || IsRealTimeArea)
            return;
        Tarv.Game.Combatants.CheckDeath();
        // Somebody's death may have asked here too, and ended the battle.
        if (IsBattleRunning && !WaitForLastAction && FindOutcome() is var outcome and not BattleOutcome.None)
            EndBattle(outcome);
    }

    /// <summary>For a question that each action asks at its end.</summary>
    private readonly List<Combatant> opponents = [];

    private BattleOutcome FindOutcome()
    {
        var group = Tarv.Game.ActiveGroup;
        opponents.Clear();
        Tarv.Game.Combatants.Get(opponents, group.Leader, addPlayerGroup: false, isEnemy: Consider.Yes, inBattle: Consider.Yes);
        // Asked first: where the last of both sides fall together, the player has won.
        if (opponents.TrueForAll(static enemy => enemy.Dead))
            return BattleOutcome.Victory;
        var isLost = System!.DefeatOnPlayerDeath ? group.Leader is not { Dead: false } : group.GetBattle().TrueForAll(static member => member is { Dead: true } or { Battle.InBattle: false });
        return isLost ? BattleOutcome.Defeat : BattleOutcome.None;
    }

    /// <summary>Also an end that waits for nothing else waits for the deaths, since they leave the gains.</summary>
    private bool CanEnd(BaseBattle system) => system.EndImmediately && !Actions.HasDeaths;

    /// <summary>Asks for an end, which can wait for the last action.</summary>
    public void EndBattle(BattleOutcome outcome)
    {
        if (outcome == BattleOutcome.None || !IsBattleRunning)
            return;
        if (CanEnd(System!))
            End(outcome);
        else
            waitForLastActionOutcome = outcome;
    }

    private void End(BattleOutcome outcome)
    {
        switch (outcome)
        {
            case BattleOutcome.Victory: BattleVictory(); break;
            case BattleOutcome.Escape: BattleEscaped(); break;
            case BattleOutcome.Defeat: BattleLost(); break;
            case BattleOutcome.LeaveArena: BattleLeftArena(); break;
        }
    }

    public void CancelBattleEnd() => waitForLastActionOutcome = BattleOutcome.None;

    // What is over already can't end again: its arena would take that for the end of its last event.

    public void BattleVictory() => End(BattleOutcome.Victory, Tarv.Statistic.BattleWon, winners: Consider.No);

    public void BattleLost() => End(BattleOutcome.Defeat, Tarv.Statistic.BattleLost, winners: Consider.Yes);

    public void BattleEscaped() => End(BattleOutcome.Escape, Tarv.Statistic.BattleEscaped, winners: null);

    public void BattleLeftArena() => End(BattleOutcome.LeaveArena, Tarv.Statistic.BattleEscaped, winners: null);

    /// <param name="winners">Whether those who cheer are the player's enemies; none when nobody does.</param>
    private void End(BattleOutcome outcome, Action count, Consider? winners)
    {
        if (System == null || !InBattle)
            return;
        if (!IsRealTime)
            count();
        LetDeadFall(outcome);
        StopFighting();
        if (winners is { } side && Tarv.BattleSettings.playVictoryAnimation)
            foreach (var winner in GetFighting(Tarv.Game.ActiveGroup.Leader, side, Consider.No))
                winner.Animations.Play(Tarv.AnimationTypes.victoryID);
        if (BattleArena.IsAlive())
            BattleArena.BattleFinished(outcome);
        else
            ReturnToField();
    }

    /// <summary>Who has fallen leaves his gains also when the end comes before his death has been shown.</summary>
    private void LetDeadFall(BattleOutcome outcome)
    {
        // Nobody's death asks for another end.
        waitForLastActionOutcome = outcome;
        Actions.LetDeadFall();
    }

    /// <summary>The system stays, so that the end's events and gains still know it.</summary>
    private void StopFighting()
    {
        waitForLastActionOutcome = BattleOutcome.None;
        System?.EndBattle();
        BattleEnd = true;
        Camera.EndBattle();
        InBattle = false;
        ClearChoosingCombatants();
        ClearMenuUsers();
        Tarv.BattleSystem.gridSettings.EndSelections();
    }

    /// <summary>Returns to the field; what was won stays.</summary>
    public void ClearBattle()
    {
        // First, while the system still tells whether the player's group was spawned for this battle.
        Tarv.Control.ClearInBattle();
        StopFighting();
        // What nobody will perform any more gives up the cells that it keeps.
        Actions.ClearStack();
        Actions.StopActiveActions();
        // The combatants still get their bonuses from the system.
        Tarv.Game.Combatants.EndBattle();
        DoBattleBlock(-1);
        DoMoveAIBlock(-1);
        if (System != null)
            Tarv.Game.PlayerHandler.BattleCleared();
        System = null;
        Turn = 0;
        BattleEnd = false;
        waitForLastActionOutcome = BattleOutcome.None;
        var arena = BattleArena;
        BattleArena = null;
        Grid = null;
        CursorOverCombatant = null;
        // Last, since whoever waits for its end can begin the next battle.
        arena.Alive()?.BattleCleared();
    }

    public void ClearObjectsAndAnimations()
    {
        DestroyCenters();
        var calming = Tarv.Game.Combatants.Get(addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes);
        Tarv.Game.ActiveGroup.GetBattle(calming);
        foreach (var combatant in calming)
            if (!combatant.Dead)
            {
                combatant.Animations.Stop(Tarv.AnimationTypes.victoryID);
                combatant.Animations.Play(Tarv.AnimationTypes.idleID);
            }
        if (IsRealTime)
            Tarv.Control.ClearInBattle();
        Tarv.Game.PlayerHandler.AfterBattleSpawn();
    }

    #endregion

    #region Real-time areas

    /// <summary>How many real-time battle areas the player is in: the first starts a battle, leaving the last ends it.</summary>
    public int RealTimeAreaCount
    {
        get => realTimeAreaCount;
        set
        {
            realTimeAreaCount = Math.Max(0, value);
            if (IsBattleRunning && realTimeAreaCount == 0)
            {
                LetDeadFall(BattleOutcome.LeaveArena);
                StopFighting();
                if (Tarv.BattleSystem.realTime.leaveAreaCollectGains && HasGains)
                    (Tarv.BattleSystem.realTime.collectGainsLeaveArea ?? new()).CollectGains(null, -1);
                ClearGains();
                ReturnToField();
            }
            else if (!IsBattleRunning && realTimeAreaCount > 0)
                StartRealTimeArea();
        }
    }

    private void StartRealTimeArea()
    {
        Tarv.Control.SetInBattle(1);
        SetType(BattleSystemType.RealTime);
        DoBattleBlock(1);
        foreach (var combatant in Tarv.Game.Combatants.GetAll())
            // Who was called into an earlier area without a body is still known, but not here.
            if (combatant.HasBody && (combatant.IsPlayerControlled() || combatant.Group.BattleType == BattleSystemType.RealTime))
                Join(combatant);
        StartBattle(canEscape: false);
    }

    /// <summary>What an arena does after its end event.</summary>
    private void ReturnToField()
    {
        ClearObjectsAndAnimations();
        Tarv.Game.Combatants.EndBattle();
        DoBattleBlock(-1);
        DoMoveAIBlock(-1);
        Tarv.Control.SetInBattle(-1);
        // The control clears the battle only when no other one counts the player in.
        ClearBattle();
    }

    #endregion

    public void FireLatestTurn(Combatant? combatant) =>
        LatestTurn.Tell(combatant, static (listener, combatant) => listener(combatant!));
}

/// <summary>Stored as numbers, so existing values must not change.</summary>
public enum BattleOutcome { None = 0, Victory = 1, Escape = 2, Defeat = 3, LeaveArena = 4 }
