using System;
using Halden;

/// <summary>Shrinks its canvas object in windows that are too narrow or too low for it.</summary>
public class FitWindow : Script
{
    /// <summary>Canvas units that stay free on both sides.</summary>
    public float margin = 18;

    /// <summary>Canvas units that others need above and below it, together.</summary>
    public float others;

    protected override void WhenStarted() => Follow();

    protected override void EveryFrame() => Follow();

    private void Follow()
    {
        if (WorldObject.InAncestors<Canvas>()?.WorldObject.Get<RectLayout>() is not { } window || WorldObject.Get<RectLayout>() is not { } own)
            return;
        var scale = MathF.Min(1, MathF.Min((window.Size.X - 2 * margin) / own.Size.X, (window.Size.Y - others) / own.Size.Y));
        if (Transform.LocalScale.X != scale)
            Transform.LocalScale = new(scale);
    }
}
