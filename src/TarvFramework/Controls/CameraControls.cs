using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Their settings have the meanings of the blocks in CameraControlSettings.

/// <summary>Moves the camera after a target: the player, or what the control handler names.</summary>
public abstract class BaseCameraControl : Script
{
    public WorldObject? CameraTarget => throw new NotImplementedException();

    public void SetCameraControlTarget(WorldObject? target, CameraControlTargetTransition? transition) => throw new NotImplementedException();

    public void ResetCurrentCameraTarget(CameraControlTargetTransition? transition) => throw new NotImplementedException();

    public CameraControlTargetTransition CameraTargetTransition => throw new NotImplementedException();

    public bool IsCameraTargetTransition => throw new NotImplementedException();

    protected virtual void CameraTargetChanged(WorldObject? oldTarget, WorldObject? newTarget) { }

    /// <summary>How every controller applies what it found, so that a change of target is eased.</summary>
    protected void UpdatePosition(Vector3 position, Quaternion rotation) => throw new NotImplementedException();
}

public class SmoothFollow : BaseCameraControl
{
    public string onChild = "";
    public float distance = 10;
    public float height = 5;
    public float heightDamping = 2;
    public float rotationDamping = 3;
}

public class SmoothLookAt : BaseCameraControl
{
    public string onChild = "";
    public float damping = 6;
    public bool smooth = true;
}

public class FirstPersonCamera : BaseCameraControl
{
    public string onChild = "";
    public Vector3 offset;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxis;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxis;
    public Vector2 sensitivity = new(15, 15);
    public bool lockCursor;
}

/// <summary>A camera with it gets no controller from the framework.</summary>
public class NoCameraControl : Script;

/// <summary>A zone in which the top-down camera stays.</summary>
public class CameraBorder : Script
{
    /// <summary>The zone's top bounds the camera's height.</summary>
    public bool useBorderHeight;

    public bool setRotation;

    /// <summary>Degrees.</summary>
    public float rotation;

    public bool blockRotationInput;
    public bool blockPanning;
    public bool blockZooming;
    public bool setPadding;
    public Vector4 positionPadding;

    public float DistanceToCameraTarget(Vector3 position) => throw new NotImplementedException();

    /// <summary>Moves the position into the zone.</summary>
    public void UpdatePosition(ref Vector3 position, Vector4 padding, HorizontalPlaneType horizontalPlane) => throw new NotImplementedException();

    public void UpdateCameraHeight(ref Vector3 position, HorizontalPlaneType horizontalPlane, bool canZoom) => throw new NotImplementedException();
}
