using System;
using Halden;

/// <summary>Attached to a canvas object: shrinks it if the window is too small for it.</summary>
public class FitWindow : Script
{
    /// <summary>Space that stays free to the left and to the right of the object, in canvas units.</summary>
    public float margin = 18;

    /// <summary>The total space that other objects need above and below this one, in canvas units.</summary>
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
