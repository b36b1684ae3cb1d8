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
        step = InOrder([new RandomStep { random = [.. Ways.Select(static way => To($"way {way}"))] }, .. Ways.Select(RaiseTo), .. Strike()]),
    };

    private BaseEventStep RaiseTo(int way) => At($"way {way}", new CorvaneAnimationStep
    {
        parameter = [Number("Atkid", way), Number("AtkAngle", Angle(way)), Number("Pace", Clip / Raise)], next = To("strikes"),
    });

    /// <summary>Seconds from his step until the blade is down.</summary>
    private const float Stroke = 0.15f;

    /// <summary>Metres that he leaps back afterwards.</summary>
    protected virtual float StepsBack => 0;

    private BaseEventStep[] Strike() =>
    [
        At("strikes", Change(to: StatusEffectID.Committed, from: StatusEffectID.Open)),
        // Whom it fells hears its name.
        new MessageStep { name = "BeginBlow", addParameter = true, parameter = new() { type = ParameterType.String, stringValue = Name } },
        new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack },
        new WaitStep { time = new(Raise + Falls - Stroke) },
        .. Turn(),
        new MessageStep { name = "StepIn" },
        new WaitStep { time = new(Stroke) },
        Change(to: StatusEffectID.Open, from: StatusEffectID.Committed),
        new WaitStep { time = new(0.45f) },
        StepBack(StepsBack, 0),
        new WaitStep { time = new(MathF.Max(0, Rests - 0.45f)) },
    ];

    /// <summary>What changes before the last blade is down.</summary>
    protected virtual BaseEventStep[] Turn() => [];

    internal static MessageStep StepBack(float metres, int who) => new()
    {
        name = "StepBack", addParameter = true, parameter = new() { type = ParameterType.Float, floatValue = metres }, onObject = new(who),
    };

    private static ChangeStatusEffectStep Change(StatusEffectID to, StatusEffectID from) => new()
    {
        effect = [new() { effectID = (int)from, effectCast = EffectCast.Remove }, new() { effectID = (int)to, effectCast = EffectCast.Add }],
    };

    protected static CorvaneParameter Number(string name, float value) => new() { name = name, type = CorvaneParameterType.Float, fVal = value };

    /// <summary>Of a way, in degrees upwards from the striker's right.</summary>
    protected virtual float Angle(int way) => (675 - 45 * way) % 360;
}

/// <summary>One plain cut at a time, from above or from a side.</summary>
internal sealed class RoninBlowEvent : BlowEvent
{
    protected override string Name => "ronin-blow";

    protected override float Raise => 0.65f;

    protected override int[] Ways => [1, 2, 3, 7, 8];

    protected override float Rests => 1.5f;
}

internal sealed class ThrustEvent : BlowEvent
{
    protected override string Name => "thrust";

    /// <summary>A point leaves a level stroke.</summary>
    protected override float Angle(int way) => 0;

    protected override float Raise => 0.75f;

    protected override float Falls => 0.35f;

    protected override float Rests => 1.4f;
}

internal sealed class SweepEvent : BlowEvent
{
    protected override string Name => "sweep";

    protected override float Raise => 0.55f;

    protected override float StepsBack => 1;

    protected override int[] Ways => [2];

    /// <summary>From right to left.</summary>
    protected override float Angle(int way) => 180;

    protected override float Falls => 0.35f;

    protected override float Rests => 0.5f;
}

/// <summary>Slow, and nothing stops it.</summary>
internal sealed class HeavyBlowEvent : BlowEvent
{
    protected override string Name => "heavy-blow";

    protected override float Clip => 0.8f;

    protected override float Raise => 0.6f;

    protected override float Falls => 0.55f;

    protected override float Rests => 1.6f;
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
