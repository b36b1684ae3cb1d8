using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The settings that HUD elements for attack and defence attributes have in common.</summary>
internal readonly record struct AttributeLook(
    bool EnableTooltip, HUDStatusOrigin Origin, bool UsePreviewBlink, TextFormat PositiveFormat, TextFormat NegativeFormat,
    int? OnlyKind, Vector2 Offset, Vector2? Size, bool KeepListPosition, Func<float, bool>? Check,
    bool UseNoChangeValueText, bool UseNoChangeChangeText, string ValueFormat, string ChangeFormat, StatusTextHUD Text);

/// <summary>The values of one attribute, and the texts that replace some of them.</summary>
/// <param name="Learned">The sub-attributes that the player knows; null if all are known.</param>
/// <param name="NoChangeValueText">The text that replaces a value if a preview doesn't change it; null to show the number.</param>
internal readonly record struct ShownAttribute(
    AttributeValues Values, SubAttribute[] Kinds, BestiaryAttribute? Learned, string[] UnknownText, string[]? NoChangeValueText, string[]? NoChangeChangeText)
{
    public static ShownAttribute Of<T>(AttributeSetting<T> setting, AttributeValues values, BestiaryAttribute? learned, string[] unknown,
        string[]? valueText, string[]? changeText) where T : SubAttribute, new() => new(values, setting.attribute, learned, unknown,
        setting.previewOwnNoChangeValueText ? setting.previewUseNoChangeValueText ? setting.previewNoChangeValueText : null : valueText,
        setting.previewOwnNoChangeChangeText ? setting.previewUseNoChangeChangeText ? setting.previewNoChangeChangeText : null : changeText);
}

/// <summary>Creates the labels that show a combatant's value for each sub-attribute of an attribute, such as "Fire" of "Element".</summary>
internal static class AttributeLabels
{
    /// <summary>
    /// Returns true if a HUD element shows the previewed value, false if it shows the current one, and null if it shows nothing.
    /// </summary>
    public static bool? ShowsPreview(this HUDStatusOrigin origin, bool blinks, bool hasPreview, bool isUnchanged)
    {
        if (blinks && !Tarv.GUI.PreviewBlinkVisible || origin == HUDStatusOrigin.Current || origin == HUDStatusOrigin.Preview && !hasPreview)
            return false;
        return !hasPreview || origin == HUDStatusOrigin.PreviewHideNoChange && isUnchanged || origin == HUDStatusOrigin.PreviewHideChange && !isUnchanged
            ? null : true;
    }

    public static List<BaseLabel> CreateGroup(StatusTextHUD text, bool enableTooltip, IContentSimple group, GUIBox box, Rect bounds) =>
        Explained(enableTooltip ? group : null, text.Lay(text.text.Spoken().FillContent(group).Fill(("%", "")), box, bounds));

    public static List<BaseLabel> Explained(IContentSimple? tooltip, List<BaseLabel> labels) => tooltip == null ? labels : [new TooltipLabel(tooltip, labels)];

    public static List<BaseLabel> Create(in AttributeLook look, in ShownAttribute shown, GUIBox box, bool hasPreview, Rect bounds)
    {
        List<BaseLabel> labels = [];
        if (look.OnlyKind is { } only)
            Add(labels, look, shown, only, box, hasPreview, bounds);
        for (int kind = 0, place = 0; look.OnlyKind == null && kind < shown.Values.Count; kind++)
            if (Add(labels, look, shown, kind, box, hasPreview, new(look.Offset * place, look.Size ?? bounds.Size)) || look.KeepListPosition)
                place++;
        return labels;
    }

    /// <returns>Whether a label was added. False if this sub-attribute isn't shown at the moment.</returns>
    private static bool Add(List<BaseLabel> labels, in AttributeLook look, in ShownAttribute shown, int kind, GUIBox box, bool hasPreview, Rect bounds)
    {
        if (kind < 0 || kind >= shown.Values.Count)
            return false;
        var (now, next) = (shown.Values.GetValue(kind), shown.Values.GetPreviewValue(kind));
        if (look.Origin.ShowsPreview(look.UsePreviewBlink, hasPreview, now == next) is not { } isPreview)
            return false;
        var value = isPreview ? next : now;
        if (look.Check?.Invoke(value) == false)
            return false;
        // Changes are shown without decimals.
        var change = isPreview ? (int)(next - now) : 0;
        var isKnown = shown.Learned == null || kind < shown.Learned.Count && shown.Learned[kind];
        var isUnchanged = isPreview && now == next;
        var text = look.Text.text.Spoken().FillContent(shown.Kinds[kind]);
        text = isKnown ? FillNumbers(text, look, shown, value, change, isUnchanged)
            : text.Fill(("%c", TextHelper.Format(change, look.ChangeFormat)), ("%", shown.UnknownText.Spoken()));
        var format = !isKnown || !isPreview || isUnchanged ? null : next > now ? look.PositiveFormat : look.NegativeFormat;
        labels.AddRange(Explained(look.EnableTooltip ? shown.Kinds[kind] : null, look.Text.Lay(text, box, bounds, format)));
        return true;
    }

    private static string FillNumbers(string text, in AttributeLook look, in ShownAttribute shown, float value, int change, bool isUnchanged) => text.Fill(
        ("%c", Write(TextHelper.Format(change, look.ChangeFormat), look.UseNoChangeChangeText && isUnchanged ? shown.NoChangeChangeText : null)),
        ("%", Write(TextHelper.Format(value, look.ValueFormat), look.UseNoChangeValueText && isUnchanged ? shown.NoChangeValueText : null)));

    private static string Write(string number, string[]? unchanged) => unchanged == null ? number : unchanged.Spoken().Fill(("%", number));
}
