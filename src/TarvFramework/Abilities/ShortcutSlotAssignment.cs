using System;

namespace TarvFramework;

public enum ShortcutType
{
    Empty = 0, Item = 1, Weapon = 2, Armor = 3, Money = 4, Ability = 5, Attack = 6, CounterAttack = 7, Defend = 8, Escape = 9,
    None = 10, GridMove = 11, GridOrientation = 12, GridExamine = 13,
}

/// <summary>Names a shortcut slot of a combatant or its group.</summary>
public class ShortcutSlot : BaseData
{
    public bool isGroupShortcut;

    /// <summary>−1 means the current list.</summary>
    public int listIndex = -1;

    public int index;

    public void SetShortcut(Combatant combatant, IShortcut? shortcut) => throw new NotImplementedException();

    /// <summary>The owner is who uses it.</summary>
    public IShortcut? GetShortcut(Combatant combatant, out Combatant owner) => throw new NotImplementedException();

    /// <summary>The slot holds this very object.</summary>
    public bool IsShortcut(Combatant combatant, IShortcut shortcut) => throw new NotImplementedException();

    public void AutoArrange(Combatant combatant) => throw new NotImplementedException();

    public string GetInfoText() => $"{(isGroupShortcut ? "Group " : "")}Shortcut({listIndex}) {index}";
}

/// <summary>Puts something into a slot, or asks whether it is there.</summary>
public class ShortcutSlotAssignment : BaseData
{
    public ShortcutSlot slot = new();
    public ShortcutType type;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    [TarvEditorInfo(TarvDataType.Weapon)] public int weaponID;
    [TarvEditorInfo(TarvDataType.Armor)] public int armorID;
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>Of the weapon, armour or ability; when asking, the lowest that counts.</summary>
    public int level = 1;

    /// <summary>Which base attack; −1 means the current one.</summary>
    public int attackIndex;

    /// <summary>The slot gets the ability that the attack is now; otherwise it follows whatever the attack becomes.</summary>
    public bool attackUseAbility = true;

    public bool counterUseAbility = true;
    public GridMoveSettings? gridMove;

    /// <summary>Turns to the centre of several targets, not to the first.</summary>
    public bool useCenter;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data kept the slot's fields beside these.
        if (data.Contains<int>("index"))
            slot.SetData(data);
    }

    public void Assign(Combatant combatant) => throw new NotImplementedException();

    public bool Check(Combatant combatant) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

/// <summary>A slot on the screen; none of the lists means no slot.</summary>
public readonly record struct ShortcutSlotOrigin(int Index, CombatantShortcutList? CombatantShortcutList, GroupShortcutList? GroupShortcutList);
