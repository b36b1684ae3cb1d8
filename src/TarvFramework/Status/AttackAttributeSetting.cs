/*
 * Defines the project's attack attributes, such as "Element", and the sub-attributes into which
 * each is divided. The settings class holds the list of attributes, and each attribute holds its
 * limits, its texts and its own array of sub-attributes. Other data refers to both levels by array
 * index, so a pair such as 0, 2 means the third sub-attribute of the first attribute. Reordering
 * either array therefore changes what stored indexes mean.
 */
using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class AttackAttribute : AttributeValues;

public class AttackAttributesSettings(TarvProjectAsset project) : LanguageListSettings<AttackAttributeSetting>(project)
{
    public AttackAttributeSetting[] data = [new("Default Attribute")];

    public override string FILENAME => "attackAttributes";
    public override TarvDataType DataType => TarvDataType.AttackAttributes;
    /// <summary>
    /// Returns the field by reference, so that assigning a new, longer or shorter array through
    /// this property replaces the array in data itself.
    /// </summary>
    protected override ref AttackAttributeSetting[] Entries => ref data;
    protected override string Word => "AttackAttributes";

    protected override AttackAttributeSetting NewEntry() => new("New");

    public override string[] GetPartNames(int index, bool addIndex) => throw new NotImplementedException();
}

public class AttackAttributeSetting : BaseLanguageData, IContentSimple
{
    /// <summary>
    /// Limits in percent for a combatant's values. A change is multiplied by the value and divided
    /// by 100, so at 500 a change of 20 becomes 100, and at -500 it becomes -100, which reverses
    /// its direction. Start values aren't clamped to these limits.
    /// </summary>
    public float minValue = -500;
    public float maxValue = 500;
    public bool useImmunityNotification;
    public DisplayTextSettings? immunityTextSettings;
    public bool previewOwnNoChangeValueText;
    public bool previewUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeValueText = [];
    /// <summary>
    /// Works in two steps: this flag selects the attribute's own settings, and only then does the
    /// next flag decide whether the text replaces an unchanged value's change of 0.
    /// </summary>
    public bool previewOwnNoChangeChangeText;
    public bool previewUseNoChangeChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeChangeText = [];
    public AttackSubAttribute[] attribute = []; // TODO starts as: one sub-attribute named "New"

    public AttackAttributeSetting() { }

    public AttackAttributeSetting(string name) : base(name) { }

    public int AttributeCount(int index) => throw new NotImplementedException();

    public string GetName(int index) => throw new NotImplementedException();

    public string GetName(int index, int index2) => throw new NotImplementedException();

    public List<object> GetNames(bool addIndex) => throw new NotImplementedException();

    public string GetDescription(int index) => throw new NotImplementedException();

    public string GetDescription(int index, int index2) => throw new NotImplementedException();

    public override int RealID => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public void ShowImmunityNotification(Combatant combatant, int attributeID) => throw new NotImplementedException();

    public void Limit(bool value) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();
}

public class AttackSubAttribute : BaseData, IContent, IContentSimple
{
    public LanguageInfo[] languageInfo = []; // TODO starts as: one entry per language, each with the given name ("New" for a new sub-attribute)
    /// <summary>
    /// In percent, so 100 leaves a change as it is, while 0 makes the combatant immune.
    /// </summary>
    public float startValue = 100;
    /// <summary>
    /// If true, the flag and text below replace those of the attribute, even if that turns the
    /// notification off.
    /// </summary>
    public bool ownImmunityNotification;
    public bool useImmunityNotification;
    public DisplayTextSettings? immunityTextSettings;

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

public class AtkAttrStartValue : BaseData
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;
    /// <summary>
    /// Indexed like the attribute's sub-attributes. An index past the end falls back to the
    /// sub-attribute's own start value: with only 50 here, sub-attribute 0 starts at 50 and
    /// sub-attribute 1 at its default, such as 100.
    /// </summary>
    public float[] startValue = [];
}
