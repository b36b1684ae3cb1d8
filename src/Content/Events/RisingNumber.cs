/*
 * Builds a move event with a single step, which takes 0.8 seconds to reach 0.35 on the local Y
 * axis. The quadratic ease-out covers three quarters of the way in the first half.
 */
using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>Lets a damage number rise above the fighter who was hit.</summary>
internal sealed class RisingNumber : EventContent<TarvMoveEvent>
{
    protected override string Name => "rising-number";

    protected override BaseEvent Make() => new MoveEvent
    {
        step = InOrder(new ChangePositionStep
        {
            position = new(new(0, 0.35f, 0)), localPosition = true,
            move = true, time = new(0.8f), interpolation = EaseType.EaseOutQuad, wait = true,
            useController = false, ignoreHeightDistance = false, face = false,
        }),
    };
}
