using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>One reason to look somewhere.</summary>
public class LookAtSettings : BaseData
{
    public bool enable;

    /// <summary>Seconds for which the camera looks there; 0 sets no limit.</summary>
    public float time;

    /// <summary>Percent: how likely the camera looks there.</summary>
    public float chance = 100;

    /// <summary>How the camera shows the target.</summary>
    public CameraLookAtType type = CameraLookAtType.CameraPosition;

    /// <summary>The path of a child, like "Body/Head", at which the camera looks; without it the target itself.</summary>
    public string pathToChild = "";
    public LookAtRequirement requirement = new();

    /// <summary>The camera positions of which one is drawn by lot; only for <see cref="CameraLookAtType.CameraPosition"/>.</summary>
    public CamPosRotation[] camPos = [];

    /// <summary>Where the player's camera already follows this target, it returns to the player.</summary>
    public bool cameraControlTargetReset;

    /// <summary>How the camera passes from one to the next is said here, not by the camera control's settings.</summary>
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;

    /// <summary>The drawn camera position.</summary>
    private int index = -1;

    /// <summary>Seconds; nothing ends at −1.</summary>
    private float timeLeft = -1;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("simpleLook", false))
            type = CameraLookAtType.SimpleLook;
    }

    public WorldObject? Target { get; private set; }

    internal void Forget() => (Target, timeLeft) = (null, -1);

    /// <summary>Answers whether the target is to be taken in place of the present one.</summary>
    public bool CheckTarget(Camera? camera, WorldObject? user, WorldObject? target) =>
        enable && target.Alive() != Target.Alive() && Tarv.GameSettings.CheckRandom(chance) && requirement.Check(camera, user, target);

    /// <summary>Answers whether it says itself what the player's camera does.</summary>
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

    /// <summary>True once.</summary>
    internal bool IsTimeUp()
    {
        if (timeLeft <= 0)
            return false;
        timeLeft -= Clock.Delta;
        return timeLeft <= 0;
    }

    /// <summary>There is something to look at, and a way to do it.</summary>
    internal bool IsReady => Target.IsAlive() && CheckCamPos();

    public bool CheckCamPos() => type != CameraLookAtType.CameraPosition || DefinitionList.Has(camPos, index);

    public void Rotate(Transform camera)
    {
        if (type == CameraLookAtType.CameraPosition)
            camPos[index].Rotate(camera, Target!.Transform.Position);
    }
}

/// <summary>Where a target must be to be looked at.</summary>
public class LookAtRequirement : BaseData
{
    public bool useMinDistance;
    public float minDistance = 1;
    public bool useMaxDistance;
    public float maxDistance = 10;

    /// <summary>Whether to ignore differences in height and measure only along the ground.</summary>
    public bool ignoreHeightDistance = true;
    public BattleCameraDistanceOrigin distanceOrigin;

    /// <summary>The camera looks only at who stands away from the picture's middle; the others are seen well enough.</summary>
    public bool useViewport;

    /// <summary>How far from the picture's middle he must stand, in widths of the picture; 0.5 is its edge.</summary>
    public float horizontalViewport = 0.25f;

    /// <summary>How far from the picture's middle he must stand, in heights of the picture; 0.5 is its edge. One of both is enough.</summary>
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

    /// <summary>What stands near the middle of the picture is seen well enough.</summary>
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

/// <summary>The actions that the camera doesn't look at.</summary>
public class LookAtActionBlock : BaseData
{
    public bool blockBaseAttack;
    public bool blockCounterAttack;
    public bool blockDefend;
    public bool blockEscape;
    public bool blockDeath;
    public bool blockNone;
    public bool blockChangeMember;
    public bool blockJoin;
    public bool blockGridMove;

    /// <summary>Means all abilities; otherwise those of <see cref="blockAbilityUse"/>.</summary>
    public bool blockAbilities;

    /// <summary>Means all items; otherwise those of <see cref="blockItemUse"/>.</summary>
    public bool blockItems;
    public LimitAbility? blockAbilityUse;
    public LimitItem? blockItemUse;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // The items once lay under the names of abilities.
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
