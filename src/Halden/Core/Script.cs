using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Base of all components of framework and game. The callbacks are called by the world; an error in one is logged
/// and ends that callback only.
/// </summary>
public abstract class Script : Component
{
    private List<Routine>? routines;
    private List<NamedCall>? calls;
    private bool started;

    /// <summary>Started, switched on, on an active object and not marked for its end: the frame may call it.</summary>
    internal bool Runs;

    internal bool HasStarted => started;

    /// <summary>Once, when the object is active for the first time, with all stored fields filled.</summary>
    protected internal virtual void WhenCreated() { }

    protected internal virtual void WhenEnabled() { }

    protected internal virtual void WhenDisabled() { }

    /// <summary>Once, before the first frame callback, and never inside the call that added the component.</summary>
    protected internal virtual void WhenStarted() { }

    /// <summary>The fixed update.</summary>
    protected internal virtual void EveryPhysicsStep() { }

    /// <summary>The update.</summary>
    protected internal virtual void EveryFrame() { }

    /// <summary>The late update: after all frame callbacks, routines and animation.</summary>
    protected internal virtual void LateInFrame() { }

    /// <summary>A collider of this object touches another one. Disabled scripts hear it too.</summary>
    protected internal virtual void WhenInContact(Contact contact) { }

    /// <summary>The object's character mover has met something while it moved.</summary>
    protected internal virtual void WhenMoverHits(MoverHit hit) { }

    /// <summary>The moment to set the animator's limb goals: inverse kinematics.</summary>
    protected internal virtual void SetLimbGoals(int layer) { }

    /// <summary>The object's camera is about to draw.</summary>
    protected internal virtual void BeforeCulling() { }

    /// <summary>The object's camera has drawn.</summary>
    protected internal virtual void AfterDrawing() { }

    /// <summary>Once for each event of the immediate-mode GUI.</summary>
    protected internal virtual void EveryGuiPass() { }

    /// <summary>Object and neighbours are still readable.</summary>
    protected internal virtual void WhenDestroyed() { }

    internal override void Met() => Call(Callback.Created);

    internal override void SwitchedOn()
    {
        Call(Callback.Enabled);
        if (started)
            Runs = Live;
        else if (Live)
            World.Starters.Add(this);
    }

    internal override void SwitchedOff()
    {
        Runs = false;
        Call(Callback.Disabled);
    }

    internal override void HostSwitchedOff() => StopAllRoutines();

    /// <summary>The frame leaves the script out at once; it hears "disabled" when the frame ends.</summary>
    internal override void Marked() => Runs = false;

    internal void Begin()
    {
        if (started || !Live || Doomed || WorldObject.Doomed)
            return;
        started = true;
        Call(Callback.Started);
        Runs = Live && !Doomed && !WorldObject.Doomed;
    }

    internal override void Ended()
    {
        Runs = false;
        if (WasMet)
            Call(Callback.Destroyed);
        // Also what the callback has begun.
        StopAllRoutines();
        CancelCalls();
    }

    internal enum Callback { Created, Enabled, Disabled, Started, Destroyed, BeforeCulling, AfterDrawing }

    internal void Call(Callback callback)
    {
        // Tools only look at scripts and store them.
        if (WorldObject.World is { IsPlaying: false })
            return;
        Guard.Run(this, (script: this, callback), static call =>
        {
            switch (call.callback)
            {
                case Callback.Created: call.script.WhenCreated(); break;
                case Callback.Enabled: call.script.WhenEnabled(); break;
                case Callback.Disabled: call.script.WhenDisabled(); break;
                case Callback.Started: call.script.WhenStarted(); break;
                case Callback.Destroyed: call.script.WhenDestroyed(); break;
                case Callback.BeforeCulling: call.script.BeforeCulling(); break;
                case Callback.AfterDrawing: call.script.AfterDrawing(); break;
            }
        });
    }

    internal void CallLimbGoals(int layer) => Guard.Run(this, (script: this, layer), static call => call.script.SetLimbGoals(call.layer));

    /// <summary>
    /// Starts a routine, which runs at once to its first wait and ends with this component
    /// or when its object is switched off.
    /// </summary>
    public Routine? StartRoutine(IEnumerator<Wait> steps, string method = "")
    {
        if (!WorldObject.ActiveInHierarchy || Gone)
        {
            EngineLog.Error($"A routine can't start on \"{Name}\", which is switched off.");
            return null;
        }
        var routine = new Routine(this, steps, method);
        (routines ??= []).Add(routine);
        routine.Advance();
        return routine;
    }

    /// <summary>Starts the method of that name, public or not, as a routine.</summary>
    public Routine? StartRoutine(string method, object? argument = null)
    {
        if (MethodCalls.Invoke(this, method, argument) is IEnumerator<Wait> steps)
            return StartRoutine(steps, method);
        EngineLog.Error($"{GetType().Name} has no routine \"{method}\".");
        return null;
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopRoutine(string method)
    {
        foreach (var routine in routines?.ToArray() ?? [])
            if (routine.Method == method)
                routine.Stop();
    }

    public void StopAllRoutines()
    {
        foreach (var routine in routines?.ToArray() ?? [])
            routine.Stop();
    }

    internal void Forget(Routine routine) => routines?.Remove(routine);

    /// <summary>Calls a method by name after some scaled seconds, also while the object is switched off.</summary>
    public void CallLater(string method, float seconds) => Ask(new NamedCall(this, method, seconds, -1));

    /// <summary>Calls a method by name again and again, at most once in a frame.</summary>
    public void CallEvery(string method, float first, float interval) =>
        Ask(new NamedCall(this, method, first, System.Math.Max(0, interval)));

    /// <summary>Takes back the delayed calls of a method, or all of them.</summary>
    public void CancelCalls(string? method = null)
    {
        calls?.ForEach(call => call.Cancelled |= method == null || call.Method == method);
        calls?.RemoveAll(call => call.Cancelled);
    }

    private void Ask(NamedCall call)
    {
        if (Gone)
            return;
        (calls ??= []).Add(call);
        WorldObject.World?.Agenda.Ask(call);
    }

    private sealed class NamedCall(Script script, string method, float seconds, float interval) : DueWork(seconds)
    {
        public string Method => method;

        protected internal override bool Run()
        {
            if (interval < 0)
                script.calls?.Remove(this);
            MethodCalls.Send(script, method);
            if (interval < 0)
                return true;
            AskAgain(interval);
            return false;
        }
    }
}
