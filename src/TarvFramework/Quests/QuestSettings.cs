namespace TarvFramework;

public class QuestNotificationSettings : BaseData
{
    public QuestNotification questAdded = new("%n added");
    public QuestNotification questInactive = new("%n inactivated");
    public QuestNotification questActive = new("%n activated");
    public QuestNotification questFinished = new("%n finished");
    public QuestNotification questFailed = new("%n failed");
    public QuestTaskNotification taskInactive = new("%n inactivated");
    public QuestTaskNotification taskActive = new("%n activated");
    public QuestTaskNotification taskFinished = new("%n finished");
    public QuestTaskNotification taskFailed = new("%n failed");
}

public class QuestSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "questSettings";

    /// <summary>How many quests can be active at once; one more makes another inactive.</summary>
    public int activeQuests = 5;

    /// <summary>The player is told of the tasks with which a new quest begins, too.</summary>
    public bool displayInitialTasks;

    /// <summary>Notifications about quests are shown one after the other; otherwise a new one replaces the one that stands.</summary>
    public bool queueQuestNotifications;

    public bool queueTaskNotifications;
    public QuestLayout questLayout = new();
    public QuestNotificationSettings questNotifications = new();
}
