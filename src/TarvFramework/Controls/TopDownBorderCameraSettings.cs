using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The settings of a camera that looks down and stays within camera borders. The player can turn, pan and zoom it.</summary>
public class TopDownBorderCameraSettings : BaseData
{
    // These values are copied to the fields with the same names in TopDownBorderCamera, which uses them.

    /// <summary>
    /// The path of the target's child object that the camera follows, for example "Body/Head"; empty for the target itself.
    /// </summary>
    public string onChild = "";

    /// <summary>
    /// Whether the camera glides when it first appears, and when it changes to another <see cref="CameraBorder"/>. Otherwise it jumps.
    /// </summary>
    public bool initialDamping = true;

    /// <summary>
    /// How quickly the camera moves to a new position. Higher values are faster, but 0 moves it there immediately.
    /// Height, distance and rotation have their own dampings.
    /// </summary>
    public float positionDamping;

    /// <summary>
    /// The distances that the middle of the view keeps from the edges of a camera border, in units: left, top, right, bottom.
    /// A border can have its own distances instead.
    /// </summary>
    public Vector4 positionPadding;

    /// <summary>How far from its target the camera is at first, measured along the ground, in units. Zooming changes it.</summary>
    public float distance = 15;

    /// <summary>
    /// How high above its target the camera is at first, in units. In 2D games, this is the distance along the Z axis, and must be
    /// negative, or the image is mirrored.
    /// </summary>
    public float height = 15;

    /// <summary>How quickly the camera follows the target's height. Higher values are faster, but 0 follows immediately.</summary>
    public float heightDamping = 2;

    /// <summary>How quickly the camera's distance changes. Higher values are faster, but 0 changes it immediately.</summary>
    public float distanceDamping = 2;

    /// <summary>How quickly the camera turns. Higher values are faster, but 0 turns immediately.</summary>
    public float rotationDamping = 2;

    /// <summary>The direction in which the camera looks at first, in degrees: 0 is along the Z axis, 90 along the X axis.</summary>
    public float rotation;

    /// <summary>
    /// The plane of the game's ground. In a 2D game, the camera always looks straight at the ground, so
    /// <see cref="distance"/> and <see cref="rotation"/> have no effect.
    /// </summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>When the player can turn the camera: in battles, outside them, always or never.</summary>
    public UseableIn useRotationIn = UseableIn.None;

    /// <summary>Whether the camera turns back to its original direction when it gets a new target.</summary>
    public bool cameraTargetChangeResetRotation;

    /// <summary>Whether the player can't turn the camera while it moves to a new target.</summary>
    public bool cameraTargetChangeBlockRotation;

    /// <summary>
    /// How far a held key turns the camera, in degrees. This is per second if <see cref="rotateDeltaTime"/> is true, otherwise per frame.
    /// </summary>
    public float rotationInputChange = 90;

    /// <summary>Whether <see cref="rotationInputChange"/> is the angle per second. Otherwise it is the angle per frame.</summary>
    public bool rotateDeltaTime;

    [TarvEditorInfo(TarvDataType.InputKey)] public int rotateLeftKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int rotateRightKeyID;

    /// <summary>How far a drag turns the camera, in degrees per pixel. Negative values reverse the direction.</summary>
    public float rotationFactor = 1;

    /// <summary>
    /// The drag that turns the camera. By default, dragging does nothing. Turn on <see cref="MouseTouchControl.useClick"/> for the right
    /// mouse button, or <see cref="MouseTouchControl.useTouch"/> for two fingers on the screen. Also choose in <see cref="useRotationIn"/>
    /// when the player can turn the camera.
    /// </summary>
    public MouseTouchControl rotationMouseTouch = new(mouseClick: 1, touchCount: 2, mode: MouseTouch.Move);

    /// <summary>When the player can move the view away from the target: in battles, outside them, always or never.</summary>
    public UseableIn usePanningIn = UseableIn.None;

    public bool cameraTargetChangeResetPanning;
    public bool cameraTargetChangeBlockPanning;

    /// <summary>How fast keys move the view, in units per second.</summary>
    public float panningSpeed = 10;

    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalPanningKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalPanningKeyID;

    /// <summary>The input key that moves the view back to the target.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int centerPanningKeyID;

    public bool limitPanning = true;

    /// <summary>
    /// Outside battles, how far the player can move the view away from the target along each axis, in units;
    /// used only if <see cref="limitPanning"/> is true.
    /// </summary>
    public float panningDistanceLimitField = 20;

    /// <summary>
    /// In battles, how far the player can move the view away from the target along each axis, in units;
    /// used only if <see cref="limitPanning"/> is true.
    /// </summary>
    public float panningDistanceLimitBattle = 20;

    /// <summary>
    /// When a cursor near an edge of the screen moves the view: in battles, outside them, always or never. Has an effect only while
    /// <see cref="usePanningIn"/> also allows the player to move the view.
    /// </summary>
    public UseableIn useScreenEdgePanningIn = UseableIn.None;

    /// <summary>Whether a GUI box under the cursor prevents the cursor from moving the view at the edges of the screen.</summary>
    public bool screenEdgePanningUIBlock;

    /// <summary>
    /// How fast the view moves while the cursor is right at an edge of the screen, in units per second. Further away from
    /// the edge, the cursor moves it more slowly.
    /// </summary>
    public float screenEdgePanningSpeed = 10;

    /// <summary>
    /// The widths of the zones in which the cursor moves the view, at the left, top, right and bottom edge of the screen.
    /// <see cref="screenEdgeValueSetter"/> is their unit.
    /// </summary>
    public Vector4 screenEdgeDistance = new(100, 100, 100, 100);

    /// <summary>The unit of <see cref="screenEdgeDistance"/>: percent of the screen, or pixels.</summary>
    public ValueSetter screenEdgeValueSetter = ValueSetter.Value;

    public UseableIn useZoomingIn = UseableIn.None;
    public bool cameraTargetChangeResetZoom;
    public bool cameraTargetChangeBlockZoom;
    public bool zoomUIBlock;

    /// <summary>
    /// How far a held zoom key raises or lowers the camera, in units. This is per second if
    /// <see cref="zoomDeltaTime"/> is true, otherwise per frame.
    /// </summary>
    public float zoomHeightInputChange = 3;

    /// <summary>
    /// How far a held zoom key changes the camera's distance, in units. This is per second if
    /// <see cref="zoomDeltaTime"/> is true, otherwise per frame.
    /// </summary>
    public float zoomDistanceInputChange = 3;

    /// <summary>
    /// Whether <see cref="zoomHeightInputChange"/> and <see cref="zoomDistanceInputChange"/> are changes per second. Otherwise they are
    /// changes per frame.
    /// </summary>
    public bool zoomDeltaTime;

    /// <summary>The input key that increases the camera's height and its distance from the target.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomPlusKeyID;

    /// <summary>The input key that reduces the camera's height and its distance from the target.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int zoomMinusKeyID;

    /// <summary>Minimum height of the camera above its target outside battles, in units.</summary>
    public float zoomMinHeightField = 5;

    /// <summary>Maximum height of the camera above its target outside battles, in units.</summary>
    public float zoomMaxHeightField = 15;

    /// <summary>Minimum distance of the camera from its target outside battles, measured along the ground, in units.</summary>
    public float zoomMinDistanceField = 5;

    /// <summary>Maximum distance of the camera from its target outside battles, measured along the ground, in units.</summary>
    public float zoomMaxDistanceField = 15;

    /// <summary>Minimum height of the camera above its target in battles, in units.</summary>
    public float zoomMinHeightBattle = 5;

    /// <summary>Maximum height of the camera above its target in battles, in units.</summary>
    public float zoomMaxHeightBattle = 15;

    /// <summary>Minimum distance of the camera from its target in battles, measured along the ground, in units.</summary>
    public float zoomMinDistanceBattle = 5;

    /// <summary>Maximum distance of the camera from its target in battles, measured along the ground, in units.</summary>
    public float zoomMaxDistanceBattle = 15;

    public void Setup(WorldObject? camera) => CameraControlSettings.Setup<TopDownBorderCamera>(camera, this);
}
