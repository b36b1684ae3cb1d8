namespace TarvFramework;

public enum ShortcutType
{
    /// <summary>No shortcut. Used to empty a slot, or to check whether a slot is empty.</summary>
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

    /// <summary>The command that ends the turn without an action.</summary>
    None = 10,

    /// <summary>The command for moving on the battle grid.</summary>
    GridMove = 11,

    /// <summary>The command with which the combatant turns to look in another direction on the battle grid.</summary>
    GridOrientation = 12,

    /// <summary>The command for examining cells of the battle grid.</summary>
    GridExamine = 13,
}

/// <summary>A shortcut slot of a combatant or of the combatant's group.</summary>
public class ShortcutSlot : BaseData
{
    /// <summary>
    /// Whether the slot is in a shortcut list of the combatant's group. Otherwise it is in one of the combatant's own lists.
    /// </summary>
    public bool isGroupShortcut;

    /// <summary>The index of the shortcut list that contains the slot; −1 for the current one.</summary>
    public int listIndex = -1;

    public int index;

    public void SetShortcut(Combatant combatant, IShortcut? shortcut)
    {
        if (isGroupShortcut)
            combatant.Group.Shortcuts.GetList(listIndex)[index] = shortcut == null ? null : new(combatant, shortcut);
        else if (combatant.Shortcuts.GetList(listIndex) is { } list)
            list[index] = shortcut;
    }

    /// <param name="owner">The combatant who uses the shortcut. In a slot of the group, this can be another
    /// member than <paramref name="combatant"/>.</param>
    public IShortcut? GetShortcut(Combatant combatant, out Combatant owner) => GetShortcut(combatant, out owner, takes: false);

    /// <summary>Returns the shortcut for immediate use. If it is an ability, first selects the level that the slot stores.</summary>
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

    /// <summary>Returns whether the slot contains exactly this object, not just another object with the same content.</summary>
    public bool IsShortcut(Combatant combatant, IShortcut shortcut) =>
        (isGroupShortcut ? combatant.Group.Shortcuts.GetList(listIndex).HasShortcut(index)
            : combatant.Shortcuts.GetList(listIndex)?.HasShortcut(index) == true)
        && GetShortcut(combatant, out _) == shortcut;

    /// <summary>Closes the gaps in all automatically arranged slots of the combatant or the group, not only around this slot.</summary>
    public void AutoArrange(Combatant combatant)
    {
        if (isGroupShortcut)
            combatant.Group.Shortcuts.AutoArrange();
        else
            combatant.Shortcuts.AutoArrange();
    }

    public override string GetInfoText() => $"{(isGroupShortcut ? "Group " : "")}Shortcut({listIndex}) {index}";
}

/// <summary>
/// Settings that name a slot and a shortcut. They can put the shortcut into the slot, or check whether the slot contains it.
/// </summary>
public class ShortcutSlotAssignment : BaseData
{
    [OldInlineIf("index")] public ShortcutSlot slot = new();
    public ShortcutType type;
    [TarvEditorInfo(TarvDataType.Item)] public int itemID;
    [TarvEditorInfo(TarvDataType.Weapon)] public int weaponID;
    [TarvEditorInfo(TarvDataType.Armor)] public int armorID;
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>The level of the weapon, armour or ability, starting at 1. <see cref="Check"/> also accepts higher levels.</summary>
    public int level = 1;

    /// <summary>
    /// Which of the combatant's base attacks the slot gets, starting at 0; −1 for the current one.
    /// Used only if <see cref="type"/> is "Attack".
    /// </summary>
    public int attackIndex;

    /// <summary>
    /// Whether the slot gets the ability that is the combatant's base attack now, and keeps it.
    /// Otherwise the slot changes with the base attack.
    /// </summary>
    public bool attackUseAbility = true;

    /// <summary>
    /// Whether the slot permanently gets the ability that is the combatant's counter attack now. Otherwise the slot
    /// always contains the combatant's current counter attack.
    /// </summary>
    public bool counterUseAbility = true;

    /// <summary>How the combatant moves on the battle grid; used only if <see cref="type"/> is "GridMove".</summary>
    public GridMoveSettings? gridMove;

    /// <summary>
    /// Whether a combatant with several targets turns to their centre, instead of to the first target; used
    /// only if <see cref="type"/> is "GridOrientation".
    /// </summary>
    public bool useCenter;

    public void Assign(Combatant combatant) => slot.SetShortcut(combatant, Make(combatant));

    /// <summary>
    /// Creates the shortcut for the slot. An item or a piece of equipment is a new object here, which only
    /// tells the slot what to look for in the inventory.
    /// </summary>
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

/// <summary>The shortcut slot that an element on the screen shows. If both lists are null, the element shows no slot.</summary>
public readonly record struct ShortcutSlotOrigin(int Index, CombatantShortcutList? CombatantShortcutList, GroupShortcutList? GroupShortcutList);
