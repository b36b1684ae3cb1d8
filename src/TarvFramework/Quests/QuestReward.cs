using System;

namespace TarvFramework;

/// <summary>What finishing a quest or task brings.</summary>
public class QuestReward : BaseData
{
    public ExperienceReward[] experience = [];
    public NormalStatusValueReward[] normalSV = [];
    [TarvEditorArray] public ItemGain[] item = [];

    public void GetRewards(Combatant combatant) => throw new NotImplementedException();
}
