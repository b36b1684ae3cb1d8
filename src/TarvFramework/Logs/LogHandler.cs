using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace TarvFramework;

/// <summary>The player's log book, for example a journal or a codex.</summary>
public class LogHandler : ISaveData
{
    private readonly ChangeMark changes = new();

    /// <summary>The logs that the player knows.</summary>
    private readonly OrderedDictionary<int, LogEntry> entries = [];

    /// <summary>
    /// All logs that the player has ever known, including forgotten ones. A log that isn't in this list yet is learned for the first time.
    /// </summary>
    private readonly List<int> addedLogs = [];

    /// <summary>Raised when logs have changed, at most once per frame.</summary>
    public event Notify? Changed { add => changes.Changed += value; remove => changes.Changed -= value; }

    #region Learning and forgetting

    /// <summary>Teaches the player a log with all its texts.</summary>
    public void Learn(int logID, bool showConsole = false)
    {
        var entry = GetOrAdd(logID);
        if (entry.LearnAllTexts())
            MarkNewContent.Logs.MarkEachChange(entry);
        var log = entry.Log;
        if (showConsole && Tarv.ConsoleSettings.displayLearning)
            OwnOrDefault.Of(log.ownConsoleLearning, log.consoleLearning, Tarv.ConsoleSettings.learnLog).PrintLearnRange(Reader, log);
        changes.Mark();
    }

    private static Combatant? Reader => Tarv.Game.ActiveGroup.Leader;

    private LogEntry GetOrAdd(int logID)
    {
        if (entries.TryGetValue(logID, out var entry))
            return entry;
        entries[logID] = entry = new(logID);
        if (addedLogs.Contains(logID))
            MarkNewContent.Logs.MarkEachAdd(entry);
        else
        {
            addedLogs.Add(logID);
            MarkNewContent.Logs.MarkFirstAdd(entry);
        }
        return entry;
    }

    public void LearnText(int logTextID, bool showConsole = false)
    {
        var text = Tarv.LogTexts.Get(logTextID);
        var entry = GetOrAdd(text.logID);
        if (!entry.Learn(logTextID))
            return;
        MarkNewContent.Logs.MarkEachChange(entry);
        if (showConsole && Tarv.ConsoleSettings.displayLearning)
            OwnOrDefault.Of(text.ownConsoleLearning, text.consoleLearning, Tarv.ConsoleSettings.learnLogUpdate).PrintLearnRange(Reader, entry.Log);
        changes.Mark();
    }

    public void Forget(int logID, bool showConsole = false)
    {
        if (!entries.Remove(logID))
            return;
        var log = Tarv.Logs.Get(logID);
        if (showConsole && Tarv.ConsoleSettings.displayForgetting)
            OwnOrDefault.Of(log.ownConsoleForgetting, log.consoleForgetting, Tarv.ConsoleSettings.forgetLog).PrintForgetRange(Reader, log);
        changes.Mark();
    }

    /// <summary>Makes the player forget a log text. If no other text of its log is known, the log is forgotten too.</summary>
    public void ForgetText(int logTextID, bool showConsole = false)
    {
        var text = Tarv.LogTexts.Get(logTextID);
        if (!entries.TryGetValue(text.logID, out var entry) || !entry.Forget(logTextID))
            return;
        if (entry.IsEmpty)
            entries.Remove(text.logID);
        if (showConsole && Tarv.ConsoleSettings.displayForgetting)
            OwnOrDefault.Of(text.ownConsoleForgetting, text.consoleForgetting, Tarv.ConsoleSettings.forgetLogUpdate).PrintForgetRange(Reader, entry.Log);
        changes.Mark();
    }

    public void ForgetAllTexts() => Clear();

    public void Clear()
    {
        entries.Clear();
        addedLogs.Clear();
        changes.Mark();
    }

    #endregion

    #region Look-ups. With checkParent, logs of subtypes count too

    /// <param name="complete">Whether the player has to know all texts of the log.</param>
    public bool Knows(int logID, bool complete) => entries.TryGetValue(logID, out var entry) && (!complete || entry.Complete);

    public bool KnowsText(int logTextID) => entries.TryGetValue(Tarv.LogTexts.Get(logTextID).logID, out var entry) && entry.Knows(logTextID);

    public bool HasLogs() => entries.Count > 0;

    public bool IsEmpty => !HasLogs();

    /// <param name="checkNewContent">Whether only logs that are marked as new count.</param>
    public bool HasType(bool checkParent, int typeID, bool checkNewContent = false) =>
        entries.Values.Any(entry => (entry.IsNewContent || !checkNewContent) && IsOfType(entry.TypeID, checkParent, typeID));

    private static bool IsOfType(int type, bool checkParent, int wanted) => type == wanted || checkParent && Tarv.LogTypes.Get(type).IsSubTypeOf(wanted);

    /// <summary>
    /// Returns the log types that the menu of <paramref name="parentType"/> lists: this type and its direct subtypes. −1 returns the
    /// top-level types, −2 all types. A type is listed only if it or one of its subtypes has known logs.
    /// </summary>
    public List<int> GetTypes(int parentType)
    {
        List<int> found = [];
        foreach (var entry in entries.Values)
            Tarv.LogTypes.Get(entry.TypeID).AddTypeToList(parentType, found);
        return found;
    }

    /// <param name="typeID">The type of the logs; negative for all logs.</param>
    public List<LogEntry> GetLogsByType(bool checkParent = false, int typeID = -1) =>
        [.. entries.Values.Where(entry => typeID < 0 || IsOfType(entry.TypeID, checkParent, typeID))];

    /// <summary>
    /// Returns the log's title, which can change when the player learns more. If the player
    /// doesn't know the log, returns the log's own name.
    /// </summary>
    public string GetLogTitle(int logID) => entries.TryGetValue(logID, out var entry) ? entry.GetName() : Tarv.Logs.Get(logID).PlainName;

    /// <summary>Sets the title, and appends the log's known texts to the content. Changes neither if the player doesn't know the log.</summary>
    public void GetLogContent(int logID, ref string title, ref string content)
    {
        if (entries.TryGetValue(logID, out var entry))
        {
            title = entry.GetName();
            content = entry.AddText(content);
        }
    }

    public IPortrait? GetLogPortrait(int logID, int portraitTypeID) =>
        entries.TryGetValue(logID, out var entry) ? entry.GetPortrait(portraitTypeID) : null;

    #endregion

    /// <summary>Makes the next <see cref="FireChanged"/> raise <see cref="Changed"/>.</summary>
    public void MarkDataChanged() => changes.Mark();

    /// <summary>Raises <see cref="Changed"/> if a notification is due. Called once per frame.</summary>
    public void FireChanged() => changes.Fire();

    #region Saving

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("addedLogs", addedLogs);
        foreach (var (id, entry) in entries)
            data.Set(id.ToString(CultureInfo.InvariantCulture), entry.SaveGame());
        return data;
    }

    /// <summary>Loads the known logs, except those that the project no longer has.</summary>
    public void LoadGame(DataObject? data)
    {
        Clear();
        if (data == null)
            return;
        addedLogs.AddRange(data.Get<int>("addedLogs", []).Where(static id => DefinitionList.Has(Tarv.Logs.data, id)));
        if (data.GetData<DataObject>() is { } saved)
            Read(saved);
        else
            ReadOlder(data.Get<int>("logTexts", []));
    }

    private void Read(IEnumerable<KeyValuePair<string, DataObject>> saved)
    {
        foreach (var (key, known) in saved)
        {
            if (!int.TryParse(key, NumberStyles.None, CultureInfo.InvariantCulture, out var id) || id >= Tarv.Logs.Count)
                continue;
            entries[id] = new(id);
            entries[id].LoadGame(known);
            if (!addedLogs.Contains(id))
                addedLogs.Add(id);
        }
    }

    /// <summary>Reads an older saved game, which contains only the known texts.</summary>
    private void ReadOlder(int[] texts)
    {
        foreach (var id in texts)
        {
            if (!DefinitionList.Has(Tarv.LogTexts.data, id))
                continue;
            var log = Tarv.LogTexts.Get(id).logID;
            if (!entries.TryGetValue(log, out var entry))
                entries[log] = entry = new(log);
            entry.Learn(id);
        }
    }

    #endregion
}

/// <summary>A log, with the texts in it that the player has learned.</summary>
public class LogEntry(int logID) : MarkedContent, ISaveData
{
    /// <summary>The ids of the known texts, in the order in which the player has learned them.</summary>
    private readonly List<int> texts = [];

    public Log Log { get; } = Tarv.Logs.Get(logID);

    protected override IContent Shown => Log;

    internal bool IsEmpty => texts.Count == 0;

    internal bool Knows(int logTextID) => texts.Contains(logTextID);

    /// <returns>False if the text was already known.</returns>
    internal bool Learn(int logTextID)
    {
        if (Knows(logTextID))
            return false;
        texts.Add(logTextID);
        return true;
    }

    internal bool Forget(int logTextID) => texts.Remove(logTextID);

    /// <returns>Whether any of the texts was new to the player.</returns>
    public bool LearnAllTexts()
    {
        var known = texts.Count;
        foreach (var id in Tarv.LogTexts.GetLogTexts(logID))
            Learn(id);
        return texts.Count > known;
    }

    /// <summary>Whether the player knows all texts of the log.</summary>
    public bool Complete => Tarv.LogTexts.GetLogTexts(logID).TrueForAll(Knows);

    /// <summary>The texts of the log that the player knows, in the order in which they are shown.</summary>
    private IEnumerable<LogText> Known
    {
        get
        {
            var known = Tarv.LogTexts.GetLogTexts(logID).FindAll(Knows).ConvertAll(Tarv.LogTexts.Get);
            if (Log.invertTextOrder)
                known.Reverse();
            return known;
        }
    }

    /// <summary>Returns the title of the last known text that has one. If there is none, returns the log's own name.</summary>
    public override string GetName() => Known.LastOrDefault(static text => text.useTitle)?.title.Spoken() ?? Log.PlainName;

    public string GetText() => AddText("");

    internal string AddText(string content)
    {
        foreach (var text in Known)
            content = text.replaceTexts ? text.text.Spoken() : content + text.text.Spoken();
        return content;
    }

    public IPortrait? GetPortrait(int portraitTypeID) =>
        Known.Select(text => text.GetPortrait(portraitTypeID)).LastOrDefault(static found => found != null) ?? Log.GetPortrait(portraitTypeID);

    public DataObject SaveGame()
    {
        var data = new DataObject();
        if (texts.Count > 0)
            data.Set("texts", texts);
        data.Set("isNewContent", IsNewContent);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        texts.Clear();
        texts.AddRange(data?.Get<int>("texts", []) ?? []);
        IsNewContent = data?.Get("isNewContent", false) == true;
    }
}
