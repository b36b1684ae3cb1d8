using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Action Time Running"), TarvNodeInfo("Battle/Combatant")]
public class ChangeActionTimeRunningStep : BaseEventStep
{
    /// <summary>Whether the time limit for the combatants' turns runs down; false to stop it.</summary>
    public bool isRunnning;
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}: {(isRunnning ? "Is Running" : "Is Not Running")}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Battle.ActionTimeRunning = isRunnning;
    }
}

/// <summary>Base class of the steps that change a value that each combatant has in battle, such as the time left for the turn.</summary>
public abstract class TurnStateStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public FormulaOperator op = FormulaOperator.Set;

    /// <summary>
    /// The number to set, add, subtract and so on, depending on <see cref="op"/>. A random number is chosen again for each combatant.
    /// </summary>
    public EventFloat value = new();
    public Rounding rounding;

    public override string GetNodeDetails() => $"{user}: {op} {value}";

    protected IEnumerable<CombatantBattle> States(BaseEvent baseEvent) => user.GetCombatant(baseEvent).Select(static combatant => combatant.Battle);

    protected float Change(BaseEvent baseEvent, float number)
    {
        ValueHelper.UseOperator(ref number, value.GetValue(baseEvent), op);
        return ValueHelper.GetRounded(number, rounding);
    }
}

/// <summary>Base class of the steps that check a value that each combatant has in battle, such as the time left for the turn.</summary>
public abstract class TurnStateCheckStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public Needed needed = Needed.One;
    public EventObjectSetting checkObject = new();

    /// <summary>Whether to check the average value of the combatant's group, instead of the combatant's own value.</summary>
    public bool useAverage;

    /// <summary>Whether the average includes only members of the battle group; used only if <see cref="useAverage"/> is true.</summary>
    public bool onlyBattle = true;

    protected bool Compare(BaseEvent baseEvent, EventFloat value, EventFloat? value2)
    {
        var limit = value.GetValue(baseEvent);
        var limit2 = value2?.GetValue(baseEvent) ?? 0;
        var results = ComponentHelper.GetCombatants(checkObject.GetObject(baseEvent)).Select(combatant =>
            ValueHelper.CheckVariableValue(Read(combatant), limit, limit2, check));
        return needed.Passes(results);
    }

    /// <summary>Returns the number to check: the combatant's own, or the average of the group.</summary>
    protected abstract float Read(Combatant combatant);
}

[TarvEditorHelp("Change Action Bar"), TarvNodeInfo("Battle/Combatant", "Combatant/Status")]
public class ChangeActionBarStep : TurnStateStep
{
    /// <summary>Whether to change how much of the action bar is reserved for chosen actions, instead of how full the bar is.</summary>
    public bool usedActionBar;

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var state in States(baseEvent))
            if (usedActionBar)
                state.UsedActionBar = Change(baseEvent, state.UsedActionBar);
            else
                state.ActionBar = Change(baseEvent, state.ActionBar);
    }
}

/// <summary>Changes the time that combatants have left for their turns, in seconds.</summary>
[TarvEditorHelp("Change Action Time"), TarvNodeInfo("Battle/Combatant", "Combatant/Status")]
public class ChangeActionTimeStep : TurnStateStep
{
    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var state in States(baseEvent))
            state.ActionTime = Change(baseEvent, state.ActionTime);
    }
}

/// <summary>Changes the turn values of combatants, which decide who acts next.</summary>
[TarvEditorHelp("Change Turn Value"), TarvNodeInfo("Battle/Combatant", "Combatant/Status")]
public class ChangeTurnValueStep : TurnStateStep
{
    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var state in States(baseEvent))
            // TurnValueDummy is changed too, since the turn order that players see in advance is calculated from it.
            state.TurnValue = state.TurnValueDummy = Change(baseEvent, state.TurnValue);
        if (Tarv.Battle.IsTurnBased)
            Tarv.BattleSystem.turnBased.TurnValuesUpdated();
    }
}

[TarvEditorHelp("Check Action Bar"), TarvNodeInfo("Battle/Combatant", "Combatant/Status", "Check/Battle")]
public class CheckActionBarStep : TurnStateCheckStep
{
    public EventFloat turn = new();
    public EventFloat? turn2;

    /// <summary>Whether to check how much of the action bar is reserved for chosen actions, instead of how full the bar is.</summary>
    public bool usedActionBar;

    public override string GetNodeDetails() => $"{checkObject}: {Comparison(check, turn, turn2)}";

    protected override bool Check(BaseEvent baseEvent) => Compare(baseEvent, turn, turn2);

    protected override float Read(Combatant combatant) => CombatantReadings.ActionBar(combatant, usedActionBar, useAverage, onlyBattle);
}

[TarvEditorHelp("Check Action Time"), TarvNodeInfo("Battle/Combatant", "Combatant/Status", "Check/Battle")]
public class CheckActionTimeStep : TurnStateCheckStep
{
    public EventFloat checkValue = new();
    public EventFloat? checkValue2;

    public override string GetNodeDetails() => $"{checkObject}: {Comparison(check, checkValue, checkValue2)}";

    protected override bool Check(BaseEvent baseEvent) => Compare(baseEvent, checkValue, checkValue2);

    protected override float Read(Combatant combatant) => CombatantReadings.ActionTime(combatant, max: false, useAverage, onlyBattle);
}

/// <summary>Checks how many turns the combatants have started in this battle.</summary>
[TarvEditorHelp("Check Turn"), TarvNodeInfo("Battle/Combatant", "Combatant/Status", "Check/Battle")]
public class CheckTurnStep : TurnStateCheckStep
{
    public EventFloat turn = new();
    public EventFloat? turn2;

    public override string GetNodeDetails() => $"{checkObject}: {Comparison(check, turn, turn2)}";

    protected override bool Check(BaseEvent baseEvent) => Compare(baseEvent, turn, turn2);

    protected override float Read(Combatant combatant) => CombatantReadings.Turn(combatant, useAverage, onlyBattle);
}

[TarvEditorHelp("Check Turn Value"), TarvNodeInfo("Battle/Combatant", "Combatant/Status", "Check/Battle")]
public class CheckTurnValueStep : TurnStateCheckStep
{
    public EventFloat turn = new();
    public EventFloat? turn2;

    public override string GetNodeDetails() => $"{checkObject}: {Comparison(check, turn, turn2)}";

    protected override bool Check(BaseEvent baseEvent) => Compare(baseEvent, turn, turn2);

    protected override float Read(Combatant combatant) => CombatantReadings.TurnValue(combatant, useAverage, onlyBattle);
}

[TarvEditorHelp("Is Action Time Running"), TarvNodeInfo("Battle/Combatant", "Check/Battle")]
public class IsActionTimeRunningStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{onObject}";

    protected override bool Check(BaseEvent baseEvent) =>
        needed.Passes(onObject.GetCombatant(baseEvent).Select(static combatant => combatant.Battle.ActionTimeRunning));
}
