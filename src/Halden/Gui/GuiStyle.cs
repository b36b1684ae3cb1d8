using System.Numerics;

namespace Halden;

/// <summary>The widths of four borders along the sides of a rectangle.</summary>
[Stored]
public struct Edges(float left, float right, float top, float bottom)
{
    public float left = left, right = right, top = top, bottom = bottom;

    public readonly float Width => left + right;
    public readonly float Height => top + bottom;

    public readonly Rect Inside(Rect outer) =>
        new(outer.X + left, outer.Y + top, System.MathF.Max(0, outer.Width - Width), System.MathF.Max(0, outer.Height - Height));
}

/// <summary>How a control looks in one state, for example while it is pressed.</summary>
[Stored]
public sealed class GuiStyleState
{
    /// <summary>
    /// Background image, which is stretched to the size of the control. Only its edges aren't stretched: they
    /// keep the widths in <see cref="GuiStyle.border"/>.
    /// </summary>
    public Texture? background;

    /// <summary>Fill colour of the box that is drawn if there is no background image. A transparent colour draws nothing.</summary>
    public Color fill;

    /// <summary>
    /// Colour of the border, which looks painted with a brush. There is no border if this colour is transparent, or if there is a
    /// background image.
    /// </summary>
    public Color ink;
    public Color textColor = Color.Black;

    public GuiStyleState Copy() => (GuiStyleState)MemberwiseClone();

    internal bool IsDrawn => background.IsAlive() || fill.A > 0 || ink.A > 0;
}

/// <summary>How a kind of control looks, and how much space it needs. An empty style draws plain text.</summary>
[Stored]
public sealed class GuiStyle
{
    public string name = "";
    public GuiStyleState normal = new();

    /// <summary>The look while the pointer is over the control; null for the normal one.</summary>
    public GuiStyleState? hover;

    /// <summary>The look while the control is pressed; null for the normal one.</summary>
    public GuiStyleState? active;

    /// <summary>The look while the player types into the control; null for the normal one.</summary>
    public GuiStyleState? focused;

    /// <summary>The look while the control is switched on; null for the normal one.</summary>
    public GuiStyleState? on;

    /// <summary>The font; null for that of the skin.</summary>
    public Font? font;
    public float fontSize = 20;
    public FontStyle fontStyle;
    public TextAnchor alignment;
    public bool wordWrap;

    /// <summary>The widths of the background image's edges, in pixels. When the image is stretched, its edges keep these widths.</summary>
    public Edges border;
    public Edges padding;

    /// <summary>Width of the control; 0 for the width of its rectangle.</summary>
    public float fixedWidth;

    /// <summary>Height of the control; 0 for the height of its rectangle.</summary>
    public float fixedHeight;

    /// <summary>
    /// The font of the skin file that the style comes from. Used if the style has no <see cref="font"/> of its own. If this is
    /// null too, texts have the font of the current <see cref="Gui.Skin"/>.
    /// </summary>
    internal Font? SkinFont;

    public GuiStyle() { }

    public GuiStyle(GuiStyle original)
    {
        name = original.name;
        font = original.font;
        fontSize = original.fontSize;
        fontStyle = original.fontStyle;
        alignment = original.alignment;
        wordWrap = original.wordWrap;
        border = original.border;
        padding = original.padding;
        (fixedWidth, fixedHeight, SkinFont) = (original.fixedWidth, original.fixedHeight, original.SkinFont);
        normal = original.normal.Copy();
        hover = original.hover?.Copy();
        active = original.active?.Copy();
        focused = original.focused?.Copy();
        on = original.on?.Copy();
    }

    internal TextLook Look => new(font.Alive() ?? SkinFont.Alive() ?? Gui.Skin.font, fontSize, fontStyle);

    /// <summary>
    /// Returns the size that a control needs to show the content without wrapping its lines. Can be called at
    /// any time, not only while the GUI is being drawn.
    /// </summary>
    public Vector2 Measure(GuiContent content)
    {
        var size = content.Text == "" ? Vector2.Zero : Lettering.Measure(content.Text, Look);
        if (content.Image.IsAlive())
            size = new(size.X + content.Image.Width, System.MathF.Max(size.Y, content.Image.Height));
        return new(fixedWidth > 0 ? fixedWidth : size.X + padding.Width, fixedHeight > 0 ? fixedHeight : size.Y + padding.Height);
    }

    /// <summary>Returns the layout of a text in this style, without wrapping its lines.</summary>
    public TextBlock Lay(string text) => Lettering.Lay(text, Look);

    internal GuiStyleState State(bool isHovered, bool isActive = false, bool isOn = false, bool isFocused = false) =>
        (isActive ? active : null) ?? (isFocused ? focused : null) ?? (isOn ? on : null) ?? (isHovered ? hover : null) ?? normal;
}
