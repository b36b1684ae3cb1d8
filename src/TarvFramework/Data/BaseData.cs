using System;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>Base of nearly all definitions: its public fields are its data, each stored under its name, also within scenes.</summary>
[Stored]
public class BaseData : IBaseData
{
    public virtual DataObject GetData() => DataSerializer.GetDataObject(this);

    /// <summary>Fields that the data lacks keep their values.</summary>
    public virtual void SetData(DataObject data) => DataSerializer.SetDataObject(data, this);

    public virtual void EditorAutoSetup(string fieldName) { }

    /// <summary>The data in a few words, as summaries of steps and the log name them.</summary>
    public virtual string GetInfoText() => GetType().Name;

    public override string ToString() => GetInfoText();
}

/// <summary>A definition that stands in a list; others refer to it by its place there.</summary>
public class BaseIndexData : BaseData
{
    protected int realID;

    /// <summary>The place in the section's list, which the section keeps current.</summary>
    public virtual int RealID { get => realID; set => realID = value; }
}

/// <summary>A definition with a name, a description and an icon for each language.</summary>
public class BaseLanguageData : BaseIndexData
{
    /// <summary>One entry for each language, in the order of the languages' list.</summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[]? languageInfo;

    public BaseLanguageData() { }

    public BaseLanguageData(string name) => languageInfo = PerLanguage.Info(name);
}

/// <summary>A definition that displays show by its own name, description and icon.</summary>
public abstract class BaseContentData : BaseLanguageData, IContentSimple
{
    public BaseContentData() { }

    public BaseContentData(string name) : base(name) { }

    /// <summary>What texts call the icon, as "item" in "#item.icon3#".</summary>
    protected abstract string IconWord { get; }

    public virtual int ID => RealID;

    public virtual string GetName() => languageInfo.Spoken()?.name ?? "";

    public virtual string GetDescription() => languageInfo.Spoken()?.description ?? "";

    public virtual string GetIconTextCode() => $"#{IconWord}.icon{ID}#";

    public virtual Texture? GetIcon() => languageInfo.Spoken()?.icon;

    public virtual GuiContent GetContent() => languageInfo.Spoken()?.GetContent() ?? "";
}

/// <summary>
/// Settings whose class is chosen in the data: the class name is stored with them and re-created from there.
/// </summary>
public class BaseTypeData : IBaseData
{
    /// <summary>The part of the class's namespace below "TarvFramework.", with a point at its end.</summary>
    protected virtual string GetTypeNamespace() => "";

    public virtual DataObject GetData()
    {
        var data = DataSerializer.GetDataObject(this);
        data.Set(DataSerializer.TYPE, GetTypeNamespace() + GetType().Name);
        return data;
    }

    public virtual void SetData(DataObject data) => DataSerializer.SetDataObject(data, this);

    public virtual void EditorAutoSetup(string fieldName) { }
}

/// <summary>A node of an event, a formula or an AI. An exit holds the index of the node it leads to, or −1.</summary>
public class BaseNode : BaseIndexData
{
    /// <summary>Where an editor draws the node.</summary>
    public Vector2 nodePosition = new(38, 38);

    public bool overrideNodeName;

    /// <summary>Shown by an editor, and in the log, where <see cref="overrideNodeName"/> is set.</summary>
    public string nodeName = "";

    /// <summary>Graphs are nodes of themselves, which can't be deleted.</summary>
    public virtual bool IsRemovable() => true;

    public virtual string GetNodeName() => "Node";

    /// <summary>What the node does, in a few words made of its settings.</summary>
    public virtual string GetNodeDetails() => "Details";

    /// <summary>Title and details: "Wait: 2s". Settings that name what there is no more can keep it from telling the details.</summary>
    public override string GetInfoText()
    {
        var title = overrideNodeName ? nodeName : GetType().GetCustomAttribute<TarvEditorHelpAttribute>()?.text[0]
            ?? TextHelper.AddSpaceBeforeUpper(GetType().Name.Replace("Step", ""));
        try
        {
            return GetNodeDetails() is { Length: > 0 } details ? $"{title}: {details}" : title;
        }
        catch (Exception error)
        {
            return $"{title} ({error.Message})";
        }
    }

    // What the details of many nodes share

    protected static string If(bool isOn, string text) => isOn ? text : "";

    /// <summary>"2s", "2s (wait)".</summary>
    protected static string Seconds<T>(T time, bool wait = false) => string.Create(CultureInfo.InvariantCulture, $"{time}s{If(wait, " (wait)")}");

    /// <summary>"IsGreater 5", "RangeInclusive 5 ~ 10".</summary>
    protected static string Comparison<T>(VariableValueCheck check, T value, T? value2, string to = " ~ ") => string.Create(
        CultureInfo.InvariantCulture,
        $"{check} {value}{If(check is VariableValueCheck.RangeInclusive or VariableValueCheck.RangeExclusive, $"{to}{value2}")}");

    public virtual string GetNextName(int index) => $"Next {index}";

    public virtual int GetNextCount() => 0;

    public virtual int GetNext(int index) => -1;

    public virtual void SetNext(int index, int next) { }

    public virtual bool IsEnabled => true;

    /// <summary>The first exit that leads nowhere; 0 also when there is none.</summary>
    public int GetFirstFree()
    {
        for (var i = 0; i < GetNextCount(); i++)
            if (GetNext(i) == -1)
                return i;
        return 0;
    }
}

// By these bases the serializer knows the classes whose names it stores with their data.

public abstract class CoreEventStep : BaseNode;

public abstract class CoreFormulaStep : BaseNode;

public abstract class CoreAIStep : BaseNode;

public abstract class CoreMenuPart : BaseData;

public abstract class CoreHUDElement : BaseData;
