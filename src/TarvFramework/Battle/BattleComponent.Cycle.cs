using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The course of a battle: a start event, the fight, an end event, and back to the field. EventEnded leads from one stage to the next.
// A battle can also end early, because
// - an event begins another battle: the new one takes over the events that wait for the fight (HandOn). A start or end event goes on, but
//   no fight follows (StartFight), and the new battle isn't disturbed (ReturnToField);
// - other code clears the battle, for example a scene change (BattleCleared);
// - the game ends (GameEnded), or the arena is destroyed (WhenDestroyed).
// In any case, the events that wait for the battle's end continue exactly once.
public partial class BattleComponent
{
    private enum Stage { Idle, StartEvent, Battle, EndEvent }

    private Stage stage;

    /// <summary>The battle's start or end event while it is running; otherwise null.</summary>
    private BaseEvent? running;

    /// <summary>How the last battle in this arena ended; <see cref="BattleOutcome.None"/> before the first one and during a battle.</summary>
    public BattleOutcome Outcome { get; private set; }

    private readonly BattleStarters starters = new();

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
            starters.TellInNextScene();
            return;
        }
        RemoveAbsent();
        starters.Tell();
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
        var following = starters.Events;
        // Everybody can fall in spite of the victory, for example by poison. Otherwise the story would go on with a dead group.
        if (Outcome != BattleOutcome.Defeat && !isReplaced && Tarv.Game.ActiveGroup.HasFallen(countDying: false))
            Tarv.Game.CheckGameOver();
        starters.Tell();
        // One of the events may have begun the next battle here.
        if (stage != Stage.Idle)
            return;
        if (!StopKeeping(following) && repeatDestroy)
            CheckAutoDestroy();
    }

    /// <summary>
    /// Called when an event has begun another battle during this one. Events that wait for this battle now wait for the new one.
    /// </summary>
    private void HandOn(BattleComponent next)
    {
        var following = starters.Events;
        starters.HandOn(next.starters);
        stage = Stage.Idle;
        StopKeeping(following);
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

    /// <summary>Lets the waiting events continue without the regular end of the battle.</summary>
    private void GiveUp()
    {
        BreakOff();
        var following = starters.Events;
        starters.Tell();
        // One of the events may have begun the next battle here.
        if (stage == Stage.Idle)
            StopKeeping(following);
    }

    private void BreakOff()
    {
        stage = Stage.Idle;
        running?.BreakOff();
        running = null;
    }

    /// <summary>Whether the battle's start event is running, and the fight hasn't begun yet.</summary>
    internal bool IsStarting => stage == Stage.StartEvent;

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
}
