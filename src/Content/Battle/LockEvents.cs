using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>He comes so near that the blades must lock, and goes back if they don't.</summary>
internal sealed class PressEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "press";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        startIndex = 0,
        step = InOrder(new WaitStep { time = new(0.5f) }, BlowEvent.StepBack(0.6f, 0)),
    };
}

/// <summary>Both push against each other's blade. The player can do something about it, so his action ends at once.</summary>
internal sealed class SwordLockEvent : EventContent<TarvBattleEvent>
{
    private const int Player = 0, Other = 1;

    protected override string Name => "sword-lock";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        startIndex = 0,
        step = InOrder(
            new StopBattleActionsStep { all = false, userObject = new(Other) },
            // Steel meets steel before it grinds.
            new MessageStep { name = "AttackSoundOn", addParameter = true, parameter = new() { type = ParameterType.String, stringValue = "Guard" } },
            HitEvent.Give(StatusEffectID.SwordLock, Player),
            new ChangeStatusEffectStep
            {
                usedObject = new(Other),
                effect =
                [
                    // The blow that he had begun is over.
                    new() { effectID = (int)StatusEffectID.Committed, effectCast = EffectCast.Remove },
                    new() { effectID = (int)StatusEffectID.SwordLock, effectCast = EffectCast.Add }, new() { effectID = (int)StatusEffectID.Held, effectCast = EffectCast.Add },
                ],
            },
            Grab(Player), Grab(Other),
            new CombatantAnimationStep { animate = new(Player), typeID = (int)AnimationTypeID.SwordLock },
            new CombatantAnimationStep { animate = new(Other), typeID = (int)AnimationTypeID.SwordLock }),
    };

    private static ChangeFieldsStep Grab(int who) => new()
    {
        name = "TarvtoPrefabmessageHanler", onObject = new(who),
        fields = new() { field = [new() { fieldName = "isGrabbing", type = ParameterType.Bool, boolValue = true }] },
    };
}

/// <summary>The stroke says where he throws the other, who lies there for a while.</summary>
internal sealed class ThrowEvent : EventContent<TarvBattleEvent>
{
    private const int Thrower = 0, Thrown = 1;

    protected override string Name => "throw";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        startIndex = 0,
        step = InOrder(
            new MessageStep { name = "SetAtkAngleToCombatant" }, new MessageStep { name = "Nage" },
            new CorvaneAnimationStep { animate = new(Thrower), usePlay = true, name = "Nage" },
            new CorvaneAnimationStep { animate = new(Thrown), usePlay = true, name = "Nagerare" },
            new ChangeStatusEffectStep
            {
                usedObject = new(Thrown),
                effect =
                [
                    new() { effectID = (int)StatusEffectID.SwordLock, effectCast = EffectCast.Remove }, new() { effectID = (int)StatusEffectID.Held, effectCast = EffectCast.Remove },
                    new() { effectID = (int)StatusEffectID.Fallen, effectCast = EffectCast.Add }, new() { effectID = (int)StatusEffectID.Wary, effectCast = EffectCast.Add },
                ],
            },
            HitEvent.Give(StatusEffectID.Wary, Thrower),
            // He hits the ground.
            new WaitStep { time = new(0.6f) }, new MessageStep { name = "BigShakeVirtualCamera" }, new CalculateStep { animate = false }, new WaitStep { time = new(0.35f) }),
    };
}

/// <summary>The great cut: slow to begin, and nobody's guard holds it.</summary>
internal sealed class SkillEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "falling-leaf";

    protected override BaseEvent Make() => new BattleEvent
    {
        startIndex = 0,
        step = InOrder(
            // It falls straight down.
            new CorvaneAnimationStep { usePlay = true, name = "DaiGiri", parameter = [new() { name = "AtkAngle", type = CorvaneParameterType.Float, fVal = 270 }] },
            new WaitStep { time = new(0.2f) }, OpponentHitEvent.UnlessHas(StatusEffectID.Foreseen, 0, To("is foreseen")),
            new WaitStep { time = new(0.18f) }, new MessageStep { name = "StepIn" }, At("falls", new WaitStep { time = new(0.7f), next = End }),
            // Whoever has his feet free is gone before it falls.
            At("is foreseen", new MessageStep { name = "GiveWay" }), new WaitStep { time = new(0.18f) }, new MessageStep { name = "FollowWhoStays", next = To("falls") }),
    };
}
