using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum HUDBarFilling { LeftToRight = 0, RightToLeft = 1, TopToBottom = 2, BottomToTop = 3 }

/// <summary>A bar for a value between two limits, for example a progress bar or a health bar.</summary>
public class ValueBar : BaseData
{
    public HUDBarFilling filling;

    /// <summary>Whether to draw nothing while the value is at its minimum.</summary>
    public bool hideEmpty;

    /// <summary>
    /// Whether the colour of the filled part changes gradually with the fill level, instead of
    /// suddenly at each entry of <see cref="image"/>.
    /// </summary>
    public bool interpolateColors;

    /// <summary>
    /// Whether the colour of the empty part changes gradually with the fill level, instead of
    /// suddenly at each entry of <see cref="image"/>.
    /// </summary>
    public bool interpolateEmptyColors;

    /// <summary>
    /// Whether the colour of the part that the bar is gaining changes gradually with the fill level, instead
    /// of suddenly at each entry of <see cref="image"/>.
    /// </summary>
    public bool interpolatePositiveColors;

    /// <summary>
    /// For the preview of a random gain, such as 10 to 20: whether the colour of the part from 10 to 20 changes gradually with the fill
    /// level, instead of suddenly at each entry of <see cref="image"/>.
    /// </summary>
    public bool interpolatePositiveRangeColors;

    /// <summary>
    /// Whether the colour of the part that the bar is losing changes gradually with the fill level, instead
    /// of suddenly at each entry of <see cref="image"/>.
    /// </summary>
    public bool interpolateNegativeColors;

    /// <summary>
    /// Whether the colour of the uncertain part of a previewed loss changes gradually with the fill level. Otherwise it changes suddenly,
    /// at each entry of <see cref="image"/>. If the loss can be 10 to 20 points, for example, the part from 10 to 20 is uncertain.
    /// </summary>
    public bool interpolateNegativeRangeColors;

    /// <summary>Whether to draw a row of icons instead of a bar, for example ten hearts.</summary>
    public bool useIcons;

    /// <summary>The width and height of an icon, in pixels of the GUI's layout.</summary>
    public Vector2 icSize = new(30, 30);

    /// <summary>The free space between two icons, in pixels of the GUI's layout.</summary>
    public float icOff;

    /// <summary>
    /// How much one icon stands for: an amount of the displayed value or, if <see cref="iconSetter"/>
    /// is "Percent", a percentage of the full bar.
    /// </summary>
    public float iconValue = 1;

    /// <summary>Whether the icons begin at the value 0. Otherwise the first icon begins at the lowest possible value.</summary>
    public bool iconFromZero;
    public ValueSetter iconSetter = ValueSetter.Value;

    /// <summary>Whether each icon's picture depends on how full that icon is, instead of how full the whole bar is.</summary>
    public bool imagesPerIcon;

    /// <summary>How the bar looks at different values, from the fullest to the emptiest. There must be at least one look.</summary>
    public ValueBarImage[] image = [new()];

    /// <summary>Adds the labels that make up the bar, such as its filled and its empty part, to <paramref name="labels"/>.</summary>
    public void Create(List<BaseLabel> labels, Rect bounds, float realValue, float displayedValue, float minValue, float maxValue) =>
        Create(labels, bounds, realValue, displayedValue, displayedValue, minValue, maxValue, false);

    /// <param name="displayedValue">The value that the bar currently shows. During a preview, this is the lowest previewed value.</param>
    public void Create(
        List<BaseLabel> labels, Rect bounds, float realValue, float displayedValue, float displayedValueMax, float minValue,
        float maxValue, bool isPreview)
    {
        var min = useIcons && iconFromZero ? 0 : minValue;
        if (hideEmpty && realValue <= min)
            return;
        var values = new Values(realValue, displayedValue, displayedValueMax, isPreview);
        if (isPreview)
            values = values.Ordered;
        if (useIcons)
            AddIcons(labels, bounds, values, min, maxValue);
        else
            AddBar(labels, bounds, values, values.Scaled(min, maxValue - min).Clamped);
    }

    /// <summary>
    /// Adds the labels of a bar without icons. <paramref name="shares"/> are the positions of the values on the bar, from 0 to 1. All
    /// values beyond the end of the bar have the position 1, so only <paramref name="values"/> show whether such a value rises or falls.
    /// </summary>
    private void AddBar(List<BaseLabel> labels, Rect bounds, Values values, Values shares)
    {
        var look = LookAt(shares);
        var isRange = values.Displayed != values.Most;
        if (values.Real > values.Displayed && look.Increase.Exists)
        {
            Add(look.Empty, shares.Displayed, 1);
            Add(look.Bar, 0, shares.Displayed);
            var end = isRange && look.UncertainIncrease.Exists ? shares.Most : shares.Real;
            Add(look.Increase, shares.Displayed, end);
            if (isRange)
                Add(look.UncertainIncrease, end, shares.Real);
        }
        else if (values.Real < values.Displayed && look.Decrease.Exists)
        {
            Add(look.Empty, shares.Displayed, 1);
            Add(look.Bar, 0, shares.Real);
            var start = isRange && look.UncertainDecrease.Exists ? shares.Displayed : shares.Real;
            if (isRange)
                Add(look.UncertainDecrease, shares.Real, start);
            Add(look.Decrease, start, shares.Most);
        }
        else
        {
            var end = values.IsPreview ? shares.Real : shares.Displayed;
            Add(look.Empty, end, 1);
            Add(look.Bar, 0, end);
        }

        // Skips parts with a negative length. They occur if a random change can be either a gain or a loss.
        void Add(Part part, float from, float to)
        {
            if (from <= to && part.Create(Stretch(bounds, from, to), Crop(from, to)) is { } label)
                labels.Add(label);
        }
    }

    private Rect Stretch(Rect area, float from, float to) => filling switch
    {
        HUDBarFilling.LeftToRight => new(area.X + from * area.Width, area.Y, (to - from) * area.Width, area.Height),
        HUDBarFilling.RightToLeft => new(area.X + (1 - to) * area.Width, area.Y, (to - from) * area.Width, area.Height),
        HUDBarFilling.TopToBottom => new(area.X, area.Y + from * area.Height, area.Width, (to - from) * area.Height),
        HUDBarFilling.BottomToTop => new(area.X, area.Y + (1 - to) * area.Height, area.Width, (to - from) * area.Height),
        _ => area,
    };

    /// <summary>
    /// Returns the part of a picture that covers the bar between two fill levels. All values are from 0 to 1, and Y points up.
    /// </summary>
    private Rect Crop(float from, float to) => filling switch
    {
        HUDBarFilling.LeftToRight => new(from, 0, to - from, 1),
        HUDBarFilling.RightToLeft => new(1 - to, 0, to - from, 1),
        HUDBarFilling.TopToBottom => new(0, 1 - to, 1, to - from),
        HUDBarFilling.BottomToTop => new(0, from, 1, to - from),
        _ => new(0, 0, 1, 1),
    };

    #region Icons

    private void AddIcons(List<BaseLabel> labels, Rect bounds, Values values, float min, float max)
    {
        var unit = MathF.Max(1, iconSetter == ValueSetter.Percent ? (max - min) / 100 * iconValue : iconValue);
        var (count, filled, whole) = ((max - min) / unit, values.Scaled(min, unit), LookAt(values.Scaled(min, max - min).Clamped));
        var isReversed = filling is HUDBarFilling.RightToLeft or HUDBarFilling.BottomToTop;
        var isRow = filling is HUDBarFilling.LeftToRight or HUDBarFilling.RightToLeft;
        if (!isRow && filling is not (HUDBarFilling.TopToBottom or HUDBarFilling.BottomToTop))
            return;
        var step = isRow ? new Vector2(icSize.X + icOff, 0) : new(0, icSize.Y + icOff);
        // The last icon can stand for a smaller amount than the others. A reversed bar leaves it out, because it would come first.
        var icons = (int)(isReversed ? count : MathF.Ceiling(count));
        for (var place = 0; place < icons; place++)
        {
            var icon = isReversed ? icons - 1 - place : place;
            var look = imagesPerIcon ? LookAt(filled.Scaled(icon, 1).Clamped) : whole;
            if (PartOf(icon, look, filled).Create(new(bounds.Position + step * place, icSize), null) is { } label)
                labels.Add(label);
        }
    }

    /// <param name="filled">The values, measured in icons: 2.5 fills two and a half icons.</param>
    private static Part PartOf(int icon, Look look, Values filled)
    {
        var isRange = filled.Displayed != filled.Most;
        if (filled.Real > filled.Displayed && look.Increase.Exists)
            return icon < filled.Displayed ? look.Bar
                : icon < filled.Most ? look.Increase
                : icon >= filled.Real ? look.Empty
                : isRange && look.UncertainIncrease.Exists ? look.UncertainIncrease : look.Increase;
        if (filled.Real < filled.Displayed && look.Decrease.Exists)
            return icon < filled.Real ? look.Bar
                : icon < filled.Displayed && isRange && look.UncertainDecrease.Exists ? look.UncertainDecrease
                : icon < filled.Most ? look.Decrease : look.Empty;
        return icon < (filled.IsPreview ? filled.Real : filled.Displayed) ? look.Bar : look.Empty;
    }

    #endregion

    /// <summary>
    /// Corrects the percentages in <see cref="image"/>: the first becomes 100, and none stays higher than the one before it.
    /// </summary>
    public void CheckImages()
    {
        for (var i = 0; i < image.Length; i++)
            image[i].percent = i == 0 ? 100 : MathF.Min(image[i].percent, image[i - 1].percent);
    }

    /// <summary>
    /// Returns the look that <see cref="image"/> defines for a fill level. This is the displayed fill
    /// level of the whole bar, or of a single icon.
    /// </summary>
    private Look LookAt(Values shares)
    {
        var index = Math.Max(0, Array.FindLastIndex(image, step => step.percent >= shares.Displayed * 100));
        return new(this, image[index], index + 1 < image.Length ? image[index + 1] : null, shares);
    }

    /// <param name="Real">The actual value. But in the result of <see cref="Ordered"/>, this is the
    /// value at the end of the previewed change.</param>
    /// <param name="Displayed">The value that the bar shows at the moment, which may still be moving towards the real one.
    /// During a preview, the lowest previewed value.</param>
    /// <param name="Most">The highest value that a previewed change could lead to. If the change isn't random,
    /// the same as <paramref name="Displayed"/>.</param>
    private readonly record struct Values(float Real, float Displayed, float Most, bool IsPreview)
    {
        /// <summary>
        /// The values of a preview, rearranged so that the bar can draw them like a normal change. <see cref="Real"/> is then the value
        /// at the end of the previewed change, not the actual value.
        /// </summary>
        public Values Ordered =>
            Displayed == Most ? this with { Real = Displayed, Displayed = Real, Most = Real }
            : Real > Displayed ? this with { Real = Displayed, Displayed = Most, Most = Real }
            : Real < Displayed ? this with { Real = Most, Displayed = Real, Most = Displayed }
            : this;

        public Values Scaled(float start, float unit) => unit == 0
            ? this with { Real = Real > start ? 1 : 0, Displayed = 0, Most = 0 }
            : this with { Real = (Real - start) / unit, Displayed = (Displayed - start) / unit, Most = (Most - start) / unit };

        public Values Clamped => this with { Real = Math.Clamp(Real, 0, 1), Displayed = Math.Clamp(Displayed, 0, 1), Most = Math.Clamp(Most, 0, 1) };
    }

    /// <summary>
    /// The pictures and colours of all parts of the bar. They come from one entry of <see cref="image"/>,
    /// and can be blended with those of the next entry.
    /// </summary>
    private readonly struct Look(ValueBar bar, ValueBarImage step, ValueBarImage? next, Values shares)
    {
        public Part Bar => Make(step.image, bar.interpolateColors, next?.image, shares.Displayed);
        public Part Empty => Make(step.Empty, bar.interpolateEmptyColors, next?.Empty, shares.Displayed);
        public Part Increase => Make(step.Increase, bar.interpolatePositiveColors, next?.Increase, shares.Displayed);
        public Part UncertainIncrease => Make(step.UncertainIncrease, bar.interpolatePositiveRangeColors, next?.UncertainIncrease, shares.Most);
        public Part Decrease => Make(step.Decrease, bar.interpolateNegativeColors, next?.Decrease, shares.Displayed);
        public Part UncertainDecrease => Make(step.UncertainDecrease, bar.interpolateNegativeRangeColors, next?.UncertainDecrease, shares.Most);

        private Part Make(BarImage? image, bool slides, BarImage? towards, float share) =>
            slides && towards is { useImage: false } && step.percent > next!.percent
                ? new(image, towards, (share * 100 - next.percent) / (step.percent - next.percent)) : new(image, null, 1);
    }

    /// <param name="Own">The share of the part's own colour in a blend, from 0 to 1. The rest is the
    /// colour of <paramref name="Towards"/>.</param>
    private readonly record struct Part(BarImage? Image, BarImage? Towards, float Own)
    {
        public bool Exists => Image != null;

        public ImageLabel? Create(Rect area, Rect? crop) => Image?.Create(area, crop, Towards, Own);
    }
}

/// <summary>The look of a bar while its fill level is at most <see cref="percent"/>.</summary>
public class ValueBarImage : BaseData
{
    /// <summary>The highest fill level at which the bar looks like this, in percent.</summary>
    public float percent = 100;
    public BarImage image = new();
    public bool useEmpty;
    public BarImage? emptyImage;

    // The following pictures show previewed changes, and changes that the bar hasn't caught up with yet. If a previewed change is random,
    // such as 10 to 20, the "Range" pictures show the part from 10 to 20.

    /// <summary>
    /// Whether there is a separate picture for the part of the bar that is being gained: in a
    /// preview, or for a moment after the value has risen.
    /// </summary>
    public bool usePositiveChanges;
    public BarImage? positiveChangesImage;

    /// <summary>
    /// Whether the preview of a random gain, such as 10 to 20, has a separate picture for the part from 10 to 20.
    /// Used only if <see cref="usePositiveChanges"/> is true.
    /// </summary>
    public bool usePositiveRange;
    public BarImage? positiveRangeImage;

    /// <summary>
    /// Whether there is a separate picture for the part of the bar that is being lost: in a preview,
    /// or for a moment after the value has fallen.
    /// </summary>
    public bool useNegativeChanges;
    public BarImage? negativeChangesImage;

    /// <summary>
    /// Whether the preview of a random loss, such as 10 to 20, has a separate picture for the part from 10 to 20.
    /// Used only if <see cref="useNegativeChanges"/> is true.
    /// </summary>
    public bool useNegativeRange;
    public BarImage? negativeRangeImage;

    // The pictures of the parts; null for a part that isn't drawn.
    internal BarImage? Empty => useEmpty ? emptyImage : null;
    internal BarImage? Increase => usePositiveChanges ? positiveChangesImage : null;
    internal BarImage? UncertainIncrease => usePositiveChanges && usePositiveRange ? positiveRangeImage : null;
    internal BarImage? Decrease => useNegativeChanges ? negativeChangesImage : null;
    internal BarImage? UncertainDecrease => useNegativeChanges && useNegativeRange ? negativeRangeImage : null;
}

/// <summary>How one part of a bar is drawn, for example the filled or the empty part.</summary>
public class BarImage : BaseImage
{
    /// <summary>Whether a bar that isn't full shows only a part of the picture, instead of squeezing it.</summary>
    public bool cropImage;

    /// <summary>The number of steps in which this image's colour changes into that of another image.</summary>
    private const int Mixtures = 32;
    private Texture?[]? mixtures;

    /// <param name="crop">The part of the picture to show if <see cref="cropImage"/> is true, as fractions
    /// of its size; null for the whole picture.</param>
    /// <param name="towards">The image whose colour is mixed with this image's colour; null for none. Must be the same in
    /// every call, since the mixed colours are kept.</param>
    /// <param name="own">How much of this image's own colour the mixture contains, from 0 to 1. The rest is
    /// the colour of <paramref name="towards"/>.</param>
    internal ImageLabel? Create(Rect area, Rect? crop, BarImage? towards, float own)
    {
        if (Create(area) is not { } label)
            return null;
        if (towards != null && !useImage)
            label.Update(Mix(towards, own), area);
        if (cropImage && (useImage || useAlphaMask))
            label.TexCoords = crop;
        return label;
    }

    private Texture Mix(BarImage towards, float own)
    {
        var step = (int)MathF.Round(Math.Clamp(own, 0, 1) * Mixtures);
        if (step == Mixtures)
            return Tarv.Colors.Get(color).GetTexture();
        mixtures ??= new Texture?[Mixtures];
        var made = mixtures[step];
        if (!made.IsAlive())
            mixtures[step] = made = new ColorSetting("", Color.Lerp(Tarv.Colors.Get(towards.color).color, Tarv.Colors.Get(color).color, (float)step / Mixtures)).GetTexture();
        return made;
    }
}
