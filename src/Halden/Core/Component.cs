namespace Halden;

/// <summary>A part of a world object.</summary>
public abstract class Component : EngineObject
{
    [Living] private WorldObject? host;
    private bool enabled = true;

    /// <summary>Whether the component is switched on: it is enabled, and its object is active in a world.</summary>
    internal bool Live { get; private set; }

    /// <summary>Whether the component has been on an active object before, so that <see cref="FirstActivated"/> has been called.</summary>
    private bool hasBeenActive;

    /// <summary>
    /// The component's number in the order of creation. Lists of components are sorted by it, for example the results of a search.
    /// </summary>
    internal long Serial;

    /// <summary>
    /// When the component was last switched off. The number comes from the same counter as <see cref="Serial"/>, so
    /// comparing such numbers shows which event was earlier.
    /// </summary>
    internal long SwitchedOffAt;

    /// <summary>The object that the component belongs to.</summary>
    [Living]
    public WorldObject WorldObject
    {
        get => host ?? throw new System.InvalidOperationException(
            $"{GetType().Name} belongs to no object. Create it with WorldObject.Add, not with new.");
        internal set => host = value;
    }

    [Living] public Transform Transform => WorldObject.Transform;

    /// <summary>The world that the component's object is in. Throws an exception for a template, which is in no world.</summary>
    public World World => WorldObject.World ?? throw new System.InvalidOperationException(
        $"{this} is part of a template, which is in no world. Use a copy of the template.");

    /// <summary>The name of the component's object.</summary>
    public override string Name
    {
        get => host?.Name ?? "";
        set => WorldObject.Name = value;
    }

    /// <summary>Whether the component can be disabled. Transforms, bodies, canvas renderers and particle systems can't.</summary>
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

    /// <summary>Whether the component is enabled, and its object and all ancestors are active.</summary>
    public bool IsActiveAndEnabled => enabled && WorldObject.ActiveInHierarchy;

    /// <summary>
    /// Switches the component on if it is enabled and its object is active, and otherwise off. Notifies the component if this is a change.
    /// </summary>
    internal void Refresh()
    {
        var hostOn = host is { ActiveInHierarchy: true, IsTemplate: false, WillBeDestroyed: false } && !WillBeDestroyed && !IsDestroyed;
        if (hostOn && !hasBeenActive)
        {
            hasBeenActive = true;
            FirstActivated();
        }
        // The callback above may have disabled or destroyed the component.
        var on = hostOn && enabled && !WillBeDestroyed && !IsDestroyed && host!.ActiveInHierarchy;
        if (on == Live)
            return;
        Live = on;
        if (on)
            SwitchedOn();
        else
            SwitchOff();
    }

    private void SwitchOff()
    {
        SwitchedOffAt = World.NextSerial();
        SwitchedOff();
    }

    /// <summary>Called once, when the component is on an active object for the first time, even if the component is disabled.</summary>
    internal virtual void FirstActivated() { }

    internal virtual void SwitchedOn() { }

    internal virtual void SwitchedOff() { }

    /// <summary>Called when the component's object stops being active, even if the component was disabled already.</summary>
    internal virtual void HostSwitchedOff() { }

    /// <summary>Called when the component is destroyed, to release what it holds.</summary>
    internal virtual void Ended() { }

    internal bool HasBeenActive => hasBeenActive;

    /// <summary>
    /// Marks the component for destruction at the end of the frame. Engine components stop working
    /// immediately. Scripts are notified at the end of the frame.
    /// </summary>
    internal override void MarkForDestruction()
    {
        if (WillBeDestroyed || this is Transform)
            return;
        WillBeDestroyed = true;
        Marked();
        WorldObject.World?.Ends.Add(this);
    }

    internal virtual void Marked() => Refresh();

    internal void SwitchOffForGood()
    {
        if (!Live)
            return;
        Live = false;
        SwitchOff();
    }

    /// <summary>Lets the component release whatever it holds. Further calls do nothing.</summary>
    internal void EndOnce()
    {
        if (IsBeingDestroyed)
            return;
        IsBeingDestroyed = true;
        Ended();
    }

    internal override void End()
    {
        if (IsDestroyed || IsBeingDestroyed || this is Transform)
            return;
        WillBeDestroyed = true;
        SwitchOffForGood();
        EndOnce();
        Die();
        WorldObject.Forget(this);
        WorldObject.World?.SweepLater();
    }
}
