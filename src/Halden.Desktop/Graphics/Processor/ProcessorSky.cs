using System;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Halden.Desktop;

/// <summary>
/// Calculates the colours of the sky as sky.frag does, but with the processor's vector instructions.
/// </summary>
internal sealed class ProcessorSky
{
    private SkySettings settings;
    private Viewport viewport;

    /// <summary>The direction from the camera to the lower left corner of the viewport.</summary>
    private Vector3 corner;

    /// <summary>The difference between the directions to the lower right and to the lower left corner of the viewport.</summary>
    private Vector3 right;

    /// <summary>The difference between the directions to the upper left and to the lower left corner of the viewport.</summary>
    private Vector3 up;

    public void Begin(in SkySettings settings, Viewport viewport)
    {
        (this.settings, this.viewport) = (settings, viewport);
        corner = FindWay(-1, -1);
        right = FindWay(1, -1) - corner;
        up = FindWay(-1, 1) - corner;
    }

    /// <summary>Returns the colours of the sky for eight pixels of one row.</summary>
    /// <param name="x">The pixels' columns in the image.</param>
    /// <param name="y">The row in the image, counted from the bottom.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Vector256<uint> Find(Vector256<float> x, int y)
    {
        var heightOnScreen = (y + 0.5f - viewport.Y) / viewport.Height;
        var start = corner + up * heightOnScreen + right * ((0.5f - viewport.X) / viewport.Width);
        var step = right / viewport.Width;
        var way = new Channels(Vector256.Create(start.X) + x * step.X, Vector256.Create(start.Y) + x * step.Y, Vector256.Create(start.Z) + x * step.Z);
        way *= Vector256<float>.One / way.Length;

        // The colours blend into each other, as if wiped with a damp brush on the printing block.
        var color = new Channels(settings.Horizon).Mix(settings.Sky, Rise(0.03f, 0.24f, way.Y)).Mix(settings.Top, Rise(0.22f, 0.5f, way.Y));
        // The upper edge of the image has the darkest colour, wherever the camera looks.
        color = color.Mix(settings.Top, settings.Edge * Rise(0.76f, 0.98f, Vector256.Create(heightOnScreen)));
        if (settings.SunSize > 0)
            color = color.Mix(settings.Sun, Vector256<float>.One - Rise(settings.SunSize - 0.0025f, settings.SunSize, (way - new Channels(settings.SunWay)).Length));
        color = AddClouds(color, way).Mix(settings.Mist, Vector256<float>.One - Rise(-0.01f, 0.07f, way.Y));
        return color.Pack();
    }

    /// <summary>Adds the clouds: four long bands with round ends. They don't overlap, so only one is calculated for each point.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Channels AddClouds(Channels color, Channels way)
    {
        // Finds the height and the thickness of the nearest band of clouds. Starts with the numbers of the lowest band. Then adds the
        // differences from each band to the next higher one, up to the nearest band.
        var (second, third, fourth) = (IsAbove(way.Y, 0.102f), IsAbove(way.Y, 0.143f), IsAbove(way.Y, 0.198f));
        var off = Vector256.Abs(way.Y - Vector256.Create(0.085f) - second * 0.033493f - third * 0.049979f - fourth * 0.059331f);
        var thin = Vector256.Create(0.0065f) + second * 0.000282f - third * 0.000841f + fourth * 0.001383f;
        return Vector256.LessThanAny(off, thin) ? AddClouds(color, way, second + third + fourth, off, thin) : color;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private Channels AddClouds(Channels color, Channels way, Vector256<float> band, Vector256<float> off, Vector256<float> thin)
    {
        var turn = 3 * FindAngle(way.X, way.Z);
        // There are no clouds directly in the south. At that point, the angle jumps from one end of its range
        // to the other, which would cut through a cloud.
        var rest = Rise(7.6f, 9.3f, Vector256.Abs(turn));
        var along = FindNoise(turn * (Vector256.Create(1.1f) + 0.3f * band) + band * 7.3f + Vector256.Create(settings.Time * 0.004f), band * 3.1f);
        var cover = (along - rest - Vector256.Create(1 - settings.Clouds * 0.75f)) * 9;
        var wide = thin * Vector256.Sqrt(Vector256.Min(Vector256.Max(cover, Vector256<float>.Zero), Vector256<float>.One));
        var share = Vector256.Create(0.92f) * (Vector256<float>.One - Ease((off - wide) * (1 / 0.0015f) + Vector256<float>.One));
        return color.Mix(settings.Horizon, share & Vector256.GreaterThanOrEqual(wide, Vector256.Create(0.0008f)));
    }

    /// <summary>Returns 1 for points above a height, and 0 for the others.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<float> IsAbove(Vector256<float> y, float height) => Vector256.GreaterThanOrEqual(y, Vector256.Create(height)) & Vector256<float>.One;

    /// <summary>
    /// Returns the angle between the north and a direction, in radians from −π to π; positive to the east. The error is less than 0.001.
    /// </summary>
    private static Vector256<float> FindAngle(Vector256<float> east, Vector256<float> north)
    {
        var (x, y) = (Vector256.Abs(east), Vector256.Abs(north));
        var share = Vector256.Min(x, y) / Vector256.Max(x, y);
        var square = share * share;
        var angle = ((-0.0464965f * square + Vector256.Create(0.1593142f)) * square - Vector256.Create(0.3276228f)) * square * share + share;
        angle = Vector256.ConditionalSelect(Vector256.GreaterThan(x, y), Vector256.Create(MathF.PI / 2) - angle, angle);
        angle = Vector256.ConditionalSelect(Vector256.LessThan(north, Vector256<float>.Zero), Vector256.Create(MathF.PI) - angle, angle);
        return Vector256.ConditionalSelect(Vector256.LessThan(east, Vector256<float>.Zero), -angle, angle);
    }

    /// <summary>Returns the same noise as the function in common.glsl, from 0 to 1.</summary>
    private static Vector256<float> FindNoise(Vector256<float> x, Vector256<float> y)
    {
        var (column, row) = (Vector256.Floor(x), Vector256.Floor(y));
        var (across, up) = (Ease(x - column), Ease(y - row));
        var (right, above) = (column + Vector256<float>.One, row + Vector256<float>.One);
        var lower = Hash(column, row) + (Hash(right, row) - Hash(column, row)) * across;
        var upper = Hash(column, above) + (Hash(right, above) - Hash(column, above)) * across;
        return lower + (upper - lower) * up;
    }

    private static Vector256<float> Hash(Vector256<float> x, Vector256<float> y)
    {
        (x, y) = (Fraction(x * 123.34f), Fraction(y * 456.21f));
        var sum = x * (x + Vector256.Create(45.32f)) + y * (y + Vector256.Create(45.32f));
        return Fraction((x + sum) * (y + sum));
    }

    private static Vector256<float> Fraction(Vector256<float> x) => x - Vector256.Floor(x);

    /// <summary>
    /// Returns 0 where <paramref name="x"/> is below <paramref name="from"/>, 1 where it is above
    /// <paramref name="to"/>, and a smooth transition in between.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<float> Rise(float from, float to, Vector256<float> x) => Ease((x - Vector256.Create(from)) * (1 / (to - from)));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<float> Ease(Vector256<float> share)
    {
        share = Vector256.Min(Vector256.Max(share, Vector256<float>.Zero), Vector256<float>.One);
        return share * share * (Vector256.Create(3f) - 2 * share);
    }

    private Vector3 FindWay(float x, float y)
    {
        var far = Vector4.Transform(new Vector4(x, y, 1, 1), settings.ToWorld);
        return new Vector3(far.X, far.Y, far.Z) / far.W - settings.Eye;
    }
}
