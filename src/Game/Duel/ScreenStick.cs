using System;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the stick on the screen, with which the player walks in a duel if he uses a finger. It works like the left stick
/// of a gamepad.
/// </summary>
public class ScreenStick : Script, IPointerDown, IPointerUp, IPossibleDrag, IDrag
{
    /// <summary>The round part that follows the finger.</summary>
    public RectLayout? knob;

    private CanvasBranch? branch;

    /// <summary>Where the finger holds the stick, with a length of at most 1; zero while no finger touches it.</summary>
    private Vector2 held;

    /// <summary>The stick's position, which the game reads. Zero while the stick is hidden.</summary>
    private Vector2 pushed;

    /// <summary>Whether the stick is visible: only for players who use a finger, and only while they can walk.</summary>
    private static bool IsShown => Input.UsesFinger && !Tarv.Game.Paused && !Tarv.Control.Blocked && !LastStroke.HasFallen;

    protected override void WhenCreated() => branch = WorldObject.GetOrAdd<CanvasBranch>();

    protected override void WhenDisabled()
    {
        held = Vector2.Zero;
        Push(held);
    }

    protected override void EveryFrame()
    {
        var isShown = IsShown;
        if (branch.IsAlive())
            (branch.BlocksRays, branch.Opacity) = (isShown, isShown ? 1 : 0);
        Push(isShown ? held : Vector2.Zero);
    }

    void IPossibleDrag.WhenDragIsPossible(PointerEvent pointer) => pointer.UseDragThreshold = false;

    void IPointerDown.WhenPointerDown(PointerEvent pointer) => Follow(pointer);

    void IDrag.WhenDragged(PointerEvent pointer) => Follow(pointer);

    void IPointerUp.WhenPointerUp(PointerEvent pointer) => held = Vector2.Zero;

    private void Follow(PointerEvent pointer)
    {
        var layout = WorldObject.GetOrAdd<RectLayout>();
        var place = layout.FromScreen(pointer.Position) / (layout.Size / 2);
        held = place / MathF.Max(1, place.Length());
    }

    private void Push(Vector2 to)
    {
        if (to == pushed)
            return;
        pushed = to;
        World.Current.Push("Horizontal", to.X);
        World.Current.Push("Vertical", to.Y);
        if (knob.IsAlive())
            knob.AnchoredPosition = to * (WorldObject.GetOrAdd<RectLayout>().Size - knob.Size) / 2;
    }
}
