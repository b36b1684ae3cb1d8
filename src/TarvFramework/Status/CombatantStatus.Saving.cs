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

    /// <summary>Stands for a source that the combatant no longer has, for example equipment that was taken off.</summary>
    private const string LostSource = "lost";

    private DataObject Save(StatusEffect saved)
    {
        var data = saved.SaveGame();
        // An effect that hasn't found its source since it was loaded still has one.
        var source = saved.Source == null && !saved.IsOrphan ? NoSource : effect.FindIndex(cause => cause == saved.Source);
        data.Set("source", source);
        if (source == SourceElsewhere && saved.Source != null)
        {
            var (origin, id) = GetOrigin(saved.Source);
            data.Set("origin", origin);
            data.Set("originID", id);
        }
        if (saved.User != owner && Array.IndexOf(owner.Group.GetEverybody(), saved.User) is >= 0 and var user)
            data.Set("user", user);
        return data;
    }

    private (EffectOrigin Origin, int ID) GetOrigin(object source) => source switch
    {
        Combatant => (EffectOrigin.Combatant, 0),
        Inventory => (EffectOrigin.Inventory, 0),
        EquipShortcut piece when owner.Equipment.FindWorn(piece) is >= 0 and var part => (EffectOrigin.Equipment, part),
        AbilityShortcut ability when owner.Abilities.IsPassive(ability) => (GetOrigin(ability), ability.ID),
        _ => (EffectOrigin.Lost, 0),
    };

    private static EffectOrigin GetOrigin(AbilityShortcut ability) =>
        ability is EquipAbilityShortcut ? EffectOrigin.EquipmentAbility : ability.IsTemporary ? EffectOrigin.TemporaryAbility : EffectOrigin.Ability;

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
        foreach (var (loaded, data) in unlinked)
            if (loaded.IsOrphan && data.TryRead("origin", out EffectOrigin origin))
                (loaded.Source, loaded.IsOrphan) = (FindSource(loaded, origin, data.Get("originID", -1)) ?? LostSource, false);
    }

    /// <summary>
    /// Ends the loaded effects whose source is gone, for example an ability that the combatant has only in battles. Usually
    /// effects end when their source goes, but this one hasn't come back after loading.
    /// </summary>
    internal void EndLost()
    {
        foreach (var (loaded, data) in unlinked.ToArray())
            if (loaded.Source is LostSource && data.Get("origin", EffectOrigin.Lost) is not EffectOrigin.Lost and var origin && effect.Contains(loaded))
                if (FindSource(loaded, origin, data.Get("originID", -1)) is { } late)
                    loaded.Source = late;
                else
                    loaded.RemoveEffect(owner, force: loaded.Setting.stackable != EffectStacking.None);
        unlinked.Clear();
    }

    private object? FindSource(StatusEffect loaded, EffectOrigin origin, int id) => origin switch
    {
        EffectOrigin.Combatant => owner,
        EffectOrigin.Inventory => owner.Inventory,
        EffectOrigin.Equipment when id >= 0 && id < Tarv.EquipmentParts.Count => owner.Equipment[id].Equipment,
        // Two pieces of equipment can lend the same ability. Each of them causes its own effect.
        EffectOrigin.Ability or EffectOrigin.EquipmentAbility or EffectOrigin.TemporaryAbility => owner.Abilities.FindPassive(ability =>
            ability.ID == id && GetOrigin(ability) == origin && !effect.Exists(other => other.RealID == loaded.RealID && other.Source == ability)),
        _ => null,
    };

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

/// <summary>Where a status effect comes from, if not from another effect. Saved games contain these numbers, so they must not change.</summary>
internal enum EffectOrigin
{
    /// <summary>The combatant no longer has the source, but something else still keeps the effect active.</summary>
    Lost = 0,

    /// <summary>The combatant's definition or class.</summary>
    Combatant = 1,
    Inventory = 2,
    Equipment = 3,

    /// <summary>A passive ability that the combatant has learned, or has from the class or the group.</summary>
    Ability = 4,
    EquipmentAbility = 5,
    TemporaryAbility = 6,
}
