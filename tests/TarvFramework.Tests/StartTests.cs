using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests
{
    public class StartTests
    {
        [Fact]
        public void AnEmptyProjectStartsWithItsDefaults()
        {
            using var world = World.Create();
            new TestProject().Start(world);
            world.Step(0.02f);

            Assert.True(Tarv.Initialized);
            Assert.Equal("test", Tarv.LoadedVersion);
            Assert.Equal(["English"], Tarv.Languages.GetNames(false));
            Assert.Equal(["0: Default Text", "1: Default Shadow"], Tarv.Colors.GetNames(true));
            Assert.NotNull(world.Find("_Tarv")!.Get<SoundSource>());
            Assert.DoesNotContain(EngineLog.Lines, line => line.Level == LogLevel.Error);
        }

        [Fact]
        public void TheFrameworkGoesOnThroughSceneLoadsAndLaterStartersDoNothing()
        {
            var folder = Directory.CreateTempSubdirectory().FullName;
            File.WriteAllText(Path.Combine(folder, "next.scene"),
                """{ "objects": [ { "name": "Start", "components": [ { "type": "GameStarter" } ] } ] }""");
            using var world = World.Create(new WorldSettings { ContentFolder = folder });
            new TestProject().Start(world);
            var languages = Tarv.Languages;
            new TestProject().Start(world);
            var heard = new List<string>();
            Tarv.Core.Tick += () => heard.Add("tick");
            Tarv.Core.SceneLoaded += () => heard.Add("scene");

            world.Step(0.02f);
            Scenes.Load("next");
            world.Step(0.02f);
            world.Step(0.02f);

            Assert.Equal(["tick", "scene", "tick", "tick"], heard);
            Assert.Same(languages, Tarv.Languages);
            Assert.NotNull(world.Find("_Tarv"));
            Assert.Empty(EngineLog.Lines);
            Directory.Delete(folder, true);
        }

        [Fact]
        public void AStarterWithoutAProjectSaysSo()
        {
            using var world = World.Create();
            world.Add().Add<GameStarter>();
            Assert.Contains(EngineLog.Lines, line => line.Text == "You must select an Tarv Project Asset!");
            Assert.False(Tarv.Instantiated);
        }

        [Fact]
        public void WhoeverAsksForTheFrameworkTooEarlyDoesNotSpoilTheStart()
        {
            using var world = World.Create();
            Assert.NotNull(Tarv.Instance);
            Assert.False(Tarv.Initialized);

            new TestProject().With(asset => new PluginsSettings(asset), section => section.data = [SamplePlugin()]).Start(world);
            world.Step(0.02f);

            Assert.Contains("tick", Plugin.Heard);
        }

        [Fact]
        public void AFailedStartLeavesNothingBehindAndTheNextOneWorks()
        {
            var unreadable = new TestProject();
            using (World.Create())
            {
                TarvCore.Initialize(unreadable.Asset, new SecurityHandler(SecurityTests.Keys), [typeof(PluginsSettings)]);
                unreadable.Asset.AddData("plugins", Tarv.Plugins.GetData().GetDataFile("plugins", true));
            }
            using var world = World.Create();
            unreadable.Start(world);
            Assert.Contains("Enciphered texts need keys", EngineLog.Lines.Single().Text);
            Assert.False(Tarv.Instantiated);

            new TestProject().With(asset => new PluginsSettings(asset), section => section.data = [SamplePlugin()]).Start(world);
            world.Step(0.02f);
            Assert.Equal(["start", "tick"], Plugin.Heard);
        }

        [Fact]
        public void TheTitleMenuWaitsInScaledTime()
        {
            using var world = World.Create();
            Clock.Scale = 0.5f;
            new TestProject().Start(world, starter => (starter.callMainMenu, starter.callAfter) = (true, 2));
            for (var i = 0; i < 39; i++)
                world.Step(0.1f);
            Assert.DoesNotContain(EngineLog.Lines, IsTitleMenu);
            world.Step(0.1f);
            // The menu itself is still to be written; that it was asked for shows in the log.
            Assert.Contains(EngineLog.Lines, IsTitleMenu);
        }

        private static bool IsTitleMenu(LogLine line) => line.Text.Contains("MainMenuChoice.Show");

        private static PluginSetting SamplePlugin() =>
            new("Sample") { isScriptFile = true, nameSpace = "TarvFramework.Tests.Sample", useTick = true, useSceneLoaded = true };

        private static Sample.Settings Plugin => (Sample.Settings)Tarv.Plugins.Get(0).settings!;

        [Fact]
        public void APluginHearsWhatItsEntryAsksFor()
        {
            using var world = World.Create();
            var project = new TestProject().With(asset => new PluginsSettings(asset), section =>
            {
                section.data = [SamplePlugin(), new("Missing") { isScriptFile = true, nameSpace = "Nowhere" }];
                section.data[0].LoadPlugin();
                ((Sample.Settings)section.data[0].settings!).greeting = "hello";
            });
            project.Start(world);
            world.Step(0.02f);
            TarvCore.Instance.FireSceneLoaded();
            world.Step(0.02f);

            Assert.Equal(["start", "tick", "scene", "tick"], Plugin.Heard);
            Assert.Equal("hello", Plugin.greeting);
            Assert.True(new CallPlugin { pluginID = 7, info = "hello" }.Call());
            Assert.False(new CallPlugin { pluginID = 1 }.Call());
        }

        [Fact]
        public void AnotherProjectBringsItsOwnSectionsAndPlugins()
        {
            using var world = World.Create();
            TestProject Project(int width) => new TestProject()
                .With(asset => new PluginsSettings(asset), section => section.data = [SamplePlugin()])
                .With(asset => new GameSettings(asset), settings => settings.defaultScreen = new(width, 1080));
            Project(1920).Start(world);
            var old = Plugin;

            Tarv.Initialize(Project(960).Asset);
            world.Step(0.02f);

            Assert.Equal(["start"], old.Heard);
            Assert.Equal(["start", "tick"], Plugin.Heard);
            Assert.Equal(960, TarvCore.Instance.DefaultScreenSize.X);
        }

        [Fact]
        public void ALibraryIsOnlyTakenFromItsFolder()
        {
            using var world = World.Create();
            var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "Plugins"));
            File.Copy(typeof(Sample.Settings).Assembly.Location, Path.Combine(folder.FullName, "Trial.dll"), true);
            var sample = new PluginSetting("Sample") { dllName = "Trial", nameSpace = "TarvFramework.Tests.Sample" };
            sample.LoadPlugin();
            Assert.IsType<Sample.Settings>(sample.settings);

            new PluginSetting("Evil") { dllName = "../../evil", nameSpace = "Evil" }.LoadPlugin();
            Assert.Contains("is no plain file name", EngineLog.Lines.Single().Text);
        }

        public static TheoryData<GUIScaleMode, Vector3, Vector3> Scalings => new()
        {
            { GUIScaleMode.StretchToFill, new(0, 0, 0), new(0.6667f, 0.9481f, 1) },
            { GUIScaleMode.ScaleAndCrop, new(-270.2222f, 0, 0), new(0.9481f, 0.9481f, 1) },
            { GUIScaleMode.ScaleToFit, new(0, 152, 0), new(0.6667f, 0.6667f, 1) },
            { GUIScaleMode.NoScale, new(-320, -28, 0), new(1, 1, 1) },
        };

        [Theory]
        [MemberData(nameof(Scalings))]
        public void BoxesFollowTheScreen(GUIScaleMode mode, Vector3 translate, Vector3 scale)
        {
            using var world = World.Create();
            new TestProject().With(asset => new GameSettings(asset), settings =>
                (settings.guiScaleMode, settings.guiAnchor) = (mode, TextAnchor.MiddleCenter)).Start(world);
            var changes = 0;
            TarvCore.Instance.ScreenSizeChanged += () => changes++;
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
            Assert.InRange(Vector3.Distance(shown, point * scale + translate), 0, 0.1f);
            Assert.InRange(Vector3.Distance(point, Vector3.Transform(shown, matrix.RevertMatrix)), 0, 0.001f);
        }

        private static Vector3 Round(Vector3 v) => new(MathF.Round(v.X, 4) + 0f, MathF.Round(v.Y, 4) + 0f, MathF.Round(v.Z, 4) + 0f);

        [Fact]
        public void TheChosenLanguageOutlivesTheProgramUnlessTheProjectLosesIt()
        {
            var settings = new WorldSettings { DataFolder = Directory.CreateTempSubdirectory().FullName };
            int Run(int languages, int? choice)
            {
                using var world = World.Create(settings);
                new TestProject()
                    .With(asset => new LanguagesSettings(asset), section => section.data = [.. Enumerable.Range(0, languages).Select(i => new Language($"L{i}"))])
                    .With(asset => new SaveGameMenuSettings(asset), section => section.storeOptionLanguage = true).Start(world);
                var started = Tarv.Game.Language;
                Tarv.Game.Language = choice ?? started;
                return started;
            }

            Assert.Equal(0, Run(3, choice: 1));
            Assert.Equal(1, Run(3, choice: null));
            Assert.Equal(0, Run(1, choice: null));
            Directory.Delete(settings.DataFolder!, true);
        }

        [Fact]
        public void RaysAskThePhysicsThatTheGameChooses()
        {
            using var world = World.Create();
            new TestProject().With(asset => new GameSettings(asset), settings => settings.raycastType = RaycastType.First3D).Start(world);
            var (solid, flat) = (world.Add("3D"), world.Add("2D"));
            solid.Transform.Position = new(8.5f, 0, 0);
            solid.Add<BoxCollider>();
            flat.Transform.Position = new(3.5f, 0, 0);
            flat.Add<BoxCollider2D>();

            Assert.True(RaycastHelper.Raycast(Vector3.Zero, Vector3.UnitX, out var first));
            Assert.Equal(8, first.distance, 3);
            Assert.Equal([flat.Transform, solid.Transform],
                RaycastHelper.RaycastAll(Vector3.Zero, Vector3.UnitX, 100, Layers.All).Select(hit => hit.transform));
            Tarv.GameSettings.raycastType = (RaycastType)7;
            Assert.False(RaycastHelper.Raycast(Vector3.Zero, Vector3.UnitX, out var none));
            Assert.Equal(float.PositiveInfinity, none.distance);
        }

        [Fact]
        public void OutsidePlayNothingTicksAndTheGuiIsNotScaled()
        {
            using var world = World.Create(editor: true);
            Tarv.Initialize(new TestProject().Asset);
            Assert.True(Tarv.Initialized);
            Assert.Null(TarvCore.Instance.RootObject);
            Assert.Equal(Matrix4x4.Identity, TarvCore.Instance.UIMatrix.Matrix);
        }

        [Fact]
        public void EverySectionIsFoundByItsAccessorAndListsByTheirKind()
        {
            using var world = World.Create();
            new TestProject().Start(world);
            var sections = typeof(Tarv).GetProperties().Where(property => property.PropertyType.IsSubclassOf(typeof(CoreSettings))).ToList();
            Assert.Equal(96, sections.Count);
            Assert.All(sections, property => Assert.IsType(property.PropertyType, property.GetValue(null)));
            Assert.Equal(96, sections.Select(property => ((CoreSettings)property.GetValue(null)!).FILENAME).Distinct().Count());

            Assert.Equal("Default Shadow", Tarv.GetNameFunction(TarvDataType.Color)!(1));
            Assert.Same(Tarv.Languages.Get(0), Tarv.Get(TarvDataType.Language, 9));
            Assert.Null(Tarv.GetNameFunction(TarvDataType.Locked));
            Assert.Empty(Tarv.GetNames((TarvDataType)79, false));
        }
    }

    public class HelperTests
    {
        public static WorldObject Broken(WorldObject template) => throw new InvalidOperationException("no more");

        [Fact]
        public void AFailingCustomFunctionIsToldAndTheEngineDoesTheWork()
        {
            using var world = World.Create();
            new TestProject().With(asset => new GameSettings(asset), settings => settings.haldenWrapper = new()
            {
                useCustomInstantiate = true, instantiateClassName = nameof(HelperTests), instantiateFunctionName = nameof(Broken),
                useCustomDestroy = true, destroyClassName = nameof(HelperTests), destroyFunctionName = nameof(Broken),
            }).Start(world);
            var thing = world.Add("Thing");

            var copy = HaldenWrapper.Instantiate(thing);
            Assert.StartsWith("Method call failed (HelperTests): Broken\nno more", EngineLog.Lines.Single().Text);
            HaldenWrapper.Destroy(thing);
            world.Step(0.02f);

            Assert.True(copy.IsAlive());
            Assert.False(thing.IsAlive());
            Assert.Equal(2, EngineLog.Lines.Count);
        }

        [Fact]
        public void SelectedDataGrowsIntoListsAndIsCollectedByKind()
        {
            using var world = World.Create();
            var (sword, potion, hero) = (new EquipShortcut(), new ItemShortcut(), new Combatant { SpawnedObject = world.Add("Hero") });
            var bag = new SelectedDataHandler();
            bag.Change("k", sword, ListChangeType.Remove);
            Assert.Null(bag.Get("k"));
            bag.Change("k", hero, ListChangeType.Set);
            bag.Change("k", new List<IShortcut> { potion, sword }, ListChangeType.Add);

            Assert.Equal([hero.SpawnedObject], SelectedDataHelper.GetObjects(bag.Get("k")));
            EngineObject.DestroyNow(hero.SpawnedObject);
            Assert.Empty(SelectedDataHelper.GetObjects(new List<WorldObject> { hero.SpawnedObject }));
            Assert.Equal([potion, sword], SelectedDataHelper.GetShortcuts(bag.Get("k")));
            Assert.Null(SelectedDataHelper.GetFirstEquipment(bag.Get("k")));
            Assert.Equal([sword], SelectedDataHelper.GetEquipment(bag.Get("k")));
            bag.Change("k", null, ListChangeType.Clear);
            Assert.Empty(SelectedDataHelper.GetCombatants(bag.Get("k")));
        }

        [Fact]
        public void MountedObjectsStandAtTheirOffset()
        {
            using var world = World.Create();
            var (parent, child) = (world.Add().Transform, world.Add().Transform);
            parent.SetPlace(new(5, 0, 5), Maths.FromEuler(new(0, 30, 0)));
            parent.LocalScale = new(2);
            TransformHelper.Mount(parent, child, false, new(0, 1, 0), true, new(0, 180, 0), false, default);
            Assert.Same(parent, child.Parent);
            Assert.InRange(Vector3.Distance(new(5, 1, 5), child.Position), 0, 0.001f);
            Assert.Equal(210, child.EulerAngles.Y, 2);
            TransformHelper.Place(parent, child, true, new(0, 1, 0), false, default, false, default);
            Assert.Equal(2, child.Position.Y, 3);
        }

        [Fact]
        public void TheNearestSwitchedOnComponentIsFound()
        {
            using var world = World.Create();
            CombatantComponent At(float x)
            {
                var thing = world.Add();
                thing.Transform.Position = new(x, 0, 0);
                return thing.Add<CombatantComponent>();
            }
            var (near, middle, far) = (At(1), At(2), At(-2));
            near.Enabled = false;
            Assert.Same(middle, ComponentHelper.GetNearest<CombatantComponent>(Vector3.Zero));
            middle.combatant = new();
            Assert.Same(middle.combatant, ComponentHelper.GetCombatant(middle.WorldObject));
            Assert.NotNull(far);
        }

        [Fact]
        public void VariablesAreSavedAsTheSettingsChooseAndReadBack()
        {
            using var world = World.Create();
            new TestProject().With(asset => new SaveGameMenuSettings(asset), settings => settings.gameVariableList = ["secret"]).Start(world);
            var store = Tarv.Game.Variables;
            var told = 0;
            store.Changed += () => told++;
            store.Set("", "nobody");
            store.Set("name", "a]]>b");
            store.Set("secret", true);
            store.ChangeFloat("money", 0, FormulaOperator.Divide);
            store.Set("place", new Vector3(1, 2, 3));
            Assert.Equal(4, told);
            Assert.False(store.Check("nothing", false));

            var (save, door, loaded) = (new DataObject(), new VariableHandler(), new VariableHandler());
            save.Set("Old Red Chest", store.SaveGame());
            save.Set("Old Red Door", door.SaveGame());
            save = new XMLParser(save.GetDataFile("savegame1", false).GetXML()).Parse();
            loaded.LoadGame(save.GetFile("Old Red Chest"));
            store.Remove("secret");
            Assert.True(loaded.IsEqual(store));
            loaded.LoadGame(save.GetFile("Old Red Door"));
            Assert.True(loaded.IsEmpty);

            var flat = new DataObject();
            flat.Set("money", 5f);
            loaded.LoadGame(flat);
            Assert.Equal(5, loaded.GetFloat("money"));
            Assert.Empty(loaded.GetStringKeys());
        }
    }
}

namespace TarvFramework.Tests.Sample
{
    /// <summary>Writes down what it is told.</summary>
    public class Settings : CorePlugin
    {
        private readonly List<string> heard = [];

        public string greeting = "";

        public List<string> Heard => heard;
        public override string Version => "1";
        public override void OnInitializeTarv() => heard.Add("start");
        public override void OnNewGame() => heard.Add("new game");
        public override void OnLoadGame() => heard.Add("load game");
        public override void Tick() => heard.Add("tick");
        public override void GUITick() => heard.Add("gui");
        public override void SceneLoaded() => heard.Add("scene");
        public override bool Call(string info) => info == greeting;
    }
}
