using System;

namespace TarvFramework;

public class BattleSystemCheck : BaseData
{
    public bool turnBased = true;
    public bool activeTime = true;
    public bool realTime = true;
    public bool phase = true;
    public Consider gridBattles = Consider.Ignore;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: gainsStack, gainsShowText, gainsAutoClose, gainsAutoCloseTime, gainsAutoCloseBlockAccept
    }

    public bool Check() => throw new NotImplementedException();
}

public abstract class BaseBattle : BaseData
{
    public BattleControlBlock playerControl;
    public AllowTurnControl playerControlAllowTurn;
    public bool playerBattleMenu;
    public bool transferPlayerControl;
    public BattleControlBlock cameraControl;
    public AllowTurnControl cameraControlAllowTurn;
    public bool cameraBattleMenu;
    public AIDecisionTime aiDecisionTime = new();
    public bool allowMoveAI;
    public bool blockInBattleMoveAI;
    public bool allowInTurnMoveAI;
    public bool useMoveAIRange = true;
    public Range moveAIRange = new() { range = 50 };
    public TarvBattleStartEvent? startEvent;
    public TarvBattleEndEvent? victoryEvent;
    public TarvBattleEndEvent? escapeEvent;
    public TarvBattleEndEvent? defeatEvent;
    public TarvBattleEndEvent? leaveArenaEvent;
    public bool useLeaveArena;
    public Range leaveArenaRange = new() { range = 20 };
    public bool gainsUseInventoryAddType = true;
    public bool gainsCollectImmediately;
    public CollectBattleGainsSettings? collectGains;
    public bool gainsDropItems;
    public bool gainsDropAI;
    public bool gainsDropRecipes;
    public bool gainsDropMoney;
    public AutoGridMoveType playerAutoGridMove;
    public bool gridTurnEndOrientation;
    public BattleBonuses bonuses = new();

    public bool IsDynamicCombat() => throw new NotImplementedException();

    public bool CanChoose(Combatant combatant) => throw new NotImplementedException();

    public bool CanDecreaseActionTime(Combatant combatant) => throw new NotImplementedException();

    public bool CanCounter => throw new NotImplementedException();

    public bool DeathImmediately => throw new NotImplementedException();

    public bool EndImmediately => throw new NotImplementedException();

    public bool IsMenuBackAllowed => throw new NotImplementedException();

    public bool MenuBlockAutoAttack => throw new NotImplementedException();

    public bool CanAutoAttack => throw new NotImplementedException();

    public bool DefeatOnPlayerDeath => throw new NotImplementedException();

    public bool DefendFirst => throw new NotImplementedException();

    public Combatant SelectingCombatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void SetDecisionTime(Combatant combatant) => throw new NotImplementedException();

    public float GetDefendActionCost(Combatant user) => throw new NotImplementedException();

    public float GetEscapeActionCost(Combatant user) => throw new NotImplementedException();

    public float GetNoneActionCost(Combatant user) => throw new NotImplementedException();

    public float GetChangeMemberActionCost(Combatant user) => throw new NotImplementedException();

    public float GetGridMoveActionCost(Combatant user) => throw new NotImplementedException();

    public void BattleMenuCanceled(Combatant user) => throw new NotImplementedException();

    public bool CombatantClicked(Combatant combatant) => throw new NotImplementedException();

    public bool UseControlMap() => throw new NotImplementedException();

    public void StartBattle(bool changed) => throw new NotImplementedException();

    public void RemoveFromOrder(Combatant combatant) => throw new NotImplementedException();

    public void OrderChange(Combatant combatant, int change) => throw new NotImplementedException();

    public void CombatantChanged(Combatant oldCombatant, Combatant newCombatant) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public bool DoCombatantTick() => throw new NotImplementedException();

    public void ActionAdded(BaseAction action) => throw new NotImplementedException();

    public void ActionUnshifted(BaseAction action) => throw new NotImplementedException();

    public void PerformNextAction3() => throw new NotImplementedException();

    public void PerformingAction(BaseAction action) => throw new NotImplementedException();

    public void ActionFinished(BaseAction action) => throw new NotImplementedException();

    public void EndBattle() => throw new NotImplementedException();

    public void PerformNextAction() => throw new NotImplementedException();

    public BaseAction PerformAction(BaseAction action) => throw new NotImplementedException();

    public Combatant SetGroupAuto(Combatant combatant) => throw new NotImplementedException();

    public bool IsGroupAuto(Combatant combatant) => throw new NotImplementedException();

    public void FireHUDUpdate() => throw new NotImplementedException();

    public float GetTurnCalculation(Combatant combatant) => throw new NotImplementedException();

    public void TurnValuesUpdated() => throw new NotImplementedException();

    public string GetTurnOrderInfo(Combatant combatant) => throw new NotImplementedException();
}

public enum BattleControlBlock { None = 0, Battle = 1, AllActions = 2, PlayerActions = 3 }

public enum AllowTurnControl { None = 0, Always = 1, WhileChoosing = 2, WhileInAction = 3 }

public enum AutoGridMoveType { None = 0, FirstAction = 1, Always = 2 }

public class BattleSystemSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "battleSystem";

    public BattleGridSettings? gridSettings;
    public BattleGridHighlightSettings? gridHighlights;
    public FieldMode? fieldMode;
    public TurnBasedBattle? turnBased;
    public ActiveTimeBattle? activeTime;
    public RealTimeBattle? realTime;
    public PhaseBattle? phase;
}
