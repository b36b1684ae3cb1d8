using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Moves its object down to the ground when the object appears.</summary>
[MenuPath("Tarv Framework/Scenes/Place On Ground"), SceneIcon("PlaceOnGround.psd")]
public class PlaceOnGround : Script
{
    /// <summary>The maximum distance to the ground below the object, in units. If the ground is farther away, the object stays where it is.</summary>
    public float distance = 100;
    public Layers layerMask = Layers.All;

    /// <summary>The object's offset from the ground, in units.</summary>
    public Vector3 offset;

    protected override void WhenStarted() => Place();

    public void Place()
    {
        if (Ground.Below(Transform.Position, distance, layerMask) is { } ground)
            Transform.Position = ground + offset;
    }
}

/// <summary>Prevents its object from changing colour when the GUI box that contains it flashes.</summary>
public class NoFlashComponent : Script;
