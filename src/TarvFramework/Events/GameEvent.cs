using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>An event for general purposes, such as a conversation. Interactions, global events and menus can start it, for example.</summary>
public class GameEvent : StagedEvent
{
    /// <summary>Whether no other blocking event can start while this one runs.</summary>
    public bool blockingEvent;

    /// <summary>
    /// Whether the event starts without any found objects. Otherwise its steps can still use those that were stored in its last run.
    /// </summary>
    public bool clearFoundObjects = true;
    public bool blockPlayer;
    public bool blockCamera;
    public EventActor[] actor = [];

    /// <summary>Places in the scene. The event's steps refer to them by their index in this list.</summary>
    public Waypoint[] waypoint = [];

    private int teleportID = -1;
    private ShopScreen? shopScreen;

    /// <summary>The index of the step that follows if the player leaves the shop without buying or selling anything.</summary>
    private int nextWithoutPurchase;

    /// <summary>
    /// Whether the player, the camera or anything else is blocked by this event, by one of its steps, or by an event that it has called.
    /// </summary>
    public override bool BlocksControl => blocks.AreRaised || base.BlocksControl;

    public override void StartEvent(IEventStarter? starter, object? startingObject)
    {
        if (!Begin(starter))
            return;
        SetUpActors(startingObject);
        teleportID = -1;
        Block((blockingEvent ? EventBlock.Events : 0) | (blockPlayer ? EventBlock.Player : 0) | (blockCamera ? EventBlock.Camera : 0), actor.Length);
        if (clearFoundObjects)
            FoundObjects.Clear();
        StartEvent();
    }

    /// <summary>
    /// Finds the objects for the event's actors and waypoints. The player, group members and the camera are looked up later, when a step
    /// needs them.
    /// </summary>
    private void SetUpActors(object? startingObject)
    {
        foreach (var one in actor)
            one.Clear();
        foreach (var place in waypoint)
            place.Clear();
        if (!Starter.IsAlive())
            return;
        WorldObject?[] actors = [], waypoints = [];
        if (Starter is EventInteraction interaction)
        {
            // Somebody who was placed in the scene may have another figure by now.
            actors = Array.ConvertAll(interaction.actor, Present);
            waypoints = Array.ConvertAll(interaction.waypoint, Present);
            FillSlots(interaction);
        }
        for (var i = 0; i < actor.Length; i++)
            SetUp(actor[i], startingObject, actors.ElementAtOrDefault(i));
        for (var i = 0; i < waypoint.Length; i++)
            if (waypoint[i].findObject)
                waypoint[i].FindObject(StarterObject);
            else
                waypoint[i].SetObject(waypoints.ElementAtOrDefault(i));
    }

    /// <summary>Returns what stands for an object now, even if the object itself has been destroyed.</summary>
    private static WorldObject? Present(WorldObject? given) => (object?)given is WorldObject thing ? thing.Present : null;

    private void SetUp(EventActor one, object? startingObject, WorldObject? given)
    {
        if (one.type == ActorType.StartingObject)
            one.SetObject(startingObject);
        else if (one.type != ActorType.Object)
            return;
        else if (one.isEventObject && StarterObject.Alive() is { } starter)
            one.SetObject(starter);
        else if (one.isFindObject)
            one.FindObject(StarterObject);
        else
            one.SetObject(given);
    }

    /// <summary>
    /// Takes templates and sounds from the interaction where the event has none of its own. The event keeps them for later runs.
    /// </summary>
    private void FillSlots(EventInteraction interaction)
    {
        for (var i = 0; i < prefab.Length; i++)
            if (!prefab[i].prefab.IsAlive())
                prefab[i].SetPrefab(interaction.prefab.ElementAtOrDefault(i).Alive());
        for (var i = 0; i < audioClip.Length; i++)
            if (!audioClip[i].clip.IsAlive())
                audioClip[i].SetClip(interaction.audioClip.ElementAtOrDefault(i).Alive());
    }

    /// <summary>Called when a battle for which the event waits begins or ends. Other events aren't blocked during the battle.</summary>
    internal void WaitForBattle(bool waits)
    {
        if (waits)
            blocks.Pause(EventBlock.Events);
        else
            blocks.Resume();
    }

    public override void EndEvent()
    {
        if (!Finish())
            return;
        // If a shop is still open here, the event was cancelled while the player was shopping.
        shopScreen?.Leave();
        shopScreen = null;
        if (destroyPrefabs)
            DestroyPrefabs();
        Unblock();
        TellStarterAndLeave(teleportID);
    }

    public override string GetActorName(int index) => Slot(actor, index)?.GetName() ?? "";

    public override IPortrait? GetActorPortrait(int index, int typeID) => Slot(actor, index)?.GetPortrait(typeID);

    public override List<WorldObject> GetActorObject(int index) => Slot(actor, index)?.GetObject(this) ?? [];

    public override List<Combatant> GetActorCombatant(int index) => Slot(actor, index)?.GetCombatant(this) ?? [];

    public override List<WorldObject> GetWaypoint(int index) => Slot(waypoint, index)?.GetObject(this) ?? [];

    /// <summary>Searches the scene again for all actors whose <see cref="EventActor.isFindObject"/> is true.</summary>
    public void ReFindActors() => Array.ForEach(actor, one => one.FindObject(StarterObject));

    public void ReFindWaypoints() => Array.ForEach(waypoint, place => place.FindObject(StarterObject));

    /// <summary>Sets the teleport that is used when the event ends; −1 for none.</summary>
    public void SetTeleportID(int id) => teleportID = id;

    /// <param name="nextFail">The index of the step that follows if the player leaves the shop without buying or selling anything.</param>
    public void OpenShop(int shopID, string shopSceneID, int factionID, int next, int nextFail)
    {
        SetNextStep(next);
        nextWithoutPurchase = nextFail;
        shopScreen = new(this, shopID, shopSceneID, factionID);
    }

    /// <summary>Called by the shop's screen when it closes. Continues the event.</summary>
    /// <param name="bought">Whether the player has bought or sold anything.</param>
    public void CloseShop(bool bought)
    {
        shopScreen = null;
        if (!bought)
            SetNextStep(nextWithoutPurchase);
        EventEnded();
    }
}

/// <summary>
/// An event that moves the given objects. Its steps act on all of them, whichever actor or waypoint a step refers to.
/// </summary>
public class MoveEvent(List<WorldObject> movingObject) : BaseEvent
{
    public MoveEvent() : this([]) { }

    public override void StartEvent(IEventStarter? starter, object? startingObject)
    {
        if (Begin(starter))
            StartEvent();
    }

    public override void EndEvent()
    {
        if (!Finish())
            return;
        if (destroyPrefabs)
            DestroyPrefabs();
        TellStarter();
    }

    public override string GetActorName(int index) => "";

    public override IPortrait? GetActorPortrait(int index, int typeID) => null;

    public override List<WorldObject> GetActorObject(int index) => movingObject;

    public override List<Combatant> GetActorCombatant(int index) => SelectedDataHelper.GetCombatants(movingObject);

    public override List<WorldObject> GetWaypoint(int index) => movingObject;
}
