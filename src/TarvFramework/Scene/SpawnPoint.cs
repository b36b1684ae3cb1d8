using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A place where the player can appear. Scene targets refer to it by its scene id.</summary>
[SceneIcon("SpawnPoint.psd")]
public class SpawnPoint : SceneID
{
    /// <summary>Whether the spawn point is moved down to the ground, if the ground is within <see cref="distance"/>.</summary>
    public bool onGround = true;

    /// <summary>
    /// Maximum distance to the ground below, in units. If the ground is farther down, the spawn point isn't
    /// moved. Used only if <see cref="onGround"/> is true.
    /// </summary>
    public float distance = 100;

    /// <summary>The layers that count as ground; used only if <see cref="onGround"/> is true.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>The offset of the spawn point from the ground, in units; used only if <see cref="onGround"/> is true.</summary>
    public Vector3 offset;

    /// <summary>Whether the player faces in the same direction as the spawn point.</summary>
    public bool useYRotation = true;

    /// <summary>Whether the player gets the scale of the spawn point.</summary>
    public bool useScale;

    private bool isPlaced;

    protected override void WhenStarted() => SetOnGround();

    /// <summary>Returns a random spawn point with this id, if possible from the active scene. Null if there is none.</summary>
    public static SpawnPoint? GetSpawnPoint(int spawnID)
    {
        var points = World.Current.FindAll<SpawnPoint>().FindAll(point => point.sceneID == spawnID);
        // Prefers the active scene, since other open scenes can have spawn points with the same id.
        if (points.FindAll(static point => point.WorldObject.Scene == Scenes.Active) is { Count: > 0 } near)
            points = near;
        if (points.Count == 0)
            return null;
        var chosen = points[Chance.Int(0, points.Count)];
        chosen.SetOnGround();
        return chosen;
    }

    /// <summary>Logs a warning if no open scene has a spawn point with this id, to explain why the player is missing.</summary>
    internal static void WarnIfMissing(int spawnID, string scene)
    {
        if (!World.Current.FindAll<SpawnPoint>().Exists(point => point.sceneID == spawnID))
            EngineLog.Warning($"Scene \"{scene}\" has no spawn point {spawnID}, so nobody appears there.");
    }

    /// <summary>Moves the spawn point to the ground. Only the first call has an effect.</summary>
    public void SetOnGround()
    {
        if (isPlaced)
            return;
        isPlaced = true;
        if (onGround && Ground.Below(Transform.Position, distance, layerMask) is { } ground)
            Transform.Position = ground + offset;
    }
}
