using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a fighter: takes the steps and leaps that belong to cuts and blows. Also animates his
/// walk, unless the player's keys or an AI lead him.
/// </summary>
public class FightingSteps : Script
{
    /// <summary>
    /// <c>reach</c> is the distance within which a cut is sure to hit, and <c>step</c> how far a fighter steps while
    /// he cuts. Both are in metres.
    /// </summary>
    public float reach = 0.9f, step = 0.45f;

    /// <summary>
    /// The length of a step towards an opponent who is open, in metres. Longer than
    /// <see cref="step"/>, since such an opponent is no danger.
    /// </summary>
    public float lunge = 0.75f;

    /// <summary>
    /// Added to <see cref="reach"/> when an opponent strikes in a turn-based fight: he steps forward until his centre
    /// is only this sum away from his target's. In metres.
    /// </summary>
    public float blowMeets = 0.15f;

    private static readonly int speed = StateAnimator.Hash("Speed"), sideSpeed = StateAnimator.Hash("DirectionSpeed");

    private SpeedMeter? speedMeter;

    /// <summary>Where the opponent stood when this fighter took aim.</summary>
    private Vector3 aim;

    private WorldObject? Opponent => WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject;

    protected override void EveryFrame()
    {
        Lunge();
        if (Clock.Delta <= 0 || IsLed || WorldObject.Get<StateAnimator>() is not { } animator)
            return;
        var velocity = (speedMeter ??= new(Transform)).Measure();
        animator.SetFloat(speed, Vector3.Dot(velocity, Transform.Forward));
        animator.SetFloat(sideSpeed, Vector3.Dot(velocity, Transform.Right));
    }

    /// <summary>Whether another script animates the fighter's walk. This script must leave his legs alone then.</summary>
    private bool IsLed => WorldObject.Get<CNCameraRelativeSetup>().IsAlive() || WorldObject.Get<EnemyAnimationController>() is { MyCombatant: not null };

    /// <summary>
    /// The moment in the "Raise" clip at which the fighter steps towards his opponent, from 0 (its start) to 1 (its end).
    /// </summary>
    private const float LungeStart = 0.68f;

    /// <summary>How long the step into a blow takes, in seconds.</summary>
    private const float LungeTime = 0.2f;

    /// <summary>Maximum length of the step into a blow, in metres.</summary>
    private const float MaxLunge = 1.5f;

    /// <summary>Minimum distance between the centres of the fighter and a target after the step into a blow, in metres.</summary>
    private const float MinDistance = 0.8f;

    /// <summary>
    /// Added to <see cref="reach"/> when the player's fighter cuts in a turn-based fight: he steps forward until his
    /// centre is only this sum away from his target's. In metres.
    /// </summary>
    private const float CutDistance = 0.7f;

    /// <summary>Whether the fighter has raised his weapon in a turn-based fight, but hasn't stepped towards his opponent yet.</summary>
    private bool isRaised;

    /// <summary>
    /// Called when the fighter begins a blow in a turn-based fight: makes him step towards his opponent just before his blade comes down.
    /// </summary>
    private void StepIntoBlow() => isRaised = true;

    /// <summary>
    /// Moves the fighter to his targets in a turn-based fight, just before his blade comes down. Any
    /// earlier, he would walk into their blades.
    /// </summary>
    private void Lunge()
    {
        if (!isRaised || WorldObject.Get<StateAnimator>() is not { } animator)
            return;
        var state = animator.GetState();
        if (state is not ("Attack" or "Blow") && !(state == "Raise" && animator.GetStateTime() > LungeStart))
            return;
        isRaised = false;
        if (ComponentHelper.GetCombatant(WorldObject) is not { } fighter)
            return;
        // One cut can hit several targets. He then steps between them, but not too near to anybody.
        var (way, nearest, farthest) = (Vector3.Zero, float.PositiveInfinity, 0f);
        foreach (var target in fighter.Battle.LastTargets)
            if (target.SpawnedObject.Alive() is { } other)
            {
                var its = (other.Transform.Position - Transform.Position) with { Y = 0 };
                way += its;
                (nearest, farthest) = (MathF.Min(nearest, its.Length()), MathF.Max(farthest, its.Length()));
            }
        var missing = MathF.Min(farthest - reach - (state == "Attack" ? CutDistance : blowMeets), nearest - MinDistance);
        // If the targets are too far away for a single step, he stays where he is.
        if (missing is > 0 and < MaxLunge)
            FighterMovement.Push(WorldObject, Maths.Normalize(way) * missing, LungeTime);
    }

    /// <summary>How long the player's step into a cut takes, in seconds.</summary>
    private const float CutStepTime = 0.1f;

    /// <summary>Remembers where the opponent stands now. <see cref="StepUp"/> later aims the kick at this place.</summary>
    public void TakeAim() => aim = Opponent.Alive()?.Transform.Position ?? Transform.Position;

    /// <summary>How much longer the step into a sweep can be than any other step, in metres.</summary>
    private const float MaxPursuit = 0.3f;

    /// <summary>
    /// Lets the fighter take a step towards his opponent, to come within reach. Does nothing if he
    /// would still be more than 0.9 metres too far away.
    /// </summary>
    public void StepIn()
    {
        if (WorldObject.Get<LookUpEnemysCS>() is not { enemyCombatant: { Dead: false } opponent } || ComponentHelper.GetCombatant(WorldObject) is not { } fighter)
            return;
        var blow = WorldObject.Get<BladeContact>()?.Blow;
        var missing = fighter.DistanceTo(opponent, ignoreHeightDistance: true, ignoreRadius: false, HorizontalPlaneType.XZ) - reach + (blow?.Closer ?? 0);
        var maxLength = opponent.Status.IsEffectSet((int)StatusEffectID.Open) ? lunge : step;
        // A blow that goes all around also has to reach players who have backed away since it began.
        if (blow is { Sweeps: true })
            maxLength += MaxPursuit;
        if (missing > 0 && missing < maxLength + 0.9f)
            FighterMovement.Push(WorldObject, Transform.Forward * (MathF.Min(missing, maxLength) + Retreat(blow?.Step ?? 0)), blow?.Step ?? CutStepTime, startsSlowly: blow == null);
    }

    /// <summary>
    /// Returns how far the opponent will back away within this time, in metres. Without this distance, a step would be too short
    /// to reach an opponent who walks backwards.
    /// </summary>
    private float Retreat(float seconds) =>
        Opponent.Alive()?.Get<CharacterMover>() is { } mover ? MathF.Max(0, Vector3.Dot(mover.Velocity, Transform.Forward)) * seconds : 0;

    /// <summary>Makes the fighter leap.</summary>
    /// <param name="way">The path as seen by the fighter, in metres: x to his right, z ahead of him.</param>
    public void Stride(Vector3 way)
    {
        ShowLeap(way);
        // He first bends his knees. If he moved at once, his feet would slide.
        FighterMovement.Push(WorldObject, Transform.DirectionToWorld(way), seconds: 0.3f, delay: 0.1f);
    }

    /// <summary>Plays the clip of a leap without moving the fighter. A player who is out of breath only stumbles.</summary>
    public void ShowLeap(Vector3 way, bool isWinded = false)
    {
        var side = MathF.Abs(way.X) > MathF.Abs(way.Z) ? way.X < 0 ? "Left" : "Right" : way.Z > 0 ? "Forward" : "Back";
        WorldObject.InChildren<StateAnimator>()?.Play(isWinded ? "Stumble" : "SideStep" + side);
    }

    /// <summary>Moves the fighter back, for example because a cut has hit him. Does nothing for a distance of 0 or less.</summary>
    public void StepBack(float metres)
    {
        if (metres > 0)
            FighterMovement.Push(WorldObject, -Transform.Forward * metres, seconds: 0.3f);
    }

    /// <summary>Moves the fighter back if his opponent is too near.</summary>
    /// <param name="metres">Minimum distance between the centres of the two fighters, in metres.</param>
    public void MakeRoom(float metres)
    {
        if (Opponent.Alive() is { } other)
            StepBack(metres - ((other.Transform.Position - Transform.Position) with { Y = 0 }).Length());
    }

    /// <summary>
    /// Minimum distance between the centres of a fighter and an opponent whom his kick misses, in metres. Any nearer,
    /// his foot would seem to go through the opponent's body.
    /// </summary>
    private const float MinKickDistance = 1.6f;

    /// <summary>
    /// Moves the fighter quickly towards the place at which he has aimed his kick, even if the opponent has stepped aside.
    /// </summary>
    /// <param name="apart">How far the fighter stays from the place that he has aimed at, in metres.</param>
    public void StepUp(float apart)
    {
        if (Opponent.Alive() is not { } other)
            return;
        var status = ComponentHelper.GetCombatant(other)?.Status;
        // The kick goes to where the opponent stood a moment ago, so that he can step aside. If he guards, it goes to where he stands now.
        var guards = status?.IsEffectSet((int)StatusEffectID.Guard) == true;
        if (guards)
            aim = other.Transform.Position;
        var (way, now) = ((aim - Transform.Position) with { Y = 0 }, (other.Transform.Position - Transform.Position) with { Y = 0 });
        var missing = MathF.Min(way.Length() - apart, 2.2f);
        way = Maths.Normalize(way);
        var isAvoided = status?.IsEffectSet((int)StatusEffectID.SideStep) == true || !guards && status?.IsEffectSet((int)StatusEffectID.Unanswered) == false;
        if (isAvoided || (now - way * missing).Length() >= Distances.Kick)
            missing = MathF.Min(missing, now.Length() - MinKickDistance);
        else
            missing = MathF.Min(missing, now.Length() - apart);
        // If the opponent is too near, "missing" is negative, and would move the fighter back. That is right
        // only for a kick that the opponent has avoided.
        if (missing > 0 || isAvoided)
            FighterMovement.Push(WorldObject, way * missing, seconds: 0.22f);
    }
}
