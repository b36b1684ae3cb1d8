using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// How the people of the north meadow move: some hunt, others flee, keep their distance or patrol. The highwayman fights a lonely traveller by
/// strokes, everybody else in turn-based battles.
/// </summary>
internal static class Meadow
{
    /// <summary>
    /// Returns the AI of a highwayman. He chases any player he sees, but never far from his den. He
    /// spares players with at most 30 % of their life.
    /// </summary>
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

    /// <summary>Returns the AI of a highwayman's accomplice. He goes with the highwayman, and hunts like him.</summary>
    public static MoveAISetting Accomplice()
    {
        var mind = Hunter();
        (mind.name, mind.randomPatrol) = ("Accomplice", false);
        (mind.followLeader, mind.leaderStopHunt, mind.followSpeed, mind.followLeaderRange) = (true, false, Pace(2), new(1.6f, threshold: 0.4f));
        return mind;
    }

    /// <summary>Returns the AI of a timid robber. He runs away from any player he sees, but more slowly than the player can run.</summary>
    public static MoveAISetting Coward() => Watchful("Coward", sight: 8, angle: 360, mind =>
    {
        (mind.fleeSpeed, mind.waypointSpeed) = (Pace(2.8f), Pace(1));
        (mind.randomPatrol, mind.patrolRadius) = (true, 3);
        mind.flee = new() { enabled = true, fleeTime = 2.5f, preventCornered = true };
    });

    /// <summary>
    /// Returns the AI of a fire thrower. He comes just near enough to throw a fire pot, and backs away from a player who comes nearer.
    /// </summary>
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
        mind.useDetection = true;
        mind.detectOnlyLeader = true;
        mind.detectionTimeout = 0.3f;
        mind.detectionRange = new(sight);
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

/// <summary>Opens a fight in the meadow: both sides take their places around the spot where they have met.</summary>
internal sealed class MeadowFightBegins : EventContent<TarvBattleStartEvent>
{
    private const int Players = 0, Opponents = 2;

    protected override string Name => "meadow-fight-begins";

    protected override BaseEvent Make() => new BattleStartEvent
    {
        blockPlayer = true,
        step = InOrder(
            StorySteps.Remember(GameVariables.TakesTurns), new SpawnCombatantsStep(),
            // Lets the fighters stop running and take their stance first. Otherwise their feet would slide.
            new WaitStep { time = new(0.3f) },
            ToTheirPlaces(Opponents, wait: false), ToTheirPlaces(Players, wait: true), ToTheirPlaces(Opponents, wait: true), new WaitStep { time = new(0.3f) }),
    };

    private static ChangePositionStep ToTheirPlaces(int who, bool wait) => new()
    {
        moveObject = new(who), toObject = true, targetObject = new() { type = StepObjectType.Waypoint, wID = who }, ignoreRadius = true,
        // The fighters walk backwards, so that nobody turns his back on an opponent.
        move = true, face = false, useSpeed = true, speedType = MoveSpeedType.Value, speed = 2, stopAtTarget = true, secureMove = true, wait = wait,
    };
}

internal class MeadowFightLost : PracticeLost
{
    protected override string Name => "meadow-fight-lost";

    protected override bool OpponentsStay => true;
}

internal class MeadowFightLeft : PracticeEnd
{
    protected override string Name => "meadow-fight-left";

    protected override bool OpponentsStay => true;

    protected override string[] Verdict => Texts("逃げ切った。", "You get away.", "你逃脱了。");
}

/// <summary>Opens the fight against the highwayman, which is fought by strokes. The first time, a line says how.</summary>
internal sealed class RoadFightBegins : EventContent<TarvBattleStartEvent>
{
    private const int Opponents = 2;

    protected override string Name => "road-fight-begins";

    protected override BaseEvent Make() => new BattleStartEvent
    {
        blockPlayer = true,
        step = InOrder(
            StorySteps.Remember(GameVariables.TakesTurns, holds: false),
            // Plays the sound of the traveller's sword being drawn.
            FightSteps.Tell("AttackSoundOn", "Battou"),
            StorySteps.If(GameVariables.KnowsHighwayman, then: "stance"),
            StorySteps.Remember(GameVariables.KnowsHighwayman), FightSteps.Tell("LetRead", who: Opponents),
            StorySteps.Passes(GUIBoxID.DuelHint, Texts(
                "刃が上がったら押したまま受け、下りたら斬れ。",
                "When his blade rises, press and hold still. When it is down, cut.",
                "他举刀时按住不动格挡，刀落之后再斩。")),
            // Lets both fighters stop running and take their stance first.
            At("stance", new WaitStep { time = new(0.6f) })),
    };
}

/// <summary>Ends the fight because the highwayman has won. His next fight begins with the line that says how to fight him again.</summary>
internal sealed class RoadFightLost : MeadowFightLost
{
    protected override string Name => "road-fight-lost";

    protected override BaseEventStep[] Leaving => [StorySteps.Remember(GameVariables.KnowsHighwayman, holds: false), .. base.Leaving];
}

/// <summary>Ends the fight because the player has walked away from the highwayman. The player can walk on immediately.</summary>
internal sealed class RoadFightLeft : MeadowFightLeft
{
    protected override string Name => "road-fight-left";

    protected override BaseEvent Make() => new BattleEndEvent { step = InOrder([StorySteps.Passes(GUIBoxID.Notice, Verdict), Recovers(), .. Leaving]) };
}
