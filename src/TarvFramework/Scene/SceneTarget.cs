using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where the player arrives: at a spawn point, a place, where he last stood in that scene, or a place kept in a variable.</summary>
public enum SceneTargetType { SpawnID = 0, Position = 1, ScenePosition = 2, Variable = 3 }

/// <summary>A scene to go to, and a place there.</summary>
public class SceneTarget : BaseData, ISaveData
{
    /// <summary><see cref="sceneName"/> is the name of a game variable that holds the scene's name.</summary>
    public bool isVar;
    public string sceneName = "";

    /// <summary>"Single" closes the scenes that are open; otherwise the new one is added to them.</summary>
    public LoadSceneMode loadSceneMode;
    public bool loadAsync;
    public SceneTargetType type;
    public Vector3 position;

    /// <summary>Where the player looks, in degrees about the upright axis.</summary>
    public float yRot;

    /// <summary>The number of the spawn point where the player appears; below 0 he doesn't.</summary>
    public int spawnID;

    /// <summary>The name of a game variable that holds the place where the player appears.</summary>
    [TarvEditorInfo(isVariableField = true)] public string variableKey = "";

    public SceneTarget() { }

    public SceneTarget(string sceneName, int spawnID) => (this.sceneName, this.spawnID) = (sceneName, spawnID);

    public string GetSceneName() => isVar ? Tarv.Game.Variables.GetString(sceneName) : sceneName;

    public bool Exists() => sceneName != "" && GetSceneName() != "";

    /// <summary>Answers whether the scene joins the present ones.</summary>
    public bool LoadScene()
    {
        // Else everybody in it would be there twice.
        if (loadSceneMode == LoadSceneMode.Additive && Scenes.IsOpen(GetSceneName()))
            return true;
        if (loadAsync)
            HaldenWrapper.LoadSceneAsync(GetSceneName(), loadSceneMode);
        else
            HaldenWrapper.LoadScene(GetSceneName(), loadSceneMode);
        return loadSceneMode == LoadSceneMode.Additive;
    }

    /// <summary>The place, and the turn about the upright axis where one is known.</summary>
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
            // Who comes where nobody has stood yet looks ahead.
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
