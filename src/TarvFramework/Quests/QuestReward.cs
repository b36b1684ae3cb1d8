namespace TarvFramework;

/// <summary>What finishing a quest or task brings.</summary>
public class QuestReward : BaseData
{
    [TarvEditorArray(TarvDataType.StatusValue, nameof(ExperienceReward.statusID))] public ExperienceReward[] experience = [];

    /// <summary>Status values, such as strength, that the reward raises for good.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(NormalStatusValueReward.statusID))] public NormalStatusValueReward[] normalSV = [];
    [TarvEditorArray] public ItemGain[] item = [];

    /// <summary>Hands everything out; without a combatant nothing.</summary>
    public void GetRewards(Combatant? combatant)
    {
        if (combatant == null)
            return;
        foreach (var gain in experience)
            gain.AddExperience(combatant);
        foreach (var gain in normalSV)
            gain.AddValue(combatant);
        foreach (var gain in item)
            gain.Give(combatant.Inventory, showNotification: true, showConsole: true);
    }
}
