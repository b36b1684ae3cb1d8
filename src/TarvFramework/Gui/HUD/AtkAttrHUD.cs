using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Shows how strongly each kind of an attack attribute, for example fire, affects the combatant, in percent.</summary>
public class AtkAttrHUD : BaseData
{
    /// <summary>Whether a tooltip explains the attribute or its kind while the pointer is over the text.</summary>
    public bool enableTooltip;
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int id;

    /// <summary>
    /// Whether to show only a text about the attribute itself, for example "Element", instead of the values of its kinds, such as "Fire".
    /// </summary>
    public bool groupInfo;

    /// <summary>Which value to show: the current or the previewed one. Some options show the value only during a preview.</summary>
    public HUDStatusOrigin origin;

    /// <summary>Whether the current and the new value alternate while a change is previewed, for example the effect of an item.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();

    /// <summary>Whether to show all kinds of the attribute, for example "Fire" and "Water", instead of only <see cref="id2"/>.</summary>
    public bool list;

    /// <summary>
    /// The offset from the value of one kind to that of the next, for example from "Fire" to "Water"; only with <see cref="list"/>.
    /// </summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>Whether a hidden kind of the attribute, such as "Fire" of "Element", leaves a gap in the list.</summary>
    public bool keepListPosition;

    /// <summary>
    /// Whether to hide the kinds of the attribute, such as "Fire" of "Element", whose value fails the test <see cref="listCheck"/>.
    /// </summary>
    public bool checkAttributeValue;

    /// <summary>How the value of each kind is compared with <see cref="listValue"/>; only with <see cref="checkAttributeValue"/>.</summary>
    public VariableValueCheck listCheck;
    public float listValue;

    /// <summary>The upper limit if <see cref="listCheck"/> tests a range. <see cref="listValue"/> is then the lower limit.</summary>
    public float listValue2;

    /// <summary>
    /// The index of the kind to show, for example that of "Fire" in the attribute "Element"; only without <see cref="list"/>.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(id))] public int id2;

    /// <summary>
    /// Whether a text can replace the value if the previewed action wouldn't change it. The attribute or the menu settings define the
    /// text.
    /// </summary>
    public bool previewUseNoChangeValueText = true;

    /// <summary>
    /// Whether a text can replace the previewed change if that change is 0. The attribute or the menu settings define the text.
    /// </summary>
    public bool previewUseNoChangeChangeText = true;

    /// <summary>The number format of the value: "0" for no decimals, "0.0" for one.</summary>
    public string valueFormat = "0";
    public string changeFormat = "0";

    /// <summary>
    /// The text, in each language. "%" is the value, "%c" its previewed change. "%n", "%d" and "%i" are the name,
    /// description and icon of the attribute's kind or, with <see cref="groupInfo"/>, of the attribute.
    /// </summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide what the player hasn't learned about the combatant yet.</param>
    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, bool isBestiary, Rect bounds)
    {
        var (setting, preview) = (Tarv.AttackAttributes.Get(id), Tarv.MenuSettings.preview);
        if (groupInfo)
            return AttributeLabels.CreateGroup(text, enableTooltip, setting, box, bounds);
        var learned = isBestiary && combatant.Bestiary is { IsComplete: false, Status: { } known } ? known.AttackAttribute[setting.RealID] : null;
        var shown = ShownAttribute.Of(setting, combatant.Status.GetAttackAttribute(setting.RealID), learned, Tarv.GameSettings.bestiary.attackAttributeText,
            preview.atkAttrUseNoChangeValueText ? preview.atkAttrNoChangeValueText : null,
            preview.atkAttrUseNoChangeChangeText ? preview.atkAttrNoChangeChangeText : null);
        return AttributeLabels.Create(Look, shown, box, combatant.Status.Preview != null, bounds);
    }

    private AttributeLook Look => new(
        enableTooltip, origin, usePreviewBlink, previewPositiveFormat, previewNegativeFormat, list ? null : id2, off, setSize ? size : null,
        keepListPosition, checkAttributeValue ? value => ValueHelper.CheckVariableValue(value, listValue, listValue2, listCheck) : null,
        previewUseNoChangeValueText, previewUseNoChangeChangeText, valueFormat, changeFormat, text);
}

/// <summary>
/// Shows how strongly a combatant's attacks affect each kind of target, for example creatures of ice, in percent. The kinds are those of
/// a defence attribute.
/// </summary>
public class DefAttrHUD : BaseData
{
    /// <summary>Whether a tooltip explains the attribute or its kind while the pointer is over the text.</summary>
    public bool enableTooltip;
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;

    /// <summary>
    /// Whether to show only a text about the attribute itself, for example "Element", instead of the values of its kinds, such as "Fire".
    /// </summary>
    public bool groupInfo;

    /// <summary>Which value to show: the current or the previewed one. Some options show the value only during a preview.</summary>
    public HUDStatusOrigin origin;

    /// <summary>Whether the current and the new value alternate while a change is previewed, for example the effect of an item.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();

    /// <summary>Whether to show all kinds of the attribute, for example "Fire" and "Water", instead of only <see cref="id2"/>.</summary>
    public bool list;

    /// <summary>
    /// The offset from the value of one kind to that of the next, for example from "Fire" to "Water"; only with <see cref="list"/>.
    /// </summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>Whether a hidden kind of the attribute, such as "Fire" of "Element", leaves a gap in the list.</summary>
    public bool keepListPosition;

    /// <summary>
    /// Whether to hide the kinds of the attribute, such as "Fire" of "Element", whose value fails the test <see cref="listCheck"/>.
    /// </summary>
    public bool checkAttributeValue;

    /// <summary>How the value of each kind is compared with <see cref="listValue"/>; only with <see cref="checkAttributeValue"/>.</summary>
    public VariableValueCheck listCheck;
    public float listValue;

    /// <summary>The upper limit if <see cref="listCheck"/> tests a range. <see cref="listValue"/> is then the lower limit.</summary>
    public float listValue2;

    /// <summary>
    /// The index of the kind to show, for example that of "Fire" in the attribute "Element"; only without <see cref="list"/>.
    /// </summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(id))] public int id2;

    /// <summary>
    /// Whether a text can replace the value if the previewed action wouldn't change it. The attribute or the menu settings define the
    /// text.
    /// </summary>
    public bool previewUseNoChangeValueText = true;

    /// <summary>
    /// Whether a text can replace the previewed change if that change is 0. The attribute or the menu settings define the text.
    /// </summary>
    public bool previewUseNoChangeChangeText = true;

    /// <summary>The number format of the value: "0" for no decimals, "0.0" for one.</summary>
    public string valueFormat = "0";
    public string changeFormat = "0";

    /// <summary>
    /// The text, in each language. "%" is the value, "%c" its previewed change. "%n", "%d" and "%i" are the name,
    /// description and icon of the attribute's kind or, with <see cref="groupInfo"/>, of the attribute.
    /// </summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide what the player hasn't learned about the combatant yet.</param>
    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, bool isBestiary, Rect bounds)
    {
        var (setting, preview) = (Tarv.DefenceAttributes.Get(id), Tarv.MenuSettings.preview);
        if (groupInfo)
            return AttributeLabels.CreateGroup(text, enableTooltip, setting, box, bounds);
        var learned = isBestiary && combatant.Bestiary is { IsComplete: false, Status: { } known } ? known.DefenceAttribute[setting.RealID] : null;
        var shown = ShownAttribute.Of(setting, combatant.Status.GetDefenceAttribute(setting.RealID), learned, Tarv.GameSettings.bestiary.defenceAttributeText,
            preview.defAttrUseNoChangeValueText ? preview.defAttrNoChangeValueText : null,
            preview.defAttrUseNoChangeChangeText ? preview.defAttrNoChangeChangeText : null);
        return AttributeLabels.Create(Look, shown, box, combatant.Status.Preview != null, bounds);
    }

    private AttributeLook Look => new(
        enableTooltip, origin, usePreviewBlink, previewPositiveFormat, previewNegativeFormat, list ? null : id2, off, setSize ? size : null,
        keepListPosition, checkAttributeValue ? value => ValueHelper.CheckVariableValue(value, listValue, listValue2, listCheck) : null,
        previewUseNoChangeValueText, previewUseNoChangeChangeText, valueFormat, changeFormat, text);
}

/// <summary>
/// Shows to which kind of a defence attribute the combatant belongs, for example "Water" of "Element". Can show this for one attribute or
/// for all.
/// </summary>
public class DefIDHUD : BaseData
{
    /// <summary>Whether a tooltip explains the attribute or its kind while the pointer is over the text.</summary>
    public bool enableTooltip;

    /// <summary>
    /// Whether the tooltip explains the attribute itself, for example "Element", instead of the combatant's kind of it, such as "Water".
    /// </summary>
    public bool useBaseTooltip;

    /// <summary>Whether to show all defence attributes, instead of only <see cref="id"/>.</summary>
    public bool list = true;

    /// <summary>The offset from each attribute to the next; only with <see cref="list"/>.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>The defence attribute to show; only without <see cref="list"/>.</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;
    public HUDStatusOrigin origin;
    public bool usePreviewBlink = true;

    /// <summary>
    /// The format of the text if the previewed action would change the combatant's kind, for example from "Water" to "Fire".
    /// </summary>
    public TextFormat previewFormat = new();

    /// <summary>
    /// The text, in each language. "%n", "%d" and "%i" are the name, description and icon of the combatant's kind, such as "Water".
    /// "%an", "%ad" and "%ai" are those of the attribute, such as "Element".
    /// </summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide what the player hasn't learned about the combatant yet.</param>
    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, bool isBestiary, Rect bounds)
    {
        List<BaseLabel> labels = [];
        if (!list)
            Add(labels, box, combatant, id, isBestiary, bounds);
        for (var i = 0; list && i < Tarv.DefenceAttributes.Count; i++)
            Add(labels, box, combatant, i, isBestiary, new(off * i, setSize ? size : bounds.Size));
        return labels;
    }

    private void Add(List<BaseLabel> labels, GUIBox box, Combatant combatant, int attribute, bool isBestiary, Rect bounds)
    {
        var group = Tarv.DefenceAttributes.Get(attribute);
        var held = combatant.Status.GetDefenceAttributeID(group.RealID);
        var (now, next) = (held.GetID(), held.GetPreviewID());
        if (origin.ShowsPreview(usePreviewBlink, combatant.Status.Preview != null, now == next) is not { } isPreview)
            return;
        var kind = Tarv.DefenceAttributes.Get(group.RealID, isPreview ? next : now);
        var isKnown = !isBestiary || combatant.Bestiary is not { IsComplete: false, Status: { } known } || known.DefAttrID[group.RealID];
        var written = text.text.Spoken().FillContent(group, "a");
        written = isKnown ? written.FillContent(kind) : written.Fill(("%n", Tarv.GameSettings.bestiary.defenceAttributeIDText.Spoken()), ("%d", ""), ("%i", ""));
        var tooltip = !enableTooltip ? null : useBaseTooltip ? group : isKnown ? kind : (IContentSimple?)null;
        labels.AddRange(AttributeLabels.Explained(tooltip, text.Lay(written, box, bounds, isPreview && next != now ? previewFormat : null)));
    }
}
