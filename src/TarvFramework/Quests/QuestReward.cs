namespace TarvFramework;

/// <summary>The reward for finishing a quest or a task.</summary>
public class QuestReward : BaseData
{
    [TarvEditorArray(TarvDataType.StatusValue, nameof(ExperienceReward.statusID))] public ExperienceReward[] experience = [];

    /// <summary>Normal status values, such as strength, that the reward raises permanently.</summary>
    [TarvEditorArray(TarvDataType.StatusValue, nameof(NormalStatusValueReward.statusID))] public NormalStatusValueReward[] normalSV = [];
    [TarvEditorArray] public ItemGain[] item = [];

    /// <summary>Gives the whole reward to the combatant. Does nothing for null.</summary>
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
