using Halden;

namespace TarvFramework;

/// <summary>Checks whether anything blocks the line of sight between two objects.</summary>
public class RaycastLOS : BaseData
{
    /// <summary>Whether obstacles block the line of sight. Otherwise the user always sees the target.</summary>
    public bool useRaycast;
    public Layers layerMask = Layers.All;


    /// <summary>
    /// The path of the user's child object from which the user looks, for example "Body/Head"; empty for the user's object itself.
    /// </summary>
    public string childNameUser = "";

    /// <summary>
    /// The path of the target's child object that has to be visible, for example "Body/Head"; empty for the target's object itself.
    /// </summary>
    public string childNameTarget = "";

    /// <summary>Returns true if nothing blocks the line of sight.</summary>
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
