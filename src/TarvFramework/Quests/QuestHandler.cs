using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public delegate void QuestTaskFinished(int taskID);

/// <summary>The running game's quest log.</summary>
public class QuestHandler : ISaveData
{
    private readonly ChangeMark changes = new();

    public event Notify? Changed { add => changes.Changed += value; remove => changes.Changed -= value; }

    public event QuestTaskFinished? TaskFinished { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public void Clear() => throw new NotImplementedException();

    /// <summary>The log has changed.</summary>
    /// <param name="fireChanged">Displays are told with the next <see cref="FireChanged"/>; false also takes back an earlier wish.</param>
    public void MarkDataChanged(bool fireChanged) => changes.Mark(fireChanged);

    public void CheckDataChanged() => changes.Check();

    /// <summary>Tells displays of a change, if there was one.</summary>
    public void FireChanged()
    {
        if (changes.Fire())
            ResetNavigationMarkers();
    }

    public void FireTaskFinished(int taskID) => throw new NotImplementedException();

    public void AddQuest(int questID, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void RemoveQuest(int questID, bool showConsole) => throw new NotImplementedException();

    /// <summary>Keeps the number of active quests within its limit.</summary>
    public void QuestActivated(int questID, bool showNotification, bool showConsole) => throw new NotImplementedException();

    public void QuestInactivated(int questID) => throw new NotImplementedException();

    public bool HasQuest(int questID) => throw new NotImplementedException();

    public Quest? GetQuest(int questID) => throw new NotImplementedException();

    public QuestTask? GetTask(int taskID) => throw new NotImplementedException();

    public bool HasQuests() => throw new NotImplementedException();

    public bool HasQuests(QuestStatusType status) => throw new NotImplementedException();

    /// <summary>Inactive or active ones.</summary>
    public bool HasNotEndedQuests => throw new NotImplementedException();

    public bool HasEndedQuests => throw new NotImplementedException();

    // With checkParent a quest of a sub type counts as one of its type.

    public List<Quest> GetQuestsByType(bool checkParent, int typeID, bool addInactive, bool addActive, bool addFinished, bool addFailed) =>
        throw new NotImplementedException();

    /// <summary>The quest types directly below a type that hold such quests.</summary>
    public List<int> GetTypes(int parentType, bool addInactive, bool addActive, bool addFinished, bool addFailed) => throw new NotImplementedException();

    public bool HasType(bool checkParent, int typeID, bool addInactive, bool addActive, bool addFinished, bool addFailed) => throw new NotImplementedException();

    public bool HasNewQuests(bool checkParent, int typeID) => throw new NotImplementedException();

    public bool HasNewTypes(bool checkParent, List<int> types) => throw new NotImplementedException();

    /// <summary>The icon of the quest's status; for a quest that the log lacks its general one.</summary>
    public Texture? GetQuestIcon(int questID) => throw new NotImplementedException();

    public Texture? GetTaskIcon(int taskID) => throw new NotImplementedException();

    /// <summary>Gives the scene the markers of the active tasks.</summary>
    public void ResetNavigationMarkers() => throw new NotImplementedException();

    /// <summary>The tasks follow the new player instead of the old one.</summary>
    public void PlayerChanged(Combatant? newPlayer, Combatant? oldPlayer) => throw new NotImplementedException();

    public void RegisterAfterLoad(Combatant player) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
