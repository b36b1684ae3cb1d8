using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>
/// How to sort items, abilities and other content. "TypeName" and "TypeID" sort by type, and within each type by name or index.
/// </summary>
public enum ContentSorting { None = 0, Name = 1, ID = 2, Type = 3, TypeName = 4, TypeID = 5 }

/// <summary>Sorts a list of content, such as the items in a menu.</summary>
public class ContentSorter : BaseData
{
    public ContentSorting sorting = ContentSorting.Name;
    public bool invert;

    /// <summary>Sorts a list whose entries are all <see cref="IContent"/>. Equal entries keep their order.</summary>
    public void Sort<T>(List<T> list)
    {
        if (sorting == ContentSorting.None)
        {
            if (invert)
                list.Reverse();
            return;
        }
        var order = Comparer<IContent>.Create((a, b) => invert ? Compare(b, a) : Compare(a, b));
        List<T> sorted = [.. list.OrderBy(static entry => (IContent)entry!, order)];
        list.Clear();
        list.AddRange(sorted);
    }

    private int Compare(IContent a, IContent b) => sorting switch
    {
        ContentSorting.ID => a.ID.CompareTo(b.ID),
        ContentSorting.Type => a.TypeID.CompareTo(b.TypeID),
        ContentSorting.TypeName => a.TypeID.CompareTo(b.TypeID) is var types and not 0 ? types : CompareNames(a, b),
        ContentSorting.TypeID => (a.TypeID, a.ID).CompareTo((b.TypeID, b.ID)),
        _ => CompareNames(a, b),
    };

    private static int CompareNames(IContent a, IContent b) => string.Compare(a.GetName(), b.GetName(), StringComparison.CurrentCulture);
}

/// <summary>Content without texts or an icon, for example the type of a shortcut that has no real type.</summary>
public class EmptyContentSimple : IContentSimple
{
    public int ID => -1;

    public string GetName() => "";

    public string GetDescription() => "";

    public string GetIconTextCode() => "";

    public Texture? GetIcon() => null;

    public GuiContent GetContent() => GuiContent.None;
}
