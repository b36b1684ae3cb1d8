using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>How a turn-based battle is paced. Stored by number.</summary>
public enum TurnBasedMode
{
    /// <summary>All choose first, then all act.</summary>
    Classic = 0,

    /// <summary>Each action follows right on its choice.</summary>
    Active = 1,

    /// <summary>Every turn is that of one combatant, so that a fast one has several before a slow one.</summary>
    MultiTurns = 2,
}

/// <summary>Every turn the living combatants are sorted by a formula, then choose and act in that order.</summary>
public class TurnBasedBattle : BaseBattle
{
    public TurnBasedMode mode;

    /// <summary>The next action doesn't wait for the previous one to end.</summary>
    public bool dynamicCombat;

    /// <summary>Seconds between the starts of two actions in dynamic combat.</summary>
    public float minTimeBetween;
    [TarvEditorInfo(TarvDataType.Formula)] public int turnFormulaID;
    public float initialValueTurn;

    /// <summary>The lowest value acts first.</summary>
    public bool invertTurnOrder;
    public bool autoCallBattleMenu = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int battleMenuKey;
    public bool battleMenuKeyCloses;
    public bool battleMenuKeyEndsTurn;
    public bool canCounter = true;
    public bool defeatPlayerDead;
    public bool deathImmediately;
    public bool endImmediately;
    public bool defendFirst;

    /// <summary>The control map of the member who chooses is used, and only while it chooses.</summary>
    public bool selectingControlMap;
    public bool canAutoAttack = true;
    public bool blockAutoAttackMenu;
    public ActionsPerTurnSettings actionsPerTurn = new();
    public ActionTimeSettings actionTime = new();

    /// <summary>How displays number the turn order.</summary>
    public EnemyCounting turnOrderCounter;
    [TarvEditorArray(TarvDataType.Language)] public string[] turnOrderSelectingInfo = PerLanguage.Text("");

    /// <summary>Of a combatant outside the turn order.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] turnOrderNoneInfo = PerLanguage.Text("");

    /// <summary>Displays of the turn order are out of date.</summary>
    public event Notify? UpdateHUD;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("activeCommand", out bool active))
            mode = !active ? TurnBasedMode.Classic : data.Get("useMultiTurns", false) ? TurnBasedMode.MultiTurns : TurnBasedMode.Active;
        actionsPerTurn.ReadOlder(data);
    }

    public override bool IsDynamicCombat() => dynamicCombat;

    public override bool CanChoose(Combatant combatant) =>
        combatant.Battle.UsedActionBar < combatant.Battle.ActionBar && actionTime.HasTime(combatant);

    public override bool CanDecreaseActionTime(Combatant combatant) => actionTime.CanDecrease(combatant);

    public override bool CanCounter => canCounter;

    public override bool DeathImmediately => deathImmediately;

    public override bool EndImmediately => endImmediately;

    public override bool MenuBlockAutoAttack => blockAutoAttackMenu;

    public override bool CanAutoAttack => canAutoAttack;

    public override bool DefeatOnPlayerDeath => defeatPlayerDead;

    public override bool DefendFirst => defendFirst;

    public override Combatant? SelectingCombatant { get; set; }

    public override float GetDefendActionCost(Combatant user) =>
        actionsPerTurn.GetCost(user, actionsPerTurn.ownDefendCost, actionsPerTurn.defendCostSetting);

    public override float GetEscapeActionCost(Combatant user) =>
        actionsPerTurn.GetCost(user, actionsPerTurn.ownEscapeCost, actionsPerTurn.escapeCostSetting);

    public override float GetNoneActionCost(Combatant user) =>
        actionsPerTurn.GetCost(user, actionsPerTurn.ownNoneCost, actionsPerTurn.noneCostSetting);

    public override float GetChangeMemberActionCost(Combatant user) =>
        actionsPerTurn.GetCost(user, actionsPerTurn.ownChangeMemberCost, actionsPerTurn.changeMemberCostSetting);

    public override float GetGridMoveActionCost(Combatant user) =>
        actionsPerTurn.GetCost(user, actionsPerTurn.ownGridMoveCost, actionsPerTurn.gridMoveCostSetting);

    public override void BattleMenuCanceled(Combatant user) => throw new NotImplementedException();

    public override bool UseControlMap() => throw new NotImplementedException();

    public override void StartBattle(bool changed) => throw new NotImplementedException();

    public override void RemoveFromOrder(Combatant combatant) => throw new NotImplementedException();

    public override void OrderChange(Combatant combatant, int change) => throw new NotImplementedException();

    public override void CombatantChanged(Combatant? oldCombatant, Combatant? newCombatant) => throw new NotImplementedException();

    public override void Tick() => throw new NotImplementedException();

    public override void ActionAdded(BaseAction? action) => throw new NotImplementedException();

    protected override void PerformNextAction3() => throw new NotImplementedException();

    public override void PerformingAction(BaseAction action) => throw new NotImplementedException();

    public override void ActionFinished(BaseAction? action) => throw new NotImplementedException();

    public void FireHUDUpdate() => UpdateHUD.Tell(static listener => listener());

    /// <summary>The turn formula's result.</summary>
    public float GetTurnCalculation(Combatant combatant) => throw new NotImplementedException();

    /// <summary>Somebody changed the values of the turn order.</summary>
    public void TurnValuesUpdated() => throw new NotImplementedException();

    /// <summary>Who is to come, over the coming turns too.</summary>
    /// <param name="maximumLength">−1 for no limit.</param>
    public List<Combatant> GetTurnOrder(int maximumLength) => throw new NotImplementedException();

    public string GetTurnOrderInfo(Combatant combatant) => throw new NotImplementedException();
}

/// <summary>How much a combatant may do in a turn, and what each command takes of that.</summary>
public class ActionsPerTurnSettings : BaseData
{
    /// <summary>Can be a fraction; who has more than 0 left may choose.</summary>
    public FloatValue actionsPerTurn = new(1);

    /// <summary>What is left of the last turn stays; else it is lost.</summary>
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

    /// <summary>Gives the combatant what it may do in this turn.</summary>
    public void SetActionsPerTurn(Combatant? combatant) => throw new NotImplementedException();

    /// <summary>The command's own cost, or the default of all actions.</summary>
    public float GetCost(Combatant user, bool own, ActionCost? cost) => (own && cost != null ? cost : defaultActionCostSetting).GetCost(user);

    /// <summary>Reads what older data holds among the battle system's own settings: all this, or the costs as plain values.</summary>
    internal void ReadOlder(DataObject data)
    {
        if (data.Contains<bool>(nameof(addActionsPerTurn)))
        {
            SetData(data);
            return;
        }
        if (data.GetFile("defaultActionCost") is not { } cost)
            return;
        defaultActionCostSetting.cost.SetData(cost);
        Read(ownAbilityCost, "defaultAbilityCost", ref defaultAbilityCostSetting);
        Read(ownItemCost, "defaultItemCost", ref defaultItemCostSetting);
        Read(ownDefendCost, "defendCost", ref defendCostSetting);
        Read(ownEscapeCost, "escapeCost", ref escapeCostSetting);
        Read(ownNoneCost, "noneCost", ref noneCostSetting);
        Read(ownChangeMemberCost, "changeMemberCost", ref changeMemberCostSetting);
        Read(ownGridMoveCost, "gridMoveCost", ref gridMoveCostSetting);

        void Read(bool own, string key, ref ActionCost? setting)
        {
            if (!own)
                return;
            setting = new();
            if (data.GetFile(key) is { } older)
                setting.cost.SetData(older);
        }
    }
}

/// <summary>By the value that a combatant's turn has; the highest first. Equal values keep no order.</summary>
public class TurnSorter(bool inverse) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) => Order(y!.Battle.TurnValue.CompareTo(x!.Battle.TurnValue), inverse);

    internal static int Order(int order, bool inverse) => inverse ? -order : order;
}

/// <summary>The same for the forecast of the coming turns.</summary>
public class DummyTurnSorter(bool inverse) : IComparer<Combatant>
{
    public int Compare(Combatant? x, Combatant? y) =>
        TurnSorter.Order(y!.Battle.TurnValueDummy.CompareTo(x!.Battle.TurnValueDummy), inverse);
}
