using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum ContentSorting { None = 0, Name = 1, ID = 2, Type = 3, TypeName = 4, TypeID = 5 }

/// <summary>The order of a list of contents.</summary>
public class ContentSorter : BaseData
{
    public ContentSorting sorting = ContentSorting.Name;
    public bool invert;

    /// <summary>Sorts a list whose entries are contents.</summary>
    public void Sort<T>(List<T> list) => throw new NotImplementedException();
}

/// <summary>The type of a content that has none.</summary>
public class EmptyContentSimple : IContentSimple
{
    public int ID => -1;

    public string GetName() => "";

    public string GetDescription() => "";

    public string GetIconTextCode() => "";

    public Texture? GetIcon() => null;

    public GuiContent GetContent() => GuiContent.None;
}
