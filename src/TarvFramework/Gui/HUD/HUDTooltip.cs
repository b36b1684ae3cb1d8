using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A part of a tooltip: describes an item, an ability or something else with a text or a bar.</summary>
public class HUDTooltip : HUDElement
{
    public bool useBar;
    public HUDShortcutValueType barType;
    public ValueBar? bar;

    /// <summary>The text that is shown instead of the remaining time for status effects that don't end automatically.</summary>
    public string noEffectTimeText = "";

    /// <summary>
    /// Whether codes for variables in the text refer to the variables of the item or other content that the tooltip
    /// explains. Otherwise they refer to the game's variables.
    /// </summary>
    public bool useTooltipVariables;

    /// <summary>
    /// The text, in each language. "%n", "%d" and "%i" are the name, description and icon of the item or other content that
    /// the tooltip explains. "%" is its additional information.
    /// </summary>
    /// <remarks>"%l" and "%ml" are level points and their maximum, "%ed" and "%md" durability and its maximum. For status effects, "%sc" is
    /// how often the effect is stacked and "%rt" the seconds that it has left.</remarks>
    [OldInlineIf("lineSpacing")] public StatusTextHUD infoText = new();
    public bool useRequirements;
    public TooltipRequirement? requirement;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (useBar)
            ReadOlderBar(data);
    }

    /// <summary>
    /// The thing that the tooltip explains now, for example an item. If the tooltip's content is a
    /// <see cref="PreviewSelection"/>, this is the shortcut in it.
    /// </summary>
    private static IContentSimple? Current => Tarv.GUI.TooltipContent is PreviewSelection preview ? preview.Shortcut : Tarv.GUI.TooltipContent;

    private bool Shows(IContentSimple content) => !useRequirements || requirement?.Check(content) != false;

    /// <summary>The current text, or the numbers of the bar; null while nothing is shown.</summary>
    internal string? Shown => Current is not { } shown || !Shows(shown) ? null
        : useBar ? FillNumbers("%l %ml %ed2 %md2", shown, "") : Write(shown, Tarv.Game.ActiveGroup.Leader);

    public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds)
    {
        if (Current is not { } shown || !Shows(shown))
            return null;
        return !useBar ? infoText.Lay(Write(shown, combatant ?? Tarv.Game.ActiveGroup.Leader), box, bounds) : (barType, shown) switch
        {
            (HUDShortcutValueType.LevelPoints, AbilityShortcut ability) when ability.CanLevelUp() =>
                NumberLabels.Bar(bar, bounds, ability.LevelPoints, ability.MaxLevelPoints, ability.MinLevelPoints),
            (_, EquipShortcut piece) => EquipmentHUD.CreateBar(barType, bar, piece, bounds),
            _ => null,
        };
    }

    /// <summary>Creates labels for an editor's preview, with the first item and made-up numbers.</summary>
    public override List<BaseLabel>? CreateLabelsEditor(GUIBox box, Combatant? combatant, Rect bounds) => !useBar
        ? infoText.Lay(Write(new ItemShortcut(0, 1), combatant, static text => text.Fill(
            ("%sc2", "2"), ("%sc", "2"), ("%rt2", "1.25"), ("%rt1", "1.2"), ("%rt", "1"), ("%ml", "100"), ("%l", "10"), ("%md2", "100.00"), ("%md1", "100.0"),
            ("%md", "100"), ("%ed2", "50.00"), ("%ed1", "50.0"), ("%ed", "50"))), box, bounds)
        : barType switch
        {
            HUDShortcutValueType.LevelPoints => NumberLabels.Bar(bar, bounds, 10, 100),
            HUDShortcutValueType.Durability => NumberLabels.Bar(bar, bounds, 50, 100),
            _ => null,
        };

    private string Write(IContentSimple shown, Combatant? combatant) =>
        Write(shown, combatant, text => FillNumbers(text, shown, noEffectTimeText));

    private string Write(IContentSimple shown, Combatant? combatant, Func<string, string> fillNumbers)
    {
        var content = shown as IContent;
        var written = fillNumbers(infoText.text.Spoken().FillContent(content?.GetTypeContent(), "t"))
            .FillContent(shown).Fill(("%", content?.GetInfo(combatant) ?? ""));
        return TextHelper.ReplaceSpecials(written, useTooltipVariables ? VariableHandler.GetHandler(shown) : Tarv.Game.Variables);
    }

    /// <summary>
    /// Replaces a text's codes for numbers, for example "%l" with the level
    /// points. A code becomes an empty text if the content has no such number.
    /// </summary>
    internal static string FillNumbers(string text, IContentSimple? content, string noTimeText)
    {
        if (!text.Contains('%'))
            return text;
        var (points, maxPoints) = content switch
        {
            AbilityShortcut ability when ability.CanLevelUp() => ($"{ability.LevelPoints}", $"{ability.MaxLevelPoints}"),
            EquipShortcut piece when piece.CanLevelUp() => ($"{piece.LevelPoints}", $"{piece.MaxLevelPoints}"),
            _ => ("", ""),
        };
        var worn = content as EquipShortcut is { UseDurability: true } used ? used : null;
        var effect = content as StatusEffect;
        var stacked = effect?.GetStackedCount() ?? 0;
        string Time(int decimals) => effect?.RemainingTimeHUD(decimals, noTimeText) ?? "";
        return text.Fill(
            ("%sc2", stacked > 1 ? $"{stacked}" : ""), ("%sc", effect == null ? "" : $"{stacked}"), ("%rt2", Time(2)), ("%rt1", Time(1)), ("%rt", Time(0)),
            ("%ml", maxPoints), ("%l", points),
            ("%md2", Durability(worn?.MaxDurability, "0.00")), ("%md1", Durability(worn?.MaxDurability, "0.0")), ("%md", Durability(worn?.MaxDurability, "0")),
            ("%ed2", Durability(worn?.Durability, "0.00")), ("%ed1", Durability(worn?.Durability, "0.0")), ("%ed", Durability(worn?.Durability, "0")));
    }

    private static string Durability(float? value, string format) => value is { } known ? TextHelper.Format(known, format) : "";
}

/// <summary>The condition under which an element of a tooltip is shown.</summary>
public class TooltipRequirement : BaseData
{
    /// <summary>
    /// Whether the condition checks the variables of what the tooltip explains, for example an item, instead of the game's.
    /// </summary>
    public bool useTooltipVariables;
    public VariableCondition condition = new();

    /// <summary>
    /// Returns whether the condition is met. If <see cref="useTooltipVariables"/> is true, content without variables never meets it.
    /// </summary>
    public bool Check(IContentSimple? tooltip) =>
        (useTooltipVariables ? VariableHandler.GetHandler(tooltip) : Tarv.Game.Variables) is { } variables && condition.CheckVariables(variables);
}

/// <summary>Gives a button a tooltip, without showing any HUD elements on the button.</summary>
public class TooltipWrapper(IContentSimple tooltip) : HUDWrapper
{
    public override void CreateHUDContent(GUIBox box, bool adjustWidth, bool adjustHeight, ref Rect bounds) { }

    public override bool CheckClick(Vector2 position) => false;

    public override IContentSimple? GetTooltip(Vector2 position) => tooltip;
}
