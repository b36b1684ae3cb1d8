using System.Numerics;
using Halden;

namespace TarvFramework;

public class CameraPositionsSettings(TarvProjectAsset project) : ListSettings<CameraPosition>(project, [new("Default Position")])
{
    public override string FILENAME => "cameraPositions";
    public override TarvDataType DataType => TarvDataType.CameraPosition;
}

/// <summary>A camera's position and direction relative to a target object.</summary>
public class CameraPosition : BaseNamedData
{
    /// <summary>
    /// The path of a child object that replaces the target in these settings, for example "Body/Head"; empty for the target itself.
    /// </summary>
    public string childName = "";

    /// <summary>Whether the camera's position turns with the target, so that the camera always shows the same side of the target.</summary>
    public bool localSpace;

    /// <summary>The camera's position relative to the target, in units.</summary>
    public Vector3 position;

    /// <summary>The camera's rotation, in degrees.</summary>
    public Vector3 rotation;

    /// <summary>Whether the target's rotation is added to <see cref="rotation"/>.</summary>
    public bool rotationIsOffset;

    /// <summary>
    /// Whether the camera looks at the target. Angles from <see cref="rotation"/> can be added to this direction:
    /// <see cref="ignoreXRotation"/> and the two flags after it choose which ones.
    /// </summary>
    public bool lookAt;

    /// <summary>
    /// Whether the camera keeps its current angle about X (up and down). If <see cref="lookAt"/> is true, this has another meaning: whether
    /// the X angle of <see cref="rotation"/> is added to the direction towards the target.
    /// </summary>
    public bool ignoreXRotation;

    /// <summary>
    /// Whether the camera keeps its current angle about Y (left and right). If <see cref="lookAt"/> is true, this has another meaning:
    /// whether the Y angle of <see cref="rotation"/> is added to the direction towards the target.
    /// </summary>
    public bool ignoreYRotation;

    /// <summary>
    /// Whether the camera keeps its current angle about Z (sideways tilt). If <see cref="lookAt"/> is true, this has another meaning:
    /// whether the Z angle of <see cref="rotation"/> is added to the direction towards the target.
    /// </summary>
    public bool ignoreZRotation;
    public bool setFoV;

    /// <summary>The vertical angle of the camera's view, in degrees; used only if <see cref="setFoV"/> is true.</summary>
    public float fieldOfView = 40;

    public CameraPosition() { }

    public CameraPosition(string name) => this.name = name;

    public void Use(Transform camera, Transform target)
    {
        var (place, turn) = GetPlace(camera, target);
        camera.SetPlace(place, turn);
        if (setFoV)
            camera.WorldObject.Get<Camera>().Alive()?.FieldOfView = fieldOfView;
    }

    /// <summary>Returns the position and rotation that <see cref="Use"/> would give the camera, without moving the camera.</summary>
    public (Vector3 Position, Quaternion Rotation) GetPlace(Transform camera, Transform target)
    {
        target = TransformHelper.GetChild(childName, target)!;
        var place = localSpace ? target.PointToWorld(position) : target.Position + position;
        var angles = rotationIsOffset ? rotation + target.EulerAngles : rotation;
        if (lookAt)
            return (place, VectorHelper.LookAt(place, target.Position) * Maths.FromEuler(Choose(angles, Vector3.Zero)));
        return (place, Maths.FromEuler(Choose(camera.EulerAngles, angles)));
    }

    /// <summary>
    /// Combines two rotations. For each axis whose "ignore" flag is set, takes the angle from the first
    /// rotation. For the other axes, takes it from the second.
    /// </summary>
    private Vector3 Choose(Vector3 ignored, Vector3 used) => new(
        ignoreXRotation ? ignored.X : used.X, ignoreYRotation ? ignored.Y : used.Y, ignoreZRotation ? ignored.Z : used.Z);
}

/// <summary>A camera position from which the camera can circle its target.</summary>
public class CamPosRotation : BaseData
{
    [TarvEditorInfo(TarvDataType.CameraPosition)] public int camPosID;

    /// <summary>The axis about which the camera circles its target. With (0, 1, 0), the camera stays at the same height.</summary>
    public Vector3 axis;

    /// <summary>How fast the camera circles its target, in degrees per second; 0 for not at all.</summary>
    public float speed;

    public void Rotate(Transform camera, Vector3 position)
    {
        if (speed != 0)
            camera.CircleAround(position, axis, speed * Clock.Delta);
    }
}
