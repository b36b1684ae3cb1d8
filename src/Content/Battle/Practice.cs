using System.Numerics;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.FightSteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// Plays a cut in fights with a battle menu: the fighter runs up to his target, strikes, and returns to
/// his place. His blade hurts nobody on the way.
/// </summary>
internal class MeasuredCutEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "measured-cut";

    /// <summary>The steps before the fighter runs up to his target.</summary>
    protected virtual BaseEventStep[] Begins => [];

    /// <summary>The direction of the cut, see <see cref="Aim"/>.</summary>
    protected virtual BaseEventStep Direction => Aim(2, 225);

    /// <summary>The steps that follow the first cut if the opponent hasn't stopped it, for example a second cut.</summary>
    protected virtual BaseEventStep[] Follows => [];

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false, resetLook = true,
        step = InOrder(
        [
            .. Begins, Run(to: new(Struck), distance: 1.8f, speed: 4.2f),
            // Slows down before the blow, since a sudden change from a run to the blow's stance would look like a jump.
            Run(to: new(Struck), distance: 1.3f, speed: 2), Wait(0.05f),
            Direction, Tell("StepIntoBlow"), .. StrikeDown(),
            new CalculateStep { useBlock = true, nextBlock = To("stopped") },
            Tell("BladeBites"), .. Follows, Wait(0).Then("rests"),
            At("stopped", Tell("BladeIsStopped")),
            new ShowNotificationStep { usedObject = new(Struck), textSettings = StatusValues.BesideHead(Texts("受け流し", "Parried", "招架"), ColorID.Paper, ColorID.Ink) },
            At("rests", Wait(0.5f)),
            // The fighter leaps out of his opponent's reach, and then walks backwards to his place.
            Tell("Stride", new Vector3(0, 0, -1.3f)), Wait(0.4f),
            StepBack(to: new() { type = StepObjectType.Waypoint }),
        ]),
    };
}

/// <summary>Plays a double cut: the blade comes down, turns, and cuts upwards.</summary>
internal sealed class SwallowsTurnEvent : MeasuredCutEvent
{
    protected override string Name => "swallows-turn";

    protected override BaseEventStep[] Follows => [Wait(0.2f), Aim(6, 45), new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack }];
}

/// <summary>Lets a fighter raise his sword over his head. He holds it there until his next turn, so that the player has time to defend himself.</summary>
internal sealed class TakesAimEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "takes-aim";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false, calcNeeded = true,
        step = InOrder(
            Give(StatusEffectID.Aims),
            StorySteps.Passes(GUIBoxID.Notice, Texts("片目が刀を振りかぶった。", "One-Eye raises his blade.\nA heavy blow comes next.", "独眼举起刀，要重重劈下。")),
            Wait(0.9f), new CalculateStep()),
    };
}

/// <summary>Brings a raised sword straight down.</summary>
internal sealed class AimedCutEvent : MeasuredCutEvent
{
    protected override string Name => "aimed-cut";

    protected override BaseEventStep[] Begins => [Take(StatusEffectID.Aims)];

    protected override BaseEventStep Direction => Aim(1, 270);
}

/// <summary>Lets a fighter eat, take medicine or catch his breath. Meanwhile he lowers his sword.</summary>
internal sealed class RecoverEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "recover";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false, calcNeeded = true,
        step = InOrder(
            Tell("HoldArms", "Opened"), Tell("AttackSoundOn", "Cloth"), Wait(0.55f), new CalculateStep(), Wait(0.7f),
            Tell("HoldArms", "Empty"), Wait(0.2f)),
    };
}

/// <summary>Lets the player retreat from a fight with a battle menu: he leaps back and walks away, which ends the fight.</summary>
internal sealed class RetreatEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "retreat";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false, calcNeeded = true,
        step = InOrder(
            Tell("Stride", new Vector3(0, 0, -1.2f)), Wait(0.5f),
            new ChangePositionStep
            {
                moveObject = new(Striker), position = new(new Vector3(0, 0, -4)), localPosition = true, ignoreRadius = true, face = false,
                move = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = 2, stopAtTarget = true, secureMove = true,
            },
            new CalculateStep()),
    };
}

/// <summary>Opens a practice fight. The pupils come in from the edge of the ring, and the player's side takes its places opposite them.</summary>
internal class PracticeBegins : EventContent<TarvBattleStartEvent>
{
    protected override string Name => "practice-begins";

    /// <summary>
    /// The event's first steps, which explain how to fight. Empty for fights with a battle menu,
    /// since the menu explains its commands itself.
    /// </summary>
    protected virtual BaseEventStep[] Rules => [];

    /// <summary>How fast the player's side takes its places, in metres per second.</summary>
    protected virtual float Pace => 4;

    private const int Players = 0, Opponents = 2;

    /// <summary>How far a pupil walks from the edge of the ring to his place, in metres.</summary>
    private const float Edge = 4;

    /// <summary>How fast the pupils walk to their places, in metres per second.</summary>
    private const float PupilsPace = 2.8f;

    protected override BaseEvent Make() => new BattleStartEvent
    {
        blockPlayer = true,
        step = InOrder(
        [
            .. Rules,
            new SpawnCombatantsStep(),
            new ChangePositionStep { moveObject = new(Opponents), position = new(new Vector3(0, 0, -Edge)), localPosition = true },
            // Plays the sound of the traveller's sword being drawn.
            Tell("AttackSoundOn", "Battou"),
            WalkIn(Opponents, PupilsPace, wait: false),
            WalkIn(Players, Pace, wait: true),
            WalkIn(Opponents, PupilsPace, wait: true),
        ]),
    };

    /// <summary>Lets one side walk to its places in the ring.</summary>
    private static ChangePositionStep WalkIn(int side, float speed, bool wait) => new()
    {
        moveObject = new(side), toObject = true, targetObject = new() { type = StepObjectType.Waypoint, wID = side }, ignoreRadius = true,
        move = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = speed, stopAtTarget = true, secureMove = true, wait = wait,
    };
}

/// <summary>Opens a practice duel, which is fought with strokes.</summary>
internal sealed class BoutBegins : PracticeBegins
{
    protected override string Name => "bout-begins";

    protected override float Pace => 2.4f;

    protected override BaseEventStep[] Rules =>
    [
        // The player walks in with his blade raised. If he ran, he would stop in the middle of a stride.
        new CorvaneAnimationStep { parameter = [new() { name = "OnTargeted", bVal = true }] },
        StorySteps.Passes(GUIBoxID.RingHint, Texts(
            "線を引けば斬る。\n押したまま止めれば受ける。\n輪の外へ出れば終わり。",
            "Draw a stroke to cut.\nPress and hold still to guard.\nStep out of the ring to end it.",
            "划一笔便斩。\n按住不动便格挡。\n走出圈外就结束。")),
    ];
}

/// <summary>
/// Ends a fight in the practice yard or the meadow. The player's whole group recovers, even fallen members. The opponents disappear,
/// unless they live where the fight took place.
/// </summary>
internal abstract class PracticeEnd : EventContent<TarvBattleEndEvent>
{
    private const int Players = 0, Opponents = 2;

    protected abstract string[] Verdict { get; }

    /// <summary>
    /// Whether the opponents live where the fight took place. They stay there and recover, even fallen ones, so the player gains nothing from
    /// them yet. Otherwise, their figures are removed, even of those who are still standing, and created again when they are needed.
    /// </summary>
    protected virtual bool OpponentsStay => false;

    protected virtual BaseEventStep[] Leaving => !OpponentsStay ? [new DestroyCombatantsStep()] :
    [
        // The event's actors don't include the fallen.
        new SearchCombatantsStep { userObject = new(Players), addPlayerGroup = false, isEnemy = Consider.Yes, isDead = Consider.Yes, foundObject = new() { objectKey = new("fallen") } },
        new ReviveAnimationEventStep { usedObject = new() { type = StepObjectType.FoundObjects, objectKey = new("fallen") }, startAutoAnimation = true },
        new RegenerateStep { usedObject = new(Opponents), wholeGroup = true, reviveDead = true },
        new DestroyCombatantsStep { all = false, usedObject = new(Players) },
    ];

    protected override BaseEvent Make() => new BattleEndEvent
    {
        blockPlayer = true,
        blockActorMoveAI = true,
        step = InOrder(
        [
            Wait(0.6f),
            // The verdict stays longer than this. Players who have already read it don't have to wait for it.
            StorySteps.Passes(GUIBoxID.Notice, Verdict), Wait(1.8f),
            OpponentsStay ? new ClearBattleGainsStep() : new CollectBattleGainsStep { collectGains = new() { display = true } },
            new ReviveAnimationEventStep { usedObject = new(Players), startAutoAnimation = true, wait = true },
            Recovers(),
            .. Leaving,
        ]),
    };

    protected static RegenerateStep Recovers() => new() { usedObject = new(Players), wholeGroup = true, reviveDead = true };
}

internal sealed class PracticeWon : PracticeEnd
{
    protected override string Name => "practice-won";

    protected override string[] Verdict => Texts("勝負あった。見事。", "Well struck. You win.", "漂亮。你赢了。");
}

internal class PracticeLost : PracticeEnd
{
    protected override string Name => "practice-lost";

    protected override string[] Verdict => Texts("敗れた。\n立って、もう一度。", "Beaten. Get up, and try again.", "输了。站起来，再来。");
}

internal class PracticeLeft : PracticeEnd
{
    protected override string Name => "practice-left";

    protected override string[] Verdict => Texts("間合いを切った。", "You step out of the ring.", "你退出了场地。");
}

/// <summary>Ends a practice duel because the player has walked out of the ring. The player can walk on immediately.</summary>
internal sealed class BoutLeft : PracticeLeft
{
    protected override string Name => "bout-left";

    protected override BaseEvent Make() => new BattleEndEvent { step = InOrder(StorySteps.Passes(GUIBoxID.Notice, Verdict), Recovers(), new DestroyCombatantsStep()) };
}
