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
/// A section of the project's data with a list of definitions. Declare no fields here: they would
/// change the order in which the data is stored.
/// </summary>
public abstract class ListSettings<T>(TarvProjectAsset project) : BaseSettings(project), IDefinitionList where T : BaseIndexData, new()
{
    public abstract override TarvDataType DataType { get; }

    protected abstract ref T[] Entries { get; }

    /// <summary>Returns the entry that <see cref="Add"/> appends.</summary>
    protected abstract T NewEntry();

    protected abstract string NameOf(T entry);

    /// <summary>
    /// The beginning of the text that replaces the name of a missing entry, such as "DamageType" in "DamageType(5) not found".
    /// </summary>
    protected virtual string Word => typeof(T).Name;

    public override int Count => Entries.Length;

    /// <summary>
    /// Returns the entry at the index, or the first entry if there is none at that index. Null only if the list is empty.
    /// </summary>
    public T Get(int index) => DefinitionList.Get(Entries, index);

    BaseData IDefinitionList.GetEntry(int index) => Get(index);

    public T GetCopy(int index) => DefinitionList.GetCopy(Entries, index);

    public override void SetRealIDs() => SetRealIDs(Entries);

    public override string GetName(int index) =>
        DefinitionList.Has(Entries, index) ? NameOf(Entries[index]) : $"{Word}({index}) not found";

    public override string[] GetNames(bool addIndex) => DefinitionList.GetNames(this, addIndex);

    public override int Add() => DefinitionList.Add(this, ref Entries, NewEntry());

    public override int Copy(int index) => DefinitionList.Add(this, ref Entries, GetCopy(index));

    public override void Remove(int index) => DefinitionList.Remove(this, ref Entries, index);

    public override void Move(int index, bool down) => DefinitionList.Move(this, ref Entries, index, down);
}

/// <summary>
/// A section of the project's data with a list of definitions, for example the items. Each definition has a
/// name, a description and an icon for each language.
/// </summary>
public abstract class LanguageListSettings<T>(TarvProjectAsset project) : BaseLanguageSettings(project), IDefinitionList where T : BaseLanguageData, new()
{
    public abstract override TarvDataType DataType { get; }

    protected abstract ref T[] Entries { get; }

    /// <summary>Returns the entry that <see cref="Add"/> appends.</summary>
    protected abstract T NewEntry();

    /// <summary>The beginning of the text that replaces the name of a missing entry, such as "Weapon" in "Weapon 5 not found".</summary>
    protected virtual string Word => typeof(T).Name;

    public override int Count => Entries.Length;

    /// <summary>
    /// Returns the entry at the index, or the first entry if there is none at that index. Null only if the list is empty.
    /// </summary>
    public T Get(int index) => DefinitionList.Get(Entries, index);

    BaseData IDefinitionList.GetEntry(int index) => Get(index);

    public T GetCopy(int index) => DefinitionList.GetCopy(Entries, index);

    public override void SetRealIDs() => SetRealIDs(Entries);

    public override string GetName(int index) => Infos(index).Spoken()?.name ?? $"{Word} {index} not found";

    public override string GetDescription(int index) => Infos(index).Spoken()?.description ?? $"{Word} {index} not found";

    /// <summary>Returns an entry's icon in the current language. If there is none, returns the icon in the first language.</summary>
    public override Texture? GetIcon(int index) => Infos(index).SpokenIcon();

    private LanguageInfo[]? Infos(int index) => DefinitionList.Has(Entries, index) ? Entries[index].languageInfo : null;

    public override string[] GetNames(bool addIndex) => DefinitionList.GetNames(this, addIndex);

    public override int Add() => DefinitionList.Add(this, ref Entries, NewEntry());

    public override int Copy(int index) => DefinitionList.Add(this, ref Entries, GetCopy(index));

    public override void Remove(int index) => DefinitionList.Remove(this, ref Entries, index);

    public override void Move(int index, bool down) => DefinitionList.Move(this, ref Entries, index, down);
}

/// <summary>A section of the project's data that has no list, but only a single block of settings.</summary>
public abstract class BlockSettings(TarvProjectAsset project) : BaseSettings(project)
{
    public override int Count => 0;

    public override void SetRealIDs() { }

    public override string GetName(int index) => "";

    public override string[] GetNames(bool addIndex) => [];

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

    public static string[] GetNames(CoreSettings section, bool addIndex)
    {
        var names = new string[section.Count];
        for (var i = 0; i < names.Length; i++)
            names[i] = addIndex ? $"{i}: {section.GetName(i)}" : section.GetName(i);
        return names;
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

    /// <summary>
    /// Returns the names of the entries. If <paramref name="addIndex"/> is true, they have the form
    /// "Type/3: Name", by which an editor groups them.
    /// </summary>
    public static string[] GetTypedNames<T>(CoreSettings section, T[] entries, bool addIndex, Func<T, string> typeOf) where T : BaseContentData =>
        addIndex ? Array.ConvertAll(entries, entry => $"{typeOf(entry)}/{entry.ID}: {entry.GetName()}") : section.GetNames(false);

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
