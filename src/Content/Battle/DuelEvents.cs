using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.FightSteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// Plays a cut by the player. The event lasts as long as the animation, since the blade can hit only while the event is running.
/// </summary>
internal sealed class CutEvent : EventContent<TarvBattleEvent>
{
    /// <summary>
    /// The name of the game variable with the chance that a master stops the player's current cut, in percent. The chance is usually 300
    /// for a cut in the same direction as the last one. The master stops such a cut even while he is open, which lowers the chance by 100.
    /// </summary>
    internal const string Foresight = "foresight";

    /// <summary>The name of the game variable with the direction of the current cut, as the animation clips number it.</summary>
    internal const string Way = "way of the cut";

    protected override string Name => "cut";

    protected override BaseEvent Make() => new BattleEvent
    {
        step = InOrder(
        [
            .. IsForeseen(), At("begins", Tell("StepIn")), new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack, wait = true },
        ]),
    };

    /// <summary>
    /// Sets the chance that the master stops the cut. The chance is higher if the cut has the same direction as the last one. An exception
    /// is a cut right after the player has stopped a blow. He can then cut with a simple tap, which has no direction.
    /// </summary>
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

/// <summary>
/// An event that runs when a blade meets a body. It calculates whether the blade hits, and then both fighters show the result.
/// </summary>
internal abstract class HitEvent : EventContent<TarvBattleEvent>
{
    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        step = InOrder(
        [
            .. BeforeHit(),
            // Gives the direction of the cut to the fighter who is hit, so that his body bends along it.
            Tell("SetAtkAngleToCombatant"), .. Calculate(),
            At("bites", Tell("BladeBites")), .. AndEnd(AfterHit()),
            At("stopped", Tell("BladeIsStopped")), .. AfterBlock(),
        ]),
    };

    /// <summary>
    /// Returns the steps that calculate whether the blade hits or is stopped. The event then continues at "bites" or at "stopped".
    /// </summary>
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

    /// <summary>Returns the steps that run before the hit's result is calculated.</summary>
    protected virtual BaseEventStep[] BeforeHit() => [];

    protected abstract BaseEventStep[] AfterHit();

    protected abstract BaseEventStep[] AfterBlock();

    /// <summary>Returns a step that adds points to the stage's score.</summary>
    protected static ChangeGameVariableStep Score(float points) => new() { change = new() { gameVariable = [Combatants.Gain("StackedMoney", points)] } };
}

/// <summary>
/// Runs when the player's blade meets an opponent. The cut does full damage only if the opponent is open, staggers or lies on the
/// ground, and doesn't cover himself. Otherwise it only scratches him.
/// </summary>
internal sealed class SwordsmanHitEvent : HitEvent
{
    /// <summary>The share of the full damage that a cut does if it only scratches the opponent.</summary>
    private const float Scratch = 0.05f;

    /// <summary>
    /// The damage of a cut that decides the duel, as a multiple of the full damage. High enough to kill the opponent in any case.
    /// </summary>
    private const float Deciding = 2;

    protected override string Name => "swordsman-hit";

    /// <summary>Remembers the direction of the cut, so that a master can foresee another cut in the same direction.</summary>
    protected override BaseEventStep[] BeforeHit() => [CutEvent.Set(GameVariables.WayBefore, new() { type = NumberValueType.GameVariable, name = CutEvent.Way })];

    protected override BaseEventStep[] Calculate() =>
    [
        UnlessHas(Struck, StatusEffectID.Covered, To("scratches")),
        IfHas(Struck, To("scratches"), StatusEffectID.Open, StatusEffectID.Staggered, StatusEffectID.Fallen),
        Tell("LoseAnswer"), IfHas(Struck, To("cuts"), StatusEffectID.LastStand), Settles(Deciding),
        At("cuts", Settles()),
        // Otherwise a scratch could end the duel instead of the last stroke, since the last of a pair may have hardly any life left.
        At("scratches", new CheckStatusStep { usedObject = new(Struck), req = [Has(StatusEffectID.LastStand), IsNearlyDead], nextFail = To("hurts") }), Settles(0),
        At("hurts", Settles(Scratch)),
    ];

    /// <summary>Whether a scratch could kill the opponent. It takes up to 2 points of his life.</summary>
    private static StatusRequirement IsNearlyDead =>
        new() { status = new() { selectionID = (int)StatusValueID.Health, comparison = ValueCheck.IsLess, value = 3 } };

    protected override BaseEventStep[] AfterHit() =>
    [
        Score(5),
        // The opponent stops staggering, is no longer open, and covers himself.
        Change(StatusEffectID.Staggered, StatusEffectID.Covered, Struck), Take(StatusEffectID.Open, Struck),
    ];

    protected override BaseEventStep[] AfterBlock() =>
    [
        Give(StatusEffectID.Staggered, Striker),
        // Some opponents may strike back. Whether and how they do is random, so that the player can't
        // react in the same way after every stopped cut.
        new CheckStatusStep { usedObject = new(Struck), req = [Knows(AbilityID.Riposte)], nextFail = End },
        new RandomStep { random = [To("strikes back"), To("kicks"), End] },
        At("strikes back", Uses(AbilityID.Riposte)), At("kicks", UnlessHas(Struck, StatusEffectID.LastStand, End)), Uses(AbilityID.Kick),
    ];

    private static StatusRequirement Knows(AbilityID ability) => new() { status = new() { statusNeeded = StatusNeeded.Ability, selectionID = (int)ability } };

    private static UseBattleActionStep Uses(AbilityID ability) => new()
    {
        userObject = new(Struck), setTarget = true, targetObject = new(Striker),
        actionSettings = new() { type = ActionSelectType.Ability, abilityID = (int)ability }, next = End,
    };
}

/// <summary>
/// Runs when an opponent's blade meets the player. After stopping the blow, the player can strike back more easily: for
/// a moment, even a light tap of the finger makes him cut.
/// </summary>
internal class OpponentHitEvent : HitEvent
{
    protected override string Name => "opponent-hit";

    private const int Camera = 2;

    /// <summary>Ends the event if the player is leaping aside, so that the blow misses.</summary>
    protected override BaseEventStep[] BeforeHit() => [UnlessHas(Struck, StatusEffectID.SideStep, End)];

    protected override BaseEventStep[] AfterHit() =>
    [
        Give(StatusEffectID.Staggered, Struck),
        // Makes the edge of the screen red for a moment.
        Tell("VignetteEffect", true, Camera),
    ];

    protected override BaseEventStep[] AfterBlock() =>
    [
        UnlessHas(Struck, StatusEffectID.Unanswered, End), Score(10),
        // The opponent's blade has been thrown back and no longer covers him.
        Change(StatusEffectID.Covered, StatusEffectID.Staggered), Give(StatusEffectID.MayRiposte, Struck),
    ];
}

/// <summary>Runs when a heavy weapon meets the player. A hit throws him out of the opponent's reach.</summary>
internal class ThrowingHitEvent : OpponentHitEvent
{
    protected override string Name => "throwing-hit";

    protected override BaseEventStep[] AfterHit() => [Tell("StepBack", 0.9f, Struck), Tell("ShakeVirtualCamera"), .. base.AfterHit()];
}

/// <summary>
/// Runs when the opponent's blade meets the player in a blow that swings all the way round. Leaping aside doesn't help against such a blow.
/// </summary>
internal sealed class SweepingHitEvent : ThrowingHitEvent
{
    protected override string Name => "sweeping-hit";

    protected override BaseEventStep[] BeforeHit() => [];
}

/// <summary>Raises the player's guard immediately, with his upper body only.</summary>
internal sealed class GuardEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "guard";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        calcNeeded = true,
        step = [new CorvaneAnimationStep { usePlay = true, name = "Guarded", layer = 1 }],
    };
}

/// <summary>Lets a dying fighter fall. His body stays where it lies.</summary>
internal sealed class DeathEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "death";

    protected override BaseEvent Make() => new BattleEvent
    {
        step = [new DeathAnimationEventStep { stopAutoAnimation = true, wait = true }],
    };
}

/// <summary>Runs when the player has won the duel, and with it the stage. The player's remaining life is added to the score.</summary>
internal sealed class VictoryEvent : EventContent<TarvBattleEndEvent>
{
    protected override string Name => "victory";

    protected override BaseEvent Make() => new BattleEndEvent
    {
        step = InOrder(
            new StatusValueToVariableStep { statusValueID = (int)StatusValueID.Health, key = new("StackedMoney"), floatOperator = FormulaOperator.Add },
            Tell("StageClear")),
    };
}

/// <summary>Runs when the player has lost the duel, and with it the stage.</summary>
internal sealed class DefeatEvent : EventContent<TarvBattleEndEvent>
{
    protected override string Name => "defeat";

    protected override BaseEvent Make() => new BattleEndEvent
    {
        step = InOrder(
            new SearchObjectsStep { foundObject = new() { objectKey = new("stage") }, findObject = new() { type = FindObjectType.Component, name = "MainScript" } },
            new MessageStep { name = "gameFailed", onObject = new() { type = StepObjectType.FoundObjects, objectKey = new("stage") } }),
    };
}
