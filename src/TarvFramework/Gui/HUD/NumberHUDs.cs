using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Each HUD class in this file shows one number, as a bar or as text. The number format "0.0" means one decimal.

/// <summary>Creates the labels that show a number. If the settings of the bar or text are null, the default ones are used.</summary>
internal static class NumberLabels
{
    public static List<BaseLabel> Bar(ValueBar? bar, Rect bounds, float value, float max, float min = 0)
    {
        List<BaseLabel> labels = [];
        (bar ?? new()).Create(labels, bounds, value, value, min, max);
        return labels;
    }

    /// <summary>Returns the labels for a text in which "%" is the value, "%m" the maximum, "%p" the percentage and "%n" the name.</summary>
    public static List<BaseLabel> Text(
        StatusTextHUD? text, GUIBox box, Rect bounds, float value, float max, string format, string percentFormat, string? name = null)
    {
        var most = TextHelper.Format(max, format);
        var percent = TextHelper.Format(max == 0 ? 0 : value / max * 100, percentFormat);
        var now = TextHelper.Format(value, format);
        return name == null ? Text(text, box, bounds, ("%m", most), ("%p", percent), ("%", now))
            : Text(text, box, bounds, ("%n", name), ("%m", most), ("%p", percent), ("%", now));
    }

    public static List<BaseLabel> Text(StatusTextHUD? text, GUIBox box, Rect bounds, params ReadOnlySpan<(string Code, string Value)> codes)
    {
        var look = text ?? new();
        return look.Lay(look.text.Spoken().Fill(codes), box, bounds);
    }
}

/// <summary>Base class of HUD elements that show a number and its maximum with a bar or a text.</summary>
public abstract class NumberHUD : BaseData
{
    public bool useBar;
    public ValueBar? bar;

    /// <summary>
    /// The text, in each language: "%" is the number, "%m" its maximum, "%p" the percentage. For the time of a cast, "%n" is the ability.
    /// </summary>
    public StatusTextHUD? text;
    public string percentFormat = "0.0";

    /// <summary>The format of the number and its maximum: "0" for no decimals, "0.0" for one.</summary>
    private protected abstract string NumberFormat { get; }

    private protected abstract (float Value, float Max) Read(Combatant combatant);

    /// <summary>Returns the name for the text, or null if the element has none.</summary>
    private protected virtual string? GetName(Combatant combatant) => null;

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (value, max) = Read(combatant);
        return useBar ? NumberLabels.Bar(bar, bounds, value, max)
            : NumberLabels.Text(text, box, bounds, value, max, NumberFormat, percentFormat, GetName(combatant));
    }
}

/// <summary>Shows how long a combatant has been casting an ability, in seconds.</summary>
public class CastTimeHUD : NumberHUD
{
    /// <summary>Whether to show the remaining time, instead of the time that has passed.</summary>
    public bool reverseValue;

    /// <summary>The number format of the time: "0" for no decimals, "0.0" for one.</summary>
    public string timeFormat = "0.0";

    private protected override string NumberFormat => timeFormat;

    private protected override (float, float) Read(Combatant combatant)
    {
        var (time, max) = (combatant.Actions.GetCastTime(), combatant.Actions.GetCastTimeMax());
        return (reverseValue ? max - time : time, max);
    }

    private protected override string GetName(Combatant combatant) => combatant.Actions.GetCastAbilityName();
}

/// <summary>Shows how long a combatant has to wait before acting again, in seconds.</summary>
public class DelayTimeHUD : NumberHUD
{
    /// <summary>Whether to show the time that has passed, instead of the remaining time.</summary>
    public bool reverseValue;

    /// <summary>The number format of the time: "0" for no decimals, "0.0" for one.</summary>
    public string timeFormat = "0.0";

    private protected override string NumberFormat => timeFormat;

    private protected override (float, float) Read(Combatant combatant)
    {
        var (time, max) = (combatant.Battle.DelayTime, combatant.Battle.DelayTimeMax);
        return (reverseValue ? max - time : time, max);
    }
}

/// <summary>Shows how full a combatant's time bar is in active-time battles.</summary>
public class TimebarHUD : NumberHUD
{
    /// <summary>Whether to show how much of the time bar the chosen actions will use, instead of how full it is.</summary>
    public bool usedTB;

    /// <summary>The number format of the value: "0" for no decimals, "0.0" for one.</summary>
    public string timeFormat = "0.0";

    private protected override string NumberFormat => timeFormat;

    private protected override (float, float) Read(Combatant combatant) =>
        (usedTB ? combatant.Battle.UsedActionBar : combatant.Battle.ActionBar, Tarv.BattleSystem.activeTime.maxTimebar);
}

/// <summary>Shows how much of a combatant's inventory space is used.</summary>
public class InventorySpaceHUD : NumberHUD
{
    /// <summary>The number format for the used and the total space: "0" for no decimals, "0.0" for one.</summary>
    public string spaceFormat = "0";

    private protected override string NumberFormat => spaceFormat;

    private protected override (float, float) Read(Combatant combatant) => (combatant.Inventory.Space, combatant.Inventory.TotalSpace);
}

/// <summary>Shows how much time a combatant has left for the turn, in seconds.</summary>
public class ActionTimeHUD : NumberHUD
{
    /// <summary>Whether to show the time that has passed, instead of the remaining time.</summary>
    public bool invertTime;

    /// <summary>The number format of the time: "0" for no decimals, "0.0" for one.</summary>
    public string format = "0.0";

    private protected override string NumberFormat => format;

    private protected override (float, float) Read(Combatant combatant)
    {
        var (time, max) = (combatant.Battle.ActionTime, combatant.Battle.ActionTimeMax);
        return (invertTime ? max - time : time, max);
    }
}

/// <summary>Shows how far a combatant can still move on the grid in this turn, in cells.</summary>
public class GridMoveRangeHUD : NumberHUD
{
    public string format = "0";

    private protected override string NumberFormat => format;

    private protected override (float, float) Read(Combatant combatant) => (combatant.Battle.GridMoveRange, combatant.Battle.GridMoveRangeMax);
}

/// <summary>Shows how many actions a combatant has left in a turn, and how many of them are already chosen.</summary>
public class ActionsPerTurnHUD : BaseData
{
    /// <summary>
    /// Whether the bar shows the actions that can still be chosen, instead of the chosen ones. "%u" and "%r" swap their meanings too.
    /// </summary>
    public bool invertUsedActions;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>
    /// The text, in each language. "%" is how many actions the combatant can still carry out in this turn, including those already chosen.
    /// "%u" is how many of them are already chosen, and "%r" how many are not.
    /// </summary>
    public StatusTextHUD? text;
    public string format = "0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (used, max) = (combatant.Battle.UsedActionBar, combatant.Battle.ActionBar);
        used = invertUsedActions ? max - used : used;
        return useBar ? NumberLabels.Bar(bar, bounds, used, max) : NumberLabels.Text(text, box, bounds,
            ("%r", TextHelper.Format(max - used, format)), ("%u", TextHelper.Format(used, format)), ("%", TextHelper.Format(max, format)));
    }
}

/// <summary>Shows the chance that a previewed action hits, or that its hit is critical.</summary>
public class ChanceHUD : BaseData
{
    public bool useBar;

    /// <summary>Whether an action that always succeeds is shown with a full bar. Otherwise it has no bar.</summary>
    public bool showNoChanceBar;
    public ValueBar? bar;
    public ChanceDisplay? text;
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();

    /// <param name="hasChance">Whether the action has such a chance at all. False if the action always
    /// hits, or if it can't make critical hits.</param>
    /// <returns>The labels, or null if there is nothing to show.</returns>
    public List<BaseLabel>? CreateLabels(GUIBox box, bool hasChance, float chance, Rect bounds)
    {
        var shown = text ?? new();
        if (!hasChance && !(useBar ? showNoChanceBar : shown.showNoChance))
            return null;
        if (!useBar)
            return StatusTextHUD.Lay(shown.GetValueText(hasChance, chance), box, bounds, lineSpacing, alignment, vAlignment, textFormat);
        var (min, max) = (Tarv.GameSettings.minRandomRange, Tarv.GameSettings.maxRandomRange);
        return NumberLabels.Bar(bar, bounds, hasChance ? chance : max, max, min);
    }
}
