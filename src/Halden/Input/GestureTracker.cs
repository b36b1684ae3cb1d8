using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Recognises taps, strokes and drags.</summary>
internal sealed class GestureTracker(World world)
{
    /// <summary>How far a finger has to move before it draws a stroke, in pixels. A shorter movement is a tap.</summary>
    private const float StrokeLength = 10;

    /// <summary>Movements up to this number of pixels count as rest, since a hand is never quite still.</summary>
    private const float Tremble = 3;

    /// <summary>How long a finger has to rest to end its stroke, in seconds. Its next stroke begins where it rests.</summary>
    private const float RestSeconds = 0.1f;

    /// <summary>Minimum length of a flick, as a share of the window's shorter side, since hands move farther on a larger screen.</summary>
    private const float ShortestFlick = 50 / 720f;

    /// <summary>Maximum length of a flick, as a share of the window's shorter side.</summary>
    private const float FarthestFlick = 300 / 720f;

    /// <summary>Maximum duration of a flick, in seconds.</summary>
    private const float FlickSeconds = 0.25f;

    /// <summary>
    /// Minimum duration that the beginning of a movement is assumed to have, in seconds. A mouse or touch screen may report movements less
    /// often than the game shows frames. Without this limit, the first report would look like a sudden, very fast movement.
    /// </summary>
    private const float ReportInterval = 1 / 60f;

    private readonly Dictionary<int, Stroke> strokes = [];

    private float ShorterSide => MathF.Min(world.Width, world.Height);

    /// <summary>Maximum length of a flick, in pixels.</summary>
    public float LongestFlick => FarthestFlick * ShorterSide;

    public event Action<Finger>? TouchDown, TouchHeld, TouchUp;
    public event Action<Swipe>? Swiping, SwipeEnd;
    public event Action<Drag>? DragEnd;
    public event Action<Tap>? Tapped;

    /// <summary>
    /// Whether this frame has new input. If a long frame is split into several short ones, only the first of them has any. In the others, a
    /// finger may be moving although it seems to rest.
    /// </summary>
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
        // The system has cancelled the touch, so the stroke doesn't count.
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
            stroke.Began = now - Math.Max(0, ReportInterval - world.Time.RealDelta);
        stroke.Moving |= Vector2.Distance(stroke.Start, finger.Position) >= StrokeLength;
        stroke.HasMoved |= Vector2.Distance(stroke.Down, finger.Position) >= StrokeLength;
        // Reports the stroke even when the finger is lifted, since a quick stroke may last only a single frame.
        if (stroke.Moving && Swiping != null)
            Swiping.Tell(Report(finger, stroke, now));
        if (!finger.IsOver)
            return;
        strokes.Remove(finger.Id);
        if (stroke.Moving && SwipeEnd != null)
            SwipeEnd.Tell(Report(finger, stroke, now));
        if (stroke.HasMoved)
            DragEnd.Tell(new Drag { Finger = finger.Id, Delta = finger.Position - stroke.Start, IsFlick = IsFlick(finger, stroke) });
        else
            Tapped.Tell(new Tap { Finger = finger.Id, Position = finger.Position, Object = ObjectAt(finger.Position) });
    }

    /// <summary>
    /// Called when the finger has stopped, but still touches the screen. Ends the current stroke at the time when the finger
    /// stopped. The next stroke begins where the finger is now.
    /// </summary>
    private void BeginAnew(Finger finger, Stroke stroke)
    {
        if (stroke.Moving && SwipeEnd != null)
            SwipeEnd.Tell(Report(finger, stroke, stroke.RestsSince));
        (stroke.Start, stroke.Moving) = (finger.Position, false);
    }

    /// <summary>
    /// Returns the object that the main camera sees at a point of the window. Only objects with colliders are found.
    /// Null if there is none, or if a canvas covers the point.
    /// </summary>
    private WorldObject? ObjectAt(Vector2 at) =>
        world.Canvas.At(at) == null && world.Drawing.MainCamera is { } camera &&
        world.Physics.Cast(camera.ScreenPointToRay(at), float.PositiveInfinity, camera.Mask, out var hit) ? hit.Collider.WorldObject : null;

    private bool IsFlick(Finger finger, Stroke stroke) =>
        world.Time.RealNow - stroke.Began < FlickSeconds
        && Vector2.Distance(stroke.Start, finger.Position) is var way && way >= ShortestFlick * ShorterSide && way <= LongestFlick;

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

        /// <summary>Where the current stroke began: where the finger came down, or where it last stopped.</summary>
        public Vector2 Start = down;

        /// <summary>When the finger left <see cref="Start"/>, in seconds of real time.</summary>
        public double Began = now;

        /// <summary>Where the finger rests. Stays the same until the finger is farther than <see cref="Tremble"/> from there.</summary>
        public Vector2 Rest = down;

        /// <summary>When the finger began to rest at <see cref="Rest"/>, in seconds of real time.</summary>
        public double RestsSince = now;

        /// <summary>
        /// Moving: whether the finger has moved by at least <see cref="StrokeLength"/> since the current stroke began at
        /// <see cref="Start"/>. HasMoved: the same since the finger came down at <see cref="Down"/>.
        /// </summary>
        public bool Moving, HasMoved;
    }
}
