using System.Numerics;

namespace Halden;

/// <summary>A straight line that begins at a point. Its direction has length 1.</summary>
public readonly struct Ray(Vector3 origin, Vector3 direction)
{
    public Vector3 Origin { get; } = origin;
    public Vector3 Direction { get; } = Maths.Normalize(direction);

    public Vector3 At(float distance) => Origin + Direction * distance;
}
