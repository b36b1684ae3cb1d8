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
    public ToggleKeySetting toggleKey = new();

    /// <summary>Switching off forgets what was looked at.</summary>
    public bool toggleClearLookTargets;

    /// <summary>The camera turns around all combatants; else around the arena.</summary>
    public bool useCombatantCenter;

    /// <summary>The camera returns to where it moved last; else to where it was when the battle started.</summary>
    public bool rememberPosition;

    /// <summary>How fast it turns; higher is faster.</summary>
    public float lookAtDamping = 5;
    public Vector3 rotationAxis;

    /// <summary>Degrees per second; negative for the other way.</summary>
    public float rotationSpeed;
    public bool limitRotation;

    /// <summary>Degrees for each axis, from the camera's angles when the battle started.</summary>
    public Vector3 minRotation;
    public Vector3 maxRotation;

    // Whom the player's camera follows.
    public bool cameraControlTarget;
    public bool cameraControlTargetSelectingPlayer = true;
    public bool cameraControlTargetArena = true;

    /// <summary>Overrules the default transition.</summary>
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;
    public LookAtSettings latestDamage = new();
    public LookAtActionBlock latestDamageActionBlock = new();
    public LookAtSettings latestUser = new();
    public LookAtActionBlock latestUserActionBlock = new();
    public LookAtSettings menuUser = new();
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

    /// <summary>It neither moves the camera nor says whom the player's camera follows.</summary>
    private bool IsUnused => IsNone && !cameraControlTarget;

    public void StartBattle(BattleComponent battleComponent)
    {
        if (!IsUnused)
            throw new NotImplementedException();
    }

    public void EndBattle()
    {
        if (!IsUnused)
            throw new NotImplementedException();
    }

    public void Tick()
    {
        if (!IsUnused)
            throw new NotImplementedException();
    }

    public void SetLatestDamage(WorldObject? user, WorldObject? target) => throw new NotImplementedException();

    public void SetLatestUser(WorldObject? user, WorldObject? target) => throw new NotImplementedException();

    public void SetMenuUser(WorldObject? user, WorldObject? target) => throw new NotImplementedException();

    public void SetSelection(WorldObject? user, WorldObject? target) => throw new NotImplementedException();

    public void BlockedByAnimation(bool block)
    {
        if (!IsUnused)
            throw new NotImplementedException();
    }

    /// <summary>The player's key has it switched on.</summary>
    internal bool IsToggledOn { get; private set; } = true;

    public void SetToggleStartState() => IsToggledOn = toggleKey.toggleStartState;
}

/// <summary>One reason to look somewhere.</summary>
public class LookAtSettings : BaseData
{
    public bool enable;

    /// <summary>Seconds until it ends by itself; 0 for never.</summary>
    public float time;

    /// <summary>Percent.</summary>
    public float chance = 100;
    public CameraLookAtType type = CameraLookAtType.CameraPosition;

    /// <summary>A child of the target to look at.</summary>
    public string pathToChild = "";
    public LookAtRequirement requirement = new();

    /// <summary>One of them is drawn.</summary>
    public CamPosRotation[] camPos = [];
    public bool cameraControlTargetReset;
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("simpleLook", false))
            type = CameraLookAtType.SimpleLook;
    }
}

/// <summary>Where a target must be to be looked at.</summary>
public class LookAtRequirement : BaseData
{
    public bool useMinDistance;
    public float minDistance = 1;
    public bool useMaxDistance;
    public float maxDistance = 10;
    public bool ignoreHeightDistance = true;
    public BattleCameraDistanceOrigin distanceOrigin;
    public bool useViewport;
    public float horizontalViewport = 0.25f;
    public float verticalViewport = 0.25f;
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
    public bool blockAbilities;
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

    public bool IsBlocked(BaseAction action) => throw new NotImplementedException();
}
