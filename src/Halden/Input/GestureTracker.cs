using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Makes taps, strokes and drags of touches.</summary>
internal sealed class GestureTracker(World world)
{
    /// <summary>A finger that has moved less than this still taps.</summary>
    private const float StrokeLength = 10;

    /// <summary>A hand is never quite still.</summary>
    private const float Tremble = 3;

    /// <summary>A finger that stays in its place for so long has ended its stroke, and the next one begins there.</summary>
    private const float RestSeconds = 0.1f;

    /// <summary>Shares of the picture's shorter side: hands move farther on a larger one, but no farther on one that only stands upright.</summary>
    private const float ShortestFlick = 50 / 720f, FarthestFlick = 300 / 720f, FlickSeconds = 0.25f;

    private readonly Dictionary<int, Stroke> strokes = [];

    private float ShorterSide => MathF.Min(world.Width, world.Height);

    /// <summary>In pixels.</summary>
    public float LongestFlick => FarthestFlick * ShorterSide;

    public event Action<Finger>? TouchDown, TouchHeld, TouchUp;
    public event Action<Swipe>? Swiping, SwipeEnd;
    public event Action<Drag>? DragEnd;
    public event Action<Tap>? Tapped;

    /// <summary>Otherwise a finger that stands still may have moved on: nobody has looked.</summary>
    public bool HasInput { get; set; }

    public void Run()
    {
        var fingers = world.Input.Fingers;
        for (var i = 0; i < fingers.Count; i++)
        {
            var finger = fingers[i];
            if (!HasInput && finger.Phase == FingerPhase.Stationary)
                continue;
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
        // Taken away in the middle of it: nobody has drawn it.
        if (finger.Phase == FingerPhase.Cancelled)
        {
            strokes.Remove(finger.Id);
            return;
        }
        var now = world.Time.RealNow;
        if (Vector2.Distance(stroke.Rest, finger.Position) > Tremble)
            (stroke.Rest, stroke.RestsSince) = (finger.Position, now);
        else if (!finger.IsOver && now - stroke.RestsSince >= RestSeconds)
            BeginAnew(finger, stroke);
        if (!stroke.Moving && Vector2.Distance(stroke.Start, finger.Position) <= Tremble)
            stroke.Began = now;
        stroke.Moving |= Vector2.Distance(stroke.Start, finger.Position) >= StrokeLength;
        stroke.HasMoved |= Vector2.Distance(stroke.Down, finger.Position) >= StrokeLength;
        // Also in the last frame: a quick stroke has no other.
        if (stroke.Moving && Swiping != null)
            Swiping.Tell(Report(finger, stroke, now));
        if (!finger.IsOver)
            return;
        strokes.Remove(finger.Id);
        if (stroke.Moving && SwipeEnd != null)
            SwipeEnd.Tell(Report(finger, stroke, now));
        if (stroke.HasMoved)
            DragEnd.Tell(new Drag { Finger = finger.Id, Delta = finger.Position - stroke.Down, IsFlick = IsFlick(finger, stroke) });
        else
            Tapped.Tell(new Tap { Finger = finger.Id, Position = finger.Position, Object = ObjectAt(finger.Position) });
    }

    /// <summary>The finger rests: what was a stroke has ended when it came here, and the next one counts from here.</summary>
    private void BeginAnew(Finger finger, Stroke stroke)
    {
        if (stroke.Moving && SwipeEnd != null)
            SwipeEnd.Tell(Report(finger, stroke, stroke.RestsSince));
        (stroke.Start, stroke.Moving) = (finger.Position, false);
    }

    /// <summary>What the main camera shows there; nothing where a canvas lies over it.</summary>
    private WorldObject? ObjectAt(Vector2 at) =>
        world.Canvas.At(at) == null && world.Drawing.MainCamera is { } camera &&
        world.Physics.Cast(camera.ScreenPointToRay(at), float.PositiveInfinity, camera.Mask, out var hit) ? hit.Collider.WorldObject : null;

    private bool IsFlick(Finger finger, Stroke stroke) =>
        world.Time.RealNow - stroke.Began < FlickSeconds
        && Vector2.Distance(stroke.Down, finger.Position) is var way && way >= ShortestFlick * ShorterSide && way <= LongestFlick;

    private static Swipe Report(Finger finger, Stroke stroke, double now)
    {
        var way = finger.Position - stroke.Start;
        var seconds = (float)(now - stroke.Began);
        var angle = MathF.Atan2(way.Y, way.X) * Maths.ToDegrees;
        return new Swipe
        {
            Finger = finger.Id, Start = stroke.Start, End = finger.Position, Direction = way,
            Angle = angle < 0 ? angle + 360 : angle,
            Duration = seconds, Speed = seconds > 0 ? way.Length() / seconds : 0,
        };
    }

    private sealed class Stroke(Vector2 down, double now)
    {
        /// <summary>Where the finger came down.</summary>
        public readonly Vector2 Down = down;

        /// <summary>Where and when it began to move.</summary>
        public Vector2 Start = down;
        public double Began = now;

        /// <summary>The last place where it stayed, and since when.</summary>
        public Vector2 Rest = down;
        public double RestsSince = now;
        public bool Moving, HasMoved;
    }
}
