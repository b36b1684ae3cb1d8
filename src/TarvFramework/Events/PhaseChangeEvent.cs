using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Runs when a faction's phase begins or ends. Its actors are the faction's members (0) and the camera (1).</summary>
public class PhaseChangeEvent : BaseEvent
{
    public bool blockMoveAI;

    /// <summary>Without <see cref="blockMoveAI"/>: blocks only that of the actors.</summary>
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

    protected override EventPrefab[] Prefabs => prefab;

    protected override EventAudio[] AudioClips => audioClip;

    public override void StartEvent(IEventStarter? starter, object? startingObject) => throw new NotImplementedException();

    public override void EndEvent() => throw new NotImplementedException();

    public override Transform? GetCamera() => GetCamera(mainCamera, cameraTag, cameraName);

    public override List<WorldObject> GetActorObject(int index) => throw new NotImplementedException();

    public override List<Combatant> GetActorCombatant(int index) => throw new NotImplementedException();

    public override List<WorldObject> GetWaypoint(int index) => throw new NotImplementedException();

    /// <summary>The list itself is kept, no copy.</summary>
    public void SetMembers(List<Combatant> members) => throw new NotImplementedException();
}
