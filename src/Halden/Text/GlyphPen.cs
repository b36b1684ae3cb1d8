using System;
using System.Numerics;

namespace Halden;

/// <summary>
/// Adds the glyphs of one text to a draw list. The images of the glyphs are made for the text's
/// exact size on the screen, so that they stay sharp.
/// </summary>
internal readonly struct GlyphPen
{
    private readonly DrawList into;
    private readonly GlyphAtlas atlas;
    private readonly int frame;
    private readonly uint color;
    private readonly Matrix3x2 place;
    private readonly GlyphLook look;

    /// <summary>Whether the text isn't rotated, so that its glyphs can be placed on whole pixels.</summary>
    private readonly bool upright;

    /// <summary>How much the glyphs are enlarged. Above 1 only for letters that are too large for the atlas.</summary>
    private readonly float stretch;

    public GlyphPen(DrawList into, GlyphAtlas atlas, int frame, TextLook text, uint color, in Matrix3x2 place)
    {
        this.into = into;
        this.atlas = atlas;
        this.frame = frame;
        this.color = color;
        this.place = place;
        var across = MathF.Sqrt(place.M11 * place.M11 + place.M12 * place.M12);
        var down = MathF.Sqrt(place.M21 * place.M21 + place.M22 * place.M22);
        upright = place is { M12: 0, M21: 0, M11: > 0, M22: > 0 };
        var size = text.Size * down;
        stretch = MathF.Max(1, size / TextLook.Largest);
        // Rounds sizes to steps that are too small to see. Otherwise text that grows or shrinks would
        // add new letters to the atlas every frame.
        look = size <= 0 ? default : new(MathF.Round(size / stretch * 16) / 16, MathF.Round(across / down * 64) / 64, text.Style);
    }

    /// <param name="start">Where the line's baseline begins, in the text's own coordinates. The matrix
    /// <see cref="place"/> converts them to pixels.</param>
    public void Draw(ReadOnlySpan<PlacedGlyph> line, Vector2 start)
    {
        if (look.Size <= 0 || color >> 24 == 0)
            return;
        foreach (ref readonly var glyph in line)
        {
            var at = Vector2.Transform(new(start.X + glyph.X, start.Y - glyph.Y), place);
            var quarter = 0;
            if (upright)
            {
                var x = MathF.Round(at.X * 4);
                at = new(MathF.Floor(x / 4), MathF.Round(at.Y));
                quarter = (int)(x - at.X * 4);
            }
            var picture = atlas.Get(glyph.Font, glyph.Glyph, look, quarter, frame);
            if (picture.Page != null)
                Draw(picture, at);
        }
    }

    private void Draw(in GlyphPicture picture, Vector2 at)
    {
        var right = upright ? Vector2.UnitX : Vector2.Normalize(new(place.M11, place.M12));
        var down = upright ? Vector2.UnitY : Vector2.Normalize(new(place.M21, place.M22));
        right *= stretch;
        down *= stretch;
        var corner = at + right * picture.Left + down * picture.Top;
        var (width, height) = (right * picture.Area.Width, down * picture.Area.Height);
        var uv = picture.Area;
        const float Pixel = 1f / GlyphAtlas.PageSize;
        into.Quad([
            new() { Position = corner, Uv = new Vector2(uv.X, uv.Y) * Pixel, Color = color },
            new() { Position = corner + width, Uv = new Vector2(uv.XMax, uv.Y) * Pixel, Color = color },
            new() { Position = corner + width + height, Uv = new Vector2(uv.XMax, uv.YMax) * Pixel, Color = color },
            new() { Position = corner + height, Uv = new Vector2(uv.X, uv.YMax) * Pixel, Color = color },
        ], picture.Page!.Texture);
    }
}
