using System.Text;

namespace TarvFramework;

/// <summary>What the way to the next level, or to an ability of one's own, still costs.</summary>
internal readonly record struct LevelCost(LevelUpType Type, int ExpID, int Points)
{
    public bool CanSpend(Combatant combatant) => Type == LevelUpType.Spend && combatant.Status[ExpID].GetValue() >= Points;

    /// <summary>Takes the experience without telling anybody.</summary>
    public void Take(Combatant combatant) => combatant.Status[ExpID].AddValue(-Points);

    public string GetText()
    {
        var text = new StringBuilder();
        Tarv.TextDisplaySettings.useCostDisplay.Add(text, Type == LevelUpType.Uses ? -1 : ExpID, Points, false);
        return text.ToString();
    }
}
