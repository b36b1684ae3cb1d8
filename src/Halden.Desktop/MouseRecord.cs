using System;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>A press or release of a mouse button.</summary>
/// <param name="Button">0 for the left, 1 for the right and 2 for the middle button.</param>
/// <param name="Place">The pointer's position, counted from the upper left corner of the screen, not of the window.</param>
internal readonly record struct MouseChange(int Button, bool IsDown, Vector2 Place);

/// <summary>
/// Records every press and release of a mouse button, with the pointer's position. Raylib would miss quick clicks between two frames.
/// </summary>
internal abstract class MouseRecord : IDisposable
{
    /// <summary>Whether this record works on this system. If not, the game knows only the button states that Raylib reports.</summary>
    public bool IsRunning { get; protected init; }

    /// <summary>
    /// Whether the game corrects its button states if Raylib reports different ones. False if Raylib and this record can notice the same
    /// click at different times, since a short difference is normal then.
    /// </summary>
    public virtual bool IsInStep => !IsRunning;

    public static MouseRecord Begin() => OperatingSystem.IsWindows() ? new WindowsMouseRecord() : new XMouseRecord();

    /// <summary>Returns all presses and releases since the last call, in their order. The result is valid until the next call.</summary>
    public abstract ReadOnlySpan<MouseChange> Read();

    public abstract void Dispose();
}
