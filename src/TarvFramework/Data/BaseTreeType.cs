using System.Collections.Generic;

namespace TarvFramework;

/// <summary>
/// A type that can lie below another type of its list, so that the list is a type tree and menus show it level by level.
/// </summary>
public abstract class BaseTreeType : BaseContentData
{
    protected BaseTreeType() { }

    protected BaseTreeType(string name) : base(name) { }

    /// <summary>−1 for a type at the top, also for one that names itself.</summary>
    public abstract int ParentType { get; }

    /// <summary>The list that the type stands in.</summary>
    protected abstract BaseTreeType[] Tree { get; }

    /// <summary>The type at the top of this one's branch, or itself.</summary>
    public int RootType => GetTypePath()[0];

    public bool HasSubTypes()
    {
        foreach (var type in Tree)
            if (type.ParentType == ID)
                return true;
        return false;
    }

    /// <summary>At any depth; no type is below itself.</summary>
    public bool IsSubTypeOf(int parentID) => parentID != -1 && GetParentTypeAfter(parentID) != -1;

    /// <summary>The type directly below the given one on the way down to this type; the root for −1, and −1 when there is none.</summary>
    public int GetParentTypeAfter(int parentID)
    {
        var path = GetTypePath();
        if (parentID == -1)
            return path[0];
        var above = path.IndexOf(parentID);
        return above >= 0 && above < path.Count - 1 ? path[above + 1] : -1;
    }

    /// <summary>
    /// Adds, once, the type that stands for this one where a menu lists what lies below a parent: −1 lists the roots,
    /// −2 every type without levels.
    /// </summary>
    public void AddTypeToList(int parentID, List<int> list)
    {
        var shown = parentID == -2 || parentID == ID ? ID : GetParentTypeAfter(parentID);
        if (shown != -1 && !list.Contains(shown))
            list.Add(shown);
    }

    /// <summary>From the root down to this type; it stops where data leads in a circle.</summary>
    public List<int> GetTypePath()
    {
        List<int> path = [ID];
        for (var type = Above(this); type != null && !path.Contains(type.ID); type = Above(type))
            path.Insert(0, type.ID);
        return path;
    }

    private BaseTreeType? Above(BaseTreeType type) => type.ParentType == -1 ? null : DefinitionList.Get(Tree, type.ParentType);
}
