using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>A part of a log, learned by itself.</summary>
public class LogText : BaseIndexData
{
    /// <summary>What editors call the text; the player never sees it.</summary>
    public string name = "";
    [TarvEditorInfo(TarvDataType.Log)] public int logID;

    /// <summary>Once the player knows this text, those before it in the log aren't shown any more.</summary>
    public bool replaceTexts;

    // A new title and new portraits for the log.

    /// <summary>Once the player knows this text, the log has a new title.</summary>
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public TypeImagePortrait[] portrait = [];

    // These overrule the console settings.

    /// <summary>Whether learning it has its own console text, instead of the one in the console settings.</summary>
    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;

    /// <summary>Whether forgetting it has its own console text, instead of the one in the console settings.</summary>
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");

    public LogText() { }

    public LogText(string name) => this.name = name;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        OlderPortraits.Read(data, ref portrait);
    }

    public TypeImagePortrait? GetPortrait(int typeID) => Array.Find(portrait, candidate => candidate.typeID == typeID);
}

public class LogTextsSettings(TarvProjectAsset project) : ListSettings<LogText>(project)
{
    public LogText[] data = [new("Default Text")];

    public override string FILENAME => "logTexts";
    public override TarvDataType DataType => TarvDataType.LogText;
    protected override ref LogText[] Entries => ref data;

    protected override LogText NewEntry() => new("New");

    /// <summary>The texts of a log, in the order in which they are read.</summary>
    public List<int> GetLogTexts(int logID) => DefinitionList.Find(data, text => text.logID == logID);

    public override string[] GetTypedNames(bool addIndex)
    {
        var names = GetNames(addIndex);
        if (addIndex)
            for (var i = 0; i < names.Length; i++)
                names[i] = $"{Tarv.LogTypes.GetName(Tarv.Logs.Get(data[i].logID).logTypeID)}/{Tarv.Logs.GetName(data[i].logID)}/{names[i]}";
        return names;
    }

    protected override string NameOf(LogText entry) => entry.name;
}
