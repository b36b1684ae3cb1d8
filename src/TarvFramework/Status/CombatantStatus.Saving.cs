/*
 * Writes the status into a DataObject and reads it back, so a key has to be the same in SaveGame
 * and LoadGame. Loading works on top of a status that already has its start values: the entries of
 * the arrays are loaded in place by index, whereas the level records and the effects are replaced
 * as a whole. Level and class numbers become text keys, which TryReadKey turns back into numbers.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Halden;

namespace TarvFramework;

public partial class CombatantStatus
{
    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("value", Array.ConvertAll(value, static entry => entry.SaveGame()));
        // Left out when null, so that loading keeps the records that are already there.
        if (baseDevSV != null)
            data.Set("baseDevSV", Save(baseDevSV));
        if (classDevSV != null)
        {
            var classes = new DataObject();
            foreach (var (classID, levels) in classDevSV)
                classes.Set(Culture.Text(classID), Save(levels));
            data.Set("classDevSV", classes);
        }
        data.Set("attackAttribute", Array.ConvertAll(attackAttribute, static entry => entry.SaveGame()));
        data.Set("defenceAttribute", Array.ConvertAll(defenceAttribute, static entry => entry.SaveGame()));
        data.Set("defAttrID", Array.ConvertAll(defAttrID, static entry => entry.SaveGame()));
        data.Set("effect", effect.ConvertAll(static entry => entry.SaveGame()));
        return data;
    }

    private static DataObject Save(Dictionary<int, int[]> levels)
    {
        var data = new DataObject();
        foreach (var (level, values) in levels)
            data.Set(Culture.Text(level), values);
        return data;
    }

    /// <summary>
    /// Loads the saved status. The start values for the combatant's saved level and class must be set before,
    /// because they remain wherever the data contains no value.
    /// </summary>
    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        Load(data, "value", value);
        if (data.GetFile("baseDevSV") is { } levels)
            baseDevSV = ReadLevels(levels);
        if (data.GetFile("classDevSV") is { } classes)
            LoadClasses(classes);
        // Both attribute arrays are empty until Init has filled them, and Load reads only as many
        // entries as the array has, so without Init no attributes would be loaded here.
        Load(data, "attackAttribute", attackAttribute);
        Load(data, "defenceAttribute", defenceAttribute);
        Load(data, "defAttrID", defAttrID);
        if (data.GetFileArray("effect") is { } effects)
            LoadEffects(effects);
    }

    private static void Load<T>(DataObject data, string key, T[] entries) where T : ISaveData
    {
        // With five entries and three saved ones, entries 0 to 2 are loaded, and 3 and 4 keep
        // their start values. Surplus saved entries are ignored.
        var saved = data.GetFileArray(key) ?? [];
        for (var i = 0; i < entries.Length && i < saved.Length; i++)
            entries[i].LoadGame(saved[i]);
    }

    private void LoadClasses(DataObject data)
    {
        classDevSV = [];
        // Leaves out classes without a definition and keys that aren't numbers.
        foreach (var (key, levels) in data.GetData<DataObject>() ?? [])
            if (TryReadKey(key, out var classID) && DefinitionList.Has(Tarv.Classes.data, classID) && levels != null)
                classDevSV[classID] = ReadLevels(levels);
    }

    private static Dictionary<int, int[]> ReadLevels(DataObject data)
    {
        var levels = new Dictionary<int, int[]>();
        foreach (var (key, values) in data.GetArrayData<int>() ?? [])
            if (TryReadKey(key, out var level))
                levels[level] = values;
        return levels;
    }

    private static bool TryReadKey(string key, out int number) => int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    /// <summary>Replaces the combatant's effects with the saved ones, which already include the start effects.</summary>
    private void LoadEffects(DataObject?[] saved)
    {
        // Takes the begun effects out of the counters before the list is cleared. Otherwise a
        // start effect that blocks attacks would count twice after loading, and attacks would stay
        // blocked when it ends.
        foreach (var begun in effect)
        {
            begun.DestroyPrefabs();
            ChangeEffectCounters(begun.Setting, -1);
        }
        endedEffects += effect.Count;
        effect.Clear();
        foreach (var data in saved)
            if (data != null && DefinitionList.Has(Tarv.StatusEffects.data, data.Get("realID", -1)))
            {
                effect.Add(new(data, owner));
                ChangeEffectCounters(effect[^1].Setting, +1);
            }
    }
}
