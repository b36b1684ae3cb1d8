using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A template from which an event's steps can spawn objects, together with the objects that they have spawned.</summary>
public class EventPrefab : BaseData
{
    public WorldObject? prefab;

    private List<WorldObject> spawnedPrefabs = [];

    public void SetPrefab(WorldObject? obj) => prefab = obj;

    public WorldObject? GetPrefab() => prefab;

    /// <summary>Forgets the spawned objects. They stay in the scene.</summary>
    public void Clear() => spawnedPrefabs = [];

    /// <param name="rotation">Euler angles, in degrees.</param>
    public WorldObject? SpawnPrefab(Vector3 position, Vector3 rotation)
    {
        if (!prefab.IsAlive())
        {
            // A template that was never set is null. This one exists, but was destroyed.
            if ((object?)prefab is WorldObject destroyed)
                EngineLog.WarningOnce($"{Tarv.Core.RunningEvent?.Place}: nothing appears, because the template \"{destroyed.Name}\" was destroyed with its scene. Load it from a file, or call its {nameof(WorldObject.KeepAcrossLoads)}.");
            return null;
        }
        var spawned = HaldenWrapper.Instantiate(prefab, position, Maths.FromEuler(rotation));
        spawnedPrefabs.Add(spawned);
        return spawned;
    }

    /// <param name="index">Which of the spawned objects, counted from 0; −1 for all.</param>
    /// <param name="time">Seconds until the objects are destroyed.</param>
    public void DestroyPrefab(int index, float time)
    {
        if (index == -1)
        {
            foreach (var spawned in spawnedPrefabs)
                HaldenWrapper.Destroy(spawned, time);
            Clear();
        }
        else if (index >= 0 && index < spawnedPrefabs.Count)
        {
            HaldenWrapper.Destroy(spawnedPrefabs[index], time);
            spawnedPrefabs.RemoveAt(index);
        }
    }

    /// <param name="index">Which of the spawned objects, counted from 0; −1 for all.</param>
    public List<WorldObject> GetSpawnedPrefab(int index) =>
        index == -1 ? spawnedPrefabs : index >= 0 && index < spawnedPrefabs.Count ? [spawnedPrefabs[index]] : [];
}

/// <summary>A sound that an event's steps can play.</summary>
public class EventAudio : BaseData
{
    public SoundClip? clip;

    public void SetClip(SoundClip? clip) => this.clip = clip;

    public SoundClip? GetClip() => clip;
}

/// <summary>
/// Scene objects that mark a place for an event. The interaction that starts the event provides
/// them, or the event searches the scene for them.
/// </summary>
public class Waypoint : BaseData
{
    /// <summary>Whether to search the scene for the waypoint. Otherwise the interaction that starts the event provides it.</summary>
    public bool findObject;
    public FindObjectSetting? findObjectSetting;

    private readonly List<WorldObject> objects = [];

    /// <summary>
    /// Whether the event has already searched the scene for the waypoint in this run. A search that found nothing isn't repeated.
    /// </summary>
    private bool searched;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (findObject && data.TryRead("findWithTag", out bool byTag))
            findObjectSetting = new()
            {
                type = byTag ? FindObjectType.Tag : FindObjectType.Name,
                multiple = data.Get("findMultiple", false),
                name = data.Get("findName", ""),
            };
    }

    /// <summary>Forgets the scene objects from the last run of the event. Called at the start of each run.</summary>
    public void Clear()
    {
        objects.Clear();
        searched = false;
    }

    public void SetObject(WorldObject? obj)
    {
        if (obj.IsAlive())
            objects.Add(obj);
    }

    /// <param name="user">The object from which the search measures distances.</param>
    public void FindObject(WorldObject? user)
    {
        searched = true;
        if (!findObject || findObjectSetting == null)
            return;
        objects.Clear();
        findObjectSetting.Find(user, objects);
    }

    public List<WorldObject> GetObject(BaseEvent baseEvent)
    {
        if (objects.Count == 0 && !searched)
            FindObject(baseEvent.StarterObject);
        return [.. objects];
    }
}
