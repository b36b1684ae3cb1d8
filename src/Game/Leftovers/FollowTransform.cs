using Halden;

namespace Dojo;

/// <summary>Does nothing. Kept because older scenes of the dojo set its fields.</summary>
public class FollowTransform : Script
{
    public Transform? targetTransform;
    public bool faceForward;
    public Transform? thisTransform;
    public float followSpeed = 13;
}
