using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Returns the name of the entry at an index.</summary>
public delegate string GetName(int index);

public sealed partial class Tarv
{
    public static GetName? GetNameFunction(TarvDataType type) => SectionOf(type) is { } section ? section.GetName : null;

    public static string[] GetNames(TarvDataType type, bool addIndex) => SectionOf(type)?.GetNames(addIndex) ?? [];

    /// <summary>
    /// Returns the names of everything that belongs to one entry: the sub-attributes of an attribute, or the items of a research tree.
    /// </summary>
    public static string[] GetNames(TarvDataType type, int index, bool addIndex) => SectionOf(type)?.GetPartNames(index, addIndex) ?? [];

    /// <summary>
    /// Returns the names of all definitions of this kind. If an editor groups them by type and
    /// <paramref name="addIndex"/> is true, the names have the form "Type/3: Name".
    /// </summary>
    public static string[] GetTypedNames(TarvDataType type, bool addIndex) =>
        EditorSettings.IsTyped(type) ? SectionOf(type)?.GetTypedNames(addIndex) ?? [] : GetNames(type, addIndex);

    public static BaseData? Get(TarvDataType type, int index) => (SectionOf(type) as IDefinitionList)?.GetEntry(index);

    public static int Count(TarvDataType type) => SectionOf(type)?.Count ?? 0;

    /// <summary>Returns the section that lists this kind of data; null for <c>None</c>, <c>Locked</c> and undefined values.</summary>
    private static BaseSettings? SectionOf(TarvDataType type) => TarvCore.Data?.Of(type);
}

/// <summary>A definition in a list that can contain definitions of different types, for example item types and ability types.</summary>
public class SortIDDataType(ChoiceContent? content, int id, TarvDataType type)
{
    public ChoiceContent? content = content;
    public int id = id;
    public TarvDataType type = type;
}

public class IDDataTypeSorter(bool invert) : IComparer<SortIDDataType>
{
    public int Compare(SortIDDataType? x, SortIDDataType? y) => invert ? y!.id.CompareTo(x!.id) : x!.id.CompareTo(y!.id);
}

/// <summary>Sorts entries by name, in the alphabetical order of the system's language.</summary>
public class NameDataTypeSorter(bool invert) : IComparer<SortIDDataType>
{
    public int Compare(SortIDDataType? x, SortIDDataType? y)
    {
        var order = string.Compare(NameOf(x!), NameOf(y!), StringComparison.CurrentCulture);
        return invert ? -order : order;
    }

    private static string NameOf(SortIDDataType entry) => Tarv.GetNameFunction(entry.type)!(entry.id);
}
