using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where the player can appear; its number in the scene is its id.</summary>
[SceneIcon("SpawnPoint.psd")]
public class SpawnPoint : SceneID
{
    /// <summary>The player appears on the ground below, as far as <see cref="distance"/>.</summary>
    public bool onGround = true;

    /// <summary>
    /// How far below it the ground can be, in units; farther down the spawn point stays where it is. Only with
    /// <see cref="onGround"/>.
    /// </summary>
    public float distance = 100;

    /// <summary>The layers that count as ground.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>How far from the ground the player appears.</summary>
    public Vector3 offset;

    /// <summary>The player looks where the spawn point looks.</summary>
    public bool useYRotation = true;

    /// <summary>The player becomes as large as the spawn point's scale says.</summary>
    public bool useScale;

    private bool isPlaced;

    protected override void WhenStarted() => SetOnGround();

    /// <summary>One of those with that number, by lot; the active scene's go first. None when no scene has one.</summary>
    public static SpawnPoint? GetSpawnPoint(int spawnID)
    {
        var points = World.Current.FindAll<SpawnPoint>().FindAll(point => point.sceneID == spawnID);
        // Other scenes that are open can have points of the same number.
        if (points.FindAll(static point => point.WorldObject.Scene == Scenes.Active) is { Count: > 0 } near)
            points = near;
        if (points.Count == 0)
            return null;
        var chosen = points[Chance.Int(0, points.Count)];
        chosen.SetOnGround();
        return chosen;
    }

    /// <summary>Warns if no open scene has a spawn point with that number. Otherwise the player would be missing, and nothing would say why.</summary>
    internal static void WarnIfMissing(int spawnID, string scene)
    {
        if (!World.Current.FindAll<SpawnPoint>().Exists(point => point.sceneID == spawnID))
            EngineLog.Warning($"Scene \"{scene}\" has no spawn point {spawnID}, so nobody appears there.");
    }

    /// <summary>Once, at the start or when somebody needs it earlier.</summary>
    public void SetOnGround()
    {
        if (isPlaced)
            return;
        isPlaced = true;
        if (onGround && Ground.Below(Transform.Position, distance, layerMask) is { } ground)
            Transform.Position = ground + offset;
    }
}
