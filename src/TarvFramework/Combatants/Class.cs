namespace TarvFramework;

public delegate void ClassChanged(Combatant combatant, int id);

/// <summary>What a combatant is by trade: it gives equipment, abilities, bonuses and a level of its own.</summary>
public class Class : BaseContentData
{
    /// <summary>Who has the class can use a certain ability, for as long as he has the class.</summary>
    public bool useClassAbility;
    public AbilitySetting? classAbility;

    /// <summary>Who has the class has a battle menu of his own, unless his definition names one.</summary>
    public bool ownBM;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int menuID;

    /// <summary>In turn-based battles he has another battle menu.</summary>
    public bool useTurnBasedMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int turnBasedMenuID;

    /// <summary>In active-time battles he has another battle menu.</summary>
    public bool useActiveTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int activeTimeMenuID;

    /// <summary>In real-time battles he has another battle menu.</summary>
    public bool useRealTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int realTimeMenuID;

    /// <summary>In phase battles he has another battle menu.</summary>
    public bool usePhaseMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int phaseMenuID;

    /// <summary>Control maps for who has the class: keys that start actions. Those of his definition come first.</summary>
    [TarvEditorInfo(TarvDataType.ControlMap, noAutoAdd = true)] public int[] controlMap = [];

    /// <summary>The equipment parts and things that who has the class may use, unless his definition says it.</summary>
    public AvailableEquipment equipment = new();

    /// <summary>With which values of attack attributes who has the class begins, unless his definition says it.</summary>
    [TarvEditorArray(TarvDataType.AttackAttributes, nameof(AtkAttrStartValue.attributeID))] public AtkAttrStartValue[] atkAttrStart = [];
    [TarvEditorArray(TarvDataType.DefenceAttributes, nameof(DefAttrStartValue.attributeID))] public DefAttrStartValue[] defAttrStart = [];
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();

    /// <summary>The class has levels of its own, which rise by experience of their own.</summary>
    public bool useClassLevel;

    /// <summary>How status values grow with the class's levels; only with <see cref="useClassLevel"/>.</summary>
    [TarvEditorInfo(TarvDataType.StatusDevelopment)] public int statusDevelopmentID;

    /// <summary>What a new class level brings is said here, not by the battle settings.</summary>
    public bool ownLvlUp;
    public LevelUpBonus? lvlUp;

    /// <summary>The abilities that the class teaches at its levels, or at the combatant's own if it has none.</summary>
    public LearnAbilitySetting abilityDevelopment = new();

    // Shortcut lists, for combatants whose definition uses those of the class.
    public bool ownShortcutListCount;
    public int shortcutListCount = 1;

    /// <summary>Only these shortcuts are assigned at first, not those of the shortcut settings as well.</summary>
    public bool replaceDefaultShortcuts;
    public ShortcutSlotAssignment[] defaultShortcut = [];

    /// <summary>New abilities, items and equipment go only into these slots, not into those of the shortcut settings as well.</summary>
    public bool replaceDefaultAutoAddSlots;
    public AutoShortcutSlots[] autoAddShortcuts = [];

    /// <summary>Only these slots are filled by themselves when they become empty, not those of the shortcut settings as well.</summary>
    public bool replaceDefaultAutoArrangeSlots;
    public AutoShortcutSlots[] autoArrangeShortcuts = [];

    public Class() { }

    public Class(string name) : base(name) { }

    protected override string IconWord => "class";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has the equipment's switches here, and no switch for the count of lists.
        if (data.ContainsArray<bool>("equipPart"))
        {
            equipment = new();
            equipment.SetData(data);
        }
        if (!data.Contains<bool>("ownShortcutListCount") && data.Contains<int>("shortcutListCount"))
            ownShortcutListCount = true;
    }

    /// <summary>"%bonus" in it stands for the class's bonuses.</summary>
    public override string GetDescription() => StatusPreviewInformation.Describe(base.GetDescription(), bonus);

    /// <summary>None without class levels.</summary>
    public StatusDevelopment? GetStatusDevelopment() => useClassLevel ? Tarv.StatusDevelopments.Get(statusDevelopmentID) : null;
}

/// <summary>Changes a combatant's class.</summary>
public class ClassChange : BaseData
{
    [TarvEditorInfo(TarvDataType.Class)] public int classID;

    /// <summary>The combatant forgets the abilities of his old class.</summary>
    public bool forget;

    /// <summary>The combatant learns what the new class teaches up to his level.</summary>
    public bool learn;

    /// <summary>The combatant begins the new class at its first level.</summary>
    public bool reset;

    /// <summary>The combatant loses the status values that the old class's levels have given him.</summary>
    public bool rem;

    /// <summary>The combatant gets the status values that the new class's levels give.</summary>
    public bool add;

    /// <summary>The attack attributes' first values become those of the new class; the next field does the same for defence.</summary>
    public bool resetAtkAttrStart;
    public bool resetDefAttrStart;

    public override string GetInfoText() => Tarv.Classes.GetName(classID);

    public void Change(Combatant? combatant) => combatant?.ChangeClass(classID, forget, learn, reset, rem, add, resetAtkAttrStart, resetDefAttrStart);
}

public class ClassesSettings(TarvProjectAsset project) : LanguageListSettings<Class>(project)
{
    public Class[] data = [new("Default Class")];

    public override string FILENAME => "classes";
    public override TarvDataType DataType => TarvDataType.Class;
    protected override ref Class[] Entries => ref data;

    protected override Class NewEntry() => new("New");
}
