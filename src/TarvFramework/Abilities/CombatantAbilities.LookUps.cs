using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>How a search for abilities treats temporary ones: it includes them, excludes them, or finds only them.</summary>
public enum IncludeCheckType { Yes = 0, No = 1, Only = 2 }

// All public methods return new lists, which the caller can change. If checkParent is true, a type includes its subtypes.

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

    /// <summary>Returns the abilities of a type; all of them for a negative type.</summary>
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

    /// <summary>
    /// Returns the abilities of the kinds that the parameters select. The attacks are always the
    /// combatant's own, even if a weapon replaces them.
    /// </summary>
    /// <returns><c>MayBeTemporary</c> is false for attacks, the counter attack and the class's own
    /// ability, which are never temporary.</returns>
    private IEnumerable<(AbilityShortcut Ability, bool MayBeTemporary)> From(bool attacks, bool counters, bool ofClass, bool active, bool passives)
    {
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

    /// <summary>Returns whether the combatant has an ability of a type; −1 for any type.</summary>
    public bool HasType(int typeID, UseableIn useIn, IncludeCheckType addTemporary) =>
        ListOf(useIn).Exists(ability => Passes(ability, addTemporary) && (typeID == -1 || IsOfType(ability, typeID, true)));

    /// <summary>
    /// Returns whether one of the chosen lists contains an ability of the type <paramref name="typeID"/>. If
    /// <paramref name="typeID"/> is −2, abilities of all types count.
    /// </summary>
    /// <param name="addTemporary">How to treat temporary abilities: count them as well, ignore them, or count only them. Has no effect
    /// on the counter attack and the class's own ability.</param>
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

    /// <summary>
    /// Returns the ability types that a menu lists below <paramref name="parentType"/>. −1 stands for the top level, −2 for all levels.
    /// </summary>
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

    /// <summary>
    /// Returns an ability, or null if the combatant doesn't have it. If the player can choose the
    /// ability's level, also selects the given level.
    /// </summary>
    public AbilityShortcut? Get(int id, int level)
    {
        if (Find(both, id, 0) is not { } active)
            return Find(passive, id, 0);
        active.SetUseLevel(level);
        return active;
    }

    /// <summary>
    /// Returns the combatant's own ability for a stored shortcut; null if the combatant doesn't have
    /// the ability at that level or a higher one.
    /// </summary>
    public AbilityShortcut? Get(AbilityShortcut shortcut) =>
        FindOwn(shortcut) ?? (shortcut.Type == AbilityActionType.Ability ? Find(passive, shortcut.ID, shortcut.Level) : null);

    private AbilityShortcut? FindOwn(AbilityShortcut shortcut) => shortcut.Type switch
    {
        AbilityActionType.BaseAttack => Find(attack, shortcut.ID, shortcut.Level),
        AbilityActionType.CounterAttack => counter.ID == shortcut.ID && counter.Level >= shortcut.Level ? counter : null,
        // Potions and equipment can raise an ability's level for a while. Afterwards, a shortcut finds the level that is left.
        AbilityActionType.Ability => Find(both, shortcut.ID, shortcut is EquipAbilityShortcut or { IsTemporary: true } ? 0 : shortcut.Level),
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

    /// <summary>
    /// Returns whether the combatant has the ability at this level or a higher one. Always false for
    /// passive abilities, since nobody uses them as actions.
    /// </summary>
    public bool Has(AbilityShortcut shortcut) => FindOwn(shortcut) != null;

    /// <summary>Returns whether the combatant still has this very object. Another object for the same ability doesn't count.</summary>
    public bool Holds(AbilityShortcut ability)
    {
        foreach (var (held, _) in From(attacks: true, counters: true, ofClass: true, active: true, passives: true))
            if (held == ability)
                return true;
        return false;
    }

    public bool Has(int id, int level) => Find(both, id, level) != null || Find(passive, id, level) != null;

    /// <summary>
    /// Returns whether this very object is one of the combatant's learned abilities. Another object for the same
    /// ability doesn't count, for example one from equipment.
    /// </summary>
    public bool IsLearned(AbilityShortcut ability) => learned.Get(ability.ID) == ability;

    /// <summary>
    /// Returns whether the ability can gain experience by being used. Temporary abilities and those of the class or the group can't.
    /// </summary>
    public bool CanGetUseExperience(AbilityShortcut ability) =>
        ability == counter || Array.IndexOf(attack, ability) >= 0 || IsLearned(ability) || ability is EquipAbilityShortcut lent && equip.Contains(lent);
}
