using System;
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Halden;

public sealed class BoxCollider : Collider
{
    [Stored] private Vector3 size = Vector3.One;

    public Vector3 Size
    {
        get => size;
        set => Set(ref size, value);
    }

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale) =>
        [new BoxShape(Vector3.Max(Vector3.Abs(size) * scale, new(0.0001f)))];
}

/// <summary>Stays round under an uneven scale: the largest part counts.</summary>
public sealed class SphereCollider : Collider
{
    [Stored] private float radius = 0.5f;

    public float Radius
    {
        get => radius;
        set => Set(ref radius, value);
    }

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale) =>
        [new SphereShape(MathF.Max(MathF.Abs(radius) * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)), 0.0001f))];
}

/// <summary>A capsule of any use.</summary>
public abstract class RoundCollider : Collider
{
    [Stored] private float radius = 0.5f;
    [Stored] private float height = 2;

    public float Radius
    {
        get => radius;
        set => Set(ref radius, value);
    }

    /// <summary>From end to end; never less than two radii.</summary>
    public float Height
    {
        get => height;
        set => Set(ref height, value);
    }

    private protected CapsuleShape Capsule { get; private set; } = null!;

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale)
    {
        var thick = MathF.Max(MathF.Abs(radius) * MathF.Max(scale.X, scale.Z), 0.0001f);
        return [Capsule = new(thick, MathF.Max(0, MathF.Abs(height) * scale.Y - 2 * thick))];
    }
}

/// <summary>Stands along the object's own y axis.</summary>
public sealed class CapsuleCollider : RoundCollider;
