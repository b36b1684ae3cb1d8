using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.FightSteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>The course that all blows share.</summary>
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
            // Meanwhile a companion may have begun, or come between them.
            .. blow.Lurks > 0 ? [IsStillNear(), UnlessHas(Striker, StatusEffectID.Waiting, End)] : Array.Empty<BaseEventStep>(),
            .. blow.Kicks ? Kick() : Cut(),
            // He lies open to who has answered it.
            At("is over", UnlessHas(Struck, StatusEffectID.Unanswered, To("covers"))), Change(StatusEffectID.Committed, StatusEffectID.Open).Then("rests"),
            At("covers", Change(StatusEffectID.Committed, StatusEffectID.Covered)),
            .. blow is { CanBeStopped: true, Sweeps: false } ? GoesOn() : [],
            At("rests", Wait(blow.Rests)),
        ]),
    };

    /// <summary>Whose blade was only leapt away from has lost nothing by it.</summary>
    private static BaseEventStep[] GoesOn() => [UnlessHas(Struck, StatusEffectID.SideStep, End)];

    /// <summary>Nobody strikes after somebody who has gone meanwhile.</summary>
    private static CheckDistanceStep IsStillNear() =>
        new() { fromObject = new(Striker), toObject = new(Struck), check = VariableValueCheck.IsLess, distance = new(Distances.OutOfReach), nextFail = End };

    private BaseEventStep[] Begins() =>
    [
        // Nobody parries while he strikes, even if he has just covered himself.
        At("strikes", Effects(Striker, (StatusEffectID.Open, EffectCast.Remove), (StatusEffectID.Covered, EffectCast.Remove), (StatusEffectID.Committed, EffectCast.Add))),
        Tell("BeginBlow", blow.Name),
    ];

    private BaseEventStep[] Cut() =>
    [
        new RandomStep { random = [.. blow.Ways.Select(static way => To($"way {way}"))] }, .. blow.Ways.Select(RaiseTo),
        .. Begins(), new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack },
        // The first of two blades has to arrive as well.
        .. blow.SecondAngle != null ? [Wait(blow.Raise - blow.Step), Tell("StepIn"), Wait(blow.Falls)] : new BaseEventStep[] { Wait(blow.Raise + blow.Falls - blow.Step) },
        .. blow.Room > 0 ? [Tell("MakeRoom", blow.Room)] : Array.Empty<BaseEventStep>(),
        // A leap that began before the first blade doesn't outlast the second.
        .. blow.SecondAngle is { } angle ? [new CorvaneAnimationStep { parameter = [Number("AtkAngle", angle)] }, Take(StatusEffectID.SideStep, Struck)] : Array.Empty<BaseEventStep>(),
        Tell("StepIn"), Wait(blow.Step),
    ];

    private BaseEventStep RaiseTo(int way) => At($"way {way}", new CorvaneAnimationStep
    {
        parameter = [Number("Atkid", way), Number("AtkAngle", blow.Angle ?? (675 - 45 * way) % 360), Number("Pace", blow.Clip / blow.Raise)], next = To("strikes"),
    });

    /// <summary>Seconds until he has leapt back.</summary>
    private const float Landed = 0.4f;

    /// <summary>Seconds until somebody can have seen that he leaps, and give way. Until then his parry may still throw the other one back.</summary>
    private const float Seen = 0.2f;

    /// <summary>Nobody who waits behind his guard has time to try something else.</summary>
    private static IEnumerable<BaseEventStep> WaitsForGuard(float seconds)
    {
        const float Look = 0.05f;
        for (var time = 0f; time < seconds; time += Look)
        {
            yield return UnlessHas(Struck, StatusEffectID.Guard, To("comes"));
            yield return Wait(Look);
        }
    }

    /// <summary>He leaps back, and comes in again with his foot, under whatever blade waits for him.</summary>
    private BaseEventStep[] Kick() =>
    [
        .. Begins(), Tell("Stride", new Vector3(0, 0, -0.7f)), Wait(Seen), Tell("TakeAim"), Wait(Landed - Seen), .. WaitsForGuard(blow.Raise - Landed),
        // Or he would stand up for it again.
        At("comes", new CheckStatusStep { usedObject = new(Striker), req = [new() { status = new() { statusNeeded = StatusNeeded.Death, isDead = false } }], nextFail = End }),
        Tell("StepUp", 1f), new CorvaneAnimationStep { usePlay = true, name = "Kick", parameter = [Number("AtkAngle", 90)] },
        // His foot is there.
        Wait(0.24f), UnlessHas(Struck, StatusEffectID.SideStep, To("is over")),
        new CheckDistanceStep { fromObject = new(Striker), toObject = new(Struck), check = VariableValueCheck.IsLess, distance = new(Distances.Kick), nextFail = To("is over") },
        Tell("SetAtkAngleToCombatant"), new CalculateStep(), Tell("FootLands"),
        // A finger that rests would raise the guard again at once.
        Give(StatusEffectID.Staggered, Struck), Tell("StepBack", 0.75f, Struck),
    ];
}
