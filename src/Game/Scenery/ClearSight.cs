using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// On the camera that follows a fighter: it steps aside while an opponent stands hidden behind his back, so that one sees the blow
/// coming, and back once there is room again. Between several opponents its picture rests.
/// </summary>
public class ClearSight : Script
{
    /// <summary>Metres to each side at most, and in a second.</summary>
    public float farthest = 2, speed = 2.5f;

    /// <summary>Metres between the two outlines' middles, beside the fighter, that let one see an opponent.</summary>
    public float gap = 0.6f;

    /// <summary>Degrees a second: whoever runs through between two turns the picture no faster than he turns himself.</summary>
    private const float Fastest = 150;

    private List<Combatant> opponents = [];
    private VirtualCamera? camera;
    private Vector3 offset;
    private float aside;

    /// <summary>Degrees from north, to the middle between all opponents.</summary>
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
            // A step to the right lets whoever stands behind him appear further to the right.
            aside = Maths.MoveTowards(aside, seen < 0 ? -farthest : farthest, speed * Clock.Delta);
        else if (MathF.Abs(seen) > gap * 1.8f)
            aside = Maths.MoveTowards(aside, 0, speed / 4 * Clock.Delta);
        camera.Offset = Vector3.Transform(offset + Vector3.UnitX * aside, Quaternion.CreateFromAxisAngle(Vector3.UnitY, Turn(followed)));
    }

    /// <summary>Radians from where the fighter looks to the middle between his opponents: the picture rests while he turns from one to the other.</summary>
    private float Turn(Transform followed)
    {
        // One alone he faces himself.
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

    /// <summary>How far to his right, beside him, the opponent appears who is most hidden.</summary>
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
