using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The battle systems in which a setting applies. Outside battles it never applies.</summary>
public class BattleSystemCheck : BaseData
{
    public bool turnBased = true;
    public bool activeTime = true;
    public bool realTime = true;
    public bool phase = true;

    /// <summary>
    /// The battles in which the setting applies: only those on a grid ("Yes"), only those without one ("No"), or both ("Ignore").
    /// </summary>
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
/// One of the four battle systems: its settings, and its rules for choosing and performing actions. All battles
/// of a system share one object.
/// </summary>
public abstract class BaseBattle : BaseData
{
    /// <summary>The input key that opens the battle menu.</summary>
    [TarvEditorHelp("Battle Menu Key"), TarvEditorInfo(TarvDataType.InputKey)] public int battleMenuKey;
    [TarvEditorHelp("Can Counter")] public bool canCounter = true;

    /// <summary>
    /// Whether the battle is lost as soon as the leader of the player's group dies. Otherwise it is
    /// lost when all fighters of that group are dead.
    /// </summary>
    [TarvEditorHelp("Defeat on Player Death")] public bool defeatPlayerDead;

    /// <summary>Whether combatants die as soon as they have no life left. Otherwise they die when the current action has ended.</summary>
    [TarvEditorHelp("Death Immediately")] public bool deathImmediately;

    /// <summary>
    /// Whether running actions are cancelled once the battle is decided. The battle then waits only until all dying combatants
    /// are dead. Otherwise it also waits for the running actions.
    /// </summary>
    [TarvEditorHelp("End Immediately")] public bool endImmediately;

    /// <summary>Whether defend actions are performed before all other waiting actions.</summary>
    [TarvEditorHelp("Defend First")] public bool defendFirst;

    /// <summary>
    /// When the battle keeps the player from walking. <see cref="FieldMode"/> has its own settings for the time outside battles.
    /// </summary>
    public BattleControlBlock playerControl;

    /// <summary>
    /// The part of a combatant's turn in which the player can walk with this combatant, even if <see cref="playerControl"/> forbids
    /// walking for the whole battle.
    /// </summary>
    public AllowTurnControl playerControlAllowTurn;

    /// <summary>Whether the player can't walk while a battle menu is open.</summary>
    public bool playerBattleMenu;

    /// <summary>
    /// Whether the player can move the group member whose turn it is, instead of the leader. Has no effect on members whom an AI controls.
    /// </summary>
    public bool transferPlayerControl;

    /// <summary>
    /// When the battle keeps the player from moving the camera: never, all the time, while anybody acts,
    /// or only while the player's own combatant acts.
    /// </summary>
    public BattleControlBlock cameraControl;
    public AllowTurnControl cameraControlAllowTurn;
    public bool cameraBattleMenu;

    /// <summary>How long an AI waits before it chooses an action, as if it were thinking. Combatants can have their own time.</summary>
    public AIDecisionTime aiDecisionTime = new();

    /// <summary>
    /// Whether move AIs can move combatants during a battle. Otherwise even combatants who don't take part in it stand still.
    /// </summary>
    public bool allowMoveAI;

    /// <summary>
    /// Whether combatants who take part in the battle ignore their move AIs; used only if
    /// <see cref="allowMoveAI"/> is true. On a battle grid, they always do.
    /// </summary>
    public bool blockInBattleMoveAI;

    /// <summary>
    /// Whether a combatant's move AI works during that combatant's turn, even if
    /// <see cref="blockInBattleMoveAI"/> is true. Has no effect on a battle grid.
    /// </summary>
    public bool allowInTurnMoveAI;

    /// <summary>Whether move AIs work only for combatants within <see cref="moveAIRange"/> of the leader of the player's group.</summary>
    public bool useMoveAIRange = true;

    /// <summary>
    /// How near to the leader of the player's group a combatant has to be for the move AI to work; used
    /// only if <see cref="useMoveAIRange"/> is true.
    /// </summary>
    public Range moveAIRange = new() { range = 50 };

    /// <summary>The event that runs when a battle begins, unless the arena has its own.</summary>
    public TarvBattleStartEvent? startEvent;

    /// <summary>The event that runs after a victory, unless the arena has its own.</summary>
    public TarvBattleEndEvent? victoryEvent;

    /// <summary>The event that runs when the player's side has fled, unless the arena has its own.</summary>
    public TarvBattleEndEvent? escapeEvent;

    /// <summary>The event that runs after a defeat, unless the arena has its own.</summary>
    public TarvBattleEndEvent? defeatEvent;

    /// <summary>The event that runs when the player has left the arena during the battle, unless the arena has its own.</summary>
    public TarvBattleEndEvent? leaveArenaEvent;

    /// <summary>
    /// Whether the battle ends when the leader of the player's group is farther than <see cref="leaveArenaRange"/> from the arena.
    /// </summary>
    public bool useLeaveArena;
    public Range leaveArenaRange = new() { range = 20 };

    /// <summary>
    /// Whether the gains of a battle are merged into stacks or split up by the same rules as in an inventory.
    /// Otherwise, each gain stays a stack of its own.
    /// </summary>
    [OldName("gainsStack")] public bool gainsUseInventoryAddType = true;

    /// <summary>
    /// Whether the player receives the gains from each defeated enemy immediately. Otherwise an event step
    /// such as "Collect Battle Gains" has to collect them.
    /// </summary>
    public bool gainsCollectImmediately;

    /// <summary>
    /// How the player receives the gains from each defeated enemy, for example with a dialogue; null for the default settings.
    /// Used only if <see cref="gainsCollectImmediately"/> is true.
    /// </summary>
    public CollectBattleGainsSettings? collectGains;

    /// <summary>
    /// Whether a defeated enemy drops items and equipment into the scene, instead of giving them to the player; used
    /// only if <see cref="gainsCollectImmediately"/> is true.
    /// </summary>
    public bool gainsDropItems;

    /// <summary>
    /// Whether a defeated enemy drops AI behaviours and rulesets into the scene, instead of giving them to the player. Used
    /// only if <see cref="gainsCollectImmediately"/> is true.
    /// </summary>
    public bool gainsDropAI;

    /// <summary>
    /// Whether a defeated enemy drops crafting recipes into the scene, instead of giving them to the player. Used
    /// only if <see cref="gainsCollectImmediately"/> is true.
    /// </summary>
    public bool gainsDropRecipes;

    /// <summary>
    /// Whether a defeated enemy drops money into the scene, instead of giving it to the player. Used only if
    /// <see cref="gainsCollectImmediately"/> is true.
    /// </summary>
    public bool gainsDropMoney;

    /// <summary>
    /// When the game itself asks the player to move a combatant on the battle grid: never, at the
    /// beginning of a turn, or before each action.
    /// </summary>
    public AutoGridMoveType playerAutoGridMove;

    /// <summary>
    /// Whether a combatant on a battle grid can face another direction when the turn ends. The player chooses this direction. A combatant
    /// whom an AI controls turns to an enemy.
    /// </summary>
    public bool gridTurnEndOrientation;
    public BattleBonuses bonuses = new();

    /// <summary>The combatants whose next action is to be chosen automatically; null for none.</summary>
    private List<Combatant>? groupAuto;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (gainsCollectImmediately && data.TryRead("gainsShowText", out bool display))
            collectGains = new()
            {
                display = display,
                autoClose = data.Get("gainsAutoClose", false),
                closeTime = data.Get("gainsAutoCloseTime", 3f),
                blockAccept = data.Get("gainsAutoCloseBlockAccept", false),
            };
    }

    /// <summary>Returns whether several actions can run at the same time.</summary>
    public virtual bool IsDynamicCombat() => true;

    public virtual bool CanChoose(Combatant combatant) => true;

    public virtual bool CanDecreaseActionTime(Combatant combatant) => false;

    public virtual bool IsMenuBackAllowed => false;

    public virtual bool MenuBlockAutoAttack => true;

    public virtual bool CanAutoAttack => false;

    /// <summary>
    /// The combatant whose turn it is to choose an action; null if there is none. In real-time battles,
    /// this is always the leader of the player's group.
    /// </summary>
    public virtual Combatant? SelectingCombatant { get => null; set { } }

    /// <summary>Whether the battle menu opens automatically when one of the player's combatants has to choose an action.</summary>
    public virtual bool CallsMenus => false;

    /// <summary>
    /// Called when the choice of a combatant's next action has been interrupted, for example because an AI has taken control. Ends
    /// the choice. Overrides can let the combatant choose again.
    /// </summary>
    public virtual void AskAnew(Combatant combatant) => combatant.Actions.IsChoosing = false;

    /// <summary>Decides how long the combatant's AI takes to choose its next action.</summary>
    public virtual void SetDecisionTime(Combatant? combatant)
    {
        if (combatant == null)
            return;
        var own = combatant.Setting.ownAIDecisionTime ? combatant.Setting.aiDecisionTime : null;
        combatant.AI.DecisionTime = (own ?? aiDecisionTime).GetTime(combatant);
    }

    // How much of the action bar each command uses up.

    public virtual float GetDefendActionCost(Combatant user) => 0;

    public virtual float GetEscapeActionCost(Combatant user) => 0;

    public virtual float GetNoneActionCost(Combatant user) => 0;

    public virtual float GetChangeMemberActionCost(Combatant user) => 0;

    public virtual float GetGridMoveActionCost(Combatant user) => 0;

    public virtual void BattleMenuCanceled(Combatant user) { }

    /// <returns>Whether the battle system has responded to the player's click on the combatant.</returns>
    public virtual bool CombatantClicked(Combatant combatant) => false;

    /// <summary>
    /// Runs the control map of the combatant who is choosing an action. If this returns false, the
    /// control map of the group's leader runs instead.
    /// </summary>
    public virtual bool UseControlMap() => false;

    /// <param name="changed">True if a battle that was already running changes to this battle system; false for a new battle.</param>
    public virtual void StartBattle(bool changed) => groupAuto = null;

    public virtual void RemoveFromOrder(Combatant combatant) { }

    public virtual void OrderChange(Combatant combatant, int change) { }

    public virtual void CombatantChanged(Combatant? oldCombatant, Combatant? newCombatant) { }

    public virtual void Tick() { }

    /// <summary>Returns whether the combatants' time bars and status effects continue at the moment. Otherwise they stand still.</summary>
    public virtual bool DoCombatantTick() => true;

    /// <param name="action">The new action; null if a combatant has chosen none.</param>
    public virtual void ActionAdded(BaseAction? action) { }

    /// <summary>Called when an action was put at the front of the queue.</summary>
    public virtual void ActionUnshifted(BaseAction action) { }

    /// <summary>Performs the next action immediately. <see cref="PerformNextAction"/> does so in the next frame.</summary>
    protected abstract void PerformNextAction3();

    public virtual void PerformingAction(BaseAction action) { }

    /// <param name="action">The action that has ended; null if none could be performed.</param>
    public virtual void ActionFinished(BaseAction? action) { }

    public virtual void EndBattle() { }

    /// <summary>
    /// Waits until the next frame in which the game isn't paused, and then tries to perform one action from the queue.
    /// </summary>
    public void PerformNextAction() => Tarv.StartRoutine(PerformInNextFrame());

    private IEnumerator<Wait> PerformInNextFrame()
    {
        do
            yield return Wait.Frame;
        while (Tarv.Game.Paused && Tarv.Battle.IsBattleRunning);
        PerformNextAction3();
    }

    /// <param name="action">The action; null to let the battle continue as if an action had just ended.</param>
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

    /// <summary>Makes the other members of the combatant's battle group choose their next action automatically.</summary>
    public void SetGroupAuto(Combatant combatant)
    {
        groupAuto = [.. combatant.Group.GetBattle()];
        groupAuto.Remove(combatant);
    }

    /// <summary>
    /// Whether there is still a living combatant whose next action has to be chosen automatically, because of <see cref="SetGroupAuto"/>.
    /// </summary>
    protected bool HasGroupAuto => groupAuto?.Exists(static member => !member.Dead) ?? false;

    /// <summary>
    /// Returns whether <see cref="SetGroupAuto"/> has made the combatant's next action automatic. Later calls
    /// return false, since this applies to only one action.
    /// </summary>
    public bool IsGroupAuto(Combatant combatant) => groupAuto?.Remove(combatant) ?? false;
}

/// <summary>
/// When the control of the player's figure or of the camera is blocked during a battle. Stored data contains
/// this enum's numeric values, so they must not change.
/// </summary>
public enum BattleControlBlock { None = 0, Battle = 1, AllActions = 2, PlayerActions = 3 }

/// <summary>
/// The part of a combatant's turn in which the player can walk or move the camera, even if the battle blocks this the rest of the time.
/// "Always" means the whole turn. Stored data contains these numbers, so they must not change.
/// </summary>
public enum AllowTurnControl { None = 0, Always = 1, WhileChoosing = 2, WhileInAction = 3 }

/// <summary>
/// When the game asks the player to move a combatant on the battle grid: never, at the start of a turn, or before each action.
/// Stored data contains these numbers, so they must not change.
/// </summary>
public enum AutoGridMoveType { None = 0, FirstAction = 1, Always = 2 }

public class BattleSystemSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public BattleGridSettings gridSettings = new();
    public BattleGridHighlightSettings gridHighlights = new();

    /// <summary>The rules that apply outside battles.</summary>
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

    /// <summary>Returns the battle system of a type, or null for an unknown type.</summary>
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

    /// <summary>
    /// Called by editors when the type of a status value has changed. Removes the value from the bonuses that battles
    /// give, unless it is consumable.
    /// </summary>
    public void SetStatusValueType(int index, StatusValueType type)
    {
        if (type == StatusValueType.Consumable)
            return;
        foreach (BaseBattle system in (BaseBattle[])[turnBased, activeTime, realTime, phase])
            system.bonuses.RemoveStatusValue(index);
    }
}
