using System.Numerics;

namespace Halden;

/// <summary>The caret and the selection of a text field that is being edited.</summary>
internal sealed class CanvasCaret : CanvasElement
{
    private const float Blink = 0.5f;

    public CanvasCaret() => TakesRays = false;

    public TextEditing? Editing { get; set; }

    /// <summary>
    /// When the player last changed the text or moved the caret, in seconds of real time. The caret
    /// always shows right after that, and then blinks.
    /// </summary>
    public double LastKey { get; set; }

    /// <summary>Returns an unlimited area, since the caret moves with its text and can therefore be anywhere.</summary>
    internal override Rect Reach(Rect area) => DrawList.Everywhere;

    internal override void Draw(DrawList into, Rect area, Color color, in Matrix3x2 place)
    {
        if (Editing == null || WorldObject.Get<CanvasText>() is not { } text)
            return;
        var block = text.Block(area.Width);
        area.Position -= text.Scroll ?? default;
        var ink = text.Color * Renderer.Color;
        for (var i = block.LineOf(Editing.SelectionStart); i <= block.LineOf(Editing.SelectionEnd); i++)
        {
            var line = block.Lines[i];
            var from = block.CaretAt(System.Math.Max(line.Start, Editing.SelectionStart)).X;
            var to = Editing.SelectionEnd >= line.End ? line.Width : block.CaretAt(Editing.SelectionEnd).X;
            Fill(new Rect(block.LineStart(i, area, text.Anchor) + new Vector2(from, 0), new(to - from, block.LineHeight)), ink.WithAlpha(ink.A * 0.25f), place);
        }
        if ((Clock.RealNow - LastKey) % (Blink * 2) > Blink)
            return;
        var number = block.LineOf(Editing.Caret);
        var start = block.LineStart(number, area, text.Anchor) + new Vector2(block.CaretAt(Editing.Caret).X, 0);
        Fill(new Rect(start, new(System.MathF.Max(1, text.Size / 14), block.LineHeight)), ink, place);

        void Fill(Rect part, Color with, in Matrix3x2 at)
        {
            if (part.Width > 0)
                into.Picture(part, default, with.ToRgba(), at);
        }
    }
}
