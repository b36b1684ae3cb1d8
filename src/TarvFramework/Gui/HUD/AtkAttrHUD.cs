using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Shows how strongly a combatant is affected by each kind of attack, for example by fire. The kinds are those of one attack attribute.
/// </summary>
public class AtkAttrHUD : BaseData
{
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int id;

    /// <summary>
    /// Whether to show only the attribute itself, for example "Element". Otherwise each of its kinds is
    /// shown with its value, for example fire and ice.
    /// </summary>
    public bool groupInfo;

    /// <summary>Which value to show: the current or the previewed one. Some options show the value only during a preview.</summary>
    public HUDStatusOrigin origin;

    /// <summary>Whether the current and the previewed value alternate during a preview.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();

    /// <summary>Whether to show all kinds of the attribute, instead of only <see cref="id2"/>.</summary>
    public bool list;

    /// <summary>The offset from each kind of the attribute to the next.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>Whether kinds of the attribute that aren't shown leave a gap in the list. Otherwise the next kind moves up.</summary>
    public bool keepListPosition;

    // The fields below can limit the list to those kinds of the attribute whose value passes a test.

    /// <summary>Whether to show only those kinds of the attribute whose value passes the test <see cref="listCheck"/>.</summary>
    public bool checkAttributeValue;

    /// <summary>How the value of each kind is compared with <see cref="listValue"/> to decide whether it is shown.</summary>
    public VariableValueCheck listCheck;
    public float listValue;
    public float listValue2;

    /// <summary>The index of the kind to show, among the attribute's kinds; only without <see cref="list"/>.</summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(id))] public int id2;

    /// <summary>Whether to show a text from the menu settings instead of the value while a preview leaves the value unchanged.</summary>
    public bool previewUseNoChangeValueText = true;

    /// <summary>Whether to show a text from the menu settings instead of the previewed change if that change is 0.</summary>
    public bool previewUseNoChangeChangeText = true;

    /// <summary>The number format of the value: "0" for no decimals, "0.0" for one.</summary>
    public string valueFormat = "0";
    public string changeFormat = "0";

    /// <summary>
    /// The text, in each language. "%n", "%d" and "%i" are the name, description and icon of the kind that is shown, for example "Fire"
    /// of "Element". "%" is its value and "%c" the previewed change.
    /// </summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide what the player doesn't know yet.</param>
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

/// <summary>Shows how strongly a combatant's attacks affect each kind of target. The kinds are those of one defence attribute.</summary>
public class DefAttrHUD : BaseData
{
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;

    /// <summary>
    /// Whether to show only the attribute itself, for example "Element". Otherwise each of its kinds is
    /// shown with its value, for example fire and ice.
    /// </summary>
    public bool groupInfo;

    /// <summary>Which value to show: the current or the previewed one. Some options show the value only during a preview.</summary>
    public HUDStatusOrigin origin;

    /// <summary>Whether the current and the previewed value alternate during a preview.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();

    /// <summary>Whether to show all kinds of the attribute, instead of only <see cref="id2"/>.</summary>
    public bool list;

    /// <summary>The offset from each kind of the attribute to the next.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>Whether kinds of the attribute that aren't shown leave a gap in the list. Otherwise the next kind moves up.</summary>
    public bool keepListPosition;

    // The fields below can limit the list to those kinds of the attribute whose value passes a test.

    /// <summary>Whether to show only those kinds of the attribute whose value passes the test <see cref="listCheck"/>.</summary>
    public bool checkAttributeValue;

    /// <summary>How the value of each kind is compared with <see cref="listValue"/> to decide whether it is shown.</summary>
    public VariableValueCheck listCheck;
    public float listValue;
    public float listValue2;

    /// <summary>The index of the kind to show, among the attribute's kinds; only without <see cref="list"/>.</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(id))] public int id2;

    /// <summary>Whether to show a text from the menu settings instead of the value while a preview leaves the value unchanged.</summary>
    public bool previewUseNoChangeValueText = true;

    /// <summary>Whether to show a text from the menu settings instead of the previewed change if that change is 0.</summary>
    public bool previewUseNoChangeChangeText = true;

    /// <summary>The number format of the value: "0" for no decimals, "0.0" for one.</summary>
    public string valueFormat = "0";
    public string changeFormat = "0";

    /// <summary>
    /// The text, in each language. "%n", "%d" and "%i" are the name, description and icon of the kind that is shown, for example "Fire"
    /// of "Element". "%" is its value and "%c" the previewed change.
    /// </summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide what the player doesn't know yet.</param>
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
/// Shows to which kind of a defence attribute a combatant belongs, for example "Water" of "Element".
/// Can show all defence attributes, or only one.
/// </summary>
public class DefIDHUD : BaseData
{
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>Whether the tooltip explains the attribute in general, instead of the kind that the combatant belongs to.</summary>
    public bool useBaseTooltip;

    /// <summary>Whether to show all defence attributes, instead of only <see cref="id"/>.</summary>
    public bool list = true;

    /// <summary>The offset from each attribute to the next.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>The defence attribute to show; only without <see cref="list"/>.</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;
    public HUDStatusOrigin origin;
    public bool usePreviewBlink = true;

    /// <summary>
    /// The format of the text during a preview in which the combatant would belong to another kind, for example "Fire" instead of "Water".
    /// </summary>
    public TextFormat previewFormat = new();

    /// <summary>
    /// The text, in each language. "%n", "%d" and "%i" are the name, description and icon of the combatant's kind of the defence attribute,
    /// for example "Water" for "Element". "%an", "%ad" and "%ai" are those of the attribute itself.
    /// </summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide what the player doesn't know yet.</param>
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
