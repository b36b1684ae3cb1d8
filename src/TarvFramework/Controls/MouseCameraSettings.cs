using System;
using System.Numerics;

namespace TarvFramework;

public class TouchControl
{
    public void Tick() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public bool CanStart(int count) => throw new NotImplementedException();

    public bool Use(int fingerID) => throw new NotImplementedException();

    public bool HasFingerID(int fingerID) => throw new NotImplementedException();

    public bool IsPhase(int fingerID, InputHandling handling) => throw new NotImplementedException();
}

public enum MouseTouch { Start = 0, Move = 1, End = 2, Hold = 3 }

public class MouseTouchControl : BaseData
{
    public bool useClick;
    public int mouseClick;
    public bool useTouch;
    public int touchCount = 1;
    public int clickCount = 1;
    public bool allModes;
    public MouseTouch mode;

    public void Active() => throw new NotImplementedException();

    public void Interacted(Vector3 point) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void Started(Vector3 point) => throw new NotImplementedException();

    public void Moved(Vector3 point) => throw new NotImplementedException();

    public void Ended(Vector3 point) => throw new NotImplementedException();
}

public class MouseCameraSettings : BaseData
{
    public string onChild = "";
    public float distance = 10;
    public float height = 15;
    public float minHeight = 5;
    public float maxHeight = 30;
    public float heightDamping = 2;
    public MouseTouchControl mouseTouch = new(); // TODO starts as: false, 1, true, 2, 1, `Move`
    public bool allowRotation = true;

    /// <summary>Degrees.</summary>
    public float rotation;
    public float rotationDamping = 3;
    public bool cameraTargetChangeResetRotation;
    public bool cameraTargetChangeBlockRotation;
    public float rotationFactor = 1;
    public bool allowZoom = true;
    public bool cameraTargetChangeResetZoom;
    public bool cameraTargetChangeBlockZoom;
    public float zoomFactor = 1;
    public bool zoomAxis;
    public int zoomAxisKey;
    public int zoomPlusKey;
    public int zoomMinusKey;
    public float zoomKeyChange = 3;
    public bool limitChange = true;
}
