namespace TarvFramework;

/// <summary>A status, or that the log doesn't hold the quest.</summary>
public enum QuestCheckType { Inactive = 0, Active = 1, Finished = 2, Failed = 3, NotAdded = 4 }

/// <summary>Asks the player's quest log.</summary>
public class QuestCondition : BaseData
{
    public Needed neededQuests;
    public CheckQuestStatus[] questStatus = [];
    public Needed neededTasks;
    public CheckQuestTaskStatus[] taskStatus = [];

    public bool Check() =>
        neededQuests.Holds(questStatus, this, static (check, _) => check.Check()) &&
        neededTasks.Holds(taskStatus, this, static (check, _) => check.Check());
}

/// <summary>What is asked of one quest.</summary>
public class CheckQuestStatus : BaseData
{
    /// <summary>True: it must be so. False: it must not.</summary>
    public bool isValid = true;

    [TarvEditorInfo(TarvDataType.Quest)] public int questID;
    public QuestCheckType type = QuestCheckType.Active;

    public bool Check() => type == QuestCheckType.NotAdded
        ? Tarv.Game.Quests.HasQuest(questID) != isValid
        : Tarv.Game.Quests.GetQuest(questID)?.Status == (QuestStatusType)type == isValid;

    public override string GetInfoText() => $"{(isValid ? "" : "Not ")}{type}: {Tarv.Quests.GetName(questID)}";
}

/// <summary>What is asked of one task.</summary>
public class CheckQuestTaskStatus : BaseData
{
    /// <summary>True: it must be so. False: it must not.</summary>
    public bool isValid = true;

    [TarvEditorInfo(TarvDataType.QuestTask)] public int taskID;
    public QuestCheckType type = QuestCheckType.Active;

    public bool Check() => type == QuestCheckType.NotAdded
        ? Tarv.Game.Quests.HasQuest(Tarv.QuestTasks.Get(taskID).questID) != isValid
        : Tarv.Game.Quests.GetTask(taskID)?.Status == (QuestStatusType)type == isValid;

    public override string GetInfoText() => $"{(isValid ? "" : "Not ")}{type}: {Tarv.QuestTasks.GetName(taskID)}";
}
