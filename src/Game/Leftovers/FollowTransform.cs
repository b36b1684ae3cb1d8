using Halden;

namespace Dojo;

/// <summary>Holds what older scenes of the dojo set, and follows nobody.</summary>
public class FollowTransform : Script
{
    public Transform? targetTransform;
    public bool faceForward;
    public Transform? thisTransform;
    public float followSpeed = 13;
}
