using System.Numerics;

namespace Halden;

/// <summary>A capsule that is moved by code, slides along walls and climbs small steps.</summary>
public sealed class CharacterMover : Component
{
    public void Move(Vector3 by) => throw new System.NotImplementedException();
}
