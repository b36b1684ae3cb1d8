using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// One section of the project's data, in a data file of its own. Its field initialisers are its defaults: they run
/// before this constructor, which then loads what the project holds.
/// </summary>
public abstract class CoreSettings : IBaseData
{
    private TarvDataFile? file;

    protected CoreSettings(TarvProjectAsset project)
    {
        LoadProject(project);
        SetRealIDs();
    }

    /// <summary>The name of the section's data file.</summary>
    public abstract string FILENAME { get; }

    /// <summary>The number of entries; 0 for a section without a list.</summary>
    public abstract int Count { get; }

    /// <summary>Fields that the project's data lacks keep their defaults.</summary>
    public virtual void LoadProject(TarvProjectAsset project) => SetData((file = project.GetData(FILENAME)).ToDataObject());

    /// <summary>The project still holds the file that the section was made from.</summary>
    internal bool IsCurrent(TarvProjectAsset project) =>
        project.GetData(FILENAME) is var stored && (stored == file || stored.IsEmpty() && file?.IsEmpty() == true);

    /// <summary>Adds the section, written anew, to an editor's map of data files.</summary>
    public virtual void GetSaveData(Dictionary<string, TarvDataFile> files, bool encrypt) =>
        AddFile(files, GetData().GetDataFile(FILENAME, encrypt));

    /// <summary>Adds the section as it is stored to an editor's map of data files.</summary>
    public virtual void GetLoadData(Dictionary<string, TarvDataFile> files, TarvProjectAsset? project)
    {
        if (project.IsAlive())
            AddFile(files, project.GetData(FILENAME));
    }

    private void AddFile(Dictionary<string, TarvDataFile> files, TarvDataFile file)
    {
        if (!file.IsEmpty())
            files[FILENAME] = file;
    }

    /// <summary>Adds the names of game variables that the section's fields hold.</summary>
    public virtual void GetGameVariables(List<string> variables) => DataSerializer.GetGameVariables(this, variables);

    public virtual DataObject GetData() => DataSerializer.GetDataObject(this);

    public virtual void SetData(DataObject data) => DataSerializer.SetDataObject(data, this);

    public virtual void EditorAutoSetup(string fieldName) { }

    /// <summary>Tells every entry its place in the list.</summary>
    public abstract void SetRealIDs();

    protected static void SetRealIDs(IReadOnlyList<BaseIndexData> entries)
    {
        for (var i = 0; i < entries.Count; i++)
            entries[i].RealID = i;
    }

    public abstract string GetName(int index);

    /// <summary>All names in order, each behind its index and ": " when asked for.</summary>
    public abstract string[] GetNames(bool addIndex);

    /// <summary>Appends a new entry and answers its index.</summary>
    public abstract int Add();

    /// <summary>Appends a copy of an entry and answers its index.</summary>
    public abstract int Copy(int index);

    public abstract void Remove(int index);

    /// <summary>Moves an entry one place towards the end, or towards the start.</summary>
    public abstract void Move(int index, bool down);

    public abstract void DataAdded(TarvDataType type, int index);

    public abstract void DataRemoved(TarvDataType type, int index, int index2);

    public abstract void DataMoved(TarvDataType type, bool down, int index, int index2);
}

/// <summary>A section that keeps its stored indexes right when definitions of other sections are added, removed or moved.</summary>
public abstract class BaseSettings(TarvProjectAsset project) : CoreSettings(project)
{
    /// <summary>The kind of definitions that the section lists; <c>None</c> for one block of settings.</summary>
    public virtual TarvDataType DataType => TarvDataType.None;

    /// <summary>Names behind the path of their types, where an editor groups the entries that way.</summary>
    public virtual string[] GetTypedNames(bool addIndex) => GetNames(addIndex);

    /// <summary>Names of the parts of one entry: an attribute's sub-attributes, or a research tree's items.</summary>
    public virtual string[] GetPartNames(int index, bool addIndex) => [];

    public override void DataAdded(TarvDataType type, int index)
    {
        DataHelper.DataAdded(this, type, index);
        SetRealIDs();
    }

    public override void DataRemoved(TarvDataType type, int index, int index2)
    {
        DataHelper.DataRemoved(this, type, index, index2);
        SetRealIDs();
    }

    public override void DataMoved(TarvDataType type, bool down, int index, int index2)
    {
        DataHelper.DataMoved(this, type, down, index, index2);
        SetRealIDs();
    }
}

/// <summary>A section whose entries have texts and an icon for each language; it answers in the game's current one.</summary>
public abstract class BaseLanguageSettings(TarvProjectAsset project) : BaseSettings(project)
{
    public abstract string GetDescription(int index);

    public abstract Texture? GetIcon(int index);

    public GuiContent GetContent(int index) => new(GetName(index), GetIcon(index));
}
