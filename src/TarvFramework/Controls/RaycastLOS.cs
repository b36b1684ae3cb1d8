using System;
using Halden;

namespace TarvFramework;

/// <summary>Asks whether anything stands between two objects.</summary>
public class RaycastLOS : BaseData
{
    public bool useRaycast;
    public Layers layerMask = Layers.All;

    // Where the line begins and ends, as paths below the objects.

    public string childNameUser = "";
    public string childNameTarget = "";

    /// <summary>True when the line is free.</summary>
    public bool Check(WorldObject user, WorldObject target) => throw new NotImplementedException();
}
