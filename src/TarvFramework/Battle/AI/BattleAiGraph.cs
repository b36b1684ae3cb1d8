using System;
using System.Collections.Generic;

namespace TarvFramework.AI.Steps;

/// <summary>
/// One step of a battle AI. On its way from step to step the AI gathers combatants in one list, the found targets, until
/// a step answers an action.
/// </summary>
public abstract class BaseAIStep : CoreAIStep
{
    /// <summary>A step switched off leads on to <see cref="next"/> at once.</summary>
    public bool active = true;

    /// <summary>The index of the step that follows; −1 ends the AI.</summary>
    public int next = -1;

    public override bool IsEnabled => active;

    public override string GetNodeName() => "";

    public override string GetNodeDetails() => "";

    public override string GetNextName(int index) => "Next";

    public override int GetNextCount() => 1;

    public override int GetNext(int index) => next;

    public override void SetNext(int index, int next) => this.next = next;

    /// <summary>Answers an action only when the AI is to end with it.</summary>
    /// <param name="currentStep">The step sets it to the index of the one that follows.</param>
    /// <param name="foundTargets">May be read, sorted, extended and emptied.</param>
    public virtual BaseAction? Execute(ref int currentStep, Combatant user, List<Combatant> allies, List<Combatant> enemies, List<Combatant> foundTargets) => throw new NotImplementedException();

    /// <summary>A new list.</summary>
    protected List<Combatant> GetTargetList(BattleAITargetType type, bool excludeSelf, bool excludeFoundTargets, Combatant user, List<Combatant> allies, List<Combatant> enemies, List<Combatant> foundTargets) => throw new NotImplementedException();

    /// <summary>The found targets, or those of the user's last action when there are none.</summary>
    protected List<Combatant> GetPreferredTargets(Combatant user, List<Combatant> foundTargets) => throw new NotImplementedException();
}

/// <summary>A step that asks something: <see cref="BaseAIStep.next"/> follows when it holds.</summary>
public abstract class BaseAICheckStep : BaseAIStep
{
    public int nextFail = -1;

    public override string GetNextName(int index) => index switch { 0 => "Success", 1 => "Failed", _ => "" };

    public override int GetNextCount() => 2;

    public override int GetNext(int index) => index switch { 0 => next, 1 => nextFail, _ => -1 };

    public override void SetNext(int index, int next)
    {
        if (index == 0)
            this.next = next;
        else if (index == 1)
            nextFail = next;
    }
}
