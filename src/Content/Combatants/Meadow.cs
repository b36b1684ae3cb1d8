using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>Who lives in the north meadow. Each shows from afar what he is, and whom the player meets he fights by turns.</summary>
internal static class Meadow
{
    /// <summary>Runs at whom he sees, until that one is too far from his den. Who has hardly any life left isn't worth robbing.</summary>
    public static MoveAISetting Hunter() => Watchful("Hunter", sight: 11, angle: 200, mind =>
    {
        (mind.huntingSpeed, mind.waypointSpeed) = (Pace(3.5f), Pace(1.2f));
        (mind.randomPatrol, mind.patrolRadius) = (true, 4);
        mind.hunting = new()
        {
            enabled = true, useRange = true, range = new(17, threshold: 1),
            condition = [new()
            {
                type = MoveConditionType.Status,
                statusRequirement = new() { status = new() { selectionID = (int)StatusValueID.Health, comparison = ValueCheck.IsGreater, value = 30, setter = ValueSetter.Percent } },
            }],
        };
    });

    /// <summary>Runs from whom he sees; his legs are shorter than the player's.</summary>
    public static MoveAISetting Coward() => Watchful("Coward", sight: 8, angle: 360, mind =>
    {
        (mind.fleeSpeed, mind.waypointSpeed) = (Pace(3.4f), Pace(1));
        (mind.randomPatrol, mind.patrolRadius) = (true, 3);
        mind.flee = new() { enabled = true, fleeTime = 2.5f, preventCornered = true };
    });

    /// <summary>Comes to a throw's distance and backs away from whoever comes nearer.</summary>
    public static MoveAISetting Cautious() => Watchful("Cautious", sight: 12, angle: 360, mind =>
    {
        (mind.huntingSpeed, mind.fleeSpeed, mind.waypointSpeed) = (Pace(1.8f), Pace(3), Pace(1.2f));
        mind.caution = new()
        {
            enabled = true, useRange = true, range = new(12, threshold: 1), stopRange = new(7, threshold: 0.5f), criticalRange = new(4.5f),
            criticalCancelCasting = true, preventCornered = true,
        };
    });

    public static MoveAISetting Patrol() => Walker("Patrol", static mind => (mind.waypointSpeed, mind.waypointStopDistance) = (Pace(1.3f), 0.4f));

    public static MoveAISetting Follower() => Walker("Follower", static mind =>
        (mind.followLeader, mind.followSpeed, mind.followLeaderRange) = (true, Pace(2), new(1.6f, threshold: 0.4f)));

    private static MoveAISetting Watchful(string name, float sight, float angle, System.Action<MoveAISetting> more) => Walker(name, mind =>
    {
        (mind.useDetection, mind.detectOnlyLeader, mind.detectionTimeout, mind.detectionRange) = (true, true, 0.3f, new(sight));
        mind.detection = [new() { range = new(sight), angle = angle }];
        more(mind);
    });

    private static MoveAISetting Walker(string name, System.Action<MoveAISetting> more)
    {
        var mind = new MoveAISetting(name) { compAdd = true };
        more(mind);
        return mind;
    }

    private static MoveSpeed Pace(float speed) => new(MoveSpeedType.Value, speed);
}

/// <summary>Wherever they have met, both sides take their places.</summary>
internal sealed class MeadowFightBegins : EventContent<TarvBattleStartEvent>
{
    private const int Players = 0, Opponents = 2;

    protected override string Name => "meadow-fight-begins";

    protected override BaseEvent Make() => new BattleStartEvent
    {
        blockPlayer = true,
        startIndex = 0,
        step = InOrder(new SpawnCombatantsStep(), ToTheirPlaces(Opponents, wait: false), ToTheirPlaces(Players, wait: true), new WaitStep { time = new(0.3f) }),
    };

    private static ChangePositionStep ToTheirPlaces(int who, bool wait) => new()
    {
        moveObject = new(who), toObject = true, targetObject = new() { type = StepObjectType.Waypoint, wID = who },
        // They step apart, and nobody turns his back on an opponent.
        move = true, face = false, useSpeed = true, speedType = MoveSpeedType.Value, speed = 2, stopAtTarget = true, secureMove = true, wait = wait,
    };
}

internal sealed class MeadowFightLeft : PracticeEnd
{
    protected override string Name => "meadow-fight-left";

    protected override string[] Verdict => Texts("逃げ切った。", "You get away.", "你逃脱了。");
}
