using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;
using Halden;

namespace TarvFramework;

/// <summary>The registry of the sections: makes them all from a project, in their order, and hands them out by class.</summary>
public sealed class DataHandler
{
    private static readonly PerWorld<DataHandler> instance = new();

    private readonly Type[] types;
    private TarvProjectAsset? projectAsset;

    /// <summary>The sections in the order of their classes; none before a project was loaded.</summary>
    private CoreSettings?[]? settings;
    private Dictionary<TarvDataType, BaseSettings> lists = [];

    // What an editor has changed since the load; each list is made with its first entry.
    public List<(TarvDataType Type, int Index)>? addList;
    public List<(TarvDataType Type, (int Index, int Index2) Place)>? removeList;
    public List<(TarvDataType Type, DataMoveInformation Move)>? moveList;

    private DataHandler(TarvProjectAsset? project, Type[] types)
    {
        this.types = types;
        projectAsset = project;
    }

    /// <summary>Makes the registry, which loads nothing yet, or gives the existing one another project, which it loads.</summary>
    public static DataHandler Initialize(TarvProjectAsset? project, Type[] types)
    {
        if (instance.Value is not { } existing)
            return instance.Value = new DataHandler(project, types);
        existing.ProjectAsset = project;
        return existing;
    }

    /// <summary>Another project is loaded at once; the same one is not loaded again.</summary>
    public TarvProjectAsset? ProjectAsset
    {
        get => projectAsset;
        set
        {
            if (ReferenceEquals(projectAsset, value))
                return;
            LoadProject(value);
            projectAsset = value;
        }
    }

    public void LoadData() => LoadProject(projectAsset);

    /// <summary>Loads a project, also when it is the same one.</summary>
    internal void Load(TarvProjectAsset? project)
    {
        LoadProject(project);
        projectAsset = project;
    }

    /// <summary>
    /// While a project is written section by section: reads the first one whose file is new, and all behind it, since their
    /// defaults have an entry for each of its own. The sections before it stay.
    /// </summary>
    public void LoadChanges()
    {
        var first = projectAsset.IsAlive() && settings != null
            ? Array.FindIndex(settings, section => section?.IsCurrent(projectAsset) == false) : 0;
        if (first >= 0)
            LoadProject(projectAsset, first);
    }

    /// <summary>Without a project the sections of the one before stay. A section may read those that stand before it.</summary>
    public void LoadProject(TarvProjectAsset? project) => LoadProject(project, 0);

    /// <param name="first">Those before it stay.</param>
    private void LoadProject(TarvProjectAsset? project, int first)
    {
        (addList, removeList, moveList) = (null, null, null);
        if (!project.IsAlive())
        {
            EngineLog.Warning("No Tarv Project Asset found!\n" +
                "Make sure to add a 'Game Starter' to your scene when you want to start playing in it.");
            return;
        }
        var before = (settings, lists);
        (settings, lists) = ([.. settings.AsSpan(0, first), .. new CoreSettings?[types.Length - first]], []);
        try
        {
            for (var i = 0; i < types.Length; i++)
            {
                if (i >= first)
                    settings[i] = (CoreSettings?)ReflectionTypeHandler.Instance.CreateInstance(types[i], [typeof(TarvProjectAsset)], [project]);
                // At once: defaults of later sections have an entry for each one of these lists.
                if (settings[i] is BaseSettings { DataType: not TarvDataType.None } list)
                    lists[list.DataType] = list;
            }
        }
        catch
        {
            // A running game goes on with what it had.
            (settings, lists) = before;
            throw;
        }
    }

    /// <summary>The section of a class; none before a project was loaded. A class that is no section is an error.</summary>
    public T? Get<T>() where T : CoreSettings
    {
        if (settings == null)
            return null;
        var slot = Slot<T>.Index;
        if (slot < 0 || types != Tarv.Sections)
            slot = Array.IndexOf(types, typeof(T));
        // Each stands at the place of its class, and all ask for them all the time.
        return slot >= 0 ? Unsafe.As<T?>(settings[slot]) : throw new KeyNotFoundException($"{typeof(T).Name} is no section of the project.");
    }

    /// <summary>In the order in which they load.</summary>
    internal IEnumerable<CoreSettings> Sections => settings?.OfType<CoreSettings>() ?? [];

    /// <summary>The section that lists a kind of definitions; none for kinds that aren't listed.</summary>
    public BaseSettings? Of(TarvDataType type) => lists.GetValueOrDefault(type);

    /// <summary>Where a section usually stands, so that looking it up is one step.</summary>
    private static class Slot<T>
    {
        public static readonly int Index = Array.IndexOf(Tarv.Sections, typeof(T));
    }

    /// <summary>All sections written anew, for an editor; empty while a game plays.</summary>
    public Dictionary<string, TarvDataFile> GetSaveData(bool encrypt)
    {
        var files = new Dictionary<string, TarvDataFile>();
        ForEachInEditor(section => section.GetSaveData(files, encrypt));
        return files;
    }

    /// <summary>All sections as they are stored, for an editor; empty while a game plays.</summary>
    public Dictionary<string, TarvDataFile> GetLoadData()
    {
        var files = new Dictionary<string, TarvDataFile>();
        if (projectAsset.IsAlive())
            ForEachInEditor(section => section.GetLoadData(files, projectAsset));
        return files;
    }

    public void GetGameVariables(List<string> variables)
    {
        if (projectAsset.IsAlive())
            ForEachInEditor(section => section.GetGameVariables(variables));
    }

    private void ForEachInEditor(Action<CoreSettings> tell)
    {
        if (settings == null || World.Current.IsPlaying)
            return;
        foreach (var section in settings)
            if (section != null)
                tell(section);
    }

    /// <summary>The keys whose files are new or differ.</summary>
    public static List<string> GetFileDifferences(Dictionary<string, TarvDataFile> oldData, Dictionary<string, TarvDataFile> newData)
    {
        var differences = new List<string>();
        foreach (var (key, file) in newData)
            if (!oldData.TryGetValue(key, out var old) || !file.CompareTo(old))
                differences.Add(key);
        return differences;
    }
}
