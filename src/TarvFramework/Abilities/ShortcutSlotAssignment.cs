using System;

namespace TarvFramework;

public enum ShortcutType
{
    /// <summary>Nothing; when asking, an empty slot.</summary>
    Empty = 0,
    Item = 1,
    Weapon = 2,
    Armor = 3,
    Money = 4,
    Ability = 5,
    Attack = 6,
    CounterAttack = 7,
    Defend = 8,
    Escape = 9,

    /// <summary>Ending the turn without an action.</summary>
    None = 10,

    /// <summary>Moving on the battle grid.</summary>
    GridMove = 11,

    /// <summary>Turning on the battle grid.</summary>
    GridOrientation = 12,

    /// <summary>Looking at cells of the battle grid.</summary>
    GridExamine = 13,
}

/// <summary>Names a shortcut slot of a combatant or its group.</summary>
public class ShortcutSlot : BaseData
{
    /// <summary>The slot belongs to the lists of the combatant's group, not to his own.</summary>
    public bool isGroupShortcut;

    /// <summary>The shortcut list with the slot, by its number; −1 means the current one.</summary>
    public int listIndex = -1;

    public int index;

    public void SetShortcut(Combatant combatant, IShortcut? shortcut)
    {
        if (isGroupShortcut)
            combatant.Group.Shortcuts.GetList(listIndex)[index] = shortcut == null ? null : new(combatant, shortcut);
        else if (combatant.Shortcuts.GetList(listIndex) is { } list)
            list[index] = shortcut;
    }

    /// <param name="owner">Who uses it.</param>
    public IShortcut? GetShortcut(Combatant combatant, out Combatant owner) => GetShortcut(combatant, out owner, takes: false);

    /// <summary>For using it: an ability at the level that the slot tells.</summary>
    public IShortcut? TakeShortcut(Combatant combatant, out Combatant owner) => GetShortcut(combatant, out owner, takes: true);

    private IShortcut? GetShortcut(Combatant combatant, out Combatant owner, bool takes)
    {
        owner = combatant;
        if (!isGroupShortcut)
            return combatant.Shortcuts.GetList(listIndex) is { } list ? takes ? list.Take(index) : list[index] : null;
        if (combatant.Group.Shortcuts.GetList(listIndex)[index] is not { Owner: { } member } slot)
            return null;
        owner = member;
        return takes ? slot.Take() : slot.Shortcut;
    }

    /// <summary>The slot holds this very object.</summary>
    public bool IsShortcut(Combatant combatant, IShortcut shortcut) =>
        (isGroupShortcut ? combatant.Group.Shortcuts.GetList(listIndex).HasShortcut(index)
            : combatant.Shortcuts.GetList(listIndex)?.HasShortcut(index) == true)
        && GetShortcut(combatant, out _) == shortcut;

    public void AutoArrange(Combatant combatant)
    {
        if (isGroupShortcut)
            combatant.Group.Shortcuts.AutoArrange();
        else
            combatant.Shortcuts.AutoArrange();
    }

    public override string GetInfoText() => $"{(isGroupShortcut ? "Group " : "")}Shortcut({listIndex}) {index}";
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

    /// <summary>The level of the weapon, armour or ability, counted from 1. Where a slot is searched, the lowest that counts.</summary>
    public int level = 1;

    /// <summary>Which of the combatant's base attacks goes into the slot, counted from 0; −1 means the current one.</summary>
    public int attackIndex;

    /// <summary>The slot gets the ability that the attack is now; otherwise it follows whatever the attack becomes.</summary>
    public bool attackUseAbility = true;

    /// <summary>The slot gets the ability that the counter attack is now; otherwise it follows whatever the counter attack becomes.</summary>
    public bool counterUseAbility = true;

    /// <summary>How the slot's move on the battle grid goes; only for the type "GridMove".</summary>
    public GridMoveSettings? gridMove;

    /// <summary>With several targets he turns to their centre, not to the first of them.</summary>
    public bool useCenter;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data kept the slot's fields beside these.
        if (data.Contains<int>("index"))
            slot.SetData(data);
    }

    public void Assign(Combatant combatant) => slot.SetShortcut(combatant, Make(combatant));

    /// <summary>Stacks only stand for what they name: reading the slot finds the combatant's own.</summary>
    private IShortcut? Make(Combatant combatant)
    {
        var shortcuts = combatant.Shortcuts;
        return type switch
        {
            ShortcutType.Item => new ItemShortcut(itemID, 1),
            ShortcutType.Weapon => new EquipShortcut(EquipSet.Weapon, weaponID, level, 1),
            ShortcutType.Armor => new EquipShortcut(EquipSet.Armor, armorID, level, 1),
            ShortcutType.Money => new MoneyShortcut(currencyID, 1),
            ShortcutType.Ability => new AbilityShortcut(abilityID, level, AbilityActionType.Ability),
            ShortcutType.Attack => attackUseAbility ? GetAttack(combatant) : new AbilityLinkShortcut(combatant, ShortcutAbilityLinkType.BaseAttack, attackIndex),
            ShortcutType.CounterAttack => counterUseAbility
                ? combatant.Abilities.GetCounterAttack() : new AbilityLinkShortcut(combatant, ShortcutAbilityLinkType.CounterAttack, -1),
            ShortcutType.Defend => shortcuts.DefendShortcut,
            ShortcutType.Escape => shortcuts.EscapeShortcut,
            ShortcutType.None => shortcuts.NoneShortcut,
            ShortcutType.GridMove when gridMove != null => shortcuts.GridMoveShortcut = new(gridMove),
            ShortcutType.GridOrientation => shortcuts.GridOrientationShortcut = new(useCenter),
            ShortcutType.GridExamine => shortcuts.GridExamineShortcut,
            _ => null,
        };
    }

    private AbilityShortcut? GetAttack(Combatant combatant) =>
        attackIndex == -1 ? combatant.Abilities.GetCurrentBaseAttack() : combatant.Abilities.GetBaseAttack(attackIndex);

    public bool Check(Combatant combatant)
    {
        var held = slot.GetShortcut(combatant, out var owner);
        return type switch
        {
            ShortcutType.Empty => held == null,
            ShortcutType.Item => held is ItemShortcut && held.ID == itemID,
            ShortcutType.Money => held is MoneyShortcut && held.ID == currencyID,
            ShortcutType.Weapon => held is EquipShortcut { Type: EquipSet.Weapon } weapon && weapon.ID == weaponID && weapon.Level >= level,
            ShortcutType.Armor => held is EquipShortcut { Type: EquipSet.Armor } armor && armor.ID == armorID && armor.Level >= level,
            ShortcutType.Ability => held is AbilityShortcut ability && ability.ID == abilityID && ability.Level >= level,
            ShortcutType.Attack when attackUseAbility =>
                held is AbilityShortcut { Type: AbilityActionType.BaseAttack } attack && attack.ID == GetAttack(owner)?.ID,
            ShortcutType.CounterAttack when counterUseAbility =>
                held is AbilityShortcut { Type: AbilityActionType.CounterAttack } counter && counter.ID == owner.Abilities.GetCounterAttack().ID,
            ShortcutType.Attack => held is AbilityLinkShortcut
                && held.IsEqual(new AbilityLinkShortcut(owner, ShortcutAbilityLinkType.BaseAttack, attackIndex)),
            ShortcutType.CounterAttack => held is AbilityLinkShortcut
                && held.IsEqual(new AbilityLinkShortcut(owner, ShortcutAbilityLinkType.CounterAttack, -1)),
            ShortcutType.Defend => held is DefendShortcut,
            ShortcutType.Escape => held is EscapeShortcut,
            ShortcutType.None => held is NoneShortcut,
            ShortcutType.GridMove => gridMove != null && held is GridMoveShortcut && held.IsEqual(new GridMoveShortcut(gridMove)),
            ShortcutType.GridOrientation => held is GridOrientationShortcut && held.IsEqual(new GridOrientationShortcut(useCenter)),
            ShortcutType.GridExamine => held is GridExamineShortcut,
            _ => false,
        };
    }

    public override string GetInfoText() => $"{slot.GetInfoText()} == {type switch
    {
        ShortcutType.Item => Tarv.Items.GetName(itemID),
        ShortcutType.Weapon => Tarv.Weapons.GetName(weaponID),
        ShortcutType.Armor => Tarv.Armors.GetName(armorID),
        ShortcutType.Money => Tarv.Currencies.GetName(currencyID),
        ShortcutType.Ability => Tarv.Abilities.GetName(abilityID),
        ShortcutType.Attack => attackIndex == -1 ? "Current Attack" : $"Attack {attackIndex}",
        _ => type.ToString(),
    }}";
}

/// <summary>A slot on the screen; none of the lists means no slot.</summary>
public readonly record struct ShortcutSlotOrigin(int Index, CombatantShortcutList? CombatantShortcutList, GroupShortcutList? GroupShortcutList);
