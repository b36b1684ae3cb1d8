/*
 * Declares the settings of event steps that deal with combatants in a battle: who is spawned,
 * placed, removed or joined, who is blocked or AI controlled, and how action bars, action times
 * and turn values are changed or checked. A step keeps its settings in public fields, whose
 * initializers are the defaults of a new step. The event passes itself to Execute, and each
 * Execute here throws NotImplementedException before it reads a field or calls StepFinished. The
 * steps share no state and don't call each other.
 */
using System;
using TarvFramework.AI.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Spawn Combatants")]
public class SpawnCombatantsStep : BaseEventStep
{
    /// <summary>
    /// Starts as true while id starts as 0. Since 0 is also a valid actor index, id alone can't
    /// show whether a single actor was chosen, so the two fields have to be read together.
    /// </summary>
    public bool all = true;
    public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Place At Spots")]
public class PlaceAtSpotsStep : BaseEventStep
{
    public bool all = true;
    /// <summary>
    /// Created with the step even though "all" starts as true, so switching "all" off leaves an
    /// object here and not null.
    /// </summary>
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Destroy Combatants")]
public class DestroyCombatantsStep : BaseEventStep
{
    /// <summary>
    /// The two flags start differently: this one has to be switched on, "all" has to be switched
    /// off.
    /// </summary>
    public bool player;
    public bool all = true;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Join Battle")]
public class JoinBattleStep : BaseEventStep
{
    public bool newGroup;
    /// <summary>
    /// Is 0 on a new step whether or not newGroup is set, so only newGroup can tell a chosen
    /// faction 0 from an untouched field.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public EventObjectSetting usedObject = new();
    public bool markTemporary;
    public CombatantGroupMember member = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Leave Battle")]
public class LeaveBattleStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool removeFromGroup;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Battle AI")]
public class BlockBattleAIStep : BaseEventStep
{
    /// <summary>
    /// False on a new step, which stands for unblocking, so a block has to be chosen explicitly.
    /// </summary>
    public bool block;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Aggression State")]
public class ChangeAggressionStateStep : BaseEventStep
{
    public bool isAggressive;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change AI Controlled")]
public class ChangeAIControlledStep : BaseEventStep
{
    public bool aiControlled;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Action Time Running")]
public class ChangeActionTimeRunningStep : BaseEventStep
{
    public bool isRunnning;
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>
/// Has no fields of its own, so two instances differ only in what they inherit.
/// </summary>
[TarvEditorHelp("Cancel Death")]
public class CancelDeathStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>
/// Holds the same five fields with the same defaults as the two classes after it. Each class
/// declares them itself, so a new field or a changed default has to be repeated in all three if
/// they are to stay alike.
/// </summary>
public class ChangeActionBarStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public bool usedActionBar;
    /// <summary>
    /// Set explicitly, so this default doesn't depend on which operator has the value zero. The
    /// rounding below has no initializer and starts as its type's default value.
    /// </summary>
    public FormulaOperator op = FormulaOperator.Set;
    public EventFloat value = new();
    public Rounding rounding;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeActionTimeStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public bool usedActionBar;
    public FormulaOperator op = FormulaOperator.Set;
    public EventFloat value = new();
    public Rounding rounding;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class ChangeTurnValueStep : BaseEventStep
{
    public EventObjectSetting user = new();
    public bool usedActionBar;
    public FormulaOperator op = FormulaOperator.Set;
    public EventFloat value = new();
    public Rounding rounding;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>
/// Shares its eight fields and their defaults with the three check steps after it, each of which
/// declares them again. These classes derive from BaseEventStep and not from BaseEventCheckStep, so
/// their only entry point here is Execute.
/// </summary>
public class CheckActionBarStep : BaseEventStep
{
    public VariableValueCheck check;
    public EventFloat turn = new();
    /// <summary>
    /// Null on a new step, unlike turn, so a reader has to test it first. Null also keeps "no
    /// second value" apart from a second value of zero.
    /// </summary>
    public EventFloat? turn2;
    public Needed needed = Needed.One;
    public EventObjectSetting checkObject = new();
    public bool usedActionBar;
    public bool useAverage;
    public bool onlyBattle = true;

    /// <summary>
    /// Reading this property throws, so tools that read properties by reflection hit the exception
    /// too. In expressions inside this class, the simple name means this property and not the class
    /// of the same name.
    /// </summary>
    public bool IsAggressiveStep => throw new NotImplementedException();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckActionTimeStep : BaseEventStep
{
    public VariableValueCheck check;
    public EventFloat turn = new();
    public EventFloat? turn2;
    public Needed needed = Needed.One;
    public EventObjectSetting checkObject = new();
    public bool usedActionBar;
    public bool useAverage;
    public bool onlyBattle = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckTurnStep : BaseEventStep
{
    public VariableValueCheck check;
    public EventFloat turn = new();
    public EventFloat? turn2;
    public Needed needed = Needed.One;
    public EventObjectSetting checkObject = new();
    public bool usedActionBar;
    public bool useAverage;
    public bool onlyBattle = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class CheckTurnValueStep : BaseEventStep
{
    public VariableValueCheck check;
    public EventFloat turn = new();
    public EventFloat? turn2;
    public Needed needed = Needed.One;
    public EventObjectSetting checkObject = new();
    public bool usedActionBar;
    public bool useAverage;
    public bool onlyBattle = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class IsActionTimeRunningStep : BaseEventStep
{
    /// <summary>
    /// Has no initializer, so it starts as the default value of Needed, whereas the check steps
    /// above name Needed.One explicitly. The setting matters because one object selection can yield
    /// several combatants, whose states must be combined into one answer.
    /// </summary>
    public Needed needed;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class IsAggressiveStep : BaseEventStep
{
    public Needed needed;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class IsAIControlledStep : BaseEventStep
{
    public Needed needed;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

public class IsBattleAIBlockedStep : BaseEventStep
{
    public Needed needed;
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
