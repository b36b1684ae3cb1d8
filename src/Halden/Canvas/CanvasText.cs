using System.Numerics;

namespace Halden;

/// <summary>A plain text on a canvas. It can appear letter by letter.</summary>
public sealed class CanvasText : CanvasElement
{
    [Stored] private string text = "";

    [field: Stored] public Font? Font { get; set; }
    [field: Stored] public float Size { get; set; } = 14;
    [field: Stored] public FontStyle Style { get; set; }

    /// <summary>Where in its rectangle the text is placed.</summary>
    [field: Stored] public TextAnchor Anchor { get; set; }

    /// <summary>Whether lines break at the width of the rectangle. Otherwise they run over its edge.</summary>
    [field: Stored] public bool Wraps { get; set; } = true;

    /// <summary>Whether to show even those lines that don't fit into the height of the rectangle.</summary>
    [field: Stored] public bool Overflows { get; set; } = true;

    public string Text { get => text; set => text = value ?? ""; }

    /// <summary>Width and height of the whole text without automatic line breaks, in canvas units.</summary>
    public Vector2 PreferredSize => Lettering.Measure(text, Look);

    /// <summary>Number of characters to show. Lines break as in the whole text, so no character moves while others appear.</summary>
    [field: Stored] public int ShownLetters { get; set; } = int.MaxValue;

    internal TextLook Look => new(Font, Size, Style);

    /// <summary>How far the text of a text field is scrolled to the left and up, in canvas units; null for all other texts.</summary>
    internal Vector2? Scroll { get; set; }

    internal TextBlock Block(float width) => Lettering.Lay(text, Look, Wraps ? width : float.PositiveInfinity);

    internal override Rect Reach(Rect area) =>
        text == "" ? area : Block(area.Width).Reach(new(area.Position - (Scroll ?? default), area.Size), Anchor);

    internal override void Draw(DrawList into, Rect area, Color color, in Matrix3x2 place)
    {
        if (text == "")
            return;
        var block = Block(area.Width);
        var clip = into.Clip;
        if (Scroll is { } scroll)
        {
            // Enlarges the visible area a little. Otherwise a tight rectangle would cut off parts of letters.
            var room = new Vector2(2, Size / 4);
            into.Clip = clip.Cut(area.Grown(room).Moved(place));
            area.Position -= scroll;
        }
        Lettering.Draw(into, block, area, Anchor, color, place, Overflows ? int.MaxValue : block.LinesIn(area.Height), ShownLetters);
        into.Clip = clip;
    }
}
