using System.Numerics;

namespace Halden;

/// <summary>Where the pointer can go. A locked pointer stays in place and only reports its movement.</summary>
public enum CursorLock { Free = 0, Locked = 1, InWindow = 2 }

/// <summary>How the mouse pointer looks and moves.</summary>
public static class MouseCursor
{
    private static CursorState State => World.Current.Cursor;

    public static bool Visible { get => State.Visible; set => State.Visible = value; }
    public static CursorLock Lock { get => State.Lock; set => State.Lock = value; }

    /// <summary>Shows a picture instead of the system's pointer; null to show the system's pointer again.</summary>
    /// <param name="hotSpot">The pixel that marks the pointer's exact position, counted from the picture's upper left.</param>
    /// <param name="mode">How the pointer is drawn: 0 by the system, 1 by the game. The window ignores
    /// this, and always draws the picture itself.</param>
    public static void Set(Texture? picture, Vector2 hotSpot = default, int mode = 0) =>
        (State.Picture, State.HotSpot, State.Mode) = (picture, hotSpot, mode);
}

/// <summary>How the game wants the mouse pointer to look and move. The window reads this.</summary>
public sealed class CursorState
{
    public bool Visible { get; internal set; } = true;
    public CursorLock Lock { get; internal set; }
    public Texture? Picture { get; internal set; }
    public Vector2 HotSpot { get; internal set; }
    public int Mode { get; internal set; }
}
