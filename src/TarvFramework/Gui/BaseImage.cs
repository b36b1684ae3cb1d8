using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A picture or an area of one colour.</summary>
public class BaseImage : BaseData
{
    /// <summary>Shows <see cref="image"/>; else <see cref="color"/>.</summary>
    public bool useImage;
    public Texture? image;
    [TarvEditorInfo(TarvDataType.Color)] public int color;

    /// <summary>A material hides parts of the picture: the menus' default one, or <see cref="maskMaterial"/>.</summary>
    public bool useAlphaMask;
    public bool useMaterial;
    public Material? maskMaterial;

    /// <summary>What happens to a picture of another shape than its place.</summary>
    public PictureFit scaleMode;
    public bool alphaBlend = true;

    /// <summary>Width by height; 0 takes the picture's own.</summary>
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
    /// <summary>In the immediate GUI: boxes and buttons.</summary>
    public bool setBC;
    public Color bColor = new(0.5f, 0.5f, 0.5f, 1);

    /// <summary>In the immediate GUI: texts and icons.</summary>
    public bool setCC;
    public Color cColor = new(0.5f, 0.5f, 0.5f, 1);

    /// <summary>On the canvas.</summary>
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

    /// <summary>The point of the portrait that lies at the position.</summary>
    public TextAnchor anchor;

    /// <summary>Within the box the portrait is cut off at its border.</summary>
    public PortraitBoxPosition boxPosition;

    /// <summary>The position counts from a point of the box; within the box it always does.</summary>
    public bool isRelative;

    /// <summary>The point of the box that the position counts from.</summary>
    public TextAnchor relativeTo;

    /// <summary>Keeps the portrait's shape where the GUI is stretched.</summary>
    public PortraitScaleType scaleType;

    /// <summary>Else the picture has its own size.</summary>
    public bool setSize;

    /// <summary>Only with <see cref="setSize"/>.</summary>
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
