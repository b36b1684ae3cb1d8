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

    /// <summary>
    /// The maximum number of active quests. If one more quest becomes active, all other active quests become inactive.
    /// </summary>
    public int activeQuests = 5;

    /// <summary>Whether notifications also appear for tasks that are activated, finished or failed as soon as their quest is added.</summary>
    public bool displayInitialTasks;

    /// <summary>Whether notifications about quests are shown one after the other. Otherwise a new one replaces the current one.</summary>
    public bool queueQuestNotifications;

    public bool queueTaskNotifications;
    public QuestLayout questLayout = new();
    public QuestNotificationSettings questNotifications = new();
}
