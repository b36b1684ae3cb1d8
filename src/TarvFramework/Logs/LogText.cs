using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A part of a log. The player learns each part separately.</summary>
public class LogText : BaseNamedData
{
    [TarvEditorInfo(TarvDataType.Log)] public int logID;

    /// <summary>Whether this text replaces all earlier texts in the log as soon as the player knows it.</summary>
    public bool replaceTexts;

    /// <summary>Whether <see cref="title"/> becomes the title of the log, once the player knows this text.</summary>
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Portraits that replace the log's portraits of the same types, once the player knows this text.</summary>
    [OldName("usePortrait")] public TypeImagePortrait[] portrait = [];

    /// <summary>
    /// Whether the console shows <see cref="consoleLearning"/> when this text is learned, instead of the text in the console settings.
    /// </summary>
    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;

    /// <summary>
    /// Whether the console shows <see cref="consoleForgetting"/> when this text is forgotten, instead of the text in the console settings.
    /// </summary>
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");

    public LogText() { }

    public LogText(string name) => this.name = name;

    public TypeImagePortrait? GetPortrait(int typeID) => Array.Find(portrait, candidate => candidate.typeID == typeID);
}

public class LogTextsSettings(TarvProjectAsset project) : ListSettings<LogText>(project, [new("Default Text")])
{
    public override string FILENAME => "logTexts";
    public override TarvDataType DataType => TarvDataType.LogText;

    /// <summary>Returns the indexes of all texts of a log, in ascending order.</summary>
    public List<int> GetLogTexts(int logID) => DefinitionList.Find(data, text => text.logID == logID);

    protected override string TypeOf(int index) => $"{Tarv.LogTypes.GetName(Tarv.Logs.Get(data[index].logID).logTypeID)}/{Tarv.Logs.GetName(data[index].logID)}";
}
