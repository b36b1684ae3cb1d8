using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where the player arrives: at a spawn point, a place, where he last stood in that scene, or a place kept in a variable.</summary>
public enum SceneTargetType { SpawnID = 0, Position = 1, ScenePosition = 2, Variable = 3 }

/// <summary>A scene to go to, and a place there.</summary>
public class SceneTarget : BaseData, ISaveData
{
    /// <summary><see cref="sceneName"/> is the key of a variable that holds the name.</summary>
    public bool isVar;
    public string sceneName = "";
    public LoadSceneMode loadSceneMode;
    public bool loadAsync;
    public SceneTargetType type;
    public Vector3 position;

    /// <summary>Degrees.</summary>
    public float yRot;

    /// <summary>Below 0 for nobody to appear.</summary>
    public int spawnID;
    [TarvEditorInfo(isVariableField = true)] public string variableKey = "";

    public SceneTarget() { }

    public SceneTarget(string sceneName, int spawnID) => (this.sceneName, this.spawnID) = (sceneName, spawnID);

    public string GetSceneName() => isVar ? Tarv.Game.Variables.GetString(sceneName) : sceneName;

    public bool Exists() => sceneName != "" && GetSceneName() != "";

    /// <summary>Answers whether the scene joins the present ones.</summary>
    public bool LoadScene() => throw new NotImplementedException();

    public void SpawnPlayer() => throw new NotImplementedException();

    public void Spawn(WorldObject obj) => throw new NotImplementedException();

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
