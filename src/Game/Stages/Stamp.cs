using Halden;

/// <summary>Attached to the image of a star: if the player has won it, stamps it onto the panel with a sound.</summary>
public class Stamp : Script
{
    /// <summary>Seconds between the opening of the panel and the stamp.</summary>
    public float after = 1;

    private float since;

    protected override void WhenEnabled() => (since, Transform.LocalScale) = (0, default);

    protected override void EveryFrame()
    {
        // Only stars that the player has won are stamped. The images of the others are switched off.
        if (since >= after || WorldObject.Get<CanvasImage>() is not { Enabled: true } || (since += Clock.RealDelta) < after)
            return;
        Tweens.Value(Transform, 2.6f, 1, 0.2f, size => Transform.LocalScale = new(size), Ease.OutExponential, realTime: true);
        GameManager.getInstance().playSfx("WoodGuardsound2");
    }
}
