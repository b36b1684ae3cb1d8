using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Halden;

/// <summary>How the glyphs of a font are drawn.</summary>
/// <param name="Size">Font size, in pixels of the window.</param>
/// <param name="Width">How wide the letters are drawn; 1 for the usual width.</param>
internal readonly record struct GlyphLook(float Size, float Width, FontStyle Style);

/// <summary>The image of a glyph in the atlas, and its place relative to the pen.</summary>
/// <param name="Page">The page that holds the glyph; null for glyphs without ink, such as spaces.</param>
/// <param name="Area">The glyph's rectangle on the page, in pixels, with a transparent edge all round.</param>
/// <param name="Left">Distance from the pen to the left side of the area, in pixels.</param>
/// <param name="Top">Vertical distance from the baseline to the area's upper side, in pixels. Negative if that side is above the baseline.</param>
internal readonly record struct GlyphPicture(AtlasPage? Page, Rect Area, int Left, int Top);

/// <summary>
/// Images of all glyphs in use. A glyph has a separate image for each size and style, and for each
/// horizontal position within a pixel, in steps of a quarter.
/// </summary>
internal sealed class GlyphAtlas
{
    public const int PageSize = 1024;

    /// <summary>How much wider bold letters are than normal ones, relative to the font size.</summary>
    public const float Thickening = 1f / 32;

    private const int MaxPages = 8;
    private const float Slant = -0.2f;

    private readonly Dictionary<(Font, ushort, GlyphLook, int), GlyphPicture> pictures = [];
    private readonly List<AtlasPage> pages = [];
    private readonly SKPaint ink = new() { IsAntialias = true, Color = SKColors.White };
    private int frame;

    /// <param name="quarter">How far to the right of a whole pixel the glyph begins, in quarters of a pixel.</param>
    public GlyphPicture Get(Font font, ushort glyph, GlyphLook look, int quarter, int currentFrame)
    {
        if (frame != currentFrame)
            Renew(currentFrame);
        if (!pictures.TryGetValue((font, glyph, look, quarter), out var picture))
            picture = pictures[(font, glyph, look, quarter)] = Draw(font, glyph, look, quarter / 4f);
        return picture;
    }

    /// <summary>Updates the textures that contain the glyphs, so that new glyphs appear on the screen. Called once per frame.</summary>
    public void Flush()
    {
        foreach (var page in pages)
            page.Flush();
    }

    /// <summary>
    /// Empties the atlas if it has too many pages. Called only at the beginning of a frame, since the
    /// texts of a frame refer to places in the atlas.
    /// </summary>
    private void Renew(int currentFrame)
    {
        frame = currentFrame;
        if (pages.Count <= MaxPages)
            return;
        pictures.Clear();
        pages.RemoveRange(1, pages.Count - 1);
        pages[0].Clear();
    }

    private GlyphPicture Draw(Font font, ushort glyph, GlyphLook look, float shift)
    {
        using var drawn = new SKFont(font.Typeface, look.Size, look.Width)
        {
            Subpixel = true,
            Hinting = SKFontHinting.Slight,
            Embolden = (look.Style & FontStyle.Bold) != 0,
            SkewX = (look.Style & FontStyle.Italic) != 0 ? Slant : 0,
        };
        using var path = drawn.GetGlyphPath(glyph);
        if (path == null || path.IsEmpty)
            return default;
        var bounds = path.Bounds;
        var (left, top) = ((int)MathF.Floor(bounds.Left + shift) - 1, (int)MathF.Floor(bounds.Top) - 1);
        var width = Math.Min(PageSize, (int)MathF.Ceiling(bounds.Right + shift) + 1 - left);
        var height = Math.Min(PageSize, (int)MathF.Ceiling(bounds.Bottom) + 1 - top);
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8));
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Translate(shift - left, -top);
            canvas.DrawPath(path, ink);
        }
        var page = PageFor(width, height, out var x, out var y);
        page.Write(x, y, width, height, bitmap.GetPixelSpan(), bitmap.RowBytes);
        return new(page, new(x, y, width, height), left, top);
    }

    private AtlasPage PageFor(int width, int height, out int x, out int y)
    {
        foreach (var open in pages)
            if (open.TryReserve(width, height, out x, out y))
                return open;
        var page = new AtlasPage(PageSize);
        pages.Add(page);
        page.TryReserve(width, height, out x, out y);
        return page;
    }
}

/// <summary>A texture that is filled with glyphs row by row.</summary>
internal sealed class AtlasPage
{
    private readonly List<Row> rows = [];

    /// <summary>The first row of pixels that has changed since the last <see cref="Flush"/>, and the row below the last changed one.</summary>
    private int firstChanged = int.MaxValue, behindChanged;

    public AtlasPage(int size)
    {
        Texture = new Texture(size, size) { Name = "Letters" };
        Clear();
    }

    private record struct Row(int Top, int Height, int Used);

    /// <summary>The image of the page. It is white everywhere; the letters are in its alpha channel.</summary>
    public Texture Texture { get; }

    public void Clear()
    {
        rows.Clear();
        Texture.Pixels.AsSpan().Fill(255);
        for (var i = 3; i < Texture.Pixels.Length; i += 4)
            Texture.Pixels[i] = 0;
        (firstChanged, behindChanged) = (0, Texture.Height);
    }

    public bool TryReserve(int width, int height, out int x, out int y)
    {
        var (best, waste) = (-1, int.MaxValue);
        for (var i = 0; i < rows.Count; i++)
            if (rows[i].Height >= height && rows[i].Height - height < waste && rows[i].Used + width <= Texture.Width)
                (best, waste) = (i, rows[i].Height - height);
        var below = rows.Count == 0 ? 0 : rows[^1].Top + rows[^1].Height;
        // Rows that are much taller than the glyph are kept for taller glyphs.
        if ((best < 0 || waste > height / 4) && below + height <= Texture.Height)
        {
            rows.Add(new(below, Math.Min(height + 2, Texture.Height - below), 0));
            best = rows.Count - 1;
        }
        (x, y) = best < 0 ? default : (rows[best].Used, rows[best].Top);
        if (best >= 0)
            rows[best] = rows[best] with { Used = x + width };
        return best >= 0;
    }

    public void Write(int x, int y, int width, int height, ReadOnlySpan<byte> coverage, int stride)
    {
        for (var row = 0; row < height; row++)
        {
            var to = ((y + row) * Texture.Width + x) * 4 + 3;
            for (var i = 0; i < width; i++)
                Texture.Pixels[to + i * 4] = coverage[row * stride + i];
        }
        firstChanged = Math.Min(firstChanged, y);
        behindChanged = Math.Max(behindChanged, y + height);
    }

    public void Flush()
    {
        if (firstChanged >= behindChanged)
            return;
        Texture.Apply(firstChanged, behindChanged - firstChanged);
        (firstChanged, behindChanged) = (int.MaxValue, 0);
    }
}
