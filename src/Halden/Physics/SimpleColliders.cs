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
        [new BoxShape(PhysicsSpace.Amount(size * scale))];
}

/// <summary>A sphere. It stays round even if the object's scale is uneven: the largest scale is used.</summary>
public sealed class SphereCollider : Collider
{
    [Stored] private float radius = 0.5f;

    public float Radius
    {
        get => radius;
        set => Set(ref radius, value);
    }

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale) =>
        [new SphereShape(PhysicsSpace.Amount(radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z))))];
}

/// <summary>Base class of colliders with the shape of a capsule.</summary>
public abstract class RoundCollider : Collider
{
    [Stored] private float radius = 0.5f;
    [Stored] private float height = 2;

    public float Radius
    {
        get => radius;
        set => Set(ref radius, value);
    }

    /// <summary>Height from end to end. If it is less than twice the radius, the collider is a sphere.</summary>
    public float Height
    {
        get => height;
        set => Set(ref height, value);
    }

    private protected CapsuleShape Capsule { get; private set; } = null!;

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale)
    {
        var thick = PhysicsSpace.Amount(radius * MathF.Max(scale.X, scale.Z));
        return [Capsule = new(thick, MathF.Max(0, PhysicsSpace.Amount(height * scale.Y) - 2 * thick))];
    }
}

/// <summary>A capsule whose length runs along the object's own y axis.</summary>
public sealed class CapsuleCollider : RoundCollider
{
    private protected override bool FillsSameRoom(Matrix4x4 before, Matrix4x4 now) =>
        Near.Equal(Vector3.Transform(Center, before), Vector3.Transform(Center, now)) &&
        Near.Equal(Vector3.TransformNormal(Vector3.UnitY, before), Vector3.TransformNormal(Vector3.UnitY, now));
}
