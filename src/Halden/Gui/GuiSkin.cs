/*
 * Holds a style for each kind of control, with defaults that the static helpers build from three
 * colours. Style puts the standard fields and the additional styles into one sequence that ends
 * with null, and both GetStyle and AfterRestore walk it up to that null. A standard style without
 * an index there would neither be found by name nor receive the skin's font, and adding one also
 * moves the offset 16 at which the additional styles start.
 */
namespace Halden;

/// <summary>The styles of all controls, stored in a ".skin" file.</summary>
public sealed class GuiSkin : DataAsset, IStoreHook
{
    private static readonly Color Paper = Color.FromHex("#e9dcc0"), Ink = Color.FromHex("#15161a"), Red = Color.FromHex("#b03022");

    /// <summary>Font for styles without one of their own.</summary>
    public Font? font;
    public GuiStyle label = new() { name = "label", normal = Text(Ink) };
    public GuiStyle box = Brushed("box", TextAnchor.UpperCenter);
    public GuiStyle button = Pressed(Brushed("button", TextAnchor.MiddleCenter));
    public GuiStyle toggle = Pressed(Brushed("toggle", TextAnchor.MiddleLeft));
    public GuiStyle window = Brushed("window", TextAnchor.UpperCenter);
    public GuiStyle textField = Typed(Brushed("textField", TextAnchor.MiddleLeft));
    public GuiStyle textArea = Typed(Brushed("textArea", TextAnchor.UpperLeft));
    public GuiStyle horizontalSlider = Groove("horizontalSlider");
    public GuiStyle horizontalSliderThumb = Thumb("horizontalSliderThumb");
    public GuiStyle verticalSlider = Groove("verticalSlider");
    public GuiStyle verticalSliderThumb = Thumb("verticalSliderThumb");
    /// <summary>
    /// GuiPainter.Draw uses this height in place of the area's own, unless it is told to fill the
    /// area.
    /// </summary>
    public GuiStyle horizontalScrollbar = new(Groove("horizontalScrollbar")) { fixedHeight = 16 };
    public GuiStyle horizontalScrollbarThumb = Thumb("horizontalScrollbarThumb");

    /// <summary>Style of vertical scrollbars. Scroll views reserve its fixed width at their right side.</summary>
    public GuiStyle verticalScrollbar = new(Groove("verticalScrollbar")) { fixedWidth = 16 };
    public GuiStyle verticalScrollbarThumb = Thumb("verticalScrollbarThumb");
    public GuiStyle scrollView = new() { name = "scrollView" };

    /// <summary>Additional styles, found by their names.</summary>
    public GuiStyle[] customStyles = [];

    /// <summary>Returns a standard or additional style by its name. An unknown name gives an empty style.</summary>
    public GuiStyle GetStyle(string name)
    {
        // The first match wins, so an additional style that shares its name with a standard one is
        // not reached.
        for (var i = 0; Style(i) is { } style; i++)
            if (style.name == name)
                return style;
        // A new object for each failed lookup, so changing it affects neither the skin nor later
        // lookups.
        return new GuiStyle();
    }

    void IStoreHook.AfterRestore()
    {
        // Hands over the current reference only; assigning another font afterwards does not by
        // itself reach the styles.
        for (var i = 0; Style(i) is { } style; i++)
            style.SkinFont = font;
    }

    /// <summary>Returns a style by its index: the standard ones first, then the additional ones, then null.</summary>
    private GuiStyle? Style(int index) => index switch
    {
        0 => label,
        1 => box,
        2 => button,
        3 => toggle,
        4 => window,
        5 => textField,
        6 => textArea,
        7 => horizontalSlider,
        8 => horizontalSliderThumb,
        9 => verticalSlider,
        10 => verticalSliderThumb,
        11 => horizontalScrollbar,
        12 => horizontalScrollbarThumb,
        13 => verticalScrollbar,
        14 => verticalScrollbarThumb,
        15 => scrollView,
        _ => index - 16 < customStyles.Length ? customStyles[index - 16] : null,
    };

    private static GuiStyleState Text(Color color) => new() { textColor = color };

    /// <summary>
    /// An ink with an alpha above 0 makes GuiPainter draw a border. The text keeps the dark Ink
    /// even where the border is red.
    /// </summary>
    private static GuiStyleState Brush(Color fill, Color ink) => new() { fill = fill, ink = ink, textColor = Ink };

    private static GuiStyle Brushed(string name, TextAnchor alignment) =>
        new() { name = name, normal = Brush(Paper, Ink), alignment = alignment, padding = new(12, 12, 6, 6) };

    /// <summary>
    /// Changes the given style and returns the same object, so that it can wrap Brushed in a field
    /// initializer.
    /// </summary>
    private static GuiStyle Pressed(GuiStyle style)
    {
        style.hover = Brush(Color.Lerp(Paper, Color.White, 0.6f), Red);
        style.active = Brush(Color.Lerp(Paper, Red, 0.25f), Red);
        style.on = Brush(Color.Lerp(Paper, Red, 0.12f), Red);
        return style;
    }

    private static GuiStyle Typed(GuiStyle style)
    {
        style.focused = Brush(Color.Lerp(Paper, Color.White, 0.8f), Red);
        // Relies on the name that Brushed has already set. Without wrapping, GuiPainter.Lay gives
        // the text an unlimited width, which keeps a text field from breaking lines at its edge.
        style.wordWrap = style.name == "textArea";
        return style;
    }

    /// <summary>
    /// The clear ink leaves the groove without a border.
    /// </summary>
    private static GuiStyle Groove(string name) => new() { name = name, normal = Brush(Color.Lerp(Paper, Ink, 0.15f), Color.Clear) };

    private static GuiStyle Thumb(string name) => new()
    {
        name = name, normal = Brush(Ink, Color.Clear), active = Brush(Red, Color.Clear), fixedWidth = 16, fixedHeight = 16,
    };
}
