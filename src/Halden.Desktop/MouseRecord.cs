using System;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>A press or release of a mouse button. The position is relative to the whole screen.</summary>
internal readonly record struct MouseChange(int Button, bool IsDown, Vector2 Place);

/// <summary>
/// Records every press and release of a mouse button, with the pointer's position. Raylib would miss quick clicks between two frames.
/// </summary>
internal abstract class MouseRecord : IDisposable
{
    /// <summary>Whether this record works on this system. If not, the game knows only the button states that Raylib reports.</summary>
    public bool IsRunning { get; protected init; }

    /// <summary>
    /// Whether Raylib's button states replace the game's own if they differ. True if this record isn't running; false if Raylib or the
    /// record may only be late.
    /// </summary>
    public virtual bool IsInStep => !IsRunning;

    public static MouseRecord Begin() => OperatingSystem.IsWindows() ? new WindowsMouseRecord() : new XMouseRecord();

    /// <summary>Returns all presses and releases since the last call, in their order.</summary>
    public abstract ReadOnlySpan<MouseChange> Read();

    public abstract void Dispose();
}
