using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where the player can appear; its number in the scene is its id.</summary>
public class SpawnPoint : SceneID
{
    /// <summary>Move down to the ground, as far as <see cref="distance"/>.</summary>
    public bool onGround = true;
    public float distance = 100;
    public Layers layerMask = Layers.All;
    public Vector3 offset;

    /// <summary>The player takes on its direction.</summary>
    public bool useYRotation = true;
    public bool useScale;

    /// <summary>None when no scene has one of that number.</summary>
    public static SpawnPoint? GetSpawnPoint(int spawnID) => throw new NotImplementedException();

    public void SetOnGround() => throw new NotImplementedException();
}
