using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The definition of an ability. Combatants learn it and then use it, or benefit from it all the time if it is passive.</summary>
public class Ability : BaseContentData
{
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityType;

    /// <summary>Whether the ability has its own damage type, instead of that of its ability type.</summary>
    public bool ownDamageType;

    /// <summary>
    /// The damage type; used only if <see cref="ownDamageType"/> is true. It decides which animation the
    /// targets play when the ability hits or misses them.
    /// </summary>
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;

    /// <summary>Whether the ability is hidden in menus and lists.</summary>
    public bool hidden;

    /// <summary>
    /// Where the ability can be used: in battle, in the field or in both. "None" makes it a passive ability, which works all the time.
    /// </summary>
    public UseableIn useableIn = UseableIn.Both;

    /// <summary>Whether the player can use the ability at a lower level than the one that was learned.</summary>
    public bool allowLvlChange;

    /// <summary>Whether the ability has its own settings for choosing a target in menus, instead of those in the menu settings.</summary>
    public bool ownSelection;

    /// <summary>
    /// Whether the ability is used on the combatant for whom the menu is open, without asking for a target;
    /// used only if <see cref="ownSelection"/> is true.
    /// </summary>
    public bool useScreenCombatant;

    /// <summary>
    /// The combatant selection in which the player chooses the ability's target; used only if <see cref="ownSelection"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public LevelUpType lvlType;

    /// <summary>
    /// The status value that serves as experience for the ability's levels; used only if <see cref="lvlType"/> is "Spend" or "Auto".
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int expID;

    /// <summary>
    /// Whether the ability has its own notifications for learning and forgetting, instead of those in the inventory settings.
    /// </summary>
    public bool ownNotifications;

    public AbilityNotification? abilityLearned;
    public AbilityNotification? abilityForgotten;
    public AbilityNotification? groupAbilityLearned;
    public AbilityNotification? groupAbilityForgotten;

    /// <summary>
    /// Whether the console shows <see cref="consoleAddAction"/> when a combatant chooses the ability, instead of the text in the
    /// console settings.
    /// </summary>
    public bool ownConsoleAddAction;
    public ConsoleTextActionPreview? consoleAddAction;

    /// <summary>
    /// Whether the console shows <see cref="consoleAction"/> when a combatant uses the ability, instead of the text in the console
    /// settings.
    /// </summary>
    public bool ownConsoleAction;
    public ConsoleTextActionPreview? consoleAction;
    public bool ownConsoleCast;
    public ConsoleTextActionPreview? consoleCast;
    public bool ownConsoleCastCancel;
    public ConsoleTextActionPreview? consoleCastCancel;

    /// <summary>
    /// Whether the console shows <see cref="consoleLearning"/> when the ability is learned, instead of the text in the console settings.
    /// </summary>
    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;
    public bool ownConsoleGroupLearning;
    public ConsoleTextGroupLearning? consoleGroupLearning;

    /// <summary>
    /// Whether the console shows <see cref="consoleForgetting"/> when the ability is forgotten,
    /// instead of the text in the console settings.
    /// </summary>
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;
    public bool ownConsoleGroupForgetting;
    public ConsoleTextGroupLearning? consoleGroupForgetting;
    public bool ownConsoleLevelUp;
    public ConsoleTextLevelUp? consoleLevelUp;
    [OldName("usePortrait")] public TypeImagePortrait[] portrait = [];

    /// <summary>The ability's levels. The first entry is level 1.</summary>
    public AbilityLevel[] level = [new()];

    public Ability() { }

    public Ability(string name) : base(name) { }

    protected override string IconWord => "ability";

    public bool IsUseable(UseableIn useIn) => useableIn.Covers(useIn);

    /// <summary>Returns a level by its index, starting at 0. An index beyond the end returns the last level.</summary>
    public AbilityLevel GetLevel(int lvl) => level[Math.Max(0, Math.Min(lvl, level.Length - 1))];

    /// <param name="lvl">The level, starting at 1. It replaces "%" in the name.</param>
    public string GetName(int lvl) => GetName().Replace("%", Culture.Text(lvl));

    public GuiContent GetContent(int lvl) => new(GetName(lvl), GetIcon());

    /// <summary>Returns the description. In its text, "%bonus" is replaced with the bonuses that the ability gives at level 1.</summary>
    public override string GetDescription() => StatusPreviewInformation.Describe(GetPlainDescription(), level is [{ } first, ..] ? first.passive?.bonus : null);

    internal string GetPlainDescription() => base.GetDescription();

    /// <summary>Returns what the ability does when it is used, or null for a passive ability. The first level is 0 here.</summary>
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

    /// <summary>
    /// Uses the ability on its targets. If a target reflects it, the user is hit instead, and
    /// replaces that target in <paramref name="target"/>.
    /// </summary>
    public void Use(
        Combatant user, List<Combatant> target, bool animate, BaseAction? action, AbilityActionType actionType, bool doCounter,
        bool doUseCosts, int lvl, float damageFactor, float damageMultiplier, VariableHandler? localVariables,
        SelectedDataHandler? selectedData) => GetActive(lvl)?.Use(
            user, target, this, animate, action, actionType, doCounter, doUseCosts, damageFactor, damageMultiplier, localVariables, selectedData);
}

public class AbilityLevel : BaseData
{
    /// <summary>
    /// The total number of points (experience or uses) that the ability needs to reach this level.
    /// Must be higher than for the previous level.
    /// </summary>
    public int lvlPoints;

    /// <summary>The price of the ability at this level in shops, in the project's first currency.</summary>
    public int buyPrice;

    public bool ownDescription;

    /// <summary>
    /// The description of the ability at this level, in each language; used only if <see cref="ownDescription"/> is true.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] description = [];

    /// <summary>What the ability does when it is used at this level; null for a passive ability.</summary>
    public ActiveAbility? active;

    /// <summary>What a passive ability gives its owner at this level.</summary>
    public PassiveAbility? passive;

    /// <summary>
    /// Whether the <see cref="variableChanges"/> of all lower levels are made first, before those of this
    /// level. Otherwise only those of this level are made.
    /// </summary>
    public bool variableUsePrevious = true;

    /// <summary>Whether the ability's own variables are saved with the game.</summary>
    public bool variableSave = true;

    /// <summary>
    /// Whether <see cref="variableChanges"/> are made again when a saved game is loaded, even if the variables were saved.
    /// </summary>
    public bool variableUseWhenLoading = true;

    /// <summary>How the ability's own variables change when it reaches this level.</summary>
    public VariableSetter variableChanges = new();
}

/// <summary>What a passive ability gives its owner without being used.</summary>
public class PassiveAbility : BaseData
{
    /// <summary>Additional equipment parts for the ability's owner.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] addEquipmentPart = [];

    /// <summary>Equipment parts that the ability's owner can't use, even if something else adds them.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] blockedEquipmentPart = [];
    public BonusSettings bonus = new();

    /// <summary>
    /// Status effects that the ability causes automatically: on its owner, on the targets of the owner's attacks, or on combatants who
    /// attack the owner. The ability can also remove status effects.
    /// </summary>
    public AutoEffects autoEffects = new();
}

/// <summary>An ability and its level, for example a combatant's base attack.</summary>
public class AbilitySetting : BaseData
{
    [TarvEditorInfo(TarvDataType.Ability)] public int id;

    /// <summary>The ability's level, starting at 1.</summary>
    public int level = 1;

    public AbilityShortcut GetAbility(AbilityActionType type) => new(id, level, type);
}

public class AbilityType : BaseTreeType
{
    /// <summary>Whether this is a subtype of <see cref="parentTypeID"/>. Menus can list the abilities of both types together.</summary>
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int parentTypeID;

    /// <summary>
    /// The damage type of this type's abilities, unless an ability has its own. It decides which animation the
    /// targets play when the ability hits or misses them.
    /// </summary>
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;

    public AbilityType() { }

    public AbilityType(string name) : base(name) { }

    public override int ParentType => isSubType && parentTypeID != ID ? parentTypeID : -1;

    protected override BaseTreeType[] Tree => Tarv.AbilityTypes.data;

    protected override string IconWord => "abilitytype";
}

/// <summary>How a learned ability gains levels.</summary>
public enum LevelUpType
{
    None = 0,

    /// <summary>The ability gains levels automatically when its owner gains experience.</summary>
    Auto = 1,

    /// <summary>The player spends experience on each level.</summary>
    Spend = 2,

    /// <summary>The ability gains levels by being used.</summary>
    Uses = 3,
}

/// <summary>How an ability is used: as a normal ability, a base attack or a counter attack.</summary>
public enum AbilityActionType { Ability = 0, BaseAttack = 1, CounterAttack = 2 }

public class AbilitiesSettings(TarvProjectAsset project) : LanguageListSettings<Ability>(project, [new("Default Ability")])
{
    public override string FILENAME => "abilities";
    public override TarvDataType DataType => TarvDataType.Ability;

    /// <summary>
    /// Returns the description of the ability with this index. In its text, "%bonus" is replaced with a list of the ability's bonuses.
    /// </summary>
    public override string GetDescription(int index) =>
        DefinitionList.Has(data, index) ? data[index].GetDescription() : base.GetDescription(index);

    protected override string TypeOf(int index) => Tarv.AbilityTypes.GetName(data[index].abilityType);
}

public class AbilityTypesSettings(TarvProjectAsset project) : LanguageListSettings<AbilityType>(project, [new("Default Type")])
{
    public override string FILENAME => "abilityTypes";
    public override TarvDataType DataType => TarvDataType.AbilityType;
}
