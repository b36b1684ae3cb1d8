namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Experience Reward"), TarvNodeInfo("Battle/Gains")]
public class AddExperienceRewardStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>Divides it among those who share in the battle's experience, instead of giving it to each.</summary>
    public bool splitExp;
    public EventFloat experience = new();

    /// <summary>That of whoever is the source; the difference to the receiver's may change what he gets.</summary>
    public EventFloat level = new();

    /// <summary>That of whoever is the source; the difference to the receiver's may change what he gets.</summary>
    public EventFloat classLevel = new();

    public override void Execute(BaseEvent baseEvent)
    {
        var amount = (int)experience.GetValue(baseEvent);
        if (splitExp)
            amount = Battle.Split(amount, Tarv.BattleEnd.wholePartyExp);
        Tarv.Battle.AddExperienceReward(statusID, amount, (int)level.GetValue(baseEvent), (int)classLevel.GetValue(baseEvent));
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Add Loot"), TarvNodeInfo("Battle/Gains")]
public class AddLootStep : BaseEventStep
{
    public EventItemGain[] item = [new()];

    public override void Execute(BaseEvent baseEvent)
    {
        foreach (var gain in item)
            Tarv.Battle.AddLoot(gain.GetItemGain(baseEvent));
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Add Normal SV Reward"), TarvNodeInfo("Battle/Gains")]
public class AddNormalSVRewardStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public EventFloat value = new();

    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.Battle.AddNormalStatusValueReward(statusID, (int)value.GetValue(baseEvent));
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Clear Battle Gains"), TarvNodeInfo("Battle/Gains")]
public class ClearBattleGainsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent)
    {
        Tarv.Battle.ClearGains();
        baseEvent.StepFinished(next);
    }
}

[TarvEditorHelp("Collect Battle Gains"), TarvNodeInfo("Battle/Gains")]
public class CollectBattleGainsStep : BaseEventStep
{
    /// <summary>Until the dialogue that shows them is closed; without one it goes on at once.</summary>
    public bool wait = true;
    public CollectBattleGainsSettings collectGains = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        collectGains.display = data.Get("display", collectGains.display);
    }

    public override void Execute(BaseEvent baseEvent)
    {
        if (Tarv.Battle.HasGains && wait && collectGains.display)
        {
            collectGains.CollectGains(baseEvent, next);
            return;
        }
        if (Tarv.Battle.HasGains)
            collectGains.CollectGains(null, -1);
        baseEvent.StepFinished(next);
    }
}
