using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Who moves the camera in a battle. Stored by number.</summary>
public enum BattleCameraType
{
    /// <summary>The battle camera is off.</summary>
    None = 0,

    /// <summary>The battle camera alone.</summary>
    BlockEvents = 1,

    /// <summary>Battle events; the battle camera only sets positions and targets.</summary>
    AllowEvents = 2,
}

/// <summary>How the camera follows something. Stored by number.</summary>
public enum CameraLookAtType { SimpleLook = 0, CameraPosition = 1, CameraControlTarget = 2 }

/// <summary>From where a distance is measured. Stored by number.</summary>
public enum BattleCameraDistanceOrigin { User = 0, CameraControlTarget = 1, Player = 2, Arena = 3 }

/// <summary>Moves the camera during an arena battle: around the fight, and toward what happens.</summary>
public class BattleCamera : BaseData
{
    public BattleCameraType type;

    /// <summary>The key with which the player switches the battle camera off and on.</summary>
    public ToggleKeySetting toggleKey = new();

    /// <summary>When it is switched off, the battle camera forgets what it was looking at.</summary>
    public bool toggleClearLookTargets;

    /// <summary>The camera circles around the middle of all combatants; otherwise around the arena.</summary>
    public bool useCombatantCenter;

    /// <summary>Between its looks at somebody the camera returns to where it moved last; otherwise to where it was when the battle started.</summary>
    public bool rememberPosition;

    /// <summary>How fast the camera turns to what it looks at; higher is faster.</summary>
    public float lookAtDamping = 5;

    /// <summary>
    /// The axis about which the camera circles around the fight: (0, 1, 0) leads it around level. It needs
    /// <see cref="rotationSpeed"/>, too.
    /// </summary>
    public Vector3 rotationAxis;

    /// <summary>How fast the camera circles, in degrees a second; negative for the other way round, 0 stands still.</summary>
    public float rotationSpeed;

    /// <summary>The camera doesn't circle all around: it turns back at <see cref="minRotation"/> and <see cref="maxRotation"/>.</summary>
    public bool limitRotation;

    /// <summary>How far the camera circles one way, in degrees about each axis from where it was when the battle started.</summary>
    public Vector3 minRotation;
    public Vector3 maxRotation;

    /// <summary>The camera that the player steers follows whoever chooses an action, not the player's own figure.</summary>
    public bool cameraControlTarget;
    public bool cameraControlTargetSelectingPlayer = true;
    public bool cameraControlTargetArena = true;

    /// <summary>How the camera passes from one to the next is said here, not by the camera control's settings.</summary>
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;

    /// <summary>How the camera looks at those whom the last action has hit.</summary>
    public LookAtSettings latestDamage = new();

    /// <summary>Actions after which the camera doesn't look at those whom they have hit.</summary>
    public LookAtActionBlock latestDamageActionBlock = new();

    /// <summary>How the camera looks at who acted last.</summary>
    public LookAtSettings latestUser = new();

    /// <summary>Actions after which the camera doesn't look at their users.</summary>
    public LookAtActionBlock latestUserActionBlock = new();

    /// <summary>How the camera looks at the combatant whose battle menu is open.</summary>
    public LookAtSettings menuUser = new();

    /// <summary>How the camera looks at the target at which the player aims.</summary>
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

    /// <summary>An arena's battle is being fought.</summary>
    private bool isActive;
    private Camera? camera;
    private BattleComponent? arena;

    /// <summary>The player's key has it switched on.</summary>
    private bool isToggledOn = true;

    /// <summary>Battle events that move the camera now.</summary>
    private int animations;

    // The camera goes back to where it was when it no longer looks at anything, or at something else.
    private (Vector3 Position, Quaternion Rotation, float FieldOfView) remembered;
    private bool isLooking, mustReturn;
    private LookAtSettings? lastLook;

    /// <summary>The axis with the signs that the limits have turned round, and whether each angle is beyond its limits.</summary>
    private Vector3 axis;
    private Vector3 startAngles;
    private readonly bool[] isBeyond = new bool[3];

    public void SetToggleStartState() => isToggledOn = toggleKey.toggleStartState;

    public void StartBattle(BattleComponent battleComponent)
    {
        (arena, axis, isLooking, mustReturn) = (battleComponent, rotationAxis, false, false);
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
        (isActive, isLooking, mustReturn, animations, lastLook) = (false, false, false, 0, null);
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

    /// <summary>Whom the player's camera follows; after the battle the player again.</summary>
    private void SetControlTarget()
    {
        if (!cameraControlTarget)
            return;
        var target = !isActive ? null
            : cameraControlTargetSelectingPlayer && Tarv.Battle.SelectingCombatant?.SpawnedObject.Alive() is { } selecting ? selecting
            : cameraControlTargetArena ? Tarv.Battle.BattleArena.Alive()?.WorldObject : null;
        Tarv.Control.SetCameraControlTarget(target, ownControlTargetTransition ? controlTargetTransition : null);
    }

    #region Where to look. No target ends the look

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

    /// <summary>A battle event moves the camera from now on, or no longer.</summary>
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
        // From one who strikes to whom he hits it turns without a jump.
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

    /// <summary>Circles the fight, and turns back at the limits.</summary>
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
            // Once for each time, or it would tremble there.
            if (isBeyond[i] && !wasBeyond)
                axis[i] = -axis[i];
        }
    }
}
