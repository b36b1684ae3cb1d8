using System;

namespace TarvFramework;

public class AutoShortcutSlots : BaseData
{
    public bool isGroupShortcut;
    public int listIndex;
    public int startIndex;
    public int endIndex;
    public bool inverseOrder;
    public bool useActiveAbilities = true;
    public bool usePassiveAbilities;
    public bool useUseableItems = true;
    public bool useUnuseableItems;
    public bool useWeapons;
    public bool useArmors;
    public bool useCurrency;
    public bool limitAbilityType;
    public int[] abilityType = [];
    public bool limitItemType;
    public int[] itemType = [];

    public bool CheckShortcut(IShortcut shortcut) => throw new NotImplementedException();

    public bool AutoAdd(Combatant combatant, IShortcut shortcut) => throw new NotImplementedException();

    public bool AutoAddGroup(GroupShortcutSlot slot) => throw new NotImplementedException();

    public void AutoArrange(Combatant combatant) => throw new NotImplementedException();

    public void AutoArrangeGroup(Combatant combatant) => throw new NotImplementedException();
}
