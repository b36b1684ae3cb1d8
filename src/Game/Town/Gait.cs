using System.Numerics;
using Halden;

/// <summary>Lets a figure's legs follow the way that it really makes, and its steps be heard.</summary>
public class Gait : Script
{
    /// <summary>What the ground sounds like under its feet; each step takes another one.</summary>
    public SoundClip?[] steps = [];

    /// <summary>A step at a walk and at a run, in metres, as long as the clips have them.</summary>
    private const float WalkStep = 0.54f, RunStep = 1.38f, WalkSpeed = 1.15f, RunSpeed = 4.6f;

    private static readonly int forward = StateAnimator.Hash("Forward"), onTargeted = StateAnimator.Hash("OnTargeted");

    private StateAnimator? animator;
    private SoundSource? voice;
    private Vector3 last;
    private float speed, sinceStep;
    private int step;

    protected override void WhenStarted()
    {
        (animator, voice) = (WorldObject.InChildren<StateAnimator>(), WorldObject.Get<SoundSource>());
        last = Transform.Position;
    }

    protected override void LateInFrame()
    {
        if (Clock.Delta <= 0 || !animator.IsAlive())
            return;
        var way = ((Transform.Position - last) with { Y = 0 }).Length();
        last = Transform.Position;
        // Who is put elsewhere doesn't walk there.
        if (way > RunSpeed)
            way = 0;
        speed = Maths.Lerp(speed, way / Clock.Delta, Clock.Delta * 10);
        animator.SetBool(onTargeted, false);
        animator.SetFloat(forward, speed);
        Sound(way);
    }

    private void Sound(float way)
    {
        sinceStep = speed < 0.2f ? 0 : sinceStep + way;
        var share = Maths.Clamp01((speed - WalkSpeed) / (RunSpeed - WalkSpeed));
        if (steps.Length == 0 || sinceStep < Maths.Lerp(WalkStep, RunStep, share))
            return;
        sinceStep = 0;
        step = (step + 1) % steps.Length;
        voice.Alive()?.PlayOneShot(steps[step], 0.25f + 0.35f * share);
    }
}
