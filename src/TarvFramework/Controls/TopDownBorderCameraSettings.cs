using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum CameraControlType { None = 0, Follow = 1, Look = 2, Mouse = 3, FirstPerson = 4, TopDownBorder = 5 }

public class CameraControlSettings : BaseData
{
    public CameraControlType type = CameraControlType.Follow;
    public FollowCameraSettings followControl = new(); // TODO starts as: as below
    public LookCameraSettings lookControl = new(); // TODO starts as: as below
    public MouseCameraSettings mouseControl = new(); // TODO starts as: ?
    public FirstPersonCameraSettings firstPersonControl = new(); // TODO starts as: as below
    public TopDownBorderCameraSettings topDownBorderControl = new(); // TODO starts as: as below
    public CameraControlTargetTransition targetTransition = new(); // TODO starts as: as below
    public CollisionCameraSettings collisionCamera = new(); // TODO starts as: as below

    public void AddCameraControl(Camera obj) => throw new NotImplementedException();

    public void RemoveCameraControl(Camera obj) => throw new NotImplementedException();
}

public class FollowCameraSettings : BaseData
{
    public string onChild = "";
    public float distance = 10;
    public float height = 5;
    public float heightDamping = 2;
    public float rotationDamping = 3;
}

public class LookCameraSettings : BaseData
{
    public string onChild = "";
    public bool smooth = true;
    public float damping = 6;
}

public class FirstPersonCameraSettings : BaseData
{
    public string onChild = "";
    public Vector3 offset;
    public int verticalAxis = 2;
    public int horizontalAxis = 1;
    public Vector2 sensitivity = new(15, 15);
    public bool lockCursor;
}

public class TopDownBorderCameraSettings : BaseData
{
    public string onChild = "";
    public bool initialDamping = true;
    public float positionDamping;
    public Vector4 positionPadding;
    public float distance = 15;
    public float height = 15;
    public float heightDamping = 2;
    public float distanceDamping = 2;
    public float rotationDamping = 2;

    /// <summary>Degrees.</summary>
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
    public MouseTouchControl rotationMouseTouch = new(); // TODO starts as: click off, mouse button 1, touch off, 2 fingers, 1 click, mode Move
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
    public Vector4 screenEdgeDistance = new(100, 100, 100, 100);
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

    public bool IsFollowControl => throw new NotImplementedException();

    public bool IsLookControl => throw new NotImplementedException();

    public bool IsMouseControl => throw new NotImplementedException();

    public bool IsFirstPersonControl => throw new NotImplementedException();

    public bool IsTopDownBorderControl => throw new NotImplementedException();

    public void Setup(Camera obj) => throw new NotImplementedException();
}

public class CollisionCameraSettings : BaseData
{
    public bool enable;
    public CollisionCameraType type;
    public Layers layerMask = Layers.All;
    public float moveTowards;
    public float viewSize = 0.5f;
    public string childName = "";

    public void Add(Camera obj) => throw new NotImplementedException();
}

public class CameraControlTargetTransition : BaseData
{
    public bool enabled;

    /// <summary>Seconds.</summary>
    public float time = 1;
    public bool perWorldUnit;
    public bool usePosition = true;
    public EaseType positionEaseType;
    public bool useRotation = true;
    public EaseType rotationEaseType;

    public void StartTransition(Camera transform, float distance) => throw new NotImplementedException();
}

public class CameraPositionsSettings(TarvProjectAsset project) : ListSettings<CameraPosition>(project)
{
    public CameraPosition[] data = [new("Default Position")];

    public override string FILENAME => "cameraPositions";
    public override TarvDataType DataType => TarvDataType.CameraPosition;
    protected override ref CameraPosition[] Entries => ref data;

    protected override CameraPosition NewEntry() => new("New");

    protected override string NameOf(CameraPosition entry) => entry.name;
}

public class CameraPosition : BaseIndexData
{
    public string name = "";
    public string childName = "";
    public bool localSpace;
    public Vector3 position;

    /// <summary>Degrees.</summary>
    public Vector3 rotation;
    public bool rotationIsOffset;
    public bool lookAt;
    public bool ignoreXRotation;
    public bool ignoreYRotation;
    public bool ignoreZRotation;
    public bool setFoV;

    /// <summary>Degrees.</summary>
    public float fieldOfView = 40;

    public CameraPosition() { }

    public CameraPosition(string name) => this.name = name;

    public bool Use(Camera transform, Camera transform2) => throw new NotImplementedException();
}

public class CamPosRotation : BaseData
{
    [TarvEditorInfo(TarvDataType.CameraPosition)] public int camPosID;
    public Vector3 axis;

    /// <summary>Degrees.</summary>
    public float speed;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: onChild
    }

    public void Rotate(Camera transform, Vector3 position) => throw new NotImplementedException();
}

public enum CollisionCameraType { Center = 0, Horizontal = 1, Vertical = 2, Cross = 3 }
