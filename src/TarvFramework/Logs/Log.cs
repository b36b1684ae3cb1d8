using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A chapter of the player's log book. It consists of several texts, but shows only those that the player has learned.</summary>
public class Log : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.LogType)] public int logTypeID;

    /// <summary>Whether the log's texts are shown in reverse order, so that the last one comes first.</summary>
    public bool invertTextOrder;
    [OldName("usePortrait")] public TypeImagePortrait[] portrait = [];

    /// <summary>
    /// Whether the console shows <see cref="consoleLearning"/> when the log is learned, instead of the text in the console settings.
    /// </summary>
    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;

    /// <summary>
    /// Whether the console shows <see cref="consoleForgetting"/> when the log is forgotten, instead of the text in the console settings.
    /// </summary>
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;

    public Log() { }

    public Log(string name) : base(name) { }

    protected override string IconWord => "log";

    public int TypeID => logTypeID;

    public IContentSimple? GetTypeContent() => Tarv.LogTypes.Get(logTypeID);

    /// <summary>
    /// The log's own name. Unlike the title that <see cref="GetName"/> returns, it doesn't depend on what the player knows.
    /// </summary>
    internal string PlainName => base.GetName();

    /// <summary>Returns the log's current title, which can change when the player learns more of its texts.</summary>
    public override string GetName() => Tarv.Game.Logs.GetLogTitle(ID);

    public override GuiContent GetContent()
    {
        var plain = base.GetContent();
        return new(GetName(), plain.Image, plain.Tooltip);
    }

    public string GetInfo(Combatant? combatant) => "";

    public TypeImagePortrait? GetPortrait(int typeID) => Array.Find(portrait, candidate => candidate.typeID == typeID);
}

public class LogsSettings(TarvProjectAsset project) : LanguageListSettings<Log>(project, [new("Default Log")])
{
    public override string FILENAME => "logs";
    public override TarvDataType DataType => TarvDataType.Log;

    /// <summary>Returns the IDs of the logs of exactly this type, without those of its subtypes.</summary>
    public List<int> GetLogs(int logTypeID) => DefinitionList.Find(data, log => log.logTypeID == logTypeID);

    protected override string TypeOf(int index) => Tarv.LogTypes.GetName(data[index].logTypeID);
}

public class LogType : BaseTreeType
{
    public bool isSubType;

    /// <summary>
    /// The index of this type's parent type; used only if <see cref="isSubType"/> is true. If it is
    /// the type's own index, the type has no parent.
    /// </summary>
    [TarvEditorInfo(TarvDataType.LogType)] public int parentTypeID;

    public LogType() { }

    public LogType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.LogTypes.data;

    protected override string IconWord => "logtype";
}

public class LogTypesSettings(TarvProjectAsset project) : LanguageListSettings<LogType>(project, [new("Default Type")])
{
    public override string FILENAME => "logTypes";
    public override TarvDataType DataType => TarvDataType.LogType;
}
