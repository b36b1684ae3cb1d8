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

    /// <summary>What it may choose to do.</summary>
    public MoveAIUseMode useMode;

    /// <summary>The ground on which it reckons: that of a 3D scene, or of a flat one.</summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>It stays that near to its home, whatever else it would do.</summary>
    public bool useMoveRange;
    public Range? moveRange;

    /// <summary>Stop near the aim after a while, so that it doesn't circle around it.</summary>
    public bool autoStop = true;

    /// <summary>World units.</summary>
    public float stopDistance = 0.5f;

    /// <summary>Seconds.</summary>
    public float stopTime = 0.5f;

    /// <summary>Forget the target then, too.</summary>
    public bool stopClear;
    public MoveComponentType compType;

    /// <summary>Add the component that moves it when its object has none.</summary>
    public bool compAdd;

    /// <summary>The class of a custom component, and below its methods: for a speed, for a place, and to stop.</summary>
    public string compName = "";
    public string compSpeedMethod = "";
    public string compPositionMethod = "";
    public string compStopMethod = "";
    internal MoverChoice Mover => new(compType, compAdd, compName, compSpeedMethod, compPositionMethod, compStopMethod);

    public MoveSpeed followSpeed = new();
    public MoveSpeed giveWaySpeed = new() { type = MoveSpeedType.Walk };
    public MoveSpeed huntingSpeed = new();
    public MoveSpeed fleeSpeed = new();
    public MoveSpeed waypointSpeed = new();
    public float waypointStopDistance = 0.1f;

    /// <summary>Measure from its centre.</summary>
    public bool waypointIgnoreRadius;

    /// <summary>Seconds of standing still after which it heads for the next one.</summary>
    public float waypointResetTime = 1;

    /// <summary>Walk to random places when it has no waypoints.</summary>
    public bool randomPatrol;

    /// <summary>Half the side of the square in which they lie.</summary>
    public float patrolRadius = 20;

    /// <summary>Around where it stands instead of its home.</summary>
    public bool patrolFromCurrent;

    /// <summary>Events run while it has nothing else to do.</summary>
    public bool useIdle;

    /// <summary>One of them is drawn each time; else they follow each other.</summary>
    public bool idleRandom;
    public IdleBehaviour[] idleBehaviour = [];

    /// <summary>It stays within <see cref="followLeaderRange"/> of its group's leader.</summary>
    public bool followLeader;

    /// <summary>Only the leader of a group chooses whom to hunt.</summary>
    public bool leaderStopHunt = true;

    /// <summary>Only the leader of a group walks by itself.</summary>
    public bool leaderNoWaypoint = true;
    public Range followLeaderRange = new() { threshold = 0.5f };

    /// <summary>It makes way for a leader who comes within <see cref="giveWayRange"/>.</summary>
    public bool giveWay;
    public Range giveWayRange = new() { range = 1, threshold = 0.5f };

    /// <summary>Whoever falls back that far appears beside the leader.</summary>
    public bool autoRespawn;
    public Range autoRespawnRange = new() { range = 50 };

    /// <summary>Whoever is that far from the leader gives up the target.</summary>
    public bool leaderPriority;
    public Range leaderPriorityRange = new() { range = 10, threshold = 0.5f };

    /// <summary>Without it nobody is hunted, fled from or kept at a distance.</summary>
    public bool useDetection;

    /// <summary>Of each group only the leader is noticed.</summary>
    public bool detectOnlyLeader;

    /// <summary>It hunts who hurts it.</summary>
    public bool detectOnDamage;

    /// <summary>While its status makes it attack allies it detects them too.</summary>
    public bool detectAttackAllies;

    /// <summary>Seconds between two looks; 0 for every frame.</summary>
    public float detectionTimeout = 1;

    /// <summary>Only who is that near can be detected.</summary>
    public Range detectionRange = new() { range = 20, threshold = 0.5f };

    /// <summary>Whether all senses must notice somebody, or one.</summary>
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
