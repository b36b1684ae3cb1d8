/*
 * Holds the data of the log book on three levels: types, logs and the texts inside them. The
 * levels are joined by index only: a text names its log in logID, a log its type in logTypeID, and
 * a sub type its parent in parentTypeID. Each level has a settings class that keeps the entries in
 * an array, starts it with one default entry and names the file and data type for it. Changing the
 * order of one array therefore affects the indices stored in the level below.
 */
using System;
using Halden;

namespace TarvFramework;

public class Log : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.LogType)] public int logTypeID;
    public bool invertTextOrder;
    /// <summary>
    /// Starts as an empty array, not null, so it can be searched before anything has been set.
    /// </summary>
    public TypeImagePortrait[] portrait = [];
    public bool ownConsoleLearning;
    /// <summary>
    /// May be null even while ownConsoleLearning is set, as nothing here ties the two together;
    /// check both before using it.
    /// </summary>
    public ConsoleTextLearning? consoleLearning;
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;

    public Log() { }

    public Log(string name) : base(name) { }

    public string GetName() => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public TypeImagePortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();
}

public class LogType : BaseTreeType
{
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.LogType)] public int parentTypeID;

    public LogType() { }

    public LogType(string name) : base(name) { }

    /// <summary>
    /// Without isSubType the stored parentTypeID is ignored and the result is -1, a root. The
    /// comparison with ID keeps a type from being its own parent, which would make a walk up the
    /// tree endless.
    /// </summary>
    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    /// <summary>
    /// The array in which the indices from ParentType are looked up; it has to be the one that
    /// holds this type.
    /// </summary>
    protected override BaseTreeType[] Tree => Tarv.LogTypes.data;

    protected override string IconWord => "logtype";
}

public class LogText : BaseIndexData
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.Log)] public int logID;
    public bool replaceTexts;
    public bool useTitle;
    /// <summary>
    /// Starts without any entry, unlike text, which PerLanguage fills. Don't index it by language
    /// before titles have been set.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public TypeImagePortrait[] portrait = [];
    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");

    public LogText() { }

    /// <summary>
    /// Sets only the plain name; title and text keep their starting values.
    /// </summary>
    public LogText(string name) => this.name = name;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: usePortrait, portrait
    }

    public string GetTitle(string title) => throw new NotImplementedException();

    public TypeImagePortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public bool HasSubTypes() => throw new NotImplementedException();

    public bool IsSubTypeOf(int parentID) => throw new NotImplementedException();
}

public class LogsSettings(TarvProjectAsset project) : LanguageListSettings<Log>(project)
{
    public Log[] data = [new("Default Log")];

    public override string FILENAME => "logs";
    public override TarvDataType DataType => TarvDataType.Log;
    protected override ref Log[] Entries => ref data;

    protected override Log NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();
}

public class LogTextsSettings(TarvProjectAsset project) : ListSettings<LogText>(project)
{
    public LogText[] data = [new("Default Text")];

    public override string FILENAME => "logTexts";
    public override TarvDataType DataType => TarvDataType.LogText;
    /// <summary>
    /// By ref, so that the base class can exchange the array itself, for example to add an entry.
    /// </summary>
    protected override ref LogText[] Entries => ref data;

    protected override LogText NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();

    /// <summary>
    /// A text keeps its name in an ordinary field instead of per language, so this list has to tell
    /// the base class where to find it.
    /// </summary>
    protected override string NameOf(LogText entry) => entry.name;
}

public class LogTypesSettings(TarvProjectAsset project) : LanguageListSettings<LogType>(project)
{
    public LogType[] data = [new("Default Type")];

    public override string FILENAME => "logTypes";
    public override TarvDataType DataType => TarvDataType.LogType;
    protected override ref LogType[] Entries => ref data;

    protected override LogType NewEntry() => new("New");
}
