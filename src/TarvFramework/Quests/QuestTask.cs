using System.Diagnostics.CodeAnalysis;
using Halden;

namespace TarvFramework;

/// <summary>
/// A task of a quest in the player's log. Watches whether the requirements for becoming active, finished or failed are met.
/// </summary>
public class QuestTask : ISaveData, IContent
{
    private readonly bool register;
    private TaskReq activateRequirements, finishRequirements, failRequirements;
    private bool registered;

    /// <param name="register">Whether things that happen in the game can activate, finish or fail the task. False for a
    /// task that is only displayed, for example in a dialogue that offers its quest.</param>
    public QuestTask(int taskID, bool register)
    {
        this.register = register;
        Setting = Tarv.QuestTasks.Get(taskID);
        InitRequirements();
    }

    [MemberNotNull(nameof(activateRequirements), nameof(finishRequirements), nameof(failRequirements))]
    private void InitRequirements()
    {
        activateRequirements = new(Setting.activateRequirements, AutoActivate);
        finishRequirements = new(Setting.finishRequirements, AutoFinish);
        failRequirements = new(Setting.failRequirements, AutoFail);
    }

    public QuestTaskSetting Setting { get; }

    public QuestStatusType Status { get; private set; }

    public bool IsInactive => Status == QuestStatusType.Inactive;

    public bool IsActive => Status == QuestStatusType.Active;

    public bool IsFinished => Status == QuestStatusType.Finished;

    public bool IsFailed => Status == QuestStatusType.Failed;

    public bool IsStatus(QuestStatusType status) => Status == status;

    /// <summary>Whether the task's navigation markers are shown. This isn't saved.</summary>
    public bool ShowMarker { get; set; } = true;

    /// <summary>The requirements for finishing the task, with the progress that the player has made.</summary>
    public TaskReq FinishRequirements => finishRequirements;

    public int ID => Setting.ID;

    public int TypeID => Setting.TypeID;

    public IContentSimple? GetTypeContent() => Setting.GetTypeContent();

    public string GetInfo(Combatant? combatant) => Setting.GetInfo(combatant);

    public string GetName() => Setting.GetName();

    public string GetDescription() => Setting.GetDescription();

    public string GetIconTextCode() => Setting.GetIconTextCode();

    /// <summary>Returns the icon for the task's current status.</summary>
    public Texture? GetIcon() => Setting.GetIcon(Status);

    public GuiContent GetContent() => new(GetName(), GetIcon());

    /// <summary>
    /// Activates, finishes or fails the task if the requirements are already met. Skips changes that the
    /// task's settings don't allow to happen automatically.
    /// </summary>
    public void InitialChecks(bool showNotification = false, bool showConsole = false)
    {
        if (IsInactive)
            AutoActivate(showNotification, showConsole);
        if (IsActive)
            AutoFinish(showNotification, showConsole);
        if (IsActive)
            AutoFail(showNotification, showConsole);
    }

    private static Combatant? Leader => Tarv.Game.ActiveGroup.Leader;

    private void AutoActivate(bool showNotification, bool showConsole)
    {
        if (Setting.autoActivate && CheckActivate())
            SetActive(Leader, showNotification, showConsole);
    }

    private void AutoFinish(bool showNotification, bool showConsole)
    {
        if (Setting.autoFinish && CheckFinish())
            SetFinished(Leader, showNotification, showConsole, getRewards: true, checkQuest: true);
    }

    private void AutoFail(bool showNotification, bool showConsole)
    {
        if (Setting.autoFail && CheckFail())
            SetFailed(Leader, showNotification, showConsole);
    }

    /// <summary>Returns whether the requirements for activating the task are met. Doesn't activate it.</summary>
    public bool CheckActivate() => activateRequirements.Check();

    public bool CheckFinish() => finishRequirements.Check();

    public bool CheckFail() => failRequirements.Check();

    public void SetActive(Combatant? combatant, bool showNotification = false, bool showConsole = false)
    {
        if (!IsInactive || !Become(QuestStatusType.Active))
            return;
        if (MarkQuest() is { } quest && showNotification)
            quest.Notifications.taskActive.Show(this, quest);
        if (showConsole)
            QuestNews.Print(Setting.ownConsoleActivate ? Setting.activateTask : null, Tarv.ConsoleSettings.activateTask, combatant, this);
        Tarv.Game.Quests.MarkDataChanged();
        QuestNews.Learn(Setting.activateLogText, showConsole);
        Run(Setting.activateGameEvent);
    }

    /// <returns>Whether the change has effects on the game, such as events and notices. False for a task that is only displayed.</returns>
    private bool Become(QuestStatusType status)
    {
        Unregister();
        Status = status;
        Register(Quest.Player);
        return register;
    }

    /// <summary>
    /// Called when the task has changed. Marks the task's quest as new, but only if the settings say that every change makes a quest
    /// new. Returns the quest, or null if the log doesn't contain it.
    /// </summary>
    private Quest? MarkQuest()
    {
        var quest = Tarv.Game.Quests.GetQuest(Setting.questID);
        if (quest != null)
            MarkNewContent.Quests.MarkEachChange(quest);
        return quest;
    }

    private static void Run(TarvGameEvent? gameEvent)
    {
        if (gameEvent.IsAlive())
            Tarv.Core.RootObject.Alive()?.Add<GameEventTicker>().StartEvent(gameEvent, Tarv.Game.GetPlayer(), null, inPause: false, null);
    }

    public void SetInactive(Combatant? combatant, bool showNotification = false, bool showConsole = false)
    {
        if (!IsActive || !Become(QuestStatusType.Inactive))
            return;
        if (MarkQuest() is { } quest && showNotification)
            quest.Notifications.taskInactive.Show(this, quest);
        if (showConsole)
            QuestNews.Print(
                Setting.ownConsoleInactivate ? Setting.inactivateTask : null, Tarv.ConsoleSettings.inactivateTask, combatant, this);
        Tarv.Game.Quests.MarkDataChanged();
        Run(Setting.inactivateGameEvent);
    }

    public void SetFailed(Combatant? combatant, bool showNotification = false, bool showConsole = false)
    {
        if (!IsActive || !Become(QuestStatusType.Failed))
            return;
        var quest = MarkQuest();
        if (quest != null && showNotification)
            quest.Notifications.taskFailed.Show(this, quest);
        if (showConsole)
            QuestNews.Print(Setting.ownConsoleFail ? Setting.failTask : null, Tarv.ConsoleSettings.failTask, combatant, this);
        if (Setting.failQuest)
            quest?.SetFailed(combatant, showNotification, showConsole);
        Tarv.Game.Quests.MarkDataChanged();
        QuestNews.Learn(Setting.failLogText, showConsole);
        Run(Setting.failGameEvent);
    }

    /// <param name="checkQuest">Whether to finish the quest too if all of its tasks are finished now.</param>
    public void SetFinished(Combatant? combatant, bool showNotification = false, bool showConsole = false, bool getRewards = true, bool checkQuest = true)
    {
        if (!IsActive || !Become(QuestStatusType.Finished))
            return;
        var quest = MarkQuest();
        if (quest != null && showNotification)
            quest.Notifications.taskFinished.Show(this, quest);
        if (showConsole)
            QuestNews.Print(Setting.ownConsoleFinish ? Setting.finishTask : null, Tarv.ConsoleSettings.finishTask, combatant, this);
        if (getRewards)
            Setting.reward.GetRewards(combatant);
        if (quest != null && (Setting.finishQuest || checkQuest && quest.CheckAllTasksFinished()))
            quest.SetFinished(combatant, showNotification, showConsole, getRewards, finishAllTasks: false, getTaskRewards: false);
        Tarv.Game.Quests.FireTaskFinished(ID);
        QuestNews.Learn(Setting.finishLogText, showConsole);
        // The event runs last, so that it finds the finished quest and all rewards.
        Run(Setting.finishGameEvent);
    }

    /// <summary>
    /// Begins to watch the requirements that can change the task's status. For an inactive task, these are the requirements that
    /// activate it. For an active one, they finish it or make it fail.
    /// </summary>
    public void Register(Combatant? combatant)
    {
        if (!register || registered)
            return;
        registered = true;
        if (IsInactive)
            activateRequirements.Register(combatant);
        else if (IsActive)
        {
            finishRequirements.Register(combatant);
            // The task may already be over here, since requirements that were already met finish it immediately.
            if (IsActive)
                failRequirements.Register(combatant);
        }
    }

    public void Unregister()
    {
        if (!registered)
            return;
        registered = false;
        activateRequirements.Unregister();
        finishRequirements.Unregister();
        failRequirements.Unregister();
    }

    /// <summary>Changes the counters with this tag in the task's current requirements. Does nothing if the quest has failed.</summary>
    public void ChangeCount(string tag, int change, FormulaOperator operation)
    {
        if (Tarv.Game.Quests.GetQuest(Setting.questID) is { IsFailed: true })
            return;
        if (IsInactive)
            activateRequirements.ChangeCount(tag, change, operation);
        else if (IsActive)
        {
            finishRequirements.ChangeCount(tag, change, operation);
            // The change may have finished the task, and then the task can't fail any more.
            if (IsActive)
                failRequirements.ChangeCount(tag, change, operation);
        }
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("status", (int)Status);
        data.Set("activateRequirements", activateRequirements.SaveGame());
        data.Set("finishRequirements", finishRequirements.SaveGame());
        data.Set("failRequirements", failRequirements.SaveGame());
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        Unregister();
        InitRequirements();
        if (data == null)
            return;
        Status = (QuestStatusType)data.Get("status", 0);
        activateRequirements.LoadGame(data.GetFile("activateRequirements"));
        finishRequirements.LoadGame(data.GetFile("finishRequirements"));
        failRequirements.LoadGame(data.GetFile("failRequirements"));
    }
}
