using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>Notices when something stops the player, who is still trying to walk on.</summary>
internal sealed class StuckPlayer
{
    /// <summary>
    /// Maximum distance between the player and a thing against which he pushes, in metres. Invisible borders stop him up to a metre before
    /// some things.
    /// </summary>
    public const float Touches = 1.6f;

    /// <summary>How long the player has to push until he counts as stuck, in seconds.</summary>
    private const float Pushes = 0.2f;

    /// <summary>
    /// How long the player still counts as stuck when he walks again, in seconds. Otherwise, things would flicker while he slides along them.
    /// </summary>
    private const float Lingers = 0.3f;

    /// <summary>Minimum speed of a player whom nothing stops, in metres per second.</summary>
    private const float Slowest = 1;

    private Vector3 last;

    /// <summary>How long the player has pushed, up to <see cref="Pushes"/>, or less if he has walked since, in seconds.</summary>
    private float pushed;

    public bool IsStuck { get; private set; }

    /// <summary>Called in each frame.</summary>
    /// <param name="player">The player's position.</param>
    public void Update(Vector3 player)
    {
        var isStopped = Tarv.Control is { Blocked: false, InEvent: false } && Walker.IsSteering && Vector3.Distance(player, last) < Slowest * Clock.Delta;
        pushed = Math.Clamp(pushed + (isStopped ? Clock.Delta : -Clock.Delta * Pushes / Lingers), 0, Pushes);
        IsStuck = IsStuck ? pushed > 0 : pushed == Pushes;
        last = player;
    }
}
