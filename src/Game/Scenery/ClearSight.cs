using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the camera that follows a fighter. The camera moves aside while an opponent is hidden behind the fighter's
/// back, so that the player can see the blow coming, and returns later. With several opponents, the camera keeps its
/// direction while the fighter turns from one to another.
/// </summary>
public class ClearSight : Script
{
    /// <summary>How far the camera moves aside at most, in metres, and how fast, in metres per second.</summary>
    public float farthest = 2, speed = 2.5f;

    /// <summary>
    /// How far an opponent must appear beside the fighter to be visible, in metres, measured between the middles of both figures.
    /// </summary>
    public float gap = 0.6f;

    /// <summary>
    /// Maximum speed at which the camera turns, in degrees per second. Without a limit, it would spin when
    /// the fighter runs through between two opponents.
    /// </summary>
    private const float Fastest = 150;

    private List<Combatant> opponents = [];
    private VirtualCamera? camera;
    private Vector3 offset;
    private float aside;

    /// <summary>
    /// The direction to the middle between all opponents, in degrees from north. Follows their
    /// movements smoothly; null until there are two of them.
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
            // If the camera moves to the right, an opponent behind the fighter appears farther to the right.
            aside = Maths.MoveTowards(aside, seen < 0 ? -farthest : farthest, speed * Clock.Delta);
        else if (MathF.Abs(seen) > gap * 1.8f)
            aside = Maths.MoveTowards(aside, 0, speed / 4 * Clock.Delta);
        camera.Offset = Vector3.Transform(offset + Vector3.UnitX * aside, Quaternion.CreateFromAxisAngle(Vector3.UnitY, Turn(followed)));
    }

    /// <summary>
    /// Returns the angle from the fighter's direction to the middle between his opponents, in radians. It keeps
    /// the camera still while he turns from one to another.
    /// </summary>
    private float Turn(Transform followed)
    {
        // If there is only one opponent, the fighter himself always turns to him.
        if (opponents.Count < 2)
            return 0;
        var middle = Vector3.Zero;
        foreach (var opponent in opponents)
            if (!opponent.Dead && opponent.SpawnedObject.IsAlive())
                middle += Maths.Normalize((opponent.SpawnedObject.Transform.Position - followed.Position) with { Y = 0 });
        if (middle == Vector3.Zero)
            return 0;
        var wanted = Heading(middle);
        var most = Fastest * Clock.Delta;
        heading = heading is { } now ? now + Math.Clamp(Maths.DeltaAngle(now, wanted), -most, most) : wanted;
        return (heading.Value - Heading(followed.Forward)) * Maths.ToRadians;
    }

    private static float Heading(Vector3 way) => MathF.Atan2(way.X, way.Z) * Maths.ToDegrees;

    /// <summary>
    /// Returns where the most hidden opponent appears beside the fighter, in metres to the right; infinity if no opponent is behind him.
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
