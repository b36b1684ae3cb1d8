using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>How the battle camera looks at one kind of target, for example at those who were hit.</summary>
public class LookAtSettings : BaseData
{
    public bool enable;

    /// <summary>How long the camera looks at the target, in seconds; 0 for no limit.</summary>
    public float time;

    /// <summary>The chance that the camera looks at the target, in percent.</summary>
    public float chance = 100;

    /// <summary>
    /// How the camera shows the target: by turning towards it ("SimpleLook"), by moving to one of <see cref="camPos"/> ("CameraPosition"),
    /// or by following it as it usually follows the player ("CameraControlTarget").
    /// </summary>
    public CameraLookAtType type = CameraLookAtType.CameraPosition;

    /// <summary>The path of the child object at which the camera looks, for example "Body/Head"; empty for the target itself.</summary>
    public string pathToChild = "";
    public LookAtRequirement requirement = new();

    /// <summary>The camera positions from which one is chosen at random; used only if <see cref="type"/> is "CameraPosition".</summary>
    public CamPosRotation[] camPos = [];

    /// <summary>
    /// Whether a camera that already follows the target behaves as if it had just changed to this target. The camera then repeats the
    /// transition, which can undo the player's zoom. Used only if <see cref="type"/> is "CameraControlTarget".
    /// </summary>
    public bool cameraControlTargetReset;

    /// <summary>
    /// Whether the camera changes to the target with <see cref="controlTargetTransition"/>, instead of the transition in the camera
    /// control's settings. Used only if <see cref="type"/> is "CameraControlTarget".
    /// </summary>
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;

    /// <summary>The index of the chosen entry in <see cref="camPos"/>; −1 for none.</summary>
    private int index = -1;

    /// <summary>Seconds until the camera stops looking at the target; −1 for no limit.</summary>
    private float timeLeft = -1;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("simpleLook", false))
            type = CameraLookAtType.SimpleLook;
    }

    public WorldObject? Target { get; private set; }

    internal void Forget() => (Target, timeLeft) = (null, -1);

    /// <summary>
    /// Returns whether the camera should now turn to this target. For null, returns whether it should stop looking at the previous target.
    /// The result is partly random, as set in <see cref="chance"/>.
    /// </summary>
    public bool CheckTarget(Camera? camera, WorldObject? user, WorldObject? target) =>
        enable && target.Alive() != Target.Alive() && Tarv.GameSettings.CheckRandom(chance) && requirement.Check(camera, user, target);

    /// <summary>
    /// Makes the camera look at a target; null makes it stop looking. Returns true if this also moves the camera to a new position or makes
    /// it follow the target. Otherwise the caller has to choose the object that the camera follows.
    /// </summary>
    public bool SetTarget(Camera? camera, WorldObject? target)
    {
        Target = TransformHelper.GetChildObject(pathToChild, target);
        if (!Target.IsAlive())
            return false;
        timeLeft = time > 0 ? time : -1;
        if (type == CameraLookAtType.CameraControlTarget)
        {
            var transition = ownControlTargetTransition ? controlTargetTransition : null;
            if (!Tarv.Control.SetCameraControlTarget(Target, transition) && cameraControlTargetReset)
                Tarv.Control.ResetCameraControlTarget(transition);
            return true;
        }
        if (type == CameraLookAtType.SimpleLook || camPos.Length == 0)
            return false;
        index = Chance.Int(0, camPos.Length);
        if (camera.IsAlive())
            Tarv.CameraPositions.Get(camPos[index].camPosID).Use(camera.Transform, Target.Transform);
        return true;
    }

    /// <summary>Counts down <see cref="timeLeft"/>. Returns true only in the frame in which the time runs out.</summary>
    internal bool IsTimeUp()
    {
        if (timeLeft <= 0)
            return false;
        timeLeft -= Clock.Delta;
        return timeLeft <= 0;
    }

    /// <summary>
    /// Whether the camera can look at the target now: the target exists and, if <see cref="type"/> is
    /// "CameraPosition", a camera position has been chosen.
    /// </summary>
    internal bool IsReady => Target.IsAlive() && CheckCamPos();

    public bool CheckCamPos() => type != CameraLookAtType.CameraPosition || DefinitionList.Has(camPos, index);

    public void Rotate(Transform camera)
    {
        if (type == CameraLookAtType.CameraPosition)
            camPos[index].Rotate(camera, Target!.Transform.Position);
    }
}

/// <summary>Where a target has to be for the camera to look at it.</summary>
public class LookAtRequirement : BaseData
{
    public bool useMinDistance;
    public float minDistance = 1;
    public bool useMaxDistance;
    public float maxDistance = 10;

    /// <summary>Whether distances are measured only along the ground, without differences in height.</summary>
    public bool ignoreHeightDistance = true;
    public BattleCameraDistanceOrigin distanceOrigin;

    /// <summary>Whether the camera turns only to targets that are far from the middle of the screen.</summary>
    public bool useViewport;

    /// <summary>
    /// How far a target can appear to the left or right of the screen's middle before the camera turns to it. In screen widths: 0.5 is the
    /// edge. The camera also turns if only <see cref="verticalViewport"/> is exceeded. Used only if <see cref="useViewport"/> is true.
    /// </summary>
    public float horizontalViewport = 0.25f;

    /// <summary>
    /// How far above or below the screen's middle a target can appear before the camera turns to it, as a share of the
    /// screen's height: 0.5 is the edge. The camera turns if either this limit or <see cref="horizontalViewport"/> is
    /// exceeded. Used only if <see cref="useViewport"/> is true.
    /// </summary>
    public float verticalViewport = 0.25f;

    public bool Check(Camera? camera, WorldObject? user, WorldObject? target) =>
        !target.IsAlive() || CheckDistance(user, target) && CheckViewport(camera, target);

    private bool CheckDistance(WorldObject? user, WorldObject target)
    {
        if (!useMinDistance && !useMaxDistance)
            return true;
        var origin = distanceOrigin switch
        {
            BattleCameraDistanceOrigin.User => user,
            BattleCameraDistanceOrigin.CameraControlTarget => Tarv.Control.CameraControlTarget,
            BattleCameraDistanceOrigin.Player => Tarv.Game.GetPlayer(),
            BattleCameraDistanceOrigin.Arena => Tarv.Battle.BattleArena.Alive()?.WorldObject,
            _ => null,
        };
        if (!origin.IsAlive())
            return false;
        var distance = VectorHelper.Distance(origin, target, ignoreHeightDistance);
        return (!useMinDistance || distance >= minDistance) && (!useMaxDistance || distance <= maxDistance);
    }

    /// <summary>Returns false if the target is already so near the middle of the screen that the camera needn't look at it.</summary>
    private bool CheckViewport(Camera? camera, WorldObject target)
    {
        if (!useViewport || !camera.IsAlive())
            return true;
        var place = camera.WorldToViewport(target.Transform.Position);
        if (Tarv.Control.CameraControlTarget.Alive() is { } followed && Tarv.Control.IsCameraTargetTransition())
            place -= camera.WorldToViewport(followed.Transform.Position) - new Vector3(0.5f, 0.5f, 0);
        return Math.Abs(place.X - 0.5f) > horizontalViewport || Math.Abs(place.Y - 0.5f) > verticalViewport;
    }
}

/// <summary>The actions that the battle camera ignores when it looks for a target.</summary>
public class LookAtActionBlock : BaseData
{
    public bool blockBaseAttack;
    public bool blockCounterAttack;
    public bool blockDefend;
    public bool blockEscape;
    public bool blockDeath;

    /// <summary>Whether the camera ignores combatants who do nothing in their turn.</summary>
    public bool blockNone;
    public bool blockChangeMember;
    public bool blockJoin;
    public bool blockGridMove;

    /// <summary>
    /// Whether the camera ignores every use of an ability. Otherwise, it ignores only the abilities in <see cref="blockAbilityUse"/>.
    /// </summary>
    public bool blockAbilities;

    /// <summary>
    /// Whether the camera ignores every use of an item. Otherwise, it ignores only the items in <see cref="blockItemUse"/>.
    /// </summary>
    public bool blockItems;
    public LimitAbility? blockAbilityUse;
    public LimitItem? blockItemUse;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // In older data, the settings for items are stored under the names of those for abilities.
        if (data.GetFile(nameof(blockItemUse)) is { } items)
            blockItemUse?.UpdateData(items, "abilityType", "ability");
    }

    public bool IsBlocked(BaseAction action) => action switch
    {
        _ when action.IsType(ActionType.Attack) => blockBaseAttack,
        _ when action.IsType(ActionType.CounterAttack) => blockCounterAttack,
        _ when action.IsType(ActionType.Defend) => blockDefend,
        _ when action.IsType(ActionType.Escape) => blockEscape,
        _ when action.IsType(ActionType.Death) => blockDeath,
        _ when action.IsType(ActionType.None) => blockNone,
        _ when action.IsType(ActionType.ChangeMember) => blockChangeMember,
        _ when action.IsType(ActionType.Join) => blockJoin,
        _ when action.IsType(ActionType.GridMove) => blockGridMove,
        AbilityAction { Ability: var ability } => blockAbilities || blockAbilityUse?.Contains(ability.ID, ability.TypeID) == true,
        ItemAction { Item: var item } => blockItems || blockItemUse?.Contains(item.ID, item.TypeID) == true,
        _ => false,
    };
}
