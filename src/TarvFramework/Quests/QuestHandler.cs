using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

public delegate void QuestTaskFinished(int taskID);

/// <summary>The quest log of the running game.</summary>
public class QuestHandler : ISaveData
{
    private readonly ChangeMark changes = new();

    /// <summary>The quests in the log by their IDs, in the order in which they were added.</summary>
    private readonly OrderedDictionary<int, Quest> quests = [];

    /// <summary>The IDs of all quests that have been added in this game, even if they were removed later.</summary>
    private readonly List<int> addedQuests = [];

    public QuestHandler()
    {
        Clear();
        Tarv.Game.PlayerHandler.Changed += PlayerChanged;
    }

    public event Notify? Changed { add => changes.Changed += value; remove => changes.Changed -= value; }

    public event QuestTaskFinished? TaskFinished;

    private static Combatant? Leader => Tarv.Game.ActiveGroup.Leader;

    // A copy for loops, since quests can add and remove other quests during the loop.
    private Quest[] Copy => [.. quests.Values];

    public void Clear()
    {
        foreach (var quest in Copy)
            quest.Unregister();
        quests.Clear();
        addedQuests.Clear();
        changes.Mark();
    }

    /// <summary>Makes the next <see cref="FireChanged"/> notify displays.</summary>
    public void MarkDataChanged() => changes.Mark();

    /// <summary>Raises <see cref="Changed"/> and updates the navigation markers, if a notification is due.</summary>
    public void FireChanged()
    {
        if (changes.Fire())
            ResetNavigationMarkers();
    }

    public void FireTaskFinished(int taskID)
    {
        TaskFinished.Tell(taskID, static (listener, taskID) => listener(taskID));
        changes.Mark();
    }

    public void AddQuest(int questID, bool showNotification = false, bool showConsole = false)
    {
        if (Add(questID, showNotification, showConsole) is not { } quest)
            return;
        quest.SetActive(Leader, showNotification, showConsole);
        QuestNews.Learn(quest.Setting.addLogText, showConsole);
        changes.Mark();
    }

    /// <summary>
    /// Adds a quest to the log without activating or announcing the quest. Unlike <see cref="AddQuest"/>, this doesn't
    /// make other quests inactive. Does nothing if the log already contains the quest.
    /// </summary>
    public void OfferQuest(int questID)
    {
        if (Add(questID) is not { } quest)
            return;
        quest.Unregister();
        QuestNews.Learn(quest.Setting.addLogText, false);
        changes.Mark();
    }

    /// <returns>The new quest, or null if the log already contains it.</returns>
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
        // Both arguments are true even if the quest itself isn't announced. The displayInitialTasks settings
        // decide whether its first tasks are announced.
        quest.InitialChecks(showNotification: true, showConsole: true);
        return quest;
    }

    public void RemoveQuest(int questID, bool showConsole = false)
    {
        if (GetQuest(questID) is not { } quest)
            return;
        quest.Unregister();
        quests.Remove(questID);
        var setting = quest.Setting;
        if (showConsole)
            QuestNews.Print(setting.ownConsoleRemove ? setting.removeQuest : null, Tarv.ConsoleSettings.removeQuest, Leader, quest);
        changes.Mark();
    }

    /// <summary>
    /// Called when a quest has become active. If more quests are active now than the settings allow,
    /// all other active quests become inactive.
    /// </summary>
    public void QuestActivated(int questID, bool showNotification = false, bool showConsole = false)
    {
        if (ActiveCount > Tarv.QuestSettings.activeQuests)
            foreach (var quest in Copy)
                if (quest.ID != questID)
                    quest.SetInactive(Leader, showNotification, showConsole);
        changes.Mark();
    }

    private int ActiveCount => quests.Values.Count(static quest => quest.IsActive);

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

    /// <summary>Whether the log contains any inactive or active quests.</summary>
    public bool HasNotEndedQuests => HasQuests(QuestStatusType.Inactive) || HasQuests(QuestStatusType.Active);

    public bool HasEndedQuests => HasQuests(QuestStatusType.Finished) || HasQuests(QuestStatusType.Failed);

    /// <param name="checkParent">Whether to include quests whose type is a subtype of <paramref name="typeID"/>.</param>
    /// <param name="typeID">The type of the quests; −1 for quests of all types.</param>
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

    /// <summary>
    /// Returns the IDs of the quest types that a menu lists below the parent type. A type is listed only if it or one of its subtypes has a
    /// quest with a wanted status. <see cref="BaseTreeType.AddTypeToList"/> explains the special values −1 and −2.
    /// </summary>
    public List<int> GetTypes(int parentType, bool addInactive = false, bool addActive = false, bool addFinished = false, bool addFailed = false)
    {
        List<int> found = [];
        foreach (var quest in quests.Values)
            if (quest.Status.IsWanted(addInactive, addActive, addFinished, addFailed))
                Tarv.QuestTypes.Get(quest.TypeID).AddTypeToList(parentType, found);
        return found;
    }

    /// <param name="checkParent">Whether quests whose type is a subtype of <paramref name="typeID"/> count too.</param>
    public bool HasType(bool checkParent, int typeID, bool addInactive = false, bool addActive = false, bool addFinished = false, bool addFailed = false) =>
        quests.Values.Any(quest => quest.Status.IsWanted(addInactive, addActive, addFinished, addFailed) && IsOfType(quest.TypeID, checkParent, typeID));

    /// <param name="checkParent">Whether quests whose type is a subtype of <paramref name="typeID"/> count too.</param>
    public bool HasNewQuests(bool checkParent, int typeID) =>
        quests.Values.Any(quest => quest.IsNewContent && IsOfType(quest.TypeID, checkParent, typeID));

    /// <summary>Returns the icon for the quest's current status. For a quest that isn't in the log, this is its general icon.</summary>
    public Texture? GetQuestIcon(int questID) =>
        GetQuest(questID) is { } quest ? quest.GetIcon() : Tarv.Quests.GetIcon(questID);

    public Texture? GetTaskIcon(int taskID) => GetTask(taskID) is { } task ? task.GetIcon() : Tarv.QuestTasks.GetIcon(taskID);

    /// <summary>Replaces the quests' navigation markers in the scene with those of the tasks that are active now.</summary>
    public void ResetNavigationMarkers()
    {
        if (!World.Current.IsPlaying)
            return;
        Tarv.Game.Scene.ClearQuestMarkers();
        // Needed even if no quest has markers, because a quest's new status can open or close the path to any other marker.
        Tarv.Game.Scene.MarkNavigationMarkerRecalculation();
        foreach (var (id, quest) in quests)
            if (quest.IsActive && quest.GetNavigationMarkers() is { Count: > 0 } markers)
                Tarv.Game.Scene.SetQuestMarkers(id, markers);
    }

    /// <summary>Called when the player controls another combatant. Lets the tasks count the new combatant's items.</summary>
    public void PlayerChanged(Combatant? newPlayer, Combatant? oldPlayer)
    {
        foreach (var quest in Copy)
        {
            quest.Unregister();
            quest.Register(newPlayer);
        }
    }

    /// <summary>
    /// Lets all tasks of a loaded game watch the player's progress. Called after the player has been
    /// loaded, since the quests are loaded earlier.
    /// </summary>
    public void RegisterAfterLoad(Combatant? player)
    {
        foreach (var quest in Copy)
            quest.Register(player);
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("activeCounter", ActiveCount);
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
        addedQuests.AddRange(data.Get("addedQuests", Array.Empty<int>()));
        foreach (var (key, saved) in data.GetData<DataObject>() ?? [])
            if (int.TryParse(key, out var id) && DefinitionList.Has(Tarv.Quests.data, id))
            {
                quests[id] = new(id, saved);
                // Some saved games don't contain the list of added quests. At least the quests in the log belong to that list.
                if (!addedQuests.Contains(id))
                    addedQuests.Add(id);
            }
    }
}
