using System;
using System.Numerics;

namespace Halden;

/// <summary>
/// Sky, sun disc and mist of a scene (skybox and fog), in the style of a print: a few flat colours that blend into each other.
/// </summary>
public sealed class Atmosphere : ScenePart
{
    /// <summary>Colour of the band along the upper edge of the sky.</summary>
    public Color top = Color.FromHex("#4d4f66");
    public Color sky = Color.FromHex("#e8915f");
    public Color horizon = Color.FromHex("#f0dcc0");
    public Color mist = Color.FromHex("#ecdcc2");

    /// <summary>Distance from the camera at which the mist begins, in world units.</summary>
    public float mistFrom = 18;

    /// <summary>Distance from the camera at which the mist hides everything, in world units.</summary>
    public float mistTo = 130;

    public Color sun = Color.FromHex("#d13324");

    /// <summary>
    /// Position of the sun disc, in degrees. x is its direction: 0 along the world's Z axis, 90 along X. y is its height above the horizon.
    /// </summary>
    public Vector2 sunAt = new(20, 12);

    /// <summary>Diameter of the sun disc, in degrees; 0 to hide it.</summary>
    public float sunSize = 9;

    /// <summary>How strongly drifting clouds show, from 0 to 1.</summary>
    public float clouds = 0.5f;

    /// <summary>Tint that all colours in the shade are multiplied by.</summary>
    public Color shade = Color.FromHex("#7d82a0");

    /// <summary>Direction from the camera to the centre of the sun disc.</summary>
    public Vector3 SunDirection
    {
        get => Vector3.Transform(Vector3.UnitZ, Maths.FromEuler(new(-sunAt.Y, sunAt.X, 0)));
        set => sunAt = new Vector2(MathF.Atan2(value.X, value.Z), MathF.Atan2(value.Y, MathF.Sqrt(value.X * value.X + value.Z * value.Z))) * Maths.ToDegrees;
    }
}
