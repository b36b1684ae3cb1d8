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

/// <summary>Shows how long a combatant has been casting an ability.</summary>
public class CastTimeHUD : BaseData
{
    /// <summary>Whether to show the remaining time, instead of the time that has passed.</summary>
    public bool reverseValue;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>
    /// The text, in each language: "%n" is the ability, "%" the passed or remaining time, "%m" the whole
    /// time, "%p" the percentage. Times are in seconds.
    /// </summary>
    public StatusTextHUD? text;

    /// <summary>The number format of the time: "0" for no decimals, "0.0" for one.</summary>
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (time, max) = (combatant.Actions.GetCastTime(), combatant.Actions.GetCastTimeMax());
        time = reverseValue ? max - time : time;
        return useBar ? NumberLabels.Bar(bar, bounds, time, max)
            : NumberLabels.Text(text, box, bounds, time, max, timeFormat, percentFormat, combatant.Actions.GetCastAbilityName());
    }
}

/// <summary>Shows how long a combatant has to wait before acting again.</summary>
public class DelayTimeHUD : BaseData
{
    /// <summary>Whether to show the time that has passed, instead of the remaining time.</summary>
    public bool reverseValue;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>
    /// The text, in each language. "%" is the remaining time, in seconds. If <see cref="reverseValue"/> is true, it is the time that has
    /// passed. "%m" is the whole waiting time, "%p" the percentage.
    /// </summary>
    public StatusTextHUD? text;

    /// <summary>The number format of the time: "0" for no decimals, "0.0" for one.</summary>
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (time, max) = (combatant.Battle.DelayTime, combatant.Battle.DelayTimeMax);
        time = reverseValue ? max - time : time;
        return useBar ? NumberLabels.Bar(bar, bounds, time, max) : NumberLabels.Text(text, box, bounds, time, max, timeFormat, percentFormat);
    }
}

/// <summary>Shows how full a combatant's time bar is in active-time battles.</summary>
public class TimebarHUD : BaseData
{
    /// <summary>Whether to show how much of the time bar the chosen actions will use, instead of how full it is.</summary>
    public bool usedTB;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>The text, in each language. "%" is the value, "%m" the value of a full time bar, "%p" the percentage.</summary>
    public StatusTextHUD? text;

    /// <summary>The number format of the value: "0" for no decimals, "0.0" for one.</summary>
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var time = usedTB ? combatant.Battle.UsedActionBar : combatant.Battle.ActionBar;
        var max = Tarv.BattleSystem.activeTime.maxTimebar;
        return useBar ? NumberLabels.Bar(bar, bounds, time, max) : NumberLabels.Text(text, box, bounds, time, max, timeFormat, percentFormat);
    }
}

/// <summary>Shows how full a combatant's inventory is.</summary>
public class InventorySpaceHUD : BaseData
{
    public bool useBar;
    public ValueBar? bar;

    /// <summary>The text, in each language. "%" is the used space, "%m" the total space, "%p" the percentage that is used.</summary>
    public StatusTextHUD? text;

    /// <summary>The number format for the used and the total space: "0" for no decimals, "0.0" for one.</summary>
    public string spaceFormat = "0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (space, max) = (combatant.Inventory.Space, combatant.Inventory.TotalSpace);
        return useBar ? NumberLabels.Bar(bar, bounds, space, max) : NumberLabels.Text(text, box, bounds, space, max, spaceFormat, percentFormat);
    }
}

/// <summary>Shows how much time a combatant has left for the turn.</summary>
public class ActionTimeHUD : BaseData
{
    /// <summary>Whether to show the time that has passed, instead of the remaining time.</summary>
    public bool invertTime;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>
    /// The text, in each language. "%" is the remaining time in seconds, or the time that has passed if <see cref="invertTime"/> is true.
    /// "%m" is the whole time for the turn. "%p" is the share of "%" in the whole time, in percent.
    /// </summary>
    public StatusTextHUD? text;

    /// <summary>The number format of the time: "0" for no decimals, "0.0" for one.</summary>
    public string format = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (time, max) = (combatant.Battle.ActionTime, combatant.Battle.ActionTimeMax);
        time = invertTime ? max - time : time;
        return useBar ? NumberLabels.Bar(bar, bounds, time, max) : NumberLabels.Text(text, box, bounds, time, max, format, percentFormat);
    }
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

/// <summary>Shows how far a combatant can still move on the grid.</summary>
public class GridMoveRangeHUD : BaseData
{
    public bool useBar;
    public ValueBar? bar;

    /// <summary>
    /// The text, in each language. "%" is how far the combatant can still move on the grid in this turn, in
    /// cells. "%m" is the maximum, "%p" the percentage.
    /// </summary>
    public StatusTextHUD? text;
    public string format = "0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (range, max) = (combatant.Battle.GridMoveRange, combatant.Battle.GridMoveRangeMax);
        return useBar ? NumberLabels.Bar(bar, bounds, range, max) : NumberLabels.Text(text, box, bounds, range, max, format, percentFormat);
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
