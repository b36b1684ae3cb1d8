/*
 * Defines the types that group crafting recipes, and the project's list of them; a type can refer
 * to a parent by id, so types can form a tree.
 */
using System;
using Halden;

namespace TarvFramework;

public class CraftingType : BaseLanguageData, IContentSimple
{
    /// <summary>
    /// Needed beside parentTypeID, whose default 0 can also be the id of a type.
    /// </summary>
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.CraftingType)] public int parentTypeID;

    public CraftingType() { }

    public CraftingType(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public bool HasSubTypes() => throw new NotImplementedException();

    public bool IsSubTypeOf(int parentID) => throw new NotImplementedException();
}

public class CraftingTypesSettings(TarvProjectAsset project) : LanguageListSettings<CraftingType>(project)
{
    /// <summary>
    /// Starts with one entry, so that typeID 0, the default of a new recipe, has a type.
    /// </summary>
    public CraftingType[] data = [new("Default Type")];

    public override string FILENAME => "craftingTypes";
    public override TarvDataType DataType => TarvDataType.CraftingType;
    /// <summary>
    /// Returned by reference, so that the base class can replace the array when its length changes.
    /// </summary>
    protected override ref CraftingType[] Entries => ref data;

    protected override CraftingType NewEntry() => new("New");
}
