using System;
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
            At("rests", Wait(blow.Rests)),
        ]),
    };

    /// <summary>Nobody strikes after somebody who has gone meanwhile.</summary>
    private static CheckDistanceStep IsStillNear() =>
        new() { fromObject = new(Striker), toObject = new(Struck), check = VariableValueCheck.IsLess, distance = new(Distances.OutOfReach), nextFail = End };

    private BaseEventStep[] Begins() =>
    [
        At("strikes", Change(StatusEffectID.Open, StatusEffectID.Committed)),
        Tell("BeginBlow", blow.Name), Tell("Hunt", blow.Hunts), Tell("FollowLeaps", blow.Sweeps), Tell("BeStoppable", blow.CanBeStopped),
        .. blow.Width > 0 ? [Tell("FeelBlade", blow.Width)] : Array.Empty<BaseEventStep>(),
    ];

    private BaseEventStep[] Cut() =>
    [
        new RandomStep { random = [.. blow.Ways.Select(static way => To($"way {way}"))] }, .. blow.Ways.Select(RaiseTo),
        .. Begins(), new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack }, Wait(blow.Raise + blow.Falls - blow.Step),
        .. blow.Room > 0 ? [Tell("MakeRoom", blow.Room)] : Array.Empty<BaseEventStep>(),
        .. blow.SecondAngle is { } angle ? [new CorvaneAnimationStep { parameter = [Number("AtkAngle", angle)] }] : Array.Empty<BaseEventStep>(),
        Tell("StepIn"), Wait(blow.Step),
    ];

    private BaseEventStep RaiseTo(int way) => At($"way {way}", new CorvaneAnimationStep
    {
        parameter = [Number("Atkid", way), Number("AtkAngle", blow.Angle ?? (675 - 45 * way) % 360), Number("Pace", blow.Clip / blow.Raise)], next = To("strikes"),
    });

    /// <summary>He leaps back, and comes in again with his foot, under whatever blade waits for him.</summary>
    private BaseEventStep[] Kick() =>
    [
        .. Begins(), Tell("Stride", new Vector3(0, 0, -0.7f)), Wait(blow.Raise),
        Tell("StepUp", 1f), new CorvaneAnimationStep { usePlay = true, name = "Kick", parameter = [Number("AtkAngle", 90)] },
        // His foot is there.
        Wait(0.24f), UnlessHas(Struck, StatusEffectID.SideStep, To("is over")),
        new CheckDistanceStep { fromObject = new(Striker), toObject = new(Struck), check = VariableValueCheck.IsLess, distance = new(Distances.Kick), nextFail = To("is over") },
        Tell("SetAtkAngleToCombatant"), new CalculateStep(), Tell("FootLands"),
        // A finger that rests would raise the guard again at once.
        Give(StatusEffectID.Staggered, Struck), Tell("StepBack", 0.75f, Struck),
    ];
}
