/*
 * Defines the nodes with which events address quests and tasks, listed in the editor under the
 * paths in their attributes. Public fields hold what the designer sets for a node, and the base
 * class gives its shape: plain step, check or fork. Forks describe their exits through BranchCount
 * and Branch, so code that handles links needs no knowledge of where a fork keeps them.
 */
using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Quest"), TarvNodeInfo("Game/Quest")]
public class AddQuestStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Quest"), TarvNodeInfo("Game/Quest")]
public class RemoveQuestStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Quest Status"), TarvNodeInfo("Game/Quest")]
public class ChangeQuestStatusStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;
    /// <summary>
    /// A new step starts with Finished, so the reward settings below matter from the beginning.
    /// </summary>
    public QuestStatusType status = QuestStatusType.Finished;
    public bool showNotification = true;
    public bool showConsole = true;
    public bool getRewards = true;
    /// <summary>
    /// When a task finishes its quest, QuestTask.SetFinished passes false for both this and
    /// getTaskRewards.
    /// </summary>
    public bool finishAllTasks;
    public bool getTaskRewards = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Task Status"), TarvNodeInfo("Game/Quest")]
public class ChangeTaskStatusStep : BaseEventStep
{
    /// <summary>
    /// The task alone is enough here, because its setting names its quest in questID.
    /// </summary>
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;
    public QuestStatusType status = QuestStatusType.Finished;
    public bool showNotification = true;
    public bool showConsole = true;
    /// <summary>
    /// Matters only for Finished: of the status methods in QuestTask, only SetFinished takes such a
    /// parameter.
    /// </summary>
    public bool getRewards = true;

    /// <summary>The quest is finished too when this was its last task.</summary>
    public bool checkQuestFinished;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has Quest"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class HasQuestStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Quest Conditions"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class CheckQuestConditionStep : BaseEventCheckStep
{
    public QuestCondition condition = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Quest Condition Fork"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class QuestConditionForkStep : ForkStep
{
    public CheckQuestStatusNextNode[] questStatus = [];

    /// <summary>
    /// The array's length decides the number of branches, so an empty array gives 0.
    /// </summary>
    protected override int BranchCount => questStatus.Length;

    /// <summary>
    /// Returns a reference to the entry's own link, so that an assignment to the result changes the
    /// entry. The index must be below BranchCount.
    /// </summary>
    protected override ref int Branch(int index) => ref questStatus[index].next;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Task Condition Fork"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class TaskConditionForkStep : ForkStep
{
    public CheckQuestTaskStatusNextNode[] taskStatus = [];

    protected override int BranchCount => taskStatus.Length;

    /// <summary>
    /// As in the quest fork, the reference leads into the array entry, and an index outside the
    /// array throws.
    /// </summary>
    protected override ref int Branch(int index) => ref taskStatus[index].next;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Whether the task could begin.</summary>
[TarvEditorHelp("Check Task Activate"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class CheckTaskActivateStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Task Finish"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class CheckTaskFinishStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Task Fail"), TarvNodeInfo("Game/Quest", "Check/Quest")]
public class CheckTaskFailStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Task Count"), TarvNodeInfo("Game/Quest")]
public class ChangeTaskCountStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;
    /// <summary>
    /// TaskReq.ChangeCount compares tags exactly, and one tag can match several counters of the
    /// same task.
    /// </summary>
    public StringValue tag = new();
    /// <summary>
    /// Counters are whole numbers. Without allowOvercount they stop at the target: adding 3 to 9 of
    /// 10 gives 10, otherwise 12.
    /// </summary>
    public EventFloat value = new(1);
    public FormulaOperator countOperator;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Quest Choice"), TarvNodeInfo("UI/Dialogue", "Game/Quest")]
public class QuestChoiceStep : ForkStep
{
    public QuestChoice dialogue = new();

    /// <summary>
    /// Only cancelling counts as a branch here, so the result is 1 or 0.
    /// </summary>
    protected override int BranchCount => dialogue.allowCancel ? 1 : 0;

    /// <summary>
    /// The index is ignored, since there is at most one branch. Switching allowCancel off hides the
    /// link but leaves cancelNext unchanged.
    /// </summary>
    protected override ref int Branch(int index) => ref dialogue.cancelNext;

    /// <summary>
    /// Index 0 is accepting here, whereas Branch(0) is the link for cancelling. The names are
    /// therefore numbered one higher than the branches.
    /// </summary>
    public override string GetNextName(int index) => index == 0 ? "Accept" : "Cancel";

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
