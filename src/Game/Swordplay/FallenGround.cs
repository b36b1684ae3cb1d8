using System;
using System.Numerics;

/// <summary>The ground that a fallen fighter and his weapon cover. Knows no scene.</summary>
public static class FallenGround
{
    /// <summary>Half the width of a lying body with a foot beside it, and how far from his middle its ends are, in metres.</summary>
    private const float HalfWidth = 0.5f, Feet = -1, Head = 1.2f;

    /// <summary>How wide the strip is in which the weapon lies, and how far ahead of his middle the hand is that holds it, in metres.</summary>
    private const float Strip = 1, Hand = 1;

    /// <summary>How far beyond the weapon's point a foot still touches it, in metres.</summary>
    private const float Foot = 0.3f;

    /// <summary>Returns the shortest direction off this ground, with a length of 1. It is zero for somebody who stands beside it.</summary>
    /// <param name="place">Where somebody stands, as the fallen fighter sees it: his head and his weapon point ahead, the weapon on his right.</param>
    /// <param name="weapon">The length of that weapon, in metres.</param>
    public static Vector3 WayOff(Vector3 place, float weapon)
    {
        if (place.Z is > Feet and <= Head)
            return MathF.Abs(place.X) < HalfWidth ? new(place.X < 0 ? -1 : 1, 0, 0) : Vector3.Zero;
        return place.Z > Head && place.Z < Hand + weapon + Foot && place.X is > 0 and < Strip ? -Vector3.UnitX : Vector3.Zero;
    }
}
