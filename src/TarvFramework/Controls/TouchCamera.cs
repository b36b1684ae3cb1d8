using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class CameraBorder : Script
{
    public bool useBorderHeight;
    public bool setRotation;

    /// <summary>Degrees.</summary>
    public float rotation;
    public bool blockRotationInput;
    public bool blockPanning;
    public bool blockZooming;
    public bool setPadding;
    public Vector4 positionPadding;

    public void DistanceToCameraTarget(Vector3 position) => throw new NotImplementedException();
}

public class NoCameraControl : Script;

public class BaseCameraControl
{
    public WorldObject? CameraTarget => throw new NotImplementedException();

    public bool IsCameraTargetTransition => throw new NotImplementedException();
}

public class SmoothLookAt : BaseData
{
    public int damping = 6;
    public bool smooth = true;
}

public class FirstPersonCamera : BaseData
{
    public int horizontalAxis;
    public int verticalAxis;
    public bool lockCursor;
}

public class TouchCamera : BaseData
{
    public int distance = 10;
    public int minHeight = 5;
    public int height = 5;
    public int maxHeight = 30;
    public int heightDamping = 2;
    public bool allowRotation = true;

    /// <summary>Degrees.</summary>
    public int rotation;
    public int rotationDamping = 3;
    public int rotationFactor = 1;
    public bool cameraTargetChangeResetRotation;
    public bool cameraTargetChangeBlockRotation;
    public bool allowZoom = true;
    public int zoomFactor = 1;
    public bool zoomAxis;
    public int zoomAxisKey;
    public int zoomPlusKey;
    public int zoomMinusKey;
    public int zoomKeyChange = 3;
    public bool cameraTargetChangeResetZoom;
    public bool cameraTargetChangeBlockZoom;
    public bool limitChange = true;
    public MouseTouchControl? mouseTouch;

    public bool AllowZoom => throw new NotImplementedException();
}

public class TopDownBorderCamera
{
    public float originalRotation;

    /// <summary>Degrees.</summary>
    public float inputRotation;
    public Vector3 inputPanning;
    public Vector2 inputZoom;
    public CameraBorder[] cameraBorder = [];
    public bool firstUpdate = true;
    public int lastIndex = -1;
    public float lastTargetRotation;
    public float lastTargetDistance;

    public void ClosestBorderIndex(WorldObject obj) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useableIn) => throw new NotImplementedException();
}
