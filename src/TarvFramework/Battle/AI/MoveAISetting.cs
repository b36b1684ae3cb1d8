using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What a move AI may choose to do: all that its definition allows, nothing against others, or one thing only.</summary>
public enum MoveAIUseMode { Auto = 0, Idle = 1, Hunt = 2, Flee = 3, Caution = 4 }

/// <summary>What moves the combatant: the framework's own mover, a navigation agent, or a component named in the data.</summary>
public enum MoveComponentType { Default = 0, NavigationAgent = 1, Custom = 2 }

/// <summary>How combatants move when nobody controls them.</summary>
public class MoveAISetting : BaseIndexData
{
    public string name = "";

    /// <summary>What the move AI may do: all that its definition allows, nothing against others, or one thing only.</summary>
    public MoveAIUseMode useMode;

    /// <summary>The ground on which he walks: X and Z in a 3D scene, X and Y in a flat one.</summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>He never goes farther than a certain distance from where he belongs.</summary>
    public bool useMoveRange;
    public Range? moveRange;

    /// <summary>When he has been near his goal for a while he stops, so that he doesn't circle around it.</summary>
    public bool autoStop = true;

    /// <summary>How near the goal he must be to stop, in units; only with <see cref="autoStop"/>.</summary>
    public float stopDistance = 0.5f;

    /// <summary>Seconds that he must have been that near; only with <see cref="autoStop"/>.</summary>
    public float stopTime = 0.5f;

    /// <summary>When he stops by himself he also forgets his target; only with <see cref="autoStop"/>.</summary>
    public bool stopClear;
    public MoveComponentType compType;

    /// <summary>Where the combatant's object lacks the component that moves it, it gets one.</summary>
    public bool compAdd;

    /// <summary>The class of a component of the game that moves combatants; its methods are named below.</summary>
    public string compName = "";

    /// <summary>The component's method that sets the speed; it takes a number.</summary>
    public string compSpeedMethod = "";

    /// <summary>The component's method that begins the walk; it takes the place.</summary>
    public string compPositionMethod = "";

    /// <summary>The component's method that ends the walk.</summary>
    public string compStopMethod = "";
    internal MoverChoice Mover => new(compType, compAdd, compName, compSpeedMethod, compPositionMethod, compStopMethod);

    public MoveSpeed followSpeed = new();
    public MoveSpeed giveWaySpeed = new() { type = MoveSpeedType.Walk };
    public MoveSpeed huntingSpeed = new();
    public MoveSpeed fleeSpeed = new();
    public MoveSpeed waypointSpeed = new();

    /// <summary>How near he must come to a waypoint to head for the next one, in units.</summary>
    public float waypointStopDistance = 0.1f;

    /// <summary>The distance to a waypoint is measured from his middle, not from the edge of his body.</summary>
    public bool waypointIgnoreRadius;

    /// <summary>Seconds: when he has stood still for so long he heads for the next waypoint.</summary>
    public float waypointResetTime = 1;

    /// <summary>Without waypoints he walks to places drawn by lot.</summary>
    public bool randomPatrol;

    /// <summary>How far away these places lie at most, in units to either side; only with <see cref="randomPatrol"/>.</summary>
    public float patrolRadius = 20;

    /// <summary>The places lie around where he stands, not around where he belongs; only with <see cref="randomPatrol"/>.</summary>
    public bool patrolFromCurrent;

    /// <summary>While he has nothing to do, events run with him, as for a yawn.</summary>
    public bool useIdle;

    /// <summary>Which of these events runs is drawn by lot; otherwise they follow each other.</summary>
    public bool idleRandom;
    public IdleBehaviour[] idleBehaviour = [];

    /// <summary>He follows the leader of his group, and stays within <see cref="followLeaderRange"/>.</summary>
    public bool followLeader;

    /// <summary>In a group only the leader chooses whom to hunt.</summary>
    public bool leaderStopHunt = true;

    /// <summary>In a group only the leader walks from waypoint to waypoint.</summary>
    public bool leaderNoWaypoint = true;
    public Range followLeaderRange = new() { threshold = 0.5f };

    /// <summary>He steps aside when his group's leader comes within <see cref="giveWayRange"/>.</summary>
    public bool giveWay;
    public Range giveWayRange = new() { range = 1, threshold = 0.5f };

    /// <summary>When he has fallen back too far he appears beside his group's leader.</summary>
    public bool autoRespawn;
    public Range autoRespawnRange = new() { range = 50 };

    /// <summary>When he is too far from his group's leader he gives up his target and returns.</summary>
    public bool leaderPriority;
    public Range leaderPriorityRange = new() { range = 10, threshold = 0.5f };

    /// <summary>He notices others. Without this he hunts nobody, flees from nobody, and keeps no distance.</summary>
    public bool useDetection;

    /// <summary>Of each group he notices only the leader.</summary>
    public bool detectOnlyLeader;

    /// <summary>He hunts whoever hurts him, even if he hadn't noticed him.</summary>
    public bool detectOnDamage;

    /// <summary>While a status effect makes him attack his own side he notices them, too.</summary>
    public bool detectAttackAllies;

    /// <summary>Seconds between two looks around; 0 means every frame.</summary>
    public float detectionTimeout = 1;

    /// <summary>He can notice only who is within this distance.</summary>
    public Range detectionRange = new() { range = 20, threshold = 0.5f };

    /// <summary>Whether all of his senses must notice somebody, or one.</summary>
    public Needed detectionNeeded = Needed.One;
    public MoveDetection[] detection = [];
    public MoveAITargetPositionCheck targetPositionCheck = new();
    public MoveAIHunting hunting = new();
    public MoveAIFlee flee = new();
    public MoveAICaution caution = new();

    public MoveAISetting() { }

    public MoveAISetting(string name) => this.name = name;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has the settings of three parts here.
        if (!data.Contains<bool>("useHunting"))
            return;
        data.Get("randomPatrolHorizontalPlane", ref horizontalPlane);
        hunting.SetData(data);
        flee.SetData(data);
        targetPositionCheck.SetData(data);
    }

    public bool IsDetectionEnabled() => useDetection && detection.Length > 0 && (hunting.enabled || flee.enabled || caution.enabled);

    private readonly List<Combatant> near = [];

    /// <summary>Adds those whom the combatant notices now.</summary>
    public void DetectTargets(Combatant combatant, List<Combatant> targets)
    {
        if (!useDetection)
            return;
        var isEnemy = detectAttackAllies && combatant.Status.AttackAllies ? Consider.Ignore : Consider.Yes;
        near.Clear();
        Tarv.Game.Combatants.Get(near, combatant, addPlayerGroup: true, detectionRange, isEnemy, isDead: Consider.No);
        foreach (var other in near)
            if ((!detectOnlyLeader || other.IsLeader) && !targets.Contains(other) && Detect(combatant, other))
                targets.Add(other);
    }

    public bool Detect(Combatant combatant, Combatant target)
    {
        foreach (var sense in detection)
            if (sense.Detected(combatant, target) == (detectionNeeded == Needed.One))
                return detectionNeeded == Needed.One;
        return detectionNeeded == Needed.All;
    }

    /// <param name="lastIndex">The behaviour used last; −1 at first.</param>
    public TarvMoveEvent? GetIdleEvent(ref int lastIndex)
    {
        if (!useIdle || idleBehaviour.Length == 0)
            return null;
        if (idleRandom)
            return idleBehaviour[Chance.Int(0, idleBehaviour.Length)].GetEvent();
        lastIndex++;
        if (lastIndex < 0 || lastIndex >= idleBehaviour.Length)
            lastIndex = 0;
        return idleBehaviour[lastIndex].GetEvent();
    }

    /// <summary>Gives the combatant's object this move AI, with a component for it if need be.</summary>
    public MoveAIComponent AddAIMover(Combatant combatant)
    {
        var moveAI = combatant.SpawnedObject!.GetOrAdd<MoveAIComponent>();
        // It can have come with the object's template, or have served somebody else.
        if (moveAI.combatant != combatant)
            (moveAI.combatant, moveAI.originalMoveID, moveAI.useMode) = (combatant, RealID, useMode);
        moveAI.settings = this;
        return moveAI;
    }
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
