using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A point of interest on compass bars. If the point is in another scene, the bars show the exits that lead there.</summary>
public class NavigationMarker : BaseData, ISaveData
{
    /// <summary>The marker's type. Only those elements of a compass bar that have the same type show the marker.</summary>
    public string markerType = "";

    /// <summary>The scene that contains the marker.</summary>
    public string sceneName = "";

    /// <summary>
    /// Whether the marker points to the objects that <see cref="findObject"/> finds in the scene, instead of to <see cref="position"/>.
    /// </summary>
    public bool isFindObject;
    public FindObjectSetting? findObject;
    public Vector3 position;

    public NavigationMarker() { }

    public NavigationMarker(DataObject data) => SetData(data);

    private readonly List<Vector3> foundPositions = [];

    /// <summary>The scene objects to which the marker points; null if it points to a fixed position or to another scene.</summary>
    private List<WorldObject>? foundObjects;
    private bool isCalculated;

    /// <summary>Finds the marker's positions in the current scene, unless they are already known.</summary>
    /// <param name="recalc">Whether to find the positions again even if they are already known.</param>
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

    /// <summary>Whether any of the marker's objects has been destroyed.</summary>
    internal bool HasLost => foundObjects?.Exists(static one => !one.IsAlive()) == true;

    public bool Found => Count > 0;

    public int Count => foundObjects?.Count ?? foundPositions.Count;

    /// <summary>
    /// The current position of the place, object or exit with this index. Zero if the index is invalid or the object has been
    /// destroyed.
    /// </summary>
    public Vector3 this[int index] => index < 0 || index >= Count ? Vector3.Zero
        : foundObjects == null ? foundPositions[index]
        : foundObjects[index].Alive()?.Transform.Position ?? Vector3.Zero;

    /// <summary>
    /// The objects that show the marker on the canvas, one for each of its positions. Each is
    /// visible only on the compass bar that created it.
    /// </summary>
    public List<NavHUDElementComponent>? HUDList { get; private set; }

    /// <summary>
    /// Destroys the last objects in <see cref="HUDList"/> if it has more objects than the marker has positions. Creates the list at
    /// the first call.
    /// </summary>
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
