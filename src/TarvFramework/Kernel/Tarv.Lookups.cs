using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Tells the name of an entry by its index.</summary>
public delegate string GetName(int index);

public sealed partial class Tarv
{
    /// <summary>The list section that a kind of data names; none for <c>None</c>, <c>Locked</c> and numbers that there aren't.</summary>
    private static BaseSettings? SectionOf(TarvDataType type) => type switch
    {
        TarvDataType.Plugin => Plugins,
        TarvDataType.Language => Languages,
        TarvDataType.Color => Colors,
        TarvDataType.Difficulty => Difficulties,
        TarvDataType.InputKey => InputKeys,
        TarvDataType.ControlMap => ControlMaps,
        TarvDataType.FormulaType => FormulaTypes,
        TarvDataType.Formula => Formulas,
        TarvDataType.Requirement => Requirements,
        TarvDataType.AnimationType => AnimationTypes,
        TarvDataType.Animation => Animations,
        TarvDataType.SoundType => SoundTypes,
        TarvDataType.PortraitType => PortraitTypes,
        TarvDataType.DamageType => DamageTypes,
        TarvDataType.VariableConditionTemplate => VariableConditionTemplates,
        TarvDataType.ConsoleType => ConsoleTypes,
        TarvDataType.CameraPosition => CameraPositions,
        TarvDataType.MusicClip => MusicClips,
        TarvDataType.GlobalEvent => GlobalEvents,
        TarvDataType.AreaType => AreaTypes,
        TarvDataType.Area => Areas,
        TarvDataType.Teleport => Teleports,
        TarvDataType.ShopLayout => ShopLayouts,
        TarvDataType.Shop => Shops,
        TarvDataType.LogType => LogTypes,
        TarvDataType.Log => Logs,
        TarvDataType.LogText => LogTexts,
        TarvDataType.SceneObjectType => SceneObjectTypes,
        TarvDataType.SceneObject => SceneObjects,
        TarvDataType.QuestType => QuestTypes,
        TarvDataType.Quest => Quests,
        TarvDataType.QuestTask => QuestTasks,
        TarvDataType.AttackAttributes => AttackAttributes,
        TarvDataType.DefenceAttributes => DefenceAttributes,
        TarvDataType.StatusType => StatusTypes,
        TarvDataType.StatusValue => StatusValues,
        TarvDataType.StatusEffectType => StatusEffectTypes,
        TarvDataType.StatusEffect => StatusEffects,
        TarvDataType.StatusBonus => StatusBonuses,
        TarvDataType.StatusRequirementTemplate => StatusRequirementTemplates,
        TarvDataType.AbilityType => AbilityTypes,
        TarvDataType.Ability => Abilities,
        TarvDataType.AbilityDevelopment => AbilityDevelopments,
        TarvDataType.AbilityTree => AbilityTrees,
        TarvDataType.StatusDevelopment => StatusDevelopments,
        TarvDataType.Currency => Currencies,
        TarvDataType.ItemType => ItemTypes,
        TarvDataType.Item => Items,
        TarvDataType.EquipmentPart => EquipmentParts,
        TarvDataType.Weapon => Weapons,
        TarvDataType.Armor => Armors,
        TarvDataType.CraftingType => CraftingTypes,
        TarvDataType.CraftingRecipe => CraftingRecipes,
        TarvDataType.Faction => Factions,
        TarvDataType.FactionBenefit => FactionBenefits,
        TarvDataType.Class => Classes,
        TarvDataType.CombatantType => CombatantTypes,
        TarvDataType.Combatant => Combatants,
        TarvDataType.CombatantGroup => CombatantGroups,
        TarvDataType.MoveAI => MoveAIs,
        TarvDataType.Loot => Loot,
        TarvDataType.ResearchType => ResearchTypes,
        TarvDataType.ResearchTree => ResearchTrees,
        TarvDataType.BattleMenu => BattleMenus,
        TarvDataType.BattleAI => BattleAIs,
        TarvDataType.AIType => AITypes,
        TarvDataType.AIBehaviour => AIBehaviours,
        TarvDataType.AIRuleset => AIRulesets,
        TarvDataType.BattleGridCellType => BattleGridCellTypes,
        TarvDataType.BattleRangeTemplate => BattleRangeTemplates,
        TarvDataType.ActionCombo => ActionCombos,
        TarvDataType.GUILayer => GUILayers,
        TarvDataType.GUIBox => GUIBoxes,
        TarvDataType.HUD => HUDs,
        TarvDataType.MenuScreen => MenuScreens,
        TarvDataType.CombatantSelection => CombatantSelections,
        TarvDataType.QuantitySelection => QuantitySelections,
        _ => null,
    };

    public static GetName? GetNameFunction(TarvDataType type) => SectionOf(type) is { } section ? section.GetName : null;

    public static string[] GetNames(TarvDataType type, bool addIndex) => SectionOf(type)?.GetNames(addIndex) ?? [];

    /// <summary>Names of the parts of one entry: an attribute's sub-attributes, or a research tree's items.</summary>
    public static string[] GetNames(TarvDataType type, int index, bool addIndex) =>
        type is TarvDataType.AttackAttributes or TarvDataType.DefenceAttributes or TarvDataType.ResearchTree
            ? throw new NotImplementedException() : [];

    /// <summary>Names behind the path of their types, for the kinds of data that an editor groups that way.</summary>
    public static string[] GetTypedNames(TarvDataType type, bool addIndex) => type switch
    {
        TarvDataType.Formula or TarvDataType.Area or TarvDataType.Log or TarvDataType.LogText or TarvDataType.SceneObject
            or TarvDataType.Quest or TarvDataType.QuestTask or TarvDataType.Ability or TarvDataType.Currency or TarvDataType.Item
            or TarvDataType.Weapon or TarvDataType.Armor or TarvDataType.CraftingRecipe or TarvDataType.GUIBox => throw new NotImplementedException(),
        _ => GetNames(type, addIndex),
    };

    public static BaseData? Get(TarvDataType type, int index) => SectionOf(type) switch
    {
        null => null,
        IDefinitionList list => list.GetEntry(index),
        _ => throw new NotImplementedException(),
    };

    public static int Count(TarvDataType type) => SectionOf(type)?.Count ?? 0;
}

/// <summary>One entry of a list that mixes kinds of data.</summary>
public class SortIDDataType(ChoiceContent? content, int id, TarvDataType type)
{
    public ChoiceContent? content = content;
    public int id = id;
    public TarvDataType type = type;
}

public class IDDataTypeSorter(bool invert) : IComparer<SortIDDataType>
{
    public int Compare(SortIDDataType? x, SortIDDataType? y) => invert ? y!.id.CompareTo(x!.id) : x!.id.CompareTo(y!.id);
}

/// <summary>By the names, in the order of the player's language.</summary>
public class NameDataTypeSorter(bool invert) : IComparer<SortIDDataType>
{
    public int Compare(SortIDDataType? x, SortIDDataType? y)
    {
        var order = string.Compare(NameOf(x!), NameOf(y!), StringComparison.CurrentCulture);
        return invert ? -order : order;
    }

    private static string NameOf(SortIDDataType entry) => Tarv.GetNameFunction(entry.type)!(entry.id);
}
