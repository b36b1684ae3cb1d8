/*
 * Builds a small running game for the battle tests: the constructor fills a world with a camera, a
 * body template, project settings, one spawned hero and an inactive arena. The settings must be
 * complete before the project starts, and the hero can only be made afterwards. Tests then either
 * call Begin for a ready-made battle or set up the arena themselves. Status values and fighters
 * are addressed by their position in the settings lists, which the constants mirror. Disposing the
 * fight disposes the world.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework.Tests;

/// <summary>A small project with an arena, in which a hero, friends and enemies can fight in real time or in turns.</summary>
internal sealed class ArenaFight : IDisposable
{
    /// <summary>
    /// Positions in the list from StatusValues, and also in each fighter's startValue. Reordering
    /// one without the others would, for example, make Kill set the wrong value.
    /// </summary>
    public const int MaxHealth = 0, Health = 1, Experience = 2;
    /// <summary>
    /// Positions in the data of CombatantsSettings: 0 is "Hero" and 1 is "Ronin".
    /// </summary>
    public const int Hero = 0, Enemy = 1;

    /// <param name="fill">Changes the project's sections before the game starts; null to keep the usual ones.</param>
    /// <param name="world">A world with scenes, which is disposed with the fight; null to make an empty one.</param>
    public ArenaFight(
        Action<ProjectBuilder>? fill = null, BattleSystemType type = BattleSystemType.RealTime, Action<CombatantSetting>? fighters = null, World? world = null)
    {
        World = world ?? World.Create();
        World.Add("Camera").Add<Camera>().WorldObject.Tag = "MainCamera";
        var body = World.Add("Body");
        // Both fighters use this object as their prefab, so it has to outlive the scene changes
        // that some tests make. It stands 1000 units away, far outside the areas and positions the
        // tests use.
        body.KeepAcrossLoads();
        body.Transform.Position = new(1000, 0, 0);
        body.Add<BoxCollider>().Size = Vector3.One;
        body.Add<DamageZone>();
        var project = new ProjectBuilder()
            .With<GameSettings>(settings => settings.onlyInBattleArea = false)
            .With<StatusValuesSettings>(section => section.data = StatusValues())
            .With<AbilitiesSettings>(section => section.data = [Cut()])
            .With<CombatantsSettings>(section => section.data = [Fighter("Hero", body, fighters), Fighter("Ronin", body, fighters)])
            .With<BattleTextsSettings>(section => section.showInfo = false)
            .With<BattleSystemSettings>(section => section.realTime.allowMoveAI = true)
            .With<GameControlsSettings>(section => section.playerControl.type = PlayerControlType.None);
        // Runs after the usual sections are set, so a test can override a single value, and before
        // Start, which takes the finished project.
        fill?.Invoke(project);
        project.Start(World);
        Tarv.Game.Running = true;
        Tarv.Battle.PlayerMaxBattleGroupSize = 3;
        Player = Make(Hero, Tarv.Game.ActiveGroup);
        Player.Spawn(Vector3.Zero, setRotation: true);
        var place = World.Add("Arena");
        // The arena stays inactive until Begin or a test activates it, so its type and combatants
        // can still be set.
        place.Active = false;
        Arena = place.Add<BattleComponent>();
        Arena.battleType = type;
        Arena.useSceneID = false;
    }

    /// <summary>Opens a world with empty scenes and enters the first one.</summary>
    public static World Open(ContentFiles files, params string[] scenes)
    {
        // The scene files have to exist before the world is opened, because the first one is
        // entered right away. At least one name is needed.
        foreach (var scene in scenes)
            files.With($"{scene}.scene", "{ \"objects\": [] }");
        var world = files.Open();
        Enter(scenes[0]);
        return world;
    }

    public static void Enter(string scene)
    {
        Scenes.Load(scene);
        World.Current.Step(0.02f);
    }

    public World World { get; }

    public Combatant Player { get; }

    public BattleComponent Arena { get; }

    /// <summary>
    /// The query runs again at each enumeration, so it also finds enemies who were created after an
    /// earlier use.
    /// </summary>
    public IEnumerable<Combatant> Enemies => Tarv.Game.Combatants.GetAll().Where(combatant => combatant.IsEnemy(Player));

    private static CombatantSetting Fighter(string name, WorldObject body, Action<CombatantSetting>? change)
    {
        var fighter = new CombatantSetting(name)
        {
            prefab = body, noStatusDevelopment = true, startValue = [100, 100, 0], aiControlled = false, autoStartBattles = false, aiStartBlocked = true,
        };
        change?.Invoke(fighter);
        return fighter;
    }

    public static StatusValueSetting[] StatusValues(Action<StatusValueSetting>? experience = null)
    {
        var gained = new StatusValueSetting("Experience") { type = StatusValueType.Experience, expNoneMaxType = NoneExperienceMaxType.MaxValue };
        experience?.Invoke(gained);
        return
        [
            new("Max health") { type = StatusValueType.Normal, maxValue = 999 },
            new("Health") { type = StatusValueType.Consumable, maxStatusID = MaxHealth, deathOn = StatusValueDeathType.OnMinimum },
            gained,
        ];
    }

    /// <summary>Returns an ability that takes 10 health from an enemy.</summary>
    public static Ability Cut() => new("Cut")
    {
        level =
        [
            new()
            {
                active = new()
                {
                    targetSettings = new() { targetType = TargetType.Enemy },
                    targetChange = new() { consume = [new() { statusID = Health, simpleOperator = SimpleOperator.Sub, value = 10 }] },
                },
            },
        ],
    };

    public static int HealthOf(Combatant combatant) => combatant.Status[Health].GetValue();

    public static Combatant Make(int id, Group group)
    {
        var combatant = Tarv.Combatants.Create(id, group)!;
        combatant.Init();
        return combatant;
    }

    /// <summary>Starts a battle against a new group with the given number of enemies. Returns the enemies.</summary>
    public List<Combatant> Begin(int enemies = 1)
    {
        var group = new Group(1);
        for (var i = 0; i < enemies; i++)
            Make(Enemy, group);
        Arena.WorldObject.Active = true;
        Arena.StartGroups([group], null);
        return group.GetBattle();
    }

    public static void Kill(Combatant combatant, Combatant? by = null)
    {
        // The attacker must be known before health reaches 0, since the same SetValue call checks
        // for death.
        if (by != null)
            combatant.Battle.SetAttackedBy(by);
        combatant.Status[Health].SetValue(0, checkDeath: true);
    }

    public void Dispose() => World.Dispose();
}
