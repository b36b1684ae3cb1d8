using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Plays the sound of steps. Outside fights, also makes a figure's legs match its real movement. Runs after
/// the framework, which sets the legs to another speed.
/// </summary>
[Order(1)]
public class Gait : Footsteps
{
    private static readonly int forward = StateAnimator.Hash("Forward"), aside = StateAnimator.Hash("Aside"), onTargeted = StateAnimator.Hash("OnTargeted");

    /// <summary>
    /// Maximum acceleration of the legs, in metres per second squared: <c>StartAcceleration</c> from a standstill, <c>WalkAcceleration</c>
    /// at walking speed. Without a limit, hands and feet would jump.
    /// </summary>
    private const float StartAcceleration = 25, WalkAcceleration = 30;

    /// <summary>
    /// Minimum time between two steps outside fights, in seconds. While a runner stops, a foot often brushes the ground right after the
    /// other one has come down.
    /// </summary>
    private const float MinStepTime = 0.2f;

    private StateAnimator? animator;

    /// <summary>
    /// The speed that the movement of the legs shows, in metres per second. It follows the figure's real speed gradually.
    /// </summary>
    private float shown;

    /// <summary>
    /// The speed at which the player's figure completely faces the direction of its movement, in metres per second. At lower
    /// speeds, the figure turns only partly in that direction.
    /// </summary>
    private const float FullTurnSpeed = 0.6f;

    /// <summary>How long the legs take to turn most of the way into a new direction, in seconds.</summary>
    private const float TurnTime = 0.08f;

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
        shortest = isFighting ? 0 : MinStepTime;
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
    private float FindTurn() => WorldObject.Get<Walker>().IsAlive() ? MathF.Atan2(heading.X, heading.Z) * Maths.ToDegrees * Maths.Clamp01(shown / FullTurnSpeed) : 0;

    protected override void Walks(float speed, Vector3 way)
    {
        shown = Maths.MoveTowards(shown, speed, Maths.Lerp(StartAcceleration, WalkAcceleration, shown / WalkSpeed) * Clock.Delta);
        if (way != default)
            heading = Vector3.Lerp(heading, Transform.DirectionToLocal(Maths.Normalize(way)), 1 - MathF.Exp(-Clock.Delta / TurnTime));
    }
}
