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

    // Registered first, since what it sets up already asks for it.
    private Battle() => instance.Value = this;

    /// <summary>After the battle is marked as running and before its system starts.</summary>
    public event Notify BattleStarted { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event CombatantChanged EnemyKilled { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>A combatant starts to choose its actions.</summary>
    public event CombatantChanged LatestTurn { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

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

    /// <summary>None in the battles of real-time areas.</summary>
    public BattleComponent? BattleArena { get; private set; }
    public BattleGridComponent? Grid { get; set; }

    /// <summary>The queue through which all actions run, in battles and in the field.</summary>
    public BattleActionHandler Actions { get; } = new();

    /// <summary>How many members of the player's group fight at once; at least 1.</summary>
    public int PlayerMaxBattleGroupSize { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>How many real-time battle areas the player is in: the first starts a battle, leaving the last ends it.</summary>
    public int RealTimeAreaCount { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void Tick() => throw new NotImplementedException();

    public void SetBattleArena(BattleComponent? arena) => throw new NotImplementedException();

    public void SetType(BattleSystemType type)
    {
        System = Tarv.BattleSystem.Get(type) ?? System;
        this.type = type;
        DoMoveAIBlock(1);
    }

    /// <summary>Exchanges the system of a running battle.</summary>
    public void ChangeType(BattleSystemType type, bool clearActions, bool stopActions) => throw new NotImplementedException();

    public void Join(Combatant combatant) => throw new NotImplementedException();

    public void Join(List<Combatant> combatants) => throw new NotImplementedException();

    public void StartBattle(bool canEscape) => throw new NotImplementedException();

    public void RemoveCombatant(Combatant combatant, bool died) => throw new NotImplementedException();

    /// <summary>Decides victory or defeat.</summary>
    public void CheckBattleEnd() => throw new NotImplementedException();

    /// <summary>Asks for an end, which can wait for the last action.</summary>
    public void EndBattle(BattleOutcome outcome) => throw new NotImplementedException();

    public void CancelBattleEnd() => waitForLastActionOutcome = BattleOutcome.None;

    public void BattleVictory() => throw new NotImplementedException();

    public void BattleLost() => throw new NotImplementedException();

    public void BattleEscaped() => throw new NotImplementedException();

    public void BattleLeftArena() => throw new NotImplementedException();

    /// <summary>Returns to the field; what was won stays.</summary>
    public void ClearBattle() => throw new NotImplementedException();

    public void ClearObjectsAndAnimations() => throw new NotImplementedException();

    /// <param name="combatant">None when a choice was cancelled.</param>
    public void FireLatestTurn(Combatant? combatant) => throw new NotImplementedException();
}

/// <summary>Stored by number.</summary>
public enum BattleOutcome { None = 0, Victory = 1, Escape = 2, Defeat = 3, LeaveArena = 4 }
