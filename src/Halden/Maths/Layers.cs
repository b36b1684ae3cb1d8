/*
 * Packs a set of layers into one int, with bit n for layer n.
 */
namespace Halden;

/// <summary>A layer mask: any selection of the 32 layers.</summary>
public readonly record struct Layers(int Bits)
{
    /// <summary>All 32 layers.</summary>
    public static Layers All => new(-1);
    public static Layers None => new(0);

    public static Layers Of(params int[] layers)
    {
        var bits = 0;
        foreach (var layer in layers)
            bits |= 1 << layer;
        return new(bits);
    }

    /// <summary>
    /// Layer 31 is the sign bit, so its masked result is negative: test against zero, not for
    /// greater.
    /// </summary>
    public bool Has(int layer) => (Bits & 1 << layer) != 0;

    public static implicit operator Layers(int bits) => new(bits);
    public static implicit operator int(Layers layers) => layers.Bits;
}
