using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What moves the camera in a battle. Stored data contains this enum's numeric values, so they must not change.</summary>
public enum BattleCameraType
{
    /// <summary>The battle camera is off.</summary>
    None = 0,

    /// <summary>The battle camera moves the camera, and battle events can't.</summary>
    BlockEvents = 1,

    /// <summary>
    /// Battle events can move the camera. The battle camera only jumps to a new position, or follows
    /// another target, for example when somebody is hit.
    /// </summary>
    AllowEvents = 2,
}

/// <summary>
/// How the battle camera shows its target: it turns towards the target, moves to a defined camera position, or follows the target as it
/// usually follows the player. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum CameraLookAtType { SimpleLook = 0, CameraPosition = 1, CameraControlTarget = 2 }

/// <summary>
/// The point from which the distance to a camera target is measured. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum BattleCameraDistanceOrigin { User = 0, CameraControlTarget = 1, Player = 2, Arena = 3 }

/// <summary>Moves the camera during an arena battle: it circles the fight, and turns to combatants who act or are hit.</summary>
public class BattleCamera : BaseData
{
    public BattleCameraType type;

    /// <summary>The key with which the player switches the battle camera off and on.</summary>
    public ToggleKeySetting toggleKey = new();

    /// <summary>Whether switching off the battle camera makes it forget whom to look at.</summary>
    public bool toggleClearLookTargets;

    /// <summary>Whether the camera circles around the middle of all living combatants. Otherwise it circles around the arena.</summary>
    public bool useCombatantCenter;

    /// <summary>
    /// Whether the camera returns to its last position after looking at somebody, instead of its position at the start of the battle.
    /// </summary>
    public bool rememberPosition;

    /// <summary>How fast the camera turns towards its target; higher values are faster.</summary>
    public float lookAtDamping = 5;

    /// <summary>
    /// The axis around which the camera circles the fight. With (0, 1, 0), the camera stays at the same height.
    /// Has no effect if <see cref="rotationSpeed"/> is 0.
    /// </summary>
    public Vector3 rotationAxis;

    /// <summary>
    /// How fast the camera circles the fight, in degrees per second; negative for the opposite direction, 0 to stand still.
    /// </summary>
    public float rotationSpeed;

    /// <summary>
    /// Whether the camera turns back at <see cref="minRotation"/> and <see cref="maxRotation"/> instead of circling all the way around.
    /// </summary>
    public bool limitRotation;

    /// <summary>
    /// The lower limit for the camera's angle about each axis, in degrees from its rotation at the start of the battle; usually
    /// negative. Used only if <see cref="limitRotation"/> is true.
    /// </summary>
    public Vector3 minRotation;

    /// <summary>
    /// The upper limit for the camera's angle about each axis, in degrees from its rotation at the start of the
    /// battle. Used only if <see cref="limitRotation"/> is true.
    /// </summary>
    public Vector3 maxRotation;

    /// <summary>
    /// Whether the player's camera can follow a combatant or the arena during a battle, instead of the player.
    /// </summary>
    public bool cameraControlTarget;

    /// <summary>
    /// Whether the player's camera follows the combatant who is choosing an action; used only if <see cref="cameraControlTarget"/> is true.
    /// </summary>
    public bool cameraControlTargetSelectingPlayer = true;

    /// <summary>
    /// Whether the player's camera follows the arena while it follows no combatant; used only if <see cref="cameraControlTarget"/> is true.
    /// </summary>
    public bool cameraControlTargetArena = true;

    /// <summary>Whether the change to another target has its own transition, instead of the one in the camera control's settings.</summary>
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;

    /// <summary>How the camera looks at those who were hit by the last action.</summary>
    public LookAtSettings latestDamage = new();

    /// <summary>Actions after which the camera doesn't look at those who were hit.</summary>
    public LookAtActionBlock latestDamageActionBlock = new();

    /// <summary>How the camera looks at the combatant who acted last.</summary>
    public LookAtSettings latestUser = new();

    /// <summary>Actions whose users the camera doesn't look at.</summary>
    public LookAtActionBlock latestUserActionBlock = new();

    /// <summary>How the camera looks at the combatant whose battle menu is open.</summary>
    public LookAtSettings menuUser = new();

    /// <summary>How the camera looks at the target that the player is selecting.</summary>
    public LookAtSettings selection = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("blockEventCams", false))
            type = BattleCameraType.BlockEvents;
    }

    public bool IsNone => type == BattleCameraType.None;

    public bool IsBlockEvents => type == BattleCameraType.BlockEvents;

    public bool IsAllowEvents => type == BattleCameraType.AllowEvents;

    /// <summary>Whether an arena battle is being fought.</summary>
    private bool isActive;
    private Camera? camera;
    private BattleComponent? arena;

    /// <summary>Whether the battle camera is switched on. The player can change this with <see cref="toggleKey"/>.</summary>
    private bool isToggledOn = true;

    /// <summary>How many battle events are moving the camera at the moment.</summary>
    private int animations;

    // The place to which the camera returns after it has looked at a target: its last place if rememberPosition is
    // true, otherwise its place at the start of the battle.
    private (Vector3 Position, Quaternion Rotation, float FieldOfView) remembered;
    private bool isLooking, mustReturn;
    private LookAtSettings? lastLook;

    /// <summary>The axis around which the camera circles now. Its X, Y or Z changes sign when the camera reaches a limit and turns back.</summary>
    private Vector3 axis;
    private Vector3 startAngles;

    /// <summary>Whether the camera's angle has reached one of its limits, for each axis.</summary>
    private readonly bool[] isBeyond = new bool[3];

    public void SetToggleStartState() => isToggledOn = toggleKey.toggleStartState;

    public void StartBattle(BattleComponent battleComponent)
    {
        arena = battleComponent;
        axis = rotationAxis;
        isLooking = false;
        mustReturn = false;
        camera = Camera.Main;
        if (camera.IsAlive())
            Remember(camera);
        startAngles = camera.Alive()?.Transform.EulerAngles ?? Vector3.Zero;
        Array.Clear(isBeyond);
        (animations, lastLook, isActive) = (0, null, true);
        ForgetTargets();
        SetControlTarget();
    }

    public void EndBattle()
    {
        isActive = false;
        isLooking = false;
        mustReturn = false;
        animations = 0;
        lastLook = null;
        ForgetTargets();
        SetControlTarget();
        (camera, arena) = (null, null);
    }

    private void Remember(Camera view) => remembered = (view.Transform.Position, view.Transform.Rotation, view.FieldOfView);

    private void ForgetTargets()
    {
        latestDamage.Forget();
        latestUser.Forget();
        menuUser.Forget();
        selection.Forget();
    }

    /// <summary>
    /// Makes the player's camera follow the combatant who is choosing an action, or the arena, depending on the
    /// settings. After a battle, it follows the player again.
    /// </summary>
    private void SetControlTarget()
    {
        if (!cameraControlTarget)
            return;
        var target = !isActive ? null
            : cameraControlTargetSelectingPlayer && Tarv.Battle.SelectingCombatant?.SpawnedObject.Alive() is { } selecting ? selecting
            : cameraControlTargetArena ? Tarv.Battle.BattleArena.Alive()?.WorldObject : null;
        Tarv.Control.SetCameraControlTarget(target, ownControlTargetTransition ? controlTargetTransition : null);
    }

    #region Targets to look at; null to stop looking

    public void SetLatestDamage(WorldObject? user, WorldObject? target) => Look(latestDamage, user, target);

    public void SetLatestUser(WorldObject? user, WorldObject? target) => Look(latestUser, user, target);

    public void SetMenuUser(WorldObject? user, WorldObject? target) => Look(menuUser, user, target);

    public void SetSelection(WorldObject? user, WorldObject? target) => Look(selection, user, target);

    private void Look(LookAtSettings look, WorldObject? user, WorldObject? target)
    {
        if (!isActive || !isToggledOn || !look.CheckTarget(camera, user, target))
            return;
        ForgetTargets();
        if (!look.SetTarget(camera, target))
            SetControlTarget();
    }

    #endregion

    /// <summary>
    /// Keeps the battle camera still while a battle event is allowed to move the camera. Called with true when such an event begins, and with
    /// false when it has ended.
    /// </summary>
    public void BlockedByAnimation(bool block)
    {
        animations = Math.Max(0, animations + (block ? 1 : -1));
        mustReturn = true;
    }

    public void Tick()
    {
        if (!isActive || !IsSwitchedOn())
            return;
        EndInTime(latestDamage);
        EndInTime(latestUser);
        EndInTime(menuUser);
        EndInTime(selection);
        if (IsBlockEvents && animations == 0 && Tarv.Control.CameraBlocked && camera.IsAlive())
            Move(camera);
    }

    private bool IsSwitchedOn()
    {
        var wasOn = isToggledOn;
        isToggledOn = toggleKey.GetToggleState(wasOn);
        if (wasOn && !isToggledOn && toggleClearLookTargets)
        {
            ForgetTargets();
            SetControlTarget();
        }
        return isToggledOn;
    }

    private void EndInTime(LookAtSettings look)
    {
        if (look.IsTimeUp())
            Look(look, null, null);
    }

    private void Move(Camera view)
    {
        var look = selection.IsReady ? selection : menuUser.IsReady ? menuUser : latestDamage.IsReady ? latestDamage : latestUser.IsReady ? latestUser : null;
        var place = view.Transform;
        if (look is { type: not CameraLookAtType.SimpleLook })
        {
            look.Rotate(place);
            (isLooking, lastLook) = (true, null);
            return;
        }
        if (look != null)
        {
            place.Rotation = Maths.Slerp(place.Rotation, VectorHelper.LookAt(place.Position, look.Target!.Transform.Position), lookAtDamping * Clock.Delta);
            isLooking = true;
        }
        // The camera returns to its old place before it looks at something else. But it turns directly
        // from an attacker to the combatant who was hit.
        if (mustReturn || isLooking && (look == null || KindOf(look) != KindOf(lastLook)))
        {
            place.SetPlace(remembered.Position, remembered.Rotation);
            view.FieldOfView = remembered.FieldOfView;
            isLooking = mustReturn = false;
        }
        if (rotationSpeed != 0)
            TurnRound(place);
        if (rememberPosition)
            Remember(view);
        lastLook = look;
    }

    private LookAtSettings? KindOf(LookAtSettings? look) => look == latestUser ? latestDamage : look;

    /// <summary>
    /// Moves the camera in a circle round the fight. If <see cref="limitRotation"/> is true, it
    /// changes its direction when it reaches a limit.
    /// </summary>
    private void TurnRound(Transform place)
    {
        var center = useCombatantCenter ? Tarv.Battle.GetCombatantCenter().Transform.Position : arena.Alive()?.Transform.Position ?? Vector3.Zero;
        place.CircleAround(center, axis, rotationSpeed * Clock.Delta);
        if (!limitRotation)
            return;
        for (var i = 0; i < 3; i++)
        {
            var angle = Maths.DeltaAngle(startAngles[i], place.EulerAngles[i]);
            var wasBeyond = isBeyond[i];
            isBeyond[i] = angle <= minRotation[i] || angle >= maxRotation[i];
            // Changes the direction only at the moment when the camera crosses the limit. Changing it again
            // in every frame would make the camera tremble.
            if (isBeyond[i] && !wasBeyond)
                axis[i] = -axis[i];
        }
    }
}
