using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the player in a duel: reads the walking keys for <see cref="FighterMovement"/>, animates his walk, and makes him leap when
/// the player flicks.
/// </summary>
public class CNCameraRelativeSetup : Script
{
    /// <summary>Walking speed of the player, in metres per second.</summary>
    public float MovementSpeed = 2;

    /// <summary>Decides how far a flick makes the player leap. With 0.01, a flick of 100 pixels moves him 0.6 metres.</summary>
    public float StepFactor = 0.01f;

    /// <summary>The dust of a leap. Each leap emits one particle where it begins.</summary>
    public ParticleSystem? stepParticle;

    /// <summary>
    /// How far a sword lock pushes the player in each frame, in metres; the opponent is pushed twice as
    /// far. Zero in all duels, so nobody is pushed.
    /// </summary>
    public Vector3 MovementLast;

    private static readonly int speed = StateAnimator.Hash("Speed"), sideSpeed = StateAnimator.Hash("DirectionSpeed"), onTargeted = StateAnimator.Hash("OnTargeted");

    /// <summary>
    /// The length of a leap in metres is this factor times <see cref="StepFactor"/> times the length of the flick in pixels.
    /// </summary>
    private const float LeapScale = 0.59f;

    /// <summary>How long a leap takes, in seconds.</summary>
    private const float LeapTime = 0.2f;

    /// <summary>Length of the flick that causes the longest leap, in pixels. A longer flick has the same effect.</summary>
    private const float MaxFlickLength = 150;

    /// <summary>Factor that shortens the leap of a player who is out of breath.</summary>
    private const float WindedLeapScale = 0.4f;

    /// <summary>
    /// A flick up or down the screen counts as a leap aside only if it leads past the opponent. This is the maximum cosine of the
    /// angle between the leap and the line through both fighters.
    /// </summary>
    private const float MaxLeapCosine = 0.5f;

    /// <summary>The animation layer in which the player's legs walk while his arms still finish a cut.</summary>
    private const int LegsLayer = 6;

    /// <summary>
    /// The player's legs can walk again during a cut under two conditions. The share <c>MinCutProgress</c> of the cut must be over, and he
    /// must move faster than the share <c>MinWalkShare</c> of his full speed.
    /// </summary>
    private const float MinCutProgress = 0.25f, MinWalkShare = 0.3f;

    /// <summary>How long the legs take to change from the lunge of a cut to walking, or back, in seconds.</summary>
    private const float LegsFadeTime = 0.16f;

    /// <summary>Height of the joint between foot and toes when a foot stands on the ground, in metres.</summary>
    private const float ToeHeight = 0.02f;

    private readonly Steering steering = new();
    private StateAnimator? animator;
    private FighterMovement? movement;

    protected override void WhenStarted()
    {
        animator = WorldObject.Get<StateAnimator>();
        // The model is a child object with its own animator, but only this object's animator may move the skeleton.
        if (animator.IsAlive() && WorldObject.AllInChildren<StateAnimator>().Find(other => other != animator) is { } model)
        {
            animator.Skeleton = model.Skeleton;
            Destroy(model);
        }
    }

    protected override void WhenEnabled()
    {
        movement = WorldObject.GetOrAdd<FighterMovement>();
        Gestures.DragEnd += OnDragEnd;
    }

    protected override void WhenDisabled()
    {
        Gestures.DragEnd -= OnDragEnd;
        animator.Alive()?.SetLayerWeight(LegsLayer, 0);
    }

    /// <summary>Ends the fighting stance. After a fight in the town, the player walks on without this component.</summary>
    protected override void WhenDestroyed()
    {
        if (!animator.IsAlive())
            return;
        animator.SetBool(onTargeted, false);
        animator.MovesObject = false;
    }

    protected override void EveryFrame()
    {
        if (!Tarv.Initialized || !animator.IsAlive() || !movement.IsAlive())
            return;
        animator.SetBool(onTargeted, true);
        animator.SetFloat(speed, Vector3.Dot(movement.Walked, Transform.Forward) * MovementSpeed / 1.5f);
        animator.SetFloat(sideSpeed, Vector3.Dot(movement.Walked, Transform.Right) * MovementSpeed / 1.5f);
        animator.MovesObject = true;
        // After a cut, the layer Legs moves the player's legs until he stops. Switching it off while he walks would make his feet jump.
        var mayWalk = animator.GetState() switch { "Attack" => animator.GetStateTime() > MinCutProgress, "Targeted" => animator.GetLayerWeight(LegsLayer) > 0, _ => false };
        animator.SetLayerWeight(LegsLayer, mayWalk && movement.Walked.Length() > MinWalkShare * MovementSpeed ? 1 : 0, LegsFadeTime);
    }

    /// <summary>
    /// Returns how the walking keys lead the player, in metres per second. Zero while a cut can hit, since this component is disabled then.
    /// Call it once per frame.
    /// </summary>
    public Vector3 Lead()
    {
        if (!Enabled)
            return Vector3.Zero;
        var onScreen = steering.Read(new(Input.Axis("Horizontal"), Input.Axis("Vertical")), Input.RawAxis("Horizontal"), IsStruckAt, Clock.Delta);
        return Tarv.Control.Blocked || IsBusy ? Vector3.Zero : steering.Lead(OnGround(onScreen), ToOpponent, Clock.Delta) * (Haste * MovementSpeed);
    }

    /// <summary>Lifts the hips when a foot has sunk into the ground. This happens because the hips are low during a cut.</summary>
    protected override void LateInFrame()
    {
        // While time stands still, no animation resets the hips. If they were lifted then, they would rise further every frame.
        if (Clock.Delta <= 0 || !animator.IsAlive() || animator.GetState() is not ("Attack" or "Targeted") || animator.Skeleton.BoneEnding("Hips") is not { } hips
            || animator.Skeleton.BoneEnding("LeftToeBase") is not { } left || animator.Skeleton.BoneEnding("RightToeBase") is not { } right)
            return;
        var sunk = Transform.Position.Y + ToeHeight - MathF.Min(left.Position.Y, right.Position.Y);
        if (sunk > 0)
            hips.Position += Vector3.UnitY * sunk;
    }

    /// <summary>
    /// Whether the player steers to the left or right. He may steer ahead or back at the same time.
    /// True even during a cut, when he can't walk.
    /// </summary>
    public bool IsLedAside => steering.IsLedAside;

    /// <summary>Whether the player steers ahead or back, and not to the left or right.</summary>
    public bool IsLedStraight => steering.IsLedStraight;

    /// <summary>Whether an opponent's blow is on its way to the player.</summary>
    public bool IsStruckAt => WorldObject.Get<Watchfulness>()?.Striker.IsAlive() == true;

    /// <summary>
    /// The horizontal vector from the player to his opponent, in metres; null if he has none. With
    /// two opponents, the one who strikes counts.
    /// </summary>
    private Vector3? ToOpponent => Opponent is { } opponent ? (opponent.Transform.Position - Transform.Position) with { Y = 0 } : null;

    [Living] private WorldObject? Opponent => WorldObject.Get<Watchfulness>()?.Striker.Alive() ?? WorldObject.Get<LookUpEnemysCS>()?.enemyCombatant?.SpawnedObject.Alive();

    /// <summary>Factor by which the player's state and equipment change his walking speed.</summary>
    private float Haste => ComponentHelper.GetCombatant(WorldObject) is { } fighter && fighter.Setting.moveSettings.runSpeed.GetValue(fighter, fighter) is > 0 and var own
        ? fighter.GetMoveSpeed(MoveSpeedType.Run) / own : 1;

    private bool IsBusy => ComponentHelper.GetCombatant(WorldObject) is { } fighter && (fighter.Dead || fighter.Status.StopMovement || HasWon);

    /// <summary>
    /// Whether no opponent is left. The player then stands still even if a walking key is held, so that he stays on the screen.
    /// </summary>
    private bool HasWon => WorldObject.Get<LookUpEnemysCS>() is { enemyCombatant: null };

    /// <summary>Converts a direction on the screen to one on the ground, as the camera sees it: up leads away from the camera.</summary>
    private static Vector3 OnGround(Vector2 onScreen)
    {
        if (Camera.Main is not { } camera)
            return Vector3.Zero;
        var (right, forward) = (camera.Transform.Right with { Y = 0 }, camera.Transform.Forward with { Y = 0 });
        return Maths.Normalize(right) * onScreen.X + Maths.Normalize(forward) * onScreen.Y;
    }

    private void OnDragEnd(Drag drag)
    {
        if (drag.IsFlick && World.Current.Find<SwipeAttack>()?.HasTaken(drag.Finger) != true && !Tarv.Control.Blocked)
            SideStep(drag.Delta);
    }

    private void SideStep(Vector2 delta)
    {
        stepParticle.Alive()?.Emit(1);
        var fighter = ComponentHelper.GetCombatant(WorldObject);
        var watch = WorldObject.Get<Watchfulness>();
        var isWinded = fighter?.Status.IsEffectSet((int)StatusEffectID.Winded) == true && watch?.MustLeap != true;
        var way = OnGround(delta * MathF.Min(1, MaxFlickLength / delta.Length())) * (StepFactor * LeapScale * (isWinded ? WindedLeapScale : 1));
        var towards = Maths.Normalize(ToOpponent ?? Vector3.Zero);
        // Some players flick to the left or right of the screen, others across the line between the
        // two fighters. Both count as a leap aside.
        var isAside = MathF.Abs(delta.Y) <= MathF.Abs(delta.X) || MathF.Abs(Vector3.Dot(Maths.Normalize(way), towards)) < MaxLeapCosine;
        // A flick is never exactly sideways. So a leap aside is turned until it leads exactly past the opponent,
        // at a right angle to the line between the fighters.
        if (isAside && towards != Vector3.Zero)
            way = Steering.Across(way, towards);
        // During a cut only the sound is played, because the leap's animation would break the cut off.
        if (animator.IsAlive() && animator.IsInState("Targeted") && WorldObject.Get<FightingSteps>() is { } steps)
            steps.ShowLeap(Transform.DirectionToLocal(way), isWinded);
        else
            WorldObject.Get<TarvtoPrefabmessageHanler>()?.AttackSoundOn(isWinded ? "Cloth" : "SideStep");
        FighterMovement.Push(WorldObject, way, LeapTime, startsSlowly: true);
        if (fighter == null)
            return;
        // A leap counts as a reaction to a blow only if it leads sideways, out of the blow's line. The player
        // also must not be out of breath or already leaping.
        if (isWinded || fighter.Status.IsEffectSet((int)StatusEffectID.SideStep) || !isAside)
            watch?.LeapsForNothing(isAside);
        // A player who leaps while out of breath needs even longer to recover.
        if (isWinded)
            fighter.Status.AddEffect((int)StatusEffectID.Winded, fighter);
        else if (!fighter.Status.IsEffectSet((int)StatusEffectID.SideStep))
            fighter.Status.AddEffect((int)StatusEffectID.SideStep, fighter);
    }

    /// <summary>Moves the player at once, as far as his path is free. The game itself doesn't call this.</summary>
    public void MoveCharacter(Vector3 tweenPos) => WorldObject.Get<CharacterMover>()?.Move(tweenPos);
}
