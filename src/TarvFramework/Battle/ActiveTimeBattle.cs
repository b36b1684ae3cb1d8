using System;

namespace TarvFramework;

/// <summary>
/// Every combatant has a time bar, which fills by a formula: who has filled it chooses and acts, and each action takes
/// its cost off the bar.
/// </summary>
public class ActiveTimeBattle : BaseBattle
{
    /// <summary>The next action doesn't wait for the previous one to end.</summary>
    public bool dynamicCombat;

    /// <summary>Seconds between the starts of two actions in dynamic combat.</summary>
    public float minTimeBetween;

    /// <summary>What a bar gains with each tick.</summary>
    [TarvEditorInfo(TarvDataType.Formula)] public int timeFormulaID;
    public float initialValueTime;

    /// <summary>What a bar holds when the battle starts.</summary>
    [TarvEditorInfo(TarvDataType.Formula)] public int startFormulaID;
    public float initialValueStart;

    /// <summary>From here on a combatant may choose.</summary>
    public float menuBorder = 1000;

    /// <summary>From here on what it has chosen may be performed; also the cost of an action that ends the turn.</summary>
    public float actionBorder = 1000;
    public float maxTimebar = 1000;

    /// <summary>Seconds of battle time; ticks of time and of actions take turns.</summary>
    public float tickInterval = 0.05f;

    // When the bars stop filling.
    public bool menuPause = true;
    public bool choosingPause;
    public bool actionPause;

    /// <summary>Several actions can be chosen before they are used, as long as their costs fit on the bar.</summary>
    public bool multiChoice;

    /// <summary>All chosen actions are used before the combatant chooses again.</summary>
    public bool useAllActions;
    public UseTimebarAction useTimebarAction;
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

    // What a command that doesn't end the turn takes off the bar.
    public bool itemEndTurn = true;
    public float itemTimebarUse = 1000;
    public bool defendEndTurn = true;
    public float defendTimebarUse = 1000;
    public bool escapeEndTurn = true;
    public float escapeTimebarUse = 1000;
    public bool noneEndTurn = true;
    public float noneTimebarUse = 1000;
    public bool changeEndTurn = true;
    public float changeTimebarUse = 1000;
    public bool gridMoveEndTurn = true;
    public float gridMoveTimebarUse = 1000;
    public bool canAutoAttack = true;
    public bool blockAutoAttackMenu;
    public ActionTimeSettings actionTime = new();

    /// <summary>An event holds the bars.</summary>
    public bool BlockTick { get; set; }

    public override bool IsDynamicCombat() => dynamicCombat;

    public override bool CanChoose(Combatant combatant) => throw new NotImplementedException();

    public override bool CanDecreaseActionTime(Combatant combatant) => actionTime.CanDecrease(combatant);

    public override bool CanCounter => canCounter;

    public override bool DeathImmediately => deathImmediately;

    public override bool EndImmediately => endImmediately;

    public override bool MenuBlockAutoAttack => blockAutoAttackMenu;

    public override bool CanAutoAttack => canAutoAttack;

    public override bool DefeatOnPlayerDeath => defeatPlayerDead;

    public override bool DefendFirst => defendFirst;

    public override Combatant? SelectingCombatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public override float GetDefendActionCost(Combatant user) => Cost(defendEndTurn, defendTimebarUse);

    public override float GetEscapeActionCost(Combatant user) => Cost(escapeEndTurn, escapeTimebarUse);

    public override float GetNoneActionCost(Combatant user) => Cost(noneEndTurn, noneTimebarUse);

    public override float GetChangeMemberActionCost(Combatant user) => Cost(changeEndTurn, changeTimebarUse);

    public override float GetGridMoveActionCost(Combatant user) => Cost(gridMoveEndTurn, gridMoveTimebarUse);

    private float Cost(bool endsTurn, float use) => endsTurn ? actionBorder : use;

    public override bool UseControlMap() => throw new NotImplementedException();

    public override void StartBattle(bool changed) => throw new NotImplementedException();

    public override void Tick() => throw new NotImplementedException();

    public override bool DoCombatantTick() => throw new NotImplementedException();

    protected override void PerformNextAction3() => throw new NotImplementedException();

    public override void PerformingAction(BaseAction action) => throw new NotImplementedException();

    public override void ActionFinished(BaseAction? action) => throw new NotImplementedException();

    public override void EndBattle() => throw new NotImplementedException();
}

/// <summary>A limit on the time for choosing; when it is up, the turn ends.</summary>
public class ActionTimeSettings : BaseData
{
    public bool useActionTime;

    /// <summary>What is left of the last turn is added.</summary>
    public bool keepUnusedTime;
    public ActionTimeDecreaseType decreaseType;

    /// <summary>Seconds.</summary>
    public FloatValue actionTime = new(1);

    public bool HasTime(Combatant combatant) => !useActionTime || combatant.Battle.ActionTime > 0;

    /// <summary>The time runs down now.</summary>
    public bool CanDecrease(Combatant combatant) => throw new NotImplementedException();

    /// <summary>Gives the combatant its time for the turn.</summary>
    public void SetActionTime(Combatant combatant) => throw new NotImplementedException();
}

/// <summary>What an action takes of the actions per turn.</summary>
public class ActionCost : BaseData
{
    /// <summary>All that is left, and at least <see cref="cost"/>.</summary>
    public bool useRemaining;
    public FloatValue cost = new(1);

    public float GetCost(Combatant user) => GetCost(user, null, null);

    public float GetCost(Combatant user, VariableHandler? localVariables, SelectedDataHandler? selectedData)
    {
        var value = cost.GetValue(user, user, localVariables, selectedData);
        return useRemaining ? Math.Max(value, user.Battle.ActionBar - user.Battle.UsedActionBar) : value;
    }
}

/// <summary>When chosen actions are performed. Stored by number.</summary>
public enum UseTimebarAction { ActionBorder = 0, MaxTimebar = 1, EndTurn = 2 }

/// <summary>When the action time runs down. Stored by number.</summary>
public enum ActionTimeDecreaseType { Always = 0, WhileChoosing = 1, WhileInAction = 2 }
