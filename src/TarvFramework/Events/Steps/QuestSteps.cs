/*
 * Lets events change quests and tasks and branch on their state. The changing steps look up the
 * quest or task by its number in Tarv.Game.Quests when they run, and pass their settings on to it;
 * names for the editor come from Tarv.Quests and Tarv.QuestTasks instead. The check steps return a
 * bool to their base class, whereas the forks override Execute and choose the following step
 * themselves. The steps keep no state of their own between runs, only settings.
 */
using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Quest"), TarvNodeInfo("Game/Quest")]
public class AddQuestStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() => Tarv.Quests.GetName(id);

    protected override void Run(BaseEvent baseEvent) => Tarv.Game.Quests.AddQuest(id, showNotification, showConsole);
}

[TarvEditorHelp("Remove Quest"), TarvNodeInfo("Game/Quest")]
public class RemoveQuestStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;
    public bool showConsole = true;

    public override string GetNodeDetails() => Tarv.Quests.GetName(id);

    protected override void Run(BaseEvent baseEvent) => Tarv.Game.Quests.RemoveQuest(id, showConsole);
}

[TarvEditorHelp("Change Quest Status"), TarvNodeInfo("Game/Quest")]
public class ChangeQuestStatusStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;
    public QuestStatusType status = QuestStatusType.Finished;
    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>Whether the player gets the quest's reward if this step finishes the quest.</summary>
    public bool getRewards = true;

    /// <summary>Whether the quest's active tasks are also finished if this step finishes the quest.</summary>
    public bool finishAllTasks;
    /// <summary>
    /// Reaches the quest only if status is Finished, like getRewards and finishAllTasks; the other
    /// statuses ignore it.
    /// </summary>
    public bool getTaskRewards = true;

    public override string GetNodeDetails() => $"{Tarv.Quests.GetName(id)}: {status}";

    protected override void Run(BaseEvent baseEvent)
    {
        // If GetQuest returns null, nothing happens: the step doesn't add the quest first. The
        // leader may be null and is passed on as such.
        if (Tarv.Game.Quests.GetQuest(id) is { } quest)
            Change(quest, Tarv.Game.ActiveGroup.Leader);
    }

    /// <summary>
    /// Translates the status into the matching method of the quest. A status other than the four
    /// below changes nothing and raises no error, so a new member of QuestStatusType needs its own
    /// branch here.
    /// </summary>
    private void Change(Quest quest, Combatant? leader)
    {
        if (status == QuestStatusType.Inactive)
            quest.SetInactive(leader, showNotification, showConsole);
        else if (status == QuestStatusType.Active)
            quest.SetActive(leader, showNotification, showConsole);
        else if (status == QuestStatusType.Finished)
            quest.SetFinished(leader, showNotification, showConsole, getRewards, finishAllTasks, getTaskRewards);
        else if (status == QuestStatusType.Failed)
            quest.SetFailed(leader, showNotification, showConsole);
    }
}

[TarvEditorHelp("Change Task Status"), TarvNodeInfo("Game/Quest")]
public class ChangeTaskStatusStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;
    public QuestStatusType status = QuestStatusType.Finished;
    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>
    /// Whether the player gets the task's reward if this step finishes the task. If this also finishes the
    /// quest, the player gets the quest's reward as well.
    /// </summary>
    public bool getRewards = true;

    /// <summary>Whether finishing the task also finishes the quest, provided that all its other tasks are finished.</summary>
    public bool checkQuestFinished;

    public override string GetNodeDetails() => $"{Tarv.QuestTasks.GetName(id)}: {status}";

    protected override void Run(BaseEvent baseEvent)
    {
        // A task that isn't found is skipped silently, as with quests.
        if (Tarv.Game.Quests.GetTask(id) is { } task)
            Change(task, Tarv.Game.ActiveGroup.Leader);
    }

    /// <summary>
    /// Works like its counterpart for quests, but SetFinished gets checkQuestFinished, through
    /// which finishing one task can finish the quest too. Here too, a status without a branch has
    /// no effect.
    /// </summary>
    private void Change(QuestTask task, Combatant? leader)
    {
        if (status == QuestStatusType.Inactive)
            task.SetInactive(leader, showNotification, showConsole);
        else if (status == QuestStatusType.Active)
            task.SetActive(leader, showNotification, showConsole);
        else if (status == QuestStatusType.Finished)
            task.SetFinished(leader, showNotification, showConsole, getRewards, checkQuestFinished);
        else if (status == QuestStatusType.Failed)
            task.SetFailed(leader, showNotification, showConsole);
    }
}

[TarvEditorHelp("Has Quest"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class HasQuestStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;

    public override string GetNodeDetails() => Tarv.Quests.GetName(id);

    protected override bool Check(BaseEvent baseEvent) => Tarv.Game.Quests.HasQuest(id);
}

[TarvEditorHelp("Check Quest Conditions"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class CheckQuestConditionStep : BaseEventCheckStep
{
    public QuestCondition condition = new();

    /// <summary>
    /// The condition gets nothing from the event, so its result comes from its own settings and the
    /// state it looks up itself.
    /// </summary>
    protected override bool Check(BaseEvent baseEvent) => condition.Check();
}

[TarvEditorHelp("Quest Condition Fork"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class QuestConditionForkStep : ForkStep
{
    /// <summary>
    /// The order matters: the first entry whose check succeeds decides where the event goes, even
    /// if later ones would succeed too.
    /// </summary>
    public CheckQuestStatusNextNode[] questStatus = [];

    protected override int BranchCount => questStatus.Length;

    /// <summary>
    /// Returns a reference into the array entry, so that a caller can also redirect the branch by
    /// assigning to it. The index counts from 0 and must be below BranchCount.
    /// </summary>
    protected override ref int Branch(int index) => ref questStatus[index].next;

    /// <summary>
    /// Index 0 is the way out when no check succeeds, so the entries are shifted by one here,
    /// unlike in Branch. With two entries, index 1 gives "0: …" from questStatus[0], index 2 gives
    /// "1: …" from questStatus[1], and index 3 gives an empty text.
    /// </summary>
    public override string GetNextName(int index) =>
        index > 0 && index <= BranchCount ? $"{index - 1}: {questStatus[index - 1].GetInfoText()}" : index == 0 ? "Failed" : "";

    /// <summary>
    /// Array.Find returns null if no entry matches or the array is empty, and only then does the
    /// event continue at the step's own next. The next of a matching entry is used whatever its
    /// number is.
    /// </summary>
    public override void Execute(BaseEvent baseEvent) =>
        baseEvent.StepFinished(Array.Find(questStatus, static check => check.Check())?.next ?? next);
}

[TarvEditorHelp("Task Condition Fork"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class TaskConditionForkStep : ForkStep
{
    public CheckQuestTaskStatusNextNode[] taskStatus = [];

    protected override int BranchCount => taskStatus.Length;

    /// <summary>
    /// Takes the unshifted index: Branch(0) belongs to the entry that GetNextName labels at index
    /// 1.
    /// </summary>
    protected override ref int Branch(int index) => ref taskStatus[index].next;

    public override string GetNextName(int index) =>
        index > 0 && index <= BranchCount ? $"{index - 1}: {taskStatus[index - 1].GetInfoText()}" : index == 0 ? "Failed" : "";

    /// <summary>
    /// Checks run in array order and stop at the first success. If entries 1 and 2 both match, the
    /// event continues at the next of entry 1, and entry 2 isn't checked.
    /// </summary>
    public override void Execute(BaseEvent baseEvent) =>
        baseEvent.StepFinished(Array.Find(taskStatus, static check => check.Check())?.next ?? next);
}

/// <summary>Checks whether the requirements for activating a task are met.</summary>
[TarvEditorHelp("Check Task Activate"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class CheckTaskActivateStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;

    public override string GetNodeDetails() => Tarv.QuestTasks.GetName(id);

    /// <summary>
    /// A missing task makes the left side null, and null == true is false, so the check fails
    /// instead of throwing.
    /// </summary>
    protected override bool Check(BaseEvent baseEvent) => Tarv.Game.Quests.GetTask(id)?.CheckActivate() == true;
}

[TarvEditorHelp("Check Task Finish"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class CheckTaskFinishStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;

    public override string GetNodeDetails() => Tarv.QuestTasks.GetName(id);

    /// <summary>
    /// False means either that the task isn't found or that its CheckFinish returned false; the
    /// step doesn't tell the two apart.
    /// </summary>
    protected override bool Check(BaseEvent baseEvent) => Tarv.Game.Quests.GetTask(id)?.CheckFinish() == true;
}

[TarvEditorHelp("Check Task Fail"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class CheckTaskFailStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;

    public override string GetNodeDetails() => Tarv.QuestTasks.GetName(id);

    /// <summary>
    /// A missing task counts as not failed, so a negative result doesn't prove that the task
    /// exists.
    /// </summary>
    protected override bool Check(BaseEvent baseEvent) => Tarv.Game.Quests.GetTask(id)?.CheckFail() == true;
}

[TarvEditorHelp("Change Task Count"), TarvNodeInfo("Game/Quest")]
public class ChangeTaskCountStep : BaseEventStep
{
    /// <summary>
    /// The quest task whose counters the step changes. A counter is a requirement of the task that has to reach a certain number.
    /// </summary>
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;

    /// <summary>The tag of the counters to change.</summary>
    public StringValue tag = new();
    /// <summary>
    /// Can be fractional, but the cast in Run cuts it towards zero: 2.9 becomes 2, -2.9 becomes -2
    /// and 0.5 becomes 0.
    /// </summary>
    public EventFloat value = new(1);
    public FormulaOperator countOperator;

    public override string GetNodeDetails() => $"{Tarv.QuestTasks.GetName(id)}: {tag}";

    /// <summary>
    /// If the task isn't found, the call is skipped together with its arguments, so neither the tag
    /// nor the value is evaluated.
    /// </summary>
    protected override void Run(BaseEvent baseEvent) =>
        Tarv.Game.Quests.GetTask(id)?.ChangeCount(tag.GetValue(), (int)value.GetValue(baseEvent), countOperator);
}

[TarvEditorHelp("Quest Choice"), TarvNodeInfo("UI/Dialogue", "Game/Quest")]
public class QuestChoiceStep : ForkStep
{
    public QuestChoice dialogue = new();

    public override string GetNodeDetails() => Tarv.Quests.GetName(dialogue.questID);

    /// <summary>
    /// Only cancelling counts as a branch; accepting uses the step's own next. Without allowCancel
    /// there is therefore no branch at all.
    /// </summary>
    protected override int BranchCount => dialogue.allowCancel ? 1 : 0;

    /// <summary>
    /// The index can be ignored because there is at most one branch. Its target is stored in the
    /// dialogue, not in the step.
    /// </summary>
    protected override ref int Branch(int index) => ref dialogue.cancelNext;

    /// <summary>
    /// Index 0 stands for next and index 1 for the cancel branch, which has a name only while
    /// cancelling is allowed.
    /// </summary>
    public override string GetNextName(int index) => index switch { 0 => "Accept", 1 when dialogue.allowCancel => "Cancel", _ => "" };

    /// <summary>
    /// Doesn't call StepFinished itself but leaves continuing the event to the dialogue. That gets
    /// the target for accepting as an argument and already holds the one for cancelling in
    /// cancelNext.
    /// </summary>
    public override void Execute(BaseEvent baseEvent) => dialogue.Show(baseEvent, next);
}
