using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Something that a combatant learns, and then uses or simply has.</summary>
public class Ability : BaseContentData
{
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityType;

    /// <summary>The damage type that its targets play is said here, not by its ability or item type.</summary>
    public bool ownDamageType;

    /// <summary>The damage type whose animations and sounds its targets play; only with <see cref="ownDamageType"/>.</summary>
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;

    /// <summary>Menus and lists leave the ability out.</summary>
    public bool hidden;

    /// <summary>Whether it can be used in battle, in the field or in both. "None" makes it a passive ability, which works by itself.</summary>
    public UseableIn useableIn = UseableIn.Both;

    /// <summary>The player may use the ability at a lower level than the one that was learned.</summary>
    public bool allowLvlChange;

    /// <summary>How menus ask for the target is said here, not by the menu settings.</summary>
    public bool ownSelection;

    /// <summary>Menus use it on the combatant whom they show, without asking for a target.</summary>
    public bool useScreenCombatant;

    /// <summary>The combatant selection by which menus ask for the target; only with <see cref="ownSelection"/>.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public LevelUpType lvlType;

    /// <summary>The experience status value with which its levels are paid for, or that raises them.</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int expID;

    /// <summary>Whether gains and losses have their own texts here, instead of those in the inventory settings.</summary>
    public bool ownNotifications;

    public AbilityNotification? abilityLearned;
    public AbilityNotification? abilityForgotten;
    public AbilityNotification? groupAbilityLearned;
    public AbilityNotification? groupAbilityForgotten;
    public bool ownConsoleAddAction;
    public ConsoleTextActionPreview? consoleAddAction;
    public bool ownConsoleAction;
    public ConsoleTextActionPreview? consoleAction;
    public bool ownConsoleCast;
    public ConsoleTextActionPreview? consoleCast;
    public bool ownConsoleCastCancel;
    public ConsoleTextActionPreview? consoleCastCancel;

    /// <summary>Whether learning it has its own console text, instead of the one in the console settings.</summary>
    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;
    public bool ownConsoleGroupLearning;
    public ConsoleTextGroupLearning? consoleGroupLearning;

    /// <summary>Whether forgetting it has its own console text, instead of the one in the console settings.</summary>
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;
    public bool ownConsoleGroupForgetting;
    public ConsoleTextGroupLearning? consoleGroupForgetting;
    public bool ownConsoleLevelUp;
    public ConsoleTextLevelUp? consoleLevelUp;
    public TypeImagePortrait[] portrait = [];

    /// <summary>The ability's levels. The first entry is level 1.</summary>
    public AbilityLevel[] level = [new()];

    public Ability() { }

    public Ability(string name) : base(name) { }

    protected override string IconWord => "ability";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        OlderPortraits.Read(data, ref portrait);
    }

    public bool IsUseable(UseableIn useIn) => useableIn.Covers(useIn);

    /// <summary>By the level's index; one past the end gives the last level.</summary>
    public AbilityLevel GetLevel(int lvl) => level[Math.Max(0, Math.Min(lvl, level.Length - 1))];

    /// <param name="lvl">Counted from 1, as "%" in the name shows it.</param>
    public string GetName(int lvl) => GetName().Replace("%", Culture.Text(lvl));

    public GuiContent GetContent(int lvl) => new(GetName(lvl), GetIcon());

    /// <summary>With the bonuses of the first level.</summary>
    public override string GetDescription() => StatusPreviewInformation.Describe(GetPlainDescription(), level is [{ } first, ..] ? first.passive?.bonus : null);

    internal string GetPlainDescription() => base.GetDescription();

    /// <summary>None where the ability is useable nowhere.</summary>
    internal ActiveAbility? GetActive(int lvl) => useableIn == UseableIn.None ? null : GetLevel(lvl).active;

    public bool InRange(Combatant user, Combatant target, int lvl) => GetActive(lvl)?.targetSettings.InRange(user, target) ?? false;

    public bool InRange(Combatant user, BattleGridCellComponent target, int lvl) => GetActive(lvl)?.targetSettings.InRange(user, target) ?? false;

    public bool CanUse(
        Combatant user, bool checkTime, bool checkUseCosts, int lvl, AbilityActionType actionType, VariableHandler? localVariables,
        SelectedDataHandler? selectedData)
    {
        var fits = useableIn == UseableIn.Both || useableIn == (user.Battle.InBattle ? UseableIn.Battle : UseableIn.Field);
        return fits && GetActive(lvl)?.CanUse(user, checkTime, checkUseCosts, ID, actionType, localVariables, selectedData) == true;
    }

    public void UseCosts(Combatant user, int lvl, VariableHandler? localVariables, SelectedDataHandler? selectedData) =>
        GetActive(lvl)?.UseCosts(user, localVariables, selectedData);

    /// <summary>May change the list of targets.</summary>
    public void Use(
        Combatant user, List<Combatant> target, bool animate, BaseAction? action, AbilityActionType actionType, bool doCounter,
        bool doUseCosts, int lvl, float damageFactor, float damageMultiplier, VariableHandler? localVariables,
        SelectedDataHandler? selectedData) => GetActive(lvl)?.Use(
            user, target, this, animate, action, actionType, doCounter, doUseCosts, damageFactor, damageMultiplier, localVariables, selectedData);
}

public class AbilityLevel : BaseData
{
    /// <summary>Points that a learned ability must have collected in all to reach this level; each level asks for more than the one before.</summary>
    public int lvlPoints;

    /// <summary>What this level costs, in the project's first currency.</summary>
    public int buyPrice;

    public bool ownDescription;

    /// <summary>What this level is described as, in each language; only with <see cref="ownDescription"/>.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] description = [];

    /// <summary>What happens when it is used; none in a passive ability.</summary>
    public ActiveAbility? active;

    /// <summary>What a passive ability gives its owner all the time, at this level.</summary>
    public PassiveAbility? passive;

    /// <summary>The variable changes of all lower levels are made as well, not only those of this one.</summary>
    public bool variableUsePrevious = true;

    /// <summary>The ability's own variables are saved with the game.</summary>
    public bool variableSave = true;

    /// <summary>Whether the variable changes are made again when a saved game is loaded, after its variables have been read.</summary>
    public bool variableUseWhenLoading = true;

    /// <summary>Changes of the ability's own variables, made when it reaches this level.</summary>
    public VariableSetter variableChanges = new();
}

/// <summary>What an ability does for its owner without being used.</summary>
public class PassiveAbility : BaseData
{
    /// <summary>Equipment parts that its owner has besides his own.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] addEquipmentPart = [];

    /// <summary>Equipment parts that its owner must leave empty, even where something else adds them.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] blockedEquipmentPart = [];
    public BonusSettings bonus = new();

    /// <summary>Status effects that come and go with the ability.</summary>
    public AutoEffects autoEffects = new();
}

/// <summary>Names an ability at a level, as a combatant's base attack.</summary>
public class AbilitySetting : BaseData
{
    [TarvEditorInfo(TarvDataType.Ability)] public int id;

    /// <summary>The ability's level, counted from 1.</summary>
    public int level = 1;

    public AbilityShortcut GetAbility(AbilityActionType type) => new(id, level, type);
}

public class AbilityType : BaseTreeType
{
    /// <summary>Whether this is a subtype of <see cref="parentTypeID"/>. Menus can list both together.</summary>
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int parentTypeID;

    /// <summary>The damage type that the targets of its abilities play, unless an ability has one of its own.</summary>
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;

    public AbilityType() { }

    public AbilityType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.AbilityTypes.data;

    protected override string IconWord => "abilitytype";
}

/// <summary>How a learned ability gains levels: with experience, for experience, or by being used.</summary>
public enum LevelUpType
{
    None = 0,

    /// <summary>Whatever experience is gained counts for it as well.</summary>
    Auto = 1,

    /// <summary>The player pays for each level.</summary>
    Spend = 2,

    /// <summary>Each use counts.</summary>
    Uses = 3,
}

/// <summary>As what an ability is used.</summary>
public enum AbilityActionType { Ability = 0, BaseAttack = 1, CounterAttack = 2 }

public class AbilitiesSettings(TarvProjectAsset project) : LanguageListSettings<Ability>(project)
{
    public Ability[] data = [new("Default Ability")];

    public override string FILENAME => "abilities";
    public override TarvDataType DataType => TarvDataType.Ability;
    protected override ref Ability[] Entries => ref data;

    protected override Ability NewEntry() => new("New");

    /// <summary>Returns the description with the bonuses that its text refers to.</summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    public override string[] GetTypedNames(bool addIndex) =>
        DefinitionList.GetTypedNames(this, data, addIndex, static entry => Tarv.AbilityTypes.GetName(entry.abilityType));
}

public class AbilityTypesSettings(TarvProjectAsset project) : LanguageListSettings<AbilityType>(project)
{
    public AbilityType[] data = [new("Default Type")];

    public override string FILENAME => "abilityTypes";
    public override TarvDataType DataType => TarvDataType.AbilityType;
    protected override ref AbilityType[] Entries => ref data;

    protected override AbilityType NewEntry() => new("New");
}
