/*
 * Draws lists of triangles into an array of colours on the processor, so that tests can look at
 * single pixels. Draw takes the indices of each command three at a time and gives the corners to
 * Fill, which picks the covered pixels, works out their colour from a box or a texture, applies
 * the mask and blends the result in. Later triangles lie over earlier ones, so the order of the
 * calls is the order of the layers; Of therefore draws the canvases before the GUI.
 */
using System;
using System.IO;
using System.Numerics;
using Halden;
using SkiaSharp;

namespace Support;

/// <summary>An image on which tests draw without a window. They can check its pixels, or save it as a PNG for people to look at.</summary>
public sealed class Picture
{
    /// <summary>
    /// Stored row by row from the top. In a picture 10 pixels wide, the pixel at (3, 2) has index
    /// 23.
    /// </summary>
    private readonly Color[] pixels;

    public Picture(int width, int height, Color background)
    {
        (Width, Height) = (width, height);
        pixels = new Color[width * height];
        Array.Fill(pixels, background);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The colour of a pixel, counted from the upper left.</summary>
    public Color this[int x, int y] => pixels[y * Width + x];

    /// <summary>Returns an image of what the world's canvases and GUI draw, without the images of the cameras.</summary>
    public static Picture Of(World world, Color background)
    {
        var picture = new Picture(world.Width, world.Height, background);
        picture.Draw(world.Drawing.Canvases);
        picture.Draw(world.Drawing.Gui);
        return picture;
    }

    public void Draw(DrawList list)
    {
        list.Finish();
        foreach (var command in list.Commands)
            for (var i = command.FirstIndex; i < command.FirstIndex + command.Indices; i += 3)
                Fill(command, list.Vertices[list.Indices[i]], list.Vertices[list.Indices[i + 1]], list.Vertices[list.Indices[i + 2]]);
    }

    public void Save(string path)
    {
        using var bitmap = new SKBitmap(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
                bitmap.SetPixel(x, y, Convert(this[x, y]));
        // The path must name a folder, since CreateDirectory throws on the empty string that a
        // bare file name leaves. File.Create does not make missing folders itself.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    private static SKColor Convert(Color color)
    {
        // Red is in the lowest byte and alpha in the highest, the same layout that Unpack reads.
        var rgba = color.ToRgba();
        return new((byte)rgba, (byte)(rgba >> 8), (byte)(rgba >> 16), (byte)(rgba >> 24));
    }

    private void Fill(DrawCommand command, DrawVertex a, DrawVertex b, DrawVertex c)
    {
        // Twice the area of the triangle, with a sign that depends on the order of its corners.
        // Swapping two corners makes it positive, so triangles of either winding are drawn and the
        // tests in Covers have one meaning.
        var area = Cross(a.Position, b.Position, c.Position);
        if (area < 0)
        {
            (b, c) = (c, b);
            area = -area;
        }
        // A triangle without area covers nothing, and the divisions by the area below would fail.
        if (area == 0)
            return;
        var min = Vector2.Min(a.Position, Vector2.Min(b.Position, c.Position));
        var max = Vector2.Max(a.Position, Vector2.Max(b.Position, c.Position));
        // The limits keep every index inside the array, even if the triangle reaches beyond the
        // picture.
        for (var y = Math.Max(0, (int)min.Y); y < Math.Min(Height, max.Y); y++)
            for (var x = Math.Max(0, (int)min.X); x < Math.Min(Width, max.X); x++)
            {
                var at = new Vector2(x + 0.5f, y + 0.5f);
                // Each value is twice the area of the triangle between the point and the side
                // opposite a corner. The three add up to the whole area, so dividing by it gives
                // the weights of the corners: at a itself, toA equals the area and the others are
                // 0.
                var (toA, toB, toC) = (Cross(b.Position, c.Position, at), Cross(c.Position, a.Position, at), Cross(a.Position, b.Position, at));
                if (!Covers(toA, b, c) || !Covers(toB, c, a) || !Covers(toC, a, b) || !command.Clip.Contains(at))
                    continue;
                var uv = (a.Uv * toA + b.Uv * toB + c.Uv * toC) / area;
                var color = (Unpack(a.Color) * toA + Unpack(b.Color) * toB + Unpack(c.Color) * toC) * (1 / area);
                // Box and ink are read from the first corner only, so all three corners need the
                // same ones. A box takes precedence over the texture, and its uv is a distance
                // from the centre of the box.
                if (a.Box != default)
                    color = Brush(uv, a.Box, color, Unpack(a.Ink));
                else if (command.Texture != null)
                    color *= Sample(command.Texture, uv);
                // Only the alpha of the mask counts. It is stretched over its area, whatever the
                // uv of the triangle is.
                if (command.Mask != null)
                    color.A *= Sample(command.Mask, (at - command.MaskArea.Position) / command.MaskArea.Size).A;
                Blend(ref pixels[y * Width + x], color);
            }
    }

    private static float Cross(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    /// <summary>
    /// Returns whether a point is on the inner side of a triangle's edge. If two triangles share the edge, a
    /// point exactly on the edge belongs to only one of them.
    /// </summary>
    private static bool Covers(float side, DrawVertex from, DrawVertex to)
    {
        // Both triangles have the same winding by now, so they run along a shared edge in opposite
        // directions. Only one of them sees it going up, or to the right if it is level.
        var edge = to.Position - from.Position;
        return side > 0 || side == 0 && (edge.Y < 0 || edge.Y == 0 && edge.X > 0);
    }

    /// <summary>
    /// Returns the colour of a pixel in a box with round corners. The border is even, unlike the brushed one in the window.
    /// </summary>
    private static Color Brush(Vector2 at, Vector4 box, Color fill, Color ink)
    {
        // The box holds half its width, half its height, the corner radius and the border's width.
        // The result is the distance to the outline, negative inside. With (10, 5, 2, 1), the
        // point (10, 0) gives 0 and (9, 0) gives -1, where ink and fill mix evenly.
        var corner = Vector2.Abs(at) - new Vector2(box.X, box.Y) + new Vector2(box.Z);
        var outside = Vector2.Max(corner, Vector2.Zero).Length() + MathF.Min(MathF.Max(corner.X, corner.Y), 0) - box.Z;
        var color = Color.Lerp(ink, fill, -outside - box.W + 0.5f);
        // Smooths the outline over one pixel: full alpha half a pixel inside, none half a pixel
        // outside.
        return color.WithAlpha(color.A * Maths.Clamp01(0.5f - outside));
    }

    private static Color Sample(Texture texture, Vector2 uv)
    {
        // Pixel centres lie at halves, so the shift makes whole numbers of them. In a texture 4
        // pixels wide, a u of 0.125 gives 0, exactly the first pixel.
        var at = uv * new Vector2(texture.Width, texture.Height) - new Vector2(0.5f);
        var (x, y) = (MathF.Floor(at.X), MathF.Floor(at.Y));
        // Without smoothing the weights become 0 or 1, which picks the nearest pixel instead of a
        // mixture.
        var (right, down) = texture.Smooth ? (at.X - x, at.Y - y) : (MathF.Round(at.X - x), MathF.Round(at.Y - y));
        return Color.Lerp(
            Color.Lerp(Pixel(texture, (int)x, (int)y), Pixel(texture, (int)x + 1, (int)y), right),
            Color.Lerp(Pixel(texture, (int)x, (int)y + 1), Pixel(texture, (int)x + 1, (int)y + 1), right), down);
    }

    /// <summary>
    /// Sample asks for neighbours, so x and y can be -1 or the texture's size. They stick to the
    /// border or wrap round to the other side.
    /// </summary>
    private static Color Pixel(Texture texture, int x, int y) => texture.Clamp
        ? texture.GetPixel(Math.Clamp(x, 0, texture.Width - 1), Math.Clamp(y, 0, texture.Height - 1))
        : texture.GetPixel((int)Maths.Repeat(x, texture.Width), (int)Maths.Repeat(y, texture.Height));

    private static Color Unpack(uint rgba) =>
        new((rgba & 255) / 255f, (rgba >> 8 & 255) / 255f, (rgba >> 16 & 255) / 255f, (rgba >> 24) / 255f);

    private static void Blend(ref Color under, Color over)
    {
        // Alpha is not multiplied into the colours, so the upper colour's share is its part of the
        // total alpha. Over a fully transparent pixel that share is 1, and the hidden colour below
        // does not show through. A total of 0 would divide by zero.
        var alpha = over.A + under.A * (1 - over.A);
        var mixed = Color.Lerp(under, over, alpha > 0 ? over.A / alpha : 0);
        under = mixed.WithAlpha(alpha);
    }
}
