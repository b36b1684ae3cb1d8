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

    /// <summary>How far from its place the object is now.</summary>
    private Vector3 thrown;

    internal void Restart(Transform target)
    {
        // The new one goes on from where the old one has thrown it.
        running?.Cancelled = true;
        running = Tweens.Shake(target, now => (target.LocalPosition, thrown) = (target.LocalPosition + now - thrown, now), strength, seconds, vibrato, randomness, fadeOut, realTime);
    }
}
