using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A camera that looks down, turns, pans and zooms, and stays within the scene's camera borders.</summary>
public class TopDownBorderCameraSettings : BaseData
{
    public string onChild = "";

    /// <summary>Off: the first picture of a new target or border is right at once.</summary>
    public bool initialDamping = true;

    public float positionDamping;

    /// <summary>Within a camera border: left, top, right and bottom.</summary>
    public Vector4 positionPadding;

    public float distance = 15;
    public float height = 15;
    public float heightDamping = 2;
    public float distanceDamping = 2;
    public float rotationDamping = 2;

    /// <summary>Degrees; 0 looks north, 90 east.</summary>
    public float rotation;

    public HorizontalPlaneType horizontalPlane;
    public UseableIn useRotationIn = UseableIn.None;
    public bool cameraTargetChangeResetRotation;
    public bool cameraTargetChangeBlockRotation;

    /// <summary>Degrees.</summary>
    public float rotationInputChange = 90;

    public bool rotateDeltaTime;
    [TarvEditorInfo(TarvDataType.InputKey)] public int rotateLeftKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int rotateRightKeyID;
    public float rotationFactor = 1;
    public MouseTouchControl rotationMouseTouch = new(false, 1, false, 2, 1, MouseTouch.Move);
    public UseableIn usePanningIn = UseableIn.None;
    public bool cameraTargetChangeResetPanning;
    public bool cameraTargetChangeBlockPanning;

    /// <summary>World units per second.</summary>
    public float panningSpeed = 10;

    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalPanningKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalPanningKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int centerPanningKeyID;
    public bool limitPanning = true;

    /// <summary>World units.</summary>
    public float panningDistanceLimitField = 20;

    public float panningDistanceLimitBattle = 20;
    public UseableIn useScreenEdgePanningIn = UseableIn.None;
    public bool screenEdgePanningUIBlock;

    /// <summary>World units per second.</summary>
    public float screenEdgePanningSpeed = 10;

    /// <summary>Width of the zones at the left, top, right and bottom.</summary>
    public Vector4 screenEdgeDistance = new(100, 100, 100, 100);

    /// <summary>Percent of the screen, or pixels of the design.</summary>
    public ValueSetter screenEdgeValueSetter = ValueSetter.Value;

    public UseableIn useZoomingIn = UseableIn.None;
    public bool cameraTargetChangeResetZoom;
    public bool cameraTargetChangeBlockZoom;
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

    public void Setup(WorldObject? camera) => CameraControlSettings.Setup<TopDownBorderCamera>(camera, this);
}
