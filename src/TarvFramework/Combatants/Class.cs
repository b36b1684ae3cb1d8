namespace TarvFramework;

public delegate void ClassChanged(Combatant combatant, int id);

/// <summary>What a combatant is by trade: it gives equipment, abilities, bonuses and a level of its own.</summary>
public class Class : BaseContentData
{
    /// <summary>One ability comes with the class and goes with it.</summary>
    public bool useClassAbility;
    public AbilitySetting? classAbility;

    /// <summary>A battle menu of its own, unless the combatant has one; for each battle system another one if need be.</summary>
    public bool ownBM;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int menuID;
    public bool useTurnBasedMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int turnBasedMenuID;
    public bool useActiveTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int activeTimeMenuID;
    public bool useRealTimeMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int realTimeMenuID;
    public bool usePhaseMenu;
    [TarvEditorInfo(TarvDataType.BattleMenu)] public int phaseMenuID;

    /// <summary>Beside those of the combatant's definition, which come first.</summary>
    [TarvEditorInfo(TarvDataType.ControlMap, noAutoAdd = true)] public int[] controlMap = [];

    /// <summary>For combatants that have no such settings of their own.</summary>
    public AvailableEquipment equipment = new();

    /// <summary>Combatants' own entries go before these.</summary>
    [TarvEditorArray(TarvDataType.AttackAttributes, nameof(AtkAttrStartValue.attributeID))] public AtkAttrStartValue[] atkAttrStart = [];
    [TarvEditorArray(TarvDataType.DefenceAttributes, nameof(DefAttrStartValue.attributeID))] public DefAttrStartValue[] defAttrStart = [];
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();

    /// <summary>Combatants rise in this class by experience of its own.</summary>
    public bool useClassLevel;

    /// <summary>For the class level.</summary>
    [TarvEditorInfo(TarvDataType.StatusDevelopment)] public int statusDevelopmentID;

    /// <summary>What each new class level does, instead of what the battle settings say.</summary>
    public bool ownLvlUp;
    public LevelUpBonus? lvlUp;

    /// <summary>Without class levels they come with the combatant's own.</summary>
    public LearnAbilitySetting abilityDevelopment = new();

    // Shortcut lists, for combatants whose definition uses those of the class.
    public bool ownShortcutListCount;
    public int shortcutListCount = 1;

    /// <summary>Else its own are assigned after the shortcut settings' ones; so with the next two.</summary>
    public bool replaceDefaultShortcuts;
    public ShortcutSlotAssignment[] defaultShortcut = [];
    public bool replaceDefaultAutoAddSlots;
    public AutoShortcutSlots[] autoAddShortcuts = [];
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

    /// <summary>The old class's abilities.</summary>
    public bool forget;

    /// <summary>The new class's abilities up to the level reached.</summary>
    public bool learn;

    /// <summary>The class level begins anew.</summary>
    public bool reset;

    /// <summary>Take away what the old class's development gave.</summary>
    public bool rem;

    /// <summary>Give what the new class's development gives.</summary>
    public bool add;

    /// <summary>Take away what the old class gave the attributes to begin with, and give what the new one gives.</summary>
    public bool resetAtkAttrStart;
    public bool resetDefAttrStart;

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
