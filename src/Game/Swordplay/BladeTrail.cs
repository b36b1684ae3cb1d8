using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

/// <summary>
/// Attached to a fighter: draws trails behind his fast blades, and plays the sound of each cut that misses. The blade whistles, or strikes the
/// ground.
/// </summary>
public class BladeTrail : Script
{
    private List<TrailRenderer>? trails;

    /// <summary>
    /// The hash of the animator state that plays the current cut; 0 between cuts. The blades leave a trail only during this state.
    /// </summary>
    private int cutting;
    /// <summary>
    /// <see cref="begun"/>: when the last cut became able to hit. <see cref="met"/>: when a cut last met a
    /// body or a blade. Both in seconds of game time.
    /// </summary>
    private float begun, met = -1;

    /// <summary>Whether the blade is moving in a cut. Becomes false before the blow's clip ends.</summary>
    public bool IsCutting => cutting != 0;

    /// <summary>A blade has passed its target when its speed has fallen below this share of its highest speed.</summary>
    private const float PassedSpeedShare = 0.5f;

    /// <summary>
    /// Seconds between the moment when a cut has passed its target and its whistle. If a hit is
    /// reported in the meantime, the cut doesn't whistle.
    /// </summary>
    private const float WhistleDelay = 0.03f;

    /// <summary>A blade has struck the ground when its point is lower than this above the fighter's feet, in metres.</summary>
    private const float GroundHeight = 0.1f;

    /// <summary>Whether a cut is on its way: the blade can hit, and hasn't missed yet.</summary>
    private bool isComing;

    /// <summary>When the cut counts as a miss, in seconds of game time; null until the blade has passed its target.</summary>
    private float? whistles;

    /// <summary>The highest speed of the blade's point during this cut, in metres per second.</summary>
    private float fastest;

    private List<TrailRenderer> Trails => trails ??= WorldObject.AllInChildren<TrailRenderer>().FindAll(static trail => trail.WorldObject.Name == "Trail");

    /// <summary>Called when the cut has met a body or a blade, so that the blade doesn't whistle as if it had cut only air.</summary>
    public void Meet() => met = Clock.Now;

    /// <summary>The blade in the fighter's right hand; null if that hand holds none.</summary>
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

    /// <summary>Where the blade was in the last frame; null before the first frame.</summary>
    public Blade? Last { get; private set; }

    /// <summary>Where the blade will be in the next frame if it keeps its direction and speed; null before the first frame.</summary>
    public Blade? Next { get; private set; }

    /// <summary>The fighter's right hand; null if it holds no blade.</summary>
    public Transform? Hand => Trails.Find(static trail => trail.IsAlive() && trail.Transform.Parent is { WorldObject.Tag: "weapon" })?.Transform.Parent?.Parent;

    // Ends the trail if the clip of a cut is stopped before it can call AttackFlagOff.
    protected override void EveryFrame()
    {
        if (cutting != 0 && State != cutting)
            Switch(false);
    }

    protected override void WhenDisabled() => Switch(false);

    private int State => WorldObject.Get<StateAnimator>() is { } animator ? animator.GetStateHash() : 0;

    /// <summary>Called by clips when the blade begins to move fast. From now on it draws its trail, but it can't hit anybody yet.</summary>
    private void BladeFlies() => Switch(true);

    private void AttackFlagOn()
    {
        begun = Clock.Now;
        (isComing, whistles, fastest) = (true, null, 0);
        Switch(true);
    }

    private void AttackFlagOff()
    {
        if (cutting != 0)
            GoPast();
        Switch(false);
    }

    /// <summary>
    /// Plays the sound of a miss as soon as the blade slows down or strikes the ground. At the end of the cut, it would come too late.
    /// </summary>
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
        if (speed < fastest * PassedSpeedShare)
            GoPast();
        var isOnGround = blade.Point.Y < Transform.Position.Y + GroundHeight;
        if (isOnGround || Clock.Now >= whistles)
            End(isOnGround);
    }

    private void GoPast() => whistles ??= Clock.Now + WhistleDelay;

    /// <summary>Ends a cut, with a sound if it has met neither a body nor a blade.</summary>
    private void End(bool isOnGround)
    {
        isComing = false;
        if (met >= begun)
            return;
        if (isOnGround)
            WorldObject.Send("BladeLands");
        else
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
