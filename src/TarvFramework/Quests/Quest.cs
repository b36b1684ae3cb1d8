using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The status of a quest or task. Inactive quests and tasks are already in the log, but have yet to be activated.</summary>
public enum QuestStatusType { Inactive = 0, Active = 1, Finished = 2, Failed = 3 }

internal static class QuestStatuses
{
    public static bool IsWanted(this QuestStatusType status, bool inactive, bool active, bool finished, bool failed) =>
        status.Choose(inactive, active, finished, failed);

    public static T? Choose<T>(this QuestStatusType status, T? inactive, T? active, T? finished, T? failed) => status switch
    {
        QuestStatusType.Inactive => inactive,
        QuestStatusType.Active => active,
        QuestStatusType.Finished => finished,
        QuestStatusType.Failed => failed,
        _ => default,
    };
}

/// <summary>Prints the console texts of quests and tasks, and adds their log texts to the player's log.</summary>
internal static class QuestNews
{
    /// <param name="own">The quest's or task's own console text; null to use <paramref name="common"/>.</param>
    public static void Print(ConsoleTextLearning? own, ConsoleTextLearning common, Combatant? user, IContentSimple content)
    {
        if (Tarv.ConsoleSettings.displayQuests)
            (own ?? common).PrintNoRange(user, content);
    }

    public static void Learn(int[] logTexts, bool showConsole)
    {
        foreach (var id in logTexts)
            Tarv.Game.Logs.LearnText(id, showConsole);
    }
}

/// <summary>A quest in the player's log, or one that is only displayed, for example in a dialogue that offers the quest.</summary>
public class Quest : MarkedContent, ISaveData
{
    private readonly OrderedDictionary<int, QuestTask> tasks = [];

    /// <param name="register">Whether the quest's tasks react to what happens in the game. False for a quest that is only
    /// displayed, for example in a dialogue that offers it.</param>
    /// <param name="initialChecks">Whether to call <see cref="InitialChecks"/> immediately.</param>
    public Quest(int questID, bool register = false, bool initialChecks = false, bool showNotification = false, bool showConsole = false)
    {
        Setting = Tarv.Quests.Get(questID);
        InitTasks(register);
        if (initialChecks)
            InitialChecks(showNotification, showConsole);
    }

    public Quest(int questID, DataObject data)
    {
        Setting = Tarv.Quests.Get(questID);
        LoadGame(data);
    }

    private void InitTasks(bool register)
    {
        tasks.Clear();
        foreach (var id in Tarv.QuestTasks.GetQuestTasks(ID))
            tasks.Add(id, new(id, register));
    }

    /// <summary>
    /// Activates, finishes or fails each task whose requirements are already met, if the task's
    /// settings allow this to happen automatically.
    /// </summary>
    public void InitialChecks(bool showNotification = false, bool showConsole = false)
    {
        showNotification &= Tarv.QuestSettings.displayInitialTasks;
        showConsole &= Tarv.ConsoleSettings.displayInitialTasks;
        foreach (var task in tasks.Values)
            // If a task is finished immediately, this can end the whole quest. The remaining tasks must not begin then.
            if (!IsFinished && !IsFailed)
                task.InitialChecks(showNotification, showConsole);
    }

    public QuestSetting Setting { get; }

    protected override IContent Shown => Setting;

    public QuestStatusType Status { get; private set; }

    public bool IsInactive => Status == QuestStatusType.Inactive;

    public bool IsActive => Status == QuestStatusType.Active;

    public bool IsFinished => Status == QuestStatusType.Finished;

    public bool IsFailed => Status == QuestStatusType.Failed;

    public bool IsStatus(QuestStatusType status) => Status == status;

    /// <summary>Returns the icon for the quest's current status.</summary>
    public override Texture? GetIcon() => Setting.GetIcon(Status);

    public override GuiContent GetContent() => new(GetName(), GetIcon());

    /// <summary>
    /// Returns the quest's text in the current language. Tasks that have become active, finished or failed
    /// can add their own text or replace the quest's.
    /// </summary>
    public string GetText()
    {
        var text = Setting.text.Spoken();
        foreach (var task in tasks.Values)
            if (!task.IsInactive && task.Setting.updateText)
                text = task.Setting.replaceTexts ? task.Setting.text.Spoken() : text + task.Setting.text.Spoken();
        return text;
    }

    /// <summary>Replaces the codes in a text with the quest's name, description, icon and text, and with those of its type.</summary>
    // "%t" is replaced last, because the codes for the type, such as "%tn", also begin with "%t".
    internal string Describe(string text) => text.FillContent(this).FillContent(GetTypeContent(), "t").Fill(("%t", GetText()));

    public void SetActive(Combatant? combatant, bool showNotification = false, bool showConsole = false)
    {
        if (!IsInactive)
            return;
        Become(QuestStatusType.Active);
        Register(Player);
        if (showNotification)
            Notifications.questActive.Show(this);
        if (showConsole)
            QuestNews.Print(
                Setting.ownConsoleActivate ? Setting.activateQuest : null, Tarv.ConsoleSettings.activateQuest, combatant, this);
        Tarv.Game.Quests.QuestActivated(ID, showNotification, showConsole);
    }

    /// <summary>
    /// The combatant whose items the tasks count, even if another member resumes the quest in a menu or leads the current battle.
    /// </summary>
    internal static Combatant? Player => Tarv.Game.ActiveGroup.FieldLeader;

    private void Become(QuestStatusType status)
    {
        Status = status;
        MarkNewContent.Quests.MarkEachChange(this);
    }

    public void SetInactive(Combatant? combatant, bool showNotification = false, bool showConsole = false)
    {
        if (!IsActive)
            return;
        Become(QuestStatusType.Inactive);
        Unregister();
        if (showNotification)
            Notifications.questInactive.Show(this);
        if (showConsole)
            QuestNews.Print(
                Setting.ownConsoleInactivate ? Setting.inactivateQuest : null, Tarv.ConsoleSettings.inactivateQuest, combatant, this);
        Tarv.Game.Quests.MarkDataChanged();
    }

    public void SetFailed(Combatant? combatant, bool showNotification = false, bool showConsole = false)
    {
        if (IsFinished || IsFailed)
            return;
        Become(QuestStatusType.Failed);
        Unregister();
        if (showNotification)
            Notifications.questFailed.Show(this);
        if (showConsole)
            QuestNews.Print(Setting.ownConsoleFail ? Setting.failQuest : null, Tarv.ConsoleSettings.failQuest, combatant, this);
        Tarv.Game.Quests.MarkDataChanged();
        QuestNews.Learn(Setting.failLogText, showConsole);
    }

    public void SetFinished(Combatant? combatant, bool showNotification = false, bool showConsole = false, bool getRewards = true, bool finishAllTasks = false, bool getTaskRewards = true)
    {
        if (IsFinished || IsFailed)
            return;
        // The status has to change first: a reward can finish a task, which would finish the quest a second time.
        Become(QuestStatusType.Finished);
        Unregister();
        if (showNotification)
            Notifications.questFinished.Show(this);
        if (showConsole)
            QuestNews.Print(Setting.ownConsoleFinish ? Setting.finishQuest : null, Tarv.ConsoleSettings.finishQuest, combatant, this);
        if (finishAllTasks)
            foreach (var task in tasks.Values)
                task.SetFinished(combatant, showNotification, showConsole, getTaskRewards, checkQuest: false);
        if (getRewards)
            Setting.reward.GetRewards(combatant);
        Tarv.Game.Quests.MarkDataChanged();
        QuestNews.Learn(Setting.finishLogText, showConsole);
    }

    public bool CheckAllTasksFinished() => GetTasks(QuestStatusType.Finished).Count == tasks.Count;

    public QuestTask? GetTask(int taskID) => tasks.GetValueOrDefault(taskID);

    public List<QuestTask> GetTasks() => [.. tasks.Values];

    public List<QuestTask> GetTasks(QuestStatusType status) => GetTasks().FindAll(task => task.Status == status);

    public List<QuestTask> GetTasks(bool addInactive, bool addActive, bool addFinished, bool addFailed) =>
        GetTasks().FindAll(task => task.Status.IsWanted(addInactive, addActive, addFinished, addFailed));

    /// <summary>Lets the tasks react to what happens in the game. Works only if the quest is active.</summary>
    /// <param name="combatant">The combatant whose items the tasks count; null for none.</param>
    public void Register(Combatant? combatant)
    {
        foreach (var task in tasks.Values)
        {
            // A task that is finished immediately can end the quest. The remaining tasks then needn't watch anything.
            if (!IsActive)
                return;
            task.Register(combatant);
        }
    }

    public void Unregister()
    {
        foreach (var task in tasks.Values)
            task.Unregister();
    }

    /// <summary>Returns the navigation markers of all active tasks whose markers are to be shown.</summary>
    public List<NavigationMarker> GetNavigationMarkers()
    {
        List<NavigationMarker> found = [];
        foreach (var task in tasks.Values)
            if (task is { IsActive: true, ShowMarker: true })
                found.AddRange(task.Setting.navigationMarker);
        return found;
    }

    public QuestNotificationSettings Notifications =>
        Setting is { ownNotifications: true, notifications: { } own } ? own : Tarv.QuestSettings.questNotifications;

    internal QuestLayout Layout => OwnOrDefault.Of(Setting.ownLayout, Setting.layout, Tarv.QuestSettings.questLayout);

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("status", (int)Status);
        data.Set("isNewContent", IsNewContent);
        foreach (var (id, task) in tasks)
            data.Set(Culture.Text(id), task.SaveGame());
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        InitTasks(register: true);
        if (data == null)
            return;
        Status = (QuestStatusType)data.Get("status", 0);
        IsNewContent = data.Get("isNewContent", false);
        foreach (var (key, saved) in data.GetData<DataObject>() ?? [])
            if (int.TryParse(key, out var id))
                GetTask(id)?.LoadGame(saved);
    }
}
