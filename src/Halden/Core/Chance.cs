using System.Numerics;

namespace Halden;

/// <summary>The random number generator of the current world. Worlds with the same seed get the same numbers.</summary>
public static class Chance
{
    /// <summary>
    /// Returns a random integer between two bounds. <paramref name="from"/> itself can be returned, but <paramref name="to"/> can't,
    /// unless both are equal. The larger bound can also come first.
    /// </summary>
    public static int Int(int from, int to) =>
        from == to ? from : from < to ? World.Current.Chance.Next(from, to) : World.Current.Chance.Next(to + 1, from + 1);

    /// <summary>Returns a random number between two bounds, which are both included and can come in either order.</summary>
    public static float Float(float from, float to) =>
        from + (to - from) * (World.Current.Chance.Next(0, 1 << 24) / (float)((1 << 24) - 1));

    /// <summary>A random number from 0 to 1, both included.</summary>
    public static float Share => Float(0, 1);

    /// <summary>A random point in a sphere with a radius of 1 around the origin.</summary>
    public static Vector3 InSphere
    {
        get
        {
            Vector3 point;
            do
                point = new(Float(-1, 1), Float(-1, 1), Float(-1, 1));
            while (point.LengthSquared() > 1);
            return point;
        }
    }
}
