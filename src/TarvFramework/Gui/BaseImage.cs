using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A picture or an area of one colour.</summary>
public class BaseImage : BaseData
{
    /// <summary>Shows a picture, <see cref="image"/>; otherwise an area of <see cref="color"/>.</summary>
    public bool useImage;
    public Texture? image;
    [TarvEditorInfo(TarvDataType.Color)] public int color;

    /// <summary>A mask cuts the picture, as to a round one: the menu settings' material, or <see cref="maskMaterial"/>.</summary>
    public bool useAlphaMask;
    public bool useMaterial;
    public Material? maskMaterial;

    /// <summary>Whether the picture is stretched, cut off or made smaller where it has another shape than its place.</summary>
    public PictureFit scaleMode;
    public bool alphaBlend = true;

    /// <summary>The picture's width divided by its height; 0 means as it is.</summary>
    public float imageAspect;

    private ImageLabel? shown;
    private Material? mask;

    /// <summary>Draws it in the immediate GUI.</summary>
    public void Show(Rect bounds)
    {
        if (shown == null)
            shown = Create(bounds);
        else
            shown.bounds = bounds;
        shown?.Show(MultiContent.LabelStyle);
    }

    /// <summary>None without a picture.</summary>
    public ImageLabel? Create(Rect bounds)
    {
        if (useImage && !image.IsAlive())
            return null;
        return useImage
            ? new(image, bounds) { ScaleMode = scaleMode, AlphaBlend = alphaBlend, ImageAspect = imageAspect, Material = Mask }
            : new(Tarv.Colors.Get(color).GetTexture(), bounds) { Material = Mask };
    }

    /// <summary>A copy, made once.</summary>
    private Material? Mask => !useAlphaMask ? null : mask = mask.Alive() ?? CopyMask(useMaterial ? maskMaterial : null);

    /// <param name="own">None for the menus' default one.</param>
    internal static Material? CopyMask(Material? own) => (own.Alive() ?? Tarv.MenuSettings.defaultMaskMaterial.Alive()) is { } original ? new(original) : null;
}

/// <summary>A picture in a box of its own behind a menu.</summary>
public class BackgroundImage : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int boxID;
    public BaseImage image = new();

    /// <summary>The opened box, which the caller closes.</summary>
    public GUIBox Init()
    {
        var box = Tarv.GUIBoxes.Create(boxID);
        (box.inPause, box.controlable) = (true, false);
        box.Content = new ImageContent(image);
        box.InitIn();
        return box;
    }
}

/// <summary>The tints of a box without focus.</summary>
public class InactiveColor : BaseData
{
    /// <summary>Boxes and buttons change their colour; only in the immediate GUI.</summary>
    public bool setBC;
    public Color bColor = new(0.5f, 0.5f, 0.5f, 1);

    /// <summary>Texts and icons change their colour; only in the immediate GUI.</summary>
    public bool setCC;
    public Color cColor = new(0.5f, 0.5f, 0.5f, 1);

    /// <summary>Everything changes its colour; only on the canvas.</summary>
    public bool setColor;
    public Color color = new(0.5f, 0.5f, 0.5f, 1);

    public void SetColors()
    {
        if (setBC)
            Gui.BackgroundColor = bColor;
        if (setCC)
            Gui.ContentColor = cColor;
    }
}

/// <summary>Within the box the portrait stands behind its text, and is cut off at the border.</summary>
public enum PortraitBoxPosition { Behind = 0, Within = 1, InFront = 2 }

/// <summary>Which side of the portrait gives way, so that it keeps its shape where the GUI is stretched.</summary>
public enum PortraitScaleType { None = 0, Horizontal = 1, Vertical = 2 }

/// <summary>Where a portrait stands, and how large.</summary>
public class PortraitPosition : BaseData
{
    public Vector2 position;

    /// <summary>Which point of the portrait lies at its position: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor anchor;

    /// <summary>Whether the portrait lies behind the GUI box, before it or within it, where the box's border cuts it off.</summary>
    public PortraitBoxPosition boxPosition;

    /// <summary>The position counts from the GUI box, not from the screen; within the box it always does.</summary>
    public bool isRelative;

    /// <summary>From which point of the GUI box the position counts: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor relativeTo;

    /// <summary>Whether the portrait keeps its shape on a screen on which the GUI is stretched.</summary>
    public PortraitScaleType scaleType;

    /// <summary>The picture is as large as is said here; otherwise it has its own size.</summary>
    public bool setSize;

    /// <summary>The picture's width and height in pixels; only with <see cref="setSize"/>.</summary>
    public Vector2 imageSize = new(100, 100);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("verticalScale", out bool vertical))
            scaleType = vertical ? PortraitScaleType.Vertical : PortraitScaleType.Horizontal;
    }

    /// <summary>Draws a portrait in the immediate GUI.</summary>
    public void Show(IPortrait portrait, Rect boxBounds)
    {
        if (!portrait.Image.IsAlive())
            return;
        var area = GetBounds(portrait.Image, boxBounds);
        if (portrait.UseAlphaMask)
            Gui.DrawTexture(area, portrait.Image, new Rect(0, 0, 1, 1), portrait.GetMaterial());
        else
            Gui.DrawTexture(area, portrait.Image);
    }

    internal Rect GetBounds(Texture picture, Rect boxBounds)
    {
        var area = new Rect(position, setSize ? imageSize : new(picture.Width, picture.Height));
        var stretch = TarvCore.Instance.RealScale;
        if (scaleType == PortraitScaleType.Horizontal)
            area.Width *= stretch.Y / stretch.X;
        else if (scaleType == PortraitScaleType.Vertical)
            area.Height *= stretch.X / stretch.Y;
        if (boxPosition == PortraitBoxPosition.Within)
            area.Position += GUIHelper.GetRectAnchor(boxBounds, relativeTo) - boxBounds.Position;
        else if (isRelative)
            area.Position += GUIHelper.GetRectAnchor(boxBounds, relativeTo);
        GUIHelper.GetRectAnchor(ref area, -area.Width, -area.Height, anchor);
        return area;
    }

    /// <summary>The same on the canvas, below the box's object.</summary>
    public CanvasImage? CreateObject(IPortrait portrait, Rect boxBounds, WorldObject parent)
    {
        if (!portrait.Image.IsAlive())
            return null;
        var area = GetBounds(portrait.Image, boxBounds);
        if (boxPosition != PortraitBoxPosition.Within)
            area.Position -= boxBounds.Position;
        return UIHelper.CreateImage(portrait.Image, portrait.UseAlphaMask ? portrait.GetMaterial() : null, area, parent);
    }
}
