using System;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of nearly all definitions. The public fields of derived classes are stored under their names. If you rename one, put
/// <see cref="OldNameAttribute"/> on it.
/// </summary>
[Stored]
public class BaseData : IBaseData
{
    public virtual DataObject GetData() => DataSerializer.GetDataObject(this);

    /// <summary>Reads the fields from data. Fields that the data lacks keep their values.</summary>
    public virtual void SetData(DataObject data) => DataSerializer.SetDataObject(data, this);

    public virtual void EditorAutoSetup(string fieldName) { }

    /// <summary>Returns a short description of the data, for the details of steps and for the log.</summary>
    public virtual string GetInfoText() => GetType().Name;

    public override string ToString() => GetInfoText();
}

/// <summary>A definition in a list. Other definitions refer to it by its index in that list.</summary>
public class BaseIndexData : BaseData
{
    protected int realID;

    /// <summary>The definition's index in its list. The section that contains the list keeps the index up to date.</summary>
    public virtual int RealID { get => realID; set => realID = value; }
}

/// <summary>A definition with a name that isn't translated.</summary>
public interface INamed
{
    string Name { get; set; }
}

/// <summary>A definition whose name is for editors and the log. Most of these names never appear in the game.</summary>
public abstract class BaseNamedData : BaseIndexData, INamed
{
    /// <summary>The name by which editors and the log refer to the definition. It is the same in all languages.</summary>
    public string name = "";

    string INamed.Name { get => name; set => name = value; }
}

/// <summary>A definition with a name, a description and an icon for each language.</summary>
public class BaseLanguageData : BaseIndexData
{
    /// <summary>The name, description and icon in each language, in the order of the project's languages.</summary>
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[]? languageInfo;

    public BaseLanguageData() { }

    public BaseLanguageData(string name) => languageInfo = PerLanguage.Info(name);
}

/// <summary>A definition that is shown to the player with its own name, description and icon.</summary>
public abstract class BaseContentData : BaseLanguageData, IContentSimple
{
    public BaseContentData() { }

    public BaseContentData(string name) : base(name) { }

    /// <summary>The word for this kind of definition in the text code of its icon, such as "item" in "#item.icon3#".</summary>
    protected abstract string IconWord { get; }

    public virtual int ID => RealID;

    public virtual string GetName() => languageInfo.Spoken()?.name ?? "";

    public virtual string GetDescription() => languageInfo.Spoken()?.description ?? "";

    public virtual string GetIconTextCode() => $"#{IconWord}.icon{ID}#";

    public virtual Texture? GetIcon() => languageInfo.Spoken()?.icon;

    public virtual GuiContent GetContent() => languageInfo.Spoken()?.GetContent() ?? "";
}

/// <summary>
/// Settings whose class is chosen in the data. The class name is stored with them, so that loading creates the right object.
/// </summary>
public class BaseTypeData : IBaseData
{
    /// <summary>Returns the part of the class's namespace after "TarvFramework.", with a dot at its end, such as "UI.".</summary>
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

/// <summary>A node in the graph of an event, a formula or an AI. Each exit holds the next node's index, or −1 for none.</summary>
public class BaseNode : BaseIndexData
{
    /// <summary>The node's position in an editor.</summary>
    public Vector2 nodePosition = new(38, 38);

    public bool overrideNodeName;

    /// <summary>The node's title in editors and in the log. Used only if <see cref="overrideNodeName"/> is true.</summary>
    public string nodeName = "";

    /// <summary>Returns whether an editor can delete the node. False for the event, formula or AI itself, which is also a node.</summary>
    public virtual bool IsRemovable() => true;

    public virtual string GetNodeName() => "Node";

    /// <summary>Returns the details that follow the node's title in editors and in the log, such as "2s" in "Wait: 2s".</summary>
    public virtual string GetNodeDetails() => "Details";

    /// <summary>
    /// Returns the title and details, such as "Wait: 2s". If reading the details fails, the error message follows the title instead.
    /// </summary>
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

    // These three methods write parts of the texts that GetNodeDetails returns.

    protected static string If(bool isOn, string text) => isOn ? text : "";

    /// <summary>Returns a time as text, for example "2s", or "2s (wait)" if <paramref name="wait"/> is true.</summary>
    protected static string Seconds<T>(T time, bool wait = false) => string.Create(CultureInfo.InvariantCulture, $"{time}s{If(wait, " (wait)")}");

    /// <summary>Returns a comparison as text, for example "IsGreater 5" or "RangeInclusive 5 ~ 10".</summary>
    protected static string Comparison<T>(VariableValueCheck check, T value, T? value2, string to = " ~ ") => string.Create(
        CultureInfo.InvariantCulture,
        $"{check} {value}{If(check is VariableValueCheck.RangeInclusive or VariableValueCheck.RangeExclusive, $"{to}{value2}")}");

    public virtual string GetNextName(int index) => $"Next {index}";

    /// <summary>Returns the number of exits.</summary>
    public virtual int GetNextCount() => 0;

    /// <summary>Returns a reference to the field that holds the index of the node behind an exit. Exits are counted from 0.</summary>
    protected virtual ref int Exit(int index) => throw new InvalidOperationException($"{GetType().Name} says how many exits it has, but not where they lead. Override {nameof(Exit)}.");

    /// <summary>Returns the index of the node that an exit leads to; −1 for none, or if there is no such exit.</summary>
    public int GetNext(int index) => HasExit(index) ? Exit(index) : -1;

    public void SetNext(int index, int next)
    {
        if (HasExit(index))
            Exit(index) = next;
    }

    private bool HasExit(int index) => index >= 0 && index < GetNextCount();

    /// <summary>Whether the node is executed. A disabled node is skipped, and the node at its first exit comes next.</summary>
    public virtual bool IsEnabled => true;

    /// <summary>Returns the index of the first exit that leads to no other node; 0 if there is no such exit.</summary>
    public int GetFirstFree()
    {
        for (var i = 0; i < GetNextCount(); i++)
            if (GetNext(i) == -1)
                return i;
        return 0;
    }
}

/// <summary>A step of an event, a formula or a battle AI. Unless a class says otherwise, its steps have a single exit.</summary>
public abstract class BaseStep : BaseNode
{
    /// <summary>Whether the step is carried out. Otherwise it is skipped, and the step at its first exit comes next.</summary>
    public bool active = true;

    /// <summary>The index of the step that follows; −1 for none.</summary>
    public int next = -1;

    public override string GetNodeName() => "";

    public override string GetNodeDetails() => "";

    public override string GetNextName(int index) => "Next";

    public override int GetNextCount() => 1;

    protected override ref int Exit(int index) => ref next;

    public override bool IsEnabled => active;
}

// Data can contain objects of any class that derives from those below, so the serializer stores the class name of each object.

public abstract class CoreEventStep : BaseStep;

public abstract class CoreFormulaStep : BaseStep;

public abstract class CoreAIStep : BaseStep;

public abstract class CoreMenuPart : BaseData;

public abstract class CoreHUDElement : BaseData;
