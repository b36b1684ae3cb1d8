using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Change Action Time Running"), TarvNodeInfo("Battle/Combatant")]
public class ChangeActionTimeRunningStep : BaseEventStep
{
    public bool isRunnning;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Action Bar"), TarvNodeInfo("Battle/Combatant", "Combatant/Status")]
public class ChangeActionBarStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public bool usedActionBar;
    public FormulaOperator op = FormulaOperator.Set;
    public EventFloat value = new();
    public Rounding rounding;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Action Time"), TarvNodeInfo("Battle/Combatant", "Combatant/Status")]
public class ChangeActionTimeStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public FormulaOperator op = FormulaOperator.Set;
    public EventFloat value = new();
    public Rounding rounding;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Turn Value"), TarvNodeInfo("Battle/Combatant", "Combatant/Status")]
public class ChangeTurnValueStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public FormulaOperator op = FormulaOperator.Set;
    public EventFloat value = new();
    public Rounding rounding;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Action Bar"), TarvNodeInfo("Battle/Combatant", "Combatant/Status", "Check/Battle")]
public class CheckActionBarStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat turn = new();
    public EventFloat? turn2;
    public Needed needed = Needed.One;
    public EventObjectSetting checkObject = new();
    public bool usedActionBar;

    /// <summary>Of the combatant's group.</summary>
    public bool useAverage;

    public bool onlyBattle = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Action Time"), TarvNodeInfo("Battle/Combatant", "Combatant/Status", "Check/Battle")]
public class CheckActionTimeStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    public EventFloat? checkValue2;
    public Needed needed = Needed.One;
    public EventObjectSetting checkObject = new();
    public bool useAverage;
    public bool onlyBattle = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Turn"), TarvNodeInfo("Battle/Combatant", "Combatant/Status", "Check/Battle")]
public class CheckTurnStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat turn = new();
    public EventFloat? turn2;
    public Needed needed = Needed.One;
    public EventObjectSetting checkObject = new();
    public bool useAverage;
    public bool onlyBattle = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Turn Value"), TarvNodeInfo("Battle/Combatant", "Combatant/Status", "Check/Battle")]
public class CheckTurnValueStep : BaseEventCheckStep
{
    public VariableValueCheck check;
    public EventFloat turn = new();
    public EventFloat? turn2;
    public Needed needed = Needed.One;
    public EventObjectSetting checkObject = new();
    public bool useAverage;
    public bool onlyBattle = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Action Time Running"), TarvNodeInfo("Battle/Combatant", "Check/Battle")]
public class IsActionTimeRunningStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
