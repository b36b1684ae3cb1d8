using Halden;

/// <summary>A round blot of shadow under a fighter's feet, as long as the picture is too plain for real shadows.</summary>
public class FootShadow : Script
{
    protected override void EveryFrame()
    {
        if (WorldObject.Get<SpriteRenderer>() is { } blot)
            blot.Enabled = Display.QualityLevel == 0;
    }
}
