/*
 * Tells which section an index belongs to: the list sections pass their value to DataHelper after
 * each change, and PerEntry sizes arrays by it.
 */
namespace TarvFramework;

/// <summary>
/// The kinds of definitions that other definitions refer to by index. Stored data contains this
/// enum's numeric values, so they must not change.
/// </summary>
public enum TarvDataType
{
    /// <summary>
    /// Every number is written out, so inserting or reordering names can't shift stored values. A
    /// field of this type that was never set holds None, because that is 0.
    /// </summary>
    None = 0, Locked = 1, Plugin = 2, Language = 3, Color = 4, Difficulty = 5, InputKey = 6, ControlMap = 7,
    FormulaType = 8, Formula = 9, Requirement = 10, AnimationType = 11, Animation = 12, SoundType = 13,
    PortraitType = 14, DamageType = 15, VariableConditionTemplate = 16, ConsoleType = 17, CameraPosition = 18,
    MusicClip = 19, GlobalEvent = 20, AreaType = 21, Area = 22, Teleport = 23, ShopLayout = 24, Shop = 25,
    LogType = 26, Log = 27, LogText = 28, SceneObjectType = 29, SceneObject = 30, QuestType = 31, Quest = 32,
    QuestTask = 33, AttackAttributes = 34, DefenceAttributes = 35, StatusType = 36, StatusValue = 37,
    StatusEffectType = 38, StatusEffect = 39, StatusBonus = 40, StatusRequirementTemplate = 41, AbilityType = 42,
    Ability = 43, AbilityDevelopment = 44, AbilityTree = 45, StatusDevelopment = 46, Currency = 47, ItemType = 48,
    /// <summary>
    /// Names can reach displayed text: by default, a LanguageListSettings section whose DataType is
    /// Item returns "Item 5 not found" for a missing index 5.
    /// </summary>
    Item = 49, EquipmentPart = 50, Weapon = 51, Armor = 52, CraftingType = 53, CraftingRecipe = 54, Faction = 55,
    FactionBenefit = 56, Class = 57, CombatantType = 58, Combatant = 59, CombatantGroup = 60, MoveAI = 61, Loot = 62,
    ResearchType = 63, ResearchTree = 64, BattleMenu = 65, BattleAI = 66, AIType = 67, AIBehaviour = 68,
    AIRuleset = 69, BattleGridCellType = 70, BattleRangeTemplate = 71, ActionCombo = 72, GUILayer = 73, GUIBox = 74,
    /// <summary>
    /// The values run from 0 to 78 without gaps or duplicates, so 79 is free for a new kind.
    /// </summary>
    HUD = 75, MenuScreen = 76, CombatantSelection = 77, QuantitySelection = 78,
}
