using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Moves its object down to the ground when it starts.</summary>
[MenuPath("Tarv Framework/Scenes/Place On Ground"), SceneIcon("PlaceOnGround.psd")]
public class PlaceOnGround : Script
{
    /// <summary>How far below the object ground is looked for, in units.</summary>
    public float distance = 100;
    public Layers layerMask = Layers.All;

    /// <summary>How far from the ground the object is put.</summary>
    public Vector3 offset;

    protected override void WhenStarted() => Place();

    public void Place()
    {
        if (Ground.Below(Transform.Position, distance, layerMask) is { } ground)
            Transform.Position = ground + offset;
    }
}

/// <summary>Its object keeps its colour when the box around it flashes.</summary>
public class NoFlashComponent : Script;
