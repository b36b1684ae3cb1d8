using System.Numerics;
using Halden;

/// <summary>Lets the steps be heard of whoever walks.</summary>
public class Footsteps : Script
{
    /// <summary>What the ground sounds like under its feet. No step takes the one before again, and none is quite like another.</summary>
    public SoundClip?[] steps = [];

    /// <summary>A step at a walk and at a run, in metres, as long as the clips have them.</summary>
    private const float WalkStep = 0.54f, RunStep = 1.38f, WalkSpeed = 1.15f, RunSpeed = 4.6f;

    private SoundSource? voice;
    private Vector3 last;
    private float speed, sinceStep;
    private int step;

    protected override void WhenStarted()
    {
        voice = WorldObject.Get<SoundSource>();
        last = Transform.Position;
    }

    protected override void LateInFrame()
    {
        if (Clock.Delta <= 0)
            return;
        var way = ((Transform.Position - last) with { Y = 0 }).Length();
        last = Transform.Position;
        // Who is put elsewhere doesn't walk there.
        if (way > RunSpeed)
            way = 0;
        speed = Maths.Lerp(speed, way / Clock.Delta, Clock.Delta * 10);
        Walks(speed);
        Sound(way);
    }

    /// <param name="speed">Metres a second, without its jumps.</param>
    protected virtual void Walks(float speed) { }

    private void Sound(float way)
    {
        sinceStep = speed < 0.2f ? 0 : sinceStep + way;
        var share = Maths.Clamp01((speed - WalkSpeed) / (RunSpeed - WalkSpeed));
        if (steps.Length == 0 || sinceStep < Maths.Lerp(WalkStep, RunStep, share))
            return;
        sinceStep = 0;
        step = (step + Chance.Int(1, steps.Length)) % steps.Length;
        voice.Alive()?.Pitch = Chance.Float(0.9f, 1.1f);
        voice.Alive()?.PlayOneShot(steps[step], (0.25f + 0.35f * share) * Chance.Float(0.65f, 1.1f));
    }
}

/// <summary>Lets a figure's legs follow the way that it really makes, too.</summary>
public class Gait : Footsteps
{
    private static readonly int forward = StateAnimator.Hash("Forward"), onTargeted = StateAnimator.Hash("OnTargeted");

    private StateAnimator? animator;

    protected override void WhenStarted()
    {
        base.WhenStarted();
        animator = WorldObject.InChildren<StateAnimator>();
    }

    protected override void Walks(float speed)
    {
        if (!animator.IsAlive())
            return;
        animator.SetBool(onTargeted, false);
        animator.SetFloat(forward, speed);
    }
}
