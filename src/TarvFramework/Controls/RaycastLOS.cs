using Halden;

namespace TarvFramework;

/// <summary>Checks whether anything blocks the line of sight from one object, the user, to another, the target.</summary>
public class RaycastLOS : BaseData
{
    /// <summary>Whether obstacles block the line of sight. Otherwise the user always sees the target.</summary>
    public bool useRaycast;

    /// <summary>The layers of the objects that can block the line of sight.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>The path of the user's child object at which the line of sight begins, for example "Body/Head"; empty for the user itself.</summary>
    public string childNameUser = "";

    /// <summary>
    /// The path of the target's child object at which the line of sight ends, for example "Body/Head"; empty for the target itself.
    /// </summary>
    public string childNameTarget = "";

    /// <summary>
    /// Returns whether the user sees the target. If <see cref="useRaycast"/> is false, every target counts as seen. If it
    /// is true, a missing user or target counts as not seen.
    /// </summary>
    public bool Check(WorldObject? user, WorldObject? target)
    {
        if (!useRaycast)
            return true;
        if (!user.IsAlive() || !target.IsAlive())
            return false;
        var start = TransformHelper.GetChild(childNameUser, user.Transform)!.Position;
        var way = TransformHelper.GetChild(childNameTarget, target.Transform)!.Position - start;
        foreach (var hit in RaycastHelper.RaycastAll(start, way, way.Length(), layerMask))
            if (hit.transform.IsAlive() && !ComponentHelper.BelongTogether(hit.transform, user.Transform)
                && !ComponentHelper.BelongTogether(hit.transform, target.Transform))
                return false;
        return true;
    }
}
