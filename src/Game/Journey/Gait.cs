using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Plays a sound for each step of a figure, at the moment when the foot touches the ground.</summary>
public class Footsteps : Script
{
    /// <summary>
    /// The sounds of the steps, unless the place has its own in an <see cref="Underfoot"/>. If there are several, none is played twice in a
    /// row.
    /// </summary>
    public SoundClip?[] steps = [];

    /// <summary>Walking speed, in metres per second. Above it, steps grow louder until the figure runs at full speed.</summary>
    protected const float WalkSpeed = 1.15f;
    private const float RunSpeed = 4.6f;

    /// <summary>
    /// Random numbers for the sounds of the steps. They don't come from <see cref="Chance"/>, since each step would then change the course
    /// of a fight.
    /// </summary>
    private readonly Random chance = new(1);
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
        foreach (var side in new[] { "Left", "Right" })
            if (bones?.BoneEnding(side + "Foot") is { } ankle && bones.BoneEnding(side + "ToeBase") is { } toes)
                feet.Add(new(ankle, toes));
    }

    protected override void LateInFrame()
    {
        if (Clock.Delta <= 0)
            return;
        var way = (Transform.Position - last) with { Y = 0 };
        last = Transform.Position;
        // A figure that moves farther in one frame than a runner does in a second was put in another
        // place by the game. This doesn't count as walking.
        if (way.Length() > RunSpeed)
            way = default;
        speed = Maths.Lerp(speed, way.Length() / Clock.Delta, Clock.Delta * 20);
        Walks(speed, way);
        foreach (var foot in feet)
            if (foot.Lands(Transform, way.Length()))
                Sound();
    }

    /// <summary>Called every frame with the figure's movement. Does nothing by default.</summary>
    /// <param name="speed">The smoothed speed, in metres per second.</param>
    /// <param name="way">The movement since the last frame, in metres.</param>
    protected virtual void Walks(float speed, Vector3 way) { }

    private void Sound()
    {
        var sounds = World.Current.Find<Underfoot>()?.steps ?? steps;
        if (sounds.Length == 0 || !voice.IsAlive())
            return;
        step = (step + 1 + chance.Next(sounds.Length - 1)) % sounds.Length;
        // A fighter's blade uses the same sound source, and a new pitch would change its sound too.
        if (!voice.IsPlaying)
            voice.Pitch = Maths.Lerp(0.9f, 1.1f, chance.NextSingle());
        var share = Maths.Clamp01((speed - WalkSpeed) / (RunSpeed - WalkSpeed));
        voice.PlayOneShot(sounds[step], (0.25f + 0.35f * share) * Maths.Lerp(0.65f, 1.1f, chance.NextSingle()));
    }
}

/// <summary>Attached to a place with a special ground, such as boards: sets the sounds of everybody's steps.</summary>
public class Underfoot : Script
{
    public SoundClip?[] steps = [];
}

/// <summary>Notices when a foot comes down after a step.</summary>
internal sealed class Foot(Transform ankle, Transform toes)
{
    /// <summary>Height of the ankle and of the toes above the sole of a foot that stands on the ground, in metres.</summary>
    private const float Ankle = 0.09f, Toes = 0.02f;

    /// <summary>
    /// The height above the ground at which a foot counts as lifted, and the height below which a slow
    /// foot counts as standing again. Both in metres.
    /// </summary>
    private const float Lifted = 0.015f, Down = 0.025f;

    /// <summary>
    /// The faster a foot moves, the lower it has to be to count as standing. For each metre per second of its speed, the
    /// limit <see cref="Down"/> is this many metres lower.
    /// </summary>
    private const float Slows = 0.0125f;

    /// <summary>
    /// A foot that slides over the ground counts as lifted if it is faster than the body by more than this, in metres per second.
    /// </summary>
    private const float Slides = 1.5f;

    /// <summary>Minimum length of a step, in metres. Feet that only tread on the spot make no sound.</summary>
    private const float Shortest = 0.1f;

    /// <summary>Where the foot last stood, and where it was in the last frame.</summary>
    private Vector3 stood = toes.Position, last = toes.Position;
    private bool isLifted;

    /// <summary>Returns whether the foot has just come down in a new place. Has to be called once per frame.</summary>
    /// <param name="body">The figure's position on the ground.</param>
    /// <param name="way">How far the figure has moved since the last frame, in metres.</param>
    public bool Lands(Transform body, float way)
    {
        if (!ankle.IsAlive() || !toes.IsAlive())
            return false;
        var (scale, ground) = (body.WorldScale.Y, body.Position.Y);
        // The lower of the two heights counts, since a foot can also stand only on its toes or only on its heel.
        var height = MathF.Min((ankle.Position.Y - ground) / scale - Ankle, (toes.Position.Y - ground) / scale - Toes);
        var speed = ((toes.Position - last) with { Y = 0 }).Length() / Clock.Delta;
        last = toes.Position;
        isLifted |= height > Lifted || speed > way / Clock.Delta + Slides * scale;
        if (MathF.Max(height, 0) + Slows * speed / scale > Down)
            return false;
        var isStep = isLifted && ((toes.Position - stood) with { Y = 0 }).Length() >= Shortest * scale;
        isLifted = false;
        stood = toes.Position;
        return isStep;
    }
}

/// <summary>
/// Plays the sound of steps. Outside fights, also makes a figure's legs match its real movement. Runs after
/// the framework, which sets the legs to another speed.
/// </summary>
[Order(1)]
public class Gait : Footsteps
{
    private static readonly int forward = StateAnimator.Hash("Forward"), aside = StateAnimator.Hash("Aside"), onTargeted = StateAnimator.Hash("OnTargeted");

    /// <summary>
    /// Maximum acceleration of the legs, in metres per second squared: <c>Sets</c> from a standstill, <c>Eases</c> at
    /// walking speed. Without a limit, hands and feet would jump.
    /// </summary>
    private const float Sets = 25, Eases = 30;

    private StateAnimator? animator;

    /// <summary>
    /// The speed that the movement of the legs shows, in metres per second. It follows the figure's real speed gradually.
    /// </summary>
    private float shown;

    /// <summary>
    /// The speed at which the player's figure completely faces the direction of its movement, in metres per second. At lower
    /// speeds, the figure turns only partly in that direction.
    /// </summary>
    private const float Turns = 0.6f;

    /// <summary>How long the legs take to turn most of the way into a new direction, in seconds.</summary>
    private const float Veers = 0.08f;

    /// <summary>The direction in which the legs walk, relative to the person's own direction.</summary>
    private Vector3 heading = Vector3.UnitZ;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        animator = WorldObject.InChildren<StateAnimator>();
    }

    protected override void EveryFrame()
    {
        var isFighting = WorldObject.Get<CombatantComponent>()?.combatant?.Battle.InBattle == true;
        var turn = isFighting ? 0 : FindTurn();
        WorldObject.Get<EasedTurn>().Alive()?.aside = turn;
        if (!animator.IsAlive() || isFighting)
            return;
        var way = Vector3.Transform(heading, Maths.AngleAxis(-turn, Vector3.UnitY));
        animator.SetBool(onTargeted, false);
        animator.SetFloat(forward, shown * way.Z);
        animator.SetFloat(aside, shown * way.X);
    }

    /// <summary>
    /// Returns the angle by which the player's figure turns to face the direction of its movement, in degrees. Always 0 for other
    /// people, who don't turn when they step aside for somebody.
    /// </summary>
    private float FindTurn() => WorldObject.Get<Walker>().IsAlive() ? MathF.Atan2(heading.X, heading.Z) * Maths.ToDegrees * Maths.Clamp01(shown / Turns) : 0;

    protected override void Walks(float speed, Vector3 way)
    {
        shown = Maths.MoveTowards(shown, speed, Maths.Lerp(Sets, Eases, shown / WalkSpeed) * Clock.Delta);
        if (way != default)
            heading = Vector3.Lerp(heading, Transform.DirectionToLocal(Maths.Normalize(way)), 1 - MathF.Exp(-Clock.Delta / Veers));
    }
}
