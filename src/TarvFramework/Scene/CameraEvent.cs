using System;
using Halden;

namespace TarvFramework;

public class SavePoint : Script
{
    public SavePointType savePointType;
    public bool destroyAfter;

    public void StartEvent(WorldObject startingObject) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();
}

public class ShopInteraction : Script
{
    public string shopSceneID = "";
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;
    public bool turnToEvent = true;
    public bool turnToPlayer;
    public bool useFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public ShopScreen? shopScreen;

    public void StartEvent(WorldObject startingObject) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();
}

public class MusicPlayer : Script
{
    public int channel;
    [TarvEditorInfo(TarvDataType.MusicClip)] public int musicID;
    public MusicPlayType playType;
    public float fadeTime = 1;
    public EaseType interpolate;

    public void StartEvent(WorldObject startingObject) => throw new NotImplementedException();
}

public class AreaComponent : Script
{
    [TarvEditorInfo(TarvDataType.Area)] public int areaID;
    public bool show = true;
    public bool autoName = true;
}

public class CameraEvent : Script
{
    public bool mainCamera = true;
    public bool cameraTag;
    public string cameraName = "";
    public bool inBlockedControls = true;
    public bool onObject;
    public WorldObject? placementObject;
    public float foV = 40;
    public bool lookAt;
    [TarvEditorInfo(TarvDataType.CameraPosition)] public int camPosID;
    public bool resetPosition;
    public bool useEventObject;
    public bool updatePosition;
    public bool interpolate;
    public EaseType easeType;

    /// <summary>Seconds.</summary>
    public float time = 1;

    public void StartEvent() => throw new NotImplementedException();

    public void EndEvent() => throw new NotImplementedException();

    public void UseCamPos() => throw new NotImplementedException();
}

public enum SavePointType { SavePoint = 0, AutoSave = 1, RetryPoint = 2 }
