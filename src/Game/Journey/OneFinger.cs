using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the player in the places of the journey: lets a single finger do what a mouse does with two buttons. A
/// tap sends the player somewhere, and a drag turns the view.
/// </summary>
[Order(-1)]
public class OneFinger : Script
{
    /// <summary>Maximum distance that a finger can move during a tap, as a share of the window's height.</summary>
    private const float MaxTapDistance = 0.03f;

    private readonly MouseTouchControl press = new(useClick: true);

    /// <summary>Where the finger came down, in pixels; null if it isn't down or has begun to drag.</summary>
    private Vector2? tapped;

    /// <summary>The point that a finger has tapped in this frame, in pixels; null for none.</summary>
    internal Vector2? Tap { get; private set; }

    protected override void EveryFrame()
    {
        Tap = null;
        if (WorldObject.Get<MousePlayerController>() is not { } clicks || Camera.Main?.WorldObject.Get<TopDownBorderCamera>() is not { } view)
            return;
        // A mouse sends the player off as soon as its left button goes down. A finger may still turn the view, with the same movement
        // as the mouse's right button.
        clicks.mouseTouch.useClick = clicks.mouseTouch.useTouch = !Input.UsesFinger;
        view.rotationMouseTouch.mouseClick = Input.UsesFinger ? 0 : 1;
        if (!Input.UsesFinger)
            tapped = null;
        else if (press.Interacted(out var point))
            tapped = new(point.X, point.Y);
        if (tapped is not { } place)
            return;
        var isHeld = Input.MouseHeld(0);
        if (isHeld && Vector2.Distance(place, Input.MousePosition) < MaxTapDistance * World.Current.Height)
            return;
        tapped = null;
        if (isHeld)
            return;
        Tap = place;
        // The same tap may already have started a conversation, or a walk to somebody.
        if (clicks.IsActiveAndEnabled)
            clicks.Click(place);
    }
}
