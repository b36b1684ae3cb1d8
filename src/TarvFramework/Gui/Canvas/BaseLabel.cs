using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A part of a box's content, such as text or an icon, with its position relative to the content's upper left corner.</summary>
public abstract class BaseLabel
{
    public Rect bounds;

    /// <summary>
    /// Whether <see cref="SetSize"/> can change the label's size. False for the pieces of a longer
    /// text, because their places depend on each other.
    /// </summary>
    public bool allowResize = true;

    /// <summary>The label's object on the canvas; null until it is created.</summary>
    private CanvasElement? drawn;
    private RectLayout? rectTransform;

    internal RectLayout? Layout => rectTransform;

    /// <summary>How many characters the label counts as while a text appears letter by letter. An icon counts as 1.</summary>
    public abstract int Length { get; }

    public void Show(GuiStyle style) => Show(style, -1);

    /// <summary>Draws the label in the immediate-mode GUI.</summary>
    /// <param name="length">The number of characters to draw; −1 for all.</param>
    public abstract void Show(GuiStyle style, int length);

    /// <summary>Draws the label in the immediate-mode GUI, shifted from its usual place by <paramref name="position"/>.</summary>
    public abstract void ShowAt(Vector2 position, GuiStyle style);

    public virtual void ChangeX(float add) => Move(new(add, 0));

    public virtual void ChangeY(float add) => Move(new(0, add));

    private void Move(Vector2 way)
    {
        bounds.Position += way;
        if (rectTransform.IsAlive())
            rectTransform.AnchoredPosition += way with { Y = -way.Y };
    }

    /// <summary>
    /// Remembers the label's object on the canvas. If <paramref name="addNoFlash"/> is true, the
    /// object keeps its colour while the box flashes.
    /// </summary>
    protected void Keep(CanvasElement element, bool addNoFlash)
    {
        (drawn, rectTransform) = (element, element.Layout);
        var mark = element.WorldObject.Get<NoFlashComponent>();
        if (addNoFlash && !mark.IsAlive())
            element.WorldObject.Add<NoFlashComponent>();
        else if (!addNoFlash && mark.IsAlive())
            EngineObject.Destroy(mark);
    }

    /// <summary>Sets the colour of the label's object on the canvas, if it has one.</summary>
    internal void Tint(Color color)
    {
        if (drawn.IsAlive())
            drawn.Renderer.Color = color;
    }

    public void SetPosition(Vector2 position)
    {
        ChangeX(position.X - bounds.X);
        ChangeY(position.Y - bounds.Y);
    }

    public virtual void SetSize(float width, float height)
    {
        if (allowResize)
            bounds = new(bounds.X, bounds.Y, width, height);
    }

    public virtual void SetHeight(float height) => SetSize(bounds.Width, height);

    /// <summary>Enlarges this label's area so that it includes another label.</summary>
    protected void CheckLabelBounds(BaseLabel? other)
    {
        if (other != null)
            bounds = Rect.FromEdges(MathF.Min(bounds.X, other.bounds.X), MathF.Min(bounds.Y, other.bounds.Y),
                MathF.Max(bounds.XMax, other.bounds.XMax), MathF.Max(bounds.YMax, other.bounds.YMax));
    }

    /// <summary>Returns the choice that the player can drag from a position in the box's content, or null.</summary>
    public virtual ChoiceContent? GetDragOnPosition(Vector2 position) => null;

    public virtual bool CheckDrop(Combatant? combatant, DragInfo drag, Vector2 position) => false;

    public virtual IContentSimple? GetTooltip(Vector2 position) => null;

    /// <summary>Creates the object that shows the label on the canvas.</summary>
    /// <param name="addNoFlash">Whether the object keeps its colour while its box flashes.</param>
    /// <param name="poolUnregister">Whether the object stays in use until the box closes. Otherwise it returns to the
    /// pool before the box's next layout.</param>
    public abstract void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash = false, bool poolUnregister = false);

    /// <summary>
    /// Shows the label's first characters on the canvas, or hides the label if <paramref name="show"/> is false. Called
    /// while a text appears letter by letter.
    /// </summary>
    /// <param name="length">The number of characters to show; −1 for all.</param>
    public abstract void NewUITyping(int length, bool show);
}

/// <summary>Text in a single format.</summary>
public class TextLabel : BaseLabel
{
    private string text;
    private TextFormat format;

    /// <summary>
    /// The style from which <see cref="textStyle"/> and <see cref="shadowStyle"/> were made. Both are made again when the label is shown
    /// with another style.
    /// </summary>
    private GuiStyle? origin;

    /// <summary>The style of the text, in the text's own colour.</summary>
    private GuiStyle? textStyle;

    /// <summary>The style of the text's shadow; null without a shadow.</summary>
    private GuiStyle? shadowStyle;

    private CanvasText? element;

    public TextLabel(string text, Rect bounds, TextFormat textFormat) => (this.text, this.bounds, format) = (text, bounds, textFormat);

    public string Text => text;

    public TextFormat Format => format;

    public override int Length => text.Length;

    public void Update(string text, Rect bounds, TextFormat textFormat)
    {
        this.text = text;
        this.bounds = bounds;
        format = textFormat;
        origin = null;
    }

    public override void Show(GuiStyle style, int length)
    {
        if (origin != style)
            Take(style);
        var letters = length < 0 ? int.MaxValue : length;
        if (shadowStyle != null)
            Gui.Label(new(bounds.Position + format.shadowOffset, bounds.Size), text, shadowStyle, letters);
        Gui.Label(bounds, text, textStyle, letters);
    }

    private void Take(GuiStyle style)
    {
        origin = style;
        textStyle = Colored(style, format.GetTextColor());
        shadowStyle = format.showShadow ? Colored(style, format.GetShadowColor()) : null;
    }

    private GuiStyle Colored(GuiStyle style, Color color)
    {
        var own = new GuiStyle(style) { fontSize = format.fontSize, fontStyle = format.fontStyle };
        if (format.font.IsAlive())
            own.font = format.font;
        own.normal.textColor = color;
        return own;
    }

    public override void ShowAt(Vector2 position, GuiStyle style)
    {
        var place = bounds;
        bounds.Position += position;
        Show(style);
        bounds = place;
    }

    public override void SetSize(float width, float height)
    {
        base.SetSize(width, height);
        if (allowResize && element.IsAlive())
            UIHelper.UpdateBounds(element.Layout, bounds);
    }

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash = false, bool poolUnregister = false)
    {
        element = UIHelper.CreateText(text, bounds, format, parent);
        Keep(element, addNoFlash);
        if (poolUnregister)
            box?.uiComponent.Alive()?.AddTextLabelUnregister(element);
        else
            box?.uiComponent.Alive()?.AddTextLabel(element);
    }

    public override void NewUITyping(int length, bool show)
    {
        if (element.IsAlive())
            element.ShownLetters = !show ? 0 : length < 0 ? int.MaxValue : length;
    }
}

/// <summary>A picture, an icon or a part of a bar.</summary>
public class ImageLabel : BaseLabel
{
    private Texture? image;
    private CanvasImage? element;

    public ImageLabel(Texture? image, Rect bounds) => (this.image, this.bounds) = (image, bounds);

    public Texture? Image => image;

    public PictureFit ScaleMode { get; set; }

    public bool AlphaBlend { get; set; } = true;

    /// <summary>
    /// The proportions to which the picture is stretched before it is cropped or made smaller: its width divided by
    /// its height. 0 keeps the picture's own proportions.
    /// </summary>
    public float ImageAspect { get; set; }

    public Material? Material { get; set; }

    /// <summary>The visible part of the picture, as fractions of its size from the lower left corner; null for the whole picture.</summary>
    public Rect? TexCoords { get; set; }

    public override int Length => 1;

    public void Update(Texture? image, Rect bounds) => (this.image, this.bounds) = (image, bounds);

    public override void Show(GuiStyle style, int length)
    {
        if (TexCoords is { } part)
            Gui.DrawTexture(bounds, image, part, Material);
        else if (Material.IsAlive())
            Gui.DrawTexture(bounds, image, new Rect(0, 0, 1, 1), Material);
        else
            Gui.DrawTexture(bounds, image, ScaleMode, AlphaBlend, ImageAspect);
    }

    public override void ShowAt(Vector2 position, GuiStyle style)
    {
        var place = bounds;
        bounds.Position += position;
        Show(style);
        bounds = place;
    }

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash = false, bool poolUnregister = false)
    {
        element = CreateObject(parent);
        Keep(element, addNoFlash);
        if (poolUnregister)
            box?.uiComponent.Alive()?.AddImageLabelUnregister(element);
        else
            box?.uiComponent.Alive()?.AddImageLabel(element);
    }

    /// <summary>
    /// Creates an object on the canvas that shows the picture. The object belongs to no box, so the caller has to remove it.
    /// </summary>
    public CanvasImage CreateObject(WorldObject parent) => UIHelper.CreateImage(image, Material, bounds, parent, TexCoords);

    public override void NewUITyping(int length, bool show)
    {
        if (element.IsAlive())
            element.Enabled = show;
    }
}

/// <summary>An invisible label that makes a text pause at this point while it appears letter by letter.</summary>
/// <param name="time">How long the pause is, in seconds.</param>
public class WaitLabel(float time) : BaseLabel
{
    public float Time => time;

    public override int Length => 0;

    public override void Show(GuiStyle style, int length) { }

    public override void ShowAt(Vector2 position, GuiStyle style) { }

    public override void ChangeX(float add) { }

    public override void ChangeY(float add) { }

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash = false, bool poolUnregister = false) { }

    public override void NewUITyping(int length, bool show) { }
}
