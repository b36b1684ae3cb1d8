using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>An event of a scene or of the game: interactions, global events and menus run it.</summary>
public class GameEvent : BaseEvent
{
    /// <summary>No other blocking event starts while this one runs.</summary>
    public bool blockingEvent;

    public bool blockMoveAI;

    /// <summary>Without <see cref="blockMoveAI"/>: blocks only the actors' own.</summary>
    public bool blockActorMoveAI;

    public bool blockControlMaps;
    public bool clearFoundObjects = true;
    public bool blockPlayer;
    public bool blockCamera;

    /// <summary>At the end the player and camera blocks are lowered that steps raised and didn't lower.</summary>
    public bool clearBlocks;

    public bool mainCamera = true;

    /// <summary>Another camera than the main one is found by its tag.</summary>
    public bool cameraTag;

    public string cameraName = "";
    public EventActor[] actor = [];
    public Waypoint[] waypoint = [];

    /// <summary>What steps spawned from the slots is destroyed at the end.</summary>
    public bool destroyPrefabs;

    public EventPrefab[] prefab = [];
    public EventAudio[] audioClip = [];

    protected override EventPrefab[] Prefabs => prefab;

    protected override EventAudio[] AudioClips => audioClip;

    public override void StartEvent(IEventStarter? starter, object? startingObject) => throw new NotImplementedException();

    public override void EndEvent() => throw new NotImplementedException();

    public override Transform? GetCamera() => GetCamera(mainCamera, cameraTag, cameraName);

    public override string GetActorName(int index) => Slot(actor, index)?.GetName() ?? "";

    public override ImagePortrait? GetActorPortrait(int index, int typeID) => Slot(actor, index)?.GetPortrait(typeID);

    public override List<WorldObject> GetActorObject(int index) => Slot(actor, index)?.GetObject(this) ?? [];

    public override List<Combatant> GetActorCombatant(int index) => Slot(actor, index)?.GetCombatant(this) ?? [];

    public override List<WorldObject> GetWaypoint(int index) => Slot(waypoint, index)?.GetObject(this) ?? [];

    /// <summary>Every actor searches its scene object again.</summary>
    public void ReFindActors() => throw new NotImplementedException();

    public void ReFindWaypoints() => throw new NotImplementedException();

    /// <summary>The teleport that is used when the event ends; −1 means none.</summary>
    public void SetTeleportID(int id) => throw new NotImplementedException();

    /// <param name="nextFail">Where to go on when nothing was bought.</param>
    public void OpenShop(int shopID, string shopSceneID, int factionID, int next, int nextFail) => throw new NotImplementedException();

    /// <summary>Called by the shop's screen when it closes.</summary>
    public void CloseShop(bool bought) => throw new NotImplementedException();
}

/// <summary>An event that moves the objects it is given; they are all its actors and waypoints.</summary>
public class MoveEvent(List<WorldObject> movingObject) : BaseEvent
{
    public bool destroyPrefabs;
    public EventPrefab[] prefab = [];
    public EventAudio[] audioClip = [];

    public MoveEvent() : this([]) { }

    protected override EventPrefab[] Prefabs => prefab;

    protected override EventAudio[] AudioClips => audioClip;

    public override void StartEvent(IEventStarter? starter, object? startingObject)
    {
        if (step.Length == 0 || Executing)
        {
            starter.Alive()?.EventEnded();
            return;
        }
        Starter = starter;
        foreach (var slot in prefab)
            slot.Clear();
        StartEvent();
    }

    public override void EndEvent()
    {
        if (!Finish())
            return;
        if (destroyPrefabs)
            foreach (var slot in prefab)
                slot.DestroyPrefab(-1, 0);
        TellStarter();
    }

    public override string GetActorName(int index) => "";

    public override ImagePortrait? GetActorPortrait(int index, int typeID) => null;

    public override List<WorldObject> GetActorObject(int index) => movingObject;

    public override List<Combatant> GetActorCombatant(int index) => SelectedDataHelper.GetCombatants(movingObject);

    public override List<WorldObject> GetWaypoint(int index) => movingObject;
}
