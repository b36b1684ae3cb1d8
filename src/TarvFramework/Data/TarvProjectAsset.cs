using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// The data that defines a game: one data file for each section. The key of each data file is its section's file name, for example "shops".
/// </summary>
public sealed class TarvProjectAsset : DataAsset
{
    [Stored] private string time = "";
    [Stored] private string version = "";

    // Two parallel lists: each key has the same index as its data file.
    [Stored] private List<string> keys = [];
    [Stored] private List<TarvDataFile> data = [];

    public string Version { get => version; set => version = value; }

    /// <summary>The time when an editor last saved the project.</summary>
    public string SaveTime { get => time; set => time = value; }

    /// <summary>
    /// Returns the data file with this key. If there is none, returns a new, empty one, which isn't added to the project.
    /// </summary>
    public TarvDataFile GetData(string key)
    {
        var place = keys.IndexOf(key);
        return place >= 0 ? data[place] : new TarvDataFile("", false);
    }

    /// <summary>Adds a data file. If the key already has one, does nothing.</summary>
    public void AddData(string key, TarvDataFile file)
    {
        if (keys.Contains(key))
            return;
        keys.Add(key);
        data.Add(file);
    }

    /// <summary>Adds a data file. If the key already has one, the new one replaces it.</summary>
    internal void ReplaceData(string key, TarvDataFile file)
    {
        AddData(key, file);
        data[keys.IndexOf(key)] = file;
    }

    public void ClearData()
    {
        keys = [];
        data = [];
    }

    public Dictionary<string, TarvDataFile> GetDataList()
    {
        var files = new Dictionary<string, TarvDataFile>();
        for (var i = 0; i < keys.Count; i++)
            files[keys[i]] = data[i];
        return files;
    }
}
