using System;
using Halden;

/// <summary>Shrinks its canvas object in windows that are too narrow for it.</summary>
public class FitWidth : Script
{
    /// <summary>Canvas units that stay free on both sides.</summary>
    public float margin = 18;

    protected override void WhenStarted() => Follow();

    protected override void EveryFrame() => Follow();

    private void Follow()
    {
        if (WorldObject.InAncestors<Canvas>()?.WorldObject.Get<RectLayout>() is not { } window || WorldObject.Get<RectLayout>() is not { } own)
            return;
        var scale = MathF.Min(1, (window.Size.X - 2 * margin) / own.Size.X);
        if (Transform.LocalScale.X != scale)
            Transform.LocalScale = new(scale);
    }
}
