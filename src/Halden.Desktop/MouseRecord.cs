using System;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>A press or release of a mouse button. The position is relative to the whole screen.</summary>
internal readonly record struct MouseChange(int Button, bool IsDown, Vector2 Place);

/// <summary>
/// Records every press and release of a mouse button, with the position of the pointer. Raylib only knows the state at the
/// beginning of each frame. Without the record, the game would miss quick clicks and the ends of quick strokes, and a
/// click followed by a movement would hit the wrong button.
/// </summary>
internal abstract class MouseRecord : IDisposable
{
    /// <summary>Whether this record works on this system. If not, the game knows only the button states that Raylib reports.</summary>
    public bool IsRunning { get; protected init; }

    /// <summary>
    /// Whether the game adopts the button states that Raylib reports if they differ from its own. Always true if this record isn't running,
    /// since Raylib is then the only source. False if a difference may only mean that Raylib or the record is late.
    /// </summary>
    public virtual bool IsInStep => !IsRunning;

    public static MouseRecord Begin() => OperatingSystem.IsWindows() ? new WindowsMouseRecord() : new XMouseRecord();

    /// <summary>Returns all presses and releases since the last call, in their order.</summary>
    public abstract ReadOnlySpan<MouseChange> Read();

    public abstract void Dispose();
}
