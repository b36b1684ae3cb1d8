/*
 * Gives derived tests a world in which they can save and load. Start opens the content, builds a
 * project with one hero and enters "field"; Play then begins a game and places the hero. Play, Go
 * and Wait act on the current world, so Start must come first. The caller disposes of the world
 * that Start returns, since Dispose here removes only the files and the save folder.
 */
using System;
using System.IO;
using System.Linq;
using Halden;

namespace TarvFramework.Tests;

/// <summary>A small game with the scenes "field" and "town", and an empty title scene. It keeps its saves in a folder of its own.</summary>
public abstract class SavingGame : IDisposable
{
    private const string Place = """{ "objects": [ { "name": "Gate", "components": [ { "type": "SpawnPoint", "fields": { "sceneID": 0 } } ] } ] }""";
    private readonly ContentFiles files = new ContentFiles().With("field.scene", Place).With("town.scene", Place).With("title.scene", """{ "objects": [] }""")
        .With(SecurityKeys.FileName, $$"""{ {{string.Join(", ", new[] { "SAVE_KEY", "SAVE_IV", "PROJECT_KEY", "PROJECT_IV" }.Select(name => $"\"{name}\": \"{Convert.ToBase64String(new byte[32])}\""))}} }""");
    /// <summary>
    /// Belongs to the test instance and not to a world, so a second Start in the same test finds
    /// the saves of the first.
    /// </summary>
    protected readonly string data = Directory.CreateTempSubdirectory("saves").FullName;

    public void Dispose()
    {
        files.Dispose();
        Directory.Delete(data, recursive: true);
    }

    protected string FileOf(int slot) => Path.Combine(data, $"savegame{slot}.save");

    /// <summary>Starts the program in the scene "field". A game begins only when <see cref="Play"/> is called.</summary>
    protected World Start(Action<SaveGameMenuSettings>? fill = null, Action<ProjectBuilder>? prepare = null)
    {
        var world = files.Open(dataFolder: data);
        var template = world.Add("Template");
        // The hero's prefab must outlast the scene changes that Go makes.
        template.KeepAcrossLoads();
        var project = new ProjectBuilder();
        // Runs before the settings below are added. In contrast, fill runs after the defaults of
        // the save menu and can replace them, for example saveSceneName.
        prepare?.Invoke(project);
        project
            .With<MenuSettings>(menu => menu.guiSystemType = GUISystemType.NewUI)
            .With<SaveGameMenuSettings>(menu =>
            {
                (menu.saveMenu.useInfo, menu.loadMenu.useInfo, menu.saveSceneName) = (false, false, "field");
                fill?.Invoke(menu);
            })
            .With<StatusValuesSettings>(section => section.data = [new("Most health"), new("Health") { type = StatusValueType.Consumable }])
            .With<CombatantsSettings>(section => section.data =
                [new("Hero") { prefab = template, noStatusDevelopment = true, spawnOffset = new(0, 1, 0), startValue = [100, 100] }])
            .Start(world);
        Go("field");
        return world;
    }

    protected static void Go(string scene)
    {
        Scenes.Load(scene);
        Wait();
    }

    /// <summary>
    /// The default of 100 frames of 0.02 seconds makes two seconds.
    /// </summary>
    protected static void Wait(int frames = 100)
    {
        for (var i = 0; i < frames; i++)
            World.Current.Step(0.02f);
    }

    protected static Combatant Play()
    {
        // Comes first, because the hero is created in the active group of the new game.
        Tarv.Game.NewGame(false);
        var hero = Tarv.Combatants.Create(0, Tarv.Game.ActiveGroup)!;
        hero.Init();
        hero.Spawn(new(3, 0, 4), setRotation: true, 90);
        return hero;
    }
}
