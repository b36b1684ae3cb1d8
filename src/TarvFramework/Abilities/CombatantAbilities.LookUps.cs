using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Whether temporary abilities count: too, not at all, or alone.</summary>
public enum IncludeCheckType { Yes = 0, No = 1, Only = 2 }

// All lists are new and belong to the caller. Types count with their sub types where parents are checked.

public partial class CombatantAbilities
{
    public bool HasAbilities => throw new NotImplementedException();

    public List<AbilityShortcut> GetAbilities(UseableIn useIn, IncludeCheckType addTemporary) => throw new NotImplementedException();

    /// <summary>A negative type means all.</summary>
    public List<AbilityShortcut> GetByType(
        int typeID, UseableIn useIn, IncludeCheckType addTemporary, bool checkParent) => throw new NotImplementedException();

    public List<AbilityShortcut> GetByType(
        bool checkParent, int typeID, bool addAttacks, bool addCounters, bool addClass, bool addActive, bool addPassive,
        IncludeCheckType addTemporary) => throw new NotImplementedException();

    /// <summary>−1 means any type.</summary>
    public bool HasType(int typeID, UseableIn useIn, IncludeCheckType addTemporary) => throw new NotImplementedException();

    /// <summary>−2 means any type.</summary>
    public bool HasType(
        bool checkParent, int typeID, bool addAttacks, bool addCounters, bool addClass, bool addActive, bool addPassive,
        IncludeCheckType addTemporary, bool checkNewContent) => throw new NotImplementedException();

    /// <summary>One of the types has abilities that are marked as new.</summary>
    public bool HasNewTypes(
        bool checkParent, List<int> types, bool addAttacks, bool addCounters, bool addClass, bool addActive, bool addPassive,
        IncludeCheckType addTemporary) => throw new NotImplementedException();

    /// <summary>The types that a display lists at one level.</summary>
    public List<int> GetTypes(UseableIn useIn, IncludeCheckType addTemporary, int parentType) => throw new NotImplementedException();

    public List<int> GetTypes(
        int parentType, bool addAttacks, bool addCounters, bool addClass, bool addActive, bool addPassive, IncludeCheckType addTemporary) =>
        throw new NotImplementedException();

    public AbilityShortcut? Get(int id) => throw new NotImplementedException();

    /// <summary>Also chooses the level for its next use.</summary>
    public AbilityShortcut? Get(int id, int level) => throw new NotImplementedException();

    /// <summary>The ability that a stored shortcut stands for now.</summary>
    public AbilityShortcut? Get(AbilityShortcut shortcut) => throw new NotImplementedException();

    public AbilityShortcut? GetUseable(int abilityID) => throw new NotImplementedException();

    public bool Has(AbilityShortcut shortcut) => throw new NotImplementedException();

    public bool Has(int id, int level) => throw new NotImplementedException();

    /// <summary>This very object was learned.</summary>
    public bool IsLearned(AbilityShortcut ability) => throw new NotImplementedException();

    public bool CanGetUseExperience(AbilityShortcut ability) => throw new NotImplementedException();
}
