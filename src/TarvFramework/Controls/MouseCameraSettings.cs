using Halden;

namespace TarvFramework;

/// <summary>Settings of a camera that the player turns and zooms by dragging.</summary>
public class MouseCameraSettings : BaseData
{
    // These values are copied to the fields with the same names in TouchCamera, which uses them.

    /// <summary>The path of the target's child object that the camera follows, for example "Body/Head"; empty for the target itself.</summary>
    public string onChild = "";

    /// <summary>How far from the target the camera is, measured along the ground, in units.</summary>
    public float distance = 10;

    /// <summary>How high above the target the camera is at first, in units. Zooming changes it.</summary>
    public float height = 15;

    /// <summary>Minimum height of the camera above the target, in units.</summary>
    public float minHeight = 5;

    /// <summary>Maximum height of the camera above the target, in units.</summary>
    public float maxHeight = 30;

    /// <summary>How quickly the camera follows the target's height. Higher values are faster, but 0 follows immediately.</summary>
    public float heightDamping = 2;

    /// <summary>
    /// The drag that moves the camera. Dragging sideways turns it, dragging up and down zooms. By default, this needs two fingers on the
    /// screen. For the right mouse button, turn on <see cref="MouseTouchControl.useClick"/>.
    /// </summary>
    public MouseTouchControl mouseTouch = new(mouseClick: 1, useTouch: true, touchCount: 2, mode: MouseTouch.Move);

    public bool allowRotation = true;

    /// <summary>The direction in which the camera looks at first, in degrees: 0 is along the Z axis, 90 along the X axis.</summary>
    public float rotation;

    /// <summary>How quickly the camera turns. Higher values are faster, but 0 turns immediately.</summary>
    public float rotationDamping = 3;

    /// <summary>Whether the camera turns back to its original direction when it gets a new target.</summary>
    public bool cameraTargetChangeResetRotation;

    /// <summary>Whether the player can't turn the camera while it moves to a new target.</summary>
    public bool cameraTargetChangeBlockRotation;

    /// <summary>How far a drag turns the camera, in degrees per pixel. Negative values reverse the direction.</summary>
    public float rotationFactor = 1;

    public bool allowZoom = true;
    public bool cameraTargetChangeResetZoom;
    public bool cameraTargetChangeBlockZoom;

    /// <summary>How far a drag raises or lowers the camera to zoom, in units per pixel.</summary>
    public float zoomFactor = 1;

    /// <summary>
    /// Whether the player zooms with the axis <see cref="zoomAxisKey"/>, for example the mouse wheel, instead of with
    /// <see cref="zoomPlusKey"/> and <see cref="zoomMinusKey"/>.
    /// </summary>
    public bool zoomAxis;

    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomAxisKey;

    /// <summary>The input key that lowers the camera, and so zooms in.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomPlusKey;

    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomMinusKey;

    /// <summary>
    /// How far a zoom key raises or lowers the camera in every frame in which the key counts as pressed, in units. If
    /// <see cref="zoomAxis"/> is true, this is multiplied by the value of the axis.
    /// </summary>
    public float zoomKeyChange = 3;

    /// <summary>
    /// Whether a drag changes only one thing in each frame: a mostly horizontal movement turns the camera, and a mostly
    /// vertical one zooms. Otherwise a diagonal drag does both.
    /// </summary>
    public bool limitChange = true;

    internal void ReadOlder(DataObject data)
    {
        data.Get("onChild", ref onChild);
        data.Get("distanceMouse", ref distance);
        data.Get("heightMouse", ref height);
        data.Get("minHeight", ref minHeight);
        data.Get("maxHeight", ref maxHeight);
        data.Get("heightDampingMouse", ref heightDamping);
        if (data.GetFile("mouseTouch") is { } gesture)
            mouseTouch.SetData(gesture);
        data.Get("allowRotation", ref allowRotation);
        data.Get("rotation", ref rotation);
        data.Get("rotationDampingMouse", ref rotationDamping);
        data.Get("rotationFactor", ref rotationFactor);
        data.Get("allowZoom", ref allowZoom);
        data.Get("zoomFactor", ref zoomFactor);
        data.Get("zoomAxis", ref zoomAxis);
        data.Get("zoomAxisKey", ref zoomAxisKey);
        data.Get("zoomPlusKey", ref zoomPlusKey);
        data.Get("zoomMinusKey", ref zoomMinusKey);
        data.Get("zoomKeyChange", ref zoomKeyChange);
        data.Get("mLimitChange", ref limitChange);
    }

    public void Setup(WorldObject? camera) => CameraControlSettings.Setup<TouchCamera>(camera, this);
}
