using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Makes taps, strokes and drags of touches.</summary>
internal sealed class GestureTracker(World world)
{
    /// <summary>A finger that has moved less than this still taps.</summary>
    private const float StrokeLength = 10;
    private const float FlickSeconds = 0.15f, ShortestFlick = 50, LongestFlick = 150;

    private readonly Dictionary<int, Stroke> strokes = [];

    public event Action<Finger>? TouchDown, TouchHeld, TouchUp;
    public event Action<Swipe>? Swiping, SwipeEnd;
    public event Action<Drag>? DragEnd;
    public event Action<Tap>? Tapped;

    public void Run()
    {
        var fingers = world.Input.Fingers;
        for (var i = 0; i < fingers.Count; i++)
        {
            var finger = fingers[i];
            if (finger.Phase == FingerPhase.Began)
                strokes[finger.Id] = new Stroke(finger.Position, world.Time.RealNow);
            var listeners = finger.Phase switch
            {
                FingerPhase.Began => TouchDown,
                FingerPhase.Ended => TouchUp,
                _ => TouchHeld,
            };
            listeners.Tell(finger);
            if (strokes.TryGetValue(finger.Id, out var stroke))
                Follow(finger, stroke);
        }
    }

    private void Follow(Finger finger, Stroke stroke)
    {
        stroke.Moving |= Vector2.Distance(stroke.Start, finger.Position) >= StrokeLength;
        if (stroke.Moving && (finger.IsOver ? SwipeEnd : Swiping) is { } listeners)
            listeners.Tell(Report(finger, stroke));
        if (!finger.IsOver)
            return;
        strokes.Remove(finger.Id);
        if (finger.Phase == FingerPhase.Cancelled)
            return;
        if (stroke.Moving)
            DragEnd.Tell(new Drag { Finger = finger.Id, Delta = finger.Position - stroke.Start, IsFlick = IsFlick(finger, stroke) });
        else
            Tapped.Tell(new Tap { Finger = finger.Id, Position = finger.Position, Object = ObjectAt(finger.Position) });
    }

    /// <summary>What the main camera shows there; nothing where a canvas lies over it.</summary>
    private WorldObject? ObjectAt(Vector2 at) =>
        world.Canvas.At(at) == null && world.Drawing.MainCamera is { } camera &&
        world.Physics.Cast(camera.ScreenPointToRay(at), float.PositiveInfinity, camera.Mask, out var hit) ? hit.Collider.WorldObject : null;

    private bool IsFlick(Finger finger, Stroke stroke) =>
        world.Time.RealNow - stroke.Began < FlickSeconds
        && Vector2.Distance(stroke.Start, finger.Position) is >= ShortestFlick and <= LongestFlick;

    private Swipe Report(Finger finger, Stroke stroke)
    {
        var way = finger.Position - stroke.Start;
        var seconds = (float)(world.Time.RealNow - stroke.Began);
        var angle = MathF.Atan2(way.Y, way.X) * Maths.ToDegrees;
        return new Swipe
        {
            Finger = finger.Id, Start = stroke.Start, End = finger.Position, Direction = way,
            Angle = angle < 0 ? angle + 360 : angle,
            Duration = seconds, Speed = seconds > 0 ? way.Length() / seconds : 0,
        };
    }

    private sealed class Stroke(Vector2 start, double began)
    {
        public Vector2 Start => start;
        public double Began => began;
        public bool Moving;
    }
}
