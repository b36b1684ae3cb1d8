/*
 * Stores a project's defence attributes as two nested levels: the settings object holds an array
 * of attributes, and each attribute holds an array of sub-attributes. Other data, such as
 * DefAttrBonus, names an attribute by its number in attributeID and keeps one array element for
 * each sub-attribute. The order and length of these arrays therefore matter outside these classes
 * too.
 */
using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Adds nothing to AttributeValues, but as a type of its own it can't be confused with other
/// classes derived from it.
/// </summary>
public class DefenceAttribute : AttributeValues;

public class DefenceAttributesSettings(TarvProjectAsset project) : LanguageListSettings<DefenceAttributeSetting>(project)
{
    /// <summary>
    /// Starts with one entry, so that an attributeID left at its default of 0 has an attribute to
    /// refer to.
    /// </summary>
    public DefenceAttributeSetting[] data = [new("Default Attribute")];

    public override string FILENAME => "defenceAttributes";
    public override TarvDataType DataType => TarvDataType.DefenceAttributes;
    /// <summary>
    /// Returns a reference to the field itself, not only to the array. Arrays have a fixed length,
    /// so adding or removing an entry means assigning a new array, and through this reference the
    /// assignment reaches data.
    /// </summary>
    protected override ref DefenceAttributeSetting[] Entries => ref data;
    protected override string Word => "DefenceAttributes";

    protected override DefenceAttributeSetting NewEntry() => new("New");

    public override string[] GetPartNames(int index, bool addIndex) => throw new NotImplementedException();
}

public class DefenceAttributeSetting : BaseLanguageData, IContentSimple
{
    /// <summary>
    /// The default range from −500 to 500 includes 100, the default startValue of a sub-attribute.
    /// Keep this true when changing any of the three.
    /// </summary>
    public float minValue = -500;
    public float maxValue = 500;
    public bool useImmunityNotification;
    public DisplayTextSettings immunityTextSettings = new(); // TODO starts as: the sub-attribute's name
    public bool previewOwnNoChangeValueText;
    public bool previewUseNoChangeValueText;
    public string[] previewNoChangeValueText = [];
    public bool previewOwnNoChangeChangeText;
    public bool previewUseNoChangeChangeText;
    public string[] previewNoChangeChangeText = [];
    /// <summary>
    /// Bonus arrays match these by position. If a third sub-attribute is added to two,
    /// DefAttrBonus.CheckBonusLength replaces a bonus array of length 2 with three zeros. Swapping
    /// two entries keeps the length, so the bonuses stay where they were and then belong to the
    /// other sub-attribute.
    /// </summary>
    public DefenceSubAttribute[] attribute = []; // TODO starts as: one sub-attribute named "New"

    public DefenceAttributeSetting() { }

    public DefenceAttributeSetting(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class DefenceSubAttribute : BaseData, IContent, IContentSimple
{
    public LanguageInfo[] languageInfo = [];
    public float startValue = 100;
    public bool ownImmunityNotification;
    public bool useImmunityNotification;
    public DisplayTextSettings immunityTextSettings = new(); // TODO starts as: the defence attribute's name

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class DefAttrStartValue : BaseData
{
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;
    /// <summary>
    /// Empty until it is filled, whatever attributeID is, so check the length before reading an
    /// element.
    /// </summary>
    public float[] startValue = [];
}

public class DefAttrID : ISaveData
{
    public void InitID(int id) => throw new NotImplementedException();

    public int GetBaseID() => throw new NotImplementedException();

    public void SetID(int id) => throw new NotImplementedException();

    public void SetBaseID(int id) => throw new NotImplementedException();

    public void ResetID() => throw new NotImplementedException();

    public void Notify() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void Changed(PlayerChanged playerChanged) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}
