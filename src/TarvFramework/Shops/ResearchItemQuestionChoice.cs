using System;

namespace TarvFramework;

/// <summary>Asks before research starts or is given up.</summary>
public class ResearchItemQuestionChoice : BaseQuestion
{
    /// <param name="combatant">Whose costs are shown.</param>
    public void Show(ResearchItem item, QuestionClosed parent, Combatant? combatant) => throw new NotImplementedException();
}
