using System.Numerics;

namespace Halden;

/// <summary>Measures and draws texts. Both GUIs use it, so they agree on every width.</summary>
public static class Lettering
{
    /// <summary>
    /// Asked first for the Japanese and Chinese letters that a text's own font lacks. The two languages write some of the same
    /// letters differently, so a game sets it with its language; none takes the fonts by name.
    /// </summary>
    public static Font? EasternFont { get => World.Current.Text.EasternFont; set => World.Current.Text.EasternFont = value; }

    /// <summary>Width of the longest line and height of all lines. Lines longer than <paramref name="width"/> are broken.</summary>
    public static Vector2 Measure(string text, TextLook look, float width = float.PositiveInfinity) => Lay(text, look, width).Size;

    public static TextBlock Lay(string text, TextLook look, float width = float.PositiveInfinity) =>
        World.Current.Text.Lay(text, look, width);

    /// <summary>Draws a text into an area, which may be smaller than the text; <paramref name="place"/> puts it into the window.</summary>
    /// <param name="lines">How many lines are drawn at most.</param>
    /// <param name="letters">How many characters of the text are drawn, each where it stands in the whole text.</param>
    public static void Draw(DrawList into, TextBlock block, Rect area, TextAnchor anchor, Color color, in Matrix3x2 place,
        int lines = int.MaxValue, int letters = int.MaxValue) =>
        World.Current.Text.Draw(into, block, area, anchor, color.ToRgba(), place, lines, letters);
}
