using System;

namespace TarvFramework;

public enum QuestCheckType { Inactive = 0, Active = 1, Finished = 2, Failed = 3, NotAdded = 4 }

public class QuestCondition : BaseData
{
    public Needed neededQuests;
    public CheckQuestStatus[] questStatus = [];
    public Needed neededTasks;
    public CheckQuestTaskStatus[] taskStatus = [];

    public bool Check() => throw new NotImplementedException();
}

public class CheckQuestStatus : BaseData
{
    public bool isValid = true;
    [TarvEditorInfo(TarvDataType.Quest)] public int questID;
    public QuestCheckType type = QuestCheckType.Active;

    public virtual bool Check() => throw new NotImplementedException();

    public virtual string GetInfoText() => throw new NotImplementedException();
}

public class CheckQuestTaskStatus : BaseData
{
    [TarvEditorInfo(TarvDataType.QuestTask)] public int taskID;
}
