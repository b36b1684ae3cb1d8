using System;
using Halden;

namespace TarvFramework;

public class Class : BaseLanguageData, IContentSimple
{
    public bool useClassAbility;
    public AbilitySetting? classAbility;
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
    public int[] controlMap = [];
    public AvailableEquipment equipment = new();
    public AtkAttrStartValue[] atkAttrStart = [];
    public DefAttrStartValue[] defAttrStart = [];
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();
    public bool useClassLevel;
    [TarvEditorInfo(TarvDataType.StatusDevelopment)] public int statusDevelopmentID;
    public bool ownLvlUp;
    public LevelUpBonus? lvlUp;
    public LearnAbilitySetting abilityDevelopment = new();
    public bool ownShortcutListCount;
    public int shortcutListCount = 1;
    public bool replaceDefaultShortcuts;
    public ShortcutSlotAssignment[] defaultShortcut = [];
    public bool replaceDefaultAutoAddSlots;
    public AutoShortcutSlots[] autoAddShortcuts = [];
    public bool replaceDefaultAutoArrangeSlots;
    public AutoShortcutSlots[] autoArrangeShortcuts = [];

    public Class() { }

    public Class(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class ClassChange : BaseData
{
    [TarvEditorInfo(TarvDataType.Class)] public int classID;
    public bool forget;
    public bool learn;
    public bool reset;
    public bool rem;
    public bool add;
    public bool resetAtkAttrStart;
    public bool resetDefAttrStart;

    public void Change(Combatant c) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

public delegate void ClassChanged(Combatant combatant, int id);

public class ClassesSettings(TarvProjectAsset project) : LanguageListSettings<Class>(project)
{
    public Class[] data = [new("Default Class")];

    public override string FILENAME => "classes";
    public override TarvDataType DataType => TarvDataType.Class;
    protected override ref Class[] Entries => ref data;

    protected override Class NewEntry() => new("New");
}
