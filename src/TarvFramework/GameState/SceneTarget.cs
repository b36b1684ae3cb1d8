using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class SceneTarget : BaseData, ISaveData
{
    public bool isVar;
    public string sceneName = "";
    public LoadSceneMode loadSceneMode;
    public bool loadAsync;
    public SceneTargetType type;
    public Vector3 position;

    /// <summary>Degrees.</summary>
    public float yRot;
    public int spawnID;
    public string variableKey = "";

    public string GetSceneName() => throw new NotImplementedException();

    public void Exists() => throw new NotImplementedException();

    public void LoadScene() => throw new NotImplementedException();

    public void SpawnPlayer() => throw new NotImplementedException();

    public void Spawn(WorldObject obj) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public class SceneConnectionSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "sceneConnections";

    public SceneConnectionSearch connectionSearch;
    public SceneConnection[] connections = [];
    public SceneConnection[] scannedConnections = [];
}

public class SceneConnection : BaseData
{
    public string sceneName = "";
    public SceneConnectionSceneChanger[] sceneChanger = [];
}

public class SceneConnectionSceneChanger : BaseData
{
    public Vector3 position;
    public SceneTarget[] target = [];
    public VariableCondition? variableCondition;
    public QuestCondition? questCondition;
}

public enum SceneTargetType { SpawnID = 0, Position = 1, ScenePosition = 2, Variable = 3 }

public enum SceneConnectionSearch { One = 0, Multi = 1, All = 2 }
