using System;
using System.Numerics;

namespace Halden.Desktop;

/// <summary>A button of the mouse went down or up, at this place of the whole screen.</summary>
internal readonly record struct MouseChange(int Button, bool IsDown, Vector2 Place);

/// <summary>
/// Every press and release with the place that the pointer had. Raylib only tells how things stand when a frame begins:
/// quick clicks would be lost, quick strokes cut short, and a click followed by a movement would hit the next button.
/// </summary>
internal abstract class MouseRecord : IDisposable
{
    /// <summary>Off: only Raylib knows the buttons.</summary>
    public bool IsRunning { get; protected init; }

    /// <summary>Whether Raylib has heard of the same presses and releases, no more and no fewer, when they are read.</summary>
    public virtual bool IsInStep => !IsRunning;

    public static MouseRecord Begin() => OperatingSystem.IsWindows() ? new WindowsMouseRecord() : new XMouseRecord();

    /// <summary>What has happened since the last call, in its order, on the whole screen.</summary>
    public abstract ReadOnlySpan<MouseChange> Read();

    public abstract void Dispose();
}
