using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public delegate void QuestTaskFinished(int taskID);

/// <summary>The running game's quest log.</summary>
public class QuestHandler : ISaveData
{
    private readonly ChangeMark changes = new();

    /// <summary>In the order in which they were added.</summary>
    private readonly OrderedDictionary<int, Quest> quests = [];

    /// <summary>All that this game has ever added.</summary>
    private readonly List<int> addedQuests = [];

    private readonly List<int> newQuestTypes = [];
    private int activeCounter;

    public QuestHandler()
    {
        Clear();
        Tarv.Game.PlayerHandler.Changed += PlayerChanged;
    }

    public event Notify? Changed { add => changes.Changed += value; remove => changes.Changed -= value; }

    public event QuestTaskFinished? TaskFinished;

    private static Combatant? Leader => Tarv.Game.ActiveGroup.Leader;

    // What quests do can add and remove others.
    private Quest[] Copy => [.. quests.Values];

    public void Clear()
    {
        foreach (var quest in Copy)
            quest.Unregister();
        activeCounter = 0;
        quests.Clear();
        addedQuests.Clear();
        newQuestTypes.Clear();
        changes.Mark(true);
    }

    /// <summary>The log has changed.</summary>
    /// <param name="fireChanged">Whether displays are notified by the next <see cref="FireChanged"/>.
    /// False also withdraws an earlier request.</param>
    public void MarkDataChanged(bool fireChanged) => changes.Mark(fireChanged);

    public void CheckDataChanged() => changes.Check();

    /// <summary>Tells displays of a change, if there was one.</summary>
    public void FireChanged()
    {
        if (changes.Fire())
            ResetNavigationMarkers();
    }

    public void FireTaskFinished(int taskID)
    {
        TaskFinished.Tell(taskID, static (listener, taskID) => listener(taskID));
        changes.Mark(true);
    }

    public void AddQuest(int questID, bool showNotification = false, bool showConsole = false)
    {
        if (Add(questID, showNotification, showConsole) is not { } quest)
            return;
        quest.SetActive(Leader, showNotification, showConsole);
        QuestNews.Learn(quest.Setting.addLogText, showConsole);
        changes.Mark(true);
    }

    /// <summary>Adds a quest that waits to be accepted, without a word. It takes no active quest's place, not even for a moment.</summary>
    public void OfferQuest(int questID)
    {
        if (Add(questID) is not { } quest)
            return;
        quest.Unregister();
        QuestNews.Learn(quest.Setting.addLogText, false);
        changes.Mark(true);
    }

    /// <returns>None when the log holds the quest already.</returns>
    private Quest? Add(int questID, bool showNotification = false, bool showConsole = false)
    {
        if (HasQuest(questID))
            return null;
        var quest = new Quest(questID, register: true);
        if (addedQuests.Contains(questID))
            MarkNewContent.Quests.MarkEachAdd(quest);
        else
        {
            addedQuests.Add(questID);
            MarkNewContent.Quests.MarkFirstAdd(quest);
        }
        quests.Add(questID, quest);
        if (showNotification)
            quest.Notifications.questAdded.Show(quest);
        var setting = quest.Setting;
        if (showConsole)
            QuestNews.Print(setting.ownConsoleAdd ? setting.addQuest : null, Tarv.ConsoleSettings.addQuest, Leader, quest);
        // Settings of their own say whether the first tasks are shown.
        quest.InitialChecks(showNotification: true, showConsole: true);
        return quest;
    }

    public void RemoveQuest(int questID, bool showConsole = false)
    {
        if (GetQuest(questID) is not { } quest)
            return;
        quest.Unregister();
        if (quest.IsActive)
            QuestInactivated(questID);
        quests.Remove(questID);
        var setting = quest.Setting;
        if (showConsole)
            QuestNews.Print(setting.ownConsoleRemove ? setting.removeQuest : null, Tarv.ConsoleSettings.removeQuest, Leader, quest);
        changes.Mark(true);
    }

    /// <summary>Keeps the number of active quests within its limit: one too many leaves only itself active.</summary>
    public void QuestActivated(int questID, bool showNotification = false, bool showConsole = false)
    {
        activeCounter++;
        if (activeCounter > Tarv.QuestSettings.activeQuests)
            foreach (var quest in Copy)
                if (quest.ID != questID)
                    quest.SetInactive(Leader, showNotification, showConsole);
        changes.Mark(true);
    }

    public void QuestInactivated(int questID)
    {
        activeCounter--;
        changes.Mark(true);
    }

    public bool HasQuest(int questID) => quests.ContainsKey(questID);

    public Quest? GetQuest(int questID) => quests.GetValueOrDefault(questID);

    public QuestTask? GetTask(int taskID) =>
        DefinitionList.Has(Tarv.QuestTasks.data, taskID) ? GetQuest(Tarv.QuestTasks.data[taskID].questID)?.GetTask(taskID) : null;

    public bool HasQuests() => quests.Count > 0;

    public bool HasQuests(QuestStatusType status)
    {
        foreach (var quest in quests.Values)
            if (quest.Status == status)
                return true;
        return false;
    }

    /// <summary>Inactive or active ones.</summary>
    public bool HasNotEndedQuests => HasQuests(QuestStatusType.Inactive) || HasQuests(QuestStatusType.Active);

    public bool HasEndedQuests => HasQuests(QuestStatusType.Finished) || HasQuests(QuestStatusType.Failed);

    // With checkParent a quest of a sub type counts as one of its type.

    /// <param name="typeID">−1 for all quests.</param>
    public List<Quest> GetQuestsByType(bool checkParent, int typeID, bool addInactive = false, bool addActive = false, bool addFinished = false, bool addFailed = false)
    {
        List<Quest> found = [];
        GetQuestsByType(checkParent, typeID, addInactive, addActive, addFinished, addFailed, found);
        return found;
    }

    public void GetQuestsByType(
        bool checkParent, int typeID, bool addInactive, bool addActive, bool addFinished, bool addFailed, List<Quest> list)
    {
        foreach (var quest in quests.Values)
            if ((typeID == -1 || IsOfType(quest.TypeID, checkParent, typeID))
                && quest.Status.IsWanted(addInactive, addActive, addFinished, addFailed))
                list.Add(quest);
    }

    private static bool IsOfType(int type, bool checkParent, int wanted) =>
        type == wanted || checkParent && Tarv.QuestTypes.Get(type).IsSubTypeOf(wanted);

    /// <summary>The quest types directly below a type that hold such quests.</summary>
    public List<int> GetTypes(int parentType, bool addInactive = false, bool addActive = false, bool addFinished = false, bool addFailed = false)
    {
        List<int> found = [];
        foreach (var quest in quests.Values)
            if (quest.Status.IsWanted(addInactive, addActive, addFinished, addFailed))
                Tarv.QuestTypes.Get(quest.TypeID).AddTypeToList(parentType, found);
        return found;
    }

    public bool HasType(bool checkParent, int typeID, bool addInactive = false, bool addActive = false, bool addFinished = false, bool addFailed = false)
    {
        foreach (var quest in quests.Values)
            if (quest.Status.IsWanted(addInactive, addActive, addFinished, addFailed) && IsOfType(quest.TypeID, checkParent, typeID))
                return true;
        return false;
    }

    public bool HasNewQuests(bool checkParent, int typeID)
    {
        UpdateLists();
        return newQuestTypes.Exists(type => IsOfType(type, checkParent, typeID));
    }

    private void UpdateLists()
    {
        if (!changes.IsStale)
            return;
        changes.IsStale = false;
        newQuestTypes.Clear();
        foreach (var quest in quests.Values)
            if (quest.IsNewContent && !newQuestTypes.Contains(quest.TypeID))
                newQuestTypes.Add(quest.TypeID);
    }

    public bool HasNewTypes(bool checkParent, List<int> types) => types.Exists(type => type >= 0 && HasNewQuests(checkParent, type));

    /// <summary>The icon of the quest's status; for a quest that the log lacks its general one.</summary>
    public Texture? GetQuestIcon(int questID) =>
        GetQuest(questID) is { } quest ? quest.GetIcon() : Tarv.Quests.GetIcon(questID);

    public Texture? GetTaskIcon(int taskID) => GetTask(taskID) is { } task ? task.GetIcon() : Tarv.QuestTasks.GetIcon(taskID);

    /// <summary>Gives the scene the markers of the active tasks.</summary>
    public void ResetNavigationMarkers()
    {
        if (!World.Current.IsPlaying)
            return;
        Tarv.Game.Scene.ClearQuestMarkers();
        // Also without markers of its own a quest can open or close a way.
        Tarv.Game.Scene.MarkNavigationMarkerRecalculation();
        foreach (var (id, quest) in quests)
            if (quest.IsActive && quest.GetNavigationMarkers() is { Count: > 0 } markers)
                Tarv.Game.Scene.SetQuestMarkers(id, markers);
    }

    /// <summary>The tasks follow the new player instead of the old one.</summary>
    public void PlayerChanged(Combatant? newPlayer, Combatant? oldPlayer)
    {
        foreach (var quest in Copy)
        {
            quest.Unregister();
            quest.Register(newPlayer);
        }
    }

    /// <summary>Loading itself lets no task follow anything, since the player comes after the quests.</summary>
    public void RegisterAfterLoad(Combatant? player)
    {
        foreach (var quest in Copy)
            quest.Register(player);
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("activeCounter", activeCounter);
        foreach (var (id, quest) in quests)
            data.Set(Culture.Text(id), quest.SaveGame());
        if (addedQuests.Count > 0)
            data.Set("addedQuests", addedQuests.ToArray());
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        Clear();
        if (data == null)
            return;
        data.Get("activeCounter", ref activeCounter);
        addedQuests.AddRange(data.Get("addedQuests", Array.Empty<int>()));
        foreach (var (key, saved) in data.GetData<DataObject>() ?? [])
            if (int.TryParse(key, out var id) && DefinitionList.Has(Tarv.Quests.data, id))
            {
                quests[id] = new(id, saved);
                // A saved game without the list knows at least these.
                if (!addedQuests.Contains(id))
                    addedQuests.Add(id);
            }
    }
}
