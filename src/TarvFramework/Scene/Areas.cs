using System;
using Halden;

namespace TarvFramework;

/// <summary>A named region of the game's world. The player can be notified when entering it.</summary>
public class Area : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.AreaType)] public int typeID;
    public TypeImagePortrait[] portrait = [];

    /// <summary>Whether the notification about this area has its own layout, instead of the one in the game settings.</summary>
    public bool ownLayout;
    public AreaNotificationLayout? layout;

    public Area() { }

    public Area(string name) : base(name) { }

    public int TypeID => typeID;

    protected override string IconWord => "area";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has a single portrait without a type.
        if (data.GetFile("portrait") is not { } only)
            return;
        var single = new TypeImagePortrait();
        single.SetData(only);
        if (single.image.IsAlive())
            portrait = [single];
    }

    public IContentSimple? GetTypeContent() => Tarv.AreaTypes.Get(typeID);

    public string GetInfo(Combatant? combatant) => "";

    public TypeImagePortrait? GetPortrait(int typeID) => Array.Find(portrait, candidate => candidate.typeID == typeID);
}

/// <summary>A group of areas. Types can have subtypes, which menus show as a tree.</summary>
public class AreaType : BaseTreeType
{
    public bool isSubType;

    /// <summary>
    /// The index of this type's parent type; used only if <see cref="isSubType"/> is true. If it is
    /// the type's own index, the type has no parent.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AreaType)] public int parentTypeID;

    public AreaType() { }

    public AreaType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.AreaTypes.data;

    protected override string IconWord => "areatype";
}

public class AreasSettings(TarvProjectAsset project) : LanguageListSettings<Area>(project, [new("Default Area")])
{
    public override string FILENAME => "areas";
    public override TarvDataType DataType => TarvDataType.Area;

    protected override string TypeOf(int index) => Tarv.AreaTypes.GetName(data[index].typeID);
}

public class AreaTypesSettings(TarvProjectAsset project) : LanguageListSettings<AreaType>(project, [new("Default Type")])
{
    public override string FILENAME => "areaTypes";
    public override TarvDataType DataType => TarvDataType.AreaType;
}
