using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class QuestHandler : ISaveData
{
    public void Clear() => throw new NotImplementedException();

    public bool MarkDataChanged(bool fireChanged) => throw new NotImplementedException();

    public void FireChanged() => throw new NotImplementedException();

    public int FireTaskFinished(int taskID) => throw new NotImplementedException();

    public int AddQuest(int questID, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public int RemoveQuest(int questID, bool showConsole) => throw new NotImplementedException();

    public int QuestActivated(int questID, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public int QuestInactivated(int questID) => throw new NotImplementedException();

    public bool HasQuest(int questID) => throw new NotImplementedException();

    public Quest GetQuest(int questID) => throw new NotImplementedException();

    public QuestTask? GetTask(int taskID) => throw new NotImplementedException();

    public bool HasQuests(QuestStatusType status) => throw new NotImplementedException();

    public bool HasNotEndedQuests => throw new NotImplementedException();

    public bool HasEndedQuests => throw new NotImplementedException();

    public bool HasNewQuests(bool checkParent, int typeID) => throw new NotImplementedException();

    public bool HasNewTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    public Texture GetQuestIcon(int questID) => throw new NotImplementedException();

    public Texture GetTaskIcon(int taskID) => throw new NotImplementedException();

    public void ResetNavigationMarkers() => throw new NotImplementedException();

    public void PlayerChanged(Combatant newPlayer, Combatant oldPlayer) => throw new NotImplementedException();

    public void RegisterAfterLoad(Combatant player) => throw new NotImplementedException();

    public void UpdateLists() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public delegate void QuestTaskFinished(int taskID);
