using Halden;

namespace TarvFramework;

/// <summary>Asks whether anything stands between two objects.</summary>
public class RaycastLOS : BaseData
{
    /// <summary>Things in between can hide somebody; otherwise nothing does.</summary>
    public bool useRaycast;
    public Layers layerMask = Layers.All;

    // Where the line begins and ends, as paths below the objects.

    /// <summary>The path of the child, like "Body/Head", from which the user looks; empty means his own place.</summary>
    public string childNameUser = "";

    /// <summary>The path of the target's child, like "Body/Head", that must be seen; empty means its own place.</summary>
    public string childNameTarget = "";

    /// <summary>True when the line is free.</summary>
    public bool Check(WorldObject? user, WorldObject? target)
    {
        if (!useRaycast)
            return true;
        if (!user.IsAlive() || !target.IsAlive())
            return false;
        var start = TransformHelper.GetChild(childNameUser, user.Transform)!.Position;
        var way = TransformHelper.GetChild(childNameTarget, target.Transform)!.Position - start;
        foreach (var hit in RaycastHelper.RaycastAll(start, way, way.Length(), layerMask))
            if (hit.transform.Alive()?.Root is { } met && met != user.Transform.Root && met != target.Transform.Root)
                return false;
        return true;
    }
}
