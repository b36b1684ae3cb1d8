using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A point of interest on compass bars. In another scene it stands for the ways that lead there.</summary>
public class NavigationMarker : BaseData, ISaveData
{
    /// <summary>Elements show markers of their own type alone.</summary>
    public string markerType = "";
    public string sceneName = "";

    /// <summary>It stands for the objects that are found, not for <see cref="position"/>.</summary>
    public bool isFindObject;
    public FindObjectSetting? findObject;
    public Vector3 position;

    public NavigationMarker() { }

    public NavigationMarker(DataObject data) => SetData(data);

    private readonly List<Vector3> foundPositions = [];

    /// <summary>None when it doesn't stand for objects of this scene.</summary>
    private List<WorldObject>? foundObjects;
    private bool isCalculated;

    /// <summary>Finds its places anew, if it must.</summary>
    public void Check(string currentSceneName, bool recalc)
    {
        if (isCalculated && !recalc)
            return;
        foundPositions.Clear();
        foundObjects = null;
        if (sceneName != currentSceneName)
            Tarv.SceneConnections.Find(currentSceneName, sceneName, this);
        else if (isFindObject)
            foundObjects = findObject?.Find(Tarv.Game.ActiveGroup.Leader?.SpawnedObject) ?? [];
        else
            foundPositions.Add(position);
        isCalculated = true;
    }

    public void AddPosition(Vector3 pos) => foundPositions.Add(pos);

    public bool Found => Count > 0;

    public int Count => foundObjects?.Count ?? foundPositions.Count;

    /// <summary>Objects are followed. Zero for what is not there.</summary>
    public Vector3 this[int index] => index < 0 || index >= Count ? Vector3.Zero
        : foundObjects == null ? foundPositions[index]
        : foundObjects[index].Alive()?.Transform.Position ?? Vector3.Zero;

    /// <summary>The entries that show it on the canvas.</summary>
    public List<NavHUDElementComponent>? HUDList => throw new NotImplementedException();

    public void CheckHUDList() => throw new NotImplementedException();

    public void ClearHUDList() => throw new NotImplementedException();

    public DataObject SaveGame() => GetData();

    public void LoadGame(DataObject? data)
    {
        if (data != null)
            SetData(data);
    }
}
