using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>In which battle systems a setting applies. Outside battles none does.</summary>
public class BattleSystemCheck : BaseData
{
    public bool turnBased = true;
    public bool activeTime = true;
    public bool realTime = true;
    public bool phase = true;

    /// <summary>Whether it holds only in battles on a grid ("Yes"), only in those without one ("No"), or in all.</summary>
    public Consider gridBattles = Consider.Ignore;

    public bool Check()
    {
        var battle = Tarv.Battle;
        var applies = turnBased && battle.IsTurnBased || activeTime && battle.IsActiveTime
            || realTime && battle.IsRealTime || phase && battle.IsPhase;
        return applies && (gridBattles == Consider.Ignore || gridBattles == Consider.Yes == battle.Grid.IsAlive());
    }
}

/// <summary>
/// One of the four battle systems: its settings, and who may choose an action and when the next one is performed.
/// There is one object of each for the whole run.
/// </summary>
public abstract class BaseBattle : BaseData
{
    /// <summary>
    /// When the player can't walk about: never, during the whole battle, or while somebody acts. What holds outside battles
    /// doesn't count there.
    /// </summary>
    public BattleControlBlock playerControl;

    /// <summary>Lets the player walk during the turn of the combatant whom he controls, even if he is blocked in battles.</summary>
    public AllowTurnControl playerControlAllowTurn;

    /// <summary>The player can't walk about while a battle menu is open, either.</summary>
    public bool playerBattleMenu;

    /// <summary>The player walks with whichever member of his group has the turn, unless an AI leads that one.</summary>
    public bool transferPlayerControl;

    /// <summary>When the player can't move the camera: never, during the whole battle, or while somebody acts.</summary>
    public BattleControlBlock cameraControl;
    public AllowTurnControl cameraControlAllowTurn;
    public bool cameraBattleMenu;

    /// <summary>How long an AI seems to think before it acts. A combatant can have a time of his own.</summary>
    public AIDecisionTime aiDecisionTime = new();

    /// <summary>Move AIs walk combatants about during a battle. Without this nobody moves by himself, not even who doesn't fight.</summary>
    public bool allowMoveAI;

    /// <summary>Move AIs walk only those who don't fight; only with <see cref="allowMoveAI"/>.</summary>
    public bool blockInBattleMoveAI;

    /// <summary>A combatant whose turn it is may be walked by his move AI, even with <see cref="blockInBattleMoveAI"/>.</summary>
    public bool allowInTurnMoveAI;

    /// <summary>Move AIs walk only combatants within <see cref="moveAIRange"/>.</summary>
    public bool useMoveAIRange = true;

    /// <summary>How near a combatant must be to the leader of the player's group for his move AI to work.</summary>
    public Range moveAIRange = new() { range = 50 };

    /// <summary>
    /// The event with which a battle begins, where its arena names none. The four that follow are those for each way in which
    /// it ends.
    /// </summary>
    public TarvBattleStartEvent? startEvent;
    public TarvBattleEndEvent? victoryEvent;
    public TarvBattleEndEvent? escapeEvent;
    public TarvBattleEndEvent? defeatEvent;
    public TarvBattleEndEvent? leaveArenaEvent;

    /// <summary>The battle ends when the leader of the player's group goes farther than <see cref="leaveArenaRange"/>.</summary>
    public bool useLeaveArena;
    public Range leaveArenaRange = new() { range = 20 };

    /// <summary>Won things of the same kind are shown as the inventory would stack them; otherwise each as it was won.</summary>
    public bool gainsUseInventoryAddType = true;

    /// <summary>The player gets what he wins with each defeated enemy; otherwise when the battle ends.</summary>
    public bool gainsCollectImmediately;

    /// <summary>
    /// How the player is told what he gets with each defeated enemy; none means the usual way. Only with
    /// <see cref="gainsCollectImmediately"/>.
    /// </summary>
    public CollectBattleGainsSettings? collectGains;

    // What enemies drop into the scene, when gains are collected immediately.

    /// <summary>Items of a defeated enemy lie in the scene, to be picked up; only with <see cref="gainsCollectImmediately"/>.</summary>
    public bool gainsDropItems;

    /// <summary>
    /// AI behaviours and rulesets of a defeated enemy lie in the scene, to be picked up; only with
    /// <see cref="gainsCollectImmediately"/>.
    /// </summary>
    public bool gainsDropAI;

    /// <summary>Crafting recipes of a defeated enemy lie in the scene, to be picked up; only with <see cref="gainsCollectImmediately"/>.</summary>
    public bool gainsDropRecipes;

    /// <summary>Money of a defeated enemy lies in the scene, to be picked up; only with <see cref="gainsCollectImmediately"/>.</summary>
    public bool gainsDropMoney;

    /// <summary>When the player's combatants begin their turn on a battle grid with a move, not with the battle menu.</summary>
    public AutoGridMoveType playerAutoGridMove;

    /// <summary>At the end of a turn on a battle grid the player chooses where the combatant looks.</summary>
    public bool gridTurnEndOrientation;
    public BattleBonuses bonuses = new();

    /// <summary>Who chooses by itself next time; none when nobody was asked to.</summary>
    private List<Combatant>? groupAuto;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        gainsUseInventoryAddType = data.Get("gainsStack", gainsUseInventoryAddType);
        if (gainsCollectImmediately && data.TryRead("gainsShowText", out bool display))
            collectGains = new()
            {
                display = display,
                autoClose = data.Get("gainsAutoClose", false),
                closeTime = data.Get("gainsAutoCloseTime", 3f),
                blockAccept = data.Get("gainsAutoCloseBlockAccept", false),
            };
    }

    /// <summary>Several actions may run at the same time.</summary>
    public virtual bool IsDynamicCombat() => true;

    public virtual bool CanChoose(Combatant combatant) => true;

    public virtual bool CanDecreaseActionTime(Combatant combatant) => false;

    public virtual bool CanCounter => true;

    /// <summary>Death actions don't wait for the current action.</summary>
    public virtual bool DeathImmediately => false;

    /// <summary>A decided battle doesn't wait for its active actions.</summary>
    public virtual bool EndImmediately => false;

    public virtual bool IsMenuBackAllowed => false;

    public virtual bool MenuBlockAutoAttack => true;

    public virtual bool CanAutoAttack => false;

    /// <summary>The leader's death alone is a defeat.</summary>
    public virtual bool DefeatOnPlayerDeath => false;

    /// <summary>Defend actions go to the front of the queue.</summary>
    public virtual bool DefendFirst => false;

    /// <summary>Who is choosing now.</summary>
    public virtual Combatant? SelectingCombatant { get => null; set { } }

    /// <summary>The battle menu opens by itself for whoever is to choose.</summary>
    public virtual bool CallsMenus => false;

    /// <summary>For a combatant that is choosing, while neither the player nor an AI does so.</summary>
    public virtual void AskAnew(Combatant combatant) => combatant.Actions.IsChoosing = false;

    /// <summary>Draws how long an AI takes to decide.</summary>
    public virtual void SetDecisionTime(Combatant? combatant)
    {
        if (combatant == null)
            return;
        var own = combatant.Setting.ownAIDecisionTime ? combatant.Setting.aiDecisionTime : null;
        combatant.AI.DecisionTime = (own ?? aiDecisionTime).GetTime(combatant);
    }

    // What a command takes of the action bar.

    public virtual float GetDefendActionCost(Combatant user) => 0;

    public virtual float GetEscapeActionCost(Combatant user) => 0;

    public virtual float GetNoneActionCost(Combatant user) => 0;

    public virtual float GetChangeMemberActionCost(Combatant user) => 0;

    public virtual float GetGridMoveActionCost(Combatant user) => 0;

    public virtual void BattleMenuCanceled(Combatant user) { }

    /// <returns>The system used the click.</returns>
    public virtual bool CombatantClicked(Combatant combatant) => false;

    /// <returns>The system has served the control maps in this frame.</returns>
    public virtual bool UseControlMap() => false;

    /// <param name="changed">The system was exchanged in a running battle.</param>
    public virtual void StartBattle(bool changed) => groupAuto = null;

    public virtual void RemoveFromOrder(Combatant combatant) { }

    public virtual void OrderChange(Combatant combatant, int change) { }

    public virtual void CombatantChanged(Combatant? oldCombatant, Combatant? newCombatant) { }

    public virtual void Tick() { }

    /// <summary>Battle time passes for the combatants.</summary>
    public virtual bool DoCombatantTick() => true;

    /// <param name="action">None when the queue was handed none.</param>
    public virtual void ActionAdded(BaseAction? action) { }

    /// <summary>An action was put at the queue's front.</summary>
    public virtual void ActionUnshifted(BaseAction action) { }

    /// <summary>A frame after <see cref="PerformNextAction"/>.</summary>
    protected abstract void PerformNextAction3();

    public virtual void PerformingAction(BaseAction action) { }

    /// <param name="action">None when no action could be performed.</param>
    public virtual void ActionFinished(BaseAction? action) { }

    public virtual void EndBattle() { }

    /// <summary>In the next frame, once for each call.</summary>
    public void PerformNextAction() => Tarv.StartRoutine(PerformInNextFrame());

    private IEnumerator<Wait> PerformInNextFrame()
    {
        yield return Wait.Frame;
        PerformNextAction3();
    }

    /// <param name="action">None lets the system go on as if an action had ended.</param>
    public void PerformAction(BaseAction? action)
    {
        if (action == null)
        {
            ActionFinished(null);
            return;
        }
        action.PerformAction();
        PerformingAction(action);
    }

    /// <summary>The others of the combatant's battle group choose by themselves next time.</summary>
    public void SetGroupAuto(Combatant combatant)
    {
        groupAuto = [.. combatant.Group.GetBattle()];
        groupAuto.Remove(combatant);
    }

    /// <summary>Somebody is still to choose by itself.</summary>
    protected bool HasGroupAuto => groupAuto?.Exists(static member => !member.Dead) ?? false;

    /// <summary>Once for each of them.</summary>
    public bool IsGroupAuto(Combatant combatant) => groupAuto?.Remove(combatant) ?? false;
}

/// <summary>During which part of a battle a control is blocked. Stored by number.</summary>
public enum BattleControlBlock { None = 0, Battle = 1, AllActions = 2, PlayerActions = 3 }

/// <summary>During which part of a turn a blocked control is released. Stored by number.</summary>
public enum AllowTurnControl { None = 0, Always = 1, WhileChoosing = 2, WhileInAction = 3 }

/// <summary>When a combatant of the player begins with its grid move. Stored by number.</summary>
public enum AutoGridMoveType { None = 0, FirstAction = 1, Always = 2 }

public class BattleSystemSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public BattleGridSettings gridSettings = new();
    public BattleGridHighlightSettings gridHighlights = new();

    /// <summary>What holds outside battles.</summary>
    public FieldMode fieldMode = new();
    public TurnBasedBattle turnBased = new();
    public ActiveTimeBattle activeTime = new();
    public RealTimeBattle realTime = new();
    public PhaseBattle phase = new();

    public override string FILENAME => "battleSystem";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.GetFile("gridHighlights") == null && data.GetFile("gridSettings") is { } older)
            gridHighlights.SetData(older);
    }

    /// <summary>None for a number that there isn't.</summary>
    public BaseBattle? Get(BattleSystemType type) => type switch
    {
        BattleSystemType.TurnBased => turnBased,
        BattleSystemType.ActiveTime => activeTime,
        BattleSystemType.RealTime => realTime,
        BattleSystemType.Phase => phase,
        _ => null,
    };

    public TarvBattleStartEvent? GetStartEvent(BattleSystemType type) => Get(type)?.startEvent;

    public TarvBattleEndEvent? GetVictoryEvent(BattleSystemType type) => Get(type)?.victoryEvent;

    public TarvBattleEndEvent? GetEscapeEvent(BattleSystemType type) => Get(type)?.escapeEvent;

    public TarvBattleEndEvent? GetDefeatEvent(BattleSystemType type) => Get(type)?.defeatEvent;

    public TarvBattleEndEvent? GetLeaveArenaEvent(BattleSystemType type) => Get(type)?.leaveArenaEvent;

    /// <summary>Takes the bonuses of a status value that is no longer consumable out of all systems.</summary>
    public void SetStatusValueType(int index, StatusValueType type)
    {
        if (type == StatusValueType.Consumable)
            return;
        foreach (BaseBattle system in (BaseBattle[])[turnBased, activeTime, realTime, phase])
            system.bonuses.RemoveStatusValue(index);
    }
}
