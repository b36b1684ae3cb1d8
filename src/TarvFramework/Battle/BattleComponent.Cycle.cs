using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// How a battle goes: a start event, the fight, an end event, and back to the field.
public partial class BattleComponent
{
    private readonly ArenaSpots playerSpots = new("_PlayerSpot");
    private readonly ArenaSpots allySpots = new("_AllySpot");
    private readonly ArenaSpots enemySpots = new("_EnemySpot");

    private enum Stage { Idle, StartEvent, Battle, EndEvent }

    private Stage stage;

    /// <summary>The start or end event that runs.</summary>
    private BaseEvent? running;

    /// <summary>How the newest fight ended; none while it runs.</summary>
    public BattleOutcome Outcome { get; private set; }

    /// <summary>Told when all is over. Several, when this battle began in the midst of another.</summary>
    private readonly List<Waiting> waiting = [];

    /// <param name="LoweredBlock">A blocking event lets the fighters move meanwhile.</param>
    private record struct Waiting(IEventStarter? Starter, bool LoweredBlock);

    /// <summary>Fight instead of the arena's own entries, also in its later battles.</summary>
    private List<Group>? startGroup;

    /// <summary>Those who join besides the groups.</summary>
    private readonly List<Combatant> joined = [];

    /// <summary>Of those who joined: they can have other groups when the fight is over.</summary>
    private readonly List<CombatantSpawner> spawners = [];
    private (Transform? Parent, Vector3 Position, Quaternion Rotation, float FieldOfView)? camera;

    /// <summary>Kept for a scene change, and whether that has come.</summary>
    private bool isKept;
    private bool isInNewScene;

    public WorldObject? StarterObject => WorldObject;

    /// <summary>Who joins by being near.</summary>
    internal AutoJoinBattle? AutoJoin => useDefaultAutoJoin ? Tarv.BattleSettings.autoJoin : autoJoin;

    protected override void WhenStarted()
    {
        if (useAppearingChance && !Tarv.GameSettings.CheckRandom(appearingChance))
        {
            // Else the next visit would draw again.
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

    /// <summary>Whoever takes the arena away in mid-battle ends that, and all that it has blocked comes back.</summary>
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
        TellStarters();
    }

    #region The start

    public override void StartEvent(WorldObject? startingObject)
    {
        var control = Tarv.Control;
        if (stage == Stage.Idle && control.CanInteract && !control.InBattle && !IsSceneIDSet() && !control.ChangingScene)
            Begin();
        else if (stage == Stage.Idle)
            TellStarters();
    }

    /// <summary>Without any test.</summary>
    /// <param name="starter">Told when all is over.</param>
    public void StartEvent(IEventStarter? starter)
    {
        waiting.Add(new(starter, LoweredBlock: false));
        Begin();
    }

    public void StartGroup(Group group, IEventStarter? starter) => StartGroups([group], starter);

    public void StartGroups(List<Group> groups, IEventStarter? starter)
    {
        // The starter of a battle that is being fought waits for its end.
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
        // Before the clearing, which would tell those who wait that all is over.
        if (battle.BattleArena.Alive() is { stage: Stage.Battle } interrupted)
            interrupted.HandOn(this);
        battle.ClearBattle();
        battle.SetBattleArena(this);
        JoinAll(battle);
        if (!HasEnemy())
        {
            stage = Stage.Idle;
            battle.ClearBattle();
            TellStarters();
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

    /// <summary>An event has begun another battle in the midst of this one, whose starter goes on after both.</summary>
    private void HandOn(BattleComponent next)
    {
        next.waiting.AddRange(waiting);
        waiting.Clear();
        stage = Stage.Idle;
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

    private static bool HasEnemy() => Tarv.Game.Combatants.Get(
        Tarv.Game.ActiveGroup.Leader, addPlayerGroup: false, isEnemy: Consider.Yes, isDead: Consider.No, inBattle: Consider.Yes).Count > 0;

    private void RememberCamera()
    {
        camera = null;
        if (Camera.Main is { } main)
            camera = (main.Transform.Parent, main.Transform.Position, main.Transform.Rotation, main.FieldOfView);
    }

    /// <summary>An event without steps has ended when this returns.</summary>
    private void Run(BaseEvent next, TarvEventAsset? asset)
    {
        if (asset.IsAlive())
            asset.Lend(next);
        running = next;
        next.StartEvent(this, Tarv.Game.GetPlayer());
    }

    #endregion

    /// <summary>Called by the battle.</summary>
    public void BattleFinished(BattleOutcome outcome)
    {
        Outcome = outcome;
        EventEnded();
    }

    /// <summary>The stage that runs is over, and the next one begins.</summary>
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
        // The start event itself may have led to another battle, or out of the scene.
        if (Tarv.Battle.BattleArena != this)
        {
            stage = Stage.Idle;
            TellStarters();
            return;
        }
        stage = Stage.Battle;
        Tarv.Game.Combatants.SpawnBattle();
        if (setLooks)
            Tarv.Battle.SetLooks(null);
        try
        {
            Tarv.Battle.StartBattle(canEscape);
            // Where nobody of the player's can fight, nobody would ever act, and ask for it.
            Tarv.Battle.CheckBattleEnd();
        }
        catch
        {
            // Who can't fight is a fault of code or data; the player goes on in the field.
            ReturnToField();
            throw;
        }
    }

    private void EndFight()
    {
        stage = Stage.EndEvent;
        // Before the end event, whose steps can ask for them.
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
        battle.ClearObjectsAndAnimations();
        Tarv.Game.Combatants.EndBattle();
        battle.DoBattleBlock(-1);
        battle.DoMoveAIBlock(-1);
        Tarv.Control.SetInBattle(-1);
        battle.ClearBattle();
        if (Outcome == BattleOutcome.Defeat)
            Tarv.StartRoutine(JudgeDefeat(waiting.ConvertAll(static one => one.Starter)));
        // Poison can kill who has just won, and no event shall go on as if he lived.
        else if (Tarv.Game.HasFallen)
            Tarv.Game.CheckGameOver();
        TellStarters();
        if (isKept && isInNewScene)
            HaldenWrapper.Destroy(WorldObject);
        else if (repeatDestroy)
            CheckAutoDestroy();
    }

    /// <summary>An event that waited for the battle may bring the fallen back, as where the story wants a defeat.</summary>
    private static IEnumerator<Wait> JudgeDefeat(List<IEventStarter?> told)
    {
        var game = Tarv.GameNumber;
        do
            yield return Wait.Frame;
        while (Tarv.Control.InBattle || told.Exists(static one => one is BaseEvent { Executing: true }));
        if (game == Tarv.GameNumber && Tarv.Game.HasFallen)
            Tarv.Game.CheckGameOver();
    }

    /// <summary>The battle has been cleared away, and nobody will tell its end any more.</summary>
    internal void BattleCleared()
    {
        if (stage != Stage.Battle)
            return;
        stage = Stage.Idle;
        TellStarters();
    }

    /// <summary>They may start this arena again at once.</summary>
    private void TellStarters()
    {
        Waiting[] told = [.. waiting];
        waiting.Clear();
        foreach (var (starter, loweredBlock) in told)
        {
            // An event whose object fell in the battle has ended, and lowers nothing any more.
            if (loweredBlock && starter is GameEvent { Executing: true })
                Tarv.Control.SetEventBlock(1);
            starter.Alive()?.EventEnded();
        }
    }

    /// <summary>Also marks the spawners of those who joined.</summary>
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

    /// <param name="newUser">None frees the spot.</param>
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
