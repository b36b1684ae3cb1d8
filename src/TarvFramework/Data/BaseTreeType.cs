using System.Collections.Generic;

namespace TarvFramework;

/// <summary>A type that can be a subtype of another one in the same list, so that menus can show the types level by level.</summary>
public abstract class BaseTreeType : BaseContentData
{
    protected BaseTreeType() { }

    protected BaseTreeType(string name) : base(name) { }

    /// <summary>
    /// The index of the parent type; −1 for a top-level type. A type that is stored as its own parent is a top-level type, too.
    /// </summary>
    public abstract int ParentType { get; }

    /// <summary>The list that contains the type.</summary>
    protected abstract BaseTreeType[] Tree { get; }

    /// <summary>The index of the top-level type to which this type belongs. A top-level type returns its own index.</summary>
    public int RootType => GetTypePath()[0];

    public bool HasSubTypes()
    {
        foreach (var type in Tree)
            if (type.ParentType == ID)
                return true;
        return false;
    }

    /// <summary>Returns whether this type is below another one, at any depth. No type is below itself.</summary>
    public bool IsSubTypeOf(int parentID) => parentID != -1 && GetParentTypeAfter(parentID) != -1;

    /// <summary>
    /// Returns the index of the type that follows another type on the path to this one. In "Weapons/Swords/Sabres", for example, "Swords"
    /// follows "Weapons". For −1, returns the first type of the path. Returns −1 if the other type isn't above this one.
    /// </summary>
    public int GetParentTypeAfter(int parentID)
    {
        var path = GetTypePath();
        if (parentID == -1)
            return path[0];
        var above = path.IndexOf(parentID);
        return above >= 0 && above < path.Count - 1 ? path[above + 1] : -1;
    }

    /// <summary>
    /// Adds this type, or the one above it that a menu lists in its place, unless the list already contains it. A menu of top-level
    /// types, for example, lists "Weapons" in place of "Swords".
    /// </summary>
    /// <param name="parentID">The type whose direct subtypes the menu shows; −1 for the top level. −2 for a menu that shows
    /// all types: the method then adds this type itself.</param>
    public void AddTypeToList(int parentID, List<int> list)
    {
        var shown = parentID == -2 || parentID == ID ? ID : GetParentTypeAfter(parentID);
        if (shown != -1 && !list.Contains(shown))
            list.Add(shown);
    }

    /// <summary>
    /// Returns the indices of the types from the top level down to this one. If faulty data makes two types
    /// subtypes of each other, each is listed only once.
    /// </summary>
    public List<int> GetTypePath()
    {
        List<int> path = [ID];
        for (var type = Above(this); type != null && !path.Contains(type.ID); type = Above(type))
            path.Insert(0, type.ID);
        return path;
    }

    private BaseTreeType? Above(BaseTreeType type) => type.ParentType == -1 ? null : DefinitionList.Get(Tree, type.ParentType);
}
