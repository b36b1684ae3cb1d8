/*
 * Builds a small game with a hero for tests that need combatants. A test sets the properties it
 * cares about, calls Start, and disposes the world it gets back; Make and Hurt only work after
 * that. Start runs the callbacks while it fills the project's sections, so they see the loaded
 * defaults and can change or replace them. The constants tie the parts together, because they are
 * positions in the list of status values.
 */
using System;
using Halden;

namespace TarvFramework.Tests;

/// <summary>
/// A game whose combatants have health, a shield and strength. Tests change the project's settings
/// through the properties, and then start the game.
/// </summary>
internal sealed class Fighters
{
    /// <summary>
    /// The numbers must match the order in MakeValues and in the hero's startValue. Moving one
    /// entry without the others would give a value the wrong meaning.
    /// </summary>
    public const int MaxHealth = 0, Health = 1, MaxShield = 2, Shield = 3, Strength = 4, Experience = 5;

    public Action<AttackAttributesSettings>? AttackAttributes { get; init; }
    public Action<DefenceAttributesSettings>? DefenceAttributes { get; init; }
    public Action<StatusValueSetting[]>? Values { get; init; }
    /// <summary>
    /// Properties with a Func replace the whole list of their section and keep the default list if
    /// null. Those with an Action change what is already there.
    /// </summary>
    public Func<Ability[]>? Abilities { get; init; }
    public Func<StatusEffectSetting[]>? Effects { get; init; }
    public Action<InventorySettings>? Inventory { get; init; }
    public Func<Item[]>? Items { get; init; }
    public Func<EquipmentPart[]>? Parts { get; init; }
    public Func<Weapon[]>? Weapons { get; init; }
    public Func<Armor[]>? Armors { get; init; }
    public Action<Class>? Class { get; init; }
    public Action<CombatantSetting>? Combatant { get; init; }

    /// <summary>Makes further kinds of combatants besides the hero; null for none.</summary>
    public Func<CombatantSetting[]>? Others { get; init; }
    public Action<ShortcutSettings>? Shortcuts { get; init; }

    /// <summary>
    /// Adds more sections to the project; null for none. They must load after the sections that the other properties fill.
    /// </summary>
    public Action<ProjectBuilder>? More { get; init; }

    /// <summary>Files for a game with scenes; null for one without.</summary>
    public ContentFiles? Files { get; init; }

    public World Start()
    {
        var world = Files?.Open() ?? World.Create();
        var project = new ProjectBuilder()
            .With<AttackAttributesSettings>(section => AttackAttributes?.Invoke(section))
            .With<DefenceAttributesSettings>(section => DefenceAttributes?.Invoke(section))
            .With<StatusValuesSettings>(section =>
            {
                section.data = MakeValues();
                // The test's changes come after the values were made, so they can alter single
                // entries by the constants.
                Values?.Invoke(section.data);
            })
            .With<AbilitiesSettings>(section => section.data = Abilities?.Invoke() ?? section.data)
            .With<StatusEffectsSettings>(section => section.data = Effects?.Invoke() ?? section.data)
            .With<InventorySettings>(section => Inventory?.Invoke(section))
            .With<ItemsSettings>(section => section.data = Items?.Invoke() ?? section.data)
            .With<EquipmentPartsSettings>(section => section.data = Parts?.Invoke() ?? section.data)
            .With<WeaponsSettings>(section => section.data = Weapons?.Invoke() ?? section.data)
            .With<ArmorsSettings>(section => section.data = Armors?.Invoke() ?? section.data)
            .With<ClassesSettings>(section => Class?.Invoke(section.data[0]))
            .With<CombatantsSettings>(section =>
            {
                // In the order of the constants, this means 100 max health, 50 max shield and 50
                // strength, with 0 for the other three. The hero stays first, so his ID is 0 and
                // further combatants count from 1.
                section.data = [new("Hero") { noStatusDevelopment = true, startValue = [100, 0, 50, 0, 50, 0] }, .. Others?.Invoke() ?? []];
                Combatant?.Invoke(section.data[0]);
            })
            .With<ShortcutSettings>(section => Shortcuts?.Invoke(section));
        More?.Invoke(project);
        project.Start(world, starter => starter.startGame = true);
        return world;
    }

    /// <summary>
    /// Health and Shield name their maximum by its position. Only Health sets deathOn, so an empty
    /// shield does not kill.
    /// </summary>
    private static StatusValueSetting[] MakeValues() =>
    [
        new("Max health"), new("Health") { type = StatusValueType.Consumable, maxStatusID = MaxHealth, deathOn = StatusValueDeathType.OnMinimum },
        new("Max shield"), new("Shield") { type = StatusValueType.Consumable, maxStatusID = MaxShield },
        new("Strength"), new("Experience") { type = StatusValueType.Experience, expNoneMaxType = NoneExperienceMaxType.MaxValue },
    ];

    /// <summary>
    /// Creates the hero, with or without a group, and initializes him, so callers must not expect a
    /// bare combatant.
    /// </summary>
    public static Combatant Make(Group? group = null)
    {
        var combatant = Tarv.Combatants.Create(0, group)!;
        combatant.Init();
        return combatant;
    }

    /// <summary>
    /// Takes the damage as a positive number and adds its opposite to Health directly: 30 becomes
    /// -30. Strength and Shield are not consulted here.
    /// </summary>
    public static void Hurt(Combatant combatant, int damage) =>
        combatant.Status[Health].AddValue(-damage, checkDeath: true, checkLevelUp: true, showNotification: true, showConsole: true);
}
