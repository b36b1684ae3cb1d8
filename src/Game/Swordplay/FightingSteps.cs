using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a fighter: takes the steps that belong to cuts and blows, into them and out of them. Moves his legs, too, where neither
/// the player's keys nor an AI lead him.
/// </summary>
public class FightingSteps : Script
{
    /// <summary>Metres between the bodies at which a cut surely arrives, and how far one step into it carries.</summary>
    public float reach = 0.9f, step = 0.45f;

    /// <summary>Metres of a step towards somebody who lies open: he can dare more.</summary>
    public float lunge = 0.75f;

    private static readonly int speed = StateAnimator.Hash("Speed"), sideSpeed = StateAnimator.Hash("DirectionSpeed");

    private Pace? pace;

    /// <summary>Where the other stood when he took aim.</summary>
    private Vector3 aim;

    private WorldObject? Opponent => WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject;

    protected override void EveryFrame()
    {
        Lunge();
        if (Clock.Delta <= 0 || IsLed || WorldObject.Get<StateAnimator>() is not { } animator)
            return;
        var velocity = (pace ??= new(Transform)).Measure();
        animator.SetFloat(speed, Vector3.Dot(velocity, Transform.Forward));
        animator.SetFloat(sideSpeed, Vector3.Dot(velocity, Transform.Right));
    }

    /// <summary>Whether another script moves his legs. Two would contradict each other.</summary>
    private bool IsLed => WorldObject.Get<CNCameraRelativeSetup>().IsAlive() || WorldObject.Get<EnemyAnimationController>() is { MyCombatant: not null };

    /// <summary>The share of a raise after which he steps into the blow.</summary>
    private const float Raised = 0.68f;

    /// <summary>How long that step takes, in seconds.</summary>
    private const float LungeTime = 0.2f;

    /// <summary>In metres.</summary>
    private const float LongestLunge = 1.5f;

    /// <summary>
    /// How much farther than <see cref="reach"/> the middles of both are apart when a blade itself meets the body, in metres: after a raise,
    /// and in the player's longer cut.
    /// </summary>
    private const float BlowMeets = 0.15f, CutMeets = 0.7f;

    /// <summary>Whether he has begun a blow by turns and hasn't stepped into it yet.</summary>
    private bool isRaised;

    /// <summary>Called when he begins a blow by turns that needs him near. Nobody steps up to throw something.</summary>
    private void StepIntoBlow() => isRaised = true;

    /// <summary>In a fight by turns, carries him to his target just before his blade comes down. Any earlier, he would stand in the other's blade.</summary>
    private void Lunge()
    {
        if (!isRaised || WorldObject.Get<StateAnimator>() is not { } animator)
            return;
        var state = animator.GetState();
        if (state is not ("Attack" or "Blow") && !(state == "Raise" && animator.GetStateTime() > Raised))
            return;
        isRaised = false;
        if (ComponentHelper.GetCombatant(WorldObject) is not { Battle.LastTargets: [{ SpawnedObject: { } other }, ..] })
            return;
        var way = (other.Transform.Position - Transform.Position) with { Y = 0 };
        var missing = way.Length() - reach - (state == "Attack" ? CutMeets : BlowMeets);
        // From farther off, he throws something instead.
        if (missing is > 0 and < LongestLunge)
            Push.Away(WorldObject, Maths.Normalize(way) * missing, LungeTime);
    }

    /// <summary>How long the step into a cut of the player takes, in seconds.</summary>
    private const float CutStep = 0.1f;

    public void TakeAim() => aim = Opponent.Alive()?.Transform.Position ?? Transform.Position;

    /// <summary>A cut carries him to his opponent, where one step is enough.</summary>
    public void StepIn()
    {
        if (WorldObject.Get<LookUpEnemysCS>() is not { enemyCombatant: { Dead: false } opponent } || ComponentHelper.GetCombatant(WorldObject) is not { } fighter)
            return;
        var blow = WorldObject.Get<BladeContact>()?.Blow;
        var missing = fighter.DistanceTo(opponent, ignoreHeightDistance: true, ignoreRadius: false, HorizontalPlaneType.XZ) - reach + (blow?.Closer ?? 0);
        var way = opponent.Status.IsEffectSet((int)StatusEffectID.Open) ? lunge : step;
        if (missing > 0 && missing < way + 0.9f)
            Push.Away(WorldObject, Transform.Forward * MathF.Min(missing, way), blow?.Step ?? CutStep);
    }

    /// <param name="way">Metres, as he himself looks.</param>
    public void Stride(Vector3 way)
    {
        ShowLeap(way);
        Push.Away(WorldObject, Transform.DirectionToWorld(way), seconds: 0.4f);
    }

    /// <summary>On the spot; something else carries him. Without breath the player only stumbles.</summary>
    public void ShowLeap(Vector3 way, bool isWinded = false)
    {
        var side = MathF.Abs(way.X) > MathF.Abs(way.Z) ? way.X < 0 ? "Left" : "Right" : way.Z > 0 ? "Forward" : "Back";
        WorldObject.InChildren<StateAnimator>()?.Play(isWinded ? "Stumble" : "SideStep" + side);
    }

    /// <summary>He leaps back, or is thrown there.</summary>
    public void StepBack(float metres)
    {
        if (metres > 0)
            Push.Away(WorldObject, -Transform.Forward * metres, seconds: 0.3f);
    }

    /// <summary>Backwards, if the other has come nearer than that.</summary>
    /// <param name="metres">Between their middles.</param>
    public void MakeRoom(float metres)
    {
        if (Opponent.Alive() is { } other)
            StepBack(metres - ((other.Transform.Position - Transform.Position) with { Y = 0 }).Length());
    }

    /// <summary>Metres between his middle and that of somebody whom his foot has missed: nearer, it would seem to go through her.</summary>
    private const float Missed = 1.6f;

    /// <summary>Quickly, and from as far as he has leapt back, to where the other stood then. Who has stepped aside sees him kick the air before her.</summary>
    /// <param name="apart">Metres that are left between him and that place.</param>
    public void StepUp(float apart)
    {
        if (Opponent.Alive() is not { } other)
            return;
        var status = ComponentHelper.GetCombatant(other)?.Status;
        // Who has gone there to guard stands still for it.
        var guards = status?.IsEffectSet((int)StatusEffectID.Guard) == true;
        if (guards)
            aim = other.Transform.Position;
        var (way, now) = ((aim - Transform.Position) with { Y = 0 }, (other.Transform.Position - Transform.Position) with { Y = 0 });
        var missing = MathF.Min(way.Length() - apart, 2.2f);
        way = Maths.Normalize(way);
        var isAvoided = status?.IsEffectSet((int)StatusEffectID.SideStep) == true || !guards && status?.IsEffectSet((int)StatusEffectID.Unanswered) == false;
        if (isAvoided || (now - way * missing).Length() >= Distances.Kick)
            missing = MathF.Min(missing, now.Length() - Missed);
        else
            missing = MathF.Min(missing, now.Length() - apart);
        // Who had run after him is too near for that until he gives way.
        if (missing > 0 || isAvoided)
            Push.Away(WorldObject, way * missing, seconds: 0.22f);
    }
}
