using System;
using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>The blade hurts for as long as the cut is played.</summary>
internal sealed class CutEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "cut";

    protected override BaseEvent Make() => new BattleEvent
    {
        startIndex = 0,
        step = InOrder(HitEvent.Give(StatusEffectID.Reaching, 0), new MessageStep { name = "StepIn" }, new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack, wait = true }),
    };
}

/// <summary>A blade has met a body: what comes of it is settled, and then both fighters show it.</summary>
internal abstract class HitEvent : EventContent<TarvBattleEvent>
{
    protected const int Striker = 0, Struck = 1;

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false, startIndex = 0,
        step = InOrder(
        [
            .. BeforeHit(),
            // The body bends along the cut.
            new MessageStep { name = "SetAtkAngleToCombatant" }, .. Calculate(),
            At("bites", new MessageStep { name = "BladeBites" }), .. AndEnd(AfterHit()),
            At("stopped", new MessageStep { name = "BladeIsStopped" }), .. AfterBlock(),
        ]),
    };

    /// <summary>What is settled leads to "bites" or "stopped".</summary>
    protected virtual BaseEventStep[] Calculate() => [Settles()];

    protected static CalculateStep Settles(float share = 1) => new()
    {
        setFactor = share != 1, dmgFactor = share != 1 ? new(share) : null, useBlock = true, next = To("bites"), nextBlock = To("stopped"),
    };

    /// <param name="otherwise">The step that follows when he has none of them.</param>
    protected static CheckStatusStep HasAny(int who, int otherwise, params StatusEffectID[] effects) => new()
    {
        usedObject = new(who), needed = Needed.One, req = Array.ConvertAll(effects, BattleAIs.Is), nextFail = otherwise,
    };

    private static BaseEventStep[] AndEnd(BaseEventStep[] steps)
    {
        steps[^1].next = End;
        return steps;
    }

    /// <summary>The event begins with these.</summary>
    protected virtual BaseEventStep[] BeforeHit() => [];

    protected abstract BaseEventStep[] AfterHit();

    protected abstract BaseEventStep[] AfterBlock();

    /// <summary>What the stage counts as its score.</summary>
    protected static ChangeGameVariableStep Score(float points) => new() { change = new() { gameVariable = [Combatants.Gain("StackedMoney", points)] } };

    protected static ChangeStatusEffectStep Change(int of, StatusEffectID to, StatusEffectID from) => new()
    {
        usedObject = new(of),
        effect = [new() { effectID = (int)from, effectCast = EffectCast.Remove }, new() { effectID = (int)to, effectCast = EffectCast.Add }],
    };

    internal static ChangeStatusEffectStep Take(StatusEffectID effect, int from) => new()
    {
        usedObject = new(from), effect = [new() { effectID = (int)effect, effectCast = EffectCast.Remove }],
    };

    internal static ChangeStatusEffectStep Give(StatusEffectID effect, int to) => new()
    {
        usedObject = new(to), effect = [new() { effectID = (int)effect, effectCast = EffectCast.Add }],
    };
}

/// <summary>
/// Whom he hits covers himself, so that no row of cuts fells anybody; whom he doesn't may answer. The game remembers the way
/// of the last cut that arrived, since masters do.
/// </summary>
internal sealed class SwordsmanHitEvent : HitEvent
{
    /// <summary>Percent of the cuts that a master catches: all that come like the one before.</summary>
    internal const string Foresight = "foresight";
    private const string Way = "way of the cut", WayBefore = "way of the cut before";

    protected override string Name => "swordsman-hit";

    protected override BaseEventStep[] BeforeHit() =>
    [
        new FunctionToVariableStep
        {
            key = new(Way), functionObject = new(Striker), name = "StateAnimator",
            method = new() { functionName = "GetFloat", parameter = [new() { type = ParameterType.String, stringValue = "Atkid" }] },
        },
        Set(Foresight, new(60)),
        HasAny(Striker, To("remembers"), StatusEffectID.Foreseen), Set(Foresight, new(100)),
        At("remembers", new CheckGameVariableStep
        {
            condition = new() { gameVariable = [new() { key = new(Way), type = GameVariableType.Float, floatValue = new() { type = NumberValueType.GameVariable, name = WayBefore } }] },
            nextFail = To("another way"),
        }),
        Set(Foresight, new(300)),
        At("another way", Set(WayBefore, new() { type = NumberValueType.GameVariable, name = Way })),
    ];

    /// <summary>Nobody wins by cutting into blows while he leaps about or backs away from them, nor the first lesson by cutting into those that it is about.</summary>
    protected override BaseEventStep[] Calculate() =>
    [
        HasAny(Struck, To("plain"), StatusEffectID.Committed),
        new CheckGameVariableStep
        {
            condition = new() { gameVariable = [new() { key = new(GameVariables.Learns), type = GameVariableType.Bool }] }, next = To("grazes"), nextFail = To("backs away"),
        },
        At("backs away", HasAny(Striker, To("plain"), StatusEffectID.Foreseen)),
        HasAny(Striker, To("plain"), StatusEffectID.Circling, StatusEffectID.SideStep, StatusEffectID.Winded),
        At("grazes", Settles(0.12f)), At("plain", Settles()),
    ];

    private static ChangeGameVariableStep Set(string variable, FloatValue value) =>
        new() { change = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.Float, floatValue = value }] } };

    protected override BaseEventStep[] AfterHit() =>
    [
        Score(5),
        // The blow has brought him to his senses, too: he covers himself in earnest.
        Change(Struck, to: StatusEffectID.Covered, from: StatusEffectID.Staggered), Take(StatusEffectID.Open, Struck),
    ];

    protected override BaseEventStep[] AfterBlock() =>
    [
        Give(StatusEffectID.Staggered, Striker),
        // Nobody shall know which, but a guard after every cut would catch all ripostes. Nothing happens for those who never learned them.
        new RandomStep { random = [To("ripostes"), To("kicks"), To("kicks"), To("kicks")] },
        At("ripostes", Answers(AbilityID.Riposte)), At("kicks", Answers(AbilityID.KickBack)),
    ];

    private static UseBattleActionStep Answers(AbilityID with) => new()
    {
        userObject = new(Struck), setTarget = true, targetObject = new(Striker), next = End,
        actionSettings = new() { type = ActionSelectType.Ability, abilityID = (int)with },
    };
}

/// <summary>Who has caught a blow can answer it, also with a light tap.</summary>
internal class OpponentHitEvent : HitEvent
{
    protected override string Name => "opponent-hit";

    private const int Camera = 2;

    /// <summary>In these states he feels the blow twice.</summary>
    protected virtual StatusEffectID[] Careless => [StatusEffectID.Winded];

    protected override BaseEventStep[] Calculate() =>
    [
        HasAny(Struck, To("plain"), Careless),
        Settles(2.2f), At("plain", Settles()),
    ];

    /// <summary>Who steps aside is missed.</summary>
    protected override BaseEventStep[] BeforeHit() => [UnlessHas(StatusEffectID.SideStep, Struck, End)];

    /// <param name="next">The step that follows when he has it.</param>
    internal static CheckStatusStep UnlessHas(StatusEffectID effect, int who, int next) => new()
    {
        usedObject = new(who), nextFail = next, req = [new() { status = new() { statusNeeded = StatusNeeded.StatusEffect, selectionID = (int)effect } }],
    };

    protected override BaseEventStep[] AfterHit() =>
    [
        Give(StatusEffectID.Staggered, Struck),
        // The picture's edge turns red for a moment.
        new MessageStep { name = "VignetteEffect", addParameter = true, parameter = new() { type = ParameterType.Bool, boolValue = true }, onObject = new(Camera) },
    ];

    protected override BaseEventStep[] AfterBlock() =>
    [
        UnlessHas(StatusEffectID.Foreseen, Struck, End), Score(10),
        // Thrown back, his blade no longer covers him.
        Change(Striker, to: StatusEffectID.Staggered, from: StatusEffectID.Covered), Give(StatusEffectID.Opening, Struck),
    ];
}

/// <summary>Who cuts into the blow runs into it; who has leapt aside from it has done right.</summary>
internal class PunishingHitEvent : OpponentHitEvent
{
    protected override string Name => "punishing-hit";

    protected override StatusEffectID[] Careless => [StatusEffectID.Reaching];
}

/// <summary>Who leaps about and cuts at random has neither the breath nor the blade to soften it.</summary>
internal sealed class HuntingHitEvent : OpponentHitEvent
{
    protected override string Name => "hunting-hit";

    protected override StatusEffectID[] Careless => [StatusEffectID.Winded, StatusEffectID.Reaching];
}

/// <summary>The weight of the weapon throws the struck one out of reach. Who holds it keeps his ground, and can answer.</summary>
internal sealed class ThrowingHitEvent : PunishingHitEvent
{
    protected override string Name => "throwing-hit";

    protected override BaseEventStep[] AfterHit() => [BlowEvent.StepBack(0.9f, Struck), new MessageStep { name = "ShakeVirtualCamera" }, .. base.AfterHit()];
}

/// <summary>He takes his guarding stance with the upper body alone, and at once.</summary>
internal sealed class GuardEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "guard";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        calcNeeded = true,
        startIndex = 0,
        step = [new CorvaneAnimationStep { usePlay = true, name = "Guarded", layer = 1 }],
    };
}

/// <summary>He falls, and stays where he lies.</summary>
internal sealed class DeathEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "death";

    protected override BaseEvent Make() => new BattleEvent
    {
        startIndex = 0,
        step = [new DeathAnimationEventStep { stopAutoAnimation = true, wait = true }],
    };
}

/// <summary>The duel is won, and with it the stage. What is left of his life counts too.</summary>
internal sealed class VictoryEvent : EventContent<TarvBattleEndEvent>
{
    protected override string Name => "victory";

    protected override BaseEvent Make() => new BattleEndEvent
    {
        startIndex = 0,
        step = InOrder(
            new StatusValueToVariableStep { statusValueID = (int)StatusValueID.Health, key = new("StackedMoney"), floatOperator = FormulaOperator.Add },
            new MessageStep { name = "StageClear" }),
    };
}

/// <summary>The duel is lost, and with it the stage.</summary>
internal sealed class DefeatEvent : EventContent<TarvBattleEndEvent>
{
    protected override string Name => "defeat";

    protected override BaseEvent Make() => new BattleEndEvent
    {
        startIndex = 0,
        step = InOrder(
            new SearchObjectsStep { foundObject = new() { objectKey = new("stage") }, findObject = new() { type = FindObjectType.Component, name = "MainScript" } },
            new MessageStep { name = "gameFailed", onObject = new() { type = StepObjectType.FoundObjects, objectKey = new("stage") } }),
    };
}
