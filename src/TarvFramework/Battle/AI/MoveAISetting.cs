using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// How a combatant with a move AI can react to others: in all the ways that its definition allows
/// (Auto), not at all (Idle), or in only one way.
/// </summary>
public enum MoveAIUseMode { Auto = 0, Idle = 1, Hunt = 2, Flee = 3, Caution = 4 }

/// <summary>What moves a combatant's object: the framework's own mover, a navigation agent, or a component that the data names.</summary>
public enum MoveComponentType { Default = 0, NavigationAgent = 1, Custom = 2 }

/// <summary>A move AI: how combatants move while nobody controls them.</summary>
public class MoveAISetting : BaseIndexData
{
    public string name = "";

    /// <summary>
    /// How the combatant can react to others: in all the ways that the settings below allow, not at all, or in only one way.
    /// </summary>
    public MoveAIUseMode useMode;

    /// <summary>The plane in which the combatant walks: X and Z in a 3D scene, X and Y in a flat one.</summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>
    /// Whether the combatant always stays within <see cref="moveRange"/> of home, which is usually where the combatant appeared.
    /// </summary>
    public bool useMoveRange;
    public Range? moveRange;

    /// <summary>Whether the combatant stops after being near the goal for a while, instead of circling around it.</summary>
    public bool autoStop = true;

    /// <summary>How near the goal the combatant has to be to stop, in units; only with <see cref="autoStop"/>.</summary>
    public float stopDistance = 0.5f;

    /// <summary>How long the combatant is near the goal before stopping, in seconds; only with <see cref="autoStop"/>.</summary>
    public float stopTime = 0.5f;

    /// <summary>Whether the combatant forgets the target after stopping near it; only with <see cref="autoStop"/>.</summary>
    public bool stopClear;
    public MoveComponentType compType;

    /// <summary>Whether the component that moves the combatant's object is added if it is missing.</summary>
    public bool compAdd;

    /// <summary>
    /// The class name of a component that moves combatants; only for <see cref="MoveComponentType.Custom"/>. Its methods are named below.
    /// </summary>
    public string compName = "";

    /// <summary>The name of the method that sets the speed, in the component <see cref="compName"/>. It takes a number.</summary>
    public string compSpeedMethod = "";

    /// <summary>
    /// The name of the method that starts the movement, in the component <see cref="compName"/>. It takes the position to move to.
    /// </summary>
    public string compPositionMethod = "";

    /// <summary>The name of the method that stops the movement, in the component <see cref="compName"/>.</summary>
    public string compStopMethod = "";
    internal MoverChoice Mover => new(compType, compAdd, compName, compSpeedMethod, compPositionMethod, compStopMethod);

    public MoveSpeed followSpeed = new();
    public MoveSpeed giveWaySpeed = new() { type = MoveSpeedType.Walk };
    public MoveSpeed huntingSpeed = new();
    public MoveSpeed fleeSpeed = new();
    public MoveSpeed waypointSpeed = new();

    /// <summary>How near a waypoint the combatant has to come before heading for the next one, in units.</summary>
    public float waypointStopDistance = 0.1f;

    /// <summary>Whether the distance to a waypoint is measured from the combatant's centre, instead of the edge of the body.</summary>
    public bool waypointIgnoreRadius;

    /// <summary>How long the combatant can be stuck on the way to a waypoint before giving it up, in seconds.</summary>
    public float waypointResetTime = 1;

    /// <summary>Whether a combatant without waypoints walks to random places.</summary>
    public bool randomPatrol;

    /// <summary>
    /// Maximum distance of the random places from the combatant's home or current position, in units along
    /// each axis; only with <see cref="randomPatrol"/>.
    /// </summary>
    public float patrolRadius = 20;

    /// <summary>
    /// Whether the random places are near the combatant's current position. Otherwise they are near the
    /// combatant's home. Only with <see cref="randomPatrol"/>.
    /// </summary>
    public bool patrolFromCurrent;

    /// <summary>Whether events run while the combatant has nothing to do, for example a yawn.</summary>
    public bool useIdle;

    /// <summary>
    /// Whether the events of an idle combatant are chosen at random. Otherwise they run in order. Only with <see cref="useIdle"/>.
    /// </summary>
    public bool idleRandom;
    public IdleBehaviour[] idleBehaviour = [];

    /// <summary>Whether the combatant follows the leader of the group and stays within <see cref="followLeaderRange"/>.</summary>
    public bool followLeader;

    /// <summary>
    /// Whether only the leader of a group starts to hunt when noticing an enemy. The other members can still hunt somebody who has
    /// damaged them.
    /// </summary>
    public bool leaderStopHunt = true;

    /// <summary>Whether combatants who follow the leader of their group don't walk to waypoints; only with <see cref="followLeader"/>.</summary>
    public bool leaderNoWaypoint = true;
    public Range followLeaderRange = new() { threshold = 0.5f };

    /// <summary>
    /// Whether the combatant steps aside when the group's leader comes within
    /// <see cref="giveWayRange"/>; only with <see cref="followLeader"/>.
    /// </summary>
    public bool giveWay;
    public Range giveWayRange = new() { range = 1, threshold = 0.5f };

    /// <summary>
    /// Whether the combatant is moved to the group's leader when farther away than
    /// <see cref="autoRespawnRange"/>; only with <see cref="followLeader"/>.
    /// </summary>
    public bool autoRespawn;
    public Range autoRespawnRange = new() { range = 50 };

    /// <summary>
    /// Whether combatants who are farther from the leader than <see cref="leaderPriorityRange"/> give up their
    /// target and return; only with <see cref="followLeader"/>.
    /// </summary>
    public bool leaderPriority;
    public Range leaderPriorityRange = new() { range = 10, threshold = 0.5f };

    /// <summary>Whether the combatant looks for others to hunt, flee from or keep away from.</summary>
    public bool useDetection;

    /// <summary>Whether the combatant notices only the leader of each group.</summary>
    public bool detectOnlyLeader;

    /// <summary>Whether damage makes the combatant hunt the attacker. A combatant who is already hunting keeps the old target.</summary>
    public bool detectOnDamage;

    /// <summary>Whether the combatant also notices allies while a status effect makes the combatant attack them.</summary>
    public bool detectAttackAllies;

    /// <summary>Time between two searches for other combatants, in seconds; 0 for every frame.</summary>
    public float detectionTimeout = 1;

    /// <summary>The distance within which the combatant can notice others at all.</summary>
    public Range detectionRange = new() { range = 20, threshold = 0.5f };

    /// <summary>Whether all of the combatant's senses have to notice somebody, or only one.</summary>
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
        // In older data, the settings for hunting, for fleeing and for the target's position are stored directly in this object.
        if (!data.Contains<bool>("useHunting"))
            return;
        data.Get("randomPatrolHorizontalPlane", ref horizontalPlane);
        hunting.SetData(data);
        flee.SetData(data);
        targetPositionCheck.SetData(data);
    }

    public bool IsDetectionEnabled() => useDetection && detection.Length > 0 && (hunting.enabled || flee.enabled || caution.enabled);

    private readonly List<Combatant> near = [];

    /// <summary>
    /// Adds all enemies whom the combatant notices at the moment to <paramref name="targets"/>. With <see cref="detectAttackAllies"/>, also
    /// adds allies while a status effect makes the combatant attack them.
    /// </summary>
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

    /// <param name="lastIndex">The index of the idle behaviour that was chosen last; −1 at first. The method sets it to the
    /// next one, unless behaviours are chosen at random.</param>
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

    /// <summary>Gives the combatant's object this move AI, and adds the component for it if that is missing.</summary>
    public MoveAIComponent AddAIMover(Combatant combatant)
    {
        var moveAI = combatant.SpawnedObject!.GetOrAdd<MoveAIComponent>();
        // Sets the component up for this combatant. It may come from the object's template, or have belonged to another combatant.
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
