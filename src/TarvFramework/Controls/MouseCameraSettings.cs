using Halden;

namespace TarvFramework;

/// <summary>A camera that a drag turns and zooms.</summary>
public class MouseCameraSettings : BaseData
{
    // TouchCamera gets what it has by the same name, and reads it there.

    public string onChild = "";

    /// <summary>How far from the target the camera stands, along the ground.</summary>
    public float distance = 10;

    /// <summary>How high above the target the camera stands at first; zooming changes it.</summary>
    public float height = 15;

    /// <summary>How low above the target zooming brings the camera at most, in units.</summary>
    public float minHeight = 5;

    /// <summary>How high above the target zooming brings the camera at most, in units.</summary>
    public float maxHeight = 30;

    /// <summary>How quickly the camera follows the target's height: higher is quicker, 0 is at once.</summary>
    public float heightDamping = 2;

    /// <summary>The drag that moves the camera: sideways it turns it, up and down it zooms.</summary>
    public MouseTouchControl mouseTouch = new(mouseClick: 1, useTouch: true, touchCount: 2, mode: MouseTouch.Move);

    public bool allowRotation = true;

    /// <summary>How far it is turned, in degrees.</summary>
    public float rotation;

    /// <summary>How quickly the camera turns: higher is quicker, 0 is at once.</summary>
    public float rotationDamping = 3;

    /// <summary>For a new target the camera returns to the rotation that it had at first.</summary>
    public bool cameraTargetChangeResetRotation;

    /// <summary>The player can't turn the camera while it is on its way to a new target.</summary>
    public bool cameraTargetChangeBlockRotation;

    /// <summary>How far a drag turns the camera, in degrees per pixel; negative turns the other way.</summary>
    public float rotationFactor = 1;

    public bool allowZoom = true;
    public bool cameraTargetChangeResetZoom;
    public bool cameraTargetChangeBlockZoom;

    /// <summary>How far a drag raises or lowers the camera, in units per pixel.</summary>
    public float zoomFactor = 1;

    /// <summary>The axis of one key zooms, as the mouse wheel; otherwise two keys do.</summary>
    public bool zoomAxis;

    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomAxisKey;

    /// <summary>The input key that brings the camera nearer and lower.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomPlusKey;

    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomMinusKey;

    /// <summary>By how much each press raises or lowers the camera, in units.</summary>
    public float zoomKeyChange = 3;

    /// <summary>A drag either turns or zooms, whichever it does more.</summary>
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
