using System;
using System.Numerics;

namespace Halden;

/// <summary>A stroke that a finger is drawing or has just finished. Each event passes a new object, so listeners may change it.</summary>
public sealed class Swipe
{
    public int Finger;

    /// <summary>The first point of the stroke, in pixels from the lower left.</summary>
    public Vector2 Start;

    /// <summary>The latest point of the stroke, in pixels from the lower left.</summary>
    public Vector2 End;

    /// <summary>The vector from <see cref="Start"/> to <see cref="End"/>, in pixels.</summary>
    public Vector2 Direction;

    /// <summary>The direction of the stroke in degrees, from 0 to 360, counter-clockwise from the right.</summary>
    public float Angle;

    /// <summary>How long the stroke has lasted so far, in seconds of real time.</summary>
    public float Duration;

    /// <summary>The average speed, in pixels per second.</summary>
    public float Speed;
}

/// <summary>A finished drag: a finger has moved, and has been lifted.</summary>
public sealed class Drag
{
    public int Finger;

    /// <summary>
    /// The movement from where the finger came down, or last rested, to where it was lifted, in pixels.
    /// </summary>
    public Vector2 Delta;

    /// <summary>
    /// Whether the movement was short and fast. In duels, such a flick makes the player leap, unless it begins in the
    /// sword zone, the area of the screen where strokes are cuts.
    /// </summary>
    public bool IsFlick;
}

/// <summary>A finished tap: a finger has been lifted where it came down.</summary>
public sealed class Tap
{
    public int Finger;
    public Vector2 Position;

    /// <summary>The object with a collider under the finger; null if there is none.</summary>
    public WorldObject? Object;
}

/// <summary>
/// Reports what the player draws on the screen with fingers or the mouse. In each frame, the events are raised before most scripts run.
/// </summary>
public static class Gestures
{
    private static GestureTracker Tracker => World.Current.Gestures;

    /// <summary>
    /// A factor by which the game divides lengths in pixels. It is always 1, so strokes have to be equally long in pixels on all screens.
    /// </summary>
    public static float Density => 1;

    /// <summary>Maximum length of a flick, in pixels.</summary>
    public static float LongestFlick => Tracker.LongestFlick;

    public static event Action<Finger> TouchDown { add => Tracker.TouchDown += value; remove => Tracker.TouchDown -= value; }

    /// <summary>
    /// Raised about once per frame while a finger stays on the screen, even if it rests. Also raised instead of
    /// <see cref="TouchUp"/> if the system cancels the touch.
    /// </summary>
    public static event Action<Finger> TouchHeld { add => Tracker.TouchHeld += value; remove => Tracker.TouchHeld -= value; }
    public static event Action<Finger> TouchUp { add => Tracker.TouchUp += value; remove => Tracker.TouchUp -= value; }

    /// <summary>Raised about once per frame while a finger draws a stroke.</summary>
    public static event Action<Swipe> Swiping { add => Tracker.Swiping += value; remove => Tracker.Swiping -= value; }

    /// <summary>Raised when a finger has finished a stroke: it has been lifted, or has stopped on the screen.</summary>
    public static event Action<Swipe> SwipeEnd { add => Tracker.SwipeEnd += value; remove => Tracker.SwipeEnd -= value; }
    public static event Action<Drag> DragEnd { add => Tracker.DragEnd += value; remove => Tracker.DragEnd -= value; }
    public static event Action<Tap> Tapped { add => Tracker.Tapped += value; remove => Tracker.Tapped -= value; }
}
