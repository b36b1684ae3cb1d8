using System.Collections.Generic;

namespace TarvFramework;

/// <summary>A type that can be a subtype of another type in the same list.</summary>
public abstract class BaseTreeType : BaseContentData
{
    protected BaseTreeType() { }

    protected BaseTreeType(string name) : base(name) { }

    /// <summary>
    /// The index of the parent type; −1 for a top-level type. Must also be −1 if the data names the type as its own parent.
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
    /// Returns the index of the type directly below the other type on the path to this one. On the path "Weapons/Swords/Sabres", the type
    /// below "Weapons" is "Swords". Returns −1 if the other type isn't above this one.
    /// </summary>
    /// <param name="parentID">The other type; −1 for the beginning of the path.</param>
    public int GetParentTypeAfter(int parentID)
    {
        var path = GetTypePath();
        if (parentID == -1)
            return path[0];
        var above = path.IndexOf(parentID);
        return above >= 0 && above < path.Count - 1 ? path[above + 1] : -1;
    }

    /// <summary>
    /// Adds to the list the type under which a menu shows this type. For example, the menu of top-level types
    /// shows "Swords" under "Weapons", so "Weapons" is added. Adds nothing if the menu doesn't show this type at
    /// all, or if the list already contains the type to add.
    /// </summary>
    /// <param name="parentID">The type whose menu is open. That menu lists the type itself and its direct subtypes. −1 for the menu of
    /// top-level types, −2 for a menu that lists all types.</param>
    public void AddTypeToList(int parentID, List<int> list)
    {
        var shown = parentID == -2 || parentID == ID ? ID : GetParentTypeAfter(parentID);
        if (shown != -1 && !list.Contains(shown))
            list.Add(shown);
    }

    /// <summary>
    /// Returns the indexes of the types from the top level down to this one. If faulty data makes two types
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
