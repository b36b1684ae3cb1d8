using Halden;

/// <summary>Brings a picture down like a seal when its turn has come, with the sound of wood.</summary>
public class Stamp : Script
{
    /// <summary>Seconds after its panel has opened.</summary>
    public float after = 1;

    private float since;

    protected override void WhenEnabled() => (since, Transform.LocalScale) = (0, default);

    protected override void EveryFrame()
    {
        // A star that wasn't won is no picture at all.
        if (since >= after || WorldObject.Get<CanvasImage>() is not { Enabled: true } || (since += Clock.RealDelta) < after)
            return;
        Tweens.Value(Transform, 2.6f, 1, 0.2f, size => Transform.LocalScale = new(size), Ease.OutExponential, realTime: true);
        GameManager.getInstance().playSfx("WoodGuardsound2");
    }
}
