using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>How somebody is turned, in degrees, where he takes over another one's place.</summary>
/// <param name="Z">None keeps his own.</param>
public readonly record struct Heading(float Y, float? Z = null)
{
    /// <summary>A number that an author has typed is the angle about y in every game.</summary>
    public static implicit operator Heading(float y) => new(y);

    public static Heading Of(Transform place) => Of(place.EulerAngles);

    /// <summary>Seen from above, flat figures turn about z; a picture can be turned round about y besides.</summary>
    public static Heading Of(Vector3 angles) => new(angles.Y, Ground.NothingFalls ? angles.Z : null);

    public Vector3 ApplyTo(Vector3 angles) => angles with { Y = Y, Z = Z ?? angles.Z };
}
