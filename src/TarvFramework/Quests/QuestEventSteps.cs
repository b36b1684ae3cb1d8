using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Quest")]
public class AddQuestStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Quest")]
public class RemoveQuestStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Quest Status")]
public class ChangeQuestStatusStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id;
    public QuestStatusType status = QuestStatusType.Finished;
    public bool showNotification = true;
    public bool showConsole = true;
    public bool getRewards = true;
    public bool finishAllTasks;
    public bool getTaskRewards = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Task Status")]
public class ChangeTaskStatusStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int id;
    public QuestStatusType status = QuestStatusType.Finished;
    public bool showNotification = true;
    public bool showConsole = true;
    public bool getRewards = true;
    public bool checkQuestFinished;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has Quest")]
public class HasQuestStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Quest)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Quest Conditions")]
public class CheckQuestConditionStep : BaseEventStep
{
    public QuestCondition condition = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Quest Condition Fork")]
public class QuestConditionForkStep : BaseEventStep
{
    public CheckQuestStatusNextNode[] questStatus = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Task Condition Fork")]
public class TaskConditionForkStep : BaseEventStep
{
    public CheckQuestTaskStatusNextNode[] taskStatus = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Task Activate")]
public class CheckTaskActivateStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Task Finish")]
public class CheckTaskFinishStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Task Fail")]
public class CheckTaskFailStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Task Count")]
public class ChangeTaskCountStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int id;
    public StringValue tag = new();
    public EventFloat value = new();
    public FormulaOperator countOperator;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Quest Choice")]
public class QuestChoiceStep : BaseEventStep
{
    public QuestChoice dialogue = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
