using System;

namespace TarvFramework;

/// <summary>Circles its target. Its settings have the meanings of <see cref="MouseCameraSettings"/>.</summary>
public class TouchCamera : BaseCameraControl
{
    public string onChild = "";
    public float distance = 10;
    public float minHeight = 5;
    public float height = 5;
    public float maxHeight = 30;
    public float heightDamping = 2;
    public bool allowRotation = true;
    public float rotation;
    public float rotationDamping = 3;
    public float rotationFactor = 1;
    public bool cameraTargetChangeResetRotation;
    public bool cameraTargetChangeBlockRotation;
    public bool allowZoom = true;
    public float zoomFactor = 1;
    public bool zoomAxis;
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomAxisKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomPlusKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomMinusKey;
    public float zoomKeyChange = 3;
    public bool cameraTargetChangeResetZoom;
    public bool cameraTargetChangeBlockZoom;
    public bool limitChange = true;
    public MouseTouchControl mouseTouch = new(false, 1, true, 2, 1, MouseTouch.Move);

    public bool AllowZoom => throw new NotImplementedException();

    public bool AllowRotation => throw new NotImplementedException();
}
