using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// An attribute such as "Element", which consists of sub-attributes such as "Fire" and "Water". Every combatant has a percentage
/// for each sub-attribute, which scales damage and other changes.
/// </summary>
public abstract class AttributeSetting<TSub> : BaseContentData where TSub : SubAttribute, new()
{
    /// <summary>The lowest value that a combatant can have for any sub-attribute, in percent.</summary>
    public float minValue = -500;

    /// <summary>
    /// The highest value that a combatant can have for any sub-attribute, in percent. At 100 percent, damage stays as it is.
    /// </summary>
    public float maxValue = 500;

    /// <summary>
    /// Whether text such as "Immune" appears when this attribute completely prevents damage or another change of a status value.
    /// </summary>
    public bool useImmunityNotification;

    /// <summary>
    /// The text that appears when a combatant is immune. "%" in it is replaced with the name of the sub-attribute, such as "Fire" of
    /// "Element". Used only if <see cref="useImmunityNotification"/> is true.
    /// </summary>
    public DisplayTextSettings? immunityTextSettings;

    /// <summary>
    /// Whether this attribute has its own text for values that a preview leaves unchanged, instead of the one in the menu settings.
    /// </summary>
    public bool previewOwnNoChangeValueText;

    /// <summary>
    /// Whether previews show <see cref="previewNoChangeValueText"/> instead of the attribute's value if the value stays the same. Used
    /// only if <see cref="previewOwnNoChangeValueText"/> is true.
    /// </summary>
    public bool previewUseNoChangeValueText;

    /// <summary>
    /// The text that previews show instead of an unchanged value, in each language. "%" in it is replaced with the value.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeValueText = [];
    public bool previewOwnNoChangeChangeText;
    public bool previewUseNoChangeChangeText;

    /// <summary>The text that previews show if a value doesn't change, in each language. "%" stands for the change, which is 0.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeChangeText = [];

    /// <summary>
    /// The sub-attributes, such as "Fire" and "Water" of "Element". Other settings refer to them by their index in this list.
    /// </summary>
    public TSub[] attribute = [new()];

    protected AttributeSetting() { }

    protected AttributeSetting(string name) : base(name) { }

    public override int RealID
    {
        get => realID;
        set
        {
            realID = value;
            for (var i = 0; i < attribute.Length; i++)
                (attribute[i].TypeID, attribute[i].ID) = (value, i);
        }
    }

    /// <summary>Shows the notification that the combatant is immune to a sub-attribute, such as "Fire".</summary>
    public void ShowImmunityNotification(Combatant combatant, int attributeID)
    {
        if (!DefinitionList.Has(attribute, attributeID) || combatant.Setting.blockNotificationsAttributeImmunity)
            return;
        var kind = attribute[attributeID];
        var (use, text, name) = kind.ownImmunityNotification
            ? (kind.useImmunityNotification, kind.immunityTextSettings, GetName())
            : (useImmunityNotification, immunityTextSettings, kind.GetName());
        if (use && text != null && combatant.SpawnedObject.IsAlive())
            text.ShowText(name, combatant.SpawnedObject);
    }
}

/// <summary>One part of an attribute, such as "Fire" of "Element".</summary>
public abstract class SubAttribute : BaseData, IContent
{
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] languageInfo = PerLanguage.Info("New");

    /// <summary>
    /// A new combatant's value for this sub-attribute, in percent. The combatant's definition or class can set another one.
    /// </summary>
    public float startValue = 100;

    /// <summary>Whether this sub-attribute has its own text for immune combatants. Otherwise the attribute's text appears.</summary>
    public bool ownImmunityNotification;
    public bool useImmunityNotification;

    /// <summary>
    /// The text that appears when a combatant is immune. "%" stands for the name of the attribute, such as "Element",
    /// not for the name of this sub-attribute, such as "Fire".
    /// </summary>
    public DisplayTextSettings? immunityTextSettings;

    /// <summary>The index of this sub-attribute in its attribute's list.</summary>
    public int ID { get; internal set; }

    /// <summary>The index of the attribute to which this sub-attribute belongs.</summary>
    public int TypeID { get; internal set; }

    protected abstract string IconWord { get; }

    public abstract IContentSimple? GetTypeContent();

    public string GetInfo(Combatant? c) => "";

    public string GetName() => languageInfo.Spoken()?.name ?? "";

    public string GetDescription() => languageInfo.Spoken()?.description ?? "";

    public string GetIconTextCode() => $"#{IconWord}.subicon{TypeID}#{ID}#";

    public Texture? GetIcon() => languageInfo.Spoken()?.icon;

    public GuiContent GetContent() => languageInfo.Spoken()?.GetContent() ?? "";
}

/// <summary>The project's list of attributes. One index finds an attribute, and a second index finds one of its sub-attributes.</summary>
public abstract class AttributesSettings<T, TSub>(TarvProjectAsset project, T[] first) : LanguageListSettings<T>(project, first)
    where T : AttributeSetting<TSub>, new() where TSub : SubAttribute, new()
{
    /// <summary>The word for an attribute in error texts, for example "AttackAttribute" in "AttackAttribute 0, 3 not found".</summary>
    protected abstract string SubWord { get; }

    /// <summary>
    /// Returns a sub-attribute, such as "Fire" of "Element". Returns the first one if <paramref name="index2"/> is
    /// outside the list, or null if the attribute has none.
    /// </summary>
    public TSub? Get(int index, int index2) => Count > 0 && Get(index).attribute is { Length: > 0 } kinds ? ArrayOf(kinds, index2) ?? kinds[0] : null;

    public int AttributeCount(int index) => Count > 0 ? Get(index).attribute.Length : 0;

    public string GetName(int index, int index2) => Count == 0 ? GetName(index) : Part(index, index2)?.GetName() ?? Missing(index, index2);

    public string GetDescription(int index, int index2) => Part(index, index2)?.GetDescription() ?? Missing(index, index2);

    public Texture? GetIcon(int index, int index2) => Part(index, index2)?.languageInfo.SpokenIcon();

    public GuiContent GetContent(int index, int index2) => new(GetName(index, index2), GetIcon(index, index2));

    public override string[] GetPartNames(int index, bool addIndex)
    {
        var names = new string[AttributeCount(index)];
        for (var i = 0; i < names.Length; i++)
            names[i] = addIndex ? $"{i}: {GetName(index, i)}" : GetName(index, i);
        return names;
    }

    private TSub? Part(int index, int index2) => Count > 0 ? ArrayOf(Get(index).attribute, index2) : null;

    private static TSub? ArrayOf(TSub[] kinds, int index) => index >= 0 && index < kinds.Length ? kinds[index] : null;

    private string Missing(int index, int index2) => $"{SubWord} {index}, {index2} not found";
}

public class AttackAttributesSettings(TarvProjectAsset project) : AttributesSettings<AttackAttributeSetting, AttackSubAttribute>(project, [new("Default Attribute")])
{
    public override string FILENAME => "attackAttributes";
    public override TarvDataType DataType => TarvDataType.AttackAttributes;
    protected override string SubWord => "AttackAttribute";
}

/// <summary>An attribute of attacks, such as "Element". An attack can have one of its sub-attributes, such as "Fire".</summary>
public class AttackAttributeSetting : AttributeSetting<AttackSubAttribute>
{
    public AttackAttributeSetting() { }

    public AttackAttributeSetting(string name) : base(name) { }

    protected override string IconWord => "atkattr";
}

public class AttackSubAttribute : SubAttribute
{
    protected override string IconWord => "atkattr";

    public override IContentSimple? GetTypeContent() => Tarv.AttackAttributes.Get(TypeID);
}

public class DefenceAttributesSettings(TarvProjectAsset project) : AttributesSettings<DefenceAttributeSetting, DefenceSubAttribute>(project, [new("Default Attribute")])
{
    public override string FILENAME => "defenceAttributes";
    public override TarvDataType DataType => TarvDataType.DefenceAttributes;
    protected override string SubWord => "DefenceAttribute";
}

/// <summary>
/// An attribute of combatants, such as "Element". Each combatant has one of its sub-attributes at a time, such as "Water".
/// </summary>
public class DefenceAttributeSetting : AttributeSetting<DefenceSubAttribute>
{
    public DefenceAttributeSetting() { }

    public DefenceAttributeSetting(string name) : base(name) { }

    protected override string IconWord => "defattr";
}

public class DefenceSubAttribute : SubAttribute
{
    protected override string IconWord => "defattr";

    public override IContentSimple? GetTypeContent() => Tarv.DefenceAttributes.Get(TypeID);
}

/// <summary>The start values that a combatant's definition or class sets for the sub-attributes of one attribute.</summary>
public interface IAttributeStart
{
    int AttributeID { get; }

    float[] StartValue { get; }
}

public class AtkAttrStartValue : BaseData, IAttributeStart
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;

    /// <summary>The start value for each sub-attribute, in percent.</summary>
    public float[] startValue = [];

    int IAttributeStart.AttributeID => attributeID;

    float[] IAttributeStart.StartValue => startValue;

    /// <summary>
    /// Called by editors. If the number of start values doesn't match the number of sub-attributes, replaces
    /// them with the start values of these sub-attributes.
    /// </summary>
    public override void EditorAutoSetup(string fieldName)
    {
        var own = Array.ConvertAll(Tarv.AttackAttributes.Get(attributeID).attribute, static kind => kind.startValue);
        if (startValue.Length != own.Length)
            startValue = own;
    }
}

public class DefAttrStartValue : BaseData, IAttributeStart
{
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;

    /// <summary>The start value for each sub-attribute, in percent.</summary>
    public float[] startValue = [];

    int IAttributeStart.AttributeID => attributeID;

    float[] IAttributeStart.StartValue => startValue;

    /// <summary>
    /// Called by editors. If the number of start values doesn't match the number of sub-attributes, replaces
    /// them with the start values of these sub-attributes.
    /// </summary>
    public override void EditorAutoSetup(string fieldName)
    {
        var own = Array.ConvertAll(Tarv.DefenceAttributes.Get(attributeID).attribute, static kind => kind.startValue);
        if (startValue.Length != own.Length)
            startValue = own;
    }
}
