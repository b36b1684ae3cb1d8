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
        data.Set("effect", effect.ConvertAll(Save));
        return data;
    }

    // A saved effect contains the index of the effect that has caused it, or one of these numbers. Older saved games don't contain
    // it, so every effect may have a source elsewhere, for example in the equipment.
    private const int SourceElsewhere = -1, NoSource = -2;

    /// <summary>
    /// Stands for a source that the combatant no longer has, for example equipment that was taken off while something else kept the effect active.
    /// </summary>
    private const string LostSource = "lost";

    private DataObject Save(StatusEffect saved)
    {
        var data = saved.SaveGame();
        // An effect that hasn't found its source since it was loaded still has one.
        var source = saved.Source == null && !saved.IsOrphan ? NoSource : effect.FindIndex(cause => cause == saved.Source);
        data.Set("source", source);
        if (source == SourceElsewhere && saved.Source != null)
            data.Set("sourceName", GetSourceName(saved.Source));
        if (saved.User != owner && Array.IndexOf(owner.Group.GetEverybody(), saved.User) is >= 0 and var user)
            data.Set("user", user);
        return data;
    }

    /// <summary>Returns the name under which saved games refer to a source of status effects, for example to a piece of equipment.</summary>
    private string GetSourceName(object source) => source switch
    {
        Combatant => "combatant",
        Inventory => "inventory",
        EquipShortcut piece when owner.Equipment.FindWorn(piece) is >= 0 and var part => $"equipment {part}",
        EquipAbilityShortcut lent when owner.Abilities.Passives.Contains(lent) => $"{GetSourceName(lent.Equipment)} ability {lent.ID}",
        AbilityShortcut ability when owner.Abilities.Passives.Contains(ability) => $"{(ability.IsTemporary ? "temporary " : "")}ability {ability.ID}",
        _ => LostSource,
    };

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
        Load(data, "attackAttribute", attackAttribute);
        Load(data, "defenceAttribute", defenceAttribute);
        Load(data, "defAttrID", defAttrID);
        if (data.GetFileArray("effect") is { } effects)
            LoadEffects(effects);
    }

    private static void Load<T>(DataObject data, string key, T[] entries) where T : ISaveData
    {
        var saved = data.GetFileArray(key) ?? [];
        for (var i = 0; i < entries.Length && i < saved.Length; i++)
            entries[i].LoadGame(saved[i]);
    }

    private void LoadClasses(DataObject data)
    {
        classDevSV = [];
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

    /// <summary>The loaded effects that aren't linked to their users and sources yet, with their saved data.</summary>
    private readonly List<(StatusEffect Effect, DataObject Data)> unlinked = [];

    /// <summary>Replaces the combatant's effects with the saved ones, which already include the start effects.</summary>
    private void LoadEffects(DataObject?[] saved)
    {
        foreach (var begun in effect)
        {
            begun.DestroyPrefabs();
            ChangeEffectCounters(begun.Setting, -1);
        }
        endedEffects += effect.Count;
        effect.Clear();
        unlinked.Clear();
        var loaded = Array.ConvertAll(saved, Load);
        for (var i = 0; i < loaded.Length; i++)
            if (loaded[i] is { } next)
            {
                Enter(next, loaded, saved[i]!.Get("source", SourceElsewhere));
                unlinked.Add((next, saved[i]!));
            }
    }

    private StatusEffect? Load(DataObject? data) =>
        data != null && DefinitionList.Has(Tarv.StatusEffects.data, data.Get("realID", -1)) ? new(data, owner) : null;

    /// <summary>Links the loaded effects to those who have applied them.</summary>
    /// <param name="members">Everybody in the combatant's group, in the order in which they were saved.</param>
    internal void FindUsers(List<Combatant> members)
    {
        foreach (var (loaded, data) in unlinked)
            if (data.Get("user", -1) is >= 0 and var user && user < members.Count)
                loaded.User = members[user];
    }

    /// <summary>Links the loaded effects to their sources, for example equipment. Call this when the combatant has these sources again.</summary>
    internal void FindSources()
    {
        object[] sources = [owner, owner.Inventory, .. owner.Equipment.GetWorn(-1), .. owner.Abilities.Passives, LostSource];
        foreach (var (loaded, data) in unlinked)
            if (loaded.IsOrphan && data.Get("sourceName", "") is not "" and var name && Array.Find(sources, source => GetSourceName(source) == name) is { } found)
                (loaded.Source, loaded.IsOrphan) = (found, false);
    }

    /// <summary>Ends the loaded effects whose source hasn't come back, for example because the game no longer has this piece of equipment.</summary>
    internal void EndOrphans()
    {
        foreach (var (loaded, data) in unlinked.ToArray())
            if (loaded.IsOrphan && data.Get("sourceName", "") != "" && effect.Contains(loaded))
                loaded.RemoveEffect(owner, force: loaded.Setting.stackable != EffectStacking.None);
        unlinked.Clear();
    }

    private void Enter(StatusEffect next, StatusEffect?[] loaded, int source)
    {
        effect.Add(next);
        ChangeEffectCounters(next.Setting, +1);
        if (DefinitionList.Has(loaded, source) && !IsCause(next, loaded[source]))
            next.Source = loaded[source];
        else
            next.IsOrphan = source != NoSource;
    }
}
