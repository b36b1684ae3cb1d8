using System;
using System.Numerics;

namespace Halden;

/// <summary>A stroke of one finger, as far as it has come. Each report is an object of its own: subscribers may change it.</summary>
public sealed class Swipe
{
    public int Finger;

    /// <summary>Pixels from the lower left.</summary>
    public Vector2 Start, End;
    public Vector2 Direction;

    /// <summary>0 to 360 degrees, counter-clockwise from the right.</summary>
    public float Angle;

    /// <summary>Real seconds since the stroke began.</summary>
    public float Duration;

    /// <summary>Pixels per second.</summary>
    public float Speed;
}

/// <summary>A finger was lifted after a drag.</summary>
public sealed class Drag
{
    public int Finger;

    /// <summary>The whole way in pixels.</summary>
    public Vector2 Delta;

    /// <summary>Short and fast: a side step, not a cut.</summary>
    public bool IsFlick;
}

/// <summary>A finger was lifted where it came down.</summary>
public sealed class Tap
{
    public int Finger;
    public Vector2 Position;

    /// <summary>The object with a collider that lies under the finger, if any.</summary>
    public WorldObject? Object;
}

/// <summary>Tells what fingers, and the mouse as one of them, draw on the screen; after the framework's tick in every frame.</summary>
public static class Gestures
{
    private static GestureTracker Tracker => World.Current.Gestures;

    /// <summary>Divides pixels into comparable lengths on dense screens.</summary>
    public static float Density => 1;

    /// <summary>Pixels after which a movement is a flick no more.</summary>
    public static float LongestFlick => Tracker.LongestFlick;

    public static event Action<Finger> TouchDown { add => Tracker.TouchDown += value; remove => Tracker.TouchDown -= value; }

    /// <summary>Every frame for every finger that neither came down nor was lifted in it; a cancelled one counts as held.</summary>
    public static event Action<Finger> TouchHeld { add => Tracker.TouchHeld += value; remove => Tracker.TouchHeld -= value; }
    public static event Action<Finger> TouchUp { add => Tracker.TouchUp += value; remove => Tracker.TouchUp -= value; }

    /// <summary>Every frame while a finger strokes.</summary>
    public static event Action<Swipe> Swiping { add => Tracker.Swiping += value; remove => Tracker.Swiping -= value; }
    public static event Action<Swipe> SwipeEnd { add => Tracker.SwipeEnd += value; remove => Tracker.SwipeEnd -= value; }
    public static event Action<Drag> DragEnd { add => Tracker.DragEnd += value; remove => Tracker.DragEnd -= value; }
    public static event Action<Tap> Tapped { add => Tracker.Tapped += value; remove => Tracker.Tapped -= value; }
}
