using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

/// <summary>Which ways a search answers: the first it finds, all with the fewest scenes, or all.</summary>
public enum SceneConnectionSearch { One = 0, Multi = 1, All = 2 }

/// <summary>Which scenes lead to which, so that markers can show the way into another scene.</summary>
public class SceneConnectionSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public SceneConnectionSearch connectionSearch;
    public SceneConnection[] connections = [];

    /// <summary>Found in the scenes by an editor.</summary>
    public SceneConnection[] scannedConnections = [];

    public override string FILENAME => "sceneConnections";

    /// <summary>Adds the exits of the present scene that lead on; answers whether there is one.</summary>
    public bool Find(string currentScene, string targetScene, NavigationMarker marker) => throw new NotImplementedException();
}

public class SceneConnection : BaseData
{
    public string sceneName = "";
    public SceneConnectionSceneChanger[] sceneChanger = [];

    public SceneConnection() { }

    public SceneConnection(string sceneName, SceneConnectionSceneChanger[] sceneChanger) =>
        (this.sceneName, this.sceneChanger) = (sceneName, sceneChanger);
}

/// <summary>An exit of a scene, and when it is open.</summary>
public class SceneConnectionSceneChanger : BaseData
{
    public Vector3 position;
    public SceneTarget[] target = [];
    public VariableCondition variableCondition = new();
    public QuestCondition questCondition = new();

    public SceneConnectionSceneChanger() { }

    public SceneConnectionSceneChanger(SceneChanger changer) => throw new NotImplementedException();

    /// <summary>Answers whether it leads there; else adds the scenes that it leads to.</summary>
    public bool CheckTargets(string targetScene, List<string> scenes) => throw new NotImplementedException();
}
