using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Each shows one number of a combatant, as a bar or a text. "0.0" writes it with one decimal.

/// <summary>The labels of one number. What the data leaves out has its defaults.</summary>
internal static class NumberLabels
{
    public static List<BaseLabel> Bar(ValueBar? bar, Rect bounds, float value, float max, float min = 0)
    {
        List<BaseLabel> labels = [];
        (bar ?? new()).Create(labels, bounds, value, value, min, max);
        return labels;
    }

    /// <summary>Fills "%m" with the most, "%p" with the share in percent and "%" with the value; "%n" with a name, if there is one.</summary>
    public static List<BaseLabel> Text(
        StatusTextHUD? text, GUIBox box, Rect bounds, float value, float max, string format, string percentFormat, string? name = null)
    {
        var (most, percent, now) = (TextHelper.Format(max, format), TextHelper.Format(max == 0 ? 0 : value / max * 100, percentFormat), TextHelper.Format(value, format));
        return name == null ? Text(text, box, bounds, ("%m", most), ("%p", percent), ("%", now))
            : Text(text, box, bounds, ("%n", name), ("%m", most), ("%p", percent), ("%", now));
    }

    public static List<BaseLabel> Text(StatusTextHUD? text, GUIBox box, Rect bounds, params ReadOnlySpan<(string Code, string Value)> codes)
    {
        var look = text ?? new();
        return look.Lay(look.text.Spoken().Fill(codes), box, bounds);
    }
}

/// <summary>How long an ability is being cast.</summary>
public class CastTimeHUD : BaseData
{
    /// <summary>Shows the time that is left; otherwise the time that has passed.</summary>
    public bool reverseValue;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>What is written, in each language: "%n" is the ability, "%" the seconds, "%m" how many it takes, "%p" the same in percent.</summary>
    public StatusTextHUD? text;

    /// <summary>How the number is written: "0" without decimals, "0.0" with one.</summary>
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

/// <summary>How long a combatant can't act.</summary>
public class DelayTimeHUD : BaseData
{
    /// <summary>Shows the time that has passed; otherwise the time that is left.</summary>
    public bool reverseValue;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>What is written, in each language: "%" is the seconds, "%m" how many there were, "%p" the same in percent.</summary>
    public StatusTextHUD? text;

    /// <summary>How the number is written: "0" without decimals, "0.0" with one.</summary>
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (time, max) = (combatant.Battle.DelayTime, combatant.Battle.DelayTimeMax);
        time = reverseValue ? max - time : time;
        return useBar ? NumberLabels.Bar(bar, bounds, time, max) : NumberLabels.Text(text, box, bounds, time, max, timeFormat, percentFormat);
    }
}

/// <summary>How soon a combatant has its turn where all act at the same time.</summary>
public class TimebarHUD : BaseData
{
    /// <summary>Shows how much of the time bar the chosen actions will take.</summary>
    public bool usedTB;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>What is written, in each language: "%" is the value, "%m" the full bar, "%p" the same in percent.</summary>
    public StatusTextHUD? text;

    /// <summary>How the number is written: "0" without decimals, "0.0" with one.</summary>
    public string timeFormat = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (time, max) = (usedTB ? combatant.Battle.UsedActionBar : combatant.Battle.ActionBar, Tarv.BattleSystem.activeTime.maxTimebar);
        return useBar ? NumberLabels.Bar(bar, bounds, time, max) : NumberLabels.Text(text, box, bounds, time, max, timeFormat, percentFormat);
    }
}

/// <summary>How full a combatant's inventory is.</summary>
public class InventorySpaceHUD : BaseData
{
    public bool useBar;
    public ValueBar? bar;

    /// <summary>What is written, in each language: "%" is the used space, "%m" all of it, "%p" the same in percent.</summary>
    public StatusTextHUD? text;

    /// <summary>How the number is written: "0" without decimals, "0.0" with one.</summary>
    public string spaceFormat = "0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (space, max) = (combatant.Inventory.Space, combatant.Inventory.TotalSpace);
        return useBar ? NumberLabels.Bar(bar, bounds, space, max) : NumberLabels.Text(text, box, bounds, space, max, spaceFormat, percentFormat);
    }
}

/// <summary>How long a combatant may still choose.</summary>
public class ActionTimeHUD : BaseData
{
    /// <summary>Shows the time that has passed; otherwise the time that is left.</summary>
    public bool invertTime;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>What is written, in each language: "%" is the seconds, "%m" how many there were, "%p" the same in percent.</summary>
    public StatusTextHUD? text;

    /// <summary>How the number is written: "0" without decimals, "0.0" with one.</summary>
    public string format = "0.0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (time, max) = (combatant.Battle.ActionTime, combatant.Battle.ActionTimeMax);
        time = invertTime ? max - time : time;
        return useBar ? NumberLabels.Bar(bar, bounds, time, max) : NumberLabels.Text(text, box, bounds, time, max, format, percentFormat);
    }
}

/// <summary>What a combatant may still do in its turn.</summary>
public class ActionsPerTurnHUD : BaseData
{
    /// <summary>The bar shows the actions that are left, and in the text "%u" and "%r" change places.</summary>
    public bool invertUsedActions;
    public bool useBar;
    public ValueBar? bar;

    /// <summary>What is written, in each language: "%" is all actions of a turn, "%u" the used ones, "%r" those that are left.</summary>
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

/// <summary>How far a combatant may still move on the grid.</summary>
public class GridMoveRangeHUD : BaseData
{
    public bool useBar;
    public ValueBar? bar;

    /// <summary>What is written, in each language: "%" is the range that is left, "%m" the whole range, "%p" the same in percent.</summary>
    public StatusTextHUD? text;
    public string format = "0";
    public string percentFormat = "0.0";

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        var (range, max) = (combatant.Battle.GridMoveRange, combatant.Battle.GridMoveRangeMax);
        return useBar ? NumberLabels.Bar(bar, bounds, range, max) : NumberLabels.Text(text, box, bounds, range, max, format, percentFormat);
    }
}

/// <summary>The previewed chance to hit, or to hit critically.</summary>
public class ChanceHUD : BaseData
{
    public bool useBar;

    /// <summary>What always happens has a full bar; otherwise none.</summary>
    public bool showNoChanceBar;
    public ValueBar? bar;
    public ChanceDisplay? text;
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();

    /// <param name="hasChance">False for what always happens.</param>
    /// <returns>None when nothing is shown.</returns>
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
