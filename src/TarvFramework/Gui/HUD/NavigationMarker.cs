using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A point of interest on compass bars. In another scene it stands for the ways that lead there.</summary>
public class NavigationMarker : BaseData, ISaveData
{
    /// <summary>The marker's type. HUD elements show only markers of their own type.</summary>
    public string markerType = "";

    /// <summary>The scene in which the marker lies.</summary>
    public string sceneName = "";

    /// <summary>The marker lies at objects that are looked for in the scene, not at <see cref="position"/>.</summary>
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

    /// <summary>An object is gone for which it stands.</summary>
    internal bool HasLost => foundObjects?.Exists(static one => !one.IsAlive()) == true;

    public bool Found => Count > 0;

    public int Count => foundObjects?.Count ?? foundPositions.Count;

    /// <summary>Objects are followed. Zero for what is not there.</summary>
    public Vector3 this[int index] => index < 0 || index >= Count ? Vector3.Zero
        : foundObjects == null ? foundPositions[index]
        : foundObjects[index].Alive()?.Transform.Position ?? Vector3.Zero;

    /// <summary>The entries that show it on the canvas, one for each place. All bars share them.</summary>
    public List<NavHUDElementComponent>? HUDList { get; private set; }

    /// <summary>Sees to it that there is a list, without entries for places that the marker has lost.</summary>
    public void CheckHUDList()
    {
        HUDList ??= [];
        if (Count >= HUDList.Count)
            return;
        HUDList.RemoveAll(static entry => !entry.IsAlive());
        while (HUDList.Count > Count)
        {
            HaldenWrapper.Destroy(HUDList[^1].WorldObject);
            HUDList.RemoveAt(HUDList.Count - 1);
        }
    }

    public void ClearHUDList()
    {
        foreach (var entry in HUDList ?? [])
            if (entry.IsAlive())
                HaldenWrapper.Destroy(entry.WorldObject);
        HUDList = null;
    }

    public DataObject SaveGame() => GetData();

    public void LoadGame(DataObject? data)
    {
        if (data != null)
            SetData(data);
    }
}
