using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Attached to the camera that follows a fighter: moves the camera aside while the fighter's back hides an opponent.</summary>
public class ClearSight : Script
{
    /// <summary>How far the camera can move aside, in metres.</summary>
    public float farthest = 2;

    /// <summary>How fast the camera moves aside, in metres per second. It moves back at a quarter of this speed.</summary>
    public float speed = 2.5f;

    /// <summary>
    /// How far beside the fighter an opponent must appear on the screen, so that the fighter doesn't hide him.
    /// Measured between the centres of both figures, in metres.
    /// </summary>
    public float gap = 0.6f;

    /// <summary>
    /// The camera's maximum speed on its way round the fighter, in metres per second. Without it, the camera would spin
    /// when the fighter runs between two opponents.
    /// </summary>
    private const float Fastest = 9.5f;

    private List<Combatant> opponents = [];
    private VirtualCamera? camera;
    private Vector3 offset;
    private float aside;

    /// <summary>
    /// Direction from the fighter to the middle between all opponents, in degrees from north.
    /// Follows their movements smoothly; null until there are two of them.
    /// </summary>
    private float? heading;

    protected override void WhenStarted()
    {
        camera = WorldObject.Get<VirtualCamera>();
        offset = camera.Alive()?.Offset ?? default;
    }

    protected override void LateInFrame()
    {
        if (!camera.IsAlive() || camera.Follow is not { } followed)
            return;
        if (opponents.Count == 0)
            opponents = LookUpEnemysCS.FindOpponents();
        var seen = Nearest(followed);
        if (MathF.Abs(seen) < gap)
            // Moves the camera to the side on which the opponent appears, which increases the fighters' distance on the screen.
            aside = Maths.MoveTowards(aside, seen < 0 ? -farthest : farthest, speed * Clock.Delta);
        else if (MathF.Abs(seen) > gap * 1.8f)
            aside = Maths.MoveTowards(aside, 0, speed / 4 * Clock.Delta);
        camera.Offset = Vector3.Transform(offset + Vector3.UnitX * aside, Quaternion.CreateFromAxisAngle(Vector3.UnitY, Turn(followed)));
    }

    /// <summary>Returns the angle from the fighter's direction to the middle between his opponents, in radians.</summary>
    private float Turn(Transform followed)
    {
        // A fighter with a single opponent always faces him, so the angle is 0.
        if (opponents.Count < 2)
            return 0;
        var middle = Vector3.Zero;
        foreach (var opponent in opponents)
            // A dying opponent counts until he lies on the ground. Otherwise the camera would pass behind him, and he would hide the fighter.
            if (opponent.SpawnedObject.Alive() is { } body && (!opponent.Dead || body.InChildren<StateAnimator>()?.GetStateTime() < RestingBlade.Lies))
                middle += Maths.Normalize((body.Transform.Position - followed.Position) with { Y = 0 });
        // When all of them lie on the ground, the camera keeps its direction.
        if (middle != Vector3.Zero)
        {
            var wanted = Heading(middle);
            var most = Fastest / MathF.Max(1, (camera!.Offset with { Y = 0 }).Length()) * Maths.ToDegrees * Clock.Delta;
            heading = heading is { } now ? now + Math.Clamp(Maths.DeltaAngle(now, wanted), -most, most) : wanted;
        }
        return heading is { } ahead ? (ahead - Heading(followed.Forward)) * Maths.ToRadians : 0;
    }

    private static float Heading(Vector3 way) => MathF.Atan2(way.X, way.Z) * Maths.ToDegrees;

    /// <summary>
    /// Finds the opponent whom the fighter hides most from the camera. Returns how far beside the fighter this opponent appears, in metres:
    /// positive to the right, negative to the left. Returns infinity if no opponent is farther from the camera than the fighter.
    /// </summary>
    private float Nearest(Transform followed)
    {
        var (own, nearest) = (Transform.PointToLocal(followed.Position), float.PositiveInfinity);
        foreach (var opponent in opponents)
        {
            if (opponent.Dead || !opponent.SpawnedObject.IsAlive())
                continue;
            var place = Transform.PointToLocal(opponent.SpawnedObject.Transform.Position);
            var beside = place.X / place.Z * own.Z - own.X;
            if (place.Z > own.Z && MathF.Abs(beside) < MathF.Abs(nearest))
                nearest = beside;
        }
        return nearest;
    }
}
