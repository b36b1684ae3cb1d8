using System;

namespace TarvFramework;

public enum ShortcutType
{
    Empty = 0, Item = 1, Weapon = 2, Armor = 3, Money = 4, Ability = 5, Attack = 6, CounterAttack = 7, Defend = 8, Escape = 9,
    None = 10, GridMove = 11, GridOrientation = 12, GridExamine = 13,
}

public class ShortcutSlot : BaseData
{
    public bool isGroupShortcut;
    public int listIndex = -1;
    public int index;

    public void SetShortcut(Combatant combatant, IShortcut? shortcut) => throw new NotImplementedException();

    public bool IsShortcut(Combatant combatant, IShortcut shortcut) => throw new NotImplementedException();

    public void AutoArrange(Combatant combatant) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

public class ShortcutSlotAssignment : BaseData
{
    public ShortcutSlot slot = new();
    public ShortcutType type;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    [TarvEditorInfo(TarvDataType.Weapon)] public int weaponID;
    [TarvEditorInfo(TarvDataType.Armor)] public int armorID;
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;
    public int attackIndex;
    public bool attackUseAbility = true;
    public bool counterUseAbility = true;
    public GridMoveSettings? gridMove;
    public bool useCenter;

    public bool Assign(Combatant combatant) => throw new NotImplementedException();

    public bool Check(Combatant combatant) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

public class ShortcutSlotOrigin : BaseData
{
    public int index = -1;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: index
    }

    public int Index => throw new NotImplementedException();

    public GroupShortcutList GroupShortcutList => throw new NotImplementedException();

    public void Set(int index, CombatantShortcutList list) => throw new NotImplementedException();

    public bool Is(int index, CombatantShortcutList list) => throw new NotImplementedException();

    public void SetHighlighted() => throw new NotImplementedException();
}
