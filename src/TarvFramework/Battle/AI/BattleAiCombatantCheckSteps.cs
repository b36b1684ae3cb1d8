/*
 * Holds the options of steps that branch on turns, action bars or status. As check steps they have
 * two exits: exit 0 is next, for success, and exit 1 is nextFail. Either one ends the AI if it is
 * −1.
 */
using System;
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;

namespace TarvFramework.AI.Steps;

[TarvEditorHelp("Check Turn")]
public class CheckTurnStep : BaseAICheckStep
{
    public bool everyTurn;
    public int turn = 1;
    public ValueCheck check;
}

[TarvEditorHelp("Check Turn Value")]
public class CheckTurnValueStep : BaseAICheckStep
{
    public bool useAverage;
    public bool onlyBattle = true;
    public VariableValueCheck check;
    public int turn = 1;
}

[TarvEditorHelp("Check Action Bar")]
public class CheckActionBarStep : BaseAICheckStep
{
    public bool usedActionBar;
    public bool useAverage;
    public bool onlyBattle = true;
    public VariableValueCheck check;
    public int turn = 1;
}

[TarvEditorHelp("Check Status")]
public class CheckStatusStep : BaseAICheckStep
{
    public bool forceKnowledge;
    public Needed needed;
    /// <summary>
    /// Starts with one entry, so a new step already has a requirement to fill in.
    /// </summary>
    public StatusRequirement[] req = [new()];

    public bool CheckRequirements(Combatant user, Combatant target) => throw new NotImplementedException();
}
