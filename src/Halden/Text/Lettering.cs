using System.Numerics;

namespace Halden;

/// <summary>Measures and draws texts. The canvas and the immediate-mode GUI both use it, so that they agree on every width.</summary>
public static class Lettering
{
    /// <summary>
    /// The font to try first for Japanese and Chinese characters that a text's own font lacks; null for no preference. Set this again when the
    /// language changes.
    /// </summary>
    public static Font? EasternFont { get => World.Current.Text.EasternFont; set => World.Current.Text.EasternFont = value; }

    /// <summary>
    /// Returns the width of the longest line and the height of all lines. Lines longer than <paramref name="width"/> are broken.
    /// </summary>
    public static Vector2 Measure(string text, TextLook look, float width = float.PositiveInfinity) => Lay(text, look, width).Size;

    /// <summary>Lays out text, so that it can be measured and drawn. Lines longer than <paramref name="width"/> are broken.</summary>
    public static TextBlock Lay(string text, TextLook look, float width = float.PositiveInfinity) =>
        World.Current.Text.Lay(text, look, width);

    /// <summary>
    /// Draws text into an area. The matrix <paramref name="place"/> converts the area's coordinates to pixels of the window.
    /// </summary>
    /// <param name="lines">Maximum number of lines to draw.</param>
    /// <param name="letters">Number of characters to draw. Lines break as in the whole text, so no
    /// letter moves while others appear.</param>
    public static void Draw(DrawList into, TextBlock block, Rect area, TextAnchor anchor, Color color, in Matrix3x2 place,
        int lines = int.MaxValue, int letters = int.MaxValue) =>
        World.Current.Text.Draw(into, block, area, anchor, color.ToRgba(), place, lines, letters);
}
