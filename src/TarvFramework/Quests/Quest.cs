using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class Quest : ISaveData
{
    public bool InitTasks(bool register) => throw new NotImplementedException();

    public bool InitialChecks(bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetActive(Combatant combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetInactive(Combatant combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetFailed(Combatant combatant, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void SetFinished(Combatant combatant, bool showNotification, bool showConsole, bool getRewards, bool checkQuest) => throw new NotImplementedException();

    public bool IsStatus(QuestStatusType questStatusType) => throw new NotImplementedException();

    public bool CheckAllTasksFinished() => throw new NotImplementedException();

    public QuestTask GetTask(int taskID) => throw new NotImplementedException();

    public Dictionary<int, QuestTask> GetTasks() => throw new NotImplementedException();

    public Dictionary<int, QuestTask> GetTasks(QuestStatusType questStatusType) => throw new NotImplementedException();

    public Dictionary<int, QuestTask> GetTasks(bool addInactive, bool addActive, bool addFinished, bool addFailed) => throw new NotImplementedException();

    public void Register(Combatant combatant) => throw new NotImplementedException();

    public void Unregister(Combatant combatant) => throw new NotImplementedException();

    public List<NavigationMarker> GetNavigationMarkers() => throw new NotImplementedException();

    public QuestNotificationSettings Notifications => throw new NotImplementedException();

    public string GetText() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
