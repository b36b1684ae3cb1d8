using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class TargetRaycast : BaseData
{
    public bool active;
    public float distance = 100;
    public Layers layerMask = Layers.All;
    public bool ignoreUser;
    public TargetRayOrigin rayOrigin;
    public string pathToChild = "";

    /// <summary>Pixels.</summary>
    public Vector3 offset;
    public Vector3 rayDirection = new(0, 0, 1);
    public bool blockPlayerControl;
    public bool blockCameraControl;
    public bool rotateToRaycast;
    public bool autoTarget = true;
    public string pathToTarget = "";
    public Vector3 targetOffset;
    public bool useMousePosition;
    public bool mouseOnlyPlayer = true;
    public Vector3 screenOffset;
    public MouseTouchControl mouseTouch = new();
    public CursorChange cursorChange = new();
    public bool useRayCursor;
    public WorldObject? rayCursorPrefab;
    public Vector3 rayCursorOffset;
    public bool useInputKeys;

    /// <summary>World units per second.</summary>
    public float inputCursorSpeed = 3;
    public CursorInput? cursorInput;
    public bool useUserHighlight;
    public HighlightSceneObjectSetting? userHighlight;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: cursorTexture, cursorHotSpot, cursorMode
    }

    public bool NeedInteraction(bool value) => throw new NotImplementedException();

    public void Start(string application) => throw new NotImplementedException();

    public void Tick(Combatant user) => throw new NotImplementedException();

    public void Stop(Combatant user) => throw new NotImplementedException();

    public void ScreenRayPoint(Vector3 point, Vector3 point2) => throw new NotImplementedException();

    public WorldObject GetAutoPoint(WorldObject obj, Vector3 point, BaseAction action) => throw new NotImplementedException();

    public WorldObject GetAIPoint(Combatant user, WorldObject none, BaseAction action) => throw new NotImplementedException();
}
