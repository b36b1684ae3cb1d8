using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.FightSteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>The event that plays an opponent's blow, from the moment when he raises his weapon to the pause afterwards.</summary>
internal sealed class BlowEvent(Blow blow) : EventContent<TarvBattleEvent>
{
    public override object Key => blow;

    protected override string Name => blow.Name;

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = !blow.Kicks,
        startIndex = 0,
        step = InOrder(
        [
            // An opponent may wait before he strikes. He gives up the blow if the player has gone away meanwhile, or
            // if a companion strikes first or is in the way.
            .. blow.Lurks > 0 ? [IsStillNear(), UnlessHas(Striker, StatusEffectID.Waiting, End)] : Array.Empty<BaseEventStep>(),
            .. blow.Kicks ? Kick() : Cut(),
            // If the player has answered the blow, the opponent is open to a cut now. Otherwise the opponent covers himself.
            At("is over", UnlessHas(Struck, StatusEffectID.Unanswered, To("covers"))), Change(StatusEffectID.Committed, StatusEffectID.Open).Then("rests"),
            At("covers", Change(StatusEffectID.Committed, StatusEffectID.Covered)),
            .. blow is { CanBeStopped: true, Sweeps: false } ? GoesOn() : [],
            At("rests", Wait(blow.Rests)),
        ]),
    };

    /// <summary>
    /// Lets the opponent go on without a rest if the player has leapt away from the blow. Only for blows that a guard can stop.
    /// </summary>
    private static BaseEventStep[] GoesOn() => [UnlessHas(Struck, StatusEffectID.SideStep, End)];

    /// <summary>Continues only if the player is still near enough to strike at.</summary>
    private static CheckDistanceStep IsStillNear() =>
        new() { fromObject = new(Striker), toObject = new(Struck), check = VariableValueCheck.IsLess, distance = new(Distances.OutOfReach), nextFail = End };

    private BaseEventStep[] Begins() =>
    [
        // An opponent can't parry during his own blow, even if he was covering himself just before.
        At("strikes", Effects(Striker, (StatusEffectID.Open, EffectCast.Remove), (StatusEffectID.Covered, EffectCast.Remove), (StatusEffectID.Committed, EffectCast.Add))),
        Tell("BeginBlow", blow.Name),
    ];

    private BaseEventStep[] Cut() =>
    [
        new RandomStep { random = [.. blow.Ways.Select(static way => To($"way {way}"))] }, .. blow.Ways.Select(RaiseTo),
        .. Begins(), new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack },
        // A fighter with two blades steps forward for each of his two cuts, or the first one would miss.
        .. blow.SecondAngle != null ? [Wait(blow.Raise - blow.Step), Tell("StepIn"), Wait(blow.Falls)] : new BaseEventStep[] { Wait(blow.Raise + blow.Falls - blow.Step) },
        .. blow.Room > 0 ? [Tell("MakeRoom", blow.Room)] : Array.Empty<BaseEventStep>(),
        // From now on, a leap away from the first blade doesn't protect the player any more. The second blade can still hit him.
        .. blow.SecondAngle is { } angle ? [new CorvaneAnimationStep { parameter = [Number("AtkAngle", angle)] }, Take(StatusEffectID.SideStep, Struck)] : Array.Empty<BaseEventStep>(),
        Tell("StepIn"), Wait(blow.Step),
    ];

    private BaseEventStep RaiseTo(int way) => At($"way {way}", new CorvaneAnimationStep
    {
        parameter = [Number("Atkid", way), Number("AtkAngle", blow.Angle ?? (675 - 45 * way) % 360), Number("Pace", blow.Clip / blow.Raise)], next = To("strikes"),
    });

    /// <summary>How long the opponent takes to leap back before a kick, in seconds.</summary>
    private const float Landed = 0.4f;

    /// <summary>
    /// Seconds from the beginning of a kick until the opponent aims at the player. Earlier, the player
    /// may still be pushed back by a parry. Later, the kick would follow his step aside.
    /// </summary>
    private const float Seen = 0.2f;

    /// <summary>Waits for some time. If the player guards, continues at once, so that he has no time for another defence.</summary>
    private static IEnumerable<BaseEventStep> WaitsForGuard(float seconds)
    {
        const float Look = 0.05f;
        for (var time = 0f; time < seconds; time += Look)
        {
            yield return UnlessHas(Struck, StatusEffectID.Guard, To("comes"));
            yield return Wait(Look);
        }
    }

    /// <summary>
    /// Returns the steps of a kick: the opponent leaps back, then comes forward again and kicks, below the player's blade.
    /// </summary>
    private BaseEventStep[] Kick() =>
    [
        .. Begins(), Tell("Stride", new Vector3(0, 0, -0.7f)), Wait(Seen), Tell("TakeAim"), Wait(Landed - Seen), .. WaitsForGuard(blow.Raise - Landed),
        // The opponent may have died meanwhile. Without this check, he would get up again to kick.
        At("comes", new CheckStatusStep { usedObject = new(Striker), req = [new() { status = new() { statusNeeded = StatusNeeded.Death, isDead = false } }], nextFail = End }),
        Tell("StepUp", 1f), new CorvaneAnimationStep { usePlay = true, name = "Kick", parameter = [Number("AtkAngle", 90)] },
        // Waits until his foot reaches the player.
        Wait(0.24f), UnlessHas(Struck, StatusEffectID.SideStep, To("is over")),
        new CheckDistanceStep { fromObject = new(Striker), toObject = new(Struck), check = VariableValueCheck.IsLess, distance = new(Distances.Kick), nextFail = To("is over") },
        Tell("SetAtkAngleToCombatant"), new CalculateStep(), Tell("FootLands"),
        // Staggers the player, so that a finger that still rests on the screen doesn't raise his guard again at once.
        Give(StatusEffectID.Staggered, Struck), Tell("StepBack", 0.75f, Struck),
    ];
}
