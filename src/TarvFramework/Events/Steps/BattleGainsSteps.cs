using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Experience Reward"), TarvNodeInfo("Battle/Gains")]
public class AddExperienceRewardStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public bool splitExp;
    public EventFloat experience = new();
    public EventFloat level = new();
    public EventFloat classLevel = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Loot"), TarvNodeInfo("Battle/Gains")]
public class AddLootStep : BaseEventStep
{
    public EventItemGain[] item = [new()];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Normal SV Reward"), TarvNodeInfo("Battle/Gains")]
public class AddNormalSVRewardStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public EventFloat value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Battle Gains"), TarvNodeInfo("Battle/Gains")]
public class ClearBattleGainsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Collect Battle Gains"), TarvNodeInfo("Battle/Gains")]
public class CollectBattleGainsStep : BaseEventStep
{
    public bool wait = true;
    public CollectBattleGainsSettings collectGains = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        collectGains.display = data.Get("display", collectGains.display);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
