using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Whether a combatant has chosen or made a move on the battle grid in this turn.</summary>
public enum GridMoveState { Available = 0, Selected = 1, Performed = 2 }

/// <summary>The state of one combatant in battle, such as turn, bars and blocked abilities. Kept between battles, but not saved.</summary>
public partial class CombatantBattle(Combatant owner)
{
    private readonly List<Combatant> lastTargets = [];

    /// <summary>Everybody who has attacked the combatant, in the order of their first attacks.</summary>
    private readonly List<Combatant> attackedByCombatant = [];
    private readonly List<int> attackedByFaction = [];
    private float delayTime;

    public event CombatantChanged? GridMoveRangeChanged;

    /// <summary>Raised when the combatant has joined or left a battle.</summary>
    public event CombatantChanged? BattleStateChanged;

    public event CombatantChanged? TurnStateChanged;

    public Combatant Owner => owner;

    public bool InBattle { get; private set; }

    /// <summary>
    /// Whether the combatant fled from the last battle and hasn't fought since. Always false for the player's combatants,
    /// whose escape ends the battle.
    /// </summary>
    public bool HasFled { get; private set; }

    /// <summary>Whether the combatant wasn't in the scene before the latest battle.</summary>
    internal bool CameForBattle { get; set; }

    /// <summary>How long the battle has been waiting for the combatant, who is one of its <see cref="Battle.Missing"/> fighters, in seconds.</summary>
    internal float Absence { get; set; }

    /// <summary>The number of turns that the combatant has started in this battle.</summary>
    public int Turn { get; private set; }
    public bool Defending { get; set; }
    public bool EnableAutoAttack { get; set; } = true;

    /// <summary>Whether an event has kept the combatant alive in this battle, although no life was left.</summary>
    internal bool WasSpared { get; set; }

    /// <summary>
    /// Whether an item was stolen from the combatant in this battle, and
    /// <see cref="CombatantSetting.stealItemOnce"/> forbids another theft.
    /// </summary>
    public bool ItemStolen { get; set; }

    /// <summary>Whether no more money can be stolen from the combatant in this battle, because some was already stolen.</summary>
    public bool MoneyStolen { get; set; }
    public GridMoveState GridMoveState { get; set; }

    /// <summary>The combatant's current state: before, in or after a turn. Each change raises <see cref="TurnStateChanged"/>.</summary>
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

    /// <summary>
    /// The number that decides the turn order. The combatant with the highest value acts first, unless the battle system inverts the order.
    /// </summary>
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

    /// <summary>
    /// A copy of <see cref="TurnValue"/> for calculating the order of the coming turns, so that the real value doesn't change.
    /// </summary>
    public float TurnValueDummy { get; set; }

    /// <summary>The combatant's index in the latest turn order; −1 before the first one.</summary>
    public int LastTurnIndex { get; set; } = -1;

    /// <summary>
    /// Whether the combatant gets new actions and a new time limit when the next turn begins. False while the combatant
    /// can still use those of the current turn.
    /// </summary>
    public bool ReceiveActionsPerTurn { get; set; }

    /// <summary>Whether the combatant has lost the actions of this turn by falling. A combatant who is saved gets new ones.</summary>
    internal bool HasLostActions { get; set; }

    /// <summary>
    /// Whether the battle has continued without waiting for the combatant's current action. The
    /// combatant's turn then ends with this action.
    /// </summary>
    public bool EndsWithAction { get; private set; }

    /// <summary>
    /// While the combatant's turn unblocks the player's controls: the part of the turn for which it does so.
    /// Otherwise <see cref="AllowTurnControl.None"/>.
    /// </summary>
    public AllowTurnControl TurnControlAllowed { get; set; }
    public AllowTurnControl TurnCameraControlAllowed { get; set; }
    public bool TimeBarRunning { get; set; } = true;

    /// <summary>
    /// In active-time battles, how full the combatant's time bar is. In others, how many actions the combatant has left in this
    /// turn, including those that are already chosen. Never below 0.
    /// </summary>
    public float ActionBar
    {
        get;
        set
        {
            if (field == value)
                return;
            var isFilling = value > field;
            field = Math.Max(0, value);
            // A bar that is filling can be lower than the reserved amount, since combatants can choose
            // an action before the bar can pay for it.
            if (!isFilling)
                UsedActionBar = Math.Min(UsedActionBar, field);
            owner.MarkHUDUpdate();
        }
    }

    /// <summary>How much of <see cref="ActionBar"/> is reserved for chosen and queued actions.</summary>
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

    /// <summary>
    /// The actions without a cost that the combatant has chosen. They can't be chosen again until the combatant chooses an
    /// action with a cost.
    /// </summary>
    internal HashSet<(Type Kind, int ID)> FreeChoices { get; } = [];

    /// <summary>
    /// How much the time bar would have gained while the combatant couldn't act. When the bar would have been
    /// full enough for an action, a turn passes without one.
    /// </summary>
    public float MissedBar { get; set; }

    /// <summary>Time until the combatant can use abilities and items, defend or flee again, in seconds of battle time.</summary>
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

    /// <summary>The time that the combatant has left for this turn, in real seconds.</summary>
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

    /// <summary>How far the combatant can still move on the battle grid in this turn, in cells with a move cost of 1.</summary>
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

    /// <summary>The targets of the last action. Setting them copies the list.</summary>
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
        Tarv.Battle.Missing.Remove(owner);
        var canUseAgain = EndWithBattle();
        ClearBattle(start: false);
        if (canUseAgain)
            owner.FireChanged();
        else
            owner.MarkHUDUpdate();
    }

    /// <param name="start">True if the combatant joins a battle, false if the combatant leaves it.</param>
    public void ClearBattle(bool start)
    {
        ClearAttackedBy();
        owner.EndBattleMenu(cancel: true);
        owner.Actions.Clear(start);
        Tarv.Battle.TakeTurnControl(owner);
        TurnState = CombatantTurnState.BeforeTurn;
        ReceiveActionsPerTurn = true;
        // The time bar stops while a turn ends. If the battle has ended meanwhile, the bar would never fill again without this.
        TimeBarRunning = true;
        Defending = ActionTimeRunning = EndsWithAction = HasLostActions = ItemStolen = MoneyStolen = WasSpared = false;
        GridMoveState = GridMoveState.Available;
        Turn = 0;
        LastTurnIndex = -1;
        ClearBars();
        lastTargets.Clear();
        InBattle = start;
        owner.MarkResetStatus();
        owner.MoveAI.Alive()?.KeepWaypoint();
        owner.MoveAI.Alive()?.ClearTarget();
        if (start)
            InitGridMoveRange();
        else
        {
            // Comes after the turn and the battle have been cleared. Until then, a class or ring that gives an effect only in battles keeps it.
            owner.Status.EndBattle();
            Tarv.Battle.Actions.DropPaths(owner);
            owner.LeaveGrid();
        }
        ChangeMoveAI(start);
        owner.MarkHUDUpdate();
        FireBattleStateChanged();
        // Some status effects start automatically only in battles, or only outside them.
        owner.SetStartEffects();
        // Some figures are only for battles, or only for the field.
        owner.MarkStartEffects();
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

    /// <summary>Lets the combatant flee. If this is one of the player's combatants, the battle ends for the player's whole side.</summary>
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

    /// <summary>
    /// Called when the combatant has died. Takes away what is left of the combatant's turn, and changes what the
    /// combatant's faction thinks of the attackers' factions.
    /// </summary>
    public void Death()
    {
        ClearBars();
        HasLostActions = true;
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

/// <summary>Enemies for a battle: a group of combatants or a single one.</summary>
public class BattleCombatant : BaseData
{
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    /// <summary>
    /// Whether to create the combatant group <see cref="id"/>. Otherwise, only the combatant <see cref="member"/> is created.
    /// </summary>
    public bool useGroup = true;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int id;
    public CombatantGroupMember? member;

    /// <summary>
    /// Creates the combatant group <see cref="id"/>, or a new group that contains only <see cref="member"/>. Returns null if there is no
    /// such group or member. If the group is missing, also logs a warning.
    /// </summary>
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

    /// <summary>Creates a group that belongs to a spawner. Returns null if no combatant is chosen or the chosen group doesn't exist.</summary>
    /// <param name="spawnerIndex">The index of this entry in <see cref="CombatantSpawner.combatant"/>.</param>
    /// <param name="respawn">Whether the spawner replaces the group after its defeat.</param>
    public Group? GetGroup(CombatantSpawner spawner, int spawnerIndex, bool respawn)
    {
        var group = GetGroup();
        group?.SetSpawner(spawner, spawnerIndex, respawn);
        return group;
    }

    public override string GetInfoText() => useGroup ? Tarv.CombatantGroups.GetName(id) : $"{member}";
}
