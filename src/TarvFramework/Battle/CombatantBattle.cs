using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Stored as numbers, so existing values must not change.</summary>
public enum GridMoveState { Available = 0, Selected = 1, Performed = 2 }

/// <summary>
/// One combatant's state in battle: its turn, its bars and times, what it may not use again yet, and who attacked it.
/// Made with the combatant and kept for its whole life; not saved.
/// </summary>
public partial class CombatantBattle(Combatant owner)
{
    private readonly List<Combatant> lastTargets = [];

    /// <summary>Each once, in the order of their first attack.</summary>
    private readonly List<Combatant> attackedByCombatant = [];
    private readonly List<int> attackedByFaction = [];
    private float delayTime;

    public event CombatantChanged? GridMoveRangeChanged;

    /// <summary>The combatant has joined or left a battle.</summary>
    public event CombatantChanged? BattleStateChanged;

    public event CombatantChanged? TurnStateChanged;

    public Combatant Owner => owner;

    public bool InBattle { get; private set; }

    /// <summary>The combatant left its last battle alone, and hasn't fought since.</summary>
    public bool HasFled { get; private set; }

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

    /// <summary>The others' turns have ended already.</summary>
    public bool EndsWithAction { get; private set; }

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
            var isFilling = value > field;
            field = Math.Max(0, value);
            // A time bar fills up to what was chosen early: that stays reserved.
            if (!isFilling)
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

    /// <summary>What the combatant has chosen for nothing since it last paid, or gave up the rest of a turn: the kind of action, and which ability or thing.</summary>
    internal HashSet<(Type Kind, int ID)> FreeChoices { get; } = [];

    /// <summary>What the time bar would have gained since the combatant was held.</summary>
    public float MissedBar { get; set; }

    /// <summary>Battle seconds until the combatant may use, defend or escape again.</summary>
    public float DelayTime
    {
        get => delayTime;
        set
        {
            if (delayTime == value)
                return;
            delayTime = DelayTimeMax = Math.Max(0, value);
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

    public void StartBattle()
    {
        HasFled = false;
        ClearBattle(start: true);
    }

    public void EndBattle()
    {
        owner.BattleSpot = null;
        owner.Status.EndBattle();
        var canUseAgain = EndWithBattle();
        ClearBattle(start: false);
        if (canUseAgain)
            owner.FireChanged();
        else
            owner.MarkHUDUpdate();
    }

    /// <param name="start">The combatant takes part in a battle from now on.</param>
    public void ClearBattle(bool start)
    {
        ClearAttackedBy();
        owner.EndBattleMenu(cancel: true);
        owner.Actions.Clear(start);
        Tarv.Battle.TakeTurnControl(owner);
        TurnState = CombatantTurnState.BeforeTurn;
        ReceiveActionsPerTurn = true;
        // A turn whose end the battle has cut short would hold the time bar for good.
        TimeBarRunning = true;
        Defending = ActionTimeRunning = EndsWithAction = ItemStolen = MoneyStolen = false;
        GridMoveState = GridMoveState.Available;
        Turn = 0;
        LastTurnIndex = -1;
        ClearBars();
        lastTargets.Clear();
        InBattle = start;
        owner.MarkResetStatus();
        owner.MoveAI.Alive()?.ClearTarget();
        if (start)
            InitGridMoveRange();
        else
            owner.LeaveGrid();
        ChangeMoveAI(start);
        owner.MarkHUDUpdate();
        FireBattleStateChanged();
        // Which effects come by themselves can depend on the battle.
        owner.SetStartEffects();
    }

    private void ClearBars()
    {
        TurnValue = ActionBar = UsedActionBar = MissedBar = DelayTime = 0;
        FreeChoices.Clear();
    }

    private void ChangeMoveAI(bool inBattle)
    {
        if (owner.Setting is { useMoveAI: true, useBattleMoveAI: true, battleMoveID: var id } && owner.MoveAI.Alive() is { } moveAI)
            moveAI.ChangeMoveAI(inBattle ? id : moveAI.originalMoveID);
        owner.AI.UpdateMoveAI();
    }

    /// <summary>The player's whole side flees; anybody else leaves the battle alone.</summary>
    public void Escape()
    {
        if (owner.IsPlayerControlled())
            Tarv.Battle.BattleEscaped();
        else
        {
            Tarv.Battle.RemoveCombatant(owner, died: false);
            HasFled = true;
            owner.Group.CheckSpawner(force: false);
        }
    }

    /// <summary>What the combatant's death means for its battle, and for the attackers' reputation.</summary>
    public void Death()
    {
        ClearBars();
        EndsWithAction = false;
        GridMoveState = GridMoveState.Available;
        foreach (var faction in attackedByFaction.ToArray())
            Tarv.Game.Faction.MemberKilled(owner.Group.FactionID, faction, owner.Setting.sympathyChange);
    }

    private void CountDownDelay(float battleTime)
    {
        if (delayTime <= 0)
            return;
        delayTime -= battleTime;
        if (delayTime < 0)
            delayTime = DelayTimeMax = 0;
        owner.MarkHUDUpdate();
    }

    public void SetAttackedBy(Combatant attacker, bool addFaction = true)
    {
        if (!attackedByCombatant.Contains(attacker))
            attackedByCombatant.Add(attacker);
        if (addFaction && !attackedByFaction.Contains(attacker.Group.FactionID))
            attackedByFaction.Add(attacker.Group.FactionID);
    }

    public List<Combatant> GetAttackedBy() => attackedByCombatant;

    public void ClearAttackedBy()
    {
        attackedByCombatant.Clear();
        attackedByFaction.Clear();
    }

    public bool CheckAttackedByFaction(int factionID) => attackedByFaction.Contains(factionID);

    public void FireBattleStateChanged() => Tell(BattleStateChanged);

    private void Tell(CombatantChanged? listeners) => listeners.Tell(owner, static (listener, combatant) => listener(combatant));
}

/// <summary>Names an enemy: a group of combatants, or a single one.</summary>
public class BattleCombatant : BaseData
{
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    /// <summary>Means a combatant group of the project, <see cref="id"/>; otherwise a single combatant, <see cref="member"/>.</summary>
    public bool useGroup = true;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int id;
    public CombatantGroupMember? member;

    /// <summary>Returns null if the data names nobody, with a warning if it asks for a group that the project doesn't have.</summary>
    public Group? GetGroup()
    {
        if (useGroup && (id < 0 || id >= Tarv.CombatantGroups.Count))
            EngineLog.Warning($"A scene or an event asks for combatant group {id}, which the project doesn't have.");
        if (useGroup)
            return Tarv.CombatantGroups.Create(id, factionID);
        if (member == null)
            return null;
        var group = new Group(factionID);
        member.Create(group);
        return group;
    }

    /// <summary>The same, tied to its spawner.</summary>
    public Group? GetGroup(CombatantSpawner spawner, int spawnerIndex, bool respawn)
    {
        var group = GetGroup();
        group?.SetSpawner(spawner, spawnerIndex, respawn);
        return group;
    }

    public override string GetInfoText() => useGroup ? Tarv.CombatantGroups.GetName(id) : $"{member}";
}
