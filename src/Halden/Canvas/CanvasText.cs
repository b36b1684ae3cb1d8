using System.Numerics;

namespace Halden;

/// <summary>A text on a canvas, shown as it is typed.</summary>
public sealed class CanvasText : CanvasElement
{
    [Stored] private string text = "";

    [field: Stored] public Font? Font { get; set; }
    [field: Stored] public float Size { get; set; } = 14;
    [field: Stored] public FontStyle Style { get; set; }

    /// <summary>Where the text stands in its rectangle.</summary>
    [field: Stored] public TextAnchor Anchor { get; set; }

    /// <summary>Breaks lines at the width of the rectangle; otherwise they run over its edge.</summary>
    [field: Stored] public bool Wraps { get; set; } = true;

    /// <summary>Lines that don't fit into the height are shown all the same.</summary>
    [field: Stored] public bool Overflows { get; set; } = true;

    public string Text { get => text; set => text = value ?? ""; }

    /// <summary>Width and height that the text would take without a rectangle around it.</summary>
    public Vector2 PreferredSize => Lettering.Measure(text, Look);

    /// <summary>How many characters are typed so far; each stands where it will be in the whole text.</summary>
    [field: Stored] public int ShownLetters { get; set; } = int.MaxValue;

    internal TextLook Look => new(Font, Size, Style);

    /// <summary>Set by a text field: the text is moved by so much to the left and up, and cut at the edges of its rectangle.</summary>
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
            // Letters may rise a little above a tight rectangle.
            var room = new Vector2(2, Size / 4);
            into.Clip = clip.Cut(area.Grown(room).Moved(place));
            area.Position -= scroll;
        }
        Lettering.Draw(into, block, area, Anchor, color, place, Overflows ? int.MaxValue : block.LinesIn(area.Height), ShownLetters);
        into.Clip = clip;
    }
}
