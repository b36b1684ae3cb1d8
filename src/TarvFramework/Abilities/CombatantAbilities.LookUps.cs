using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Whether temporary abilities count: too, not at all, or alone.</summary>
public enum IncludeCheckType { Yes = 0, No = 1, Only = 2 }

// All lists are new and belong to the caller. Types count with their sub types where parents are checked.

public partial class CombatantAbilities
{
    public bool HasAbilities => both.Count > 0 || passive.Count > 0;

    private List<AbilityShortcut> ListOf(UseableIn useIn) => useIn switch
    {
        UseableIn.Field => field,
        UseableIn.Battle => battle,
        UseableIn.Both => both,
        UseableIn.None => passive,
        _ => [],
    };

    private static bool Passes(AbilityShortcut ability, IncludeCheckType addTemporary) => addTemporary switch
    {
        IncludeCheckType.Yes => true,
        IncludeCheckType.No => !ability.IsTemporary,
        IncludeCheckType.Only => ability.IsTemporary,
        _ => false,
    };

    private static bool IsOfType(AbilityShortcut ability, int typeID, bool checkParent) =>
        ability.TypeID == typeID || checkParent && Tarv.AbilityTypes.Get(ability.TypeID).IsSubTypeOf(typeID);

    public List<AbilityShortcut> GetAbilities(UseableIn useIn, IncludeCheckType addTemporary) =>
        ListOf(useIn).FindAll(ability => Passes(ability, addTemporary));

    /// <summary>A negative type means all.</summary>
    public List<AbilityShortcut> GetByType(int typeID, UseableIn useIn, IncludeCheckType addTemporary, bool checkParent) =>
        ListOf(useIn).FindAll(ability => Passes(ability, addTemporary) && (typeID < 0 || IsOfType(ability, typeID, checkParent)));

    public List<AbilityShortcut> GetByType(
        bool checkParent, int typeID, bool addAttacks, bool addCounters, bool addClass, bool addActive, bool addPassive,
        IncludeCheckType addTemporary)
    {
        List<AbilityShortcut> list = [];
        foreach (var (ability, mayBeTemporary) in From(addAttacks, addCounters, addClass, addActive, addPassive))
            if ((typeID < 0 || IsOfType(ability, typeID, checkParent)) && (!mayBeTemporary || Passes(ability, addTemporary)))
                list.Add(ability);
        return list;
    }

    /// <summary>Its own attacks, not the weapon's. With each, whether the filter for temporary abilities applies.</summary>
    private IEnumerable<(AbilityShortcut Ability, bool MayBeTemporary)> From(bool attacks, bool counters, bool ofClass, bool active, bool passives)
    {
        if (DataChanged)
            UpdateLists();
        foreach (var ability in attacks ? attack : [])
            yield return (ability, false);
        if (counters)
            yield return (counter, false);
        if (ofClass && GetClassAbility() is { } own)
            yield return (own, false);
        foreach (var ability in active ? both : [])
            yield return (ability, true);
        foreach (var ability in passives ? passive : [])
            yield return (ability, true);
    }

    /// <summary>−1 means any type.</summary>
    public bool HasType(int typeID, UseableIn useIn, IncludeCheckType addTemporary) =>
        ListOf(useIn).Exists(ability => Passes(ability, addTemporary) && (typeID == -1 || IsOfType(ability, typeID, true)));

    /// <summary>−2 means any type. Here base attacks are no temporary abilities either.</summary>
    public bool HasType(
        bool checkParent, int typeID, bool addAttacks, bool addCounters, bool addClass, bool addActive, bool addPassive,
        IncludeCheckType addTemporary, bool checkNewContent)
    {
        foreach (var (ability, mayBeTemporary) in From(addAttacks, addCounters, addClass, addActive, addPassive))
            if ((!checkNewContent || ability.IsNewContent) && (typeID == -2 || IsOfType(ability, typeID, checkParent))
                && (!mayBeTemporary && ability.Type != AbilityActionType.BaseAttack || Passes(ability, addTemporary)))
                return true;
        return false;
    }

    /// <summary>One of the types has abilities that are marked as new.</summary>
    public bool HasNewTypes(
        bool checkParent, List<int> types, bool addAttacks, bool addCounters, bool addClass, bool addActive, bool addPassive,
        IncludeCheckType addTemporary)
    {
        if (DataChanged)
            UpdateLists();
        return newAbilityTypes.Count > 0 && types.Exists(type => type >= 0
            && HasType(checkParent, type, addAttacks, addCounters, addClass, addActive, addPassive, addTemporary, true));
    }

    /// <summary>The types that a display lists at one level.</summary>
    public List<int> GetTypes(UseableIn useIn, IncludeCheckType addTemporary, int parentType)
    {
        List<int> types = [];
        foreach (var ability in ListOf(useIn))
            if (Passes(ability, addTemporary))
                Tarv.AbilityTypes.Get(ability.TypeID).AddTypeToList(parentType, types);
        return types;
    }

    public List<int> GetTypes(
        int parentType, bool addAttacks, bool addCounters, bool addClass, bool addActive, bool addPassive, IncludeCheckType addTemporary)
    {
        List<int> types = [];
        foreach (var (ability, mayBeTemporary) in From(addAttacks, addCounters, addClass, addActive, addPassive))
            if (!mayBeTemporary || Passes(ability, addTemporary))
                Tarv.AbilityTypes.Get(ability.TypeID).AddTypeToList(parentType, types);
        return types;
    }

    public AbilityShortcut? Get(int id) => Find(both, id, 0) ?? Find(passive, id, 0);

    /// <summary>Also chooses the level for its next use.</summary>
    public AbilityShortcut? Get(int id, int level)
    {
        if (Find(both, id, 0) is not { } active)
            return Find(passive, id, 0);
        active.SetUseLevel(level);
        return active;
    }

    /// <summary>The ability that a stored shortcut stands for now.</summary>
    public AbilityShortcut? Get(AbilityShortcut shortcut) =>
        FindOwn(shortcut) ?? (shortcut.Type == AbilityActionType.Ability ? Find(passive, shortcut.ID, shortcut.Level) : null);

    private AbilityShortcut? FindOwn(AbilityShortcut shortcut) => shortcut.Type switch
    {
        AbilityActionType.BaseAttack => Find(attack, shortcut.ID, shortcut.Level),
        AbilityActionType.CounterAttack => counter.ID == shortcut.ID && counter.Level >= shortcut.Level ? counter : null,
        AbilityActionType.Ability => Find(both, shortcut.ID, shortcut.Level),
        _ => null,
    };

    private static AbilityShortcut? Find(IReadOnlyList<AbilityShortcut> list, int id, int level)
    {
        for (var i = 0; i < list.Count; i++)
            if (list[i].ID == id && list[i].Level >= level)
                return list[i];
        return null;
    }

    public AbilityShortcut? GetUseable(int abilityID) =>
        Find(attack, abilityID, 0) ?? (counter.ID == abilityID ? counter : Find(both, abilityID, 0));

    /// <summary>It can use the ability at that level; a passive one it can't.</summary>
    public bool Has(AbilityShortcut shortcut) => FindOwn(shortcut) != null;

    /// <summary>This very ability is still among all that its menus list.</summary>
    public bool Holds(AbilityShortcut ability)
    {
        foreach (var (held, _) in From(attacks: true, counters: true, ofClass: true, active: true, passives: true))
            if (held == ability)
                return true;
        return false;
    }

    public bool Has(int id, int level) => Find(both, id, level) != null || Find(passive, id, level) != null;

    /// <summary>This very object was learned.</summary>
    public bool IsLearned(AbilityShortcut ability) => learned.Get(ability.ID) == ability;

    /// <summary>Only what is its own grows by being used.</summary>
    public bool CanGetUseExperience(AbilityShortcut ability) =>
        ability == counter || Array.IndexOf(attack, ability) >= 0 || IsLearned(ability) || ability is EquipAbilityShortcut lent && equip.Contains(lent);
}
