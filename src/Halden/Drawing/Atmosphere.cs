using System;
using System.Numerics;

namespace Halden;

/// <summary>Skybox and fog: sky, sun disc and mist of a scene, as a print shows them: a few flat colours that run into each other.</summary>
public sealed class Atmosphere : ScenePart
{
    /// <summary>The band along the upper edge of the sky.</summary>
    public Color top = Color.FromHex("#4d4f66");
    public Color sky = Color.FromHex("#e8915f");
    public Color horizon = Color.FromHex("#f0dcc0");
    public Color mist = Color.FromHex("#ecdcc2");

    /// <summary>Distances at which the mist begins and has swallowed everything.</summary>
    public float mistFrom = 18;
    public float mistTo = 130;

    public Color sun = Color.FromHex("#d13324");

    /// <summary>Where the disc stands: x is its direction round the horizon, y its height, in degrees.</summary>
    public Vector2 sunAt = new(20, 12);

    /// <summary>In degrees; 0 hides the disc.</summary>
    public float sunSize = 9;

    /// <summary>Drifting bands of cloud, 0 to 1.</summary>
    public float clouds = 0.5f;

    /// <summary>Multiplied into what lies in the shade.</summary>
    public Color shade = Color.FromHex("#7d82a0");

    /// <summary>From the eye to the disc's middle.</summary>
    public Vector3 SunWay
    {
        get => Vector3.Transform(Vector3.UnitZ, Maths.FromEuler(new(-sunAt.Y, sunAt.X, 0)));
        set => sunAt = new Vector2(MathF.Atan2(value.X, value.Z), MathF.Atan2(value.Y, MathF.Sqrt(value.X * value.X + value.Z * value.Z))) * Maths.ToDegrees;
    }
}
