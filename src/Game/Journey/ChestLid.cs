using Halden;
using TarvFramework;

/// <summary>Attached to a chest's lid: opens it while somebody looks inside, and leaves it open once the chest is empty.</summary>
public class ChestLid : Script
{
    /// <summary>The angle of the open lid, in degrees.</summary>
    public float open = 75;

    /// <summary>How fast the lid moves, in degrees per second.</summary>
    public float speed = 180;

    /// <summary>The sounds of the lid when somebody opens the chest, and when the lid closes again.</summary>
    public SoundClip? opens, closes;

    private ItemCollector? chest;
    private float angle;
    private bool isLookedInto;

    protected override void WhenStarted() => chest = WorldObject.InAncestors<ItemCollector>();

    protected override void EveryFrame()
    {
        if (!chest.IsAlive())
            return;
        if (isLookedInto != chest.EventStarted)
            Sound(isLookedInto = chest.EventStarted);
        var goal = chest.EventStarted || !chest.HasItems() ? open : 0;
        if (angle == goal)
            return;
        angle = Maths.MoveTowards(angle, goal, speed * Clock.Delta);
        Transform.LocalEulerAngles = Transform.LocalEulerAngles with { X = angle };
    }

    /// <summary>Plays the sound of the lid, unless the lid stays open because the chest is empty.</summary>
    private void Sound(bool isOpening)
    {
        if (isOpening ? angle < open : chest!.HasItems())
            WorldObject.Get<SoundSource>()?.PlayOneShot(isOpening ? opens : closes);
    }
}
