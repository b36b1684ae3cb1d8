using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Gravity and the ground. 2D games that are seen from above have neither.</summary>
public static class Ground
{
    /// <summary>
    /// Whether this is a 2D game that is seen from above, so that y points north instead of up. A 2D game in which
    /// the player can jump counts as seen from the side.
    /// </summary>
    public static bool NothingFalls => Tarv.GameSettings.horizontalPlane == HorizontalPlaneType.XY
        && Tarv.GameControls.playerControl is not { type: PlayerControlType.Button, useJump: true };

    public static Vector3 Gravity => NothingFalls ? Vector3.Zero : Physics.Gravity;

    /// <summary>
    /// Returns the point of the ground directly below a position. Null if there is no ground within the distance, or if
    /// <see cref="NothingFalls"/> is true.
    /// </summary>
    public static Vector3? Below(Vector3 position, float distance, Layers layerMask) =>
        !NothingFalls && RaycastHelper.Cast(position, -Vector3.UnitY, out var hit, distance, layerMask) ? hit.Point : null;

    /// <summary>
    /// Moves a character by a vector, in units. Call this once more with zero when the character stops. Does
    /// nothing if <paramref name="mover"/> is missing.
    /// </summary>
    public static void Move(CharacterMover? mover, Vector3 by)
    {
        if (!mover.IsAlive())
            return;
        if (!NothingFalls)
        {
            mover.Move(by);
            return;
        }
        var before = mover.Transform.Position.Z;
        mover.MoveFlat(by);
        var place = mover.Transform.Position;
        // The character must not rise or fall further than the caller wanted. Less is fine: an obstacle may have been in the way.
        var height = Math.Clamp(place.Z, before + MathF.Min(by.Z, 0), before + MathF.Max(by.Z, 0));
        if (place.Z != height)
            mover.Transform.Position = place with { Z = height };
    }
}
