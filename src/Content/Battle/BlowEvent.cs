using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.FightSteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>The event that plays an opponent's blow. It begins when he raises his weapon, and ends after his rest.</summary>
internal sealed class BlowEvent(Blow blow) : EventContent<TarvBattleEvent>
{
    public override object Key => blow;

    protected override string Name => blow.Name;

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = !blow.Kicks,
        step = InOrder(
        [
            UnlessHas(Striker, StatusEffectID.Silent, End),
            // The opponent may have waited before this blow. He gives it up if the player has gone away meanwhile. He also gives it
            // up if another opponent is fighting or stands in his way.
            .. blow.Lurks > 0 ? [IsStillNear(), UnlessHas(Striker, StatusEffectID.Waiting, End)] : Array.Empty<BaseEventStep>(),
            .. blow.Kicks ? Kick() : Cut(),
            // If the player has used the right defence, the opponent is open to a cut now. Otherwise the opponent covers himself.
            At("is over", UnlessHas(Struck, StatusEffectID.Unanswered, To("covers"))), Change(StatusEffectID.Committed, StatusEffectID.Open).Then("rests"),
            At("covers", Change(StatusEffectID.Committed, StatusEffectID.Covered)),
            .. blow is { CanBeStopped: true, Sweeps: false } ? GoesOn() : [],
            At("rests", IfHas(Striker, To("rests fully"), StatusEffectID.Restless)), .. UntilCut(blow.Rests),
            At("rests fully", Wait(blow.Rests)), .. Lingers(LongRest - blow.Rests, End, IfHas(Striker, End, StatusEffectID.Open)),
        ]),
    };

    /// <summary>Returns steps that end the event after the given time, or as soon as a cut makes the opponent cover himself.</summary>
    private static IEnumerable<BaseEventStep> UntilCut(float seconds)
    {
        const float Look = 0.1f;
        // An opponent who already covers himself hasn't been cut, but rests because his blow has succeeded.
        yield return UnlessHas(Striker, StatusEffectID.Covered, To("rests fully"));
        for (var time = Look; time < seconds; time += Look)
        {
            yield return Wait(Look);
            yield return UnlessHas(Striker, StatusEffectID.Covered, End);
        }
        var last = Wait(Look);
        last.next = End;
        yield return last;
    }

    /// <summary>
    /// Returns steps that end the event early if the player has leapt aside. The opponent then goes on fighting without a rest. Used only
    /// for blows that the player should have guarded against instead.
    /// </summary>
    private static BaseEventStep[] GoesOn() => [UnlessHas(Struck, StatusEffectID.SideStep, End)];

    /// <summary>Ends the event if the player has gone out of the opponent's reach.</summary>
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
        .. Lingers(LongRaise - blow.Raise, then: To("raises"), new CorvaneAnimationStep { parameter = [Pace(LongRaise)] }),
        At("raises", Wait(blow.Raise - blow.Step + (blow.SecondAngle != null ? 0 : blow.Falls))),
        // A fighter with two blades steps forward for each of his two cuts, or the first one would miss.
        .. blow.SecondAngle != null ? [Tell("StepIn"), Wait(blow.Falls)] : Array.Empty<BaseEventStep>(),
        .. blow.Room > 0 ? [Tell("MakeRoom", blow.Room)] : Array.Empty<BaseEventStep>(),
        // The second blade is coming now. A leap away from the first blade doesn't protect the player from this one.
        .. blow.SecondAngle is { } angle ? [new CorvaneAnimationStep { parameter = [Number("AtkAngle", angle)] }, Take(StatusEffectID.SideStep, Struck)] : Array.Empty<BaseEventStep>(),
        Tell("StepIn"), Wait(blow.Step),
    ];

    private BaseEventStep RaiseTo(int way) => At($"way {way}", new CorvaneAnimationStep
    {
        parameter = [Number("Atkid", way), Number("AtkAngle", blow.Angle ?? (675 - 45 * way) % 360), Pace(blow.Raise)], next = To("strikes"),
    });

    /// <summary>
    /// Minimum time for which a lenient opponent raises his weapon, or waits before a kick, in seconds. If it were longer, players who leap
    /// aside from every blow would always have caught their breath before the next one.
    /// </summary>
    private const float LongRaise = 0.8f;

    /// <summary>
    /// Minimum time for which a lenient opponent rests after a blow while he is open and no cut has hit him yet, in seconds.
    /// </summary>
    private const float LongRest = 1.45f;

    /// <summary>Returns steps that let a lenient opponent wait longer, or an empty array if the given time isn't positive.</summary>
    /// <param name="then">The step with which all other opponents continue immediately.</param>
    /// <param name="before">Steps that only a lenient opponent takes before he waits.</param>
    private static BaseEventStep[] Lingers(float seconds, int then, params BaseEventStep[] before) =>
        seconds > 0 ? [IfHas(Striker, then, StatusEffectID.Lenient), .. before, Wait(seconds)] : [];

    /// <summary>Returns a setting that lets the clip in which the opponent raises his weapon last for this many seconds.</summary>
    private CorvaneParameter Pace(float seconds) => Number("Pace", blow.Clip / seconds);

    /// <summary>How long the opponent takes to leap back before a kick, in seconds.</summary>
    private const float Landed = 0.4f;

    /// <summary>
    /// Seconds from the beginning of a kick until the opponent chooses the place at which he will kick. Any earlier, the player might still
    /// be sliding back after a parry, and the kick would miss him. Any later, the kick would hit him even after a step aside.
    /// </summary>
    private const float Seen = 0.2f;

    /// <summary>
    /// Waits for the given time. If the player guards, the kick comes immediately, so that the player has no time for another defence.
    /// </summary>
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
        IfHas(Striker, To("comes"), StatusEffectID.Lenient), .. WaitsForGuard(LongRaise - blow.Raise),
        // The opponent may have died meanwhile. Without this check, he would get up again to kick.
        At("comes", new CheckStatusStep { usedObject = new(Striker), req = [new() { status = new() { statusNeeded = StatusNeeded.Death, isDead = false } }], nextFail = End }),
        Tell("StepUp", 1f), new CorvaneAnimationStep { usePlay = true, name = "Kick", parameter = [Number("AtkAngle", 90)] },
        Wait(blow.Falls), UnlessHas(Struck, StatusEffectID.SideStep, To("is over")),
        new CheckDistanceStep { fromObject = new(Striker), toObject = new(Struck), check = VariableValueCheck.IsLess, distance = new(Distances.Kick), nextFail = To("is over") },
        Tell("SetAtkAngleToCombatant"), new CalculateStep(), Tell("FootLands"),
        // Staggers the player. Otherwise a finger that still rests on the screen would raise his guard again immediately.
        Give(StatusEffectID.Staggered, Struck), Tell("StepBack", 0.75f, Struck),
    ];
}
