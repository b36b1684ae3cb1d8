using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.FightSteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>The blade hurts for as long as the cut is played.</summary>
internal sealed class CutEvent : EventContent<TarvBattleEvent>
{
    /// <summary>Percent of the cuts that a master catches: all that come like the one before.</summary>
    internal const string Foresight = "foresight";
    internal const string Way = "way of the cut";

    protected override string Name => "cut";

    protected override BaseEvent Make() => new BattleEvent
    {
        startIndex = 0,
        step = InOrder(
        [
            .. IsForeseen(), At("begins", Tell("StepIn")), new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack, wait = true },
        ]),
    };

    /// <summary>What he sees as it begins. Nobody foresees the answer to his own blow: a light tap has no way of its own.</summary>
    private static BaseEventStep[] IsForeseen() =>
    [
        new FunctionToVariableStep
        {
            key = new(Way), functionObject = new(Striker), name = "StateAnimator",
            method = new() { functionName = "GetFloat", parameter = [new() { type = ParameterType.String, stringValue = "Atkid" }] },
        },
        Set(Foresight, new(60)), UnlessHas(Striker, StatusEffectID.MayRiposte, To("begins")),
        new CheckGameVariableStep
        {
            condition = new() { gameVariable = [new() { key = new(Way), type = GameVariableType.Float, floatValue = new() { type = NumberValueType.GameVariable, name = GameVariables.WayBefore } }] },
            nextFail = To("begins"),
        },
        Set(Foresight, new(300)),
    ];

    internal static ChangeGameVariableStep Set(string variable, FloatValue value) =>
        new() { change = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.Float, floatValue = value }] } };
}

/// <summary>A blade has met a body: what comes of it is settled, and then both fighters show it.</summary>
internal abstract class HitEvent : EventContent<TarvBattleEvent>
{
    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false, startIndex = 0,
        step = InOrder(
        [
            .. BeforeHit(),
            // The body bends along the cut.
            Tell("SetAtkAngleToCombatant"), .. Calculate(),
            At("bites", Tell("BladeBites")), .. AndEnd(AfterHit()),
            At("stopped", Tell("BladeIsStopped")), .. AfterBlock(),
        ]),
    };

    /// <summary>What is settled leads to "bites" or "stopped".</summary>
    protected virtual BaseEventStep[] Calculate() => [Settles()];

    protected static CalculateStep Settles(float share = 1) => new()
    {
        setFactor = share != 1, dmgFactor = share != 1 ? new(share) : null, useBlock = true, next = To("bites"), nextBlock = To("stopped"),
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
}

/// <summary>
/// The law of the duels: a cut bites only in the opening that an answer to the last blow has won; everywhere else it scratches.
/// Whom it hits covers himself, so that no row of cuts fells anybody; who catches it may strike back.
/// </summary>
internal sealed class SwordsmanHitEvent : HitEvent
{
    /// <summary>The share of a cut that scratches.</summary>
    private const float Scratch = 0.05f;

    protected override string Name => "swordsman-hit";

    /// <summary>The game remembers the way of the last cut that arrived, since masters do.</summary>
    protected override BaseEventStep[] BeforeHit() => [CutEvent.Set(GameVariables.WayBefore, new() { type = NumberValueType.GameVariable, name = CutEvent.Way })];

    protected override BaseEventStep[] Calculate() =>
    [
        UnlessHas(Struck, StatusEffectID.Covered, To("scratches")),
        IfHas(Struck, To("scratches"), StatusEffectID.Open, StatusEffectID.Staggered, StatusEffectID.Fallen),
        Tell("LoseAnswer"), Settles(),
        At("scratches", Settles(Scratch)),
    ];

    protected override BaseEventStep[] AfterHit() =>
    [
        Score(5),
        // The blow has brought him to his senses, too: he covers himself in earnest.
        Change(StatusEffectID.Staggered, StatusEffectID.Covered, Struck), Take(StatusEffectID.Open, Struck),
    ];

    protected override BaseEventStep[] AfterBlock() =>
    [
        Give(StatusEffectID.Staggered, Striker),
        // Only who has learned it, and neither always nor always alike, or the same deed after every cut would be right.
        new CheckStatusStep { usedObject = new(Struck), req = [Knows(AbilityID.Riposte)], nextFail = End },
        new RandomStep { random = [To("strikes back"), To("kicks"), End] },
        At("strikes back", Uses(AbilityID.Riposte)), At("kicks", Uses(AbilityID.Kick)),
    ];

    private static StatusRequirement Knows(AbilityID ability) => new() { status = new() { statusNeeded = StatusNeeded.Ability, selectionID = (int)ability } };

    private static UseBattleActionStep Uses(AbilityID ability) => new()
    {
        userObject = new(Struck), setTarget = true, targetObject = new(Striker),
        actionSettings = new() { type = ActionSelectType.Ability, abilityID = (int)ability }, next = End,
    };
}

/// <summary>Who has caught a blow can answer it, also with a light tap.</summary>
internal class OpponentHitEvent : HitEvent
{
    protected override string Name => "opponent-hit";

    private const int Camera = 2;

    /// <summary>Who leaps aside is missed.</summary>
    protected override BaseEventStep[] BeforeHit() => [UnlessHas(Struck, StatusEffectID.SideStep, End)];

    protected override BaseEventStep[] AfterHit() =>
    [
        Give(StatusEffectID.Staggered, Struck),
        // The picture's edge turns red for a moment.
        Tell("VignetteEffect", true, Camera),
    ];

    protected override BaseEventStep[] AfterBlock() =>
    [
        UnlessHas(Struck, StatusEffectID.Unanswered, End), Score(10),
        // Thrown back, his blade no longer covers him.
        Change(StatusEffectID.Covered, StatusEffectID.Staggered), Give(StatusEffectID.MayRiposte, Struck),
    ];
}

/// <summary>The weight of the weapon throws the struck one out of reach. Who holds it keeps his ground, and can answer.</summary>
internal class ThrowingHitEvent : OpponentHitEvent
{
    protected override string Name => "throwing-hit";

    protected override BaseEventStep[] AfterHit() => [Tell("StepBack", 0.9f, Struck), Tell("ShakeVirtualCamera"), .. base.AfterHit()];
}

/// <summary>It goes all round him: nobody leaps out of it.</summary>
internal sealed class SweepingHitEvent : ThrowingHitEvent
{
    protected override string Name => "sweeping-hit";

    protected override BaseEventStep[] BeforeHit() => [];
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
            Tell("StageClear")),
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
