using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Stored by number.</summary>
public enum GridMoveState { Available = 0, Selected = 1, Performed = 2 }

/// <summary>
/// One combatant's state in battle: its turn, its bars and times, what it may not use again yet, and who attacked it.
/// Made with the combatant and kept for its whole life; not saved.
/// </summary>
public class CombatantBattle(Combatant owner)
{
    private readonly List<Combatant> lastTargets = [];

    /// <summary>Each once, in the order of their first attack.</summary>
    private readonly List<Combatant> attackedByCombatant = [];
    private readonly List<int> attackedByFaction = [];

    public event CombatantChanged? GridMoveRangeChanged;

    /// <summary>The combatant has joined or left a battle.</summary>
    public event CombatantChanged? BattleStateChanged;

    public event CombatantChanged? TurnStateChanged;

    public Combatant Owner => owner;

    public bool InBattle { get; private set; }

    /// <summary>The turns that the combatant has started in this battle.</summary>
    public int Turn { get; private set; }
    public bool Defending { get; set; }
    public bool EnableAutoAttack { get; set; } = true;

    // What was stolen once in a battle can't be stolen again.
    public bool ItemStolen { get; set; }
    public bool MoneyStolen { get; set; }
    public GridMoveState GridMoveState { get; set; }

    /// <summary>Tells listeners of a change.</summary>
    public CombatantTurnState TurnState
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Tell(TurnStateChanged);
        }
    }

    /// <summary>The highest acts first.</summary>
    public float TurnValue
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            owner.MarkHUDUpdate();
        }
    }

    /// <summary>The copy with which the coming turns are forecast.</summary>
    public float TurnValueDummy { get; set; }

    /// <summary>The place in the last turn order; −1 for none.</summary>
    public int LastTurnIndex { get; set; } = -1;

    /// <summary>A fresh action bar is due with the next round.</summary>
    public bool ReceiveActionsPerTurn { get; set; }

    /// <summary>Under which state the player's control was released for this turn.</summary>
    public AllowTurnControl TurnControlAllowed { get; set; }
    public AllowTurnControl TurnCameraControlAllowed { get; set; }
    public bool TimeBarRunning { get; set; } = true;

    /// <summary>The actions per turn, or the time bar; never below 0.</summary>
    public float ActionBar
    {
        get;
        set
        {
            if (field == value)
                return;
            field = Math.Max(0, value);
            UsedActionBar = Math.Min(UsedActionBar, field);
            owner.MarkHUDUpdate();
        }
    }

    /// <summary>What chosen and queued actions have taken of the bar.</summary>
    public float UsedActionBar
    {
        get;
        set
        {
            if (field == value)
                return;
            field = Math.Max(0, value);
            owner.MarkHUDUpdate();
        }
    }

    /// <summary>Battle seconds until the combatant may use, defend or escape again.</summary>
    public float DelayTime
    {
        get;
        set
        {
            if (field == value)
                return;
            field = DelayTimeMax = Math.Max(0, value);
            owner.MarkHUDUpdate();
        }
    }
    public float DelayTimeMax { get; private set; }
    public bool ActionTimeRunning { get; set; }

    /// <summary>Real seconds left for choosing in this turn.</summary>
    public float ActionTime
    {
        get;
        set
        {
            field = Math.Max(0, value);
            ActionTimeMax = Math.Max(ActionTimeMax, field);
            owner.MarkHUDUpdate();
        }
    }
    public float ActionTimeMax { get; private set; }

    /// <summary>What is left of it in this turn.</summary>
    public float GridMoveRange
    {
        get;
        set
        {
            if (field == value)
                return;
            field = Math.Min(value, GridMoveRangeMax);
            owner.MarkHUDUpdate();
            Tell(GridMoveRangeChanged);
        }
    }
    public float GridMoveRangeMax
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            owner.MarkHUDUpdate();
            Tell(GridMoveRangeChanged);
        }
    }

    /// <summary>The targets of the last action. Setting copies them.</summary>
    public List<Combatant> LastTargets
    {
        get => lastTargets;
        set
        {
            List<Combatant> targets = [.. value];
            lastTargets.Clear();
            lastTargets.AddRange(targets);
        }
    }

    public bool CanEndTurn => throw new NotImplementedException();

    public void StartBattle() => ClearBattle(true);

    public void EndBattle() => throw new NotImplementedException();

    /// <param name="start">The combatant takes part in a battle from now on.</param>
    public void ClearBattle(bool start) => throw new NotImplementedException();

    public void Escape() => throw new NotImplementedException();

    public void Death() => throw new NotImplementedException();

    /// <returns>Something can be used again.</returns>
    public bool Tick(float battleTime) => throw new NotImplementedException();

    public void TickActionTime() => throw new NotImplementedException();

    /// <summary>An action of this cost fits now.</summary>
    public bool CanUse(float actionCost) => throw new NotImplementedException();

    /// <returns>False when the combatant died at the start of its turn.</returns>
    public bool InitNewTurn(bool canPerform) => throw new NotImplementedException();

    /// <summary>Ends the choosing for this turn.</summary>
    public void EndTurnCommand(bool isSilent) => throw new NotImplementedException();

    /// <param name="callback">Called when the turn's last event has ended.</param>
    public void EndTurn(Notify callback) => throw new NotImplementedException();

    public void ChooseGridOrientation(Notify callback, bool canCancel) => throw new NotImplementedException();

    public void InitActionTime(float time, bool keepUnusedTime) => throw new NotImplementedException();

    public void InitGridMoveRange() => throw new NotImplementedException();

    public void SetAttackedBy(Combatant c, bool addFaction) => throw new NotImplementedException();

    public List<Combatant> GetAttackedBy() => attackedByCombatant;

    public void ClearAttackedBy()
    {
        attackedByCombatant.Clear();
        attackedByFaction.Clear();
    }

    public bool CheckAttackedByFaction(int factionID) => attackedByFaction.Contains(factionID);

    public void AddUseBlock(UseBlock block) => throw new NotImplementedException();

    public void RemoveUseBlock(UseBlockType type, int id) => throw new NotImplementedException();

    public bool IsReuseBlocked(UseBlockType type, int id) => throw new NotImplementedException();

    public string GetReuseTimeText(UseBlockType type, int id, int decimals) => throw new NotImplementedException();

    public void ClearUseBlock(UseBlockType type) => throw new NotImplementedException();

    /// <summary>Replaces an earlier removal of the same ability.</summary>
    public void AddAutoRemoveTemporaryAbility(RemoveTemporaryAbility remove) => throw new NotImplementedException();

    public void ClearAutoRemoveTemporaryAbility() => throw new NotImplementedException();

    public void FireBattleStateChanged() => Tell(BattleStateChanged);

    private void Tell(CombatantChanged? listeners) => listeners.Tell(owner, static (listener, combatant) => listener(combatant));
}

/// <summary>Names an enemy: a group of combatants, or a single one.</summary>
public class BattleCombatant : BaseData
{
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public bool useGroup = true;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int id;
    public CombatantGroupMember? member;

    /// <summary>None where the data names nobody.</summary>
    public Group? GetGroup() => throw new NotImplementedException();

    /// <summary>The same, tied to its spawner.</summary>
    public Group? GetGroup(CombatantSpawner spawner, int spawnerIndex, bool respawn) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}
