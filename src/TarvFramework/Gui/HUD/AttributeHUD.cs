using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The values of one attribute, and the texts that replace some of them.</summary>
/// <param name="Learned">The sub-attributes that the player knows; null if all are known.</param>
/// <param name="NoChangeValueText">The text that replaces a value if a preview doesn't change it; null to show the number.</param>
internal readonly record struct ShownAttribute(IContentSimple Setting,
    AttributeValues Values, SubAttribute[] Kinds, BestiaryAttribute? Learned, string[] UnknownText, string[]? NoChangeValueText, string[]? NoChangeChangeText)
{
    public static ShownAttribute Of<T>(AttributeSetting<T> setting, AttributeValues values, BestiaryAttribute? learned, string[] unknown,
        string[]? valueText, string[]? changeText) where T : SubAttribute, new() => new(setting, values, setting.attribute, learned, unknown,
        setting.previewOwnNoChangeValueText ? setting.previewUseNoChangeValueText ? setting.previewNoChangeValueText : null : valueText,
        setting.previewOwnNoChangeChangeText ? setting.previewUseNoChangeChangeText ? setting.previewNoChangeChangeText : null : changeText);
}

/// <summary>Shows a combatant's value for each sub-attribute of an attribute, such as "Fire" of "Element", in percent.</summary>
public abstract class AttributeHUD : BaseData
{
    /// <summary>Whether a tooltip explains the attribute or sub-attribute while the pointer is over the text.</summary>
    public bool enableTooltip;

    /// <summary>
    /// Whether to show only text about the attribute itself, such as "Element", instead of the
    /// values of its sub-attributes, such as "Fire".
    /// </summary>
    public bool groupInfo;

    /// <summary>Which value to show: the current or the previewed one. Some options show the value only during a preview.</summary>
    public HUDStatusOrigin origin;

    /// <summary>Whether the current and the new value alternate while a change is previewed, for example the effect of an item.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();

    /// <summary>Whether to show all sub-attributes, such as "Fire" and "Water" of "Element", instead of only one of them.</summary>
    public bool list;

    /// <summary>
    /// The offset from each sub-attribute's value to the next, for example from "Fire" to "Water"; used only if <see cref="list"/> is true.
    /// </summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>Whether a hidden sub-attribute, such as "Fire" of "Element", leaves a gap in the list.</summary>
    public bool keepListPosition;

    /// <summary>
    /// Whether to hide sub-attributes whose value fails the test <see cref="listCheck"/>, for example those with the value 100.
    /// </summary>
    public bool checkAttributeValue;

    /// <summary>
    /// How the value of each sub-attribute is compared with <see cref="listValue"/>; used only if
    /// <see cref="checkAttributeValue"/> is true.
    /// </summary>
    public VariableValueCheck listCheck;
    public float listValue;

    /// <summary>The upper limit if <see cref="listCheck"/> tests a range. <see cref="listValue"/> is then the lower limit.</summary>
    public float listValue2;

    /// <summary>
    /// Whether to show a text instead of the value ("%") if the previewed action wouldn't change the value. The
    /// settings of the attribute or of the menus define this text.
    /// </summary>
    public bool previewUseNoChangeValueText = true;

    /// <summary>
    /// Whether to show a text instead of the change ("%c") if the previewed action wouldn't change the value. The
    /// settings of the attribute or of the menus define this text.
    /// </summary>
    public bool previewUseNoChangeChangeText = true;

    /// <summary>The number format of the value: "0" for no decimals, "0.0" for one.</summary>
    public string valueFormat = "0";
    public string changeFormat = "0";

    /// <summary>
    /// The text, in each language. "%" is the value, "%c" its previewed change. "%n", "%d" and "%i" are the name, description and icon of
    /// the sub-attribute. If <see cref="groupInfo"/> is true, they are those of the attribute.
    /// </summary>
    public StatusTextHUD text = new();

    /// <summary>The index of the sub-attribute to show if <see cref="list"/> is false.</summary>
    protected abstract int OnlyKind { get; }

    /// <param name="known">What the player has learned about the combatant; null if everything is known.</param>
    private protected abstract ShownAttribute Read(Combatant combatant, BestiaryStatus? known);

    /// <param name="isBestiary">Whether to hide what the player hasn't learned about the combatant yet.</param>
    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, bool isBestiary, Rect bounds)
    {
        var shown = Read(combatant, isBestiary && combatant.Bestiary is { IsComplete: false, Status: { } known } ? known : null);
        if (groupInfo)
            return Explained(enableTooltip ? shown.Setting : null, text.Lay(text.text.Spoken().FillContent(shown.Setting).Fill(("%", "")), box, bounds));
        List<BaseLabel> labels = [];
        var hasPreview = combatant.Status.Preview != null;
        if (!list)
            Add(labels, shown, OnlyKind, box, hasPreview, bounds);
        for (int kind = 0, place = 0; list && kind < shown.Values.Count; kind++)
            if (Add(labels, shown, kind, box, hasPreview, new(off * place, setSize ? size : bounds.Size)) || keepListPosition)
                place++;
        return labels;
    }

    /// <returns>Whether a label was added. False if this sub-attribute isn't shown at the moment.</returns>
    private bool Add(List<BaseLabel> labels, in ShownAttribute shown, int kind, GUIBox box, bool hasPreview, Rect bounds)
    {
        if (kind < 0 || kind >= shown.Values.Count)
            return false;
        var (now, next) = (shown.Values.GetValue(kind), shown.Values.GetPreviewValue(kind));
        if (ShowsPreview(origin, usePreviewBlink, hasPreview, now == next) is not { } isPreview)
            return false;
        var value = isPreview ? next : now;
        if (checkAttributeValue && !ValueHelper.CheckVariableValue(value, listValue, listValue2, listCheck))
            return false;
        // Changes are shown without decimals.
        var change = isPreview ? (int)(next - now) : 0;
        var isKnown = shown.Learned == null || kind < shown.Learned.Count && shown.Learned[kind];
        var isUnchanged = isPreview && now == next;
        var written = text.text.Spoken().FillContent(shown.Kinds[kind]);
        written = isKnown ? FillNumbers(written, shown, value, change, isUnchanged)
            : written.Fill(("%c", TextHelper.Format(change, changeFormat)), ("%", shown.UnknownText.Spoken()));
        var format = !isKnown || !isPreview || isUnchanged ? null : next > now ? previewPositiveFormat : previewNegativeFormat;
        labels.AddRange(Explained(enableTooltip ? shown.Kinds[kind] : null, text.Lay(written, box, bounds, format)));
        return true;
    }

    private string FillNumbers(string text, in ShownAttribute shown, float value, int change, bool isUnchanged) => text.Fill(
        ("%c", Write(TextHelper.Format(change, changeFormat), previewUseNoChangeChangeText && isUnchanged ? shown.NoChangeChangeText : null)),
        ("%", Write(TextHelper.Format(value, valueFormat), previewUseNoChangeValueText && isUnchanged ? shown.NoChangeValueText : null)));

    private static string Write(string number, string[]? unchanged) => unchanged == null ? number : unchanged.Spoken().Fill(("%", number));

    /// <summary>
    /// Returns true if a HUD element shows the previewed value, false if it shows the current one, and null if it shows nothing.
    /// </summary>
    internal static bool? ShowsPreview(HUDStatusOrigin origin, bool blinks, bool hasPreview, bool isUnchanged)
    {
        if (blinks && !Tarv.GUI.PreviewBlinkVisible || origin == HUDStatusOrigin.Current || origin == HUDStatusOrigin.Preview && !hasPreview)
            return false;
        return !hasPreview || origin == HUDStatusOrigin.PreviewHideNoChange && isUnchanged || origin == HUDStatusOrigin.PreviewHideChange && !isUnchanged
            ? null : true;
    }

    /// <summary>Adds a tooltip to labels; null for none.</summary>
    internal static List<BaseLabel> Explained(IContentSimple? tooltip, List<BaseLabel> labels) =>
        tooltip == null ? labels : [new TooltipLabel(tooltip, labels)];
}

/// <summary>
/// Shows how strongly attacks affect the combatant, in percent. There is a value for each sub-attribute of an
/// attack attribute, for example for "Fire" of "Element".
/// </summary>
public class AtkAttrHUD : AttributeHUD
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int id;

    /// <summary>The index of the sub-attribute to show, such as "Fire" of "Element"; used only if <see cref="AttributeHUD.list"/> is false.</summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(id))] public int id2;

    protected override int OnlyKind => id2;

    private protected override ShownAttribute Read(Combatant combatant, BestiaryStatus? known)
    {
        var (setting, preview) = (Tarv.AttackAttributes.Get(id), Tarv.MenuSettings.preview);
        return ShownAttribute.Of(setting, combatant.Status.GetAttackAttribute(setting.RealID), known?.AttackAttribute[setting.RealID],
            Tarv.GameSettings.bestiary.attackAttributeText,
            preview.atkAttrUseNoChangeValueText ? preview.atkAttrNoChangeValueText : null,
            preview.atkAttrUseNoChangeChangeText ? preview.atkAttrNoChangeChangeText : null);
    }
}

/// <summary>
/// Shows how effective a combatant's attacks are against each sub-attribute of a defence
/// attribute, such as "Fire" of "Element", in percent.
/// </summary>
public class DefAttrHUD : AttributeHUD
{
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;

    /// <summary>The index of the sub-attribute to show, such as "Fire" of "Element"; used only if <see cref="AttributeHUD.list"/> is false.</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(id))] public int id2;

    protected override int OnlyKind => id2;

    private protected override ShownAttribute Read(Combatant combatant, BestiaryStatus? known)
    {
        var (setting, preview) = (Tarv.DefenceAttributes.Get(id), Tarv.MenuSettings.preview);
        return ShownAttribute.Of(setting, combatant.Status.GetDefenceAttribute(setting.RealID), known?.DefenceAttribute[setting.RealID],
            Tarv.GameSettings.bestiary.defenceAttributeText,
            preview.defAttrUseNoChangeValueText ? preview.defAttrNoChangeValueText : null,
            preview.defAttrUseNoChangeChangeText ? preview.defAttrNoChangeChangeText : null);
    }
}

/// <summary>
/// Shows which sub-attribute the combatant has for a defence attribute, such as "Water" for
/// "Element". Can show this for one attribute or for all.
/// </summary>
public class DefIDHUD : BaseData
{
    /// <summary>Whether a tooltip explains the attribute or sub-attribute while the pointer is over the text.</summary>
    public bool enableTooltip;

    /// <summary>
    /// Whether the tooltip explains the attribute itself, such as "Element", instead of the combatant's sub-attribute, such as "Water".
    /// </summary>
    public bool useBaseTooltip;

    /// <summary>Whether to show all defence attributes, instead of only <see cref="id"/>.</summary>
    public bool list = true;

    /// <summary>The offset from each attribute to the next; used only if <see cref="list"/> is true.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>The defence attribute to show; used only if <see cref="list"/> is false.</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;
    public HUDStatusOrigin origin;
    public bool usePreviewBlink = true;

    /// <summary>
    /// The format of the text if the previewed action would change the combatant's sub-attribute, for example from "Water" to "Fire".
    /// </summary>
    public TextFormat previewFormat = new();

    /// <summary>
    /// The text, in each language. "%n", "%d" and "%i" are the name, description and icon of the combatant's sub-attribute, such as
    /// "Water". "%an", "%ad" and "%ai" are those of the attribute, such as "Element".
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
        if (AttributeHUD.ShowsPreview(origin, usePreviewBlink, combatant.Status.Preview != null, now == next) is not { } isPreview)
            return;
        var kind = Tarv.DefenceAttributes.Get(group.RealID, isPreview ? next : now);
        var isKnown = !isBestiary || combatant.Bestiary is not { IsComplete: false, Status: { } known } || known.DefAttrID[group.RealID];
        var written = text.text.Spoken().FillContent(group, "a");
        written = isKnown ? written.FillContent(kind) : written.Fill(("%n", Tarv.GameSettings.bestiary.defenceAttributeIDText.Spoken()), ("%d", ""), ("%i", ""));
        var tooltip = !enableTooltip ? null : useBaseTooltip ? group : isKnown ? kind : (IContentSimple?)null;
        labels.AddRange(AttributeHUD.Explained(tooltip, text.Lay(written, box, bounds, isPreview && next != now ? previewFormat : null)));
    }
}
