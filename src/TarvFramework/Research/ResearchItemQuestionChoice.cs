namespace TarvFramework;

/// <summary>Asks the player for confirmation before research starts or is cancelled.</summary>
public class ResearchItemQuestionChoice : AskedQuestion
{
    private ResearchItem? item;
    private Combatant? combatant;

    /// <param name="combatant">The combatant whose costs are shown.</param>
    public void Show(ResearchItem item, QuestionClosed parent, Combatant? combatant)
    {
        (this.item, this.combatant) = (item, combatant);
        Show(parent);
    }

    protected override string Fill(string text) => item?.Fill(text, combatant) ?? text;
}
