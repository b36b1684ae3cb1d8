/*
 * Builds a complete battle for the tests of the battle menu and drives it with simulated key
 * presses. The constructor creates a world with a camera, fills a project with settings, starts
 * it, puts four fighters with bodies into the world and starts the battle. A test then calls Open
 * to let the hero choose, Press to send keys, and compares the returned text or List with what the
 * player should see. Press and Pass work on the static World.Current, and the settings live in the
 * static Tarv, so a fight must be disposed before the next one begins.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Halden;
using TarvFramework.UI;

namespace TarvFramework.Tests;

/// <summary>
/// A fight of a hero and a friend against two enemies. The hero's battle menu offers an attack, abilities by type, items and a defence.
/// </summary>
internal sealed class MenuFight : IDisposable
{
    /// <summary>
    /// These numbers are positions in the array that Abilities returns, so the two must be changed
    /// together.
    /// </summary>
    public const int Cut = 0, Thrust = 1, Sweep = 2, Heal = 3, Bomb = 4, Hidden = 5;
    /// <summary>
    /// The three keys are appended to the default input keys. With five default entries, 0 to 4,
    /// the new ones get 5, 6 and 7, so these numbers depend on the length of the default list.
    /// </summary>
    public const int Next = 5, Previous = 6, Nearest = 7;

    /// <summary>
    /// The menu action can change the finished hero menu. The fill action can change the whole
    /// project, because it runs after the settings below and before the project starts.
    /// </summary>
    public MenuFight(Action<BattleMenu>? menu = null, Action<ProjectBuilder>? fill = null, BattleSystemType type = BattleSystemType.RealTime)
    {
        World = World.Create(new WorldSettings { Width = 1920, Height = 1080 });
        var camera = World.Add("Camera").Add<Camera>();
        camera.WorldObject.Tag = "MainCamera";
        camera.Transform.SetPlace(new(0, 2, -10), Quaternion.Identity);
        var project = new ProjectBuilder()
            .With<InputKeysSettings>(section => section.data = [.. section.data, Key("Next", Halden.Key.N), Key("Previous", Halden.Key.B), Key("Nearest", Halden.Key.M)])
            .With<StatusValuesSettings>(section => section.data = ArenaFight.StatusValues())
            .With<AbilityTypesSettings>(section => section.data = [new("Sword"), new("Spirit")])
            .With<AbilitiesSettings>(section => section.data = Abilities())
            .With<ItemsSettings>(section => section.data = [new("Rice") { targetSettings = new() { targetType = TargetType.Ally } }])
            .With<EquipmentPartsSettings>(section => section.data = [new("Hand")])
            .With<WeaponsSettings>(section => section.data = [new("Katana") { equipPart = [true] }])
            .With<ClassesSettings>(section => section.data[0].equipment = new() { equipPart = [true], weapon = [true] })
            .With<AIBehavioursSettings>(section => section.data = [new("Bold")])
            .With<CombatantsSettings>(section => section.data = [.. new[] { "Hero", "Friend", "Ronin", "Monk" }.Select(Fighter)])
            .With<BattleTextsSettings>(section => section.showInfo = false)
            .With<GameControlsSettings>(section => section.playerControl.type = PlayerControlType.None)
            .With<BattleMenusSettings>(section => section.data = [Menu(menu)])
            .With<BattleSettings>(section => (section.targetNextKey, section.targetPreviousKey, section.targetNearestKey) = (Next, Previous, Nearest));
        fill?.Invoke(project);
        project.Start(World);
        Tarv.Game.Running = true;
        // The hero and the friend must both fit into the player's battle group.
        Tarv.Battle.PlayerMaxBattleGroupSize = 2;
        // The first argument is the position of the name in the combatants' settings: 0 is the
        // hero, 1 the friend, 2 the Ronin and 3 the Monk.
        Hero = Enter(0, Tarv.Game.ActiveGroup, new(0, 0, 0));
        Friend = Enter(1, Tarv.Game.ActiveGroup, new(-3, 0, 0));
        var enemies = new Group(1);
        (Ronin, Monk) = (Enter(2, enemies, new(1, 0, 6)), Enter(3, enemies, new(-2, 0, 4)));
        // Cut and Hidden are left out. The hero thus learns two abilities of type 0, Thrust and
        // Sweep, and two of type 1, Heal and Bomb.
        foreach (var ability in new[] { Thrust, Sweep, Heal, Bomb })
            Hero.Abilities.Learn(ability, 1);
        Hero.Inventory.Add(new ItemShortcut(0, 2));
        Tarv.Control.SetInBattle(1);
        Tarv.Battle.SetType(type);
        Tarv.Battle.Join([Hero, Friend, Ronin, Monk]);
        Tarv.Battle.StartBattle(canEscape: true);
    }

    public World World { get; }
    public Combatant Hero { get; }
    public Combatant Friend { get; }
    public Combatant Ronin { get; }
    public Combatant Monk { get; }

    /// <summary>
    /// In an expression within this class, the plain name Key means this method, so the values of
    /// the key type are written with their namespace.
    /// </summary>
    private static InputKey Key(string name, Key key) => new(name, key, Halden.Key.None, InputHandling.Down);

    private static BattleMenu Menu(Action<BattleMenu>? change)
    {
        var menu = new BattleMenu("Menu")
        {
            item =
            [
                new() { settings = new AttackBattleMenuItem { button = PerLanguage.Info("Attack") } },
                new() { type = BMItemType.Ability, settings = new AbilityBattleMenuItem { typeDisplay = BMTypeDisplay.Type } },
                new() { type = BMItemType.Item, settings = new ItemBattleMenuItem { button = PerLanguage.Info("Items") } },
                new() { type = BMItemType.Defend, settings = new DefendBattleMenuItem { button = PerLanguage.Info("Defend") } },
            ],
        };
        // The change comes last, so it can edit, replace or remove the four entries.
        change?.Invoke(menu);
        return menu;
    }

    private static Ability[] Abilities()
    {
        return [Make("Cut", 0, TargetType.Enemy), Make("Thrust", 0, TargetType.Enemy), Make("Sweep", 0, TargetType.Enemy, TargetRange.Group),
            Make("Heal", 1, TargetType.Ally), Make("Bomb", 1, TargetType.Enemy, TargetRange.None), new("Hidden") { hidden = true }];

        // The abilities made here, even Heal, take 10 points of health from their target. They
        // differ only in type and in whom they can target.
        static Ability Make(string name, int type, TargetType targetType, TargetRange range = TargetRange.Single)
        {
            var ability = new Ability(name) { abilityType = type };
            ability.level[0].active = new()
            {
                targetSettings = new() { targetType = targetType, targetRange = range },
                targetChange = new() { consume = [new() { statusID = ArenaFight.Health, simpleOperator = SimpleOperator.Sub, value = 10 }] },
            };
            // Without a target range, there is no list of targets to choose from. The player
            // points at a place on the screen instead, and can control neither the hero nor the
            // camera meanwhile.
            if (range == TargetRange.None)
                ability.level[0].active!.targetSettings.targetRaycast = new()
                {
                    active = true, rayOrigin = TargetRayOrigin.Screen, blockPlayerControl = true, blockCameraControl = true, mouseTouch = new(active: true),
                };
            return ability;
        }
    }

    /// <summary>
    /// Only the two enemies are controlled by an AI, and it starts blocked, so that they don't
    /// disturb the menu by acting on their own.
    /// </summary>
    private static CombatantSetting Fighter(string name) => new(name)
    {
        noStatusDevelopment = true, startValue = [100, 100, 0], aiControlled = name is "Ronin" or "Monk", aiStartBlocked = true,
        aiBehaviourSlot = [new() { unequip = true }],
    };

    private Combatant Enter(int id, Group group, Vector3 position)
    {
        var combatant = ArenaFight.Make(id, group);
        var body = World.Add(combatant.GetName());
        body.Transform.Position = position;
        // The box reaches from the ground to a height of two metres, so the fighter's position is
        // at its feet. It gives rays from the screen something to hit.
        var box = body.Add<BoxCollider>();
        (box.Center, box.Size) = (new(0, 1, 0), new(1, 2, 1));
        combatant.SpawnedObject = body;
        return combatant;
    }

    public ActiveBattleMenu Menus => Hero.BattleMenu!;

    /// <summary>
    /// The name must match a private field of the menu. If the field is renamed, GetField returns
    /// null, and the first call of EntriesOf fails with a NullReferenceException.
    /// </summary>
    private static readonly FieldInfo Items = typeof(ActiveBattleMenu).GetField("items", BindingFlags.Instance | BindingFlags.NonPublic)!;

    public static List<BMItem> EntriesOf(Combatant combatant) => (List<BMItem>)Items.GetValue(combatant.BattleMenu)!;

    /// <summary>
    /// The buttons of the hero's open list, or "-" if no list is open. The selected button is in
    /// brackets, and inactive ones are marked with "!".
    /// </summary>
    public string List => ListOf(Hero);

    /// <summary>
    /// If the second of three buttons is selected and the third is inactive, the result is like
    /// "Attack [Items] Defend!". An inactive button that is selected reads "[Defend]!".
    /// </summary>
    public static string ListOf(Combatant combatant) => combatant.BattleMenu!.Box?.Content is not { } content ? "-"
        : string.Join(" ", EntriesOf(combatant).Select((entry, i) =>
            (i == content.Selection ? $"[{entry.Content.Content.Text}]" : entry.Content.Content.Text) + (entry.Content.Active ? "" : "!")));

    public void Open()
    {
        // The call only requests the choice. The short step afterwards gives the menu time to
        // appear.
        Hero.Actions.Choose(newTurn: true, autoCallMenu: true);
        Step();
    }

    public string Press(params Key[] keys) => Press(Hero, keys);

    /// <summary>
    /// Presses the keys one after the other. Returns the buttons that the combatant's menu shows
    /// then, in the same form as <see cref="List"/>.
    /// </summary>
    public static string Press(Combatant combatant, params Key[] keys)
    {
        // Each key is held for 0.02 seconds and followed by a pause of 0.3, so that the menu can
        // react before the next key. With the final 0.1 seconds, two keys take 0.74 seconds.
        // Without keys, only that last bit of time passes.
        foreach (var key in keys)
        {
            World.Current.Press(key);
            Pass(0.02f);
            World.Current.Release(key);
            Pass(0.3f);
        }
        Pass(0.1f);
        return ListOf(combatant);
    }

    public void Step(float seconds = 0.02f) => Pass(seconds);

    private static void Pass(float seconds) => World.Current.Pass(seconds);

    public void Dispose() => World.Dispose();
}
