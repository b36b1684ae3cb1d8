using System;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>
/// The texture of the paper on which each frame seems to be printed. Its red channel contains the uneven ink, the green one the fibres.
/// </summary>
internal static unsafe class PaperGrain
{
    public const int GrainSize = 512;

    private static readonly Lazy<byte[]> pixels = new(MakePixels);

    /// <summary>
    /// Starts to create the paper texture on another thread. Called before the window opens, so that both happen at the same time.
    /// </summary>
    public static void Prepare() => Task.Run(static () => pixels.Value);

    /// <summary>Loads the texture of the paper into graphics memory, and returns its number in OpenGL.</summary>
    public static uint MakeGrain(bool hasPaper)
    {
        fixed (byte* data = Pixels(hasPaper))
        {
            var id = Rlgl.LoadTexture(data, GrainSize, GrainSize, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_NEAREST);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_NEAREST);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_REPEAT);
            Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_REPEAT);
            return id;
        }
    }

    /// <summary>
    /// Returns the texture of the paper for drawing without a graphics card. Each of its pixels is repeated
    /// <paramref name="zoom"/> times in both directions.
    /// </summary>
    public static PixelMemory MakeGrain(bool hasPaper, int zoom)
    {
        var grain = new PixelMemory(GrainSize * zoom, GrainSize * zoom);
        var from = MemoryMarshal.Cast<byte, uint>(Pixels(hasPaper));
        for (var y = 0; y < grain.Height; y++)
            for (var x = 0; x < grain.Width + PixelMemory.Group; x++)
                grain.Row(y)[x] = from[y / zoom * GrainSize + x / zoom % GrainSize];
        return grain;
    }

    /// <summary>Returns the pixels of the texture. Without paper, all are of a medium grey, which leaves every colour as it is.</summary>
    private static byte[] Pixels(bool hasPaper)
    {
        if (hasPaper)
            return pixels.Value;
        var even = new byte[GrainSize * GrainSize * 4];
        Array.Fill(even, (byte)128);
        return even;
    }

    private static byte[] MakePixels()
    {
        var random = new Random(7);
        var (blots, fibres) = (Blots(random), Fibres(random));
        var made = new byte[GrainSize * GrainSize * 4];
        for (var i = 0; i < GrainSize * GrainSize; i++)
        {
            made[i * 4] = Byte(blots[i]);
            made[i * 4 + 1] = Byte(fibres[i]);
            made[i * 4 + 3] = 255;
        }
        return made;
    }

    /// <summary>Returns the pattern of the uneven ink: soft clouds, and the grain of the wooden printing block.</summary>
    private static float[] Blots(Random random)
    {
        var blots = new float[GrainSize * GrainSize];
        foreach (var (columns, rows, weight) in new[] { (4, 5, 0.35f), (9, 13, 0.25f), (6, 128, 0.22f), (256, 256, 0.18f) })
        {
            var grid = new float[columns * rows];
            for (var i = 0; i < grid.Length; i++)
                grid[i] = random.NextSingle();
            for (var y = 0; y < GrainSize; y++)
                for (var x = 0; x < GrainSize; x++)
                    blots[y * GrainSize + x] += weight * Sample(grid, columns, rows, x / (float)GrainSize, y / (float)GrainSize);
        }
        return blots;
    }

    private static float Sample(float[] grid, int columns, int rows, float x, float y)
    {
        var (column, row) = ((int)(x * columns), (int)(y * rows));
        var (right, down) = (Ease(x * columns - column), Ease(y * rows - row));
        float At(int c, int r) => grid[r % rows * columns + c % columns];
        var upper = At(column, row) + (At(column + 1, row) - At(column, row)) * right;
        var lower = At(column, row + 1) + (At(column + 1, row + 1) - At(column, row + 1)) * right;
        return upper + (lower - upper) * down;
    }

    private static float Ease(float share) => share * share * (3 - 2 * share);

    /// <summary>Returns the fibres of the paper: long, slightly curled threads on a background of fine noise.</summary>
    private static float[] Fibres(Random random)
    {
        var fibres = new float[GrainSize * GrainSize];
        for (var i = 0; i < fibres.Length; i++)
            fibres[i] = 0.5f + (random.NextSingle() - 0.5f) * 0.3f;
        for (var thread = 0; thread < 260; thread++)
        {
            var (x, y) = (random.NextSingle() * GrainSize, random.NextSingle() * GrainSize);
            var (angle, bend) = (random.NextSingle() * MathF.Tau, (random.NextSingle() - 0.5f) * 0.09f);
            var strength = 0.08f + random.NextSingle() * 0.15f;
            var length = 14 + random.Next(46);
            for (var step = 0; step < length; step++)
            {
                var at = ((int)y & GrainSize - 1) * GrainSize + ((int)x & GrainSize - 1);
                fibres[at] += strength * MathF.Sin(MathF.PI * step / length);
                angle += bend + (random.NextSingle() - 0.5f) * 0.12f;
                x += MathF.Cos(angle);
                y += MathF.Sin(angle);
            }
        }
        return fibres;
    }

    private static byte Byte(float value) => (byte)Math.Clamp(value * 255, 0, 255);
}
