using System.Numerics;
using Halden;

/// <summary>
/// Measures how fast an object really moves. A <see cref="CharacterMover"/> knows only the last of several moves within a frame.
/// </summary>
internal sealed class SpeedMeter(Transform body)
{
    /// <summary>Maximum speed of anybody who runs, in metres per second. A faster object hasn't moved but has been put elsewhere.</summary>
    private const float Fastest = 12;

    private Vector3 last = body.Position;

    /// <summary>Returns the velocity since the last call, in metres per second. Call it once in each frame.</summary>
    public Vector3 Measure()
    {
        var way = body.Position - last;
        last = body.Position;
        return Clock.Delta > 0 && way.Length() <= Fastest * Clock.Delta ? way / Clock.Delta : Vector3.Zero;
    }
}
