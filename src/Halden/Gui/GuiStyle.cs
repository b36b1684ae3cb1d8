using System.Numerics;

namespace Halden;

/// <summary>Four widths along the sides of a rectangle.</summary>
[Stored]
public struct Edges(float left, float right, float top, float bottom)
{
    public float left = left, right = right, top = top, bottom = bottom;

    public readonly float Width => left + right;
    public readonly float Height => top + bottom;

    public readonly Rect Inside(Rect outer) =>
        new(outer.X + left, outer.Y + top, System.MathF.Max(0, outer.Width - Width), System.MathF.Max(0, outer.Height - Height));
}

/// <summary>How a control looks while it is used in one way.</summary>
[Stored]
public sealed class GuiStyleState
{
    /// <summary>Stretched between the style's borders.</summary>
    public Texture? background;

    /// <summary>Without a picture: a box drawn with a brush. Clear colours draw nothing.</summary>
    public Color fill;
    public Color ink;
    public Color textColor = Color.Black;

    public GuiStyleState Copy() => (GuiStyleState)MemberwiseClone();

    internal bool IsDrawn => background.IsAlive() || fill.A > 0 || ink.A > 0;
}

/// <summary>How a kind of control looks and measures. An empty one draws plain text.</summary>
[Stored]
public sealed class GuiStyle
{
    public string name = "";
    public GuiStyleState normal = new();

    /// <summary>Under the pointer, pressed, typed into, and switched on: what is none looks like normal.</summary>
    public GuiStyleState? hover;
    public GuiStyleState? active;
    public GuiStyleState? focused;
    public GuiStyleState? on;

    /// <summary>None: the skin's font.</summary>
    public Font? font;
    public float fontSize = 20;
    public FontStyle fontStyle;
    public TextAnchor alignment;
    public bool wordWrap;

    /// <summary>Parts of the background picture that keep their size.</summary>
    public Edges border;
    public Edges padding;

    /// <summary>0: as wide and high as the control's rectangle.</summary>
    public float fixedWidth;
    public float fixedHeight;

    /// <summary>That of the skin it was read with, so that it measures as it is drawn.</summary>
    internal Font? SkinFont;

    public GuiStyle() { }

    public GuiStyle(GuiStyle original)
    {
        (name, font, fontSize, fontStyle) = (original.name, original.font, original.fontSize, original.fontStyle);
        (alignment, wordWrap, border, padding) = (original.alignment, original.wordWrap, original.border, original.padding);
        (fixedWidth, fixedHeight, SkinFont) = (original.fixedWidth, original.fixedHeight, original.SkinFont);
        normal = original.normal.Copy();
        hover = original.hover?.Copy();
        active = original.active?.Copy();
        focused = original.focused?.Copy();
        on = original.on?.Copy();
    }

    internal TextLook Look => new(font.Alive() ?? SkinFont, fontSize, fontStyle);

    /// <summary>The room that a content needs in one piece; also outside a GUI pass.</summary>
    public Vector2 Measure(GuiContent content)
    {
        var size = content.Text == "" ? Vector2.Zero : Lettering.Measure(content.Text, Look);
        if (content.Image.IsAlive())
            size = new(size.X + content.Image.Width, System.MathF.Max(size.Y, content.Image.Height));
        return new(fixedWidth > 0 ? fixedWidth : size.X + padding.Width, fixedHeight > 0 ? fixedHeight : size.Y + padding.Height);
    }

    /// <summary>A text in one line, as it is measured and drawn.</summary>
    public TextBlock Lay(string text) => Lettering.Lay(text, Look);

    /// <summary>The height that a text needs in a given width.</summary>
    public float MeasureHeight(GuiContent content, float width)
    {
        var room = wordWrap ? System.MathF.Max(1, width - padding.Width) : float.PositiveInfinity;
        var height = Lettering.Measure(content.Text, Look, room).Y;
        if (content.Image.IsAlive())
            height = System.MathF.Max(height, content.Image.Height);
        return fixedHeight > 0 ? fixedHeight : height + padding.Height;
    }

    internal GuiStyleState State(bool isHovered, bool isActive = false, bool isOn = false, bool isFocused = false) =>
        (isActive ? active : null) ?? (isFocused ? focused : null) ?? (isOn ? on : null) ?? (isHovered ? hover : null) ?? normal;
}
