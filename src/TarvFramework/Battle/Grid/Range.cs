using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>A distance. Between in and out of range lies a band in which neither holds, so that nothing flickers.</summary>
public class Range : BaseData
{
    /// <summary>World units.</summary>
    public float range = 5;

    /// <summary>Half the width of that band.</summary>
    public float threshold;

    public bool ignoreHeightDistance = true;

    /// <summary>Measures from the middle of combatants, not from their edge.</summary>
    public bool ignoreRadius;

    public Range() { }

    public Range(float range, bool ignoreHeightDistance = true, bool ignoreRadius = false, float threshold = 0) =>
        (this.range, this.ignoreHeightDistance, this.ignoreRadius, this.threshold) = (range, ignoreHeightDistance, ignoreRadius, threshold);

    /// <summary>Everything is in it.</summary>
    public static Range Infinity { get; } = new(float.PositiveInfinity);

    /// <summary>How far a battle reaches.</summary>
    public static Range Battle => Tarv.BattleSettings is { useBattleRange: true, battleRange: { } range } ? range : Infinity;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ignoreHeightDistance = data.Get("ignoreYDistance", ignoreHeightDistance);
    }

    public float GetRange(Combatant combatant) => throw new NotImplementedException();

    public Range GetInRange() => new(range - threshold, ignoreHeightDistance, ignoreRadius);

    public Range GetOutOfRange() => new(range + threshold, ignoreHeightDistance, ignoreRadius);

    // Both are false for who isn't in the scene.

    public bool InRange(Combatant? combatant, Combatant? target) => throw new NotImplementedException();

    public bool OutOfRange(Combatant? combatant, Combatant? target) => throw new NotImplementedException();

    public bool InRange(Vector3 position, Combatant? combatant) => throw new NotImplementedException();

    public bool OutOfRange(Vector3 position, Combatant? combatant) => throw new NotImplementedException();

    public bool InRange(Vector3 position, Combatant? combatant, float range) => throw new NotImplementedException();

    public bool OutOfRange(Vector3 position, Combatant? combatant, float range) => throw new NotImplementedException();

    public static float Distance(Combatant? user, Combatant? target, bool ignoreHeightDistance, bool ignoreRadius) => throw new NotImplementedException();

    /// <summary>Keeps the status between the two thresholds.</summary>
    public void CheckInRangeStatus(Combatant combatant, Combatant target, ref bool inRangeStatus) => throw new NotImplementedException();

    public Vector3 GetAngledPosition(
        Combatant combatant, float angle, bool localSpace, HorizontalPlaneType horizontalPlane) => throw new NotImplementedException();
}
