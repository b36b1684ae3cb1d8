using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What things fall on, in games in which they fall.</summary>
public static class Ground
{
    /// <summary>
    /// A flat game that is seen from above: there y leads to the north, not up. One in which the player can jump is seen from the
    /// side, and everything falls as in 3D.
    /// </summary>
    public static bool NothingFalls => Tarv.GameSettings.horizontalPlane == HorizontalPlaneType.XY
        && Tarv.GameControls.playerControl is not { type: PlayerControlType.Button, useJump: true };

    public static Vector3 Gravity => NothingFalls ? Vector3.Zero : Physics.Gravity;

    /// <summary>Where something lands; none where it stays.</summary>
    public static Vector3? Below(Vector3 position, float distance, Layers layerMask) =>
        !NothingFalls && RaycastHelper.Cast(position, -Vector3.UnitY, out var hit, distance, layerMask) ? hit.Point : null;

    /// <summary>
    /// Moves a character, if there is one; a zero move stops him. Who meets others is pushed aside, but never off a ground to
    /// which nothing would bring him back.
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
        // A wall behind him may hold him on his way.
        var height = Math.Clamp(place.Z, before + MathF.Min(by.Z, 0), before + MathF.Max(by.Z, 0));
        if (place.Z != height)
            mover.Transform.Position = place with { Z = height };
    }
}
