using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Its settings have the meanings of <see cref="TopDownBorderCameraSettings"/>.</summary>
public class TopDownBorderCamera : BaseCameraControl
{
    public bool initialDamping = true;
    public string onChild = "";
    public float positionDamping;
    public Vector4 positionPadding;
    public HorizontalPlaneType horizontalPlane;
    public float distance = 10;
    public float height = 5;
    public float heightDamping = 2;
    public float distanceDamping = 2;
    public float rotationDamping = 2;
    public float rotation;
    public UseableIn useRotationIn = UseableIn.None;
    public float rotationInputChange = 90;
    public bool rotateDeltaTime;
    [TarvEditorInfo(TarvDataType.InputKey)] public int rotateLeftKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int rotateRightKeyID;
    public float rotationFactor = 1;
    public MouseTouchControl rotationMouseTouch = new(false, 1, false, 2, 1, MouseTouch.Move);
    public bool cameraTargetChangeResetRotation;
    public bool cameraTargetChangeBlockRotation;
    public UseableIn usePanningIn = UseableIn.None;
    public float panningSpeed = 10;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalPanningKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalPanningKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int centerPanningKeyID;
    public bool limitPanning = true;
    public float panningDistanceLimitField = 20;
    public float panningDistanceLimitBattle = 20;
    public bool cameraTargetChangeResetPanning;
    public bool cameraTargetChangeBlockPanning;
    public UseableIn useScreenEdgePanningIn = UseableIn.None;
    public bool screenEdgePanningUIBlock;
    public float screenEdgePanningSpeed = 10;
    public Vector4 screenEdgeDistance = new(100, 100, 100, 100);
    public ValueSetter screenEdgeValueSetter = ValueSetter.Value;
    public UseableIn useZoomingIn = UseableIn.None;
    public bool zoomUIBlock;
    public float zoomHeightInputChange = 3;
    public float zoomDistanceInputChange = 3;
    public bool zoomDeltaTime;
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomPlusKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomMinusKeyID;
    public float zoomMinHeightField = 5;
    public float zoomMaxHeightField = 15;
    public float zoomMinDistanceField = 5;
    public float zoomMaxDistanceField = 15;
    public float zoomMinHeightBattle = 5;
    public float zoomMaxHeightBattle = 15;
    public float zoomMinDistanceBattle = 5;
    public float zoomMaxDistanceBattle = 15;
    public bool cameraTargetChangeResetZoom;
    public bool cameraTargetChangeBlockZoom;

    /// <summary>−1 outside all borders.</summary>
    public int ClosestBorderIndex(WorldObject obj) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useableIn) => throw new NotImplementedException();
}
