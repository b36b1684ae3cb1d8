using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Which reactions to others a combatant can have: all that the move AI defines (Auto), none (Idle), or only one.</summary>
public enum MoveAIUseMode { Auto = 0, Idle = 1, Hunt = 2, Flee = 3, Caution = 4 }

/// <summary>The component that moves an object: the framework's own, a navigation agent, or one that the game itself defines.</summary>
public enum MoveComponentType { Default = 0, NavigationAgent = 1, Custom = 2 }

/// <summary>The settings of a move AI, which moves combatants whom the player doesn't control.</summary>
public class MoveAISetting : BaseNamedData
{
    /// <summary>Which reactions to others the combatant can have: all that this move AI defines, none, or only one.</summary>
    public MoveAIUseMode useMode;

    /// <summary>The plane in which the combatant walks: X and Z in a 3D scene, X and Y in a flat one.</summary>
    [OldName("randomPatrolHorizontalPlane")] public HorizontalPlaneType horizontalPlane;

    /// <summary>
    /// Whether a combatant who is farther from home than <see cref="moveRange"/> walks back. Home is
    /// usually the place where the combatant appeared.
    /// </summary>
    public bool useMoveRange;
    public Range? moveRange;

    /// <summary>Whether the combatant stops after being near the goal for a while, instead of circling around it.</summary>
    public bool autoStop = true;

    /// <summary>How near the goal the combatant has to be to stop, in units; used only if <see cref="autoStop"/> is true.</summary>
    public float stopDistance = 0.5f;

    /// <summary>
    /// How long the combatant has to be near the goal before stopping, in seconds; used only if <see cref="autoStop"/> is true.
    /// </summary>
    public float stopTime = 0.5f;

    /// <summary>Whether the combatant gives up the target after stopping near it; used only if <see cref="autoStop"/> is true.</summary>
    public bool stopClear;
    public MoveComponentType compType;

    /// <summary>Whether to add the component that moves the combatant's object, if the object doesn't have it.</summary>
    public bool compAdd;

    /// <summary>
    /// The class name of the component from the game's code that moves the combatant; used only if <see cref="compType"/> is "Custom".
    /// </summary>
    public string compName = "";

    /// <summary>
    /// The name of the method with which <see cref="compName"/> sets the speed. Its only parameter is a float, in units per second.
    /// </summary>
    public string compSpeedMethod = "";

    /// <summary>
    /// The name of the method with which <see cref="compName"/> starts to move the combatant. Its
    /// only parameter is the destination, a Vector3.
    /// </summary>
    public string compPositionMethod = "";

    /// <summary>The name of the method with which <see cref="compName"/> stops the combatant. It has no parameters.</summary>
    public string compStopMethod = "";
    internal MoverChoice Mover => new(compType, compAdd, compName, compSpeedMethod, compPositionMethod, compStopMethod);

    public MoveSpeed followSpeed = new();
    public MoveSpeed giveWaySpeed = new() { type = MoveSpeedType.Walk };
    public MoveSpeed huntingSpeed = new();
    public MoveSpeed fleeSpeed = new();
    public MoveSpeed waypointSpeed = new();

    /// <summary>How near a waypoint the combatant has to come before heading for the next one, in units.</summary>
    public float waypointStopDistance = 0.1f;

    /// <summary>Whether the distance to a waypoint is measured from the combatant's centre, instead of from the edge of the body.</summary>
    public bool waypointIgnoreRadius;

    /// <summary>How long the combatant can be stuck on the way to a waypoint before heading for the next one, in seconds.</summary>
    public float waypointResetTime = 1;

    /// <summary>Whether a combatant without waypoints walks to random places.</summary>
    public bool randomPatrol;

    /// <summary>
    /// Maximum distance of the random places from home or from the combatant's current position, in units along each
    /// axis; used only if <see cref="randomPatrol"/> is true.
    /// </summary>
    public float patrolRadius = 20;

    /// <summary>
    /// Whether random places are chosen near the combatant's current position, instead of near home;
    /// used only if <see cref="randomPatrol"/> is true.
    /// </summary>
    public bool patrolFromCurrent;

    /// <summary>
    /// Whether the combatant performs an event from <see cref="idleBehaviour"/>, such as a yawn, at each
    /// waypoint and when there is nothing else to do.
    /// </summary>
    public bool useIdle;

    /// <summary>
    /// Whether events are chosen from <see cref="idleBehaviour"/> at random. Otherwise they follow in
    /// order. Used only if <see cref="useIdle"/> is true.
    /// </summary>
    public bool idleRandom;
    public IdleBehaviour[] idleBehaviour = [];

    /// <summary>
    /// Whether the combatant follows the group's leader when farther away than <see cref="followLeaderRange"/>. Except in fights, the leader
    /// can then walk through the combatant.
    /// </summary>
    public bool followLeader;

    /// <summary>
    /// Whether only the leader of a group starts to hunt when noticing an enemy. If <see cref="detectOnDamage"/> is
    /// true, other members still hunt those who damage them.
    /// </summary>
    public bool leaderStopHunt = true;

    /// <summary>
    /// Whether the members who follow the leader of their group ignore their waypoints; used only if <see cref="followLeader"/> is true.
    /// </summary>
    public bool leaderNoWaypoint = true;
    public Range followLeaderRange = new() { threshold = 0.5f };

    /// <summary>
    /// Whether the combatant steps aside when the group's leader comes within <see cref="giveWayRange"/>;
    /// used only if <see cref="followLeader"/> is true.
    /// </summary>
    public bool giveWay;
    public Range giveWayRange = new() { range = 1, threshold = 0.5f };

    /// <summary>
    /// Whether a combatant who is farther from the group's leader than <see cref="autoRespawnRange"/> reappears behind the
    /// leader; used only if <see cref="followLeader"/> is true.
    /// </summary>
    public bool autoRespawn;
    public Range autoRespawnRange = new() { range = 50 };

    /// <summary>
    /// Whether combatants give up their target and return to their group's leader if the leader is farther away than
    /// <see cref="leaderPriorityRange"/>. Used only if <see cref="followLeader"/> is true.
    /// </summary>
    public bool leaderPriority;
    public Range leaderPriorityRange = new() { range = 10, threshold = 0.5f };

    /// <summary>Whether the combatant looks around for others, to hunt them, to flee from them or to keep them at a distance.</summary>
    public bool useDetection;

    /// <summary>Whether the combatant notices only the leader of each group.</summary>
    public bool detectOnlyLeader;

    /// <summary>Whether damage makes the combatant hunt the attacker. A combatant who is already hunting keeps the old target.</summary>
    public bool detectOnDamage;

    /// <summary>Whether the combatant also notices allies while a status effect makes the combatant attack them.</summary>
    public bool detectAttackAllies;

    /// <summary>Time between two searches for other combatants, in seconds; 0 for every frame.</summary>
    public float detectionTimeout = 1;

    /// <summary>Maximum distance at which the combatant can notice others, whatever the senses in <see cref="detection"/> allow.</summary>
    public Range detectionRange = new() { range = 20, threshold = 0.5f };

    /// <summary>Whether somebody has to be noticed by all senses in <see cref="detection"/>, or only by one of them.</summary>
    public Needed detectionNeeded = Needed.One;
    public MoveDetection[] detection = [];
    [OldInlineIf("tcIgnYDist")] public MoveAITargetPositionCheck targetPositionCheck = new();
    [OldInlineIf("useHunting")] public MoveAIHunting hunting = new();
    [OldInlineIf("useFlee")] public MoveAIFlee flee = new();
    public MoveAICaution caution = new();

    public MoveAISetting() { }

    public MoveAISetting(string name) => this.name = name;

    public bool IsDetectionEnabled() => useDetection && detection.Length > 0 && (hunting.enabled || flee.enabled || caution.enabled);

    private readonly List<Combatant> near = [];

    /// <summary>
    /// Adds the enemies whom the combatant notices now to <paramref name="targets"/>. If <see cref="detectAttackAllies"/> is true, allies
    /// are added too while a status effect makes the combatant attack them.
    /// </summary>
    public void DetectTargets(Combatant combatant, List<Combatant> targets)
    {
        if (!useDetection)
            return;
        var isEnemy = detectAttackAllies && combatant.Status.AttackAllies ? Consider.Ignore : Consider.Yes;
        near.Clear();
        Tarv.Game.Combatants.Get(near, combatant, addPlayerGroup: true, detectionRange, isEnemy, isDead: Consider.No);
        foreach (var other in near)
            if (other != combatant && (!detectOnlyLeader || other.IsLeader) && !targets.Contains(other) && Detect(combatant, other))
                targets.Add(other);
    }

    public bool Detect(Combatant combatant, Combatant target)
    {
        foreach (var sense in detection)
            if (sense.Detected(combatant, target) == (detectionNeeded == Needed.One))
                return detectionNeeded == Needed.One;
        return detectionNeeded == Needed.All;
    }

    /// <summary>Returns the event that a combatant with nothing else to do performs next; null if there is none.</summary>
    /// <param name="lastIndex">The index in <see cref="idleBehaviour"/> of the last event; −1 before the first. It is set to the index of
    /// the returned event unless <see cref="idleRandom"/> is true.</param>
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

    /// <summary>
    /// Gives the combatant this move AI. Returns the component that moves the combatant, and adds the component if it is missing.
    /// </summary>
    public MoveAIComponent AddAIMover(Combatant combatant)
    {
        var moveAI = combatant.SpawnedObject!.GetOrAdd<MoveAIComponent>();
        // The component may come from the object's template, or have belonged to another combatant. Then its fields have to be set again.
        if (moveAI.combatant != combatant)
            (moveAI.combatant, moveAI.originalMoveID, moveAI.useMode) = (combatant, RealID, useMode);
        moveAI.settings = this;
        return moveAI;
    }
}

public class MoveAIsSettings(TarvProjectAsset project) : ListSettings<MoveAISetting>(project, [new("Default AI")])
{
    public override string FILENAME => "moveAIs";
    public override TarvDataType DataType => TarvDataType.MoveAI;
    protected override string Word => "MoveAI";
}
