using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A distance with some tolerance, so that small movements at its edge don't switch anything on and off.</summary>
public class Range : BaseData
{
    /// <summary>The distance, in units.</summary>
    public float range = 5;

    /// <summary>The tolerance, in units. With a distance of 5 and a tolerance of 1, combatants come into range at 4 and leave it at 6.</summary>
    public float threshold;

    /// <summary>Whether to ignore differences in height and measure only along the ground.</summary>
    [OldName("ignoreYDistance")] public bool ignoreHeightDistance = true;

    /// <summary>Whether to measure between the combatants' centres, instead of the edges of their bodies.</summary>
    public bool ignoreRadius;

    public Range() { }

    public Range(float range, bool ignoreHeightDistance = true, bool ignoreRadius = false, float threshold = 0)
    {
        this.range = range;
        this.ignoreHeightDistance = ignoreHeightDistance;
        this.ignoreRadius = ignoreRadius;
        this.threshold = threshold;
    }

    /// <summary>A range that includes everything.</summary>
    public static Range Infinity { get; } = new(float.PositiveInfinity);

    /// <summary>
    /// The maximum distance at which combatants consider each other, for example as targets. Infinite unless the battle settings limit it.
    /// </summary>
    public static Range Battle => Tarv.BattleSettings is { useBattleRange: true, battleRange: { } range } ? range : Infinity;

    public float GetRange(Combatant combatant) => range - threshold + (ignoreRadius ? 0 : combatant.BoxRadius);

    public Range GetInRange() => new(range - threshold, ignoreHeightDistance, ignoreRadius);

    public Range GetOutOfRange() => new(range + threshold, ignoreHeightDistance, ignoreRadius);

    // InRange and OutOfRange both return false for combatants who aren't in the scene.

    public bool InRange(Combatant? combatant, Combatant? target) =>
        Measure(combatant, target, ignoreHeightDistance, ignoreRadius) is { } distance && distance <= range - threshold;

    public bool OutOfRange(Combatant? combatant, Combatant? target) =>
        Measure(combatant, target, ignoreHeightDistance, ignoreRadius) is { } distance && distance >= range + threshold;

    public bool InRange(Vector3 position, Combatant? combatant) => InRange(position, combatant, range - threshold);

    public bool OutOfRange(Vector3 position, Combatant? combatant) => OutOfRange(position, combatant, range);

    /// <param name="range">The distance to use instead of this object's own distance and threshold.</param>
    public bool InRange(Vector3 position, Combatant? combatant, float range) => Measure(position, combatant) is { } distance && distance <= range;

    public bool OutOfRange(Vector3 position, Combatant? combatant, float range) =>
        Measure(position, combatant) is { } distance && distance >= threshold + range;

    /// <summary>Returns the distance, or infinity if one of the combatants isn't in the scene.</summary>
    public static float Distance(Combatant? user, Combatant? target, bool ignoreHeightDistance, bool ignoreRadius) =>
        Measure(user, target, ignoreHeightDistance, ignoreRadius) ?? float.PositiveInfinity;

    private static float? Measure(Combatant? from, Combatant? to, bool ignoreHeightDistance, bool ignoreRadius)
    {
        if (from?.SpawnedObject.Alive() is not { } start || to?.SpawnedObject.Alive() is not { } end)
            return null;
        var distance = VectorHelper.Distance(start.Transform.Position, end.Transform.Position, ignoreHeightDistance);
        return ignoreRadius ? distance : distance - from.BoxRadius - to.BoxRadius;
    }

    private float? Measure(Vector3 from, Combatant? to)
    {
        if (to?.SpawnedObject.Alive() is not { } end)
            return null;
        var distance = VectorHelper.Distance(end.Transform.Position, from, ignoreHeightDistance);
        return ignoreRadius ? distance : distance - to.BoxRadius;
    }

    /// <summary>
    /// Updates whether the target is in range. Keeps the old value while the distance differs from the
    /// range by less than <see cref="threshold"/>.
    /// </summary>
    public void CheckInRangeStatus(Combatant combatant, Combatant target, ref bool inRangeStatus)
    {
        if (InRange(combatant, target))
            inRangeStatus = true;
        else if (OutOfRange(combatant, target))
            inRangeStatus = false;
    }

    /// <summary>
    /// Returns the point in the direction <paramref name="angle"/> from the combatant, as far away as this range reaches. The angle is in
    /// degrees, clockwise. Returns (0, 0, 0) if the combatant isn't in the scene.
    /// </summary>
    /// <param name="localSpace">Whether an angle of 0 is where the combatant faces, instead of the world's Z axis (Y in 2D).</param>
    public Vector3 GetAngledPosition(Combatant combatant, float angle, bool localSpace, HorizontalPlaneType horizontalPlane)
    {
        if (!combatant.SpawnedObject.IsAlive())
            return Vector3.Zero;
        var (place, distance) = (combatant.SpawnedObject.Transform, GetRange(combatant));
        return place.Position + (horizontalPlane switch
        {
            HorizontalPlaneType.XZ => Vector3.Transform(
                new(0, 0, distance), Maths.AngleAxis(angle + (localSpace ? place.EulerAngles.Y : 0), Vector3.UnitY)),
            HorizontalPlaneType.XY => Vector3.Transform(
                new(0, distance, 0), Maths.AngleAxis((localSpace ? place.EulerAngles.Z : 0) - angle, Vector3.UnitZ)),
            _ => Vector3.Zero,
        });
    }
}
