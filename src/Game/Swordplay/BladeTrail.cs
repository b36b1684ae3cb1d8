using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

/// <summary>
/// On a fighter: his blades leave a stroke in the air for as long as they are dangerous, as his clips tell, and a whistle
/// where they have met nothing.
/// </summary>
public class BladeTrail : Script
{
    private List<TrailRenderer>? trails;

    /// <summary>The state whose cut leaves the stroke; 0 between cuts.</summary>
    private int cutting;
    private float begun, met = -1;

    /// <summary>The share of its highest speed below which a cut has gone past its goal.</summary>
    private const float Past = 0.5f;

    /// <summary>How long a hit takes to be settled, in seconds.</summary>
    private const float Settled = 0.03f;

    /// <summary>Whether a cut hurts that hasn't gone past its goal yet.</summary>
    private bool isComing;

    /// <summary>The highest speed of the blade's point within this cut, in metres per second.</summary>
    private float fastest;

    private List<TrailRenderer> Trails => trails ??= WorldObject.AllInChildren<TrailRenderer>().FindAll(static trail => trail.WorldObject.Name == "Trail");

    /// <summary>His cut has reached a body or a blade.</summary>
    public void Meet() => met = Clock.Now;

    /// <summary>The one in his right hand.</summary>
    public Blade? Blade
    {
        get
        {
            foreach (var trail in Trails)
                if (trail.IsAlive() && trail.Transform.Parent is { WorldObject.Tag: "weapon" } hilt)
                    return new(hilt.Position, trail.Transform.PointToWorld(trail.Edge));
            return null;
        }
    }

    /// <summary>The blade in the last frame; null before the first one.</summary>
    public Blade? Last { get; private set; }

    /// <summary>Where the blade will be in the next frame if it flies on; null before the first one.</summary>
    public Blade? Next { get; private set; }

    /// <summary>Holds that blade.</summary>
    public Transform? Hand => Trails.Find(static trail => trail.IsAlive() && trail.Transform.Parent is { WorldObject.Tag: "weapon" })?.Transform.Parent?.Parent;

    // Who is struck or repelled in the middle of a cut never hears of its end.
    protected override void EveryFrame()
    {
        if (cutting != 0 && State != cutting)
            Switch(false);
    }

    protected override void WhenDisabled() => Switch(false);

    private int State => WorldObject.Get<StateAnimator>() is { } animator ? animator.GetStateHash() : 0;

    /// <summary>On its way, but not yet where it hurts.</summary>
    private void BladeFlies() => Switch(true);

    private void AttackFlagOn()
    {
        begun = Clock.Now;
        (isComing, fastest) = (true, 0);
        Switch(true);
    }

    private void AttackFlagOff()
    {
        if (cutting != 0)
            GoPast();
        Switch(false);
    }

    /// <summary>A blade is dangerous for longer than it is fast, and a whistle at the end of that time would come too late.</summary>
    protected override void LateInFrame()
    {
        if (Clock.Delta <= 0 || Blade is not { } blade)
            return;
        var before = Last ?? blade;
        (Last, Next) = (blade, blade.After(before));
        if (!isComing)
            return;
        var speed = Vector3.Distance(before.Point, blade.Point) / Clock.Delta;
        fastest = MathF.Max(fastest, speed);
        if (speed < fastest * Past)
            GoPast();
    }

    private void GoPast()
    {
        if (isComing)
            CallLater(nameof(Whistle), Settled);
        isComing = false;
    }

    private void Whistle()
    {
        if (met < begun)
            WorldObject.Send("AttackSoundOn", "KazeKiri");
    }

    private void Switch(bool isOn)
    {
        cutting = isOn ? State : 0;
        foreach (var trail in Trails)
            if (trail.IsAlive())
                trail.Emits = isOn;
    }
}
