namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Experience Reward"), TarvNodeInfo("Battle/Gains")]
public class AddExperienceRewardStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>Whether the members of the player's group share the experience. Otherwise each of them receives the full amount.</summary>
    public bool splitExp;
    public EventFloat experience = new();

    /// <summary>
    /// The level of the defeated opponent. How much experience a member of the player's group receives can depend on the difference
    /// between this level and the member's own.
    /// </summary>
    public EventFloat level = new();

    /// <summary>
    /// The class level of the defeated opponent. How much experience a member of the player's group receives can depend on the
    /// difference between this class level and the member's own.
    /// </summary>
    public EventFloat classLevel = new();

    public override string GetNodeDetails() => $"{Tarv.StatusValues.GetName(statusID)}: {experience}, Lvl {level} Clvl {classLevel}";

    protected override void Run(BaseEvent baseEvent)
    {
        var amount = (int)experience.GetValue(baseEvent);
        if (splitExp)
            amount = Battle.Split(amount, Tarv.BattleEnd.wholePartyExp);
        Tarv.Battle.AddExperienceReward(statusID, amount, (int)level.GetValue(baseEvent), (int)classLevel.GetValue(baseEvent));
    }
}

[TarvEditorHelp("Add Loot"), TarvNodeInfo("Battle/Gains")]
public class AddLootStep : BaseEventStep
{
    public EventItemGain[] item = [new()];

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var gain in item)
            Tarv.Battle.AddLoot(gain.GetItemGain(baseEvent));
    }
}

[TarvEditorHelp("Add Normal SV Reward"), TarvNodeInfo("Battle/Gains")]
public class AddNormalSVRewardStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public EventFloat value = new();

    public override string GetNodeDetails() => $"{Tarv.StatusValues.GetName(statusID)}: {value}";

    protected override void Run(BaseEvent baseEvent) => Tarv.Battle.AddNormalStatusValueReward(statusID, (int)value.GetValue(baseEvent));
}

[TarvEditorHelp("Clear Battle Gains"), TarvNodeInfo("Battle/Gains")]
public class ClearBattleGainsStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent) => Tarv.Battle.ClearGains();
}

[TarvEditorHelp("Collect Battle Gains"), TarvNodeInfo("Battle/Gains")]
public class CollectBattleGainsStep : BaseEventStep
{
    /// <summary>
    /// Whether the event waits until the player has closed the dialogue that shows the gains; used only if
    /// <see cref="CollectBattleGainsSettings.display"/> is true.
    /// </summary>
    public bool wait = true;
    [OldInlineIf("display")] public CollectBattleGainsSettings collectGains = new();

    public override string GetNodeDetails() => If(wait, "Wait");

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
