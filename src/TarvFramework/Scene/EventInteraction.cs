using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Runs a game event. Its lists stand in for what the event itself leaves open, each at the event's own index.</summary>
public class EventInteraction : BaseInteraction, IEventStarter
{
    public TarvGameEvent? eventAsset;

    /// <summary>As which kind of interaction HUDs and controllers see it.</summary>
    public InteractionType interactionType = InteractionType.Event;

    /// <summary>What starts by itself starts again after each run.</summary>
    public bool repeatExecution;

    /// <summary>After its first run the object is switched off.</summary>
    public bool deactivateAfter;

    /// <summary>Who starts it turns to the object.</summary>
    public bool turnToEvent = true;

    /// <summary>The object turns to who starts it.</summary>
    public bool turnToPlayer;

    /// <summary>Does nothing, and is only kept for stored data: an event always ends with its object.</summary>
    public bool stopOnDestroy;

    /// <summary>Objects of the scene for the event's actors, in the order of its list; only for those that it leaves to the interaction.</summary>
    public WorldObject?[] actor = [];

    /// <summary>Places of the scene for the event's waypoints, in the order of its list; only for those that it doesn't look for itself.</summary>
    public WorldObject?[] waypoint = [];

    /// <summary>Templates for the entries of the event's list that it leaves empty.</summary>
    public WorldObject?[] prefab = [];

    /// <summary>Sounds for the entries of the event's list that it leaves empty.</summary>
    public SoundClip?[] audioClip = [];

    /// <summary>Seconds from its start until something happens.</summary>
    public float timeBefore;

    /// <summary>Seconds until it is over and can start again. What starts by itself looks at its conditions as often.</summary>
    public float timeAfter;

    private GameEvent? gameEvent;

    /// <summary>Where the object was before it was kept for the event's scene change.</summary>
    private (Scene? Scene, Transform? Parent)? home;
    private bool ticksFromAfar;

    public override InteractionType Type => interactionType;

    public bool EventFound => gameEvent != null;

    public WorldObject? StarterObject => WorldObject;

    protected override void WhenStarted()
    {
        if (CheckAutoDestroy())
            return;
        LoadEvent();
        AutoStart();
    }

    public void LoadEvent()
    {
        gameEvent = null;
        if (eventAsset.IsAlive())
            eventAsset.Fill(gameEvent = new());
        if (gameEvent != null && !World.Current.IsPlaying)
            FitSlots(gameEvent);
    }

    /// <summary>In an editor, where another event may have been chosen: only slots that it leaves to the interaction keep something.</summary>
    private void FitSlots(GameEvent loaded)
    {
        Fit(ref actor, loaded.actor, static slot => slot is { type: ActorType.Object, isEventObject: false, isFindObject: false });
        Fit(ref waypoint, loaded.waypoint, static slot => !slot.findObject);
        Fit(ref prefab, loaded.prefab, static slot => !slot.prefab.IsAlive());
        Fit(ref audioClip, loaded.audioClip, static slot => !slot.clip.IsAlive());

        static void Fit<T, TSlot>(ref T?[] own, TSlot[] slots, Predicate<TSlot> takesOwn) where T : class
        {
            Array.Resize(ref own, slots.Length);
            for (var i = 0; i < slots.Length; i++)
                if (!takesOwn(slots[i]))
                    own[i] = null;
        }
    }

    protected override void AutoStart() => AutoStart(repeatExecution, timeAfter);

    public override void StartEvent(WorldObject? startingObject)
    {
        StopAutoDestroy();
        if (!EventStarted && gameEvent != null && !IsBlocked && WorldObject.ActiveInHierarchy)
            Tarv.StartRoutine(Run(gameEvent, startingObject));
    }

    private bool IsBlocked => gameEvent is { blockingEvent: true } && !Tarv.Control.CanInteract;

    protected override bool MustWait => base.MustWait || IsBlocked;

    private IEnumerator<Wait> Run(GameEvent gameEvent, WorldObject? startingObject)
    {
        EventStarted = true;
        TurnToEachOther(startingObject, turnToEvent, turnToPlayer);
        if (timeBefore > 0)
            yield return Wait.Seconds(timeBefore);
        while (this.IsAlive() && IsSameGame && !WorldObject.ActiveInHierarchy)
            yield return Wait.Frame;
        if (!this.IsAlive())
            yield break;
        if (IsSameGame)
            gameEvent.StartEvent(this, startingObject);
        else
            EventEnded();
    }

    /// <summary>Also of an event that came along to another scene.</summary>
    protected override void EndWithGame() => gameEvent?.BreakOff();

    protected override void EveryFrame()
    {
        if (!Tarv.Game.Paused && EventStarted && gameEvent is { Executing: true })
            gameEvent.Tick(Tarv.Game.DeltaTime);
        else
            base.EveryFrame();
    }

    public void EventEnded()
    {
        SetTicksFromAfar(false);
        if (gameEvent != null)
            Tarv.StartRoutine(EndRun());
    }

    private IEnumerator<Wait> EndRun()
    {
        var variables = IsSameGame ? SetVariablesLater() : null;
        yield return Wait.Seconds(Math.Max(timeAfter, 0));
        variables?.Set();
        if (this.IsAlive() && ReturnHome())
            FinishRun(deactivateAfter, repeatExecution);
    }

    #region Scene changes

    public void DontDestroy()
    {
        home ??= (WorldObject.Scene, Transform.Parent);
        Transform.Parent = null;
        WorldObject.KeepAcrossLoads();
    }

    /// <summary>False if its scene has gone, and the object goes as well.</summary>
    private bool ReturnHome()
    {
        if (home is not { } before)
            return true;
        home = null;
        if (before.Scene == null || !Scenes.IsOpen(before.Scene))
        {
            HaldenWrapper.Destroy(WorldObject);
            return false;
        }
        if (before.Parent.IsAlive())
            Transform.Parent = before.Parent;
        else
            WorldObject.GiveBackToScene();
        return true;
    }

    #endregion

    #region While the object is switched off or gone

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        SetTicksFromAfar(false);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        SetTicksFromAfar(gameEvent is { Executing: true });
    }

    protected override void WhenDestroyed()
    {
        SetTicksFromAfar(false);
        // What breaks off here has not done its work.
        var interrupted = gameEvent;
        gameEvent = null;
        interrupted?.BreakOff();
    }

    private void SetTicksFromAfar(bool on)
    {
        if (ticksFromAfar == on)
            return;
        ticksFromAfar = on;
        if (on)
            Tarv.Core.Join(TarvFramework.Turn.GlobalEvents, TickFromAfar);
        else
            Tarv.Core.Leave(TarvFramework.Turn.GlobalEvents, TickFromAfar);
    }

    /// <summary>Whoever vanishes in the middle of his talk would leave the player without control.</summary>
    private void TickFromAfar()
    {
        if (!Tarv.Game.Paused && gameEvent is { Executing: true, BlocksControl: true })
            gameEvent.Tick(Tarv.Game.DeltaTime);
    }

    #endregion
}

/// <summary>Only changes its variables.</summary>
public class VariableEvent : BaseInteraction
{
    /// <summary>What starts by itself starts again after each run.</summary>
    public bool repeatExecution;

    /// <summary>After its first run the object is switched off.</summary>
    public bool deactivateAfter;

    /// <summary>Seconds from its start until something happens.</summary>
    public float timeBefore;

    /// <summary>Seconds until it is over and can start again. What starts by itself looks at its conditions as often.</summary>
    public float timeAfter;

    public override InteractionType Type => InteractionType.VariableEvent;

    protected override void AutoStart() => AutoStart(repeatExecution, timeAfter);

    public override void StartEvent(WorldObject? startingObject)
    {
        StopAutoDestroy();
        if (EventStarted || !WorldObject.ActiveInHierarchy)
            return;
        EventStarted = true;
        Tarv.StartRoutine(Run());
    }

    private IEnumerator<Wait> Run()
    {
        var variables = SetVariablesLater();
        if (timeBefore > 0)
            yield return Wait.Seconds(timeBefore);
        variables.Set();
        yield return Wait.Seconds(Math.Max(timeAfter, 0));
        if (this.IsAlive())
            FinishRun(deactivateAfter, repeatExecution);
    }
}
