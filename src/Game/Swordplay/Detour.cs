using System.Collections.Generic;
using System.Numerics;
using Halden;

/// <summary>Leads a walker round fallen fighters. If that takes too long, he steps over them, so that he never gets stuck.</summary>
public sealed class Detour
{
    /// <summary>Minimum speed that counts as walking, in metres per second.</summary>
    public const float MinWalkSpeed = 0.3f;

    /// <summary>The walker counts as stopped if he moves at less than this share of the speed that he wants.</summary>
    private const float MinSpeedShare = 0.3f;

    /// <summary>
    /// <see cref="MaxTime"/> is how long a detour may take, in seconds. While something stops the walker, this
    /// time runs out <see cref="StoppedTimeFactor"/> times as fast.
    /// </summary>
    private const float MaxTime = 2, StoppedTimeFactor = 3;

    /// <summary>
    /// How far a walker can turn aside to go round the fallen, in degrees. <see cref="MaxTurnInHurry"/> applies while he is in a hurry.
    /// </summary>
    private const int MaxTurn = 120, MaxTurnInHurry = 60;

    /// <summary>The angle by which the walker turns aside to get round fallen fighters, in degrees.</summary>
    private int bend;

    /// <summary>How much of the time limit <see cref="MaxTime"/> this detour has used, in seconds.</summary>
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
        var found = wanted.Length() < MinWalkSpeed ? 0 : FallenGround.Bend(place, Maths.Normalize(wanted), fallen, bend, isInHurry ? MaxTurnInHurry : MaxTurn);
        bend = found ?? 0;
        var isStopped = (velocity with { Y = 0 }).Length() < wanted.Length() * MinSpeedShare;
        time = found switch { 0 => 0, null => MaxTime, _ => time + seconds * (isStopped ? StoppedTimeFactor : 1) };
        return time < MaxTime ? Vector3.Transform(wanted, Maths.AngleAxis(bend, Vector3.UnitY)) : wanted;
    }
}
