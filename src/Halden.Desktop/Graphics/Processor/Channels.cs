using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using System.Runtime.Intrinsics.X86;

namespace Halden.Desktop;

/// <summary>Red, green and blue of eight pixels, or X, Y and Z of eight directions.</summary>
internal readonly struct Channels(Vector256<float> x, Vector256<float> y, Vector256<float> z)
{
    public readonly Vector256<float> X = x, Y = y, Z = z;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Channels(Vector3 all) : this(Vector256.Create(all.X), Vector256.Create(all.Y), Vector256.Create(all.Z))
    {
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Channels(Color all) : this(Vector256.Create(all.R), Vector256.Create(all.G), Vector256.Create(all.B))
    {
    }

    public Vector256<float> Length
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => Vector256.Sqrt(X * X + Y * Y + Z * Z);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Channels operator *(Channels all, Vector256<float> factor) => new(all.X * factor, all.Y * factor, all.Z * factor);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Channels operator -(Channels a, Channels b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    /// <summary>Blends the colours with another one. A share of 0 keeps them, 1 replaces them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Channels Mix(Color other, Vector256<float> share) => new(
        X + (Vector256.Create(other.R) - X) * share, Y + (Vector256.Create(other.G) - Y) * share, Z + (Vector256.Create(other.B) - Z) * share);

    /// <summary>Returns the colours as opaque pixels of four bytes: red, green, blue and alpha.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector256<uint> Pack() => Pack(X) | Pack(Y) << 8 | Pack(Z) << 16 | Vector256.Create(0xFF000000);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector256<uint> Pack(Vector256<float> channel) => Avx.ConvertToVector256Int32(channel * 255).AsUInt32();
}
