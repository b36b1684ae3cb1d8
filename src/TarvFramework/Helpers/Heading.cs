using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The direction in which an object faces, in degrees. An object that replaces another one can take over its heading.</summary>
/// <param name="Z">The angle about z. If it is null, an object that takes over this heading keeps its own angle about z.</param>
public readonly record struct Heading(float Y, float? Z = null)
{
    /// <summary>Converts a number from the project's data, which is the angle about y even in 2D games.</summary>
    public static implicit operator Heading(float y) => new(y);

    public static Heading Of(Transform place) => Of(place.EulerAngles);

    /// <summary>
    /// Returns the direction in which an object with these Euler angles faces. In 2D games seen from above, this needs two angles:
    /// figures turn about z, and their pictures can be flipped about y.
    /// </summary>
    public static Heading Of(Vector3 angles) => new(angles.Y, Ground.NothingFalls ? angles.Z : null);

    public Vector3 ApplyTo(Vector3 angles) => angles with { Y = Y, Z = Z ?? angles.Z };
}
