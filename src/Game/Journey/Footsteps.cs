using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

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
    /// Minimum time between two steps, in seconds. A foot that touches the ground sooner only brushes it, and makes no sound until it stands.
    /// </summary>
    protected float shortest;

    /// <summary>Seconds since the last step.</summary>
    private float since;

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
        since += Clock.Delta;
        foreach (var foot in feet)
            if (foot.Lands(Transform, way.Length(), isTooSoon: since < shortest))
            {
                since = 0;
                Sound();
            }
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

/// <summary>Notices when a foot comes down after a step.</summary>
internal sealed class Foot(Transform ankle, Transform toes)
{
    /// <summary>Height of the ankle and of the toes above the sole of a foot that stands on the ground, in metres.</summary>
    private const float AnkleHeight = 0.09f, ToeHeight = 0.02f;

    /// <summary>
    /// The height above the ground at which a foot counts as lifted, and the height below which a slow
    /// foot counts as standing again. Both in metres.
    /// </summary>
    private const float LiftHeight = 0.015f, StandHeight = 0.025f;

    /// <summary>
    /// The faster a foot moves, the lower it has to be to count as standing. For each metre per second of its speed, the
    /// limit <see cref="StandHeight"/> is this many metres lower.
    /// </summary>
    private const float HeightPerSpeed = 0.0125f;

    /// <summary>
    /// A foot that slides over the ground counts as lifted if it is faster than the body by more than this, in metres per second.
    /// </summary>
    private const float MaxSlideSpeed = 1.5f;

    /// <summary>Minimum length of a step, in metres. Feet that only tread on the spot make no sound.</summary>
    private const float MinStepLength = 0.1f;

    /// <summary>Where the foot last stood, and where it was in the last frame.</summary>
    private Vector3 stood = toes.Position, last = toes.Position;
    private bool isLifted;

    /// <summary>Returns whether the foot has just come down in a new place. Has to be called once per frame.</summary>
    /// <param name="body">The figure's position on the ground.</param>
    /// <param name="way">How far the figure has moved since the last frame, in metres.</param>
    /// <param name="isTooSoon">Whether the foot can't have finished a step yet, even if it touches the ground.</param>
    public bool Lands(Transform body, float way, bool isTooSoon)
    {
        if (!ankle.IsAlive() || !toes.IsAlive())
            return false;
        var (scale, ground) = (body.WorldScale.Y, body.Position.Y);
        // The lower of the two heights counts, since a foot can also stand only on its toes or only on its heel.
        var height = MathF.Min((ankle.Position.Y - ground) / scale - AnkleHeight, (toes.Position.Y - ground) / scale - ToeHeight);
        var speed = ((toes.Position - last) with { Y = 0 }).Length() / Clock.Delta;
        last = toes.Position;
        isLifted |= height > LiftHeight || speed > way / Clock.Delta + MaxSlideSpeed * scale;
        if (MathF.Max(height, 0) + HeightPerSpeed * speed / scale > StandHeight)
            return false;
        var isStep = isLifted && ((toes.Position - stood) with { Y = 0 }).Length() >= MinStepLength * scale;
        // The foot still counts as lifted, so it is heard when it really stands.
        if (isStep && isTooSoon)
            return false;
        isLifted = false;
        stood = toes.Position;
        return isStep;
    }
}
