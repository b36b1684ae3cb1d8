using System;
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Halden;

/// <summary>A capsule that is moved by code, slides along walls and climbs small steps. It always stands upright.</summary>
public sealed class CharacterMover : Collider
{
    [Stored] private float radius = 0.5f;
    [Stored] private float height = 2;

    public float Radius
    {
        get => radius;
        set => Set(ref radius, value);
    }

    /// <summary>From foot to crown.</summary>
    public float Height
    {
        get => height;
        set => Set(ref height, value);
    }

    internal override float Reach => 0.05f;

    private protected override Quaternion Turn => Quaternion.Identity;

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale) => [CapsuleCollider.Capsule(radius, height, scale)];

    public void Move(Vector3 by) => throw new NotImplementedException();
}
