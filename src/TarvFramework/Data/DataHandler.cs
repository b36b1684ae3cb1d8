using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;
using Halden;

namespace TarvFramework;

/// <summary>
/// Loads the project's data and gives access to its sections. Each section has its own class, for example <see cref="AbilitiesSettings"/>.
/// </summary>
public sealed class DataHandler
{
    private static readonly PerWorld<DataHandler> instance = new();

    private readonly Type[] types;
    private TarvProjectAsset? projectAsset;

    /// <summary>The sections in the order of <see cref="types"/>; null before a project has been loaded.</summary>
    private CoreSettings?[]? settings;
    private Dictionary<TarvDataType, BaseSettings> lists = [];

    // The changes to lists of definitions since the last load. Each field is null until there is a change of its kind.
    public List<(TarvDataType Type, int Index)>? addList;
    public List<(TarvDataType Type, (int Index, int Index2) Place)>? removeList;
    public List<(TarvDataType Type, DataMoveInformation Move)>? moveList;

    private DataHandler(TarvProjectAsset? project, Type[] types)
    {
        this.types = types;
        projectAsset = project;
    }

    /// <summary>
    /// Returns the handler of the project's data. The first call creates the handler, but doesn't load the project yet. Later
    /// calls load the project immediately if it is a different one.
    /// </summary>
    /// <param name="types">The classes of the data's sections, for example
    /// <see cref="AbilitiesSettings"/>. Only the first call uses them.</param>
    public static DataHandler Initialize(TarvProjectAsset? project, Type[] types)
    {
        if (instance.Value is not { } existing)
            return instance.Value = new DataHandler(project, types);
        existing.ProjectAsset = project;
        return existing;
    }

    /// <summary>The current project. Setting another project loads it immediately. Setting the same project again does nothing.</summary>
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

    /// <summary>Makes a project the current one and loads it, even if it is already loaded.</summary>
    internal void Load(TarvProjectAsset? project)
    {
        LoadProject(project);
        projectAsset = project;
    }

    /// <summary>
    /// Loads the first section whose file has changed, and all later ones, whose default
    /// values can depend on it. If no project has been loaded yet, loads all sections.
    /// </summary>
    public void LoadChanges()
    {
        var first = projectAsset.IsAlive() && settings != null
            ? Array.FindIndex(settings, section => section?.IsCurrent(projectAsset) == false) : 0;
        if (first >= 0)
            LoadProject(projectAsset, first);
    }

    /// <summary>
    /// Loads the sections of a project, but doesn't change <see cref="ProjectAsset"/>. If the project is
    /// null, the old sections stay. Each section can use the sections that are loaded before it.
    /// </summary>
    public void LoadProject(TarvProjectAsset? project) => LoadProject(project, 0);

    /// <param name="first">The index of the first section to load. The sections before it stay unchanged.</param>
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
        settings = [.. settings.AsSpan(0, first), .. new CoreSettings?[types.Length - first]];
        lists = [];
        try
        {
            for (var i = 0; i < types.Length; i++)
            {
                if (i >= first)
                    settings[i] = (CoreSettings?)ReflectionTypeHandler.Instance.CreateInstance(types[i], [typeof(TarvProjectAsset)], [project]);
                // Registers the list immediately, since the next section may need it for its defaults.
                if (settings[i] is BaseSettings { DataType: not TarvDataType.None } list)
                    lists[list.DataType] = list;
            }
        }
        catch
        {
            // If a section can't be created, a running game continues with the old data.
            (settings, lists) = before;
            throw;
        }
    }

    /// <summary>
    /// Returns the section with the given class; null before a project has been loaded. Throws an exception if the class isn't a section.
    /// </summary>
    public T? Get<T>() where T : CoreSettings
    {
        if (settings == null)
            return null;
        var slot = Slot<T>.Index;
        if (slot < 0 || types != Tarv.Sections)
            slot = Array.IndexOf(types, typeof(T));
        // Casts without a check, since sections are looked up all the time. This is safe: each section is stored at the index of its class.
        return slot >= 0 ? Unsafe.As<T?>(settings[slot]) : throw new KeyNotFoundException($"{typeof(T).Name} isn't a section of the project. Tarv.Sections lists all sections.");
    }

    /// <summary>All sections, in the order in which they are loaded.</summary>
    internal IEnumerable<CoreSettings> Sections => settings?.OfType<CoreSettings>() ?? [];

    /// <summary>Returns the section that contains the definitions of the given kind; null if there is none.</summary>
    public BaseSettings? Of(TarvDataType type) => lists.GetValueOrDefault(type);

    /// <summary>Stores the index that a section has in <see cref="Tarv.Sections"/>, so that it is searched for only once.</summary>
    private static class Slot<T>
    {
        public static readonly int Index = Array.IndexOf(Tarv.Sections, typeof(T));
    }

    /// <summary>Returns the data files of all sections, by name, with the current data. Empty while a game is running.</summary>
    public Dictionary<string, TarvDataFile> GetSaveData(bool encrypt)
    {
        var files = new Dictionary<string, TarvDataFile>();
        ForEachInEditor(section => section.GetSaveData(files, encrypt));
        return files;
    }

    /// <summary>Returns the data files of all sections, by name, as the project stores them. Empty while a game is running.</summary>
    public Dictionary<string, TarvDataFile> GetLoadData()
    {
        var files = new Dictionary<string, TarvDataFile>();
        if (projectAsset.IsAlive())
            ForEachInEditor(section => section.GetLoadData(files, projectAsset));
        return files;
    }

    /// <summary>Adds to the list the names of all game variables that the data uses. Does nothing while a game is running.</summary>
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

    /// <summary>Returns the keys of all files that are new or have changed. Removed files aren't included.</summary>
    public static List<string> GetFileDifferences(Dictionary<string, TarvDataFile> oldData, Dictionary<string, TarvDataFile> newData)
    {
        var differences = new List<string>();
        foreach (var (key, file) in newData)
            if (!oldData.TryGetValue(key, out var old) || !file.CompareTo(old))
                differences.Add(key);
        return differences;
    }
}
