using System.Numerics;
using Halden;

namespace TarvFramework;

public class CollisionCamera : BaseData
{
    public CollisionCameraType type;
    public int moveTowards;
    public float viewSize = 0.5f;
    public Vector3 originalPosition;
    public bool setOriginalPosition;
}

public class RaycastLOS : BaseData
{
    public bool useRaycast;
    public Layers layerMask = Layers.All;
    public string childNameUser = "";
    public string childNameTarget = "";
}
