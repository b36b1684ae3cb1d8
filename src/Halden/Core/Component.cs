namespace Halden;

/// <summary>A part of a world object.</summary>
public abstract class Component : EngineObject
{
    [Living] private WorldObject? host;
    private bool enabled = true;

    /// <summary>Told that it is on: enabled, on an active object, in a world.</summary>
    internal bool Live { get; private set; }

    /// <summary>The object was active once, so the component has been told of its creation.</summary>
    private bool met;

    /// <summary>Rises with every component, so that lists can keep the order of creation.</summary>
    internal long Serial;

    /// <summary>Numbered like the components, so that one can tell what was switched off since a certain moment.</summary>
    internal long SwitchedOffAt;

    /// <summary>The object that the component belongs to.</summary>
    [Living]
    public WorldObject WorldObject
    {
        get => host ?? throw new System.InvalidOperationException(
            $"{GetType().Name} hangs on no object. Make it with WorldObject.Add, not with new.");
        internal set => host = value;
    }

    [Living] public Transform Transform => WorldObject.Transform;

    /// <summary>The world that the component plays in.</summary>
    public World World => WorldObject.World ?? throw new System.InvalidOperationException(
        $"{this} is part of a template, which lives in no world. Ask a copy of it.");

    /// <summary>A component bears the name of its object.</summary>
    public override string Name
    {
        get => host?.Name ?? "";
        set => WorldObject.Name = value;
    }

    /// <summary>Transforms, bodies and particle systems have no switch of their own.</summary>
    public virtual bool HasSwitch => true;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value || !HasSwitch)
                return;
            enabled = value;
            Refresh();
        }
    }

    /// <summary>The switch is on and so is the object with all its ancestors.</summary>
    public bool IsActiveAndEnabled => enabled && WorldObject.ActiveInHierarchy;

    /// <summary>Brings the component in line with its switch and its object, and tells it of the change.</summary>
    internal void Refresh()
    {
        var hostOn = host is { ActiveInHierarchy: true, IsTemplate: false, Doomed: false } && !Doomed && !Gone;
        if (hostOn && !met)
        {
            met = true;
            Met();
        }
        // The callback above may have switched or destroyed it.
        var on = hostOn && enabled && !Doomed && !Gone && host!.ActiveInHierarchy;
        if (on == Live)
            return;
        Live = on;
        if (on)
            SwitchedOn();
        else
            GoOff();
    }

    private void GoOff()
    {
        SwitchedOffAt = World.NextSerial();
        SwitchedOff();
    }

    /// <summary>Once, when the object is active for the first time.</summary>
    internal virtual void Met() { }

    internal virtual void SwitchedOn() { }

    internal virtual void SwitchedOff() { }

    /// <summary>The object is no longer active, whatever the component's own switch says.</summary>
    internal virtual void HostSwitchedOff() { }

    /// <summary>The end: last chance to let go of what the component holds.</summary>
    internal virtual void Ended() { }

    internal bool WasMet => met;

    /// <summary>Engine parts leave their lists at once; scripts hear of it at the end of the frame.</summary>
    internal override void Doom()
    {
        if (Doomed || this is Transform)
            return;
        Doomed = true;
        Marked();
        WorldObject.World?.Ends.Add(this);
    }

    internal virtual void Marked() => Refresh();

    internal void SwitchOffForGood()
    {
        if (!Live)
            return;
        Live = false;
        GoOff();
    }

    /// <summary>Lets go of what it holds; a second call has nothing left to do.</summary>
    internal void EndOnce()
    {
        if (Ending)
            return;
        Ending = true;
        Ended();
    }

    internal override void End()
    {
        if (Gone || Ending || this is Transform)
            return;
        Doomed = true;
        SwitchOffForGood();
        EndOnce();
        Die();
        WorldObject.Forget(this);
        WorldObject.World?.SweepLater();
    }
}
