using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Runs before a battle begins. Its actors are the player's members in battle (0), their allies (1), their enemies (2) and
/// the camera (3).
/// </summary>
public class BattleStartEvent : BaseEvent
{
    public bool blockMoveAI;

    /// <summary>Without <see cref="blockMoveAI"/>: blocks only that of actors 0 to 2.</summary>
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

    /// <summary>The actor's combatants outlive the clearing of a scene's combatants.</summary>
    public void LockCombatants(int index) => throw new NotImplementedException();

    public void UnlockCombatants(int index) => throw new NotImplementedException();
}

/// <summary>Runs at a victory, an escape or a defeat, with the actors of a <see cref="BattleStartEvent"/>.</summary>
public class BattleEndEvent : BaseEvent
{
    public bool blockMoveAI;

    /// <summary>Without <see cref="blockMoveAI"/>: blocks only that of actors 0 to 2.</summary>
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

    /// <summary>Where a reset puts the camera: its place before the battle.</summary>
    public void SetInitialCameraPosition(Transform? parent, Vector3 position, Quaternion rotation, float fieldOfView) =>
        (InitialCamParent, InitialCamPosition, InitialCamRotation, InitialFieldOfView) = (parent, position, rotation, fieldOfView);
}
