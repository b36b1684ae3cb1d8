using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A picture, or an area in a single colour.</summary>
public class BaseImage : BaseData
{
    /// <summary>Whether to show the picture <see cref="image"/>, instead of an area in <see cref="color"/>.</summary>
    public bool useImage;
    public Texture? image;
    [TarvEditorInfo(TarvDataType.Color)] public int color;

    /// <summary>
    /// Whether a mask cuts the picture to a shape, for example a circle. The mask is <see cref="maskMaterial"/> if
    /// <see cref="useMaterial"/> is set, and otherwise the default one in the menu settings.
    /// </summary>
    public bool useAlphaMask;
    public bool useMaterial;
    public Material? maskMaterial;

    /// <summary>
    /// How the picture fits an area of a different shape: it is stretched, cropped or made smaller. With a mask or on the canvas, it
    /// is always stretched.
    /// </summary>
    public PictureFit scaleMode;
    public bool alphaBlend = true;

    /// <summary>
    /// The proportions to which the picture is stretched before it is cropped or made smaller: its width divided by
    /// its height. 0 keeps the picture's own proportions.
    /// </summary>
    public float imageAspect;

    private ImageLabel? shown;
    private Material? mask;

    /// <summary>Draws the picture, or the area in a single colour, in the immediate-mode GUI.</summary>
    public void Show(Rect bounds)
    {
        if (shown == null)
            shown = Create(bounds);
        else
            shown.bounds = bounds;
        shown?.Show(MultiContent.LabelStyle);
    }

    /// <summary>
    /// Creates a label that shows the picture, or a single colour if <see cref="useImage"/> is
    /// false. Returns null if the picture is missing.
    /// </summary>
    public ImageLabel? Create(Rect bounds)
    {
        if (useImage && !image.IsAlive())
            return null;
        return useImage
            ? new(image, bounds) { ScaleMode = scaleMode, AlphaBlend = alphaBlend, ImageAspect = imageAspect, Material = Mask }
            : new(Tarv.Colors.Get(color).GetTexture(), bounds) { Material = Mask };
    }

    /// <summary>The picture's own copy of the mask, created at the first use; null without a mask.</summary>
    private Material? Mask => !useAlphaMask ? null : mask = mask.Alive() ?? CopyMask(useMaterial ? maskMaterial : null);

    /// <summary>Returns a copy of a mask, or null if there is no mask to copy.</summary>
    /// <param name="own">The mask to copy; null for the default one in the menu settings.</param>
    internal static Material? CopyMask(Material? own) => (own.Alive() ?? Tarv.MenuSettings.defaultMaskMaterial.Alive()) is { } original ? new(original) : null;
}

/// <summary>A picture that is shown behind a menu, in a separate box.</summary>
public class BackgroundImage : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int boxID;
    public BaseImage image = new();

    /// <summary>Opens a box that shows the picture. Returns the box, which the caller has to close.</summary>
    public GUIBox Init()
    {
        var box = Tarv.GUIBoxes.Create(boxID);
        (box.inPause, box.controlable) = (true, false);
        box.Content = new ImageContent(image);
        box.InitIn();
        return box;
    }
}

/// <summary>How a box is tinted while it doesn't have the focus.</summary>
public class InactiveColor : BaseData
{
    /// <summary>
    /// Whether the background and the buttons of a GUI box are tinted with <see cref="bColor"/> while the box doesn't
    /// have the focus; used only in the immediate-mode GUI.
    /// </summary>
    public bool setBC;
    public Color bColor = new(0.5f, 0.5f, 0.5f, 1);

    /// <summary>
    /// Whether the texts and icons of a GUI box are tinted with <see cref="cColor"/> while the box doesn't have
    /// the focus; used only in the immediate-mode GUI.
    /// </summary>
    public bool setCC;
    public Color cColor = new(0.5f, 0.5f, 0.5f, 1);

    /// <summary>
    /// Whether a whole GUI box is tinted with <see cref="color"/> while it doesn't have the focus; used only on the canvas.
    /// </summary>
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

/// <summary>
/// Where a portrait is drawn: behind a box, within it or in front of it. Within the box, the portrait is
/// behind the text, and cut off at the box's border.
/// </summary>
public enum PortraitBoxPosition { Behind = 0, Within = 1, InFront = 2 }

/// <summary>
/// Which side of a portrait is corrected to keep its proportions when the GUI is stretched: the width, the height or neither.
/// </summary>
public enum PortraitScaleType { None = 0, Horizontal = 1, Vertical = 2 }

/// <summary>Base class of settings for the position and size of a portrait, in a GUI box or in an element of a HUD.</summary>
public abstract class BasePortraitPosition : BaseData
{
    /// <summary>The portrait's position, in pixels of the GUI's layout.</summary>
    public Vector2 position;

    /// <summary>The point of the portrait that lies at <see cref="position"/>: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor anchor;

    /// <summary>
    /// Which side of the portrait is corrected when the GUI is stretched, so that the portrait keeps its proportions: the
    /// width ("Horizontal"), the height ("Vertical") or neither.
    /// </summary>
    public PortraitScaleType scaleType;

    /// <summary>Whether the picture has the size <see cref="imageSize"/>, instead of its own.</summary>
    public bool setSize;

    /// <summary>The width and height of the picture, in pixels of the GUI's layout; used only if <see cref="setSize"/> is true.</summary>
    public Vector2 imageSize = new(100, 100);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("verticalScale", out bool vertical))
            scaleType = vertical ? PortraitScaleType.Vertical : PortraitScaleType.Horizontal;
    }

    /// <param name="origin">The point from which <see cref="position"/> is measured.</param>
    private protected Rect GetBounds(Texture picture, Vector2 origin)
    {
        var area = new Rect(position + origin, setSize ? imageSize : new(picture.Width, picture.Height));
        var stretch = TarvCore.Instance.RealScale;
        if (scaleType == PortraitScaleType.Horizontal)
            area.Width *= stretch.Y / stretch.X;
        else if (scaleType == PortraitScaleType.Vertical)
            area.Height *= stretch.X / stretch.Y;
        GUIHelper.GetRectAnchor(ref area, -area.Width, -area.Height, anchor);
        return area;
    }
}

/// <summary>The position and size of a portrait that belongs to a GUI box.</summary>
public class PortraitPosition : BasePortraitPosition
{
    /// <summary>
    /// Where the portrait is drawn: behind the GUI box, in front of it or within it. Within the box, the portrait is cut off at the border.
    /// </summary>
    public PortraitBoxPosition boxPosition;

    /// <summary>
    /// Whether the position is relative to the GUI box, instead of the screen. Has no effect on portraits within
    /// the box, whose position is always relative to it.
    /// </summary>
    public bool isRelative;

    /// <summary>The point of the GUI box from which a relative position is measured: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor relativeTo;

    /// <summary>Draws a portrait in the immediate-mode GUI.</summary>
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

    private Rect GetBounds(Texture picture, Rect boxBounds)
    {
        var origin = GUIHelper.GetRectAnchor(boxBounds, relativeTo);
        if (boxPosition == PortraitBoxPosition.Within)
            return GetBounds(picture, origin - boxBounds.Position);
        return GetBounds(picture, isRelative ? origin : Vector2.Zero);
    }

    /// <summary>Creates a portrait on the canvas, as a child of the given parent. Returns null if the portrait has no picture.</summary>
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
