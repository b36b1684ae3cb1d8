using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum MoveSpeedType { Walk = 0, Run = 1, Sprint = 2, Value = 3 }

public enum MoveDetectionType { Sight = 0, Movement = 1 }

public enum MoveConditionType { Level = 0, ClassLevel = 1, GroupSize = 2, Status = 3 }

public class MoveAISetting : BaseIndexData
{
    public string name = "";
    public MoveAIUseMode useMode;
    public HorizontalPlaneType horizontalPlane;
    public bool useMoveRange;
    public Range? moveRange;
    public bool autoStop = true;

    /// <summary>World units.</summary>
    public float stopDistance = 0.5f;

    /// <summary>Seconds.</summary>
    public float stopTime = 0.5f;
    public bool stopClear;
    public MoveComponentType compType;
    public bool compAdd;
    public string compName = "";
    public string compSpeedMethod = "";
    public string compPositionMethod = "";
    public string compStopMethod = "";
    public MoveSpeed followSpeed = new();
    public MoveSpeed giveWaySpeed = new() { type = MoveSpeedType.Walk };
    public MoveSpeed huntingSpeed = new();
    public MoveSpeed fleeSpeed = new();
    public MoveSpeed waypointSpeed = new();
    public float waypointStopDistance = 0.1f;
    public bool waypointIgnoreRadius;

    /// <summary>Seconds.</summary>
    public float waypointResetTime = 1;
    public bool randomPatrol;
    public float patrolRadius = 20;
    public bool patrolFromCurrent;
    public bool useIdle;
    public bool idleRandom;
    public IdleBehaviour[] idleBehaviour = [];
    public bool followLeader;
    public bool leaderStopHunt = true;
    public bool leaderNoWaypoint = true;
    public Range followLeaderRange = new() { threshold = 0.5f };
    public bool giveWay;
    public Range giveWayRange = new() { range = 1, threshold = 0.5f };
    public bool autoRespawn;
    public Range autoRespawnRange = new() { range = 50 };
    public bool leaderPriority;
    public Range leaderPriorityRange = new() { range = 10, threshold = 0.5f };
    public bool useDetection;
    public bool detectOnlyLeader;
    public bool detectOnDamage;
    public bool detectAttackAllies;

    /// <summary>Seconds; 0 means every.</summary>
    public float detectionTimeout = 1;
    public Range detectionRange = new() { range = 20, threshold = 0.5f };
    public Needed detectionNeeded = Needed.One;
    public MoveDetection[] detection = [];
    public MoveAITargetPositionCheck targetPositionCheck = new();
    public MoveAIHunting hunting = new();
    public MoveAIFlee flee = new();
    public MoveAICaution caution = new();

    public MoveAISetting() { }

    public MoveAISetting(string name) => this.name = name;

    public bool IsDetectionEnabled() => throw new NotImplementedException();

    public void DetectTargets(Combatant combatant, List<Combatant> targets) => throw new NotImplementedException();

    public bool Detect(Combatant combatant, Combatant target) => throw new NotImplementedException();

    public TarvMoveEvent? GetIdleEvent(ref int lastIndex) => throw new NotImplementedException();

    public MoveAIComponent AddAIMover(Combatant combatant) => throw new NotImplementedException();
}

public class MoveSpeed : BaseData
{
    public MoveSpeedType type = MoveSpeedType.Run;
    public float speed = 5;

    public float GetSpeed(Combatant c) => throw new NotImplementedException();
}

public class MoveAITargetPositionCheck : BaseData
{
    public bool ignoreHeightDistance = true;
    public bool ignoreCombatantRadius;

    /// <summary>Seconds.</summary>
    public float targetLostInterval = 1;
    public bool lostPositionCheck;
    public MoveTargetCheck[] targetCheck = [new()];

    public float GetTargetCheckInterval(Combatant combatant, Combatant target, HorizontalPlaneType horizontalPlane) => throw new NotImplementedException();
}

public class MoveTargetCheck : BaseData
{
    /// <summary>Seconds; 0 means every.</summary>
    public float interval = 0.5f;
    public float distance = 10;
}

public class MoveDetection : BaseData
{
    public MoveDetectionType type;
    public string fromChild = "";
    public RaycastLOS raycastLOS = new();
    public float minSpeed = 1;
    public bool horizontalSpeed;
    public Range range = new() { range = 20 };

    /// <summary>Degrees.</summary>
    public float angle = 360;
    public float angleOffset;
    public HorizontalPlaneType horizontalPlane;

    public bool Detected(Combatant owner, Combatant target) => throw new NotImplementedException();
}

public class IdleBehaviour : BaseData
{
    public TarvMoveEvent eventAsset = new(); // TODO starts as: the move event asset to play, stored as an engine asset reference through the data file's asset look-up; none by default
    public float chance = 100;

    public TarvMoveEvent? GetEvent() => throw new NotImplementedException();
}

public class MoveCondition : BaseData
{
    public MoveConditionType type;
    public bool levelOffset = true;
    public int level = 1;
    public ValueCheck levelCheck = ValueCheck.IsGreater;
    public bool levelAverage;
    public bool levelOnlyBattle = true;
    public int groupSize = 1;
    public ValueCheck groupSizeCheck = ValueCheck.IsGreater;
    public bool groupSizeOnlyBattle = true;
    public StatusRequirement? statusRequirement;

    public bool IsValid(Combatant combatant, Combatant target) => throw new NotImplementedException();
}

public class MoveAIChange : BaseData
{
    public bool changeMoveAI;
    [TarvEditorInfo(TarvDataType.MoveAI)] public int moveID;
    public bool changeUseMode;
    public MoveAIUseMode useMode;

    public bool Change(Combatant combatant) => throw new NotImplementedException();
}

public class MoveAIsSettings(TarvProjectAsset project) : ListSettings<MoveAISetting>(project)
{
    public MoveAISetting[] data = [new("Default AI")];

    public override string FILENAME => "moveAIs";
    public override TarvDataType DataType => TarvDataType.MoveAI;
    protected override ref MoveAISetting[] Entries => ref data;
    protected override string Word => "MoveAI";

    protected override MoveAISetting NewEntry() => new("New");

    protected override string NameOf(MoveAISetting entry) => entry.name;
}
