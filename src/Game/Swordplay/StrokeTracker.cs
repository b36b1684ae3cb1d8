using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

/// <summary>A finished stroke of a finger.</summary>
/// <param name="Angle">The direction, in degrees anticlockwise from the right.</param>
/// <param name="Length">The length, in pixels.</param>
/// <param name="Speed">The highest speed, in pixels per second.</param>
public readonly record struct SwordStroke(float Angle, float Length, float Speed);

/// <summary>
/// Follows the stroke of the finger that leads the sword, and decides when it becomes a cut. The cut then waits until the player is free to
/// begin it.
/// </summary>
/// <param name="settings">The component whose public fields say how fast and long a stroke has to be, and how long a cut waits.</param>
public sealed class StrokeTracker(SwipeAttack settings)
{
    /// <summary>Fingers whose current movement has already made a cut.</summary>
    private readonly HashSet<int> haveCut = [];

    private SwordStroke cut;

    /// <summary>The game time until which the cut waits, in seconds.</summary>
    private float waitsUntil = float.NegativeInfinity;

    /// <summary>Whether the finger is drawing a stroke that hasn't become a cut yet.</summary>
    public bool IsDrawing { get; private set; }

    /// <summary>Where the stroke began, in pixels.</summary>
    public Vector2 Start { get; private set; }

    /// <summary>Where the finger is now, in pixels.</summary>
    public Vector2 End { get; private set; }

    /// <summary>The distance from <see cref="Start"/> to <see cref="End"/>, in pixels.</summary>
    public float Length { get; private set; }

    /// <summary>The stroke's highest speed so far, in pixels per second.</summary>
    public float Speed { get; private set; }

    /// <summary>The current direction, in degrees anticlockwise from the right.</summary>
    public float Angle { get; private set; }

    /// <summary>Follows the finger. Returns whether its stroke is quick or long enough to become a cut before the finger is lifted.</summary>
    /// <param name="now">The game time, in seconds.</param>
    public bool Follow(Swipe report, float now)
    {
        if (report.Speed < settings.AtkOnSpeed || !IsDrawing && Vector2.Distance(report.Start, report.End) < settings.AtkOnLength)
            return false;
        if (!IsDrawing)
            Begin(report);
        End = report.End;
        Length = Vector2.Distance(Start, End);
        Speed = MathF.Max(Speed, report.Speed);
        // If the finger turns, the cut keeps the direction that the stroke had before.
        if (MathF.Abs(Maths.DeltaAngle(Angle, report.Angle)) >= settings.AtkOverResetAngle)
            Finish(report.Finger, now);
        Angle = report.Angle;
        if (IsDrawing && (report.Speed >= settings.AtkFireSpeed || Length >= settings.AtkFireLength))
            Finish(report.Finger, now);
        return !IsDrawing;
    }

    private void Begin(Swipe report)
    {
        IsDrawing = true;
        Start = report.Start;
        Speed = report.Speed;
        Angle = report.Angle;
    }

    /// <summary>
    /// Turns the stroke into a cut. A finger makes only one cut in each movement: it has to stop or be lifted before it can cut again.
    /// </summary>
    /// <param name="finger">The finger that has drawn the stroke; −1 for none.</param>
    /// <param name="now">The game time, in seconds.</param>
    public void Finish(int finger, float now)
    {
        if (finger >= 0 && haveCut.Add(finger))
        {
            cut = new(Angle, Length, Speed);
            waitsUntil = now + settings.patience;
        }
        IsDrawing = false;
        Start = End = Vector2.Zero;
        Length = Speed = Angle = 0;
    }

    /// <summary>Drops the stroke without a cut.</summary>
    public void Cancel() => IsDrawing = false;

    /// <summary>Called when a finger has stopped or been lifted. Its next movement can make another cut.</summary>
    public void EndMovement(int finger) => haveCut.Remove(finger);

    /// <summary>Returns the cut that waits until the player is free; null if there is none, or if it has waited too long.</summary>
    public SwordStroke? GetWaitingCut(float now) => now <= waitsUntil ? cut : null;

    /// <summary>Called when the player begins the waiting cut.</summary>
    public void ForgetCut() => waitsUntil = float.NegativeInfinity;
}
