using System;
using System.Collections.Generic;
using System.Linq;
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

    /// <summary>
    /// Returns a place for somebody who is to appear at a point: where the leader would get to by walking there, straight on and along walls. If a
    /// wall leaves too little space between people, tries other directions from the middle. Returns the point itself if the leader can't walk.
    /// </summary>
    /// <param name="taken">Where others stand.</param>
    internal static Vector3 FindPlace(WorldObject? leader, Vector3 middle, Vector3 point, List<Vector3> taken)
    {
        if (!leader.IsAlive() || ComponentHelper.GetInFigure<CharacterMover>(leader) is not { } mover)
            return point;
        var height = point - VectorHelper.AtHeight(point, middle);
        var (best, most) = (point, -1f);
        foreach (var turn in (ReadOnlySpan<float>)[0, 45, -45, 90, -90, 135, -135, 180])
        {
            var goal = VectorHelper.RotateAround(point - height, middle, Maths.AngleAxis(turn, VectorHelper.Up));
            var place = mover.PredictWalk(goal, NothingFalls);
            if (turn == 0 && VectorHelper.Distance(place, goal, true) < 0.01f)
                return place + height;
            var space = taken.Select(other => VectorHelper.Distance(place, other, true)).DefaultIfEmpty(float.MaxValue).Min();
            if (space > most)
                (best, most) = (place, space);
            if (space >= mover.Bounds.Size.X)
                break;
        }
        return best + height;
    }
}
