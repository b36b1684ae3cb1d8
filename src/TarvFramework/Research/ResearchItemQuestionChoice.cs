namespace TarvFramework;

/// <summary>Asks before research starts or is given up.</summary>
public class ResearchItemQuestionChoice : AskedQuestion
{
    private ResearchItem? item;
    private Combatant? combatant;

    /// <param name="combatant">Whose costs are shown.</param>
    public void Show(ResearchItem item, QuestionClosed parent, Combatant? combatant)
    {
        (this.item, this.combatant) = (item, combatant);
        Show(parent);
    }

    protected override string Fill(string text) => item?.Fill(text, combatant) ?? text;
}
