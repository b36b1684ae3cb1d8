/*
 * Checks how the framework starts, fails to start, changes its project and lives through scene
 * loads, and how its screen scaling, languages and settings sections behave afterwards. Most tests
 * create a world, build a project with ProjectBuilder, start it in that world, and let frames run
 * with Step or Pass before they look at the static Tarv or at EngineLog. Settings go in through
 * With, before Start. Tests of tools create an editor world and call Tarv.Initialize themselves.
 * Two tests share Unreadable, which builds a project that the game cannot decrypt.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Halden;
using Halden.Desktop;
using TarvFramework.Events.Steps;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests;

public class StartTests
{
    [Fact]
    public void AnEmptyProjectStartsWithItsDefaults()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        world.Step(0.02f);

        Assert.True(Tarv.Initialized);
        Assert.Equal(Tarv.VERSION, Tarv.LoadedVersion);
        // The argument decides whether the names carry their index, as the colors on the next line
        // do.
        Assert.Equal(["English"], Tarv.Languages.GetNames(false));
        Assert.Equal(["0: Default Text", "1: Default Shadow"], Tarv.Colors.GetNames(true));
        Assert.NotNull(world.Find("_Tarv")!.Get<SoundSource>());
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level == LogLevel.Error);
    }

    /// <summary>
    /// The heights fit free fall: in half a second the crate drops about 0.5 · 9.81 · 0.25 = 1.2 m,
    /// from 5.0 to 3.8. After that it lies still at 0.5.
    /// </summary>
    [Theory]
    [InlineData("Crate", "After 0.0 s the middle of the crate is 5.0 m up.", "After 0.5 s the middle of the crate is 3.8 m up.",
        "After 1.0 s the middle of the crate is 0.5 m up.", "After 1.5 s the middle of the crate is 0.5 m up.")]
    [InlineData("Hunt", "The wolf at the mill: Finished, health 60", "A herb later: health 90")]
    public async Task TheExamplesForTheConsolePrintWhatTheyShould(string name, params string[] expected)
    {
        // Each program has a folder of its own. In a common folder, each one would also load the code of the others.
        var folder = AppContext.BaseDirectory.Replace("TarvFramework.Tests", $"Examples/{name}");
        using var program = Process.Start(new ProcessStartInfo("dotnet", ["exec", Path.Combine(folder, $"{name}.dll")])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        // Reading the errors has to begin before the output is awaited. Otherwise a program that
        // fills the error pipe would block, and both sides would wait for each other.
        var errors = program.StandardError.ReadToEndAsync();
        var lines = (await program.StandardOutput.ReadToEndAsync()).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal("", await errors);
        // Lines that end in "acts." are left out of the comparison, so the expected texts only
        // list the others.
        Assert.Equal(expected, lines.Where(line => !line.EndsWith("acts.")));
    }

    [Fact]
    public void TheBoxInTheWindowWalks() => GameWindow.Start("Box", static world =>
    {
        world.Press(Key.D);
        world.Pass(1);
        Assert.True(world.Find("Box")!.Transform.Position.X > 2);
    });

    /// <summary>
    /// The framework creates its own objects automatically. If a scene file contained them too, there would be two of each.
    /// </summary>
    [Fact]
    public void AToolOnlyStoresObjectsOfTheSceneItself()
    {
        using var files = new ContentFiles();
        using var tool = files.Open(editor: true);
        // Initializing in an editor world must not put framework objects into the scene. The
        // stored file below would show them next to the lantern.
        Tarv.Initialize(new ProjectBuilder().Asset);
        tool.Add("Lantern");
        Scenes.Store("room.scene");
        Assert.Equal("""{ "objects": [{ "name": "Lantern" }] }""", files.Read("room.scene").Trim());
    }

    [Fact]
    public void TheFrameworkSurvivesSceneLoadsAndLaterStartersDoNothing()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        // The scene brings a GameStarter without a project. Alone it would log an error, so the
        // empty log at the end shows that it keeps quiet while the framework runs.
        File.WriteAllText(Path.Combine(folder, "next.scene"),
            """{ "objects": [ { "name": "Start", "components": [ { "type": "GameStarter" } ] } ] }""");
        using var world = World.Create(new WorldSettings { ContentFolder = folder });
        new ProjectBuilder().Start(world);
        var languages = Tarv.Languages;
        // A second start with another project must change nothing, which the check for the same
        // Languages object confirms.
        new ProjectBuilder().Start(world);
        var calls = new List<string>();
        Tarv.Core.Tick += () => calls.Add("tick");
        Tarv.Core.SceneLoaded += () => calls.Add("scene");

        world.Step(0.02f);
        Scenes.Load("next");
        world.Step(0.02f);
        world.Step(0.02f);

        // The first step gives one tick. The step after Load reports the scene before it ticks,
        // and the last step only ticks. Both handlers were added before the load, so they also
        // have to survive it.
        Assert.Equal(["tick", "scene", "tick", "tick"], calls);
        Assert.Same(languages, Tarv.Languages);
        Assert.NotNull(world.Find("_Tarv"));
        Assert.Empty(EngineLog.Lines);
        Directory.Delete(folder, true);
    }

    /// <summary>The guest's template is part of a town that players see, so it is destroyed with the first scene.</summary>
    [Fact]
    public void TemplatesMadeInCodeAreKeptIfNobodySeesThem()
    {
        using var files = new ContentFiles().With("next.scene", """{ "objects": [] }""");
        using var world = files.Open();
        var (hidden, town) = (world.Add("Templates"), world.Add("Town"));
        // The object must be inactive before With is called, because that decides whether its
        // children are kept when the scene goes.
        hidden.Active = false;
        new ProjectBuilder().With<CombatantsSettings>(section => section.data =
        [
            new("Hero") { prefab = world.Add("Body", hidden), noStatusDevelopment = true, deathEvent =
                [new() { evt = new BattleEvent { prefab = [new() { prefab = world.Add("Ghost", hidden) }] }.WithSteps(new SpawnPrefabStep { useObject = new(0) }) }] },
            new("Guest") { prefab = world.Add("Guest", town), noStatusDevelopment = true },
        ]).Start(world);
        Scenes.Load("next");
        world.Pass(0.1f);

        // Two rounds create both combatants twice. The hero appears both times and the guest
        // never, which leaves two components, and the guest's message must still be logged only
        // once.
        for (var i = 0; i < 2; i++)
            foreach (var id in new[] { 0, 1 })
                Tarv.Combatants.Create(id, null)!.Spawn(default);
        Assert.Null(world.Find("Town"));
        Assert.Equal(2, world.FindAll<CombatantComponent>().Count);
        Assert.Equal("\"Guest\" can't be seen, because the template \"Guest\" was destroyed with its scene. Load it from a file, or make it a child of an inactive object before you call ProjectBuilder.With.",
            Assert.Single(EngineLog.Lines).Text);
    }

    /// <summary>A fallen hero's event calls another one, which shows his ghost and calls the first again.</summary>
    [Fact]
    public void TemplatesOfCalledEventsAreKeptToo()
    {
        using var files = new ContentFiles().With("next.scene", """{ "objects": [] }""");
        using var world = files.Open();
        var ghost = world.Add("Ghost");
        ghost.Active = false;
        // Both events must exist before either gets its data, since each one calls the other. The
        // search for templates has to follow the calls to reach the ghost, and has to end in spite
        // of the circle.
        var (fall, rise) = (new TarvBattleEvent(), new TarvBattleEvent());
        fall.SetData(new BattleEvent().With(new CallBattleEventStep { evt = rise }));
        rise.SetData(new BattleEvent { prefab = [new() { prefab = ghost }] }.With(new SpawnPrefabStep(), new CallBattleEventStep { evt = fall }));
        new ProjectBuilder().With<CombatantsSettings>(section => section.data = [new("Hero") { deathEvent = [new() { evt = fall }] }]).Start(world);
        Scenes.Load("next");
        world.Pass(0.1f);
        Assert.True(ghost.IsAlive());
    }

    [Fact]
    public void AStarterWithoutAProjectReportsIt()
    {
        using var world = World.Create();
        // Adding the component is enough for the report; no frame has to run.
        world.Add().Add<GameStarter>();
        Assert.Contains(EngineLog.Lines, line => line.Text == "You must select an Tarv Project Asset!");
        Assert.False(Tarv.Instantiated);
    }

    [Fact]
    public void UsingTheFrameworkTooEarlyDoesNotSpoilTheStart()
    {
        using var world = World.Create();
        // Reading Instance already creates the framework, but without a project. The start below
        // must still load its project and run the plugin.
        Assert.NotNull(Tarv.Instance);
        Assert.False(Tarv.Initialized);

        new ProjectBuilder().With<PluginsSettings>(section => section.data = [Sample.Settings.Entry()]).Start(world);
        world.Step(0.02f);

        Assert.Contains("tick", Sample.Settings.Current.Calls);
    }

    [Fact]
    public void AFailedStartLeavesNothingBehindAndTheNextOneWorks()
    {
        // Unreadable opens and disposes a world of its own, so it has to run before this test
        // creates the world it works in.
        var unreadable = Unreadable();
        using var world = World.Create();
        unreadable.Start(world);
        // A failed Start logs its error once and does not throw, unlike the direct call of
        // Tarv.Initialize in the next test.
        Assert.Contains("Encrypted texts need the keys", EngineLog.Lines.Single().Text);
        Assert.False(Tarv.Instantiated);

        new ProjectBuilder().With<PluginsSettings>(section => section.data = [Sample.Settings.Entry()]).Start(world);
        world.Step(0.02f);
        // A single "start" shows that the failed attempt left no second framework that also runs
        // the plugin.
        Assert.Equal(["start", "tick"], Sample.Settings.Current.Calls);
        world.Press(Key.Return);
        world.Step(0.02f);
        Assert.True(Tarv.InputKeys.Get(3).GetButton());
    }

    [Fact]
    public void ARunningGameContinuesIfItsNextProjectCannotBeRead()
    {
        var unreadable = Unreadable();
        using var world = World.Create();
        new ProjectBuilder().With<PluginsSettings>(section => section.data = [Sample.Settings.Entry()]).Start(world);
        world.Step(0.02f);
        // The new project must be read before the old one is given up. The plugin then goes on
        // ticking without a second "start".
        Assert.ThrowsAny<Exception>(() => Tarv.Initialize(unreadable.Asset));
        world.Step(0.02f);
        Assert.Equal(["start", "tick", "tick"], Sample.Settings.Current.Calls);
    }

    [Fact]
    public void ANewProjectReleasesTheBlocksOfTheOldOne()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world, starter => starter.startGame = true);
        // The open menu and the two blocks belong to the old project. If one outlived it, the
        // player could not act in the new one.
        Tarv.MenuScreens.Get(0).Show();
        Tarv.Control.SetBlockControl(1);
        Tarv.Control.SetBlockControlMaps(1);
        Tarv.Initialize(new ProjectBuilder().Asset);
        world.Step(0.02f);
        Assert.Equal((true, false, false, false), (Tarv.Control.CanInteract, Tarv.Control.Blocked, Tarv.Control.ControlMapsBlocked, Tarv.Menu.AnyMenu));
    }

    /// <summary>The data of the first HUD contains a class or a type that doesn't exist. The second HUD must still appear.</summary>
    [Theory]
    [InlineData("_type", "NoSuchSetting")]
    [InlineData("type", 99)]
    public void BadDataOnlyAffectsWhatItBelongsTo(string key, object value)
    {
        using var world = World.Create();
        // The negative group size is a further bad value that the start has to survive.
        var project = new ProjectBuilder().With<GameSettings>(section => section.maxBattleGroup = -5);
        // The HUDs are turned into their stored form first, because the damage below can only be
        // done there: a settings object could not name a class that does not exist.
        var huds = new HUDsSettings(project.Asset) { data = [new("Odd"), new("Sign") { settings = new InformationHUDSetting { gameState = new() } }] }.GetData();
        var odd = huds.GetFileArray("data")![0]!;
        // A number replaces the kind of the HUD itself, while a text replaces the class name
        // inside its settings.
        if (value is int kind)
            odd.Set(key, kind);
        else
            odd.GetFile("settings")!.Set(key, (string)value);
        project.Asset.AddData("huds", huds.GetDataFile("huds", false));
        project.Start(world, starter => starter.startGame = true);
        world.Pass(0.1f);
        Assert.True(Tarv.GUI.AnyHUD);
        Assert.Contains(Tarv.HUDs.Create(), hud => hud.Settings.name == "Sign");
    }

    [Fact]
    public void AMethodSubscribedTwiceIsCalledTwice()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var count = 0;
        CoreUpdate tick = () => count++;
        Tarv.Core.Tick += tick;
        Tarv.Core.Tick += tick;
        world.Step(0.02f);
        Tarv.Core.Tick -= tick;
        world.Step(0.02f);
        // The first step counts twice. Removing the method takes away one of its two
        // subscriptions, so the second step counts once more: 2 + 1 = 3.
        Assert.Equal(3, count);
    }

    [Fact]
    public void LanguageButtonsFollowTheirLayout()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        // The %n stands for the name of the button, and the cancel button has to pass through the
        // same layout.
        var buttons = Tarv.Languages.GetLanguageChoice(new() { type = ContentLayoutType.Custom, text = ["<%n>"] });
        Assert.Equal(["<English>", "<Cancel>"], buttons.Select(button => button.Content.Text));
    }

    /// <summary>Returns a project that was encrypted with keys that the game doesn't have.</summary>
    private static ProjectBuilder Unreadable()
    {
        var project = new ProjectBuilder();
        using var world = World.Create();
        // The keys are known only while this world is open. The plugins section is encrypted with
        // them, and a later Start without keys cannot read it.
        TarvCore.Initialize(project.Asset, new SecurityHandler(SecurityTests.Keys), [typeof(PluginsSettings)]);
        project.Asset.AddData("plugins", Tarv.Plugins.GetData().GetDataFile("plugins", true));
        return project;
    }

    [Fact]
    public void TheTitleMenuWaitsInScaledTime()
    {
        using var world = World.Create();
        Clock.Scale = 0.5f;
        // At half speed, 2 seconds of game time take 4 real ones. Nothing may have the focus after
        // 3.9 s, and the step of 0.1 s brings up the menu.
        new ProjectBuilder().Start(world, starter => (starter.callMainMenu, starter.callAfter) = (true, 2));
        world.Pass(3.9f, frame: 0.1f);
        Assert.Null(Tarv.GUI.Focus);
        world.Step(0.1f);
        Assert.IsType<DialogueContent>(Tarv.GUI.Focus?.Content);
    }

    /// <summary>
    /// The numbers follow from a layout of 1920 × 1080 in a window of 1280 × 1024. The factors are
    /// 1280 / 1920 = 0.6667 and 1024 / 1080 = 0.9481. Cropping takes the larger and centres the
    /// width: (1280 - 1820.44) / 2 = -270.22. Fitting takes the smaller and centres the height:
    /// (1024 - 720) / 2 = 152. Without scaling, the offsets are (1280 - 1920) / 2 = -320 and (1024
    /// - 1080) / 2 = -28.
    /// </summary>
    public static TheoryData<GUIScaleMode, Vector3, Vector3> Scalings => new()
    {
        { GUIScaleMode.StretchToFill, new(0, 0, 0), new(0.6667f, 0.9481f, 1) },
        { GUIScaleMode.ScaleAndCrop, new(-270.2222f, 0, 0), new(0.9481f, 0.9481f, 1) },
        { GUIScaleMode.ScaleToFit, new(0, 152, 0), new(0.6667f, 0.6667f, 1) },
        { GUIScaleMode.NoScale, new(-320, -28, 0), new(1, 1, 1) },
    };

    [Theory]
    [MemberData(nameof(Scalings))]
    public void BoxesAreScaledWithTheScreen(GUIScaleMode mode, Vector3 translate, Vector3 scale)
    {
        using var world = World.Create();
        new ProjectBuilder().With<GameSettings>(settings =>
            (settings.guiScaleMode, settings.guiAnchor) = (mode, TextAnchor.MiddleCenter)).Start(world);
        var changes = 0;
        TarvCore.Instance.ScreenSizeChanged += () => changes++;
        // This runs in both frames. The change of size must be reported before the first tick, and
        // not again before the second.
        TarvCore.Instance.Tick += () => Assert.Equal(1, changes);

        world.Resize(1280, 1024);
        world.Step(0.02f);
        world.Step(0.02f);

        var matrix = TarvCore.Instance.UIMatrix;
        Assert.Equal(1, changes);
        Assert.Equal(translate, Round(matrix.Translate));
        Assert.Equal(scale, Round(matrix.Scale));
        var point = new Vector3(960, 540, 0);
        var shown = Vector3.Transform(point, matrix.Matrix);
        // Scaling has to come before moving, and RevertMatrix must lead from the screen back to
        // the same point.
        Assert.InRange(Vector3.Distance(shown, point * scale + translate), 0, 0.1f);
        Assert.InRange(Vector3.Distance(point, Vector3.Transform(shown, matrix.RevertMatrix)), 0, 0.001f);
    }

    /// <summary>
    /// Here, other code changes the GUI's matrix every frame. That must not move the boxes, which are scaled to the window.
    /// </summary>
    [Fact]
    public void ABoxIsClickedWhereTheScaledScreenShowsIt()
    {
        using var world = World.Create();
        new ProjectBuilder().With<GameSettings>(settings =>
            (settings.guiScaleMode, settings.guiAnchor) = (GUIScaleMode.ScaleToFit, TextAnchor.MiddleCenter)).Start(world);
        var clicks = 0;
        TarvCore.Instance.GUITick += () =>
        {
            if (Halden.Gui.Button(new(950, 530, 20, 20), ""))
                clicks++;
            // The matrix is spoiled after the button is drawn, so the click only works if the
            // framework sets it again for the next pass.
            Halden.Gui.Matrix = Matrix4x4.Identity;
        };
        world.Resize(1280, 1024);

        // The button's middle is (960, 540). Scaled by 0.6667 that is (640, 360), and the offset
        // of 152 makes it (640, 512).
        world.Move(new(640, 512));
        world.PressMouse(0);
        world.Step(0.02f);
        world.ReleaseMouse(0);
        world.Step(0.02f);

        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// Four places match the table of expected values. Adding 0f turns a negative zero into a plain
    /// one.
    /// </summary>
    private static Vector3 Round(Vector3 v) => new(MathF.Round(v.X, 4) + 0f, MathF.Round(v.Y, 4) + 0f, MathF.Round(v.Z, 4) + 0f);

    [Fact]
    public void TheChosenLanguageIsRememberedUnlessTheProjectLosesIt()
    {
        var settings = new WorldSettings { DataFolder = Directory.CreateTempSubdirectory().FullName };
        // Plays one session and returns the language it began with, read before the choice is
        // applied. The sessions share a data folder, so a choice can carry over to the next.
        int Run(int languages, int? choice)
        {
            using var world = World.Create(settings);
            new ProjectBuilder()
                .With<LanguagesSettings>(section => section.data = [.. Enumerable.Range(0, languages).Select(i => new Language($"L{i}"))])
                .With<SaveGameMenuSettings>(section => section.storeOptionLanguage = true).Start(world);
            var started = Tarv.Game.Language;
            Tarv.Game.Language = choice ?? started;
            return started;
        }

        Assert.Equal(0, Run(3, choice: 1));
        Assert.Equal(1, Run(3, choice: null));
        // Language 1 is still the remembered one, but this project only has language 0, so the
        // start must fall back to it.
        Assert.Equal(0, Run(1, choice: null));
        Directory.Delete(settings.DataFolder!, true);
    }

    /// <summary>A <see cref="GameStarter"/> does nothing in a tool's world.</summary>
    [Theory]
    [InlineData(true, "Battle: no project is loaded. Call Tarv.Initialize.")]
    [InlineData(false, "Battle: no project is loaded. Call ProjectBuilder.Start, or Tarv.Initialize.")]
    public void AMissingProjectIsReportedWithTheCallsThatLoadIt(bool inTool, string message)
    {
        using var world = World.Create(editor: inTool);
        Assert.Equal(message, Assert.Throws<InvalidOperationException>(() => Tarv.Battle).Message);
    }

    [Fact]
    public void OutsideAGameNothingTicksAndTheGuiIsNotScaled()
    {
        using var world = World.Create(editor: true);
        Tarv.Initialize(new ProjectBuilder().Asset);
        Assert.True(Tarv.Initialized);
        Assert.Null(TarvCore.Instance.RootObject);
        Assert.Equal(Matrix4x4.Identity, TarvCore.Instance.UIMatrix.Matrix);
    }

    [Fact]
    public void EverySectionIsFoundByItsAccessorAndListsByTheirKind()
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world);
        var sections = typeof(Tarv).GetProperties().Where(property => property.PropertyType.IsSubclassOf(typeof(CoreSettings))).ToList();
        // Whoever adds or removes a section with an accessor on Tarv has to change this number
        // here and below. The distinct file names keep two sections from being stored under the
        // same name.
        Assert.Equal(96, sections.Count);
        Assert.All(sections, property => Assert.IsType(property.PropertyType, property.GetValue(null)));
        Assert.Equal(96, sections.Select(property => ((CoreSettings)property.GetValue(null)!).FILENAME).Distinct().Count());

        Assert.Equal("Default Shadow", Tarv.GetNameFunction(TarvDataType.Color)!(1));
        // There is no language 9, so the first one is returned.
        Assert.Same(Tarv.Languages.Get(0), Tarv.Get(TarvDataType.Language, 9));
        Assert.Same(Tarv.Plugins.Get(0), Tarv.Get(TarvDataType.Plugin, 0));
        Assert.Null(Tarv.GetNameFunction(TarvDataType.Locked));
        Assert.Empty(Tarv.GetNames((TarvDataType)79, false));
    }
}
