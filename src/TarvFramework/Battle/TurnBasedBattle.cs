namespace TarvFramework;

public class TurnBasedBattle : BaseData
{
    public MouseTouch mode; // TODO starts as: `Classic`
    public bool dynamicCombat;

    /// <summary>Seconds.</summary>
    public float minTimeBetween;
    [TarvEditorInfo(TarvDataType.Formula)] public int turnFormulaID;
    public float initialValueTurn;
    public bool invertTurnOrder;
    public bool autoCallBattleMenu = true;
    public int battleMenuKey;
    public bool battleMenuKeyCloses;
    public bool battleMenuKeyEndsTurn;
    public bool canCounter = true;
    public bool defeatPlayerDead;
    public bool deathImmediately;
    public bool endImmediately;
    public bool defendFirst;
    public bool selectingControlMap;
    public bool canAutoAttack = true;
    public bool blockAutoAttackMenu;
    public ActionsPerTurnSettings actionsPerTurn = new();
    public ActionTimeSettings actionTime = new();
    public EnemyCounting turnOrderCounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] turnOrderSelectingInfo = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] turnOrderNoneInfo = [];
}

public class ActionsPerTurnSettings : BaseData
{
    public FloatValue actionsPerTurn = new(1);
    public bool addActionsPerTurn;
    public ActionCost defaultActionCostSetting = new();
    public bool ownAbilityCost;
    public ActionCost? defaultAbilityCostSetting;
    public bool ownItemCost;
    public ActionCost? defaultItemCostSetting;
    public bool ownDefendCost;
    public ActionCost? defendCostSetting;
    public bool ownEscapeCost;
    public ActionCost? escapeCostSetting;
    public bool ownNoneCost;
    public ActionCost? noneCostSetting;
    public bool ownChangeMemberCost;
    public ActionCost? changeMemberCostSetting;
    public bool ownGridMoveCost;
    public ActionCost? gridMoveCostSetting;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: activeCommand, useMultiTurns, addActionsPerTurn, defaultActionCost, defaultAbilityCost, defaultItemCost, defendCost, escapeCost, noneCost, changeMemberCost, gridMoveCost
    }
}
