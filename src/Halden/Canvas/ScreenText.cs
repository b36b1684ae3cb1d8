using System.Numerics;

namespace Halden;

/// <summary>
/// A plain text on the screen that needs no canvas. The position of its object is a point in the window, from (0,
/// 0) at the lower left to (1, 1) at the upper right.
/// </summary>
public sealed class ScreenText : Component
{
    [Stored] private string text = "";

    public string Text { get => text; set => text = value ?? ""; }
    [field: Stored] public Font? Font { get; set; }
    [field: Stored] public float Size { get; set; } = 20;
    [field: Stored] public Color Color { get; set; } = Color.White;

    /// <summary>Which point of the text is at the object's position.</summary>
    [field: Stored] public TextAnchor Anchor { get; set; }

    internal override void SwitchedOn() => World.Canvas.Texts.Add(this);

    internal override void SwitchedOff() => World.Canvas.Texts.Remove(this);

    internal void Draw(DrawList into, Vector2 window)
    {
        var at = new Vector2(Transform.Position.X, 1 - Transform.Position.Y) * window;
        Lettering.Draw(into, Lettering.Lay(text, new(Font, Size)), new(at, Vector2.Zero), Anchor, Color, Matrix3x2.Identity);
    }
}
