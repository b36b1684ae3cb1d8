using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Draws the patterns on clothes, once when the game starts. Four patterns share a texture, one in each colour channel.</summary>
internal static unsafe class ClothPatterns
{
    /// <summary>The number of textures with patterns.</summary>
    public const int Textures = 2;

    /// <summary>The number of patterns in each texture.</summary>
    public const int InTexture = 4;

    private const int Size = 256;

    /// <summary>The width of a soft edge, relative to the size of the pattern.</summary>
    private const float Edge = 1.5f / Size;

    /// <summary>All patterns, in the order of the numbers that meshes use. art/palette.py has the same list.</summary>
    private static readonly Func<Vector2, float>[] patterns = [Waves, Hemp, Drops, Stripes, Checks, Scales, Lattice, Strands];

    /// <summary>Returns the pixels of a texture with four patterns, one in each channel, followed by its mipmaps. Takes a moment.</summary>
    /// <param name="first">The number of the first of the four patterns.</param>
    public static byte[] Draw(int first)
    {
        var pixels = new byte[(Size * Size + Mipmaps.Room(Size, Size)) * 4];
        for (var i = 0; i < Size * Size * 4; i++)
        {
            var at = new Vector2(i / 4 % Size + 0.5f, i / 4 / Size + 0.5f) / Size;
            pixels[i] = (byte)(255 * Math.Clamp(patterns[first + i % 4](at), 0, 1));
        }
        Mipmaps.Add(MemoryMarshal.Cast<byte, uint>(pixels.AsSpan()), Size, Size);
        return pixels;
    }

    public static uint Load(byte[] pixels)
    {
        fixed (byte* data = pixels)
        {
            var id = Rlgl.LoadTexture(data, Size, Size, PixelFormat.UncompressedR8G8B8A8, 1 + BitOperations.Log2(Size));
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_REPEAT);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_REPEAT);
            return id;
        }
    }

    /// <summary>Returns 1 inside a shape and 0 outside it, with a soft edge. The distance to the edge is negative inside.</summary>
    private static float Ink(float distance) => 0.5f - distance / Edge;

    private static float Line(float distance, float width) => Ink(MathF.Abs(distance) - width / 2);

    private static float Bump(float x) => MathF.Abs(x - MathF.Round(x));

    /// <summary>Calculates one point of a pattern with overlapping rows of rings. The pattern is twice as wide as high.</summary>
    private static float Waves(Vector2 at)
    {
        for (var row = -1; row <= 3; row++)
        {
            var from = new Vector2(Bump(at.X + (row & 1) * 0.5f), (at.Y - row * 0.5f + 0.5f) / 2);
            var distance = from.Length();
            if (distance < 0.5f)
                return MathF.Max(Line(distance - 0.475f, 0.055f), MathF.Max(Line(distance - 0.33f, 0.055f), MathF.Max(Line(distance - 0.19f, 0.05f), Ink(distance - 0.06f))));
        }
        return 0;
    }

    /// <summary>Calculates one point of a pattern of six-leaved stars, which consist of equilateral triangles.</summary>
    private static float Hemp(Vector2 at)
    {
        // Finds the triangle that contains the point. Then a, b and c say how near the point is to each corner; together they are 1.
        var (right, up) = (at.X - at.Y, at.Y * 2);
        var (a, b) = (right - MathF.Floor(right), up - MathF.Floor(up));
        if (a + b > 1)
        {
            var mirrored = 1 - b;
            b = 1 - a;
            a = mirrored;
        }
        var c = 1 - a - b;
        var rim = MathF.Min(a, MathF.Min(b, c)) * 0.866f;
        var rib = MathF.Min(a >= MathF.Max(b, c) ? MathF.Abs(b - c) : 1, MathF.Min(b >= MathF.Max(a, c) ? MathF.Abs(a - c) : 1, c >= MathF.Max(a, b) ? MathF.Abs(a - b) : 1)) * 0.5f;
        return Line(MathF.Min(rim, rib), 0.06f);
    }

    private static float Drops(Vector2 at)
    {
        var row = at.Y < 0.5f ? 0 : 1;
        var (x, y) = (Bump(at.X + 0.25f + row * 0.5f), at.Y * 2 - row - 0.38f);
        // The shape of a drop: round at the bottom, pointed at the top.
        return y < 0 ? Ink(new Vector2(x, y * 0.55f).Length() - 0.15f) : Ink(x - 0.15f * (1 - y / 0.48f) * (1 + y));
    }

    /// <summary>Calculates one point of a pattern with a broad stripe and a thin one.</summary>
    private static float Stripes(Vector2 at) => MathF.Max(Line(at.X - 0.32f, 0.32f), Line(at.X - 0.76f, 0.09f));

    private static float Checks(Vector2 at)
    {
        var (x, y) = (Bump(at.X) - 0.25f, Bump(at.Y) - 0.25f);
        return Ink(MathF.Min(MathF.Abs(x), MathF.Abs(y)) * -MathF.Sign(x * y));
    }

    private static float Scales(Vector2 at) => Ink((Bump(at.X + 0.5f) - (1 - at.Y) / 2 + 0.02f) * 0.9f);

    /// <summary>Calculates one point of a pattern with broad stripes in both directions, darkest where they cross.</summary>
    private static float Lattice(Vector2 at) => 0.5f * Math.Clamp(Line(at.X - 0.5f, 0.5f), 0, 1) + 0.5f * Math.Clamp(Line(at.Y - 0.5f, 0.5f), 0, 1);

    /// <summary>Calculates one point of a pattern with a few slightly curved strands of combed hair.</summary>
    private static float Strands(Vector2 at)
    {
        var x = at.X + 0.02f * MathF.Sin(at.Y * MathF.Tau);
        return MathF.Max(MathF.Max(Line(Bump(x - 0.10f), 0.05f), Line(Bump(x - 0.36f), 0.09f)), MathF.Max(Line(Bump(x - 0.56f), 0.03f), Line(Bump(x - 0.83f), 0.06f)));
    }
}
