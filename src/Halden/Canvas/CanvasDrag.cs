using System;

namespace Halden;

/// <summary>Reports how far a finger drags something to the side, and how fast the finger moved when it let go.</summary>
public sealed class CanvasDrag : Component, IDragBegin, IDrag, IDragEnd
{
    /// <summary>How quickly the measured speed adapts to the finger's current speed. Higher is quicker.</summary>
    private const float Forgetting = 20;

    [Stored] private EventBinding[] whenMoved = [], whenReleased = [];
    private float speed;
    private int lastFrame;

    /// <summary>Called with the distance that the finger has moved to the right since the last frame, in canvas units.</summary>
    public Action<float>? Moved { get; set; }

    /// <summary>Called when the finger lets go, with its speed to the right in screen widths per second.</summary>
    public Action<float>? Released { get; set; }

    void IDragBegin.WhenDragBegins(PointerEvent pointer) => speed = 0;

    void IDrag.WhenDragged(PointerEvent pointer)
    {
        Measure(pointer.Delta.X);
        var step = pointer.Delta.X / (Canvas.Above(Transform)?.Scale ?? 1);
        EventBinding.Call(whenMoved, this, step);
        Moved.Tell(step);
    }

    void IDragEnd.WhenDragEnds(PointerEvent pointer)
    {
        // A finger that didn't move in the last frame had come to rest before it was lifted. Its earlier speed doesn't count.
        if (World.Frame > lastFrame + 1)
            speed = 0;
        EventBinding.Call(whenReleased, this, speed);
        Released.Tell(speed);
    }

    private void Measure(float pixels)
    {
        var world = World;
        var seconds = MathF.Max(world.Time.RealDelta, 1e-4f);
        var now = pixels / seconds / world.Width;
        speed = speed == 0 ? now : Maths.Lerp(speed, now, Forgetting * seconds);
        lastFrame = world.Frame;
    }
}
