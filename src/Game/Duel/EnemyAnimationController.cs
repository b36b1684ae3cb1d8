using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Animates the arms and legs of a fighter whom an AI moves. The legs match his movement. The pose of
/// the arms shows whether a cut would hit him now.
/// </summary>
public class EnemyAnimationController : Script
{
    private static readonly int speed = StateAnimator.Hash("Speed"), sideSpeed = StateAnimator.Hash("DirectionSpeed"),
        forward = StateAnimator.Hash("Forward"), turn = StateAnimator.Hash("Turn"), onTargeted = StateAnimator.Hash("OnTargeted");

    [NotStored] public Combatant? MyCombatant;
    [NotStored] public StateAnimator? MyAnimator;

    private CharacterMover? mover;
    private NavigationAgent? agent;
    private SpeedMeter? speedMeter;
    private FighterMovement? movement;

    /// <summary>Whether the fighter is dead and lies on the ground.</summary>
    private bool isFallen;

    protected override void WhenStarted()
    {
        (mover, agent) = (WorldObject.Get<CharacterMover>(), WorldObject.Get<NavigationAgent>());
        MyAnimator = WorldObject.InChildren<StateAnimator>();
        movement = WorldObject.GetOrAdd<FighterMovement>();
        WorldObject.GetOrAdd<EasedTurn>().speed = 540;
    }

    protected override void EveryFrame()
    {
        MyCombatant ??= ComponentHelper.GetCombatant(WorldObject);
        if (MyCombatant == null || !MyAnimator.IsAlive())
            return;
        var fights = MyCombatant.Battle.InBattle;
        if (agent.IsAlive())
            ShowAgent(MyAnimator, fights, agent.Velocity);
        if (mover.IsAlive() && Clock.Delta > 0)
            ShowMover(MyAnimator, MyCombatant, fights);
        ShowArms(MyAnimator, MyCombatant);
        Fall(MyAnimator);
    }

    /// <summary>
    /// Lets others walk over the fighter once he lies dead. Without this, he would still block their way like a standing man.
    /// </summary>
    private void Fall(StateAnimator animator)
    {
        var lies = animator.IsInState("Death") && animator.GetStateTime() > RestingBlade.LyingProgress;
        if (lies == isFallen)
            return;
        isFallen = lies;
        mover.Alive()?.Enabled = !isFallen;
    }

    private const int ArmsLayer = 1;

    /// <summary>
    /// Chooses the pose of the fighter's arms: raised to cover him, hanging down to show that he is open,
    /// or neither. Does nothing while the arms strike.
    /// </summary>
    private static void ShowArms(StateAnimator animator, Combatant fighter)
    {
        var shown = animator.GetState(ArmsLayer);
        if (shown is not ("Empty" or "Covered" or "Rests"))
            return;
        var status = fighter.Status;
        var isOpen = status.IsEffectSet((int)StatusEffectID.Open);
        // The fighter raises his arms as soon as the player's cut begins, because this takes time. If he is open to cuts,
        // he raises them only when he is sure to block.
        var covers = status.IsEffectSet((int)StatusEffectID.Covered) || animator.IsInState("Targeted") && !status.StopMove && SeesCut(fighter)
            && (!isOpen || fighter.GetBlockChance(Tarv.Game.ActiveGroup.Leader!) >= 100);
        var wanted = status.IsEffectSet((int)StatusEffectID.Committed) ? "Empty" : covers ? "Covered" : isOpen ? "Rests" : "Empty";
        if (shown != wanted)
            animator.Play(wanted, ArmsLayer);
    }

    /// <summary>
    /// The player's cut can hit this fighter only before <c>MaxCutProgress</c>, a share of the cut's animation from 0 to 1,
    /// and only from less than <c>CutReach</c> metres away.
    /// </summary>
    private const float MaxCutProgress = 0.25f, CutReach = 2.3f;

    /// <summary>Returns whether the player has begun a cut that could hit this fighter.</summary>
    private static bool SeesCut(Combatant fighter) =>
        Tarv.Game.ActiveGroup.Leader is { } player && player.SpawnedObject.Alive()?.Get<StateAnimator>() is { } other && other.IsInState("Attack")
        && other.GetStateTime() < MaxCutProgress && fighter.IsEnemy(player) && Vector3.Distance(fighter.SpawnedObject!.Transform.Position, other.Transform.Position) < CutReach;

    private void ShowAgent(StateAnimator animator, bool fights, Vector3 velocity)
    {
        // If a fight has ended in the middle of a step, the animator still has the speed of this step. So the speed is reset here.
        if (!fights && velocity.Length() < 0.1f)
            animator.SetFloat(speed, 0);
        Show(animator, fights, velocity);
    }

    private void ShowMover(StateAnimator animator, Combatant fighter, bool fights)
    {
        var velocity = (speedMeter ??= new(Transform)).Measure();
        var isHeld = fighter.MoveAI.Alive()?.blocked == true
            || fights && (fighter.Status.IsEffectSet((int)StatusEffectID.Staggered) || fighter.Status.IsEffectSet((int)StatusEffectID.Fallen));
        if (isHeld && fights && !animator.IsInitialised)
            animator.Rebind();
        if (!isHeld)
        {
            Show(animator, fights, velocity);
            return;
        }
        // The fighter can't follow his AI now. If he moves, he is pushed, or he walks out of a companion's way, and only the walk is shown.
        // His speeds for fights are written even if he isn't fighting, since a fight may have just ended.
        Write(animator, speed, sideSpeed, movement.Alive()?.Walked ?? Vector3.Zero);
        if (!fights)
            Write(animator, forward, turn, Vector3.Zero);
    }

    private void Show(StateAnimator animator, bool fights, Vector3 velocity)
    {
        animator.SetBool(onTargeted, fights);
        if (fights)
            Write(animator, speed, sideSpeed, velocity);
        else
            Write(animator, forward, turn, velocity);
    }

    private void Write(StateAnimator animator, int ahead, int aside, Vector3 velocity)
    {
        animator.SetFloat(ahead, Vector3.Dot(velocity, Transform.Forward));
        animator.SetFloat(aside, Vector3.Dot(velocity, Transform.Right));
    }

    /// <summary>Does nothing, because the struck fighter's own clip already shows the hit. Kept because older clips may call it.</summary>
    public void DamageMotionHandling() { }
}
