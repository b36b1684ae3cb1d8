using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Lets the steps of a figure be heard, each as its foot comes down.</summary>
public class Footsteps : Script
{
    /// <summary>Recordings of a step, unless the place has an <see cref="Underfoot"/>. None is played twice in a row.</summary>
    public SoundClip?[] steps = [];

    /// <summary>The speeds between which steps grow louder, in metres per second.</summary>
    protected const float WalkSpeed = 1.15f;
    private const float RunSpeed = 4.6f;

    private readonly List<Foot> feet = [];
    private SoundSource? voice;
    private Vector3 last;
    private float speed;
    private int step;

    protected override void WhenStarted()
    {
        voice = WorldObject.Get<SoundSource>();
        last = Transform.Position;
        var bones = WorldObject.InChildren<StateAnimator>()?.Skeleton;
        foreach (var name in new[] { "LeftFoot", "RightFoot" })
            if (bones?.BoneEnding(name) is { } ankle)
                feet.Add(new(ankle));
    }

    protected override void LateInFrame()
    {
        if (Clock.Delta <= 0)
            return;
        var way = (Transform.Position - last) with { Y = 0 };
        last = Transform.Position;
        // Who is put elsewhere doesn't walk there.
        if (way.Length() > RunSpeed)
            way = default;
        speed = Maths.Lerp(speed, way.Length() / Clock.Delta, Clock.Delta * 10);
        Walks(speed, way);
        foreach (var foot in feet)
            if (foot.Lands(Transform, Sinks) && speed >= Slowest)
                Sound();
    }

    /// <summary>How fast a foot sinks before it lands, in metres a second. Fighters who shift their weight let theirs sink more slowly.</summary>
    protected virtual float Sinks => 0.25f;

    /// <summary>How fast a figure walks whose steps are heard, in metres a second.</summary>
    protected virtual float Slowest => 0;

    /// <param name="speed">Metres a second, without its jumps.</param>
    /// <param name="way">From the last frame's place, in metres.</param>
    protected virtual void Walks(float speed, Vector3 way) { }

    private void Sound()
    {
        var sounds = World.Current.Find<Underfoot>()?.steps ?? steps;
        if (sounds.Length == 0 || !voice.IsAlive())
            return;
        step = (step + Chance.Int(1, sounds.Length)) % sounds.Length;
        // A fighter's blade sounds from the same source, and a new pitch would bend it.
        if (!voice.IsPlaying)
            voice.Pitch = Chance.Float(0.9f, 1.1f);
        var share = Maths.Clamp01((speed - WalkSpeed) / (RunSpeed - WalkSpeed));
        voice.PlayOneShot(sounds[step], (0.25f + 0.35f * share) * Chance.Float(0.65f, 1.1f));
    }
}

/// <summary>A place's ground, such as boards, that sounds the same under everybody's feet.</summary>
public class Underfoot : Script
{
    public SoundClip?[] steps = [];
}

/// <summary>Notices when a foot comes down.</summary>
internal sealed class Foot(Transform ankle)
{
    /// <summary>Maximum height of the ankle after a step, in metres. Those of a standing figure are at 0.09, or at 0.11 with a raised heel.</summary>
    private const float Low = 0.13f;

    /// <summary>Minimum length of a step, in metres. Feet that only shift are silent.</summary>
    private const float Shortest = 0.1f;

    private Vector3 landed = ankle.Position;
    private float height;
    private bool sinks;

    /// <summary>Returns whether the foot has come down since the last frame.</summary>
    /// <param name="body">The figure's place on the ground.</param>
    /// <param name="speed">How fast it sinks before it lands, in metres a second.</param>
    public bool Lands(Transform body, float speed)
    {
        if (!ankle.IsAlive())
            return false;
        var (before, sank) = (height, sinks);
        height = (ankle.Position.Y - body.Position.Y) / body.WorldScale.Y;
        sinks = before - height > speed * Clock.Delta;
        if (!sank || sinks || height > Low || ((ankle.Position - landed) with { Y = 0 }).Length() < Shortest * body.WorldScale.Y)
            return false;
        landed = ankle.Position;
        return true;
    }
}

/// <summary>
/// Lets a figure's legs follow the way that it really makes, too, except in fights. Runs after the framework, which shows a
/// combatant's speed of that very frame.
/// </summary>
[Order(1)]
public class Gait : Footsteps
{
    private static readonly int forward = StateAnimator.Hash("Forward"), aside = StateAnimator.Hash("Aside"), onTargeted = StateAnimator.Hash("OnTargeted");

    /// <summary>
    /// How much faster or slower the legs get within a second, in metres a second: at rest, and at a walk. Without it hands and feet leap.
    /// </summary>
    private const float Sets = 3, Eases = 12;

    private StateAnimator? animator;

    /// <summary>Metres a second that the legs show.</summary>
    private float shown;

    /// <summary>Seconds in which the legs have taken most of a new direction.</summary>
    private const float Veers = 0.08f;

    /// <summary>Where the legs go, as the figure sees it.</summary>
    private Vector3 heading = Vector3.UnitZ;

    /// <summary>Old people hardly lift their feet.</summary>
    protected override float Sinks => 0.12f;

    /// <summary>The feet of somebody who has stopped only find back to their place.</summary>
    protected override float Slowest => 0.4f;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        animator = WorldObject.InChildren<StateAnimator>();
    }

    protected override void EveryFrame()
    {
        if (!animator.IsAlive() || WorldObject.Get<CombatantComponent>()?.combatant?.Battle.InBattle == true)
            return;
        animator.SetBool(onTargeted, false);
        animator.SetFloat(forward, shown * heading.Z);
        animator.SetFloat(aside, shown * heading.X);
    }

    protected override void Walks(float speed, Vector3 way)
    {
        shown = Maths.MoveTowards(shown, speed, Maths.Lerp(Sets, Eases, shown / WalkSpeed) * Clock.Delta);
        if (way != default)
            heading = Vector3.Lerp(heading, Transform.DirectionToLocal(Maths.Normalize(way)), 1 - MathF.Exp(-Clock.Delta / Veers));
    }
}
