using System.Numerics;
using Halden;

namespace TarvFramework;

public class ValueBar : BaseData
{
    public HUDBarFilling filling;
    public bool hideEmpty;
    public bool interpolateColors;
    public bool interpolateEmptyColors;
    public bool interpolatePositiveColors;
    public bool interpolatePositiveRangeColors;
    public bool interpolateNegativeColors;
    public bool interpolateNegativeRangeColors;
    public bool useIcons;
    public Vector2 icSize = new(30, 30);
    public float icOff;

    /// <summary>Percent.</summary>
    public float iconValue = 1;
    public bool iconFromZero;
    public ValueSetter iconSetter = ValueSetter.Value;
    public bool imagesPerIcon;
    public ValueBarImage[] image = [new()];
}

public class ValueBarImage : BaseData
{
    /// <summary>Percent.</summary>
    public float percent = 100;
    public BarImage image = new();
    public bool useEmpty;
    public BarImage? emptyImage;
    public bool usePositiveChanges;
    public BarImage? positiveChangesImage;
    public bool usePositiveRange;
    public BarImage? positiveRangeImage;
    public bool useNegativeChanges;
    public BarImage? negativeChangesImage;
    public bool useNegativeRange;
    public BarImage? negativeRangeImage;
}

public class BarImage : BaseData
{
    public bool useImage;
    public Texture? image;
    public int color;
    public bool useAlphaMask;
    public bool useMaterial;
    public Material? maskMaterial;
    public PictureFit scaleMode;
    public bool cropImage;
    public bool alphaBlend = true;
    public float imageAspect;
}

public enum HUDBarFilling { LeftToRight = 0, RightToLeft = 1, TopToBottom = 2, BottomToTop = 3 }
