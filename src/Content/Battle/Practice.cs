using System.Numerics;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.FightSteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// A cut in a fight that leaves time to think: he runs up to his target, strikes, and returns to his place. Nobody's blade is
/// dangerous on the way.
/// </summary>
internal class MeasuredCutEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "measured-cut";

    /// <summary>What follows a cut that nobody has stopped.</summary>
    protected virtual BaseEventStep[] Follows => [];

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false, resetLook = true, startIndex = 0,
        step = InOrder(
        [
            Run(to: new(Struck), distance: 1.8f, speed: 4.2f),
            // His legs would leap from a run into the blow.
            Run(to: new(Struck), distance: 1.3f, speed: 2), Wait(0.05f),
            Aim(2, 225), Tell("StepIntoBlow"), .. StrikeDown(),
            new CalculateStep { useBlock = true, nextBlock = To("stopped") },
            Tell("BladeBites"), .. Follows, Wait(0).Then("rests"),
            At("stopped", Tell("BladeIsStopped")),
            At("rests", Wait(0.5f)),
            // He leaps out of the other's reach, and walks the rest.
            Tell("Stride", new Vector3(0, 0, -1.3f)), Wait(0.4f),
            StepBack(),
        ]),
    };

    /// <param name="way">As the clips number it.</param>
    /// <param name="angle">In degrees upwards from his right.</param>
    protected static CorvaneAnimationStep Aim(int way, float angle) => new() { parameter = [Number("Atkid", way), Number("AtkAngle", angle)] };

    /// <param name="distance">How far from the middle of his target he stops, in metres.</param>
    private static ChangePositionStep Run(EventObjectSetting to, float distance, float speed) => new()
    {
        moveObject = new(Striker), toObject = true, targetObject = to, distance = distance, ignoreRadius = true,
        // A follower stops as soon as he touches the other one's arms, and that at a run.
        followPosition = false,
        move = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = speed, stopAtTarget = true, secureMove = true, wait = true,
    };

    /// <summary>Nobody turns his back on an opponent.</summary>
    private static ChangePositionStep StepBack()
    {
        var back = Run(to: new() { type = StepObjectType.Waypoint }, distance: 0, speed: 2);
        back.face = false;
        return back;
    }
}

/// <summary>The blade that has come down turns, and cuts upwards.</summary>
internal sealed class SwallowsTurnEvent : MeasuredCutEvent
{
    protected override string Name => "swallows-turn";

    protected override BaseEventStep[] Follows => [Wait(0.2f), Aim(6, 45), new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack }];
}

/// <summary>Somebody eats, takes medicine or gets his breath back: he lowers his sword meanwhile.</summary>
internal sealed class RecoverEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "recover";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false, calcNeeded = true, startIndex = 0,
        step = InOrder(Hold("Opened"), Tell("AttackSoundOn", "Cloth"), Wait(0.55f), new CalculateStep(), Wait(0.7f), Hold("Empty"), Wait(0.2f)),
    };

    /// <summary>With the upper body alone.</summary>
    private static CorvaneAnimationStep Hold(string state) => new() { usePlay = true, name = state, layer = 1 };
}

/// <summary>The player leaps out of reach, and with that the fight is over. While that is said he steps out of the ring.</summary>
internal sealed class RetreatEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "retreat";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false, calcNeeded = true, startIndex = 0,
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

/// <summary>The pupils wait already, and the player's side takes its places before them.</summary>
internal class PracticeBegins : EventContent<TarvBattleStartEvent>
{
    protected override string Name => "practice-begins";

    /// <summary>What no menu tells.</summary>
    protected virtual BaseEventStep[] Rules => [];

    /// <summary>How fast the player's side takes its places, in metres a second.</summary>
    protected virtual float Pace => 4;

    protected override BaseEvent Make() => new BattleStartEvent
    {
        blockPlayer = true,
        startIndex = 0,
        step = InOrder(
        [
            .. Rules,
            new SpawnCombatantsStep(),
            // The traveller draws his sword.
            Tell("AttackSoundOn", "Battou"),
            new ChangePositionStep
            {
                moveObject = new(0), toObject = true, targetObject = new() { type = StepObjectType.Waypoint }, ignoreRadius = true,
                move = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = Pace, stopAtTarget = true, secureMove = true, wait = true,
            },
        ]),
    };
}

/// <summary>One against one, by strokes.</summary>
internal sealed class BoutBegins : PracticeBegins
{
    protected override string Name => "bout-begins";

    protected override float Pace => 2.4f;

    protected override BaseEventStep[] Rules =>
    [
        // He comes in with his blade before him. A run would end in the middle of a stride.
        new CorvaneAnimationStep { parameter = [new() { name = "OnTargeted", bVal = true }] },
        new ShowDialogueStep
        {
            dialogue = new()
            {
                guiBoxID = (int)GUIBoxID.RingHint, type = DialogueType.AutoClose, time = new(9), blockAccept = true,
                message = Texts(
                    "線を引けば斬る。\n押したまま止めれば受ける。\n輪の外へ出れば終わり。",
                    "Draw a stroke to cut.\nPress and hold still to guard.\nStep out of the ring to end it.",
                    "划一笔便斩。\n按住不动便格挡。\n走出圈外就结束。"),
            },
        },
    ];
}

/// <summary>A practice fight is over, and all go on as if it had never been.</summary>
internal abstract class PracticeEnd : EventContent<TarvBattleEndEvent>
{
    private const int Players = 0;

    protected abstract string[] Verdict { get; }

    protected override BaseEvent Make() => new BattleEndEvent
    {
        blockPlayer = true,
        startIndex = 0,
        step = InOrder(
            Wait(0.6f),
            Tells(wait: true),
            new CollectBattleGainsStep { collectGains = new() { display = true } },
            new ReviveAnimationEventStep { usedObject = new(Players), startAutoAnimation = true, wait = true },
            Recovers(),
            // Whoever has not fallen goes too, and a companion until he is needed again; the next fight brings new ones.
            new DestroyCombatantsStep()),
    };

    protected ShowDialogueStep Tells(bool wait) => new()
    {
        dialogue = new() { guiBoxID = (int)GUIBoxID.Notice, type = DialogueType.AutoClose, time = new(1.8f), wait = wait, blockAccept = true, message = Verdict },
    };

    protected static RegenerateStep Recovers() => new() { usedObject = new(Players), wholeGroup = true, reviveDead = true };
}

internal sealed class PracticeWon : PracticeEnd
{
    protected override string Name => "practice-won";

    protected override string[] Verdict => Texts("勝負あった。見事。", "Well struck. You win.", "漂亮。你赢了。");
}

internal sealed class PracticeLost : PracticeEnd
{
    protected override string Name => "practice-lost";

    protected override string[] Verdict => Texts("敗れた。\n立って、もう一度。", "Beaten. Get up, and try again.", "输了。站起来，再来。");
}

internal class PracticeLeft : PracticeEnd
{
    protected override string Name => "practice-left";

    protected override string[] Verdict => Texts("間合いを切った。", "You step out of the ring.", "你退出了场地。");
}

/// <summary>The player has walked out of the ring, and nothing keeps him from walking on.</summary>
internal sealed class BoutLeft : PracticeLeft
{
    protected override string Name => "bout-left";

    protected override BaseEvent Make() => new BattleEndEvent { startIndex = 0, step = InOrder(Tells(wait: false), Recovers(), new DestroyCombatantsStep()) };
}
