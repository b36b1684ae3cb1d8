using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Gravity and the ground, for games in which things fall.</summary>
public static class Ground
{
    /// <summary>
    /// Whether the game is flat and seen from above. In such a game, y points north instead of up. A flat game in which the player
    /// can jump is seen from the side, so everything falls as in 3D.
    /// </summary>
    public static bool NothingFalls => Tarv.GameSettings.horizontalPlane == HorizontalPlaneType.XY
        && Tarv.GameControls.playerControl is not { type: PlayerControlType.Button, useJump: true };

    public static Vector3 Gravity => NothingFalls ? Vector3.Zero : Physics.Gravity;

    /// <summary>Returns the point of the ground below a position, or null if there is none or if nothing falls in this game.</summary>
    public static Vector3? Below(Vector3 position, float distance, Layers layerMask) =>
        !NothingFalls && RaycastHelper.Cast(position, -Vector3.UnitY, out var hit, distance, layerMask) ? hit.Point : null;

    /// <summary>
    /// Moves a character, if there is one; a zero movement stops it. Characters push each other aside, but never off the ground in a
    /// game without gravity, since nothing would bring them back.
    /// </summary>
    public static void Move(CharacterMover? mover, Vector3 by)
    {
        if (!mover.IsAlive())
            return;
        var before = mover.Transform.Position.Z;
        mover.Move(by);
        if (!NothingFalls)
            return;
        var place = mover.Transform.Position;
        // An obstacle may have stopped the character halfway, so any height between the start and the end of the movement is allowed.
        var height = Math.Clamp(place.Z, before + MathF.Min(by.Z, 0), before + MathF.Max(by.Z, 0));
        if (place.Z != height)
            mover.Transform.Position = place with { Z = height };
    }
}
