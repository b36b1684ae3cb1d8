using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class EventInteraction : BaseInteraction, IEventStarter
{
    public TarvGameEvent? eventAsset;
    public InteractionType interactionType = InteractionType.Event;
    public bool repeatExecution;
    public bool deactivateAfter;
    public bool turnToEvent = true;
    public bool turnToPlayer;
    public bool stopOnDestroy;
    public List<WorldObject> actor = [];
    public List<WorldObject> waypoint = [];
    public List<WorldObject> prefab = [];
    public List<SoundClip> audioClip = [];

    /// <summary>Seconds.</summary>
    public float timeBefore;

    /// <summary>Seconds.</summary>
    public float timeAfter;

    public void StartEvent(WorldObject startingObject) => throw new NotImplementedException();

    public void LoadEvent() => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();

    public WorldObject? StarterObject => throw new NotImplementedException();
}

public class VariableEvent : BaseInteraction
{
    public bool repeatExecution;
    public bool deactivateAfter;

    /// <summary>Seconds.</summary>
    public float timeBefore;

    /// <summary>Seconds.</summary>
    public float timeAfter;

    public VariableEvent Type => throw new NotImplementedException();

    public void StartEvent(WorldObject startingObject) => throw new NotImplementedException();
}

public class GameEventTicker : Script, IEventStarter
{
    public GameEvent? gameEvent;
    public IEventStarter? starter;
    public bool inPause;
    public Notify? finishedCallback;

    public bool IsExecuting => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();

    public WorldObject? StarterObject => throw new NotImplementedException();
}
