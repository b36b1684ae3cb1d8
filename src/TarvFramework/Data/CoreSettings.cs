using System.Collections.Generic;
using System.IO;
using Halden;

namespace TarvFramework;

/// <summary>
/// One section of the project's data, with its own data file. The constructor reads the
/// file. Fields that the file lacks keep the values from their initialisers.
/// </summary>
public abstract class CoreSettings : IBaseData
{
    private TarvDataFile? file;

    protected CoreSettings(TarvProjectAsset project)
    {
        LoadProject(project);
        SetRealIDs();
    }

    /// <summary>The name of the data file in which the project stores this section, for example "battleSettings".</summary>
    public abstract string FILENAME { get; }

    /// <summary>The number of entries; 0 for a section without a list.</summary>
    public abstract int Count { get; }

    /// <summary>Loads the section. Fields that the project's data lacks keep their defaults.</summary>
    public virtual void LoadProject(TarvProjectAsset project) => SetData((file = project.GetData(FILENAME)).ToDataObject());

    /// <summary>
    /// Returns whether the project still contains the file from which this section was loaded. Two empty files count as the same.
    /// </summary>
    internal bool IsCurrent(TarvProjectAsset project) =>
        project.GetData(FILENAME) is var stored && (stored == file || stored.IsEmpty() && file?.IsEmpty() == true);

    /// <summary>Adds the section's current data to the data files that an editor collects.</summary>
    public virtual void GetSaveData(Dictionary<string, TarvDataFile> files, bool encrypt) =>
        AddFile(files, GetData().GetDataFile(FILENAME, encrypt));

    /// <summary>
    /// Adds the section's stored data to the files that an editor collects. Changes that haven't been stored yet are left out.
    /// </summary>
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

    /// <summary>Adds to the list the names of all game variables that the section uses.</summary>
    public virtual void GetGameVariables(List<string> variables) => DataSerializer.GetGameVariables(this, variables);

    public virtual DataObject GetData() => DataSerializer.GetDataObject(this);

    public virtual void SetData(DataObject data) => DataSerializer.SetDataObject(data, this);

    public virtual void EditorAutoSetup(string fieldName) { }

    /// <summary>
    /// Sets the <see cref="BaseIndexData.RealID"/> of each entry to the entry's index in the list. Called
    /// after loading, and after each change to the list.
    /// </summary>
    public abstract void SetRealIDs();

    /// <summary>Numbers the entries. An entry is null if damaged data gives it a class that doesn't exist.</summary>
    protected void SetRealIDs(IReadOnlyList<BaseIndexData?> entries)
    {
        for (var i = 0; i < entries.Count; i++)
            (entries[i] ?? throw new InvalidDataException($"The data file \"{FILENAME}\" is damaged: entry {i} has an unknown class.")).RealID = i;
    }

    public abstract string GetName(int index);

    /// <summary>Returns the names of all entries, in order. If <paramref name="addIndex"/> is true, they have the form "3: Name".</summary>
    public virtual string[] GetNames(bool addIndex)
    {
        var names = new string[Count];
        for (var i = 0; i < names.Length; i++)
            names[i] = addIndex ? $"{i}: {GetName(i)}" : GetName(i);
        return names;
    }

    /// <summary>Appends a new entry and returns its index.</summary>
    public abstract int Add();

    /// <summary>Appends a copy of an entry and returns the copy's index.</summary>
    public abstract int Copy(int index);

    public abstract void Remove(int index);

    /// <summary>
    /// Moves an entry by one position: towards the end of the list if <paramref name="down"/> is true, otherwise towards the start.
    /// </summary>
    public abstract void Move(int index, bool down);

    // The next three methods are called after a list of definitions has changed, to correct the references to its entries.
    // DataHelper.Added, Removed and Moved explain the parameters.

    public abstract void DataAdded(TarvDataType type, int index);

    public abstract void DataRemoved(TarvDataType type, int index, int index2);

    public abstract void DataMoved(TarvDataType type, bool down, int index, int index2);
}

/// <summary>
/// A section of the project's data, for example all items. When definitions in any section
/// are added, removed or moved, this section corrects its references to them.
/// </summary>
public abstract class BaseSettings(TarvProjectAsset project) : CoreSettings(project)
{
    /// <summary>The kind of definitions that the section lists; <c>None</c> for a section without a list.</summary>
    public virtual TarvDataType DataType => TarvDataType.None;

    /// <summary>
    /// Returns the names of the entries. If entries have types and <paramref name="addIndex"/> is true, the names have the
    /// form "Type/3: Name", by which an editor groups them.
    /// </summary>
    public virtual string[] GetTypedNames(bool addIndex)
    {
        var names = GetNames(addIndex);
        for (var i = 0; addIndex && i < names.Length; i++)
            if (TypeOf(i) is { } type)
                names[i] = $"{type}/{names[i]}";
        return names;
    }

    /// <summary>Returns the name of an entry's type; null if entries have no types.</summary>
    protected virtual string? TypeOf(int index) => null;

    /// <summary>
    /// Returns the names of an entry's parts, such as the sub-attributes of an attribute or the items of a research tree. If
    /// <paramref name="addIndex"/> is true, they have the form "2: Water".
    /// </summary>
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

/// <summary>
/// A section whose entries have texts and an icon for each language. The section returns them in the game's current language.
/// </summary>
public abstract class BaseLanguageSettings(TarvProjectAsset project) : BaseSettings(project)
{
    public abstract string GetDescription(int index);

    public abstract Texture? GetIcon(int index);

    public GuiContent GetContent(int index) => new(GetName(index), GetIcon(index));
}
