namespace TarvFramework;

/// <summary>The status that a condition checks for. "NotAdded" means that the quest, or the task's quest, isn't in the log.</summary>
public enum QuestCheckType { Inactive = 0, Active = 1, Finished = 2, Failed = 3, NotAdded = 4 }

/// <summary>
/// The status that certain quests and tasks must have before something else is possible, for example before a dialogue offers a choice.
/// </summary>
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

/// <summary>A condition that depends on the status of one quest.</summary>
public class CheckQuestStatus : BaseData
{
    /// <summary>Whether the quest must have the status <see cref="type"/>. Otherwise it must not have this status.</summary>
    public bool isValid = true;

    [TarvEditorInfo(TarvDataType.Quest)] public int questID;
    public QuestCheckType type = QuestCheckType.Active;

    public bool Check() => type == QuestCheckType.NotAdded
        ? Tarv.Game.Quests.HasQuest(questID) != isValid
        : Tarv.Game.Quests.GetQuest(questID)?.Status == (QuestStatusType)type == isValid;

    public override string GetInfoText() => $"{(isValid ? "" : "Not ")}{type}: {Tarv.Quests.GetName(questID)}";
}

/// <summary>A condition that depends on the status of one quest task.</summary>
public class CheckQuestTaskStatus : BaseData
{
    /// <summary>Whether the task must have the status <see cref="type"/>. Otherwise it must not have this status.</summary>
    public bool isValid = true;

    [TarvEditorInfo(TarvDataType.QuestTask)] public int taskID;
    public QuestCheckType type = QuestCheckType.Active;

    public bool Check() => type == QuestCheckType.NotAdded
        ? Tarv.Game.Quests.HasQuest(Tarv.QuestTasks.Get(taskID).questID) != isValid
        : Tarv.Game.Quests.GetTask(taskID)?.Status == (QuestStatusType)type == isValid;

    public override string GetInfoText() => $"{(isValid ? "" : "Not ")}{type}: {Tarv.QuestTasks.GetName(taskID)}";
}
