using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A camera that looks down, turns, pans and zooms, and stays within the scene's camera borders.</summary>
public class TopDownBorderCameraSettings : BaseData
{
    public string onChild = "";

    /// <summary>Off: the first picture of a new target or border is right at once.</summary>
    public bool initialDamping = true;

    /// <summary>On top of the other dampings; 0 for none.</summary>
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

    /// <summary>In flat games the camera hangs right above its target, whatever distance and rotation say.</summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>Where the player can turn the camera.</summary>
    public UseableIn useRotationIn = UseableIn.None;

    /// <summary>A new target undoes what the player has turned.</summary>
    public bool cameraTargetChangeResetRotation;

    /// <summary>Not while the camera is on its way to a new target.</summary>
    public bool cameraTargetChangeBlockRotation;

    /// <summary>Degrees.</summary>
    public float rotationInputChange = 90;

    /// <summary>Per second instead of per frame, for keys that are held.</summary>
    public bool rotateDeltaTime;

    [TarvEditorInfo(TarvDataType.InputKey)] public int rotateLeftKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int rotateRightKeyID;

    /// <summary>Degrees per pixel of a drag; negative turns the other way.</summary>
    public float rotationFactor = 1;

    public MouseTouchControl rotationMouseTouch = new(mouseClick: 1, touchCount: 2, mode: MouseTouch.Move);

    /// <summary>Where the player can move the view away from the target.</summary>
    public UseableIn usePanningIn = UseableIn.None;

    public bool cameraTargetChangeResetPanning;
    public bool cameraTargetChangeBlockPanning;

    /// <summary>World units per second.</summary>
    public float panningSpeed = 10;

    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalPanningKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalPanningKeyID;

    /// <summary>Back to the target.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int centerPanningKeyID;

    public bool limitPanning = true;

    /// <summary>World units.</summary>
    public float panningDistanceLimitField = 20;

    public float panningDistanceLimitBattle = 20;

    /// <summary>Where the view also moves while the cursor is near an edge of the screen.</summary>
    public UseableIn useScreenEdgePanningIn = UseableIn.None;

    /// <summary>Not while the cursor is over a box.</summary>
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

    /// <summary>Added by the key that zooms out, taken away by the other; the next for the distance.</summary>
    public float zoomHeightInputChange = 3;

    public float zoomDistanceInputChange = 3;

    /// <summary>Per second instead of per frame.</summary>
    public bool zoomDeltaTime;

    /// <summary>Zooms out.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomPlusKeyID;

    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomMinusKeyID;

    /// <summary>Outside battles; the last four hold in them.</summary>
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
