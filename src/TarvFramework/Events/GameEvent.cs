using System;
using Halden;

namespace TarvFramework;

public class GameEvent : BaseEvent
{
    public bool blockingEvent;
    public bool blockMoveAI;
    public bool blockActorMoveAI;
    public bool blockControlMaps;
    public bool clearFoundObjects = true;
    public bool blockPlayer;
    public bool blockCamera;
    public bool clearBlocks;
    public bool mainCamera = true;
    public bool cameraTag;
    public string cameraName = "";
    public EventActor[] actor = [];
    public Waypoint[] waypoint = [];
    public bool destroyPrefabs;
    public EventPrefab[] prefab = [];
    public EventAudio[] audioClip = [];

    /// <summary>−1 means none.</summary>
    [TarvEditorInfo(TarvDataType.Teleport)] public int teleportID = -1;
    public ShopScreen? shopScreen;

    public void ReFindActors() => throw new NotImplementedException();

    public void SetTeleportID(int id) => throw new NotImplementedException();

    public void ChangeScene(SceneChanger sceneChanger, int next) => throw new NotImplementedException();

    public void OpenShop(int shopID, string shopSceneID, int factionID, int next, int nextFail) => throw new NotImplementedException();

    public string GetActorName(int index) => throw new NotImplementedException();

    public Waypoint GetWaypoint(int index) => throw new NotImplementedException();

    public void DestroyPrefab(int index, int spawnID, float time) => throw new NotImplementedException();

    public EventAudio GetAudioClip(int index) => throw new NotImplementedException();

    public override void StartEvent(IEventStarter starter, WorldObject startingObject) => throw new NotImplementedException();

    public override void EndEvent() => throw new NotImplementedException();
}

public class MoveEvent : BaseEvent
{
    public bool destroyPrefabs;
    public EventPrefab[] prefab = [];
    public EventAudio[] audioClip = [];

    public override void StartEvent(IEventStarter starter, WorldObject startingObject) => throw new NotImplementedException();

    public override void EndEvent() => throw new NotImplementedException();
}
