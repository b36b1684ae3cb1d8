using System;
using Halden;

namespace TarvFramework;

/// <summary>Runs a game event. Its lists stand in for what the event itself leaves open, each at the event's own index.</summary>
public class EventInteraction : BaseInteraction, IEventStarter
{
    public TarvGameEvent? eventAsset;
    public InteractionType interactionType = InteractionType.Event;

    /// <summary>An autostart begins anew after each run.</summary>
    public bool repeatExecution;
    public bool deactivateAfter;

    /// <summary>Who set it off turns to it.</summary>
    public bool turnToEvent = true;

    /// <summary>It turns to who set it off.</summary>
    public bool turnToPlayer;
    public bool stopOnDestroy;
    public WorldObject?[] actor = [];
    public WorldObject?[] waypoint = [];
    public WorldObject?[] prefab = [];
    public SoundClip?[] audioClip = [];

    /// <summary>Seconds.</summary>
    public float timeBefore;

    /// <summary>Seconds; also between two looks at the conditions of an autostart.</summary>
    public float timeAfter;

    public override InteractionType Type => interactionType;

    public bool EventFound => throw new NotImplementedException();

    public WorldObject? StarterObject => WorldObject;

    public void LoadEvent() => throw new NotImplementedException();

    public override void StartEvent(WorldObject? startingObject) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();
}

/// <summary>Only changes its variables.</summary>
public class VariableEvent : BaseInteraction
{
    /// <summary>An autostart begins anew after each run.</summary>
    public bool repeatExecution;
    public bool deactivateAfter;

    /// <summary>Seconds.</summary>
    public float timeBefore;

    /// <summary>Seconds; also between two looks at the conditions of an autostart.</summary>
    public float timeAfter;

    public override InteractionType Type => InteractionType.VariableEvent;

    public override void StartEvent(WorldObject? startingObject) => throw new NotImplementedException();
}

/// <summary>Runs a game event for somebody who is no component of the scene. Code adds it to an object.</summary>
public class GameEventTicker : Script, IEventStarter
{
    public bool IsExecuting => throw new NotImplementedException();

    public WorldObject? StarterObject => throw new NotImplementedException();

    /// <param name="inPause">The event goes on while the game is paused.</param>
    public void StartEvent(TarvGameEvent eventAsset, IEventStarter? starter, object? startingObject, SelectedDataHandler? selectedData, bool inPause) => throw new NotImplementedException();

    public void StartEvent(TarvGameEvent eventAsset, object? startingObject, SelectedDataHandler? selectedData, bool inPause, Notify? finishedCallback) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();
}
