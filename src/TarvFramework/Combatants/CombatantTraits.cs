namespace TarvFramework;

/// <summary>What both a combatant's own definition and the combatant's class can decide, such as battle menus, bonuses and abilities.</summary>
public abstract class CombatantTraits : BaseContentData
{
    /// <summary>
    /// Whether this definition has its own battle menu. A combatant's own menu has priority over the class's menu, and both have priority
    /// over the menu in the battle settings.
    /// </summary>
    public bool ownBM;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int menuID;

    /// <summary>Whether turn-based battles use the battle menu <see cref="turnBasedMenuID"/>, instead of <see cref="menuID"/>.</summary>
    public bool useTurnBasedMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int turnBasedMenuID;

    /// <summary>Whether active-time battles use the battle menu <see cref="activeTimeMenuID"/>, instead of <see cref="menuID"/>.</summary>
    public bool useActiveTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int activeTimeMenuID;

    /// <summary>Whether real-time battles use the battle menu <see cref="realTimeMenuID"/>, instead of <see cref="menuID"/>.</summary>
    public bool useRealTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int realTimeMenuID;

    /// <summary>Whether phase battles use the battle menu <see cref="phaseMenuID"/>, instead of <see cref="menuID"/>.</summary>
    public bool usePhaseMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int phaseMenuID;

    /// <summary>
    /// The control maps that work while the player controls the combatant. Their keys start the combatant's actions. A combatant's own
    /// control maps are checked before those of the class.
    /// </summary>
    [TarvEditorInfo(TarvDataType.ControlMap, noAutoAdd = true)] public int[] controlMap = [];

    /// <summary>
    /// Special start values for attack attributes. Those in a combatant's own definition have priority over those of the class.
    /// </summary>
    [TarvEditorArray(TarvDataType.AttackAttributes, nameof(AtkAttrStartValue.attributeID))] public AtkAttrStartValue[] atkAttrStart = [];

    /// <summary>
    /// Special start values for defence attributes. Those in a combatant's own definition have priority over those of the class.
    /// </summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes, nameof(DefAttrStartValue.attributeID))] public DefAttrStartValue[] defAttrStart = [];

    /// <summary>
    /// Permanent bonuses or penalties for status values, attributes, chances and speed, besides those of equipment. A combatant's own
    /// bonuses and those of the class are added up.
    /// </summary>
    public BonusSettings bonus = new();

    /// <summary>Status effects that the combatant always has, is immune to, or passes on to opponents in a fight.</summary>
    public AutoEffects autoEffects = new();

    /// <summary>
    /// The abilities that the combatant knows from the beginning or learns at certain levels. For a class, these can also be class levels.
    /// </summary>
    public LearnAbilitySetting abilityDevelopment = new();

    // Shortcut lists. A combatant whose "useClassShortcuts" is true uses the following settings of the class, instead of their own.

    /// <summary>Whether the combatant gets <see cref="shortcutListCount"/> shortcut lists, instead of the number in the shortcut settings.</summary>
    public bool ownShortcutListCount;

    /// <summary>The number of shortcut lists; used only if <see cref="ownShortcutListCount"/> is true.</summary>
    public int shortcutListCount = 1;

    /// <summary>
    /// Whether the combatant starts with only the shortcuts in <see cref="defaultShortcut"/>. Otherwise the
    /// combatant also starts with those in the shortcut settings.
    /// </summary>
    public bool replaceDefaultShortcuts;
    public ShortcutSlotAssignment[] defaultShortcut = [];

    /// <summary>
    /// Whether new abilities, items and equipment go only into the slots in <see cref="autoAddShortcuts"/>. Otherwise
    /// they also go into the slots in the shortcut settings.
    /// </summary>
    public bool replaceDefaultAutoAddSlots;
    public AutoShortcutSlots[] autoAddShortcuts = [];

    /// <summary>
    /// Whether gaps between shortcuts are closed only in the slots in <see cref="autoArrangeShortcuts"/>. Otherwise
    /// they are also closed in the slots in the shortcut settings.
    /// </summary>
    public bool replaceDefaultAutoArrangeSlots;
    public AutoShortcutSlots[] autoArrangeShortcuts = [];

    protected CombatantTraits() { }

    protected CombatantTraits(string name) : base(name) { }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has no switch for the number of shortcut lists.
        if (!data.Contains<bool>(nameof(ownShortcutListCount)) && data.Contains<int>(nameof(shortcutListCount)))
            ownShortcutListCount = true;
    }
}
