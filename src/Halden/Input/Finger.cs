using System.Numerics;

namespace Halden;

public enum FingerPhase { Began, Moved, Stationary, Ended, Cancelled }

/// <summary>
/// A finger on the screen in one frame, or the left mouse button as finger 0. Positions are in pixels from the lower left.
/// </summary>
public readonly record struct Finger(int Id, Vector2 Position, Vector2 Delta, FingerPhase Phase)
{
    public bool IsOver => Phase is FingerPhase.Ended or FingerPhase.Cancelled;
}
