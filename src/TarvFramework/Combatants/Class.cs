namespace TarvFramework;

public delegate void ClassChanged(Combatant combatant, int id);

/// <summary>
/// A combatant's profession, such as knight or mage. It decides which equipment the combatant can use, and
/// can bring abilities, bonuses and levels of its own.
/// </summary>
public class Class : BaseContentData
{
    /// <summary>Whether combatants can use <see cref="classAbility"/> for as long as they have the class.</summary>
    public bool useClassAbility;
    public AbilitySetting? classAbility;

    /// <summary>Whether the class has its own battle menu. A menu in the combatant's definition still has priority.</summary>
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
    /// Control maps with keys that start actions for combatants of this class. The control maps in
    /// the combatant's definition are checked first.
    /// </summary>
    [TarvEditorInfo(TarvDataType.ControlMap, noAutoAdd = true)] public int[] controlMap = [];

    /// <summary>
    /// The equipment parts, weapons and armour that combatants of this class can use, unless their definition has its own list.
    /// </summary>
    [OldInlineIf("equipPart")] public AvailableEquipment equipment = new();

    /// <summary>
    /// The start values of attack attributes for combatants of this class. Start values in the combatant's definition have priority.
    /// </summary>
    [TarvEditorArray(TarvDataType.AttackAttributes, nameof(AtkAttrStartValue.attributeID))] public AtkAttrStartValue[] atkAttrStart = [];
    [TarvEditorArray(TarvDataType.DefenceAttributes, nameof(DefAttrStartValue.attributeID))] public DefAttrStartValue[] defAttrStart = [];
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();

    /// <summary>Whether the class has levels of its own, with their own experience.</summary>
    public bool useClassLevel;

    /// <summary>How status values grow with the levels of the class; used only if <see cref="useClassLevel"/> is true.</summary>
    [TarvEditorInfo(TarvDataType.StatusDevelopment)] public int statusDevelopmentID;

    /// <summary>Whether the class has its own bonuses for a new class level, instead of those in the battle settings.</summary>
    public bool ownLvlUp;
    public LevelUpBonus? lvlUp;

    /// <summary>
    /// The abilities that the class teaches. Each entry names the level at which it is learned: a class level or a base level.
    /// </summary>
    public LearnAbilitySetting abilityDevelopment = new();

    // The following settings are only for combatants who have separate shortcut lists for each
    // class. They replace the combatants' own settings.

    /// <summary>
    /// Whether the class has its own number of shortcut lists, instead of the one in the shortcut settings. Used only for combatants
    /// whose <see cref="CombatantSetting.useClassShortcuts"/> is true.
    /// </summary>
    public bool ownShortcutListCount;

    /// <summary>The number of shortcut lists for this class; used only if <see cref="ownShortcutListCount"/> is true.</summary>
    public int shortcutListCount = 1;

    /// <summary>
    /// Whether combatants start with only the shortcuts in <see cref="defaultShortcut"/>. Otherwise they
    /// also start with those in the shortcut settings.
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
    /// Whether gaps between shortcuts are closed only in the slots in <see cref="autoArrangeShortcuts"/>. Otherwise they
    /// are also closed in the slots in the shortcut settings.
    /// </summary>
    public bool replaceDefaultAutoArrangeSlots;
    public AutoShortcutSlots[] autoArrangeShortcuts = [];

    public Class() { }

    public Class(string name) : base(name) { }

    protected override string IconWord => "class";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has no switch for the number of shortcut lists.
        if (!data.Contains<bool>("ownShortcutListCount") && data.Contains<int>("shortcutListCount"))
            ownShortcutListCount = true;
    }

    /// <summary>Returns the description, in which "%bonus" is replaced with the bonuses of the class.</summary>
    public override string GetDescription() => StatusPreviewInformation.Describe(base.GetDescription(), bonus);

    /// <summary>Returns how the levels of the class raise status values, or null if the class has no levels of its own.</summary>
    public StatusDevelopment? GetStatusDevelopment() => useClassLevel ? Tarv.StatusDevelopments.Get(statusDevelopmentID) : null;
}

/// <summary>A change of a combatant's class.</summary>
public class ClassChange : BaseData
{
    [TarvEditorInfo(TarvDataType.Class)] public int classID;

    /// <summary>
    /// Whether the combatant forgets all abilities and ability trees that the old class teaches up to the combatant's current levels, even
    /// if they were also learned in another way, for example from an item. Only what the combatant's own definition teaches stays.
    /// </summary>
    public bool forget;

    /// <summary>Whether the combatant learns all abilities that the new class teaches up to the combatant's current levels.</summary>
    public bool learn;

    /// <summary>
    /// Whether the combatant always begins the new class at the start class level. Otherwise a combatant who
    /// had this class before keeps the level reached then.
    /// </summary>
    public bool reset;

    /// <summary>
    /// Whether the status values lose what the levels of the old class have added to them. Use this together with <see cref="add"/>: a
    /// combatant who returns to a class without its bonuses loses them a second time when leaving it again.
    /// </summary>
    public bool rem;

    /// <summary>
    /// Whether the combatant gets the status bonuses of the new class, for all levels that the combatant has already reached in that class.
    /// Use this together with <see cref="rem"/>: a combatant who returns to a class and still has its bonuses gets them a second time.
    /// </summary>
    public bool add;

    /// <summary>
    /// Whether the attack attributes get the start values of the new class instead of those of the old
    /// one. Other changes of these attributes remain.
    /// </summary>
    public bool resetAtkAttrStart;

    /// <summary>
    /// Whether the defence attributes get the start values of the new class instead of those of the old
    /// one. Other changes of these attributes remain.
    /// </summary>
    public bool resetDefAttrStart;

    public override string GetInfoText() => Tarv.Classes.GetName(classID);

    public void Change(Combatant? combatant) => combatant?.ChangeClass(classID, forget, learn, reset, rem, add, resetAtkAttrStart, resetDefAttrStart);
}

public class ClassesSettings(TarvProjectAsset project) : LanguageListSettings<Class>(project, [new("Default Class")])
{
    public override string FILENAME => "classes";
    public override TarvDataType DataType => TarvDataType.Class;
}
