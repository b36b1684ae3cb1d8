using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Where the player appears: at a spawn point, at a position, at the position that an event has stored
/// for the scene, or at a position in a variable.
/// </summary>
public enum SceneTargetType { SpawnID = 0, Position = 1, ScenePosition = 2, Variable = 3 }

/// <summary>A scene to load, and the player's position there.</summary>
public class SceneTarget : BaseData, ISaveData
{
    /// <summary>Whether <see cref="sceneName"/> is the name of a game variable that contains the scene's name.</summary>
    public bool isVar;
    public string sceneName = "";

    /// <summary>Whether the new scene replaces the open scenes ("Single") or is added to them ("Additive").</summary>
    public LoadSceneMode loadSceneMode;
    public bool loadAsync;
    public SceneTargetType type;
    public Vector3 position;

    /// <summary>
    /// The direction in which the player looks on arrival, in degrees about the vertical axis;
    /// used only if <see cref="type"/> is "Position".
    /// </summary>
    public float yRot;

    /// <summary>The id of the spawn point where the player appears; negative if the player shouldn't appear.</summary>
    public int spawnID;

    /// <summary>The name of the game variable that contains the position where the player appears.</summary>
    [TarvEditorInfo(isVariableField = true)] public string variableKey = "";

    public SceneTarget() { }

    public SceneTarget(string sceneName, int spawnID) => (this.sceneName, this.spawnID) = (sceneName, spawnID);

    public string GetSceneName() => isVar ? Tarv.Game.Variables.GetString(sceneName) : sceneName;

    public bool Exists() => sceneName != "" && GetSceneName() != "";

    /// <summary>Loads the scene. Returns whether the scene is added to the open scenes, instead of replacing them.</summary>
    public bool LoadScene()
    {
        // Loading a scene twice would duplicate everybody in it.
        if (loadSceneMode == LoadSceneMode.Additive && Scenes.IsOpen(GetSceneName()))
            return true;
        if (loadAsync)
            HaldenWrapper.LoadSceneAsync(GetSceneName(), loadSceneMode);
        else
            HaldenWrapper.LoadScene(GetSceneName(), loadSceneMode);
        return loadSceneMode == LoadSceneMode.Additive;
    }

    /// <summary>
    /// Returns the position of the target and its rotation about the vertical axis, in degrees. The rotation is null if it is unknown.
    /// </summary>
    private (Vector3 Position, float? Turn) GetPlace() => type switch
    {
        SceneTargetType.Position => (position, yRot),
        SceneTargetType.ScenePosition => Tarv.Game.Scene.GetScenePosition(GetSceneName()) is { } kept ? (kept.position, kept.yRot) : default,
        _ => (Tarv.Game.Variables.GetVector3(variableKey), null),
    };

    public void SpawnPlayer()
    {
        if (type == SceneTargetType.SpawnID)
        {
            if (spawnID >= 0)
                Tarv.Game.PlayerHandler.SpawnPlayer(spawnID);
            return;
        }
        var (place, turn) = GetPlace();
        Tarv.Game.PlayerHandler.SpawnPlayer(place, turn != null, turn ?? 0);
    }

    public void Spawn(WorldObject obj)
    {
        if (type != SceneTargetType.SpawnID)
        {
            var (place, turn) = GetPlace();
            // If no position is stored for the scene, the object moves to the origin. It then also gets the
            // heading 0, instead of keeping its rotation.
            Put(obj, place, type == SceneTargetType.ScenePosition ? turn ?? 0 : turn);
        }
        else if (spawnID >= 0 && SpawnPoint.GetSpawnPoint(spawnID).Alive() is { } point)
            Put(obj, point.Transform.Position, Heading.Of(point.Transform));
    }

    private static void Put(WorldObject obj, Vector3 place, Heading? heading)
    {
        obj.Transform.Position = place;
        if (heading is { } turned)
            obj.Transform.EulerAngles = turned.ApplyTo(obj.Transform.EulerAngles);
    }

    public SceneTarget GetCopy()
    {
        var copy = new SceneTarget();
        copy.SetData(GetData());
        return copy;
    }

    public DataObject SaveGame() => GetData();

    public void LoadGame(DataObject? data)
    {
        if (data != null)
            SetData(data);
    }
}
