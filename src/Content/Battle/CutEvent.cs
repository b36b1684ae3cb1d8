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
