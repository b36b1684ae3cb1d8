using System.Numerics;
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

    /// <summary>Shown by an editor where <see cref="overrideNodeName"/> is set; the game reads none of the three.</summary>
    public string nodeName = "";

    /// <summary>Graphs are nodes of themselves, which can't be deleted.</summary>
    public virtual bool IsRemovable() => true;

    public virtual string GetNodeName() => "Node";

    public virtual string GetNodeDetails() => "Details";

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
