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

    /// <summary>So many quests are active at once; one more makes others inactive.</summary>
    public int activeQuests = 5;

    /// <summary>Tells of the tasks that become active together with their quest.</summary>
    public bool displayInitialTasks;

    /// <summary>Notifications wait for each other; otherwise a new one takes the place of the last.</summary>
    public bool queueQuestNotifications;

    public bool queueTaskNotifications;
    public QuestLayout questLayout = new();
    public QuestNotificationSettings questNotifications = new();
}
