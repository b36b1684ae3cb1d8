using System.Numerics;
using Halden;

namespace TarvFramework;

public class FindObjectSetting : BaseData
{
    public FindObjectType type;
    public bool multiple;
    public string name = "";
    public bool useRange;

    /// <summary>World units.</summary>
    public float range = 10;
    public bool ignoreHeightDistance;
    public bool useNearest;
}

public class MountSettings : BaseData
{
    public string childName = "";
    public bool localSpace = true;
    public Vector3 offset;
    public bool useRotation = true;

    /// <summary>Degrees.</summary>
    public Vector3 rotationOffset;
    public bool setScale;
    public Vector3 scale = Vector3.One;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: isTag, ignoreYDistance
    }
}

public enum FindObjectType { Name = 0, Tag = 1, Component = 2 }
