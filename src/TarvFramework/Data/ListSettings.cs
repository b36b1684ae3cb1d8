using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Gives access to a section's entries without knowing their class.</summary>
internal interface IDefinitionList
{
    BaseData GetEntry(int index);
}

/// <summary>
/// A section of the project's data with a list of definitions, for example the colours. Their names aren't translated.
/// </summary>
/// <param name="first">The entries of a project that has no data for the section.</param>
public abstract class ListSettings<T>(TarvProjectAsset project, T[] first) : BaseSettings(project), IDefinitionList where T : BaseIndexData, INamed, new()
{
    /// <summary>The definitions. Other definitions and saved games refer to them by their positions in this list.</summary>
    public T[] data = first;

    public abstract override TarvDataType DataType { get; }

    /// <summary>
    /// The beginning of the text that replaces the name of a missing entry, such as "DamageType" in "DamageType(5) not found".
    /// </summary>
    protected virtual string Word => typeof(T).Name;

    /// <summary>Returns the entry that <see cref="Add"/> appends.</summary>
    protected virtual T NewEntry() => new() { Name = "New" };

    public override int Count => data.Length;

    /// <summary>
    /// Returns the entry at the index, or the first entry if there is none at that index. Null only if the list is empty.
    /// </summary>
    public T Get(int index) => DefinitionList.Get(data, index);

    BaseData IDefinitionList.GetEntry(int index) => Get(index);

    public T GetCopy(int index) => DefinitionList.GetCopy(data, index);

    public override void SetRealIDs() => SetRealIDs(data);

    public override string GetName(int index) =>
        DefinitionList.Has(data, index) ? data[index].Name : $"{Word}({index}) not found";

    public override int Add() => DefinitionList.Add(this, ref data, NewEntry());

    public override int Copy(int index) => DefinitionList.Add(this, ref data, GetCopy(index));

    public override void Remove(int index) => DefinitionList.Remove(this, ref data, index);

    public override void Move(int index, bool down) => DefinitionList.Move(this, ref data, index, down);
}

/// <summary>
/// A section of the project's data with a list of definitions, for example the items. Each definition has a
/// name, a description and an icon for each language.
/// </summary>
/// <param name="first">The entries of a project that has no data for the section.</param>
public abstract class LanguageListSettings<T>(TarvProjectAsset project, T[] first) : BaseLanguageSettings(project), IDefinitionList where T : BaseLanguageData, new()
{
    /// <summary>The definitions. Other definitions and saved games refer to them by their positions in this list.</summary>
    public T[] data = first;

    public abstract override TarvDataType DataType { get; }

    /// <summary>Returns the text that replaces the name and the description of a missing entry.</summary>
    protected virtual string NotFound(int index) => $"{DataType} {index} not found";

    public override int Count => data.Length;

    /// <summary>
    /// Returns the entry at the index, or the first entry if there is none at that index. Null only if the list is empty.
    /// </summary>
    public T Get(int index) => DefinitionList.Get(data, index);

    BaseData IDefinitionList.GetEntry(int index) => Get(index);

    public T GetCopy(int index) => DefinitionList.GetCopy(data, index);

    public override void SetRealIDs() => SetRealIDs(data);

    public override string GetName(int index) => Infos(index).Spoken()?.name ?? NotFound(index);

    public override string GetDescription(int index) => Infos(index).Spoken()?.description ?? NotFound(index);

    /// <summary>Returns an entry's icon in the current language. If there is none, returns the icon in the first language.</summary>
    public override Texture? GetIcon(int index) => Infos(index).SpokenIcon();

    private LanguageInfo[]? Infos(int index) => DefinitionList.Has(data, index) ? data[index].languageInfo : null;

    public override int Add() => DefinitionList.Add(this, ref data, new() { languageInfo = PerLanguage.Info("New") });

    public override int Copy(int index) => DefinitionList.Add(this, ref data, GetCopy(index));

    public override void Remove(int index) => DefinitionList.Remove(this, ref data, index);

    public override void Move(int index, bool down) => DefinitionList.Move(this, ref data, index, down);
}

/// <summary>A section of the project's data that has no list, but only a single block of settings.</summary>
public abstract class BlockSettings(TarvProjectAsset project) : BaseSettings(project)
{
    public override int Count => 0;

    public override void SetRealIDs() { }

    public override string GetName(int index) => "";

    public override int Add() => -1;

    public override int Copy(int index) => -1;

    public override void Remove(int index) { }

    public override void Move(int index, bool down) { }
}

/// <summary>Reads and changes the project's lists of definitions, and updates all data that refers to a changed list.</summary>
internal static class DefinitionList
{
    public static bool Has<T>(T[] entries, int index) => index >= 0 && index < entries.Length;

    public static T Get<T>(T[] entries, int index) =>
        Has(entries, index) ? entries[index] : entries.Length > 0 ? entries[0] : default!;

    /// <summary>
    /// Returns a copy of an entry, made from its data, so that changes to the copy don't
    /// affect the original. Returns a new entry if there is none at the index.
    /// </summary>
    public static T GetCopy<T>(T[] entries, int index) where T : BaseIndexData, new()
    {
        var copy = new T();
        if (Has(entries, index))
        {
            copy.SetData(entries[index].GetData());
            copy.RealID = index;
        }
        return copy;
    }

    /// <summary>Returns the indexes of all entries that pass a test, in order.</summary>
    public static List<int> Find<T>(T[] entries, Predicate<T> wanted)
    {
        List<int> found = [];
        for (var i = 0; i < entries.Length; i++)
            if (wanted(entries[i]))
                found.Add(i);
        return found;
    }

    public static int Add<T>(BaseSettings section, ref T[] entries, T entry)
    {
        ArrayHelper.Add(ref entries, entry);
        section.SetRealIDs();
        DataHelper.Added(section.DataType);
        return entries.Length - 1;
    }

    public static void Remove<T>(BaseSettings section, ref T[] entries, int index)
    {
        ArrayHelper.RemoveAt(ref entries, index);
        section.SetRealIDs();
        DataHelper.Removed(section.DataType, index);
    }

    public static void Move<T>(BaseSettings section, ref T[] entries, int index, bool down)
    {
        if (down)
            ArrayHelper.MoveDown(entries, index);
        else
            ArrayHelper.MoveUp(entries, index);
        section.SetRealIDs();
        DataHelper.Moved(section.DataType, down, index);
    }
}
