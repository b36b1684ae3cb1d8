using System;
using System.Numerics;

namespace TarvFramework;

public enum BattleCameraType { None = 0, BlockEvents = 1, AllowEvents = 2 }

public enum CameraLookAtType { SimpleLook = 0, CameraPosition = 1, CameraControlTarget = 2 }

public enum BattleCameraDistanceOrigin { User = 0, CameraControlTarget = 1, Player = 2, Arena = 3 }

public class BattleCamera : BaseData
{
    public BattleCameraType type;
    public ToggleKeySetting toggleKey = new();
    public bool toggleClearLookTargets;
    public bool useCombatantCenter;
    public bool rememberPosition;
    public float lookAtDamping = 5;
    public Vector3 rotationAxis;

    /// <summary>Degrees.</summary>
    public float rotationSpeed;
    public bool limitRotation;

    /// <summary>Degrees.</summary>
    public Vector3 minRotation;

    /// <summary>Degrees.</summary>
    public Vector3 maxRotation;
    public bool cameraControlTarget;
    public bool cameraControlTargetSelectingPlayer = true;
    public bool cameraControlTargetArena = true;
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
        // TODO older data: blockEventCams
    }

    public bool IsNone => throw new NotImplementedException();

    public bool IsBlockEvents => throw new NotImplementedException();

    public bool IsAllowEvents => throw new NotImplementedException();

    public void StartBattle(BattleComponent battleComponent) => throw new NotImplementedException();

    public void EndBattle() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void SetLatestDamage(Combatant user, Combatant target) => throw new NotImplementedException();

    public void SetLatestUser(Combatant user, Combatant target) => throw new NotImplementedException();

    public void SetMenuUser(Combatant user, Combatant target) => throw new NotImplementedException();

    public void SetSelection(Combatant user, Combatant target) => throw new NotImplementedException();

    public void BlockedByAnimation(bool block) => throw new NotImplementedException();

    public void SetToggleStartState() => throw new NotImplementedException();
}

public class LookAtSettings : BaseData
{
    public bool enable;

    /// <summary>Seconds.</summary>
    public float time;

    /// <summary>Percent.</summary>
    public float chance = 100;
    public CameraLookAtType type = CameraLookAtType.CameraPosition;
    public string pathToChild = "";
    public LookAtRequirement requirement = new();
    public CamPosRotation[] camPos = [];
    public bool cameraControlTargetReset;
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: simpleLook
    }
}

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
    public LimitAbility? blockItemUse;

    public bool IsBlocked(BaseAction action) => throw new NotImplementedException();
}
