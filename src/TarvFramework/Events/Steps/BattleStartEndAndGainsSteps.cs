/*
 * Declares the settings of event steps that start, end or alter a battle, and of those that add,
 * clear or collect its gains. Each Execute receives the running event and throws
 * NotImplementedException, so control leaves before StepFinished could name a following step. What
 * the classes do provide is their public fields with the defaults of a new step, and
 * CollectBattleGainsStep also passes loaded data on to its base class.
 */
using System;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Start Battle")]
public class StartBattleStep : BaseEventStep
{
    public EventObjectSetting onObject = new();
    /// <summary>
    /// Empty and not null on a new step, so a loop over it simply does nothing when nobody else
    /// joins.
    /// </summary>
    public EventObjectSetting[] join = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("End Battle")]
public class EndBattleStep : BaseEventStep
{
    /// <summary>
    /// Named explicitly, so the default stays Victory even if the order of the BattleOutcome
    /// members changes.
    /// </summary>
    public BattleOutcome outcome = BattleOutcome.Victory;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("End Phase")]
public class EndPhaseStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Battle Type")]
public class ChangeBattleTypeStep : BaseEventStep
{
    public BattleSystemType type;
    /// <summary>
    /// Independent of stop, and both start as false, so all four combinations can be set.
    /// </summary>
    public bool clear;
    public bool stop;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Block Active Time")]
public class BlockActiveTimeStep : BaseEventStep
{
    public bool block;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Restore Control")]
public class RestoreControlStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Battle Scene ID")]
public class SetBattleSceneIDStep : BaseEventStep
{
    public bool remove;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Place Spots On Ground")]
public class PlaceSpotsOnGroundStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Battle Advantage")]
public class CheckBattleAdvantageStep : BaseEventStep
{
    /// <summary>
    /// Both branches start at -1, which can't be an index, so an unlinked branch differs from one
    /// that leads to step 0. They come in addition to the inherited next.
    /// </summary>
    public int nextPlayer = -1;
    public int nextEnemy = -1;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Experience Reward")]
public class AddExperienceRewardStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public bool splitExp;
    public EventFloat experience = new();
    public EventFloat level = new();
    public EventFloat classLevel = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Loot")]
public class AddLootStep : BaseEventStep
{
    /// <summary>
    /// Starts with one default entry, so a new step has an item[0] to edit. The length isn't fixed,
    /// so loop over the array and don't rely on that entry.
    /// </summary>
    public EventItemGain[] item = [new()];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Normal SV Reward")]
public class AddNormalSVRewardStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public EventFloat value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Battle Gains")]
public class ClearBattleGainsStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Collect Battle Gains")]
public class CollectBattleGainsStep : BaseEventStep
{
    public bool wait = true;
    public CollectBattleGainsSettings collectGains = new();

    public override void SetData(DataObject data)
    {
        // Runs first, so that code after it works on the fields as the base class left them,
        // including wait and collectGains.
        base.SetData(data);
        // TODO older data: display
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
