using System;
using System.Linq;
using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// An opponent strikes: his raise shows the side from which the blow will come, and when it is over he rests, open to
/// every cut.
/// </summary>
internal abstract class BlowEvent : EventContent<TarvBattleEvent>
{
    /// <summary>As his clips number them; one is drawn.</summary>
    protected virtual int[] Ways => [1];

    /// <summary>Seconds of the raise; his clip's own length is <see cref="Clip"/>.</summary>
    protected virtual float Raise => Clip;

    protected virtual float Clip => 0.6f;

    /// <summary>Seconds from the end of the raise until the blade is down.</summary>
    protected virtual float Falls => 0.15f;

    /// <summary>Seconds for which he then rests.</summary>
    protected abstract float Rests { get; }

    protected override BaseEvent Make() => new BattleEvent
    {
        startIndex = 0,
        step = InOrder([.. Lurks > 0 ? [Lurk(Lurks), IsStillNear()] : Array.Empty<BaseEventStep>(), new RandomStep { random = [.. Ways.Select(static way => To($"way {way}"))] }, .. Ways.Select(RaiseTo), .. Strike()]),
    };

    private BaseEventStep RaiseTo(int way) => At($"way {way}", new CorvaneAnimationStep
    {
        parameter = [Number("Atkid", way), Number("AtkAngle", Angle(way)), Number("Pace", Clip / Raise)], next = To("strikes"),
    });

    /// <summary>Seconds from his step until the blade is down.</summary>
    private const float Stroke = 0.15f;

    /// <summary>Most seconds from coming near until he raises his blade. Else whoever comes and goes would choose the time of the blow.</summary>
    protected virtual float Lurks => 0;

    internal static WaitStep Lurk(float seconds) => new() { time = new() { type = NumberValueType.Random, value2 = seconds } };

    /// <summary>Nobody strikes after somebody who has gone meanwhile.</summary>
    private static CheckDistanceStep IsStillNear() => new() { fromObject = new(0), toObject = new(1), check = VariableValueCheck.IsLess, distance = new(2.9f), nextFail = End };

    /// <summary>He turns to the other until the blade is down.</summary>
    protected virtual bool Hunts => false;

    /// <summary>Metres that he leaps back afterwards.</summary>
    protected virtual float StepsBack => 0;

    private BaseEventStep[] Strike() =>
    [
        At("strikes", Change(to: StatusEffectID.Committed, from: StatusEffectID.Open)),
        Begin(Name), new MessageStep { name = "Hunt", addParameter = true, parameter = new() { type = ParameterType.Bool, boolValue = Hunts } },
        new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack },
        new WaitStep { time = new(Raise + Falls - Stroke) },
        .. Turn(),
        new MessageStep { name = "StepIn" },
        new WaitStep { time = new(Stroke) },
        .. Lower(),
        At("rests", new WaitStep { time = new(0.45f) }),
        StepBack(StepsBack, 0),
        new WaitStep { time = new(MathF.Max(0, Rests - 0.45f)) },
    ];

    /// <summary>His blow is over, and he lies open, but not to who would have done the same without it. From "lowers" to "rests".</summary>
    internal static BaseEventStep[] Lower()
    {
        var opens = Change(to: StatusEffectID.Open, from: StatusEffectID.Committed);
        opens.next = To("rests");
        return [At("lowers", OpponentHitEvent.UnlessHas(StatusEffectID.Foreseen, 1, To("covers"))), opens, At("covers", Change(to: StatusEffectID.Covered, from: StatusEffectID.Committed))];
    }

    /// <summary>Whom it fells hears its name.</summary>
    internal static MessageStep Begin(string name) => new() { name = "BeginBlow", addParameter = true, parameter = new() { type = ParameterType.String, stringValue = name } };

    /// <summary>What changes before the last blade is down.</summary>
    protected virtual BaseEventStep[] Turn() => [];

    /// <summary>A long weapon passes by who stands at its bearer's chest.</summary>
    protected static MessageStep MakeRoom(float metres) => new()
    {
        name = "MakeRoom", addParameter = true, parameter = new() { type = ParameterType.Float, floatValue = metres },
    };

    internal static MessageStep StepBack(float metres, int who) => new()
    {
        name = "StepBack", addParameter = true, parameter = new() { type = ParameterType.Float, floatValue = metres }, onObject = new(who),
    };

    internal static ChangeStatusEffectStep Change(StatusEffectID to, StatusEffectID from) => new()
    {
        effect = [new() { effectID = (int)from, effectCast = EffectCast.Remove }, new() { effectID = (int)to, effectCast = EffectCast.Add }],
    };

    internal static CorvaneParameter Number(string name, float value) => new() { name = name, type = CorvaneParameterType.Float, fVal = value };

    /// <summary>Of a way, in degrees upwards from the striker's right.</summary>
    protected virtual float Angle(int way) => (675 - 45 * way) % 360;
}

/// <summary>One plain cut at a time, from above or from a side.</summary>
internal class RoninBlowEvent : BlowEvent
{
    protected override string Name => "ronin-blow";

    protected override float Lurks => 1.6f;

    protected override float Raise => 0.65f;

    protected override int[] Ways => [1, 2, 3, 7, 8];

    protected override float Rests => 1.5f;
}

/// <summary>So slowly that who has just read what to do can do it.</summary>
internal sealed class SlowBlowEvent : RoninBlowEvent
{
    protected override string Name => "slow-blow";

    protected override float Lurks => 0;

    protected override float Raise => 1.3f;

    /// <summary>There is time enough to walk away from it, and nothing to learn by that.</summary>
    protected override bool Hunts => true;
}

internal sealed class HuntingCutEvent : RoninBlowEvent
{
    protected override string Name => "hunting-cut";

    protected override bool Hunts => true;
}

internal class ThrustEvent : BlowEvent
{
    protected override string Name => "thrust";

    protected override float Lurks => 0.8f;

    /// <summary>A point leaves a level stroke.</summary>
    protected override float Angle(int way) => 0;

    protected override float Raise => 0.75f;

    protected override BaseEventStep[] Turn() => [MakeRoom(1.7f)];

    protected override float Falls => 0.35f;

    protected override float Rests => 1.4f;
}

internal sealed class HuntingThrustEvent : ThrustEvent
{
    protected override string Name => "hunting-thrust";

    protected override bool Hunts => true;
}

internal class SweepEvent : BlowEvent
{
    protected override string Name => "sweep";

    protected override float Lurks => 0.8f;

    protected override float Raise => 0.55f;

    protected override BaseEventStep[] Turn() => [MakeRoom(1.5f)];

    protected override float StepsBack => 1;

    protected override int[] Ways => [2];

    /// <summary>From right to left.</summary>
    protected override float Angle(int way) => 180;

    protected override float Falls => 0.35f;

    protected override float Rests => 0.5f;
}

/// <summary>At the legs of who waits behind his guard.</summary>
internal sealed class LowSweepEvent : SweepEvent
{
    protected override string Name => "low-sweep";
}

/// <summary>He leaps back, and comes in again with his foot, under whatever blade waits for him.</summary>
internal class KickEvent : EventContent<TarvBattleEvent>
{
    private const int Kicker = 0, Kicked = 1;

    protected virtual BaseEventStep[] Lurks() => [];

    protected override string Name => "kick";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        startIndex = 0,
        step = InOrder(
        [
            .. Lurks(),
            BlowEvent.Change(to: StatusEffectID.Committed, from: StatusEffectID.Open), BlowEvent.Begin("kick"),
            new MessageStep { name = "Stride", addParameter = true, parameter = new() { type = ParameterType.Vector3, vector3Value = new(0, 0, -0.7f) } },
            new WaitStep { time = new(0.6f) },
            new MessageStep { name = "StepUp", addParameter = true, parameter = new() { type = ParameterType.Float, floatValue = 1 } },
            new CorvaneAnimationStep { usePlay = true, name = "Kick", parameter = [BlowEvent.Number("AtkAngle", 90)] },
            // His foot is there.
            new WaitStep { time = new(0.24f) },
            OpponentHitEvent.UnlessHas(StatusEffectID.SideStep, Kicked, To("lowers")),
            new CheckDistanceStep { fromObject = new(Kicker), toObject = new(Kicked), check = VariableValueCheck.IsLess, distance = new(1.06f), nextFail = To("lowers") },
            new MessageStep { name = "SetAtkAngleToCombatant" }, new CalculateStep(), new MessageStep { name = "FootLands" },
            // A finger that rests would raise the guard again at once.
            HitEvent.Give(StatusEffectID.Staggered, Kicked), BlowEvent.StepBack(0.75f, Kicked),
            BlowEvent.Change(to: StatusEffectID.Covered, from: StatusEffectID.Committed), new WaitStep { time = new(0.6f), next = End },
            .. BlowEvent.Lower(), At("rests", new WaitStep { time = new(1.2f) }),
        ]),
    };
}

/// <summary>Out of a cut that he has caught. It comes when he likes, or one would provoke it and leap by a beat.</summary>
internal sealed class KickBackEvent : KickEvent
{
    protected override string Name => "kick-back";

    protected override BaseEventStep[] Lurks() => [BlowEvent.Lurk(2)];
}

/// <summary>Slow, and nothing stops it.</summary>
internal class HeavyBlowEvent : BlowEvent
{
    protected override string Name => "heavy-blow";

    protected override float Clip => 0.8f;

    protected override float Raise => 0.6f;

    protected override float Falls => 0.55f;

    protected override float Rests => 1.6f;
}

internal sealed class HuntingBlowEvent : HeavyBlowEvent
{
    protected override string Name => "hunting-blow";

    protected override bool Hunts => true;
}

internal sealed class TwinCutsEvent : BlowEvent
{
    protected override string Name => "twin-cuts";

    protected override float Clip => 0.45f;

    /// <summary>His right hand comes first, down to the left.</summary>
    protected override float Angle(int way) => 225;

    /// <summary>And his left one the other way.</summary>
    protected override BaseEventStep[] Turn() => [new CorvaneAnimationStep { parameter = [Number("AtkAngle", 315)] }];

    protected override float Falls => 0.5f;

    protected override float Rests => 0.9f;
}

internal sealed class MasterBlowEvent : BlowEvent
{
    protected override string Name => "master-blow";

    protected override float Lurks => 0.8f;

    protected override bool Hunts => true;

    protected override float Raise => 0.55f;

    protected override int[] Ways => [1, 2, 3, 7, 8];

    protected override float Rests => 0.9f;
}

internal sealed class RiposteEvent : BlowEvent
{
    protected override string Name => "riposte";

    protected override float Raise => 0.6f;

    protected override int[] Ways => [1, 3, 7];

    protected override float Rests => 0.5f;
}
