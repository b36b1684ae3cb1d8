using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace TarvFramework;

/// <summary>
/// Which exits a navigation marker shows if several lead to its scene: only the first one found, all with the shortest path, or
/// also those with longer paths through other scenes.
/// </summary>
public enum SceneConnectionSearch { One = 0, Multi = 1, All = 2 }

/// <summary>The connections between scenes. Navigation markers use them to guide the player to another scene.</summary>
public class SceneConnectionSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public SceneConnectionSearch connectionSearch;
    public SceneConnection[] connections = [];

    /// <summary>
    /// Connections that an editing tool has found by searching the scenes. They are used in addition to <see cref="connections"/>.
    /// </summary>
    public SceneConnection[] scannedConnections = [];

    public override string FILENAME => "sceneConnections";

    /// <summary>
    /// Makes a marker point to exits of the current scene that lead to the target scene, directly or through
    /// other scenes. Returns false if there are none.
    /// </summary>
    public bool Find(string currentScene, string targetScene, NavigationMarker marker)
    {
        var scenes = GetExits();
        // The search leaves out the current scene, since a path that leads back through it would be a detour.
        if (!scenes.Remove(currentScene, out var exits))
            return false;
        // The exits that may still lead to the target, each with the scenes that were reached through it in the last round of the search.
        List<(SceneConnectionSceneChanger Exit, List<string> Reached)> open = [];
        foreach (var exit in exits)
            open.Add((exit, []));
        var found = false;
        for (var isFirst = true; open.Count > 0; isFirst = false)
        {
            List<(SceneConnectionSceneChanger Exit, List<string> Reached)> next = [];
            foreach (var (exit, reached) in open)
            {
                var further = new List<string>();
                if (isFirst ? exit.LeadsTo(targetScene, further) : LeadsTo(scenes, reached, targetScene, further))
                {
                    marker.AddPosition(exit.position);
                    found = true;
                    if (connectionSearch == SceneConnectionSearch.One)
                        return true;
                }
                else if (further.Count > 0)
                    next.Add((exit, further));
            }
            // Removes the searched scenes only after all exits were checked, since several exits can lead through the same scene.
            foreach (var (_, reached) in open)
                foreach (var scene in reached)
                    scenes.Remove(scene);
            if (found && connectionSearch != SceneConnectionSearch.All)
                return true;
            open = next;
        }
        return found;
    }

    /// <summary>
    /// Returns the exits of each scene, by the scene's name. Those listed by hand come before those that an editor has found.
    /// </summary>
    private Dictionary<string, List<SceneConnectionSceneChanger>> GetExits()
    {
        var scenes = new Dictionary<string, List<SceneConnectionSceneChanger>>();
        foreach (var connection in connections.Concat(scannedConnections))
        {
            if (!scenes.TryGetValue(connection.sceneName, out var exits))
                scenes[connection.sceneName] = exits = [];
            exits.AddRange(connection.sceneChanger);
        }
        return scenes;
    }

    private static bool LeadsTo(Dictionary<string, List<SceneConnectionSceneChanger>> scenes, List<string> reached, string targetScene, List<string> further)
    {
        foreach (var scene in reached)
            foreach (var exit in scenes.GetValueOrDefault(scene) ?? [])
                if (exit.LeadsTo(targetScene, further))
                    return true;
        return false;
    }
}

/// <summary>The exits of a scene.</summary>
public class SceneConnection : BaseData
{
    public string sceneName = "";
    public SceneConnectionSceneChanger[] sceneChanger = [];

    public SceneConnection() { }

    public SceneConnection(string sceneName, SceneConnectionSceneChanger[] sceneChanger) =>
        (this.sceneName, this.sceneChanger) = (sceneName, sceneChanger);
}

/// <summary>An exit of a scene, and its conditions.</summary>
public class SceneConnectionSceneChanger : BaseData
{
    public Vector3 position;

    /// <summary>The scenes that the exit can lead to. One of them is chosen at random when the player leaves.</summary>
    public SceneTarget[] target = [];
    public VariableCondition variableCondition = new();
    public QuestCondition questCondition = new();

    public SceneConnectionSceneChanger() { }

    /// <summary>
    /// Copies the data of an exit in the current scene, except conditions for the exit's own variables, which other scenes can't check.
    /// </summary>
    public SceneConnectionSceneChanger(SceneChanger changer)
    {
        position = changer.Transform.Position;
        target = Array.ConvertAll(changer.target, static target => target.GetCopy());
        if (!changer.checkObjectVariables)
            variableCondition.SetData(changer.variableCondition.GetData());
        questCondition.SetData(changer.questCondition.GetData());
    }

    /// <summary>
    /// Returns whether the exit can be used now and leads directly to the target scene. If it can be used but leads to other
    /// scenes, adds their names to <paramref name="scenes"/>.
    /// </summary>
    public bool LeadsTo(string targetScene, List<string> scenes) =>
        variableCondition.CheckVariables(Tarv.Game.Variables) && questCondition.Check() && CheckTargets(targetScene, scenes);

    /// <summary>
    /// Returns whether the exit leads directly to the target scene. Doesn't check the exit's conditions. If the exit leads only to
    /// other scenes, adds their names to <paramref name="scenes"/>.
    /// </summary>
    public bool CheckTargets(string targetScene, List<string> scenes)
    {
        foreach (var next in target)
            if (next.GetSceneName() is var name && name == targetScene)
                return true;
            else if (!scenes.Contains(name))
                scenes.Add(name);
        return false;
    }
}
