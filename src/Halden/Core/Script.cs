using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>Base class of all components of the framework and the game. An error in a callback is logged and ends only that call.</summary>
public abstract class Script : Component
{
    private List<Routine>? routines;
    private List<NamedCall>? calls;
    private bool started;

    /// <summary>
    /// Whether the script receives frame callbacks: it has started, is enabled on an active object, and isn't marked for destruction.
    /// </summary>
    internal bool Runs;

    internal bool HasStarted => started;

    /// <summary>
    /// Called once, when the script is on an active object for the first time, even if the script is
    /// disabled. All stored fields have their values by then.
    /// </summary>
    protected internal virtual void WhenCreated() { }

    protected internal virtual void WhenEnabled() { }

    protected internal virtual void WhenDisabled() { }

    /// <summary>Called once before the first frame callback, but never inside the call that added the component.</summary>
    protected internal virtual void WhenStarted() { }

    /// <summary>Called in every physics step, 50 times per second of game time (fixed update).</summary>
    protected internal virtual void EveryPhysicsStep() { }

    /// <summary>Called every frame (update).</summary>
    protected internal virtual void EveryFrame() { }

    /// <summary>Called every frame after all <see cref="EveryFrame"/> callbacks, routines and animation (late update).</summary>
    protected internal virtual void LateInFrame() { }

    /// <summary>
    /// Called in every physics step in which a collider of this object touches another one, and once more when the contact
    /// ends. This happens even while the script is disabled.
    /// </summary>
    protected internal virtual void WhenInContact(Contact contact) { }

    /// <summary>Called when the object's character mover has run into something.</summary>
    protected internal virtual void WhenMoverHits(MoverHit hit) { }

    /// <summary>
    /// Called every frame after the animation has moved the bones, once for each layer. Scripts can set
    /// goals for hands and feet here (inverse kinematics).
    /// </summary>
    protected internal virtual void SetLimbGoals(int layer) { }

    /// <summary>Called before the object's camera draws. The script can still move the camera here.</summary>
    protected internal virtual void BeforeCulling() { }

    /// <summary>Called after the object's camera has drawn.</summary>
    protected internal virtual void AfterDrawing() { }

    /// <summary>
    /// Called several times every frame: once for each event of the immediate-mode GUI, such as a click, a key press or
    /// the drawing. The <see cref="Gui"/> works only in here.
    /// </summary>
    protected internal virtual void EveryGuiPass() { }

    /// <summary>
    /// Called when the script is destroyed, unless its object was never active. The object and its other components can still be read.
    /// </summary>
    protected internal virtual void WhenDestroyed() { }

    internal override void FirstActivated() => Call(static script => script.WhenCreated());

    internal override void SwitchedOn()
    {
        Call(static script => script.WhenEnabled());
        if (started)
            Runs = Live;
        else if (Live)
            World.Starters.Add(this);
    }

    internal override void SwitchedOff()
    {
        Runs = false;
        Call(static script => script.WhenDisabled());
    }

    internal override void HostSwitchedOff() => StopAllRoutines();

    /// <summary>
    /// Called when the script is marked for destruction. Stops its frame callbacks.
    /// <see cref="WhenDisabled"/> is called only at the end of the frame.
    /// </summary>
    internal override void Marked() => Runs = false;

    internal void Begin()
    {
        if (started || !Live || WillBeDestroyed || WorldObject.WillBeDestroyed)
            return;
        started = true;
        Call(static script => script.WhenStarted());
        Runs = Live && !WillBeDestroyed && !WorldObject.WillBeDestroyed;
    }

    internal override void Ended()
    {
        Runs = false;
        if (HasBeenActive)
            Call(static script => script.WhenDestroyed());
        // Routines and delayed calls are stopped after the callback, since the callback may have started new ones.
        StopAllRoutines();
        CancelCalls();
    }

    internal void Call(Action<Script> callback)
    {
        // In a tool's world, scripts are only read and stored, so they get no callbacks.
        if (WorldObject.World is { IsPlaying: false })
            return;
        Safely.Run(this, this, callback);
    }

    internal void CallLimbGoals(int layer) => Safely.Run(this, (script: this, layer), static call => call.script.SetLimbGoals(call.layer));

    /// <summary>
    /// Starts a routine, which immediately runs until its first wait. The routine ends when this script is destroyed or its object
    /// becomes inactive. Returns null if the object is inactive already.
    /// </summary>
    /// <param name="method">A name with which <see cref="StopRoutine(string)"/> can stop the routine; empty for none.</param>
    public Routine? StartRoutine(IEnumerator<Wait> steps, string method = "")
    {
        if (!WorldObject.ActiveInHierarchy || IsDestroyed)
        {
            EngineLog.Error($"A routine can't start on \"{Name}\", which is switched off.");
            return null;
        }
        var routine = new Routine(this, steps, method);
        (routines ??= []).Add(routine);
        routine.Advance();
        return routine;
    }

    /// <summary>Starts a routine by the name of its method, which needn't be public. Returns null if there is no such method.</summary>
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

    /// <summary>Calls a method by name after some seconds of game time, even if the object is inactive by then.</summary>
    public void CallLater(string method, float seconds) => Ask(new NamedCall(this, method, seconds, -1));

    /// <summary>
    /// Calls a method by name after <paramref name="first"/> seconds of game time, and then every
    /// <paramref name="interval"/> seconds, but at most once per frame.
    /// </summary>
    public void CallEvery(string method, float first, float interval) =>
        Ask(new NamedCall(this, method, first, System.Math.Max(0, interval)));

    /// <summary>Cancels the delayed calls of a method, or all if <paramref name="method"/> is null.</summary>
    public void CancelCalls(string? method = null)
    {
        calls?.ForEach(call => call.Cancelled |= method == null || call.Method == method);
        calls?.RemoveAll(call => call.Cancelled);
    }

    private void Ask(NamedCall call)
    {
        if (IsDestroyed)
            return;
        (calls ??= []).Add(call);
        WorldObject.World?.Scheduler.Schedule(call);
    }

    private sealed class NamedCall(Script script, string method, float seconds, float interval) : ScheduledWork(seconds)
    {
        public string Method => method;

        protected internal override bool Run()
        {
            if (interval < 0)
                script.calls?.Remove(this);
            MethodCalls.Send(script, method);
            if (interval < 0)
                return true;
            RepeatAfter(interval);
            return false;
        }
    }
}
