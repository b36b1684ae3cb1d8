using System;

namespace TarvFramework;

/// <summary>A group of items, equipment and currencies.</summary>
public class ItemType : BaseTreeType
{
    /// <summary>Whether this is a subtype of <see cref="parentTypeID"/>. Menus can list the items of both types together.</summary>
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int parentTypeID;

    /// <summary>
    /// The damage type of this type's items, unless an item has its own. Decides which animation a target plays when it is hit.
    /// </summary>
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;

    public ItemType() { }

    public ItemType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.ItemTypes.data;

    protected override string IconWord => "itemtype";
}

public class ItemTypesSettings(TarvProjectAsset project) : LanguageListSettings<ItemType>(project, [new("Default Type")])
{
    public override string FILENAME => "itemTypes";
    public override TarvDataType DataType => TarvDataType.ItemType;
}

/// <summary>A selection of items, made of single items and of whole types.</summary>
public class LimitItem : BaseData
{
    /// <summary>The item types that are selected, including their subtypes.</summary>
    [TarvEditorInfo(TarvDataType.ItemType, noAutoAdd = true)] public int[] itemType = [];

    [TarvEditorInfo(TarvDataType.Item, noAutoAdd = true)] public int[] item = [];

    public bool Contains(int itemID, int typeID) => Contains(itemID) || ContainsType(typeID);

    public bool Contains(int itemID) => Array.IndexOf(item, itemID) >= 0;

    public bool ContainsType(int typeID) =>
        itemType.Length > 0 && Tarv.ItemTypes.Get(typeID).GetTypePath().Exists(type => Array.IndexOf(itemType, type) >= 0);

    /// <summary>Reads the types and the items from older data, which stores them under other keys.</summary>
    public void UpdateData(DataObject data, string typeName, string name)
    {
        if (data.TryRead(typeName, out int[]? types))
            itemType = types;
        if (data.TryRead(name, out int[]? items))
            item = items;
    }
}
