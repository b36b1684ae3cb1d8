using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Starts and ends battles, and knows the state of the current one. Outside battles, <see cref="System"/> is null and
/// <see cref="FieldMode"/> contains the rules for actions.
/// </summary>
public partial class Battle : ISaveData
{
    private static readonly PerWorld<Battle> instance = new();

    private BattleSystemType type;

    /// <summary>
    /// The player's leader when the fall of the last fighters decided the battle. Until they have fallen, somebody can still come and continue
    /// it. Null if the battle isn't decided, or if nobody can change its outcome any more.
    /// </summary>
    private Combatant? leaderAtDecision;
    private int maxPlayerBattleGroupSize;
    private int realTimeAreaCount;
    private bool sidesHaveChanged;

    /// <summary>
    /// Whether there has been a battle in an arena. It may have interrupted the battle of a real-time area, which then has to begin again.
    /// </summary>
    private bool wasInArena;

    /// <summary>Whether the scene is about to store its combatants. The battle can't end until that is done.</summary>
    private bool isStoring;

    // The property Instance creates the battle but doesn't store it, so the constructor stores it.
    private Battle() => instance.Value = this;

    /// <summary>Raised when a battle begins. <see cref="InBattle"/> is already true, but the battle system hasn't started yet.</summary>
    public event Notify? BattleStarted;

    public event CombatantChanged? EnemyKilled;

    /// <summary>
    /// Raised when a combatant begins to choose an action. In phase battles, also raised with null when the player cancels this choice.
    /// </summary>
    public event CombatantChanged? LatestTurn;

    public static Battle Instance => instance.Value ?? new Battle();

    /// <summary>The current battle system; null outside battles.</summary>
    public BaseBattle? System { get; private set; }

    /// <summary>The number of turns in this battle so far. Only turn-based and phase battles count them.</summary>
    public int Turn { get; set; }

    public bool InBattle { get; private set; }
    public bool BattleEnd { get; private set; }

    /// <summary>How the battle ends as soon as the current actions have ended; <see cref="BattleOutcome.None"/> if it isn't decided.</summary>
    private BattleOutcome Pending
    {
        get;
        set
        {
            field = value;
            leaderAtDecision = null;
        }
    }

    /// <summary>Whether the battle is decided, and ends as soon as the current actions have ended.</summary>
    public bool WaitForLastAction => Pending != BattleOutcome.None;
    public bool CanEscape { get; private set; } = true;
    public GroupAdvantageType Advantage { get; private set; }

    /// <summary>The type of the current battle system. Outside battles, this is the type that the last battle had.</summary>
    internal BattleSystemType Type => type;

    /// <summary>The arena of the current battle. Null outside battles, and in the battle of a real-time area, which has no arena.</summary>
    public BattleComponent? BattleArena { get; private set; }
    public BattleGridComponent? Grid { get; set; }

    /// <summary>The queue of all actions, in battles and outside.</summary>
    public BattleActionHandler Actions { get; } = new();

    /// <summary>How many members of the player's group can fight at once; at least 1.</summary>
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
        ReturnToRealTimeArea();
        if (!InBattle || System == null)
            return;
        Camera.Tick();
        System.Tick();
        TickMissing();
        // The system's Tick may have ended the battle.
        if (!IsBattleRunning)
            return;
        if (sidesHaveChanged)
        {
            sidesHaveChanged = false;
            CheckBattleEnd();
        }
        else if (WaitForLastAction && (CanEnd(System) || Actions.CanEndBattle()))
            EndIfStillDecided();
        else if (BattleArena.IsAlive())
            TickArena(BattleArena, System);
    }

    private void TickArena(BattleComponent arena, BaseBattle system)
    {
        var place = arena.WorldObject.Transform.Position;
        if (system.useLeaveArena && system.leaveArenaRange.OutOfRange(place, Tarv.Game.ActiveGroup.Leader))
        {
            if (system.endImmediately)
                BattleLeftArena();
            else
                Pending = BattleOutcome.LeaveArena;
        }
        else if (arena.AutoJoin is { runningBattle: true } autoJoin)
        {
            autoJoin.GetCombatants(joining, place);
            // Usually nobody joins. Without this check, the next line would allocate memory every frame.
            if (joining.Count == 0)
                return;
            joining.RemoveAll(left.Contains);
            Join(joining);
            joining.Clear();
        }
    }

    private readonly List<Combatant> joining = [];

    /// <summary>
    /// The combatants who have left this battle. Keeps them from joining again while their bodies are still near the arena.
    /// </summary>
    private readonly List<Combatant> left = [];

    /// <summary>Returns whether the combatant has left the running battle, for example by falling or fleeing, and hasn't joined it again.</summary>
    internal bool HasLeft(Combatant combatant) => InBattle && left.Contains(combatant);

    #region The start of a battle

    /// <summary>Sets the arena, takes over its grid and decides by chance whether one side has an advantage.</summary>
    public void SetBattleArena(BattleComponent? arena)
    {
        BattleArena = arena;
        Advantage = GroupAdvantageType.None;
        if (!arena.IsAlive())
            return;
        wasInArena = true;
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
        // One random number decides which side gets the advantage: a low number favours the player, a high number the enemies.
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

    /// <summary>Switches a running battle to another battle system, for example from turn-based to real time.</summary>
    /// <param name="clearActions">Whether to remove the actions that haven't begun yet.</param>
    /// <param name="stopActions">Whether to stop the actions that are being performed.</param>
    public void ChangeType(BattleSystemType type, bool clearActions, bool stopActions)
    {
        if (!IsBattleRunning || type == this.type)
            return;
        if (clearActions)
            Actions.ClearStack();
        if (stopActions)
            Actions.StopActiveActions();
        // Open menus are cancelled before the change, since only the battle system that has opened them can do that.
        foreach (var fighter in Tarv.Game.Combatants.Get(addPlayerGroup: true, isDead: Consider.No, inBattle: Consider.Yes))
            fighter.Actions.LeaveSystem();
        System!.EndBattle();
        DoMoveAIBlock(-1);
        DoBattleBlock(-1);
        SetType(type);
        DoBattleBlock(1);
        System.StartBattle(changed: true);
    }

    /// <summary>
    /// Starts the fight, after <see cref="SetType"/> has chosen the battle system and <see cref="Join(Combatant)"/> has added the fighters.
    /// </summary>
    public void StartBattle(bool canEscape)
    {
        CheckStart();
        Pending = BattleOutcome.None;
        sidesHaveChanged = false;
        Turn = 0;
        left.Clear();
        if (BattleArena.IsAlive())
        {
            foreach (var gain in BattleArena.itemGains)
                AddLoot(gain);
            Camera.StartBattle(BattleArena);
        }
        // In a real-time area, no side has an advantage. Without this line, the advantage from the last battle would still apply.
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

    /// <summary>Throws an exception if the battle isn't fully prepared. Such a battle would start, but never end.</summary>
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

    /// <summary>Returns the settings of the advantage that one side has in this battle; null if no side has one.</summary>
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

    /// <summary>
    /// Fills a combatant's time bar, and gives the combatant the bonuses for the start of the battle. If one side has an
    /// advantage, applies the advantage's settings instead.
    /// </summary>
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

    #region The end of a battle

    /// <summary>
    /// The fighters whom an event has hidden, or whose objects it has destroyed. They aren't registered until they come back.
    /// </summary>
    internal List<Combatant> Missing { get; } = [];

    /// <summary>
    /// Whether the battle still waits for a missing fighter: 5 seconds, or 10 for the player's combatants. Later, it is decided as if the
    /// fighter weren't there.
    /// </summary>
    private static bool IsExpected(Combatant fighter) => fighter.Battle.Absence <= (fighter.IsPlayerControlled() ? 10 : 5);

    /// <summary>Called when a fighter's object was hidden or destroyed.</summary>
    internal void Disappeared(Combatant fighter)
    {
        Missing.Add(fighter);
        fighter.Battle.Absence = 0;
        // If nothing has replaced the player's object when the battle ends, the player appears here again.
        if (IsBattleRunning && !IsRealTimeArea && !Tarv.Control.ChangingScene)
            Tarv.Game.PlayerHandler.LeavesFight(fighter);
    }

    /// <summary>
    /// Whether nobody of one side is in the scene, although the battle isn't decided. Missing fighters may soon be back, so no new turn begins
    /// until then.
    /// </summary>
    internal bool IsSideMissing => Missing.Exists(IsExpected) && (IsMissing(isEnemy: Consider.No) || IsMissing(isEnemy: Consider.Yes));

    private static bool IsMissing(Consider isEnemy) => GetFighting(Tarv.Game.ActiveGroup.Leader, isEnemy, isDead: Consider.No).Count == 0;

    /// <summary>Counts how long the battle has been waiting for missing fighters, and checks whether it is decided without them.</summary>
    private void TickMissing()
    {
        // A blocking event can bring fighters back later, however long it takes.
        if (Tarv.Control.InEvent || Tarv.Control.ChangingScene || IsRealTimeArea)
            return;
        foreach (var fighter in Missing)
            // The dead can still be revived, and then have as much time as others.
            if (fighter.Dead)
                fighter.Battle.Absence = 0;
            // An attack that hides its own user, for example underground, also brings him back. A cast doesn't: it stops while he is missing.
            else if (fighter.Actions.ActionState != CombatantActionState.InAction)
                fighter.Battle.Absence += Tarv.Game.DeltaTime;
        // The end of an action checks this anyway.
        if (!Actions.HasActive() && !Missing.TrueForAll(IsExpected))
            CheckBattleEnd();
    }

    public void RemoveCombatant(Combatant combatant, bool died) =>
        // In a real-time area, the player's figure stays in the scene, because it still has to walk out of the area.
        TakeOut(combatant, destroyObject: died ? !combatant.Setting.deathKeepPrefab : !IsRealTimeArea || combatant != Tarv.Game.ActiveGroup.FieldLeader);

    /// <summary>Called when a combatant has fallen, fled or left the group. Takes the combatant out of the battle.</summary>
    public void TakeOut(Combatant combatant, bool destroyObject)
    {
        Actions.RemoveFromUser(combatant);
        Actions.RemoveTarget(combatant);
        Actions.StopAttacks(combatant);
        if (!left.Contains(combatant))
            left.Add(combatant);
        // The battle's start event keeps its fighters registered. When it ends, it no longer knows those who have left.
        Tarv.Game.Combatants.Unlock(combatant);
        Tarv.Game.PlayerHandler.LeavesFight(combatant);
        combatant.Battle.EndBattle();
        if (destroyObject)
            combatant.DestroyPrefab();
        // A combatant with a body is registered as long as the body exists. Without one, only the battle needed the combatant.
        if (!combatant.SpawnedObject.IsAlive())
            Tarv.Game.Combatants.Remove(combatant);
        BattleArena.Alive()?.SetSpot(combatant, null);
        if (IsTurnBased)
            Tarv.BattleSystem.turnBased.Left(combatant);
        // This comes last, so that the combatant no longer counts as a fighter.
        CheckBattleEnd();
    }

    /// <summary>
    /// Called when a combatant has changed sides, or when two factions have made peace. The next frame checks whether the battle is
    /// over, since some combatants may not have arrived in their new group yet.
    /// </summary>
    internal void SidesChanged() => sidesHaveChanged = true;

    /// <summary>Ends the battle if one side has won. The battle of a real-time area continues until the player leaves the area.</summary>
    public void CheckBattleEnd()
    {
        if (!IsBattleRunning || WaitForLastAction || IsRealTimeArea)
            return;
        if (isStoring)
        {
            sidesHaveChanged = true;
            return;
        }
        Tarv.Game.Combatants.CheckDeath();
        // The check for deaths can call this method again. That call may already have ended the battle.
        if (!IsBattleRunning || WaitForLastAction)
            return;
        var leader = Tarv.Game.ActiveGroup.Leader;
        var outcome = FindOutcome(leader);
        EndBattle(outcome);
        if (WaitForLastAction && Actions.HasDeaths && !(outcome == BattleOutcome.Defeat && IsLostByLeader(leader)))
            leaderAtDecision = leader;
    }

    /// <summary>
    /// Ends a decided battle. But if somebody has come while the last fighters fell, for example a boss's second form, the battle continues.
    /// </summary>
    private void EndIfStillDecided()
    {
        var outcome = Pending;
        if (leaderAtDecision is { } leader && !(outcome == BattleOutcome.Victory ? IsWon() : IsLost(leader)))
            outcome = FindOutcome(leader);
        if (outcome == BattleOutcome.None)
            CancelBattleEnd();
        else
            End(outcome);
    }

    /// <summary>The player's opponents. The list is reused, since the outcome is checked after every action.</summary>
    private readonly List<Combatant> opponents = [];

    /// <param name="leader">The player's leader, whose death can decide the battle; null for none.</param>
    private BattleOutcome FindOutcome(Combatant? leader) =>
        // Victory comes first: if the last fighters of both sides fall together, the player has won.
        IsWon() ? BattleOutcome.Victory : IsLost(leader) ? BattleOutcome.Defeat : BattleOutcome.None;

    private bool IsWon()
    {
        var leader = Tarv.Game.ActiveGroup.Leader;
        opponents.Clear();
        Tarv.Game.Combatants.Get(opponents, leader, addPlayerGroup: false, isEnemy: Consider.Yes, inBattle: Consider.Yes);
        // Enemies are registered only while their objects are active. But as long as they may come back, they aren't beaten.
        foreach (var fighter in Missing)
            if (IsExpected(fighter) && leader?.IsEnemy(fighter) == true)
                opponents.Add(fighter);
        return opponents.TrueForAll(static enemy => enemy.Dead);
    }

    /// <summary>
    /// Returns whether the leader's death loses the battle, or nobody in the player's group can fight on. Somebody who was called while the battle
    /// group was full can.
    /// </summary>
    private bool IsLost(Combatant? leader) => IsLostByLeader(leader) || !Tarv.Game.ActiveGroup.GetGroup().Exists(CanFight);

    private bool IsLostByLeader(Combatant? leader) => System!.defeatPlayerDead && leader is not { Dead: false };

    private bool CanFight(Combatant member) => member is { Dead: false, Battle.InBattle: true } && (!Missing.Contains(member) || IsExpected(member));

    /// <summary>
    /// Returns whether the battle can end immediately, without waiting for running actions. It can't while somebody is dying, because
    /// fallen enemies leave their gains only when their death has taken effect.
    /// </summary>
    private bool CanEnd(BaseBattle system) => system.endImmediately && !Actions.HasDeaths;

    /// <summary>
    /// Ends the battle immediately if <see cref="CanEnd"/> allows it. Otherwise the battle ends when all current actions have ended.
    /// </summary>
    public void EndBattle(BattleOutcome outcome)
    {
        if (outcome == BattleOutcome.None || !IsBattleRunning)
            return;
        if (CanEnd(System!))
            End(outcome);
        else
            Pending = outcome;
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

    public void CancelBattleEnd() => Pending = BattleOutcome.None;

    // These methods do nothing if the battle has already been decided. A second call could come while the end event is still
    // running, and would start the battle's next stage too early.

    public void BattleVictory() => End(BattleOutcome.Victory, Tarv.Statistic.BattleWon, winners: Consider.No);

    public void BattleLost() => End(BattleOutcome.Defeat, Tarv.Statistic.BattleLost, winners: Consider.Yes);

    public void BattleEscaped() => End(BattleOutcome.Escape, Tarv.Statistic.BattleEscaped, winners: null);

    public void BattleLeftArena() => End(BattleOutcome.LeaveArena, Tarv.Statistic.BattleEscaped, winners: null);

    /// <param name="winners">Who plays the victory animation: the player's enemies (Yes), the player's side (No) or nobody (null).</param>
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

    /// <summary>
    /// Completes the deaths of fallen combatants immediately. Otherwise the battle would end
    /// without the gains that they leave to the winners.
    /// </summary>
    private void LetDeadFall(BattleOutcome outcome)
    {
        // This is set before the deaths, which would otherwise end the battle a second time.
        Pending = outcome;
        // Once the battle is decided, nobody checks any more whether the last action has killed an enemy.
        foreach (var enemy in GetFighting(Tarv.Game.ActiveGroup.Leader, Consider.Yes, Consider.No))
            if (!enemy.Battle.WasSpared)
                enemy.CheckDeath();
        Actions.LetDeadFall();
    }

    /// <summary>
    /// Completes the deaths of fallen combatants whom the scene remembers. Called before their spawners store them, since nobody
    /// completes the deaths of stored combatants. If this decides the battle, the battle ends in one of the next frames.
    /// </summary>
    /// <param name="inSavedGame">Whether the spawners store them for a saved game. Otherwise they do so because the player leaves the scene.</param>
    public void LetRememberedFall(bool inSavedGame)
    {
        isStoring = true;
        // A hit only kills at the combatant's next update, so the victims of this frame have to begin their fall first.
        foreach (var combatant in Tarv.Game.Combatants.GetAll())
            if (combatant.MustFall && IsRemembered(combatant))
                combatant.Death();
        Actions.LetDeadFall(IsRemembered);
        isStoring = false;

        bool IsRemembered(Combatant fallen) =>
            (IsRealTime || !fallen.Battle.InBattle) && fallen.Group.Spawner.Alive()?.Stores(inSavedGame) == true;
    }

    /// <summary>Ends the fight, but keeps <see cref="System"/>, which the end event and the gains still need.</summary>
    private void StopFighting()
    {
        Pending = BattleOutcome.None;
        System?.EndBattle();
        BattleEnd = true;
        Camera.EndBattle();
        InBattle = false;
        ClearChoosingCombatants();
        ClearMenuUsers();
        Tarv.BattleSystem.gridSettings.EndSelections();
    }

    /// <summary>Resets everything that belongs to the current battle. Gains that haven't been collected yet are kept.</summary>
    public void ClearBattle()
    {
        // This comes before System is set to null, since the battle system decides whether the
        // player's group was spawned only for this battle.
        Tarv.Control.ClearInBattle();
        StopFighting();
        // Actions that will never be performed have to release their reserved cells.
        Actions.ClearStack();
        Actions.EndRunning();
        // This comes before System is set to null, since the battle system gives the combatants their bonuses for the end of a battle.
        Tarv.Game.Combatants.EndBattle();
        DoBattleBlock(-1);
        DoMoveAIBlock(-1);
        if (System != null)
            Tarv.Game.PlayerHandler.BattleCleared();
        System = null;
        Turn = 0;
        BattleEnd = false;
        Pending = BattleOutcome.None;
        var arena = BattleArena;
        BattleArena = null;
        Grid = null;
        CursorOverCombatant = null;
        // This comes last, since the arena notifies events, which can begin the next battle immediately.
        arena.Alive()?.BattleCleared();
    }

    /// <summary>Ends the battle, and lets the player walk through the field again.</summary>
    internal void ReturnToField()
    {
        ClearObjectsAndAnimations();
        ClearBattle();
        // Comes before events continue, since they can let the combatants walk. A later exchange would stop them.
        RestoreFigures();
    }

    /// <summary>Gives combatants who have another figure in battles their usual one back.</summary>
    internal static void RestoreFigures()
    {
        foreach (var combatant in Tarv.Game.Combatants.GetAll())
            combatant.CheckSpawnedPrefab();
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

    /// <summary>
    /// The number of real-time battle areas that the player is in. Entering the first one starts a battle, leaving the last one ends it. A battle
    /// in an arena continues.
    /// </summary>
    public int RealTimeAreaCount
    {
        get => realTimeAreaCount;
        set
        {
            var isLeaving = value < realTimeAreaCount;
            var endsBattle = value <= 0 && IsBattleRunning && IsRealTimeArea;
            // Comes before the change, since a fallen player loses the game only while the area still counts.
            if (endsBattle)
                LetDeadFall(BattleOutcome.LeaveArena);
            realTimeAreaCount = Math.Max(0, value);
            if (endsBattle && IsBattleRunning)
            {
                StopFighting();
                if (Tarv.BattleSystem.realTime.leaveAreaCollectGains && HasGains)
                    (Tarv.BattleSystem.realTime.collectGainsLeaveArea ?? new()).CollectGains(null, -1);
                ClearGains();
                ReturnToField();
            }
            // If the scene is ending, its areas end one after the other. The first one mustn't start a battle in those that are left.
            else if (System == null && realTimeAreaCount > 0 && !(isLeaving && (Tarv.Control.ChangingScene || Tarv.Game.IsInOldScene)))
                StartRealTimeArea();
        }
    }

    /// <summary>
    /// Whether the player is back in a real-time area after a battle in an arena, and the area's battle hasn't begun again yet. Nobody else may
    /// begin a fight in that moment, since the area's other enemies would only look on.
    /// </summary>
    internal bool IsReturningToRealTimeArea => wasInArena && System == null && realTimeAreaCount > 0;

    /// <summary>Lets the battle of the area around the player begin again after one in an arena.</summary>
    private void ReturnToRealTimeArea()
    {
        if (!wasInArena || System != null || Tarv.Control.InEvent || Tarv.Control.ChangingScene)
            return;
        wasInArena = false;
        if (realTimeAreaCount > 0 && !Tarv.Game.IsOver && !Tarv.Game.IsInOldScene)
            StartRealTimeArea();
    }

    private void StartRealTimeArea()
    {
        // Comes first. Otherwise the end of a blow from outside would count as the end of a turn in the area.
        Actions.EndRunning();
        // The type is set first, since the player's group may appear only in real-time battles.
        SetType(BattleSystemType.RealTime);
        Tarv.Control.SetInBattle(1);
        DoBattleBlock(1);
        foreach (var combatant in Tarv.Game.Combatants.GetAll())
            // Skips combatants without a body, who are still registered from an earlier area.
            if (combatant.HasBody && (combatant.IsPlayerControlled() || combatant.Group.BattleType == BattleSystemType.RealTime))
                Join(combatant);
        StartBattle(canEscape: false);
    }

    #endregion

    public void FireLatestTurn(Combatant? combatant) =>
        LatestTurn.Tell(combatant, static (listener, combatant) => listener(combatant!));
}

/// <summary>How a battle has ended. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum BattleOutcome { None = 0, Victory = 1, Escape = 2, Defeat = 3, LeaveArena = 4 }
