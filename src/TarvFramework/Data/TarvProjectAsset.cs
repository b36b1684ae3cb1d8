using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The authored data of a game: one data file for each settings section, under the section's file name.</summary>
public sealed class TarvProjectAsset : DataAsset
{
    [Stored] private string time = "";
    [Stored] private string version = "";

    // Parallel lists: a key and the file that is stored under it.
    [Stored] private List<string> keys = [];
    [Stored] private List<TarvDataFile> data = [];

    public string Version { get => version; set => version = value; }

    /// <summary>When an editor last saved the project.</summary>
    public string SaveTime { get => time; set => time = value; }

    /// <summary>Never none: a missing key gives a new, empty file, which the project doesn't keep.</summary>
    public TarvDataFile GetData(string key)
    {
        var place = keys.IndexOf(key);
        return place >= 0 ? data[place] : new TarvDataFile("", false);
    }

    /// <summary>The first file under a key stays.</summary>
    public void AddData(string key, TarvDataFile file)
    {
        if (keys.Contains(key))
            return;
        keys.Add(key);
        data.Add(file);
    }

    /// <summary>For who writes a section anew.</summary>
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
