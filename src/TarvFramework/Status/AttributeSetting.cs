using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// A family of related kinds of attack or defence. Every combatant has a percentage for each kind, by which status
/// changes of that kind are scaled. Attack and defence attributes differ in their names alone.
/// </summary>
public abstract class AttributeSetting<TSub> : BaseContentData where TSub : SubAttribute, new()
{
    /// <summary>The lowest value, in percent, that a combatant can have for any kind of this attribute.</summary>
    public float minValue = -500;

    /// <summary>The highest value, in percent, that a combatant can have for any kind of this attribute; 100 leaves damage as it is.</summary>
    public float maxValue = 500;

    /// <summary>Shows a text when something does nothing because the combatant's value for it is 0; each kind can have a text of its own.</summary>
    public bool useImmunityNotification;

    /// <summary>The text that tells of immunity; "%" in it is the kind's name. Only with <see cref="useImmunityNotification"/>.</summary>
    public DisplayTextSettings? immunityTextSettings;

    /// <summary>What previews show for values that stay as they are is said here, not in the menu settings.</summary>
    public bool previewOwnNoChangeValueText;

    /// <summary>
    /// Where a preview leaves the value as it is, <see cref="previewNoChangeValueText"/> stands in its place. Only with
    /// <see cref="previewOwnNoChangeValueText"/>.
    /// </summary>
    public bool previewUseNoChangeValueText;

    /// <summary>Shown by previews in place of a value that stays as it is; "%" is the value.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeValueText = [];
    public bool previewOwnNoChangeChangeText;
    public bool previewUseNoChangeChangeText;

    /// <summary>Shown by previews in place of a change that is none; "%" is the change.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewNoChangeChangeText = [];

    /// <summary>The attribute's kinds, as fire and water of an element. Others refer to them by their place here.</summary>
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

    /// <summary>Tells that a change of this kind did nothing to the combatant.</summary>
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

/// <summary>One kind of an attribute.</summary>
public abstract class SubAttribute : BaseData, IContent
{
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] languageInfo = PerLanguage.Info("New");

    /// <summary>Percent with which a combatant begins; his own definition or his class can say otherwise.</summary>
    public float startValue = 100;

    /// <summary>What is shown when somebody is immune to this kind is said here, not by the attribute.</summary>
    public bool ownImmunityNotification;
    public bool useImmunityNotification;

    /// <summary>"%" in the text is the attribute's name.</summary>
    public DisplayTextSettings? immunityTextSettings;

    /// <summary>The place in its attribute.</summary>
    public int ID { get; internal set; }

    /// <summary>The attribute that it belongs to.</summary>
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

/// <summary>The attributes' section, whose look-ups also reach the kinds by a second index.</summary>
public abstract class AttributesSettings<T, TSub>(TarvProjectAsset project) : LanguageListSettings<T>(project)
    where T : AttributeSetting<TSub>, new() where TSub : SubAttribute, new()
{
    /// <summary>The word for one kind in the text that stands for a missing one.</summary>
    protected abstract string SubWord { get; }

    protected override string Word => SubWord + "s";

    /// <summary>The first kind for an index outside the list; none for an attribute without kinds.</summary>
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

public class AttackAttributesSettings(TarvProjectAsset project) : AttributesSettings<AttackAttributeSetting, AttackSubAttribute>(project)
{
    public AttackAttributeSetting[] data = [new("Default Attribute")];

    public override string FILENAME => "attackAttributes";
    public override TarvDataType DataType => TarvDataType.AttackAttributes;
    protected override ref AttackAttributeSetting[] Entries => ref data;
    protected override string SubWord => "AttackAttribute";

    protected override AttackAttributeSetting NewEntry() => new("New");
}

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

public class DefenceAttributesSettings(TarvProjectAsset project) : AttributesSettings<DefenceAttributeSetting, DefenceSubAttribute>(project)
{
    public DefenceAttributeSetting[] data = [new("Default Attribute")];

    public override string FILENAME => "defenceAttributes";
    public override TarvDataType DataType => TarvDataType.DefenceAttributes;
    protected override ref DefenceAttributeSetting[] Entries => ref data;
    protected override string SubWord => "DefenceAttribute";

    protected override DefenceAttributeSetting NewEntry() => new("New");
}

/// <summary>Every combatant is of one of its kinds at a time.</summary>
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

/// <summary>A combatant's or class's own start values, one for each kind of the attribute.</summary>
public interface IAttributeStart
{
    int AttributeID { get; }

    float[] StartValue { get; }
}

public class AtkAttrStartValue : BaseData, IAttributeStart
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;

    /// <summary>Percent, one for each kind of the attribute.</summary>
    public float[] startValue = [];

    int IAttributeStart.AttributeID => attributeID;

    float[] IAttributeStart.StartValue => startValue;

    /// <summary>For editors: takes the kinds' own values where the attribute has another number of them.</summary>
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

    /// <summary>Percent, one for each kind of the attribute.</summary>
    public float[] startValue = [];

    int IAttributeStart.AttributeID => attributeID;

    float[] IAttributeStart.StartValue => startValue;

    /// <summary>For editors: takes the kinds' own values where the attribute has another number of them.</summary>
    public override void EditorAutoSetup(string fieldName)
    {
        var own = Array.ConvertAll(Tarv.DefenceAttributes.Get(attributeID).attribute, static kind => kind.startValue);
        if (startValue.Length != own.Length)
            startValue = own;
    }
}
