using System.Numerics;
using Halden;

/// <summary>
/// Measures an object's speed by how far it has moved since the last frame. The velocity of a <see cref="CharacterMover"/> isn't enough for
/// this, since it covers only the last of several moves in a frame.
/// </summary>
internal sealed class SpeedMeter(Transform body)
{
    /// <summary>
    /// Maximum speed of a running person, in metres per second. An object that seems to be faster has
    /// been put elsewhere, so its speed counts as 0.
    /// </summary>
    private const float MaxSpeed = 12;

    private Vector3 last = body.Position;

    /// <summary>
    /// Returns the velocity since the last call, in metres per second; zero if the object has been put
    /// elsewhere. Has to be called once per frame.
    /// </summary>
    public Vector3 Measure()
    {
        var way = body.Position - last;
        last = body.Position;
        return Clock.Delta > 0 && way.Length() <= MaxSpeed * Clock.Delta ? way / Clock.Delta : Vector3.Zero;
    }
}
