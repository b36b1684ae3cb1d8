using System.Text;

namespace TarvFramework;

/// <summary>The remaining cost of an ability's next level, or of permanently learning an ability from equipment.</summary>
internal readonly record struct LevelCost(LevelUpType Type, int ExpID, int Points)
{
    public bool CanSpend(Combatant combatant) => Type == LevelUpType.Spend && combatant.Status[ExpID].GetValue() >= Points;

    /// <summary>Takes the points from the combatant's experience, without a notification for the player.</summary>
    public void Take(Combatant combatant) => combatant.Status[ExpID].AddValue(-Points);

    public string GetText()
    {
        var text = new StringBuilder();
        Tarv.TextDisplaySettings.useCostDisplay.Add(text, Type == LevelUpType.Uses ? -1 : ExpID, Points, false);
        return text.ToString();
    }
}
