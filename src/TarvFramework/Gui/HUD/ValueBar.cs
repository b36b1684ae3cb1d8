using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum HUDBarFilling { LeftToRight = 0, RightToLeft = 1, TopToBottom = 2, BottomToTop = 3 }

/// <summary>A bar for a value between two bounds: a progress bar, a health bar.</summary>
public class ValueBar : BaseData
{
    public HUDBarFilling filling;
    public bool hideEmpty;

    // Which colours change smoothly from step to step.

    public bool interpolateColors;
    public bool interpolateEmptyColors;
    public bool interpolatePositiveColors;
    public bool interpolatePositiveRangeColors;
    public bool interpolateNegativeColors;
    public bool interpolateNegativeRangeColors;

    /// <summary>A row of icons instead of a bar, as ten hearts.</summary>
    public bool useIcons;
    public Vector2 icSize = new(30, 30);

    /// <summary>The gap between two.</summary>
    public float icOff;

    /// <summary>What one icon stands for, in the unit of <see cref="iconSetter"/>.</summary>
    public float iconValue = 1;
    public bool iconFromZero;
    public ValueSetter iconSetter = ValueSetter.Value;

    /// <summary>Each icon has the step of its own filling, not of the whole bar.</summary>
    public bool imagesPerIcon;

    /// <summary>From the fullest to the emptiest; at least one.</summary>
    public ValueBarImage[] image = [new()];

    /// <summary>Adds the bar's labels.</summary>
    public void Create(List<BaseLabel> labels, Rect bounds, float realValue, float displayedValue, float minValue, float maxValue) =>
        Create(labels, bounds, realValue, displayedValue, displayedValue, minValue, maxValue, false);

    /// <param name="displayedValue">Where the bar is on its way to the real value, or what a preview shows, up to displayedValueMax.</param>
    public void Create(
        List<BaseLabel> labels, Rect bounds, float realValue, float displayedValue, float displayedValueMax, float minValue,
        float maxValue, bool isPreview) => throw new NotImplementedException();
}

/// <summary>The looks of a bar up to some filling.</summary>
public class ValueBarImage : BaseData
{
    /// <summary>Used while the bar is filled up to this percentage.</summary>
    public float percent = 100;
    public BarImage image = new();
    public bool useEmpty;
    public BarImage? emptyImage;

    // What a preview or a value on its way adds and takes, and the part of it that isn't certain.

    public bool usePositiveChanges;
    public BarImage? positiveChangesImage;
    public bool usePositiveRange;
    public BarImage? positiveRangeImage;
    public bool useNegativeChanges;
    public BarImage? negativeChangesImage;
    public bool useNegativeRange;
    public BarImage? negativeRangeImage;
}

/// <summary>How one part of a bar is drawn.</summary>
public class BarImage : BaseData
{
    /// <summary>A picture, not a colour.</summary>
    public bool useImage;
    public Texture? image;
    [TarvEditorInfo(TarvDataType.Color)] public int color;
    public bool useAlphaMask;

    /// <summary>Overrules the menu settings' mask.</summary>
    public bool useMaterial;
    public Material? maskMaterial;
    public PictureFit scaleMode;

    /// <summary>Shows a part of the picture instead of squeezing it.</summary>
    public bool cropImage;
    public bool alphaBlend = true;

    /// <summary>Width by height; 0 takes the picture's own.</summary>
    public float imageAspect;
}
