using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a fighter: moves him over the ground in a duel, once per frame, in the order that <see cref="EveryFrame"/> shows. Two other
/// scripts complete this: <see cref="Stillness"/> moves a striker the last few centimetres until his blade touches the body, and
/// <see cref="LookUpEnemysCS"/> turns fighters to their opponents.
/// </summary>
public class FighterMovement : Script
{
    /// <summary>
    /// How quickly a fighter speeds up and slows down, in metres per second squared. The player's keys move him without this delay.
    /// </summary>
    private const float Acceleration = 20;

    /// <summary>How fast a fighter steps off the bodies and weapons of the fallen, in metres per second.</summary>
    private const float StepOffSpeed = 1.2f;

    /// <summary>How much slower a fighter gets for each metre that he comes nearer to his goal, in metres per second.</summary>
    private const float ApproachRate = 5;

    private readonly List<Combatant> found = [];
    private readonly List<FallenGround> fallen = [];
    private readonly List<Vector3> places = [];
    private readonly Detour detour = new();

    private CharacterMover? mover;
    private Vector3 velocity;

    private Vector3 push;
    private float pushTime, pushLeft;
    private bool pushStartsSlowly;

    /// <summary>Where the AI wants the fighter to go; null if he should stand still.</summary>
    private Vector3? goal;
    private float speed;

    /// <summary>How the fighter has really walked in the last frame, in metres per second. Pushes and leaps don't count.</summary>
    public Vector3 Walked { get; private set; }

    protected override void WhenStarted()
    {
        mover = WorldObject.Get<CharacterMover>();
        WorldObject.GetOrAdd<StepsOver>();
    }

    protected override void EveryFrame()
    {
        if (Clock.Delta <= 0)
            return;
        FollowPush();
        var keys = WorldObject.Get<CNCameraRelativeSetup>().Alive();
        if (!mover.IsAlive() || !mover.Enabled || ComponentHelper.GetCombatant(WorldObject) is not { } fighter || keys == null && !Fights(fighter))
        {
            Walked = velocity = Vector3.Zero;
            return;
        }
        var wanted = keys?.Lead() ?? WayToGoal();
        var stands = wanted.Length() < Detour.MinWalkSpeed && !fighter.Status.StopMovement && WorldObject.InChildren<StateAnimator>()?.IsInState("Targeted") == true;
        // While a blow is coming, the player can step anywhere to avoid it, even over the fallen.
        if (keys is not { IsStruckAt: true })
            wanted = stands ? StepOffFallen(fighter) : GoRoundFallen(wanted);
        wanted += WorldObject.Get<Elbowroom>().Alive()?.Room ?? Vector3.Zero;
        if (keys != null)
            wanted = StopShort(fighter, wanted);
        // The player's keys move him at once. Everybody else speeds up and slows down gently, and so does a player who steps off the fallen.
        velocity = keys != null && !stands ? wanted : Maths.MoveTowards(velocity, wanted, Acceleration * Clock.Delta);
        mover.Move((velocity + Physics.Gravity) * Clock.Delta);
        Walked = mover.Velocity with { Y = 0 };
    }

    /// <summary>
    /// Whether the AI moves the fighter now. Before a practice duel, an event leads both sides to their places, so the AI has to wait.
    /// </summary>
    private static bool Fights(Combatant fighter) => Tarv.Battle.InBattle && Tarv.Battle.IsRealTime && fighter is { Dead: false, Battle.InBattle: true };

    #region Pushes and leaps

    /// <summary>Pushes a fighter, for example because a blow throws him back. Walls stop him. This replaces a push that still moves him.</summary>
    /// <param name="way">The whole path of the push, in metres. Its height is ignored.</param>
    /// <param name="seconds">How long the push moves the fighter, in seconds.</param>
    /// <param name="delay">Seconds until the push begins.</param>
    /// <param name="startsSlowly">Whether the fighter gathers speed first, as if he took a step himself. Otherwise
    /// he is fastest at the beginning of the push.</param>
    public static void Push(WorldObject? fighter, Vector3 way, float seconds = 0.2f, float delay = 0, bool startsSlowly = false)
    {
        if (!fighter.IsAlive())
            return;
        var movement = fighter.GetOrAdd<FighterMovement>();
        movement.push = way with { Y = 0 };
        movement.pushTime = seconds;
        movement.pushLeft = seconds + delay;
        movement.pushStartsSlowly = startsSlowly;
    }

    private void FollowPush()
    {
        var moves = pushLeft - Clock.Delta < pushTime;
        // While a blow freezes the fighter in his pose, he isn't pushed yet, even if the delay is over.
        if (pushLeft <= 0 || moves && WorldObject.Get<Stillness>() is { IsOn: true })
            return;
        pushLeft -= Clock.Delta;
        if (!moves)
            return;
        var step = push * (Ahead(pushLeft + Clock.Delta) - Ahead(pushLeft));
        if (mover is { IsActiveAndEnabled: true } && mover.IsAlive())
            mover.Move(step);
        else
            Transform.Position += step;
    }

    /// <summary>Returns which share of the push is still ahead when this many seconds are left, from 0 to 1.</summary>
    private float Ahead(float seconds)
    {
        var time = Maths.Clamp01(seconds / pushTime);
        return pushStartsSlowly ? Maths.SmoothStep(time) : time * time;
    }

    #endregion

    #region Goals of the AI, which calls these methods by name

    public void SetSpeed(float metresPerSecond) => speed = metresPerSecond;

    public void WalkTo(Vector3 place) => goal = place;

    public void Stop() => goal = null;

    private Vector3 WayToGoal() => goal is { } place ? Approach((place - Transform.Position) with { Y = 0 }, speed) : Vector3.Zero;

    /// <summary>Returns the velocity that leads a fighter along a path. He slows down before its end.</summary>
    /// <param name="way">The whole path, in metres.</param>
    /// <param name="speed">His maximum speed, in metres per second.</param>
    public static Vector3 Approach(Vector3 way, float speed) => Maths.MoveTowards(Vector3.Zero, way * ApproachRate, speed);

    #endregion

    #region The fallen, and the opponents' blades

    private Vector3 GoRoundFallen(Vector3 wanted)
    {
        FindFallen();
        return detour.Lead(Transform.Position, wanted, Walked, fallen, Clock.Delta, isInHurry: IsOpponentOpen);
    }

    private bool IsOpponentOpen => WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.Status.IsEffectSet((int)StatusEffectID.Open) == true;

    private void FindFallen()
    {
        fallen.Clear();
        Tarv.Game.Combatants.Get(found, null, addPlayerGroup: true, isDead: Consider.Yes);
        foreach (var one in found)
            if (one.SpawnedObject.Alive() is { } body && body.InChildren<StateAnimator>() is { } animator && animator.GetState() is "Death" or "Felled"
                && FallenGround.Under(body, animator) is { } ground)
                fallen.Add(ground);
        // This object can outlive the scene, and must not keep the scene's fighters in memory.
        found.Clear();
    }

    /// <summary>Returns the velocity with which a standing fighter leaves ground that the fallen and their weapons cover; zero if it is free.</summary>
    private Vector3 StepOffFallen(Combatant fighter)
    {
        FindFallen();
        if (fallen.Count == 0)
            return Vector3.Zero;
        places.Clear();
        FindOpponents(fighter);
        foreach (var opponent in found)
            if (opponent.SpawnedObject.Alive() is { } body)
                places.Add(body.Transform.Position);
        found.Clear();
        return Maths.Normalize(FallenGround.WayOff(Transform.Position, fallen, CollectionsMarshal.AsSpan(places))) * StepOffSpeed;
    }

    /// <summary>Returns a velocity without the part that would lead the player into an opponent's blade.</summary>
    private Vector3 StopShort(Combatant player, Vector3 wanted)
    {
        var mayLock = !player.Status.IsEffectSet((int)StatusEffectID.Unanswered) && !player.Status.IsEffectSet((int)StatusEffectID.Wary);
        FindOpponents(player);
        foreach (var opponent in found)
        {
            // An opponent who leaves the fight to his companion avoids a sword lock.
            var locks = mayLock && !opponent.Status.IsEffectSet((int)StatusEffectID.Waiting);
            if (opponent.SpawnedObject.Alive() is { } body)
                wanted = Steering.StopShort(wanted, (body.Transform.Position - Transform.Position) with { Y = 0 }, Blade.Of(body)?.Length ?? 0, locks);
        }
        found.Clear();
        return wanted;
    }

    private void FindOpponents(Combatant fighter) =>
        Tarv.Game.Combatants.Get(found, fighter, addPlayerGroup: true, isEnemy: Consider.Yes, isDead: Consider.No);

    #endregion
}
