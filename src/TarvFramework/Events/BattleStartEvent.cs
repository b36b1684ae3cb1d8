using System;
using Halden;

namespace TarvFramework;

public class BattleStartEvent : BaseEvent
{
    public bool blockMoveAI;
    public bool blockActorMoveAI;
    public bool blockControlMaps;
    public bool blockPlayer;
    public bool blockCamera;
    public bool clearBlocks;
    public bool mainCamera = true;
    public bool cameraTag;
    public string cameraName = "";
    public bool destroyPrefabs;
    public EventPrefab[] prefab = [];
    public EventAudio[] audioClip = [];

    public override void StartEvent(IEventStarter starter, WorldObject startingObject) => throw new NotImplementedException();

    public override void EndEvent() => throw new NotImplementedException();

    public void ExecuteNextStep() => throw new NotImplementedException();

    public override Transform GetCamera() => throw new NotImplementedException();

    public string GetActorName(int index) => throw new NotImplementedException();

    public void DestroyPrefab(int index, int spawnID, float time) => throw new NotImplementedException();

    public override void StopEvent() => throw new NotImplementedException();

    public override void EventEnded() => throw new NotImplementedException();

    public override void DontDestroy() => throw new NotImplementedException();

    public override void OnSceneLoaded() => throw new NotImplementedException();

    public void ChangeScene(SceneChanger sceneChanger, int next) => throw new NotImplementedException();

    public void LockCombatants(int index) => throw new NotImplementedException();

    public void UnlockCombatants(int index) => throw new NotImplementedException();
}

public class BattleEndEvent : BaseEvent
{
    public bool blockMoveAI;
    public bool blockActorMoveAI;
    public bool blockControlMaps;
    public bool blockPlayer;
    public bool blockCamera;
    public bool clearBlocks;
    public bool mainCamera = true;
    public bool cameraTag;
    public string cameraName = "";
    public bool destroyPrefabs;
    public EventPrefab[] prefab = [];
    public EventAudio[] audioClip = [];

    public override void StartEvent(IEventStarter starter, WorldObject startingObject) => throw new NotImplementedException();

    public override void EndEvent() => throw new NotImplementedException();
}
