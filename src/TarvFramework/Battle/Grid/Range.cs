using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class Range : BaseData
{
    /// <summary>World units.</summary>
    public float range = 5;
    public float threshold;
    public bool ignoreHeightDistance = true;
    public bool ignoreRadius;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: ignoreYDistance
    }

    public float GetRange(Combatant combatant) => throw new NotImplementedException();

    public Range GetInRange() => throw new NotImplementedException();

    public bool InRange(Combatant combatant, Combatant target) => throw new NotImplementedException();

    public bool OutOfRange(Combatant combatant, Combatant target) => throw new NotImplementedException();

    public bool InRange(Vector3 position, Combatant combatant, float range) => throw new NotImplementedException();

    public bool OutOfRange(Vector3 position, Combatant combatant, float range) => throw new NotImplementedException();

    public void Distance(Combatant user, Combatant target, bool ignoreHeightDistance, bool ignoreRadius) => throw new NotImplementedException();

    public Vector3 GetAngledPosition(Combatant combatant, float angle, bool localSpace, HorizontalPlaneType horizontalPlane) => throw new NotImplementedException();
}
