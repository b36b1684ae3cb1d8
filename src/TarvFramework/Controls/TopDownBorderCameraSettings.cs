using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A camera that looks down, turns, pans and zooms, and stays within the scene's camera borders.</summary>
public class TopDownBorderCameraSettings : BaseData
{
    // TopDownBorderCamera gets what it has by the same name, and reads it there.

    public string onChild = "";

    /// <summary>The camera also glides to a new target or into a new border; otherwise it is there at once.</summary>
    public bool initialDamping = true;

    /// <summary>How quickly the camera follows altogether: higher is quicker, 0 adds no delay.</summary>
    public float positionDamping;

    /// <summary>How far from the edges of a camera border the camera stays: left, top, right, bottom.</summary>
    public Vector4 positionPadding;

    /// <summary>How far from its target the camera stands at first, along the ground, in units; zooming changes it.</summary>
    public float distance = 15;

    /// <summary>
    /// How high above its target the camera stands at first, in units; zooming changes it. In flat games a negative height shows
    /// the picture the right way round.
    /// </summary>
    public float height = 15;

    /// <summary>How quickly the camera follows the target's height: higher is quicker, 0 is at once.</summary>
    public float heightDamping = 2;

    /// <summary>How quickly the camera comes nearer or goes away: higher is quicker, 0 is at once.</summary>
    public float distanceDamping = 2;

    /// <summary>How quickly the camera turns: higher is quicker, 0 is at once.</summary>
    public float rotationDamping = 2;

    /// <summary>Where the camera looks, in degrees: 0 is north, 90 east.</summary>
    public float rotation;

    /// <summary>The ground of the game. In flat games the camera stands right before its target, whatever distance and rotation say.</summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>Whether the player can turn the camera in battles, outside them, or never.</summary>
    public UseableIn useRotationIn = UseableIn.None;

    /// <summary>For a new target the camera returns to the rotation that it had at first.</summary>
    public bool cameraTargetChangeResetRotation;

    /// <summary>The player can't turn the camera while it is on its way to a new target.</summary>
    public bool cameraTargetChangeBlockRotation;

    /// <summary>By how many degrees a key turns the camera.</summary>
    public float rotationInputChange = 90;

    /// <summary><see cref="rotationInputChange"/> is the turn in a second, for keys that are held; otherwise in each frame.</summary>
    public bool rotateDeltaTime;

    [TarvEditorInfo(TarvDataType.InputKey)] public int rotateLeftKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int rotateRightKeyID;

    /// <summary>How far a drag turns the camera, in degrees per pixel; negative turns the other way.</summary>
    public float rotationFactor = 1;

    public MouseTouchControl rotationMouseTouch = new(mouseClick: 1, touchCount: 2, mode: MouseTouch.Move);

    /// <summary>Whether the player can move the view away from the target in battles, outside them, or never.</summary>
    public UseableIn usePanningIn = UseableIn.None;

    public bool cameraTargetChangeResetPanning;
    public bool cameraTargetChangeBlockPanning;

    /// <summary>How fast he moves the view, in units a second.</summary>
    public float panningSpeed = 10;

    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalPanningKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalPanningKeyID;

    /// <summary>The input key that leads the view back to the target.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int centerPanningKeyID;

    public bool limitPanning = true;

    /// <summary>How far from the target he can move the view outside battles, in units.</summary>
    public float panningDistanceLimitField = 20;

    /// <summary>How far from the target he can move the view in battles, in units.</summary>
    public float panningDistanceLimitBattle = 20;

    /// <summary>Whether the view moves while the cursor is near the screen's edge: in battles, outside them, or never.</summary>
    public UseableIn useScreenEdgePanningIn = UseableIn.None;

    /// <summary>The view doesn't move while the cursor is over a GUI box.</summary>
    public bool screenEdgePanningUIBlock;

    /// <summary>How fast the view moves then, in units a second.</summary>
    public float screenEdgePanningSpeed = 10;

    /// <summary>How near the screen's edges the cursor must be: left, top, right, bottom.</summary>
    public Vector4 screenEdgeDistance = new(100, 100, 100, 100);

    /// <summary>The unit of these distances: percent of the screen, or pixels.</summary>
    public ValueSetter screenEdgeValueSetter = ValueSetter.Value;

    public UseableIn useZoomingIn = UseableIn.None;
    public bool cameraTargetChangeResetZoom;
    public bool cameraTargetChangeBlockZoom;
    public bool zoomUIBlock;

    /// <summary>By how much a key raises or lowers the camera, in units.</summary>
    public float zoomHeightInputChange = 3;

    /// <summary>By how much a key changes the camera's distance, in units.</summary>
    public float zoomDistanceInputChange = 3;

    /// <summary><see cref="zoomHeightInputChange"/> is the change in a second, for keys that are held; otherwise in each frame.</summary>
    public bool zoomDeltaTime;

    /// <summary>The input key that leads the camera away from its target.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomPlusKeyID;

    /// <summary>The input key that leads the camera nearer to its target.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomMinusKeyID;

    /// <summary>The lowest that the camera can come outside battles, in units.</summary>
    public float zoomMinHeightField = 5;

    /// <summary>The highest that the camera can come outside battles, in units.</summary>
    public float zoomMaxHeightField = 15;

    /// <summary>The nearest that the camera can come outside battles, in units.</summary>
    public float zoomMinDistanceField = 5;

    /// <summary>The farthest that the camera can go outside battles, in units.</summary>
    public float zoomMaxDistanceField = 15;

    /// <summary>The lowest that the camera can come in battles, in units.</summary>
    public float zoomMinHeightBattle = 5;

    /// <summary>The highest that the camera can come in battles, in units.</summary>
    public float zoomMaxHeightBattle = 15;

    /// <summary>The nearest that the camera can come in battles, in units.</summary>
    public float zoomMinDistanceBattle = 5;

    /// <summary>The farthest that the camera can go in battles, in units.</summary>
    public float zoomMaxDistanceBattle = 15;

    public void Setup(WorldObject? camera) => CameraControlSettings.Setup<TopDownBorderCamera>(camera, this);
}
