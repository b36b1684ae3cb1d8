using System.Numerics;

namespace Halden;

/// <summary>Shakes that a scene prepares under names, so that scripts only have to start them.</summary>
[MenuPath("Halden/Prepared Tweens")]
public sealed class PreparedTweens : Script
{
    public PreparedShake[] shakes = [];

    /// <summary>Starts a prepared tween from its beginning; an unknown name does nothing.</summary>
    public void Restart(string id)
    {
        foreach (var shake in shakes)
            if (shake.id == id)
                shake.Restart(Transform);
    }
}

[Stored]
public sealed class PreparedShake
{
    public string id = "";
    public Vector3 strength = new(0.1f);
    public float seconds = 0.5f;

    /// <summary>Throws in a second.</summary>
    public int vibrato = 10;

    /// <summary>Degrees.</summary>
    public float randomness = 90;
    public bool fadeOut = true;
    public bool realTime;

    private Tween? running;
    private Vector3 rest;

    internal void Restart(Transform target)
    {
        if (running is { Cancelled: false } && Tweens.IsTweening(target))
        {
            // Started in mid-shake, it must not take the thrown place for its rest.
            running.Cancelled = true;
            target.LocalPosition = rest;
        }
        rest = target.LocalPosition;
        running = Tweens.Shake(target, strength, seconds, vibrato, randomness, fadeOut, realTime);
        running.Then(() => running = null);
    }
}
