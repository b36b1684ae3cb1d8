using System;

namespace Halden;

/// <summary>
/// Attached to an object on the canvas: reports how far a pointer drags it to the side, and how fast the pointer moves
/// when it is released. The object itself stays in place.
/// </summary>
public sealed class CanvasDrag : Component, IDragBegin, IDrag, IDragEnd
{
    /// <summary>How quickly the measured speed adapts to the pointer's current speed. Higher values are faster.</summary>
    private const float Forgetting = 20;

    /// <summary>
    /// How long a pointer has to stay in place to count as resting, in seconds. Slow mice report only twenty movements per second, so
    /// several frames can pass between two reports.
    /// </summary>
    private const float RestSeconds = 0.06f;

    [Stored] private EventBinding[] whenMoved = [], whenReleased = [];
    private float speed;

    /// <summary>When the pointer last moved, in seconds of real time.</summary>
    private double lastMove;

    /// <summary>
    /// Called with the distance that the pointer has moved to the right since the last frame, in canvas units. Negative to the left.
    /// </summary>
    public Action<float>? Moved { get; set; }

    /// <summary>
    /// Called when the pointer is released, with its speed to the right, in window widths per second. Negative to the left.
    /// </summary>
    public Action<float>? Released { get; set; }

    void IDragBegin.WhenDragBegins(PointerEvent pointer)
    {
        speed = 0;
        lastMove = World.Time.RealNow - World.Time.RealDelta;
    }

    void IDrag.WhenDragged(PointerEvent pointer)
    {
        Measure(pointer.Delta.X);
        var step = pointer.Delta.X / (Canvas.Above(Transform)?.Scale ?? 1);
        EventBinding.Call(whenMoved, this, step);
        Moved.Tell(step);
    }

    void IDragEnd.WhenDragEnds(PointerEvent pointer)
    {
        // If the pointer had come to rest before it was released, its earlier speed doesn't count. It may have been released at the
        // beginning of this frame, so the frame's own length doesn't count as rest. On a slow computer that alone would stop a flung page.
        if (World.Time.RealNow - World.Time.RealDelta - lastMove > RestSeconds)
            speed = 0;
        EventBinding.Call(whenReleased, this, speed);
        Released.Tell(speed);
    }

    private void Measure(float pixels)
    {
        var world = World;
        var sinceLast = MathF.Min((float)(world.Time.RealNow - lastMove), RestSeconds);
        var seconds = MathF.Max(MathF.Max(world.Time.RealDelta, sinceLast), 1e-4f);
        var now = pixels / seconds / world.Width;
        speed = speed == 0 ? now : Maths.Lerp(speed, now, Forgetting * seconds);
        lastMove = world.Time.RealNow;
    }
}
