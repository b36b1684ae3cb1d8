using System;

namespace TarvFramework;

/// <summary>Slots that fill by themselves, and close their gaps, with the kinds of shortcuts chosen here.</summary>
public class AutoShortcutSlots : BaseData
{
    public bool isGroupShortcut;

    /// <summary>−1 means the current list.</summary>
    public int listIndex;

    public int startIndex;
    public int endIndex;

    /// <summary>Begins with the last slot.</summary>
    public bool inverseOrder;

    public bool useActiveAbilities = true;
    public bool usePassiveAbilities;
    public bool useUseableItems = true;
    public bool useUnuseableItems;
    public bool useWeapons;
    public bool useArmors;
    public bool useCurrency;
    public bool limitAbilityType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int[] abilityType = [];
    public bool limitItemType;
    [TarvEditorInfo(TarvDataType.ItemType)] public int[] itemType = [];

    /// <summary>The rule is for such a shortcut.</summary>
    public bool CheckShortcut(IShortcut shortcut) => throw new NotImplementedException();

    public bool AutoAdd(Combatant combatant, IShortcut shortcut) => throw new NotImplementedException();

    public bool AutoAddGroup(GroupShortcutSlot slot) => throw new NotImplementedException();

    public void AutoArrange(Combatant combatant) => throw new NotImplementedException();

    public void AutoArrangeGroup(Combatant combatant) => throw new NotImplementedException();
}
