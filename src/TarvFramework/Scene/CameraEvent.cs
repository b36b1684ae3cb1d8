using System;
using Halden;

namespace TarvFramework;

/// <summary>Moves the camera while the player is in its trigger.</summary>
public class CameraEvent : Script
{
    public bool mainCamera = true;

    /// <summary>Another camera is found by tag instead of by name.</summary>
    public bool cameraTag;
    public string cameraName = "";
    public bool inBlockedControls = true;

    /// <summary>The camera goes to <see cref="placementObject"/> instead of a defined position.</summary>
    public bool onObject;
    public WorldObject? placementObject;

    /// <summary>Degrees.</summary>
    public float foV = 40;

    /// <summary>Turn it to the player from there.</summary>
    public bool lookAt;
    [TarvEditorInfo(TarvDataType.CameraPosition)] public int camPosID;
    public bool resetPosition;

    /// <summary>The defined position counts from this object instead of the player.</summary>
    public bool useEventObject;

    /// <summary>Follow in each frame.</summary>
    public bool updatePosition;

    /// <summary>Glide there.</summary>
    public bool interpolate;
    public EaseType easeType;

    /// <summary>Seconds.</summary>
    public float time = 1;

    public void StartEvent() => throw new NotImplementedException();

    public void EndEvent() => throw new NotImplementedException();
}
