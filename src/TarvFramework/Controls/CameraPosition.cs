using System.Numerics;
using Halden;

namespace TarvFramework;

public class CameraPositionsSettings(TarvProjectAsset project) : ListSettings<CameraPosition>(project)
{
    public CameraPosition[] data = [new("Default Position")];

    public override string FILENAME => "cameraPositions";
    public override TarvDataType DataType => TarvDataType.CameraPosition;
    protected override ref CameraPosition[] Entries => ref data;

    protected override CameraPosition NewEntry() => new("New");

    protected override string NameOf(CameraPosition entry) => entry.name;
}

/// <summary>A view of an object.</summary>
public class CameraPosition : BaseIndexData
{
    public string name = "";

    /// <summary>The path of the target's child, like "Body/Head", that counts; without it the target itself.</summary>
    public string childName = "";

    /// <summary>The camera always shows the target from the same side: its place turns with the target.</summary>
    public bool localSpace;

    public Vector3 position;

    /// <summary>How far it is turned, in degrees.</summary>
    public Vector3 rotation;

    /// <summary>The camera's rotation is added to the target's own.</summary>
    public bool rotationIsOffset;

    /// <summary>The camera looks at the target; <see cref="rotation"/> turns it further.</summary>
    public bool lookAt;

    /// <summary>The camera keeps its own angle about X: how far it looks up or down.</summary>
    public bool ignoreXRotation;

    /// <summary>The camera keeps its own angle about Y: in which direction it looks.</summary>
    public bool ignoreYRotation;

    /// <summary>The camera keeps its own angle about Z: how far it leans to the side.</summary>
    public bool ignoreZRotation;
    public bool setFoV;

    /// <summary>The height of the camera's view, in degrees.</summary>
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

    /// <summary>Where the camera would stand, and how it would be turned.</summary>
    public (Vector3 Position, Quaternion Rotation) GetPlace(Transform camera, Transform target)
    {
        target = TransformHelper.GetChild(childName, target)!;
        var place = localSpace ? target.PointToWorld(position) : target.Position + position;
        var angles = rotationIsOffset ? rotation + target.EulerAngles : rotation;
        if (lookAt)
            return (place, VectorHelper.LookAt(place, target.Position) * Maths.FromEuler(Choose(angles, Vector3.Zero)));
        return (place, Maths.FromEuler(Choose(camera.EulerAngles, angles)));
    }

    /// <summary>Axis by axis; to ignore one means to keep the camera's own angle, or to turn it further when it looks at the target.</summary>
    private Vector3 Choose(Vector3 ignored, Vector3 used) => new(
        ignoreXRotation ? ignored.X : used.X, ignoreYRotation ? ignored.Y : used.Y, ignoreZRotation ? ignored.Z : used.Z);
}

/// <summary>A view that turns round its target.</summary>
public class CamPosRotation : BaseData
{
    [TarvEditorInfo(TarvDataType.CameraPosition)] public int camPosID;

    /// <summary>The axis about which the camera circles: (0, 1, 0) leads it around level.</summary>
    public Vector3 axis;

    /// <summary>How fast the camera circles, in degrees a second; 0 lets it stand.</summary>
    public float speed;

    public void Rotate(Transform camera, Vector3 position)
    {
        if (speed != 0)
            camera.CircleAround(position, axis, speed * Clock.Delta);
    }
}
