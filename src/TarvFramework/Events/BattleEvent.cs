using System;
using Halden;

namespace TarvFramework;

public class BattleEvent : BaseEvent
{
    public bool blockMoveAI;
    public bool blockActorMoveAI;
    public bool blockControlMaps;
    public bool clearFoundObjects;
    public bool resetCam;
    public bool resetLook;
    public bool calcNeeded;
    public bool clearBlocks;
    public bool autoDamageDealers = true;
    public bool mainCamera = true;
    public bool cameraTag;
    public string cameraName = "";
    public bool ignoreCamBlock;

    /// <summary>Percent.</summary>
    public float noBlockChance = 100;
    public bool destroyPrefabs;
    public EventPrefab[] prefab = [];
    public EventAudio[] audioClip = [];

    public override void StartEvent(IEventStarter starter, WorldObject startingObject) => throw new NotImplementedException();

    public override void EndEvent() => throw new NotImplementedException();

    public override void StopEvent() => throw new NotImplementedException();

    public void ExecuteNextStep() => throw new NotImplementedException();

    public override Transform GetCamera() => throw new NotImplementedException();

    public bool PerformCamera => throw new NotImplementedException();

    public string GetActorName(int index) => throw new NotImplementedException();

    public void DestroyPrefab(int index, int spawnID, float time) => throw new NotImplementedException();

    public EventAudio? GetAudioClip(int index) => throw new NotImplementedException();

    public EventPrefab GetPrefab(int index) => throw new NotImplementedException();

    public void SetPrefabs(EventPrefab[] newPrefabs) => throw new NotImplementedException();

    public void SetAudioClips(EventAudio[] newAudioClip) => throw new NotImplementedException();
}
