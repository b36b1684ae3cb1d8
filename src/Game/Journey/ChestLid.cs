using Halden;
using TarvFramework;

/// <summary>Attached to a chest's lid: opens it while somebody looks inside, and leaves it open once the chest is empty.</summary>
public class ChestLid : Script
{
    /// <summary>The angle of the open lid, in degrees.</summary>
    public float open = 75;

    /// <summary>How fast the lid moves, in degrees per second.</summary>
    public float speed = 180;

    private ItemCollector? chest;
    private float angle;

    protected override void WhenStarted() => chest = WorldObject.InAncestors<ItemCollector>();

    protected override void EveryFrame()
    {
        if (!chest.IsAlive())
            return;
        var goal = chest.EventStarted || !chest.HasItems() ? open : 0;
        if (angle == goal)
            return;
        angle = Maths.MoveTowards(angle, goal, speed * Clock.Delta);
        Transform.LocalEulerAngles = Transform.LocalEulerAngles with { X = angle };
    }
}
