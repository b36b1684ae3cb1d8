using System.Collections.Generic;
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
        Switch(true);
    }

    private void AttackFlagOff()
    {
        // A blow of the last frame is settled a little later.
        if (cutting != 0)
            CallLater(nameof(Whistle), 0.05f);
        Switch(false);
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
