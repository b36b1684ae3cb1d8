using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// What is seen and heard while a battle action runs. Its actors are the action's user (0), targets (1), camera (2), the
/// user's group (3), the targets' groups (4), and the user's allies (5), enemies (6) and all (7) within the battle.
/// </summary>
public class BattleEvent : BaseEvent
{
    public bool blockMoveAI;

    /// <summary>Without <see cref="blockMoveAI"/>: blocks only that of actors 0 to 2.</summary>
    public bool blockActorMoveAI;

    public bool blockControlMaps;
    public bool clearFoundObjects;

    /// <summary>The camera returns at the end to where it was.</summary>
    public bool resetCam;

    /// <summary>At the end all look at the group they fight.</summary>
    public bool resetLook;

    /// <summary>The action's outcome is calculated at the end, unless a step has done so.</summary>
    public bool calcNeeded;

    public bool clearBlocks;

    /// <summary>The user's damage dealers are active while the event runs.</summary>
    public bool autoDamageDealers = true;

    public bool mainCamera = true;
    public bool cameraTag;
    public string cameraName = "";

    /// <summary>May move the camera although the battle camera forbids it, with the chance of <see cref="noBlockChance"/>.</summary>
    public bool ignoreCamBlock;

    /// <summary>Percent.</summary>
    public float noBlockChance = 100;

    public bool destroyPrefabs;
    public EventPrefab[] prefab = [];
    public EventAudio[] audioClip = [];

    protected override EventPrefab[] Prefabs => prefab;

    protected override EventAudio[] AudioClips => audioClip;

    /// <summary>The action that is being shown.</summary>
    public BaseAction? Action { get; set; }

    public override void StartEvent(IEventStarter? starter, object? startingObject) => throw new NotImplementedException();

    public override void EndEvent() => throw new NotImplementedException();

    public override void StopEvent() => throw new NotImplementedException();

    public override void ExecuteNextStep() => throw new NotImplementedException();

    public override Transform? GetCamera() => GetCamera(mainCamera, cameraTag, cameraName);

    public override bool PerformCamera => throw new NotImplementedException();

    public override List<WorldObject> GetActorObject(int index) => throw new NotImplementedException();

    public override List<Combatant> GetActorCombatant(int index) => throw new NotImplementedException();

    public override List<WorldObject> GetWaypoint(int index) => throw new NotImplementedException();

    public WorldObject? GetPrefab(int index) => Slot(prefab, index)?.prefab;

    /// <summary>Takes over the templates of the slots that both have.</summary>
    public void SetPrefabs(EventPrefab[] newPrefabs) => throw new NotImplementedException();

    /// <summary>Replaces the slots that both have.</summary>
    public void SetAudioClips(EventAudio[] newAudioClip) => throw new NotImplementedException();
}
