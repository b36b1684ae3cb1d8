using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The abilities that a combatant or a group has learned. The list contains each ability only once.</summary>
/// <param name="watch">Called with true to let an ability gain levels with experience, and with false to end that.</param>
/// <param name="users">Returns those who can use the abilities: the combatant, or all members of the group.</param>
internal sealed class LearnedAbilities(Action<AbilityShortcut, bool> watch, Func<Combatant[]> users)
{
    private readonly List<AbilityShortcut> list = [];

    /// <summary>
    /// The IDs of all abilities that were ever learned, even if they are forgotten now. Depending on the settings, an ability is
    /// marked as new only when it is learned for the first time.
    /// </summary>
    private readonly List<int> addedAbilities = [];

    /// <summary>The abilities, in the order in which they were learned.</summary>
    public IReadOnlyList<AbilityShortcut> All => list;

    public AbilityShortcut? Get(int id) => list.Find(ability => ability.ID == id);

    /// <summary>
    /// Learns an ability or raises its level. Returns the ability that notifications should show, or null if it
    /// was already known at this level or a higher one.
    /// </summary>
    /// <param name="copies">Whether to add a copy of a new ability, instead of the given object.</param>
    public AbilityShortcut? Learn(AbilityShortcut ability, bool copies)
    {
        var known = Get(ability.ID);
        if (known?.Level >= ability.Level)
            return null;
        if (known != null)
            Raise(known, ability.Level);
        else
        {
            // Adds a copy, since the caller keeps the original and can change its level and points.
            if (copies)
                ability = (AbilityShortcut)ability.GetCopy(-1);
            list.Add(ability);
            CheckAddNew(ability);
            watch(ability, true);
        }
        return ability;
    }

    private void Raise(AbilityShortcut known, int level)
    {
        var before = known.GetPassiveLevel();
        known.Level = level;
        known.SetUseLevel(level);
        MarkNewContent.Ability.MarkEachChange(known);
        if (before != null)
            foreach (var user in users())
                before.autoEffects.RemoveEffects(user, known);
    }

    /// <summary>
    /// Called when an ability has been added. Marks the ability as new if the settings say so. They can limit
    /// this to abilities that are added for the first time.
    /// </summary>
    public void CheckAddNew(AbilityShortcut ability)
    {
        if (addedAbilities.Contains(ability.ID))
            MarkNewContent.Ability.MarkEachAdd(ability);
        else
        {
            addedAbilities.Add(ability.ID);
            MarkNewContent.Ability.MarkFirstAdd(ability);
        }
    }

    public AbilityShortcut? Forget(int id)
    {
        if (Get(id) is not { } ability)
            return null;
        list.Remove(ability);
        watch(ability, false);
        return ability;
    }

    public void Save(DataObject data)
    {
        data.Set("learned", list.ConvertAll(static ability => ability.SaveGame()));
        if (addedAbilities.Count > 0)
            data.Set("addedAbilities", addedAbilities);
    }

    public void Load(DataObject? data)
    {
        list.ForEach(ability => watch(ability, false));
        list.Clear();
        addedAbilities.Clear();
        addedAbilities.AddRange(data?.Get("addedAbilities", Array.Empty<int>()) ?? []);
        foreach (var ability in Read(data, "learned"))
        {
            list.Add(ability);
            watch(ability, true);
        }
    }

    /// <summary>Loads a list of abilities. Skips those that no longer exist in the project.</summary>
    public static AbilityShortcut[] Read(DataObject? data, string key) => Array.FindAll(
        Array.ConvertAll(data?.GetFileArray(key) ?? [], Read), static ability => DefinitionList.Has(Tarv.Abilities.data, ability.ID));

    public static AbilityShortcut Read(DataObject? data)
    {
        var ability = new AbilityShortcut();
        ability.LoadGame(data);
        return ability;
    }
}
