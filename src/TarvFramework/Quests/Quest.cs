using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum QuestStatusType { Inactive = 0, Active = 1, Finished = 2, Failed = 3 }

/// <summary>A quest in the player's log, or one that is only shown.</summary>
public class Quest : ISaveData, IContent, IMarkNewContent
{
    /// <param name="register">The tasks follow what happens; not so for a quest that is only shown.</param>
    /// <param name="initialChecks">Tasks become active or end at once if they can.</param>
    public Quest(int questID, bool register, bool initialChecks, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public Quest(int questID, DataObject data) => throw new NotImplementedException();

    public QuestSetting Setting { get; }

    public QuestStatusType Status { get; private set; }

    public bool IsInactive => Status == QuestStatusType.Inactive;

    public bool IsActive => Status == QuestStatusType.Active;

    public bool IsFinished => Status == QuestStatusType.Finished;

    public bool IsFailed => Status == QuestStatusType.Failed;

    public bool IsStatus(QuestStatusType status) => Status == status;

    public bool IsNewContent { get; set; }

    public void UnmarkID(int id) { }

    public int ID => Setting.ID;

    public int TypeID => Setting.TypeID;

    public IContentSimple? GetTypeContent() => Setting.GetTypeContent();

    public string GetInfo(Combatant? c) => Setting.GetInfo(c);

    public string GetName() => Setting.GetName();

    public string GetDescription() => Setting.GetDescription();

    public string GetIconTextCode() => Setting.GetIconTextCode();

    /// <summary>The one of the present status.</summary>
    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    /// <summary>With the texts of its tasks.</summary>
    public string GetText() => throw new NotImplementedException();

    public void SetActive(Combatant? combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetInactive(Combatant? combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetFailed(Combatant? combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetFinished(Combatant? combatant, bool showNotification, bool showConsole, bool getRewards, bool finishAllTasks, bool getTaskRewards) =>
        throw new NotImplementedException();

    public bool CheckAllTasksFinished() => throw new NotImplementedException();

    public QuestTask? GetTask(int taskID) => throw new NotImplementedException();

    public List<QuestTask> GetTasks() => throw new NotImplementedException();

    public List<QuestTask> GetTasks(QuestStatusType status) => throw new NotImplementedException();

    public List<QuestTask> GetTasks(bool addInactive, bool addActive, bool addFinished, bool addFailed) => throw new NotImplementedException();

    /// <summary>Lets the tasks follow what this combatant gains and does.</summary>
    public void Register(Combatant combatant) => throw new NotImplementedException();

    public void Unregister(Combatant combatant) => throw new NotImplementedException();

    /// <summary>Those of the active tasks whose markers are shown.</summary>
    public List<NavigationMarker> GetNavigationMarkers() => throw new NotImplementedException();

    public QuestNotificationSettings Notifications =>
        Setting is { ownNotifications: true, notifications: { } own } ? own : Tarv.QuestSettings.questNotifications;

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
