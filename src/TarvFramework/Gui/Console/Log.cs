/*
 * Defines the log chapters and their types as editable project data, and the two settings lists
 * that hold them. A chapter points to its type by index through logTypeID, and GetTypeContent
 * looks that index up in Tarv.LogTypes. Types form a tree in the same way: each names its parent
 * by index, and ParentType turns this into the link that the tree code reads.
 */
using System;

namespace TarvFramework;

/// <summary>A chapter of the player's log book. What it says is made of the texts that the player knows.</summary>
public class Log : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.LogType)] public int logTypeID;

    /// <summary>The newest texts come first.</summary>
    public bool invertTextOrder;
    public TypeImagePortrait[] portrait = [];

    // These overrule the console settings.

    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;

    public Log() { }

    public Log(string name) : base(name) { }

    protected override string IconWord => "log";

    /// <summary>
    /// The base class reads the fields first; then OlderPortraits gets the array by ref, so it can
    /// put another one in its place.
    /// </summary>
    public override void SetData(DataObject data)
    {
        base.SetData(data);
        OlderPortraits.Read(data, ref portrait);
    }

    public int TypeID => logTypeID;

    public IContentSimple? GetTypeContent() => Tarv.LogTypes.Get(logTypeID);

    public string GetInfo(Combatant? c) => "";

    /// <summary>
    /// The first match wins, so the order of the array decides if a type occurs twice.
    /// </summary>
    public TypeImagePortrait? GetPortrait(int typeID) => Array.Find(portrait, candidate => candidate.typeID == typeID);
}

public class LogsSettings(TarvProjectAsset project) : LanguageListSettings<Log>(project)
{
    public Log[] data = [new("Default Log")];

    public override string FILENAME => "logs";
    public override TarvDataType DataType => TarvDataType.Log;
    /// <summary>
    /// Handed out by ref, so that the base class can replace the whole array and not only its
    /// entries.
    /// </summary>
    protected override ref Log[] Entries => ref data;

    protected override Log NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();
}

public class LogType : BaseTreeType
{
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.LogType)] public int parentTypeID;

    public LogType() { }

    public LogType(string name) : base(name) { }

    /// <summary>
    /// The value -1 means a root. A type that names itself counts as a root too: with ID 3, a
    /// parentTypeID of 3 gives -1, while 1 gives 1 if isSubType is set.
    /// </summary>
    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.LogTypes.data;

    protected override string IconWord => "logtype";
}

public class LogTypesSettings(TarvProjectAsset project) : LanguageListSettings<LogType>(project)
{
    public LogType[] data = [new("Default Type")];

    public override string FILENAME => "logTypes";
    public override TarvDataType DataType => TarvDataType.LogType;
    protected override ref LogType[] Entries => ref data;

    protected override LogType NewEntry() => new("New");
}
