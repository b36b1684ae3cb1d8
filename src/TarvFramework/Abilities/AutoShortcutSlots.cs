using System;

namespace TarvFramework;

/// <summary>
/// Defines shortcut slots that the game fills automatically or keeps without gaps, and which shortcuts the game can put there.
/// </summary>
public class AutoShortcutSlots : BaseData
{
    /// <summary>Whether the slots are in a shortcut list of the combatant's group, instead of one of the combatant's own.</summary>
    public bool isGroupShortcut;

    /// <summary>The index of the shortcut list that contains the slots; −1 for the current one.</summary>
    public int listIndex;

    /// <summary>The index of the first slot. <see cref="endIndex"/> is the last one.</summary>
    public int startIndex;
    public int endIndex;

    /// <summary>Whether the slots are filled from the last to the first.</summary>
    public bool inverseOrder;

    /// <summary>Whether abilities that aren't passive are put into the slots.</summary>
    public bool useActiveAbilities = true;
    public bool usePassiveAbilities;
    public bool useUseableItems = true;
    public bool useUnuseableItems;
    public bool useWeapons;
    public bool useArmors;

    /// <summary>Whether currencies are put into the slots.</summary>
    public bool useCurrency;
    public bool limitAbilityType;

    /// <summary>
    /// The ability types that are put into the slots, including their subtypes; used only if <see cref="limitAbilityType"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AbilityType, noAutoAdd = true)] public int[] abilityType = [];
    public bool limitItemType;

    /// <summary>
    /// The item types that the slots accept, including their subtypes; used only if <see cref="limitItemType"/> is true. Equipment and
    /// currencies are accepted only if their item types are in this list too.
    /// </summary>
    [TarvEditorInfo(TarvDataType.ItemType, noAutoAdd = true)] public int[] itemType = [];

    /// <summary>Returns whether a shortcut belongs in these slots.</summary>
    public bool CheckShortcut(IShortcut? shortcut)
    {
        var isNeverUsed = shortcut?.IsUseable(UseableIn.None) == true;
        return shortcut switch
        {
            AbilityShortcut => (isNeverUsed ? usePassiveAbilities : useActiveAbilities)
                && (!limitAbilityType || Lists(abilityType, Tarv.AbilityTypes.Get(shortcut.TypeID))),
            ItemShortcut => (isNeverUsed ? useUnuseableItems : useUseableItems) && FitsItemType(shortcut),
            EquipShortcut equipment => equipment.Type switch
            {
                EquipSet.Weapon => useWeapons,
                EquipSet.Armor => useArmors,
                _ => false,
            } && FitsItemType(shortcut),
            MoneyShortcut => useCurrency && FitsItemType(shortcut),
            _ => false,
        };
    }

    private bool FitsItemType(IShortcut shortcut) => !limitItemType || Lists(itemType, Tarv.ItemTypes.Get(shortcut.TypeID));

    private static bool Lists(int[] types, BaseTreeType type) => Array.IndexOf(types, type.ID) >= 0 || Array.Exists(types, type.IsSubTypeOf);

    /// <summary>
    /// Adds a new shortcut to a free slot, if these slots accept it and their list doesn't contain it yet. Returns whether it was added.
    /// </summary>
    public bool AutoAdd(Combatant combatant, IShortcut shortcut) =>
        !isGroupShortcut && CheckShortcut(shortcut) && combatant.Shortcuts.GetList(listIndex) is { } list && !list.Contains(shortcut)
        && list.GetRenewedShortcut(shortcut) != null && Place(list, static (list, i) => list[i] == null, i => list[i] = shortcut);

    /// <summary>
    /// Puts a new shortcut into a free slot of the group. Returns false if no slot is free, if the slots don't accept the shortcut or
    /// already contain it, or if its owner isn't in the battle group.
    /// </summary>
    public bool AutoAddGroup(GroupShortcutSlot slot)
    {
        if (!isGroupShortcut || slot.Owner is not { } member || !CheckShortcut(slot.Shortcut) || !member.Group.IsBattleMember(member))
            return false;
        var list = member.Group.Shortcuts.GetList(listIndex);
        return !list.Contains(member, slot.Shortcut!) && Place(list, static (list, i) => list[i] == null, i => list[i] = slot);
    }

    private bool Place<T>(T list, Func<T, int, bool> isFree, Action<int> fill)
    {
        for (var step = 0; step <= endIndex - startIndex; step++)
        {
            if (!isFree(list, At(step)))
                continue;
            fill(At(step));
            return true;
        }
        return false;
    }

    /// <summary>Returns the index of the slot that is filled in the given step; 0 is the first step.</summary>
    private int At(int step) => inverseOrder ? endIndex - step : startIndex + step;

    public void AutoArrange(Combatant combatant)
    {
        if (!isGroupShortcut && combatant.Shortcuts.GetList(listIndex) is { } list)
            CloseGaps(list.Held, (i, shortcut) => list[i] = shortcut, CheckShortcut);
    }

    public void AutoArrangeGroup(Combatant combatant)
    {
        if (!isGroupShortcut)
            return;
        var list = combatant.Group.Shortcuts.GetList(listIndex);
        CloseGaps(i => list[i], (i, slot) => list[i] = slot, slot => CheckShortcut(slot?.Shortcut));
    }

    /// <summary>Moves shortcuts into the gaps before them. Shortcuts that don't belong in these slots stay where they are.</summary>
    private void CloseGaps<T>(Func<int, T?> read, Action<int, T?> write, Predicate<T?> moves) where T : class
    {
        var last = endIndex - startIndex;
        for (var gap = 0; gap < last; gap++)
        {
            if (read(At(gap)) != null)
                continue;
            var from = gap + 1;
            while (from <= last && !moves(read(At(from))))
                from++;
            if (from > last)
                return;
            var moved = read(At(from));
            write(At(from), null);
            write(At(gap), moved);
        }
    }
}
