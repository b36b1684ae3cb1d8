using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Runs a game event. This component can supply actors, waypoints, templates and sounds that the event doesn't define itself.
/// </summary>
public class EventInteraction : BaseInteraction, IEventStarter
{
    public TarvGameEvent? eventAsset;

    /// <summary>The type of the interaction. HUDs and controllers can be limited to interactions of certain types.</summary>
    public InteractionType interactionType = InteractionType.Event;

    /// <summary>
    /// Whether the interaction starts again after each run. If its conditions aren't met, they are checked again and
    /// again. Used only if <see cref="BaseInteraction.startType"/> is "Autostart".
    /// </summary>
    public bool repeatExecution;

    /// <summary>Whether this object is deactivated when the interaction is over.</summary>
    public bool deactivateAfter;

    /// <summary>Whether the object that starts the interaction, usually the player, turns towards this object.</summary>
    public bool turnToEvent = true;

    /// <summary>Whether this object turns towards the object that starts the interaction, usually the player.</summary>
    public bool turnToPlayer;

    /// <summary>
    /// Whether the event also ends with this object if it has begun a battle or changed the scene, or if the combatant to whom the object belongs
    /// gets another figure. By default, it then continues, for example after a fight in which this enemy has fallen. Any other event always ends
    /// with its object.
    /// </summary>
    public bool stopOnDestroy;

    /// <summary>
    /// Objects in the scene for the event's actors, in the order of its list. They are used only for
    /// actors that the event doesn't define itself.
    /// </summary>
    public WorldObject?[] actor = [];

    /// <summary>
    /// Objects in the scene for the event's waypoints, in the order of its list. They are used only for
    /// waypoints that the event doesn't search for itself.
    /// </summary>
    public WorldObject?[] waypoint = [];

    /// <summary>
    /// Templates for the empty entries in the event's list of templates. Each template has the same index as the entry that it fills.
    /// </summary>
    public WorldObject?[] prefab = [];

    /// <summary>
    /// Sounds for the empty entries in the event's list of sounds. Each sound has the same index as the entry that it fills.
    /// </summary>
    public SoundClip?[] audioClip = [];

    /// <summary>Seconds between the start of the interaction and the start of its event.</summary>
    public float timeBefore;

    /// <summary>
    /// Minimum time between the end of the event and the next start of the interaction, in seconds. If the interaction starts
    /// automatically, this is also the time between two checks of its conditions.
    /// </summary>
    public float timeAfter;

    private GameEvent? gameEvent;

    private bool ticksFromAfar;

    /// <summary>Whether the event has begun a battle or changed the scene. It can then continue without this object.</summary>
    private bool outlivesObject;

    public override InteractionType Type => interactionType;

    public bool EventFound => gameEvent != null;

    public WorldObject? StarterObject => WorldObject.Present;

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

    /// <summary>
    /// Gives the lists of actors, waypoints, templates and sounds as many entries as the event needs. Clears the entries that the
    /// event defines itself.
    /// </summary>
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

    protected override bool IsBlocked => gameEvent is { blockingEvent: true } && !Tarv.Control.CanInteract;

    protected override bool MustWait => base.MustWait || IsBlocked;

    private IEnumerator<Wait> Run(GameEvent gameEvent, WorldObject? startingObject)
    {
        EventStarted = true;
        TurnToEachOther(startingObject, turnToEvent, turnToPlayer);
        if (timeBefore > 0)
            yield return Wait.Seconds(timeBefore);
        // A delayed event doesn't begin behind a menu that pauses the game.
        while (this.IsAlive() && IsSameGame && (!WorldObject.ActiveInHierarchy || timeBefore > 0 && Tarv.Game.Paused))
            yield return Wait.Frame;
        if (!this.IsAlive())
            yield break;
        outlivesObject = false;
        if (IsSameGame)
            gameEvent.StartEvent(this, startingObject);
        else
            EventEnded();
    }

    /// <summary>Called when the game ends. Stops the event, which may still be running even if its scene is no longer loaded.</summary>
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
            Finish();
    }

    private protected virtual void Finish() => FinishRun(deactivateAfter, repeatExecution);

    /// <summary>Called before the event begins a battle or changes the scene.</summary>
    public void DontDestroy()
    {
        outlivesObject = true;
        ComeAlong();
    }

    #region While the object is inactive or destroyed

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
        // Clears the field first. Otherwise EventEnded would change the variables as if the event had run to its end.
        var interrupted = gameEvent;
        gameEvent = null;
        if (stopOnDestroy || interrupted is not { Executing: true } || World.Current.IsClosing)
            interrupted?.BreakOff();
        // The endless rounds of a guard don't go on, since his new figure begins its own by itself.
        else if (WorldObject.Present.IsStaying() && (startType != EventStartType.Autostart || interrupted.blockingEvent))
            WorldObject.Present.Add<Continuation>().TakeOver(this, interrupted);
        else if (outlivesObject)
            Tarv.Core.RootObject.Alive()?.Add<GameEventTicker>().TakeOver(interrupted, KeepVariables().Set);
        else
            interrupted.BreakOff();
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

    /// <summary>
    /// Lets an event that blocks the player's control continue even while its object is inactive. If the event
    /// stood still, the player would never get control back.
    /// </summary>
    private void TickFromAfar()
    {
        if (!Tarv.Game.Paused && gameEvent is { Executing: true, BlocksControl: true })
            gameEvent.Tick(Tarv.Game.DeltaTime);
    }

    #endregion

    /// <summary>Attached to a combatant's new figure: continues an event that has begun with the old one, and is then destroyed.</summary>
    private sealed class Continuation : EventInteraction
    {
        /// <summary>
        /// The new figure's own interactions that start in the same way. They count as running, too. Otherwise, the player could begin the same
        /// talk once more.
        /// </summary>
        private List<EventInteraction> own = [];

        protected override void WhenStarted() { }

        public void TakeOver(EventInteraction old, GameEvent running)
        {
            own = WorldObject.GetAll<EventInteraction>().FindAll(one => one is not Continuation && !one.EventStarted && one.startType == old.startType);
            own.ForEach(static one => one.EventStarted = true);
            startType = old.startType;
            (timeAfter, variableSetter, setObjectVariables) = (old.timeAfter, old.variableSetter, old.setObjectVariables);
            deactivateAfter = old.deactivateAfter;
            outlivesObject = old.outlivesObject;
            EventStarted = true;
            gameEvent = running;
            running.Starter = this;
        }

        private protected override void Finish()
        {
            foreach (var one in own)
                if (one.IsAlive())
                    one.Finish();
            base.Finish();
            EngineObject.Destroy(this);
        }
    }
}

/// <summary>An interaction that only changes variables.</summary>
public class VariableEvent : BaseInteraction
{
    /// <summary>
    /// Whether the interaction starts again after each run. If its conditions aren't met, they are checked again and
    /// again. Used only if <see cref="BaseInteraction.startType"/> is "Autostart".
    /// </summary>
    public bool repeatExecution;

    /// <summary>Whether this object is deactivated when the interaction is over.</summary>
    public bool deactivateAfter;

    /// <summary>Seconds between the start of the interaction and the change of its variables.</summary>
    public float timeBefore;

    /// <summary>
    /// Minimum time between the change of the variables and the next start of the interaction, in seconds. If the interaction starts
    /// automatically, this is also the time between two checks of its conditions.
    /// </summary>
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
        while (IsSameGame && timeBefore > 0 && Tarv.Game.Paused)
            yield return Wait.Frame;
        variables.Set();
        yield return Wait.Seconds(Math.Max(timeAfter, 0));
        if (this.IsAlive())
            FinishRun(deactivateAfter, repeatExecution);
    }
}
