using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Which status values are listed: a single one, all, those of a status type that the project
/// defines, or those of a kind such as experience.
/// </summary>
public enum StatusValueListType { No = 0, All = 1, StatusType = 2, StatusValueType = 3 }

/// <summary>Shows status values as texts or bars.</summary>
public class StatusValueHUD : BaseData
{
    /// <summary>Whether each status value has a tooltip that explains it.</summary>
    public bool enableTooltip;

    /// <summary>Which value to show: the current or the previewed one. Some options show the value only during a preview.</summary>
    public HUDStatusOrigin origin;

    /// <summary>Whether the current and the new value alternate while a change is previewed, for example the effect of an item.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();

    /// <summary>Which status values are shown: a single one, all, or those of a type.</summary>
    public StatusValueListType listValues = StatusValueListType.StatusValueType;

    /// <summary>The status value to show; used only if <see cref="listValues"/> is "No".</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>The status type whose values are shown; used only if <see cref="listValues"/> is "StatusType".</summary>
    [TarvEditorInfo(TarvDataType.StatusType)] public int listTypeID;
    public StatusValueType listType = StatusValueType.Consumable;

    /// <summary>The offset from each value to the next.</summary>
    public Vector2 off = new(0, 30);
    public bool useBar;

    /// <summary>
    /// Whether the bar shows only a part of the value's range, from <see cref="barLimitMin"/> to <see cref="barLimitMax"/>.
    /// </summary>
    public bool limitBarDisplay;
    public float barLimitMin;
    public float barLimitMax = 100;

    /// <summary>Whether <see cref="barLimitMin"/> and <see cref="barLimitMax"/> are percentages or amounts.</summary>
    public ValueSetter limitIn;

    /// <summary>Whether this HUD element has its own bar, instead of the one in the status value's settings.</summary>
    public bool overrideBar;
    public ValueBar? bar;

    /// <summary>
    /// Whether a text can be shown instead of the value while a preview doesn't change this value. The text comes
    /// from the settings of the status value or of the menus.
    /// </summary>
    public bool previewUseNoChangeValueText = true;

    /// <summary>
    /// Whether a text can be shown instead of the number for "%c" while the previewed change is 0. The text comes
    /// from the settings of the status value or of the menus.
    /// </summary>
    public bool previewUseNoChangeChangeText = true;
    public bool previewOwnMinMaxCurrentText;

    /// <summary>
    /// The text that replaces "%" in the preview of a random change, in each language. "%min" and "%max" are the lowest and the highest
    /// possible value. Used only if <see cref="previewOwnMinMaxCurrentText"/> is true.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewMinMaxCurrentText = [];
    public bool previewOwnMinMaxChangeText;

    /// <summary>
    /// The text that replaces "%c" in the preview of a random change, in each language. "%min" and "%max" are the smallest and the greatest
    /// possible change. Used only if <see cref="previewOwnMinMaxChangeText"/> is true.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] previewMinMaxChangeText = [];

    /// <summary>
    /// The text, in each language. "%n", "%d" and "%i" are the value's name, description and icon. "%" is the current or
    /// previewed amount, "%m" the maximum, "%m2" the minimum, "%r" the distance to the maximum, "%r2" the distance to the
    /// minimum, "%b" the amount without bonuses, "%p" the percentage and "%c" the previewed change.
    /// </summary>
    public StatusTextHUD? text;

    /// <summary>The number format of the percentage: "0" for no decimals, "0.0" for one.</summary>
    public string percentFormat = "0.0";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("list", out bool list))
            listValues = !list ? StatusValueListType.No
                : data.Get("listAll", false) ? StatusValueListType.All
                : StatusValueListType.StatusValueType;
    }

    /// <param name="isBestiary">Whether to hide the values that the bestiary doesn't contain yet.</param>
    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, bool isBestiary, Rect bounds)
    {
        List<BaseLabel> labels = [];
        var isKnown = !isBestiary || combatant.Bestiary is not { Status.StatusValues: false };
        if (listValues == StatusValueListType.No)
            Add(labels, combatant, statusID, isKnown, box, bounds);
        // A status value that shows nothing at the moment leaves a gap, so that the values below it don't move.
        for (int i = 0, place = 0; listValues != StatusValueListType.No && i < Tarv.StatusValues.Count; i++)
            if (IsListed(Tarv.StatusValues.Get(i)))
                Add(labels, combatant, i, isKnown, box, new(off * place++, bounds.Size));
        return labels;
    }

    private bool IsListed(StatusValueSetting value) => !value.hidden && listValues switch
    {
        StatusValueListType.StatusType => value.statusTypeID == listTypeID,
        StatusValueListType.StatusValueType => value.type == listType,
        _ => true,
    };

    private void Add(List<BaseLabel> labels, Combatant combatant, int id, bool isKnown, GUIBox box, Rect bounds)
    {
        var value = combatant.Status[id];
        if (Choose(value, combatant.Status.Preview != null) is not { } shown)
            return;
        List<BaseLabel> made = [];
        if (!useBar)
            made = (text ?? new()).Lay(isKnown ? Write(value, shown) : WriteUnknown(value, shown), box, bounds, !isKnown ? null : shown.Direction switch
            {
                > 0 => previewPositiveFormat,
                < 0 => previewNegativeFormat,
                _ => null,
            });
        else if (isKnown || !Tarv.GameSettings.bestiary.noStatusValueBars)
            AddBar(made, value, shown, bounds);
        if (enableTooltip && made.Count > 0)
            labels.Add(new TooltipLabel(value.Setting, made));
        else
            labels.AddRange(made);
    }

    /// <param name="Most">The highest possible value. While a random change is previewed, it is higher than
    /// <paramref name="Least"/>; otherwise both are the same.</param>
    /// <param name="Direction">Above 0 while a preview raises the value, below 0 while a preview lowers it.</param>
    private readonly record struct Shown(int Least, int Most, int Max, bool IsPreview, int Direction)
    {
        public bool IsUnchanged => IsPreview && Direction == 0;
    }

    /// <summary>Returns the numbers that the element shows for a status value, or null if it shows none at the moment.</summary>
    private Shown? Choose(StatusValue value, bool hasPreview)
    {
        var isHiddenPhase = usePreviewBlink && !Tarv.GUI.PreviewBlinkVisible;
        if (isHiddenPhase || origin == HUDStatusOrigin.Current || origin == HUDStatusOrigin.Preview && !hasPreview)
            return new(value.GetDisplayValue(), value.GetDisplayValue(), value.GetMaxValue(), IsPreview: false, 0);
        if (!hasPreview)
            return null;
        var (least, most, now) = (value.GetPreviewValue(true), value.GetPreviewValueMax(true), value.GetValue());
        var isUnchanged = least == most && least == now;
        if (origin == HUDStatusOrigin.PreviewHideNoChange && isUnchanged || origin == HUDStatusOrigin.PreviewHideChange && !isUnchanged)
            return null;
        return new(least, most, value.GetPreviewMaxValue(), true, Math.Sign(least - now));
    }

    private void AddBar(List<BaseLabel> labels, StatusValue value, Shown shown, Rect bounds)
    {
        var (min, max) = (value.GetMinValue(), shown.Max);
        if (limitBarDisplay && limitIn == ValueSetter.Value)
        {
            min = (int)barLimitMin;
            max = Math.Min(max, (int)barLimitMax);
        }
        else if (limitBarDisplay)
        {
            var range = max - min;
            max = (int)(min + barLimitMax * range / 100);
            min = (int)(min + barLimitMin * range / 100);
        }
        OwnOrDefault.Of(overrideBar, bar, value.Setting.bar).Create(
            labels, bounds, shown.IsPreview ? value.GetDisplayValue() : value.RealValue, shown.Least, shown.Most, min, max, shown.IsPreview);
    }

    #region The text

    private string Name(StatusValue value) => (text?.text).Spoken().FillContent(value.Setting).FillContent(value.Setting.GetTypeContent(), "t");

    private string Write(StatusValue value, Shown shown)
    {
        var min = value.GetMinValue();
        return Name(value).Fill(
            ("%m2", $"{min}"), ("%m", $"{shown.Max}"), ("%b", $"{value.GetBaseValue()}"), ("%c", GetChangeText(value, shown)),
            ("%r2", $"{value.GetValue() - min}"), ("%r", $"{shown.Max - value.GetValue()}"), ("%p", Percent(value, shown)),
            ("%", GetCurrentValueText(value, shown)));
    }

    private string WriteUnknown(StatusValue value, Shown shown)
    {
        var unknown = Tarv.GameSettings.bestiary.statusValueText.Spoken();
        return Name(value).Fill(("%m2", unknown), ("%m", unknown), ("%b", unknown), ("%c", unknown), ("%r2", unknown), ("%r", unknown),
            ("%p", Percent(value, shown)), ("%", unknown));
    }

    /// <summary>Returns the position of the value within its range, in percent.</summary>
    private string Percent(StatusValue value, Shown shown)
    {
        var min = value.GetMinValue();
        return TextHelper.Format(shown.Max == min ? 0 : (shown.Least - min) * 100f / (shown.Max - min), percentFormat);
    }

    private string GetCurrentValueText(StatusValue value, Shown shown)
    {
        var (setting, general) = (value.Setting, Tarv.MenuSettings.preview);
        var unchanged = setting.previewOwnNoChangeValueText
            ? setting.previewUseNoChangeValueText ? setting.previewNoChangeValueText : null
            : general.svUseNoChangeValueText ? general.svNoChangeValueText : null;
        return Write(shown.Least, shown.Most, previewOwnMinMaxCurrentText ? previewMinMaxCurrentText : general.minMaxRangeText,
            previewUseNoChangeValueText && shown.IsUnchanged ? unchanged : null);
    }

    private string GetChangeText(StatusValue value, Shown shown)
    {
        var (setting, general) = (value.Setting, Tarv.MenuSettings.preview);
        var unchanged = setting.previewOwnNoChangeChangeText
            ? setting.previewUseNoChangeChangeText ? setting.previewNoChangeChangeText : null
            : general.svUseNoChangeChangeText ? general.svNoChangeChangeText : null;
        var (less, more) = shown.IsPreview ? (shown.Least - value.GetValue(), shown.Most - value.GetValue()) : (0, 0);
        // The smaller change comes first, for losses too: "−5 to −10". All texts about changes do this.
        if (Math.Abs(more) < Math.Abs(less))
            (less, more) = (more, less);
        return Write(less, more, previewOwnMinMaxChangeText ? previewMinMaxChangeText : general.minMaxRangeText,
            previewUseNoChangeChangeText && shown.IsUnchanged ? unchanged : null);
    }

    /// <param name="unchanged">The text for an unchanged value; null for the plain number.</param>
    private static string Write(int from, int to, string[] range, string[]? unchanged) =>
        from != to ? range.Spoken().Fill(("%min", $"{from}"), ("%max", $"{to}"))
        : unchanged != null ? unchanged.Spoken().Fill(("%", $"{from}")) : $"{from}";

    #endregion
}
