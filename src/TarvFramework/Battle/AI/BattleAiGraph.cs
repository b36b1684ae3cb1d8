using System;
using System.Collections.Generic;

namespace TarvFramework.AI.Steps;

public abstract class BaseAIStep : CoreAIStep
{
    public bool active = true;
    public int next = -1;

    public virtual BaseAction? Execute(ref int currentStep, Combatant user, List<Combatant> allies, List<Combatant> enemies, FoundTargets foundTargets) => throw new NotImplementedException();
}

public class BaseAICheckStep : BaseAIStep
{
    public int nextFail = -1;
}
