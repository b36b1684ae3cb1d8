using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class PhaseChangeEvent : BaseEvent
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

    public void SetMembers(List<Combatant> members) => throw new NotImplementedException();

    public void ChangeScene(SceneChanger sceneChanger, int next) => throw new NotImplementedException();

    public override void StartEvent(IEventStarter starter, WorldObject startingObject) => throw new NotImplementedException();

    public override void EndEvent() => throw new NotImplementedException();
}
