/*
 * Gives the framework's code typed access to the sections of the loaded project, as in
 * Tarv.Weapons. Sections lists the classes, and ProjectBuilder hands that list to
 * TarvCore.Initialize; afterwards a property asks TarvCore.Data for the instance of its class by
 * way of the private method Section. No instance is stored here, so the core must have its data
 * before a property is read. The properties follow the order of the list, one for each class, but
 * the compiler doesn't compare the two: whoever adds, moves or removes a section has to change
 * both.
 */
using System;

namespace TarvFramework;

public sealed partial class Tarv
{
    /// <summary>The classes of all sections, in the order in which they load. A section may read the sections before it.</summary>
    public static readonly Type[] Sections =
    [
        typeof(EditorSettings), typeof(BackupSettings), typeof(LanguagesSettings), typeof(ColorsSettings),
        typeof(GameControlsSettings), typeof(InputKeysSettings), typeof(ControlMapsSettings),
        typeof(FormulaTypesSettings), typeof(FormulasSettings), typeof(RequirementsSettings),
        typeof(DamageTypesSettings), typeof(AnimationTypesSettings), typeof(AnimationsSettings),
        typeof(SoundTypesSettings), typeof(PortraitTypesSettings), typeof(VariableConditionTemplatesSettings),
        typeof(StatusRequirementTemplatesSettings), typeof(QuestSettings), typeof(GameSettings),
        typeof(ConsoleSettings), typeof(ConsoleTypesSettings), typeof(SceneConnectionSettings),
        typeof(AreaTypesSettings), typeof(AreasSettings), typeof(TeleportsSettings), typeof(CameraPositionsSettings),
        typeof(MusicClipsSettings), typeof(GlobalEventsSettings), typeof(LogTypesSettings), typeof(LogsSettings),
        typeof(LogTextsSettings), typeof(SceneObjectTypesSettings), typeof(SceneObjectsSettings),
        typeof(QuestTypesSettings), typeof(QuestsSettings), typeof(QuestTasksSettings), typeof(BattleSystemSettings),
        typeof(AttackAttributesSettings), typeof(DefenceAttributesSettings), typeof(StatusTypesSettings),
        typeof(StatusValuesSettings), typeof(AbilityTypesSettings), typeof(AbilitiesSettings),
        typeof(StatusEffectTypesSettings), typeof(StatusEffectsSettings), typeof(StatusBonusesSettings),
        typeof(StatusDevelopmentsSettings), typeof(AbilityDevelopmentsSettings), typeof(AbilityTreesSettings),
        typeof(DifficultiesSettings), typeof(InventorySettings), typeof(ItemTypesSettings),
        typeof(CurrenciesSettings), typeof(ItemsSettings), typeof(EquipmentPartsSettings), typeof(WeaponsSettings),
        typeof(ArmorsSettings), typeof(CraftingTypesSettings), typeof(CraftingRecipesSettings),
        typeof(FactionBenefitsSettings), typeof(FactionsSettings), typeof(FactionSympathySettings),
        typeof(ClassesSettings), typeof(BattleAIsSettings), typeof(ActionCombosSettings), typeof(AITypesSettings),
        typeof(AIBehavioursSettings), typeof(AIRulesetsSettings), typeof(CombatantTypesSettings),
        typeof(CombatantsSettings), typeof(CombatantGroupsSettings), typeof(MoveAIsSettings), typeof(LootSettings),
        typeof(ResearchTypesSettings), typeof(ResearchTreesSettings), typeof(BattleSettings),
        typeof(BattleSpotsSettings), typeof(BattleMenusSettings), typeof(BattleTextsSettings),
        typeof(BattleEndSettings), typeof(BattleGridCellTypesSettings), typeof(BattleRangeTemplatesSettings),
        typeof(GUILayersSettings), typeof(GUIBoxesSettings), typeof(MainMenuSettings), typeof(SaveGameMenuSettings),
        typeof(TextDisplaySettings), typeof(MenuSettings), typeof(CombatantSelectionsSettings),
        typeof(QuantitySelectionsSettings), typeof(MenuScreensSettings), typeof(HUDsSettings),
        typeof(ShopLayoutsSettings), typeof(ShopsSettings), typeof(ShortcutSettings), typeof(PluginsSettings),
    ];

    /// <summary>
    /// This property has the same name as its class. Between the angle brackets the name can only
    /// mean the class, while in an expression such as EditorSettings.IsTyped(type) C# accepts
    /// either meaning and takes the one that fits the member. GetTypedNames relies on that call to
    /// choose between names grouped by type and the plain list from GetNames.
    /// </summary>
    public static EditorSettings EditorSettings => Section<EditorSettings>();
    public static BackupSettings Backups => Section<BackupSettings>();
    /// <summary>
    /// The list begins with one entry, "English". Its constructor calls LoadProject first and
    /// SetRealIDs second, so the IDs are set on the entries that are there after loading.
    /// </summary>
    public static LanguagesSettings Languages => Section<LanguagesSettings>();
    public static ColorsSettings Colors => Section<ColorsSettings>();
    public static GameControlsSettings GameControls => Section<GameControlsSettings>();
    public static InputKeysSettings InputKeys => Section<InputKeysSettings>();
    public static ControlMapsSettings ControlMaps => Section<ControlMapsSettings>();
    /// <summary>
    /// A list of types stands before the list it classifies, here and further down: FormulaTypes
    /// before Formulas, AreaTypes before Areas, ItemTypes before Items. Since sections load in this
    /// order, the types are already there when the entries load; swapping such a pair would take
    /// that away.
    /// </summary>
    public static FormulaTypesSettings FormulaTypes => Section<FormulaTypesSettings>();
    public static FormulasSettings Formulas => Section<FormulasSettings>();
    public static RequirementsSettings Requirements => Section<RequirementsSettings>();
    public static DamageTypesSettings DamageTypes => Section<DamageTypesSettings>();
    public static AnimationTypesSettings AnimationTypes => Section<AnimationTypesSettings>();
    public static AnimationsSettings Animations => Section<AnimationsSettings>();
    public static SoundTypesSettings SoundTypes => Section<SoundTypesSettings>();
    public static PortraitTypesSettings PortraitTypes => Section<PortraitTypesSettings>();
    public static VariableConditionTemplatesSettings VariableConditionTemplates => Section<VariableConditionTemplatesSettings>();
    public static StatusRequirementTemplatesSettings StatusRequirementTemplates => Section<StatusRequirementTemplatesSettings>();
    /// <summary>
    /// Easily confused with Quests, which differs by one letter in the class name: this one returns
    /// QuestSettings, the other QuestsSettings. The word "Settings" stays in this property's name
    /// because the short name belongs to the list.
    /// </summary>
    public static QuestSettings QuestSettings => Section<QuestSettings>();
    public static GameSettings GameSettings => Section<GameSettings>();
    public static ConsoleSettings ConsoleSettings => Section<ConsoleSettings>();
    public static ConsoleTypesSettings ConsoleTypes => Section<ConsoleTypesSettings>();
    public static SceneConnectionSettings SceneConnections => Section<SceneConnectionSettings>();
    public static AreaTypesSettings AreaTypes => Section<AreaTypesSettings>();
    public static AreasSettings Areas => Section<AreasSettings>();
    public static TeleportsSettings Teleports => Section<TeleportsSettings>();
    public static CameraPositionsSettings CameraPositions => Section<CameraPositionsSettings>();
    public static MusicClipsSettings MusicClips => Section<MusicClipsSettings>();
    public static GlobalEventsSettings GlobalEvents => Section<GlobalEventsSettings>();
    public static LogTypesSettings LogTypes => Section<LogTypesSettings>();
    public static LogsSettings Logs => Section<LogsSettings>();
    public static LogTextsSettings LogTexts => Section<LogTextsSettings>();
    public static SceneObjectTypesSettings SceneObjectTypes => Section<SceneObjectTypesSettings>();
    public static SceneObjectsSettings SceneObjects => Section<SceneObjectsSettings>();
    public static QuestTypesSettings QuestTypes => Section<QuestTypesSettings>();
    public static QuestsSettings Quests => Section<QuestsSettings>();
    public static QuestTasksSettings QuestTasks => Section<QuestTasksSettings>();
    /// <summary>
    /// Not the same section as BattleSettings, which loads much later. Abilities, items and
    /// combatants load between the two, so while they load they can read this section but not
    /// BattleSettings.
    /// </summary>
    public static BattleSystemSettings BattleSystem => Section<BattleSystemSettings>();
    public static AttackAttributesSettings AttackAttributes => Section<AttackAttributesSettings>();
    public static DefenceAttributesSettings DefenceAttributes => Section<DefenceAttributesSettings>();
    public static StatusTypesSettings StatusTypes => Section<StatusTypesSettings>();
    public static StatusValuesSettings StatusValues => Section<StatusValuesSettings>();
    public static AbilityTypesSettings AbilityTypes => Section<AbilityTypesSettings>();
    public static AbilitiesSettings Abilities => Section<AbilitiesSettings>();
    public static StatusEffectTypesSettings StatusEffectTypes => Section<StatusEffectTypesSettings>();
    public static StatusEffectsSettings StatusEffects => Section<StatusEffectsSettings>();
    public static StatusBonusesSettings StatusBonuses => Section<StatusBonusesSettings>();
    public static StatusDevelopmentsSettings StatusDevelopments => Section<StatusDevelopmentsSettings>();
    public static AbilityDevelopmentsSettings AbilityDevelopments => Section<AbilityDevelopmentsSettings>();
    public static AbilityTreesSettings AbilityTrees => Section<AbilityTreesSettings>();
    public static DifficultiesSettings Difficulties => Section<DifficultiesSettings>();
    public static InventorySettings InventorySettings => Section<InventorySettings>();
    /// <summary>
    /// WeaponsSettings and ArmorsSettings read this section in TypeOf: they take the itemType of an
    /// entry and ask here for the name at that index. It therefore has to stay before both of them
    /// in Sections if they are to name types while loading.
    /// </summary>
    public static ItemTypesSettings ItemTypes => Section<ItemTypesSettings>();
    public static CurrenciesSettings Currencies => Section<CurrenciesSettings>();
    public static ItemsSettings Items => Section<ItemsSettings>();
    public static EquipmentPartsSettings EquipmentParts => Section<EquipmentPartsSettings>();
    /// <summary>
    /// The list is created with one entry, "Default Weapon". GetDescription checks the index with
    /// DefinitionList.Has and uses the base class's answer if there is no such weapon, whereas
    /// TypeOf reads data[index] directly and needs a valid index.
    /// </summary>
    public static WeaponsSettings Weapons => Section<WeaponsSettings>();
    /// <summary>
    /// Armour has a list of its own, so an ID means nothing without its kind: weapon 3 and armour 3
    /// are unrelated entries. Equipment checks keep them apart as well, through IsWeaponEquipable
    /// and IsArmorEquipable.
    /// </summary>
    public static ArmorsSettings Armors => Section<ArmorsSettings>();
    public static CraftingTypesSettings CraftingTypes => Section<CraftingTypesSettings>();
    public static CraftingRecipesSettings CraftingRecipes => Section<CraftingRecipesSettings>();
    public static FactionBenefitsSettings FactionBenefits => Section<FactionBenefitsSettings>();
    public static FactionsSettings Factions => Section<FactionsSettings>();
    public static FactionSympathySettings FactionSympathy => Section<FactionSympathySettings>();
    public static ClassesSettings Classes => Section<ClassesSettings>();
    public static BattleAIsSettings BattleAIs => Section<BattleAIsSettings>();
    public static ActionCombosSettings ActionCombos => Section<ActionCombosSettings>();
    public static AITypesSettings AITypes => Section<AITypesSettings>();
    public static AIBehavioursSettings AIBehaviours => Section<AIBehavioursSettings>();
    public static AIRulesetsSettings AIRulesets => Section<AIRulesetsSettings>();
    public static CombatantTypesSettings CombatantTypes => Section<CombatantTypesSettings>();
    public static CombatantsSettings Combatants => Section<CombatantsSettings>();
    public static CombatantGroupsSettings CombatantGroups => Section<CombatantGroupsSettings>();
    public static MoveAIsSettings MoveAIs => Section<MoveAIsSettings>();
    public static LootSettings Loot => Section<LootSettings>();
    public static ResearchTypesSettings ResearchTypes => Section<ResearchTypesSettings>();
    public static ResearchTreesSettings ResearchTrees => Section<ResearchTreesSettings>();
    public static BattleSettings BattleSettings => Section<BattleSettings>();
    public static BattleSpotsSettings BattleSpots => Section<BattleSpotsSettings>();
    public static BattleMenusSettings BattleMenus => Section<BattleMenusSettings>();
    public static BattleTextsSettings BattleTexts => Section<BattleTextsSettings>();
    public static BattleEndSettings BattleEnd => Section<BattleEndSettings>();
    public static BattleGridCellTypesSettings BattleGridCellTypes => Section<BattleGridCellTypesSettings>();
    public static BattleRangeTemplatesSettings BattleRangeTemplates => Section<BattleRangeTemplatesSettings>();
    public static GUILayersSettings GUILayers => Section<GUILayersSettings>();
    public static GUIBoxesSettings GUIBoxes => Section<GUIBoxesSettings>();
    /// <summary>
    /// GameStarter reads this only after Tarv.Initialize, and after the wait if callAfter is above
    /// zero, then shows its menu. With startGame, the new game begins in the current scene instead,
    /// and the scene for new games that is set here isn't loaded.
    /// </summary>
    public static MainMenuSettings MainMenu => Section<MainMenuSettings>();
    public static SaveGameMenuSettings SaveGameMenu => Section<SaveGameMenuSettings>();
    public static TextDisplaySettings TextDisplaySettings => Section<TextDisplaySettings>();
    public static MenuSettings MenuSettings => Section<MenuSettings>();
    public static CombatantSelectionsSettings CombatantSelections => Section<CombatantSelectionsSettings>();
    public static QuantitySelectionsSettings QuantitySelections => Section<QuantitySelectionsSettings>();
    public static MenuScreensSettings MenuScreens => Section<MenuScreensSettings>();
    public static HUDsSettings HUDs => Section<HUDsSettings>();
    public static ShopLayoutsSettings ShopLayouts => Section<ShopLayoutsSettings>();
    public static ShopsSettings Shops => Section<ShopsSettings>();
    public static ShortcutSettings ShortcutSettings => Section<ShortcutSettings>();
    /// <summary>
    /// Last in the loading order, so this section can read all the others while it loads, and none
    /// of them can count on it during their own loading. A section added after it would change
    /// that.
    /// </summary>
    public static PluginsSettings Plugins => Section<PluginsSettings>();

    /// <summary>
    /// Looks the section up anew on each call, so a property follows TarvCore.Data if another
    /// project is initialized, while a reference that a caller has kept does not. Before there is
    /// any data, the ?. skips Get and null goes to Started, which therefore has to handle null; the
    /// result is declared as not nullable, so callers use it without a check. SectionOf, behind the
    /// lookups by TarvDataType, works differently: it lets null through, and Count then returns 0
    /// and GetNames an empty array. Code that may run before a project is loaded can use those
    /// lookups.
    /// </summary>
    private static T Section<T>() where T : CoreSettings => Started(TarvCore.Data?.Get<T>());
}
