using System;
using Halden;

namespace TarvFramework;

/// <summary>Whole factions take turns: in its phase each member chooses and acts, then the next faction follows.</summary>
public class PhaseBattle : BaseBattle, IEventStarter
{
    /// <summary>Each action follows right on its choice; else all members choose first.</summary>
    public bool activeCommand;

    /// <summary>The next action doesn't wait for the previous one to end.</summary>
    public bool dynamicCombat;

    /// <summary>Seconds between the starts of two actions in dynamic combat.</summary>
    public float minTimeBetween;

    /// <summary>The factions follow each other by a formula; else by <see cref="sorter"/>.</summary>
    public bool calculatePhase;
    [TarvEditorInfo(TarvDataType.Formula)] public int phaseFormulaID;
    public float initialValuePhase;

    /// <summary>A faction has the sum of its members' results; else the highest.</summary>
    public bool sumValues;
    public TypeSorter sorter = new();

    /// <summary>A faction's members follow each other by a formula; else by <see cref="combatantSorter"/>.</summary>
    public bool calculateCombatantOrder;
    [TarvEditorInfo(TarvDataType.Formula)] public int combatantOrderFormulaID;
    public float initialValueCombatantOrder;
    public TypeSorter combatantSorter = new() { sorting = TypeSorting.None };
    public bool autoCallBattleMenu = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int battleMenuKey;
    public bool battleMenuKeyCloses;

    /// <summary>Closing by key leads back to the choice of a member.</summary>
    public bool battleMenuKeyBack;
    public bool canCounter = true;
    public bool defeatPlayerDead;
    public bool deathImmediately;
    public bool endImmediately;
    public bool defendFirst;

    /// <summary>The control map of the member who chooses is used, and only while it chooses.</summary>
    public bool selectingControlMap;
    public ActionsPerTurnSettings actionsPerTurn = new();
    public ActionTimeSettings actionTime = new();
    public PhaseCombatantChoice combatantChoice = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        actionsPerTurn.ReadOlder(data);
    }

    public override bool IsDynamicCombat() => dynamicCombat;

    public override bool CanChoose(Combatant combatant) =>
        combatant.Battle.UsedActionBar < combatant.Battle.ActionBar && actionTime.HasTime(combatant);

    public override bool CanDecreaseActionTime(Combatant combatant) => actionTime.CanDecrease(combatant);

    public override bool CanCounter => canCounter;

    public override bool DeathImmediately => deathImmediately;

    public override bool EndImmediately => endImmediately;

    public override bool IsMenuBackAllowed => throw new NotImplementedException();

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

    public override bool CombatantClicked(Combatant combatant) => throw new NotImplementedException();

    public override bool UseControlMap() => throw new NotImplementedException();

    public override void StartBattle(bool changed) => throw new NotImplementedException();

    public override void CombatantChanged(Combatant? oldCombatant, Combatant? newCombatant) => throw new NotImplementedException();

    public override void Tick() => throw new NotImplementedException();

    public override void ActionAdded(BaseAction? action) => throw new NotImplementedException();

    protected override void PerformNextAction3() => throw new NotImplementedException();

    public override void PerformingAction(BaseAction action) => throw new NotImplementedException();

    public override void ActionFinished(BaseAction? action) => throw new NotImplementedException();

    public override void EndBattle() => throw new NotImplementedException();

    /// <summary>Whose phase it is; −1 for nobody's.</summary>
    public int CurrentFactionID => throw new NotImplementedException();

    /// <summary>An event opens or closes a phase.</summary>
    public bool PhaseEventRunning => throw new NotImplementedException();

    /// <summary>Nobody of the current faction chooses any more, so that its phase ends with its actions.</summary>
    public void ClearCurrentFaction() => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => Tarv.Battle.BattleArena.Alive()?.DontDestroy();

    public void OnSceneLoaded() => Tarv.Battle.BattleArena.Alive()?.OnSceneLoaded();

    public WorldObject? StarterObject => Tarv.Battle.BattleArena.Alive()?.StarterObject;

    /// <param name="combatant">Who chooses next; none ends the faction's phase.</param>
    public void CombatantSelected(Combatant? combatant) => throw new NotImplementedException();
}
