using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Attached to a camera: looks down on its target. The point that the camera looks at stays within the nearest
/// <see cref="CameraBorder"/>. The settings are explained in <see cref="TopDownBorderCameraSettings"/>.
/// </summary>
public partial class TopDownBorderCamera : BaseCameraControl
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
    public MouseTouchControl rotationMouseTouch = new(mouseClick: 1, touchCount: 2, mode: MouseTouch.Move);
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

    private CameraBorder[] borders = [];

    /// <summary>The index in <see cref="borders"/> of the border that is nearest to the followed object; −1 if there is none.</summary>
    private int lastIndex = -1;

    /// <summary>
    /// Whether the camera jumps to its next position, instead of gliding there. Has no effect if <see cref="initialDamping"/> is true.
    /// </summary>
    private bool firstUpdate = true;

    /// <summary>
    /// The camera's own rotation, in degrees. It applies again when the camera leaves a border that has set a different rotation.
    /// </summary>
    private float originalRotation;

    private float lastRotation, lastDistance;

    [Living] private CameraBorder? Border => lastIndex >= 0 ? borders[lastIndex].Alive() : null;

    protected override void WhenStarted()
    {
        borders = [.. World.Current.FindAll<CameraBorder>()];
        (originalRotation, inputZoom, lastDistance) = (rotation, new(distance, height), distance);
        lastIndex = ClosestBorderIndex(Followed(onChild).Alive()?.WorldObject);
        if (Border is { setRotation: true } border)
            rotation = border.rotation;
        lastRotation = rotation;
    }

    /// <summary>
    /// Returns the index of the active border that is nearest to the object, or −1 if there is
    /// none. If the scene has only one border, returns 0 even if that border is disabled.
    /// </summary>
    public int ClosestBorderIndex(WorldObject? obj)
    {
        if (borders.Length < 2)
            return borders.Length - 1;
        var (closest, least) = (-1, float.PositiveInfinity);
        for (var i = 0; i < borders.Length && obj.IsAlive(); i++)
            if (borders[i] is var border && border.IsAlive() && border.IsActiveAndEnabled && border.DistanceToCameraTarget(obj.Transform.Position) is var away && away < least)
                (closest, least) = (i, away);
        return closest;
    }

    protected override void LateInFrame()
    {
        if (Followed(onChild) is not { } target)
        {
            firstUpdate = true;
            return;
        }
        EnterBorder(ClosestBorderIndex(target.WorldObject));
        var center = target.Position;
        Pan(ref center);
        Turn();
        Zoom();
        Border?.UpdatePosition(ref center, positionPadding, horizontalPlane);
        var place = PlaceAround(center);
        Border?.UpdateCameraHeight(ref place, horizontalPlane, IsUseable(useZoomingIn));
        if (positionDamping > 0 && IsDamped)
            place = Maths.Lerp(Transform.Position, place, positionDamping * Clock.Delta);
        UpdatePosition(place, VectorHelper.LookAt(place, center));
        firstUpdate = false;
    }

    private bool IsDamped => initialDamping || !firstUpdate;

    private void EnterBorder(int index)
    {
        if (index == lastIndex)
            return;
        (lastIndex, firstUpdate, rotation) = (index, true, originalRotation);
        if (Border is { setRotation: true } border)
            (rotation, inputRotation) = (border.rotation, 0);
    }

    private Vector3 PlaceAround(Vector3 center)
    {
        lastRotation = IsDamped ? Damp(lastRotation, rotation + inputRotation, rotationDamping) : rotation + inputRotation;
        lastDistance = IsDamped ? Damp(lastDistance, inputZoom.X, distanceDamping) : inputZoom.X;
        var isFlat = horizontalPlane == HorizontalPlaneType.XY;
        var damping = IsDamped ? heightDamping : 0;
        // In 2D games, the camera always has the same x and y as its target. The player can't turn it around the target.
        if (isFlat)
            return center with { Z = Damp(Transform.Position.Z, center.Z + inputZoom.Y, damping) };
        var behind = center - Vector3.Transform(Vector3.UnitZ * lastDistance, Maths.AngleAxis(lastRotation, Vector3.UnitY));
        return behind with { Y = Damp(Transform.Position.Y, center.Y + inputZoom.Y, damping) };
    }
}
