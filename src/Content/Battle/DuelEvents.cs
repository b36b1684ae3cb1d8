using TarvFramework;
using TarvFramework.Events.Steps;

namespace Content;

/// <summary>The blade hurts for as long as the cut is played.</summary>
internal sealed class CutEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "cut";

    protected override BaseEvent Make() => new BattleEvent
    {
        startIndex = 0,
        step = [new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack, wait = true }],
    };
}

/// <summary>A blade has met a body: what comes of it is settled, and then both fighters show it.</summary>
internal sealed class HitEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "hit";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        startIndex = 0,
        step =
        [
            // The body bends along the cut.
            new MessageStep { name = "SetAtkAngleToCombatant", next = 1 },
            new CalculateStep { useBlock = true, next = 2, nextBlock = 3 },
            new MessageStep { name = "BladeBites" },
            new MessageStep { name = "BladeIsStopped", next = 4 },
            // Whose blow was caught is open for a moment.
            new ChangeStatusEffectStep { effect = [new() { effectID = (int)StatusEffectID.Staggered, effectCast = EffectCast.Add }] },
        ],
    };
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

/// <summary>The duel is won, and with it the stage.</summary>
internal sealed class VictoryEvent : EventContent<TarvBattleEndEvent>
{
    protected override string Name => "victory";

    protected override BaseEvent Make() => new BattleEndEvent
    {
        startIndex = 0,
        step = [new MessageStep { name = "StageClear" }],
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
