using System.Collections.Generic;
using System.Numerics;
using Halden;

/// <summary>Leads a walker round fallen fighters. If that takes too long, he steps over them, so that he never gets stuck.</summary>
public sealed class Detour
{
    /// <summary>If a walker wants to move more slowly than this, he counts as standing still. In metres per second.</summary>
    public const float Stands = 0.3f;

    /// <summary>The walker counts as stopped if he moves at less than this share of the speed that he wants.</summary>
    private const float Stopped = 0.3f;

    /// <summary>
    /// <see cref="Longest"/> is how long a detour may take, in seconds. While something stops the walker, this
    /// time runs out <see cref="Hastens"/> times as fast.
    /// </summary>
    private const float Longest = 2, Hastens = 3;

    /// <summary>
    /// How far a walker can turn aside to go round the fallen, in degrees. <see cref="MostBentInHurry"/> applies while he is in a hurry.
    /// </summary>
    private const int MostBent = 120, MostBentInHurry = 60;

    /// <summary>The angle by which the walker turns aside to get round fallen fighters, in degrees.</summary>
    private int bend;

    /// <summary>How much of the time limit <see cref="Longest"/> this detour has used, in seconds.</summary>
    private float time;

    /// <summary>
    /// Returns the direction and speed with which the walker should move: <paramref name="wanted"/>,
    /// turned so that it leads round fallen fighters.
    /// </summary>
    /// <param name="wanted">How he wants to walk, in metres per second.</param>
    /// <param name="velocity">How he really walked in the last frame, in metres per second.</param>
    /// <param name="seconds">The length of this frame, in seconds.</param>
    /// <param name="isInHurry">Whether he has no time for a long detour.</param>
    public Vector3 Lead(Vector3 place, Vector3 wanted, Vector3 velocity, List<FallenGround> fallen, float seconds, bool isInHurry = false)
    {
        var found = wanted.Length() < Stands ? 0 : FallenGround.Bend(place, Maths.Normalize(wanted), fallen, bend, isInHurry ? MostBentInHurry : MostBent);
        bend = found ?? 0;
        var isStopped = (velocity with { Y = 0 }).Length() < wanted.Length() * Stopped;
        time = found switch { 0 => 0, null => Longest, _ => time + seconds * (isStopped ? Hastens : 1) };
        return time < Longest ? Vector3.Transform(wanted, Maths.AngleAxis(bend, Vector3.UnitY)) : wanted;
    }
}
