using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Lets the player walk, turn, jump and sprint with input keys. The settings are explained in <see cref="PlayerControlSettings"/>.
/// </summary>
[MenuPath("Tarv Framework/Controls/Player: Button Controller")]
public class ButtonPlayerController : BasePlayerControl
{
    public bool moveDead = true;
    public bool useCharacterSpeed;
    public float runSpeed = 8;

    /// <summary>How fast the player falls, in units per second; negative for downwards. The speed stays the same during a fall.</summary>
    public float gravity = Physics.Gravity.Y;
    public float speedSmoothing = 10;
    public float rotateSpeed = 500;
    public bool firstPerson;
    public bool useCamDirection = true;
    public float camDirectionOffset;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxis;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxis;
    public bool useJump;
    [TarvEditorInfo(TarvDataType.InputKey)] public int jumpKey;
    public float jumpDuration = 0.5f;
    public float jumpDelay;
    public float jumpSpeed = -Physics.Gravity.Y;
    public EaseType jumpInterpolation = EaseType.EaseOutQuad;
    public float inAirModifier = 0.5f;
    public float jumpMaxGroundAngle = 45;
    public bool useSprint;
    [TarvEditorInfo(TarvDataType.InputKey)] public int sprintKey;
    public float sprintFactor = 2;
    public bool useEnergy;
    public FloatValue maxEnergy = new(10);
    public FloatValue energyConsume = new(1);
    public FloatValue energyRegeneration = new(1);

    private Combatant? combatant;
    private CharacterMover? mover;
    private Function? jumpEase;

    /// <summary>
    /// The direction in which the player walks; not used in first-person view. When the player runs, this direction turns
    /// only gradually towards <see cref="targetDirection"/>.
    /// </summary>
    private Vector3 moveDirection;

    /// <summary>
    /// The direction in which the player wants to walk. Its length is the wanted speed: 0.5 is half the
    /// full speed, and 1 or more is the full speed.
    /// </summary>
    private Vector3 targetDirection;

    private float moveSpeed, lastMoveSpeed, verticalSpeed;
    private bool isJumping;
    private float jumpTime, jumpTimeout;

    protected override void WhenStarted()
    {
        moveDirection = Ahead;
        combatant = ComponentHelper.GetCombatant(WorldObject);
        if (combatant != null && useEnergy)
            combatant.SprintEnergy = combatant.SprintEnergyMax = maxEnergy.GetValue(combatant, combatant);
        jumpEase = Interpolate.Ease(jumpInterpolation);
    }

    protected override void EveryFrame()
    {
        var delta = Tarv.Game.DeltaMovementTime;
        if (!mover.IsAlive())
            mover = WorldObject.Get<CharacterMover>();
        if (!mover.IsAlive())
            return;
        if (jumpTimeout <= 0)
            (jumpTime, isJumping) = jumpTime < jumpDuration ? (jumpTime + delta, isJumping) : (jumpDuration, false);
        Steer(mover, delta);
        Fall(delta);
        var move = lastMoveSpeed == 0 && moveSpeed == 0 ? Vector3.Zero : (firstPerson ? targetDirection : moveDirection) * moveSpeed;
        Ground.Move(mover, (move + new Vector3(0, verticalSpeed, 0)) * delta);
        lastMoveSpeed = moveSpeed;
        if (useCamDirection && !firstPerson)
            Transform.Rotation = IsFromAbove ? GetFlatRotation() : Maths.LookRotation(moveDirection, Vector3.UnitY);
    }

    /// <summary>
    /// Whether the game is flat and seen from above, so that nothing falls. A 2D game in which the player can jump is seen from the side.
    /// </summary>
    private bool IsFromAbove => !useJump && Ground.NothingFalls;

    private Vector3 Ahead => IsFromAbove ? Transform.Up : Transform.Forward;

    private bool IsGrounded(CharacterMover mover) => IsFromAbove || mover.IsGrounded;

    /// <summary>Returns the rotation that points the player's picture in the walking direction, in a 2D game seen from above.</summary>
    private Quaternion GetFlatRotation()
    {
        var facing = VectorHelper.Facing(Vector3.Zero, moveDirection);
        return Transform.Forward.Z < 0 ? facing * Maths.AngleAxis(180, Vector3.UnitY) : facing;
    }

    private void Steer(CharacterMover mover, float delta)
    {
        var (stick, factor) = (Vector2.Zero, 1f);
        if (combatant == null || (moveDead || !combatant.Dead) && !combatant.Status.StopMovement)
        {
            stick = new(Tarv.InputKeys.Get(horizontalAxis).GetAxis(), Tarv.InputKeys.Get(verticalAxis).GetAxis());
            if (useCharacterSpeed && combatant != null)
                runSpeed = combatant.GetMoveSpeed(MoveSpeedType.Run);
            if (!isJumping && useJump && IsGrounded(mover) && Tarv.InputKeys.Get(jumpKey).GetButton())
                Jump();
            factor = Sprint(mover, delta);
        }
        Aim(stick, delta);
        if (!IsGrounded(mover))
            targetDirection *= inAirModifier;
        Turn(delta);
        var length = Math.Min(targetDirection.Length(), 1);
        // A stick at rest is seldom exactly in the middle, so without a minimum the player would never stand still.
        moveSpeed = Maths.Lerp(moveSpeed, length < 0.2f ? 0 : factor * runSpeed * length, delta * speedSmoothing);
    }

    /// <summary>
    /// Returns the factor for the player's speed: <see cref="sprintFactor"/> during a sprint,
    /// otherwise 1. Also updates the energy for sprinting.
    /// </summary>
    private float Sprint(CharacterMover mover, float delta)
    {
        if (combatant == null)
            return 1;
        var isWanted = useSprint && IsGrounded(mover) && Tarv.InputKeys.Get(sprintKey).GetButton();
        return HasEnergy(combatant, isWanted, delta) && isWanted ? sprintFactor : 1;
    }

    /// <summary>
    /// Sets <see cref="targetDirection"/> from the input. If <see cref="firstPerson"/> and <see cref="useCamDirection"/>
    /// are both false, left and right turn the player instead.
    /// </summary>
    private void Aim(Vector2 stick, float delta)
    {
        if (useCamDirection || firstPerson)
        {
            var view = useCamDirection && !firstPerson && Camera.Main is { } camera ? camera.Transform : Transform;
            targetDirection = InputHelper.GetDirectionJoystick(stick.X, stick.Y, view, IsFromAbove ? HorizontalPlaneType.XY : HorizontalPlaneType.XZ, camDirectionOffset);
        }
        else
        {
            var turn = stick.X * rotateSpeed * delta;
            Transform.Rotation = IsFromAbove ? Maths.AngleAxis(-turn, Vector3.UnitZ) * Transform.Rotation
                : Transform.Rotation * Maths.AngleAxis(turn, Vector3.UnitY);
            targetDirection = Ahead * stick.Y;
        }
    }

    private void Turn(float delta)
    {
        if (targetDirection == Vector3.Zero)
            moveDirection = Ahead;
        // A slow player turns on the spot; a running one takes a curve.
        else if (moveSpeed < runSpeed * 0.45f)
            moveDirection = Maths.Normalize(targetDirection);
        else if (!firstPerson)
            moveDirection = Maths.Normalize(TurnTowards(moveDirection, targetDirection, rotateSpeed * delta));
    }

    /// <summary>
    /// Returns the direction <paramref name="from"/>, turned towards <paramref name="to"/> by at most this angle. If the two directions are
    /// opposite, the turn is about the vertical axis, or about the z axis in 2D games that are seen from above.
    /// </summary>
    private Vector3 TurnTowards(Vector3 from, Vector3 to, float degrees) => IsFromAbove
        ? Upright(Maths.RotateTowards(Upright(from), Upright(to), degrees, 1000)) : Maths.RotateTowards(from, to, degrees, 1000);

    private static Vector3 Upright(Vector3 way) => new(way.X, way.Z, way.Y);

    /// <summary>Begins a jump if the ground is flat enough.</summary>
    private void Jump()
    {
        // The ray starts a little above the ground, since a ray that starts on a surface doesn't hit it.
        if (!RaycastHelper.Raycast(Transform.Position + new Vector3(0, 0.1f, 0), -Vector3.UnitY, out var ground)
            || Maths.Angle(ground.normal, Vector3.UnitY) >= jumpMaxGroundAngle)
            return;
        combatant?.Animations.Play(Tarv.AnimationTypes.jumpID);
        (isJumping, jumpTime, jumpTimeout) = (true, 0, jumpDelay);
    }

    private void Fall(float delta)
    {
        verticalSpeed = isJumping && jumpTimeout <= 0 && jumpEase != null
            ? Interpolate.Ease(jumpEase, jumpSpeed, 0.1f - jumpSpeed, jumpTime, jumpDuration) : IsFromAbove ? 0 : gravity;
        if (jumpTimeout > 0)
            jumpTimeout -= delta;
    }

    /// <summary>
    /// Restores some energy, then subtracts what this frame's sprint costs. If there isn't enough energy for
    /// the sprint, subtracts nothing and returns false.
    /// </summary>
    private bool HasEnergy(Combatant combatant, bool use, float delta)
    {
        if (!useSprint || !useEnergy)
            return true;
        combatant.SprintEnergyMax = maxEnergy.GetValue(combatant, combatant);
        var energy = combatant.SprintEnergy + delta * energyRegeneration.GetValue(combatant, combatant);
        var cost = use ? delta * energyConsume.GetValue(combatant, combatant) : 0;
        var enough = cost <= energy;
        combatant.SprintEnergy = Math.Clamp(enough ? energy - cost : energy, 0, Math.Max(0, combatant.SprintEnergyMax));
        return enough;
    }

    /// <summary>Called when the controls are blocked, for example by a talk. Only after a pause, the player goes on at the same speed.</summary>
    protected override void WhenDisabled()
    {
        if (!Tarv.Game.Paused)
            moveSpeed = 0;
    }
}
