using System;
using System.Numerics;

namespace Halden;

public sealed partial class World
{
    /// <summary>A copy of a template or of a living object, at the original's own placement; it is named "… (Clone)".</summary>
    public WorldObject Copy(WorldObject original, WorldObject? parent = null) => throw new NotImplementedException();

    public WorldObject Copy(WorldObject original, Vector3 position, Quaternion rotation, WorldObject? parent = null) =>
        throw new NotImplementedException();
}
