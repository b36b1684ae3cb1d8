using System;
using System.Numerics;

namespace Halden;

/// <summary>Draws styled controls, by adding their shapes to <see cref="GuiStage.List"/>.</summary>
internal static class GuiPainter
{
    /// <param name="filling">Whether to fill the area even if the style has a fixed size.</param>
    /// <param name="letters">How many characters of the text to draw.</param>
    public static void Draw(
        GuiStage stage, Rect area, GuiContent content, GuiStyle style, GuiStyleState state, bool filling = false, int letters = int.MaxValue)
    {
        // Skips controls outside the visible area, such as entries of a long menu that are scrolled out of sight.
        if (stage.List.IsClosed)
            return;
        if (style.fixedWidth > 0 && !filling)
            area.Width = style.fixedWidth;
        if (style.fixedHeight > 0 && !filling)
            area.Height = style.fixedHeight;
        var dim = stage.Enabled ? 1 : 0.5f;
        if (state.IsDrawn)
            DrawBackground(stage, area, style, state, stage.Colors.All * stage.Colors.Background * new Color(1, 1, 1, dim));
        var tint = stage.Colors.All * stage.Colors.Content * new Color(1, 1, 1, dim);
        var inside = style.padding.Inside(area);
        if (content.Image.IsAlive())
            inside = DrawImage(stage, inside, content, style, tint);
        if (content.Text != "")
            DrawText(stage, inside, content.Text, style, state.textColor * tint, letters);
    }

    public static TextBlock Lay(string text, GuiStyle style, float width) =>
        Lettering.Lay(text, style.Look, style.wordWrap ? MathF.Max(1, width) : float.PositiveInfinity);

    public static void DrawText(GuiStage stage, Rect area, string text, GuiStyle style, Color color, int letters) =>
        Lettering.Draw(stage.List, Lay(text, style, area.Width), area, style.alignment, color, stage.LocalToWindow, letters: letters);

    private static void DrawBackground(GuiStage stage, Rect area, GuiStyle style, GuiStyleState state, Color tint)
    {
        if (!state.background.IsAlive())
        {
            var border = state.ink.A > 0 ? MathF.Min(4, MathF.Min(area.Width, area.Height) / 6) : 0;
            stage.List.BrushedBox(area, (state.fill * tint).ToRgba(), (state.ink * tint).ToRgba(),
                MathF.Min(10, MathF.Min(area.Width, area.Height) / 3), border, stage.LocalToWindow);
            return;
        }
        DrawSliced(stage, area, state.background, style.border, tint.ToRgba());
    }

    /// <summary>
    /// Draws an image in nine parts: the corners keep their size, the sides stretch in one direction, and the middle in both.
    /// </summary>
    private static void DrawSliced(GuiStage stage, Rect area, Texture picture, Edges border, uint color)
    {
        var (width, height) = (picture.Width, picture.Height);
        Span<float> x = [area.X, area.X + border.left, area.XMax - border.right, area.XMax];
        Span<float> y = [area.Y, area.Y + border.top, area.YMax - border.bottom, area.YMax];
        Span<float> u = [0, border.left / width, 1 - border.right / width, 1];
        Span<float> v = [0, border.top / height, 1 - border.bottom / height, 1];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var part = Rect.FromEdges(x[column], y[row], x[column + 1], y[row + 1]);
                if (part.Width > 0 && part.Height > 0)
                    stage.List.Picture(part, Rect.FromEdges(u[column], v[row], u[column + 1], v[row + 1]), color, stage.LocalToWindow, picture);
            }
    }

    /// <summary>Draws the image to the left of the text, without distorting it. Returns the space that remains for the text.</summary>
    private static Rect DrawImage(GuiStage stage, Rect inside, GuiContent content, GuiStyle style, Color tint)
    {
        var image = content.Image!;
        var scale = MathF.Min(1, MathF.Min(inside.Width / image.Width, inside.Height / image.Height));
        var size = new Vector2(image.Width, image.Height) * scale;
        var text = content.Text == "" ? Vector2.Zero : Lay(content.Text, style, inside.Width - size.X).Size;
        var free = inside.Size - new Vector2(size.X + text.X, size.Y);
        var (column, row) = ((int)style.alignment % 3, (int)style.alignment / 3);
        var at = inside.Position + free * new Vector2(column, row) / 2;
        stage.List.Picture(new(at, size), new(0, 0, 1, 1), tint.ToRgba(), stage.LocalToWindow, image);
        return Rect.FromEdges(at.X + size.X, inside.Y, inside.XMax, inside.YMax);
    }
}
