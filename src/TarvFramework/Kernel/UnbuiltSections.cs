/*
 * Carries a project's sections through loading and storing without interpreting them. Two abstract
 * bases hold a section's data as one tree: SetData puts it in, GetData hands it back, and no other
 * member looks inside. The sealed classes below add no behaviour of their own; each one picks a
 * base and passes on the project and a fixed string, which FILENAME returns. Since no entries are
 * made from the tree, Count stays 0, and the members that would need entries throw
 * NotImplementedException. The two bases share no code here, so a change to one has to be repeated
 * in the other.
 */
using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// A section whose definitions are not written yet. It keeps its data as it was read, so that storing the project loses nothing.
/// </summary>
public abstract class UnbuiltSettings(string file, TarvProjectAsset project) : BaseSettings(project)
{
    /// <summary>
    /// Starts as an empty object, not null, so GetData has something to return even for a section
    /// that was never given data. The field is private, so a derived class reaches the tree only
    /// through GetData and SetData.
    /// </summary>
    private DataObject tree = new();

    /// <summary>
    /// Reads the constructor parameter at each call, so the string is kept as long as the section.
    /// The project isn't kept here, but only handed to the base constructor. For FormulasSettings
    /// this returns "formulas".
    /// </summary>
    public override string FILENAME => file;
    /// <summary>
    /// Says nothing about the tree: if the data holds ten entries, this is still 0. A loop from 0
    /// to Count - 1 makes no pass, and so doesn't reach the methods below that throw for an index.
    /// </summary>
    public override int Count => 0;

    /// <summary>
    /// Makes no copy of its own, so a caller shouldn't edit the result unless the section's data is
    /// meant to change too.
    /// </summary>
    public override DataObject GetData() => tree;
    /// <summary>
    /// Replaces the whole tree and merges nothing, so values that only the earlier data had are
    /// gone. Nothing is checked or converted, which is why entries in a form that this class
    /// doesn't know survive until the next GetData.
    /// </summary>
    public override void SetData(DataObject data) => tree = data;
    /// <summary>
    /// Throws rather than leaving the list as it is. A caller could take an unchanged list to mean
    /// that the section uses no variables, although the tree may name some.
    /// </summary>
    public override void GetGameVariables(List<string> variables) => throw new NotImplementedException();
    /// <summary>
    /// Does nothing instead of throwing, so the call succeeds on this section too. IDs inside the
    /// tree stay exactly as they were read.
    /// </summary>
    public override void SetRealIDs() { }
    /// <summary>
    /// No index is valid while Count is 0, so there is no name to return, not even for index 0.
    /// </summary>
    public override string GetName(int index) => throw new NotImplementedException();
    /// <summary>
    /// Throws even though Count is 0; it doesn't return an empty array. Code that lists names has
    /// to check Count first, or expect the exception.
    /// </summary>
    public override string[] GetNames(bool addIndex) => throw new NotImplementedException();
    /// <summary>
    /// A new entry would have to go into the tree, whose form this class doesn't know. The
    /// exception comes before anything is touched, so the tree is unchanged after a failed call.
    /// The same holds for Copy, Remove and Move.
    /// </summary>
    public override int Add() => throw new NotImplementedException();
    public override int Copy(int index) => throw new NotImplementedException();
    public override void Remove(int index) => throw new NotImplementedException();
    public override void Move(int index, bool down) => throw new NotImplementedException();
}

/// <summary>The same for a section whose entries will have texts in each language.</summary>
public abstract class UnbuiltLanguageSettings(string file, TarvProjectAsset project) : BaseLanguageSettings(project)
{
    /// <summary>
    /// Can't be shared with UnbuiltSettings by inheritance: this class already derives from
    /// BaseLanguageSettings, and C# allows only one base class.
    /// </summary>
    private DataObject tree = new();

    public override string FILENAME => file;
    /// <summary>
    /// Stays 0 whatever SetData received, so it can't be used to find out whether the section holds
    /// data.
    /// </summary>
    public override int Count => 0;

    public override DataObject GetData() => tree;
    /// <summary>
    /// Texts for different languages are taken over as part of the tree; none is picked or dropped
    /// by language.
    /// </summary>
    public override void SetData(DataObject data) => tree = data;
    public override void GetGameVariables(List<string> variables) => throw new NotImplementedException();
    public override void SetRealIDs() { }
    public override string GetName(int index) => throw new NotImplementedException();
    /// <summary>
    /// This method and GetIcon are overridden here, but not in UnbuiltSettings. The choice of base
    /// therefore decides whether a section answers them with this exception.
    /// </summary>
    public override string GetDescription(int index) => throw new NotImplementedException();
    /// <summary>
    /// The return type allows null, but null would suggest an entry that exists and has no icon.
    /// The exception keeps the two cases apart.
    /// </summary>
    public override Texture? GetIcon(int index) => throw new NotImplementedException();
    public override string[] GetNames(bool addIndex) => throw new NotImplementedException();
    public override int Add() => throw new NotImplementedException();
    public override int Copy(int index) => throw new NotImplementedException();
    public override void Remove(int index) => throw new NotImplementedException();
    public override void Move(int index, bool down) => throw new NotImplementedException();
}

/// <summary>
/// The string is written out and not derived from the class name, so renaming a class doesn't
/// change FILENAME. The suffix is no guide either: it is kept here in "editorSettings", but
/// GameControlsSettings has "gameControls".
/// </summary>
public sealed class EditorSettings(TarvProjectAsset project) : UnbuiltSettings("editorSettings", project);
public sealed class BackupSettings(TarvProjectAsset project) : UnbuiltSettings("backupSettings", project);
public sealed class GameControlsSettings(TarvProjectAsset project) : UnbuiltSettings("gameControls", project);
public sealed class InputKeysSettings(TarvProjectAsset project) : UnbuiltSettings("inputKeys", project);
public sealed class ControlMapsSettings(TarvProjectAsset project) : UnbuiltSettings("controlMaps", project);
public sealed class FormulaTypesSettings(TarvProjectAsset project) : UnbuiltSettings("formulaTypes", project);
public sealed class FormulasSettings(TarvProjectAsset project) : UnbuiltSettings("formulas", project);
public sealed class RequirementsSettings(TarvProjectAsset project) : UnbuiltSettings("requirements", project);
public sealed class DamageTypesSettings(TarvProjectAsset project) : UnbuiltSettings("damageTypes", project);
public sealed class AnimationTypesSettings(TarvProjectAsset project) : UnbuiltSettings("animationTypes", project);
public sealed class AnimationsSettings(TarvProjectAsset project) : UnbuiltSettings("animations", project);
public sealed class SoundTypesSettings(TarvProjectAsset project) : UnbuiltSettings("soundTypes", project);
public sealed class PortraitTypesSettings(TarvProjectAsset project) : UnbuiltSettings("portraitTypes", project);
public sealed class VariableConditionTemplatesSettings(TarvProjectAsset project) : UnbuiltSettings("variableConditionTemplates", project);
public sealed class StatusRequirementTemplatesSettings(TarvProjectAsset project) : UnbuiltSettings("statusRequirementTemplates", project);
/// <summary>
/// QuestSettings and QuestsSettings further down differ by one letter, but are two sections,
/// "questSettings" and "quests". The strings in this list are all different. A new section needs
/// its own too, or FILENAME can't tell the two apart.
/// </summary>
public sealed class QuestSettings(TarvProjectAsset project) : UnbuiltSettings("questSettings", project);
public sealed class ConsoleSettings(TarvProjectAsset project) : UnbuiltSettings("consoleSettings", project);
public sealed class ConsoleTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("consoleTypes", project);
/// <summary>
/// The class name has the singular, but the string the plural.
/// </summary>
public sealed class SceneConnectionSettings(TarvProjectAsset project) : UnbuiltSettings("sceneConnections", project);
public sealed class AreaTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("areaTypes", project);
public sealed class AreasSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("areas", project);
public sealed class TeleportsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("teleports", project);
public sealed class CameraPositionsSettings(TarvProjectAsset project) : UnbuiltSettings("cameraPositions", project);
public sealed class MusicClipsSettings(TarvProjectAsset project) : UnbuiltSettings("musicClips", project);
public sealed class GlobalEventsSettings(TarvProjectAsset project) : UnbuiltSettings("globalEvents", project);
public sealed class LogTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("logTypes", project);
public sealed class LogsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("logs", project);
/// <summary>
/// Takes the plain base, although LogTypesSettings and LogsSettings take the language base. "Texts"
/// in a name doesn't tell which base a section has; BattleTextsSettings is on the plain one too.
/// </summary>
public sealed class LogTextsSettings(TarvProjectAsset project) : UnbuiltSettings("logTexts", project);
public sealed class SceneObjectTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("sceneObjectTypes", project);
public sealed class SceneObjectsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("sceneObjects", project);
public sealed class QuestTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("questTypes", project);
public sealed class QuestsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("quests", project);
public sealed class QuestTasksSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("questTasks", project);
public sealed class BattleSystemSettings(TarvProjectAsset project) : UnbuiltSettings("battleSystem", project);
public sealed class AttackAttributesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("attackAttributes", project);
public sealed class DefenceAttributesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("defenceAttributes", project);
public sealed class StatusTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("statusTypes", project);
public sealed class StatusValuesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("statusValues", project);
public sealed class AbilityTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("abilityTypes", project);
public sealed class AbilitiesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("abilities", project);
public sealed class StatusEffectTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("statusEffectTypes", project);
public sealed class StatusEffectsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("statusEffects", project);
public sealed class StatusBonusesSettings(TarvProjectAsset project) : UnbuiltSettings("statusBonuses", project);
public sealed class StatusDevelopmentsSettings(TarvProjectAsset project) : UnbuiltSettings("statusDevelopments", project);
public sealed class AbilityDevelopmentsSettings(TarvProjectAsset project) : UnbuiltSettings("abilityDevelopments", project);
public sealed class AbilityTreesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("abilityTrees", project);
public sealed class DifficultiesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("difficulties", project);
public sealed class InventorySettings(TarvProjectAsset project) : UnbuiltSettings("inventorySettings", project);
public sealed class ItemTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("itemTypes", project);
public sealed class CurrenciesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("currencies", project);
public sealed class ItemsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("items", project);
public sealed class EquipmentPartsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("equipmentParts", project);
public sealed class WeaponsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("weapons", project);
public sealed class ArmorsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("armors", project);
public sealed class CraftingTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("craftingTypes", project);
public sealed class CraftingRecipesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("craftingRecipes", project);
public sealed class FactionBenefitsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("factionBenefits", project);
public sealed class FactionsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("factions", project);
public sealed class FactionSympathySettings(TarvProjectAsset project) : UnbuiltSettings("factionSympathy", project);
public sealed class ClassesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("classes", project);
public sealed class BattleAIsSettings(TarvProjectAsset project) : UnbuiltSettings("battleAIs", project);
public sealed class ActionCombosSettings(TarvProjectAsset project) : UnbuiltSettings("actionCombos", project);
/// <summary>
/// An abbreviation at the start is put in lower case as a whole, as in "aiTypes", "guiLayers" and
/// "huds". Further inside it keeps its capitals, as in "battleAIs" and "moveAIs".
/// </summary>
public sealed class AITypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("aiTypes", project);
public sealed class AIBehavioursSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("aiBehaviours", project);
public sealed class AIRulesetsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("aiRulesets", project);
public sealed class CombatantTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("combatantTypes", project);
public sealed class CombatantsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("combatants", project);
public sealed class CombatantGroupsSettings(TarvProjectAsset project) : UnbuiltSettings("combatantGroups", project);
public sealed class MoveAIsSettings(TarvProjectAsset project) : UnbuiltSettings("moveAIs", project);
public sealed class LootSettings(TarvProjectAsset project) : UnbuiltSettings("loot", project);
public sealed class ResearchTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("researchTypes", project);
public sealed class ResearchTreesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("researchTrees", project);
/// <summary>
/// Easily confused with two other sections: this one is "battleSettings", BattleSystemSettings is
/// "battleSystem", and BattleEndSettings is "battleEnd".
/// </summary>
public sealed class BattleSettings(TarvProjectAsset project) : UnbuiltSettings("battleSettings", project);
public sealed class BattleSpotsSettings(TarvProjectAsset project) : UnbuiltSettings("battleSpots", project);
public sealed class BattleMenusSettings(TarvProjectAsset project) : UnbuiltSettings("battleMenus", project);
public sealed class BattleTextsSettings(TarvProjectAsset project) : UnbuiltSettings("battleTexts", project);
public sealed class BattleEndSettings(TarvProjectAsset project) : UnbuiltSettings("battleEnd", project);
public sealed class BattleGridCellTypesSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("battleGridCellTypes", project);
public sealed class BattleRangeTemplatesSettings(TarvProjectAsset project) : UnbuiltSettings("battleRangeTemplates", project);
public sealed class GUILayersSettings(TarvProjectAsset project) : UnbuiltSettings("guiLayers", project);
public sealed class GUIBoxesSettings(TarvProjectAsset project) : UnbuiltSettings("guiBoxes", project);
public sealed class TextDisplaySettings(TarvProjectAsset project) : UnbuiltSettings("textDisplaySettings", project);
public sealed class MenuSettings(TarvProjectAsset project) : UnbuiltSettings("menuSettings", project);
public sealed class CombatantSelectionsSettings(TarvProjectAsset project) : UnbuiltSettings("combatantSelections", project);
public sealed class QuantitySelectionsSettings(TarvProjectAsset project) : UnbuiltSettings("quantitySelections", project);
public sealed class MenuScreensSettings(TarvProjectAsset project) : UnbuiltSettings("menuScreens", project);
public sealed class HUDsSettings(TarvProjectAsset project) : UnbuiltSettings("huds", project);
public sealed class ShopLayoutsSettings(TarvProjectAsset project) : UnbuiltSettings("shopLayouts", project);
/// <summary>
/// The only section on the language base from GUILayersSettings to the end of the list. Copying a
/// neighbouring line for another section with texts in each language would give it the wrong base.
/// </summary>
public sealed class ShopsSettings(TarvProjectAsset project) : UnbuiltLanguageSettings("shops", project);
public sealed class ShortcutSettings(TarvProjectAsset project) : UnbuiltSettings("shortcutSettings", project);
