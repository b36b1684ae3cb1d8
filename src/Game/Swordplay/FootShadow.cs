using Halden;

/// <summary>
/// Attached to a round shadow below a fighter's feet: shows it only at the lowest quality level, which has no real shadows.
/// </summary>
public class FootShadow : Script
{
    protected override void EveryFrame()
    {
        if (WorldObject.Get<SpriteRenderer>() is { } blot)
            blot.Enabled = Display.QualityLevel == 0;
    }
}
