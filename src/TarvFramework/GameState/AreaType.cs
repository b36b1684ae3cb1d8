/*
 * Defines areas and area types as named entries, together with the two settings lists that hold
 * them. An Area refers to its type by typeID, and an AreaType can refer to another type by
 * parentTypeID. Each list class gives LanguageListSettings its file name, data type, array and a
 * way to create entries, while the list handling itself is inherited.
 */
using System;
using Halden;

namespace TarvFramework;

public class Area : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.AreaType)] public int typeID;
    /// <summary>
    /// Starts empty, not null, so it can be looped over without a check.
    /// </summary>
    public TypeImagePortrait[] portrait = [];
    public bool ownLayout;
    /// <summary>
    /// May be null, even when ownLayout is true, because nothing here ties the two together.
    /// </summary>
    public AreaNotificationLayout? layout;

    public Area() { }

    public Area(string name) : base(name) { }

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public TypeImagePortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();
}

public class AreaType : BaseLanguageData, IContentSimple
{
    public bool isSubType;
    /// <summary>
    /// Refers to the same list that this type belongs to. It is 0 until set, so the number alone
    /// doesn't show whether a parent was chosen; isSubType is the separate flag for that.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AreaType)] public int parentTypeID;

    public AreaType() { }

    public AreaType(string name) : base(name) { }

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public bool HasSubTypes() => throw new NotImplementedException();

    public bool IsSubTypeOf(int parentID) => throw new NotImplementedException();

    public string FILENAME => throw new NotImplementedException();

    public int Count => throw new NotImplementedException();

    public string GetName(int index) => throw new NotImplementedException();

    public string GetDescription(int index) => throw new NotImplementedException();

    public void SetRealIDs() => throw new NotImplementedException();

    public void Add() => throw new NotImplementedException();

    public void Copy(int index) => throw new NotImplementedException();

    public void Remove(ScenePart part) => throw new NotImplementedException();

    public void Move(int index, bool down) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();
}

public class AreasSettings(TarvProjectAsset project) : LanguageListSettings<Area>(project)
{
    /// <summary>
    /// A new list already holds one entry, so index 0 exists from the start.
    /// </summary>
    public Area[] data = [new("Default Area")];

    public override string FILENAME => "areas";
    public override TarvDataType DataType => TarvDataType.Area;
    /// <summary>
    /// Returned by reference, so that the base class can replace the whole array, for example with
    /// a longer one, and data follows. A plain return value would leave data pointing to the old
    /// array.
    /// </summary>
    protected override ref Area[] Entries => ref data;

    protected override Area NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();
}

public class AreaTypesSettings(TarvProjectAsset project) : LanguageListSettings<AreaType>(project)
{
    public AreaType[] data = [new("Default Area")];

    public override string FILENAME => "areaTypes";
    public override TarvDataType DataType => TarvDataType.AreaType;
    /// <summary>
    /// Must refer to the field itself, as in AreasSettings, for a replaced array to be kept.
    /// </summary>
    protected override ref AreaType[] Entries => ref data;

    /// <summary>
    /// Each call creates a separate object, so editing one new entry leaves the others unchanged.
    /// </summary>
    protected override AreaType NewEntry() => new("New");
}
