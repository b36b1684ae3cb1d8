using System;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>A press or release of a mouse button. The position is relative to the whole screen.</summary>
internal readonly record struct MouseChange(int Button, bool IsDown, Vector2 Place);

/// <summary>
/// Records every press and release of a mouse button, with the position of the pointer. Raylib only knows the state at the beginning of a
/// frame: quick clicks would be lost, quick strokes cut short, and a click followed by a movement would hit the wrong button.
/// </summary>
internal abstract class MouseRecord : IDisposable
{
    /// <summary>Whether presses are recorded. If not, only Raylib knows the buttons.</summary>
    public bool IsRunning { get; protected init; }

    /// <summary>
    /// Whether Raylib is right if it reports another state of a button than this record. False if one of the two may just be late.
    /// </summary>
    public virtual bool IsInStep => !IsRunning;

    public static MouseRecord Begin() => OperatingSystem.IsWindows() ? new WindowsMouseRecord() : new XMouseRecord();

    /// <summary>Returns all presses and releases since the last call, in their order.</summary>
    public abstract ReadOnlySpan<MouseChange> Read();

    public abstract void Dispose();
}
