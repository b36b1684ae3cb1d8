using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Plays the sound of a figure's steps, each when the foot touches the ground.</summary>
public class Footsteps : Script
{
    /// <summary>
    /// The sounds of the steps, unless the place has its own in an <see cref="Underfoot"/>. None is played twice in a row.
    /// </summary>
    public SoundClip?[] steps = [];

    /// <summary>Walking speed, in metres per second. From here up to the running speed, steps grow louder.</summary>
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
        // Somebody who gets this far within a frame hasn't walked, but was moved elsewhere.
        if (way.Length() > RunSpeed)
            way = default;
        speed = Maths.Lerp(speed, way.Length() / Clock.Delta, Clock.Delta * 20);
        Walks(speed, way);
        foreach (var foot in feet)
            if (foot.Lands(Transform, Sinks) && speed >= Slowest)
                Sound();
    }

    /// <summary>
    /// Minimum speed at which a foot has to move down to make a sound when it lands, in metres per second. Fighters who
    /// only shift their weight lower their feet more slowly.
    /// </summary>
    protected virtual float Sinks => 0.25f;

    /// <summary>The minimum speed at which a figure's steps can be heard, in metres per second.</summary>
    protected virtual float Slowest => 0;

    /// <param name="speed">The smoothed speed, in metres per second.</param>
    /// <param name="way">The movement since the last frame, in metres.</param>
    protected virtual void Walks(float speed, Vector3 way) { }

    private void Sound()
    {
        var sounds = World.Current.Find<Underfoot>()?.steps ?? steps;
        if (sounds.Length == 0 || !voice.IsAlive())
            return;
        step = (step + Chance.Int(1, sounds.Length)) % sounds.Length;
        // A fighter's blade uses the same sound source, and a new pitch would change its sound too.
        if (!voice.IsPlaying)
            voice.Pitch = Chance.Float(0.9f, 1.1f);
        var share = Maths.Clamp01((speed - WalkSpeed) / (RunSpeed - WalkSpeed));
        voice.PlayOneShot(sounds[step], (0.25f + 0.35f * share) * Chance.Float(0.65f, 1.1f));
    }
}

/// <summary>Attached to a place with a special ground, such as boards: sets the sounds of everybody's steps.</summary>
public class Underfoot : Script
{
    public SoundClip?[] steps = [];
}

/// <summary>Notices when a foot touches the ground.</summary>
internal sealed class Foot(Transform ankle)
{
    /// <summary>
    /// Maximum height of the ankle after a step, in metres. In a standing figure it is at 0.09, or at 0.11 with a raised heel.
    /// </summary>
    private const float Low = 0.13f;

    /// <summary>Minimum length of a step, in metres. Feet that only shift make no sound.</summary>
    private const float Shortest = 0.1f;

    private Vector3 landed = ankle.Position;
    private float height;
    private bool sinks;

    /// <summary>Returns whether the foot has touched the ground since the last frame.</summary>
    /// <param name="body">The figure's position on the ground.</param>
    /// <param name="speed">Minimum speed at which the foot has to move down before it lands, in metres per second.</param>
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
/// Plays the sound of steps like its base class, and also makes the legs of a figure match its real movement, except in fights. Runs after
/// the framework, which sets the legs to the combatant's own speed in the same frame.
/// </summary>
[Order(1)]
public class Gait : Footsteps
{
    private static readonly int forward = StateAnimator.Hash("Forward"), aside = StateAnimator.Hash("Aside"), onTargeted = StateAnimator.Hash("OnTargeted");

    /// <summary>
    /// Maximum acceleration of the legs from a standstill, and at walking speed, in metres per second
    /// squared. Without a limit, hands and feet would jump.
    /// </summary>
    private const float Sets = 25, Eases = 30;

    private StateAnimator? animator;

    /// <summary>The speed at which the legs are shown, in metres per second.</summary>
    private float shown;

    /// <summary>How long the legs take for most of a change of direction, in seconds.</summary>
    private const float Veers = 0.08f;

    /// <summary>The direction in which the legs walk, as seen by the figure.</summary>
    private Vector3 heading = Vector3.UnitZ;

    /// <summary>
    /// Minimum speed at which a foot has to move down to make a sound when it lands, in metres per second. Lower than for
    /// fighters, because old people hardly lift their feet.
    /// </summary>
    protected override float Sinks => 0.12f;

    /// <summary>
    /// The minimum speed at which steps can be heard, in metres per second. Somebody who has stopped only moves
    /// the feet back to their places, which makes no sound.
    /// </summary>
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
