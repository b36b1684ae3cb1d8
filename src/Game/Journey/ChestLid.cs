using Halden;
using TarvFramework;

/// <summary>Below a chest: opens when somebody looks inside, and stays open when nothing is left.</summary>
public class ChestLid : Script
{
    /// <summary>Degrees.</summary>
    public float open = 75;

    /// <summary>Degrees per second.</summary>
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
