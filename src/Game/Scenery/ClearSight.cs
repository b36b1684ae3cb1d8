using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// On the camera that follows a fighter: it steps aside while an opponent stands hidden behind his back, so that one sees the blow
/// coming, and back once there is room again.
/// </summary>
public class ClearSight : Script
{
    /// <summary>Metres to each side at most, and in a second.</summary>
    public float farthest = 2, speed = 2.5f;

    /// <summary>Metres between the two outlines' middles, beside the fighter, that let one see an opponent.</summary>
    public float gap = 0.6f;

    private List<Combatant> opponents = [];
    private VirtualCamera? camera;
    private Vector3 offset;
    private float aside;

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
        camera.Offset = offset + Vector3.UnitX * aside;
    }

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
