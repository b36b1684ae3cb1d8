/*
 * Writes scene, template and model files into a temporary content folder, loads them without a
 * window and checks the objects that result. Scenes.Load only asks for a scene; the objects appear
 * in a later step, so the tests load, step and then look. Small scripts serve as probes:
 * SceneSpinner has fields that files can fill, and SceneDiary reports its callbacks to a
 * SceneChronicle that outlives the load. The later tests feed in broken files and expect the rest
 * of the scene to be loaded all the same.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text;
using System.Text.Json;
using System.Threading;
using Xunit;

namespace Halden.Tests;

public class SceneTests
{
    /// <summary>
    /// Scene files fill these public fields by name, so renaming one breaks the texts below. The
    /// three kinds cover a number, a link to a component and a link to an object.
    /// </summary>
    private sealed class SceneSpinner : Script
    {
        public float speed = 10;
        public SceneSpinner? other;
        public WorldObject? template;

        protected override void EveryFrame() => Transform.Turn(new(0, speed * Clock.Delta, 0));
    }

    /// <summary>
    /// The two spinners refer to each other, the wheel by the id of a component (4) and the hub by
    /// the id of an object (1), where the spinner on that object is meant. The wheel's link points
    /// forward to something that is defined later. The comma after the last object is there as well
    /// and must be accepted.
    /// </summary>
    private const string Start = """
        { "names": ["first"], "objects": [
          { "id": 1, "name": "Wheel", "position": [0, 1, 5], "rotation": [0, 90, 0],
            "components": [ { "id": 2, "type": "SceneSpinner", "fields": { "speed": 30, "other": { "id": 4 } } } ] },
          { "id": 3, "name": "Hub", "parent": 1, "position": [1, 0, 0], "layer": 4, "tag": "hub",
            "components": [ { "id": 4, "type": "SceneSpinner", "enabled": false, "fields": { "other": { "id": 1 } } } ] },
        ] }
        """;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASceneWrittenByHandRunsWithoutAWindow(bool isBegunAhead)
    {
        using var files = new ContentFiles().With("Scenes/start.scene", Start);
        using var world = files.Open();
        Scenes.Load("first");
        // Loading waits for the next step, so the wheel can't be there yet.
        Assert.Null(world.Find("Wheel"));
        // The pattern matches whatever BeginAhead returns and merely gives it a name. The wait
        // ends as soon as the work is done, and fails the test after a minute.
        if (isBegunAhead && world.BeginAhead(0.1f) is var begun)
            Assert.True(SpinWait.SpinUntil(() => begun.IsCompleted, 60_000));
        Assert.Equal(isBegunAhead, world.Find("Wheel") != null);
        world.Pass(1, frame: 0.1f);

        var (wheel, hub) = (world.Find("Wheel")!, world.FindWithTag("hub")!);
        // The wheel starts at 90 degrees and turns by 30 a second for one second, which makes 120.
        Assert.Equal(120, wheel.Transform.EulerAngles.Y, 2);
        Assert.Same(hub.Get<SceneSpinner>(), wheel.Get<SceneSpinner>()!.other);
        Assert.Same(wheel.Get<SceneSpinner>(), hub.Get<SceneSpinner>()!.other);
        // The active scene is named after its file, not after the alias "first" it was loaded by.
        // The hub's file entry gives no speed, so the script's own 10 remains.
        Assert.Equal(("start", 4, 10f), (Scenes.Active.Name, hub.Layer, hub.Get<SceneSpinner>()!.speed));
        Assert.Empty(EngineLog.Lines);
    }

    private sealed class SceneOnlooker : Script
    {
        public Vector3 Seen;

        /// <summary>
        /// This is read once, when the script starts, so a camera that is moved into place later in
        /// the frame would leave a wrong value here for good.
        /// </summary>
        protected override void WhenStarted() => Seen = Camera.Main!.Transform.Position;
    }

    [Fact]
    public void TheCameraIsInPlaceWhenScriptsStartInTheFirstFrame()
    {
        // The onlooker comes first in the file, before the camera, its rig and the virtual camera
        // whose position is expected. So the result can't come from a lucky order of objects.
        using var files = new ContentFiles().With("a.scene", """
            { "objects": [ { "components": [ { "type": "SceneOnlooker" } ] },
              { "tag": "MainCamera", "components": [ { "type": "Camera" }, { "type": "CameraRig" } ] },
              { "position": [1, 2, 3], "components": [ { "type": "VirtualCamera" } ] } ] }
            """);
        using var world = files.Open();
        Scenes.Load("a");
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.Equal(new(1, 2, 3), world.Find<SceneOnlooker>()!.Seen);
    }

    /// <summary>Collects the reports of every <see cref="SceneDiary"/>, even after another scene was loaded.</summary>
    private sealed class SceneChronicle : Script
    {
        public readonly List<string> Lines = [];

        /// <summary>
        /// The diaries look the chronicle up in each callback, also while a scene is being
        /// replaced, so it has to survive the load.
        /// </summary>
        protected override void WhenCreated() => WorldObject.KeepAcrossLoads();
    }

    private sealed class SceneDiary : Script
    {
        public string name = "";

        /// <summary>
        /// The name of the active scene is read at the moment of the callback, so the list also
        /// shows when the active scene changes.
        /// </summary>
        private void Note(string what) => World.Current.Find<SceneChronicle>()!.Lines.Add($"{name} {what} ({Scenes.Active.Name})");

        protected override void WhenCreated() => Note("created");
        protected override void WhenEnabled() => Note("enabled");
        protected override void WhenStarted() => Note("started");
        protected override void EveryFrame() => Note("frame");
        protected override void WhenDisabled() => Note("disabled");
        protected override void WhenDestroyed() => Note("destroyed");
    }

    /// <summary>
    /// With two dollar signs only doubled braces insert a value, and the single ones stay as JSON.
    /// </summary>
    private static string Diary(string name) =>
        $$"""{ "objects": [ { "components": [ { "type": "SceneDiary", "fields": { "name": "{{name}}" } } ] } ] }""";

    [Fact]
    public void TheCallbacksOfASceneLoadComeInOrder()
    {
        using var files = new ContentFiles().With("a.scene", Diary("old")).With("b.scene", Diary("new")).With("c.scene", Diary("more"));
        using var world = files.Open();
        var told = world.Add().Add<SceneChronicle>().Lines;
        Scenes.Load("a");
        world.Step(0.1f);
        // The callbacks of the first load are dropped, so that the list begins with the second
        // one.
        told.Clear();

        Scenes.Load("b");
        Scenes.Loaded += (scene, mode) => told.Add($"notice {scene.Name} {mode}");
        // A name that doesn't exist is logged, and the load of "b" that was asked for before it
        // must still take place.
        Scenes.Load("nowhere");
        world.Step(0.1f);
        // The old scene is taken down while it is still the active one, and the new one is active
        // before its objects are created. The notice comes after they are enabled but before they
        // start, so a handler can still prepare them.
        Assert.Equal(["old disabled (a)", "old destroyed (a)", "new created (b)", "new enabled (b)", "notice b Single",
            "new started (b)", "new frame (b)"], told);
        Assert.Single(EngineLog.Lines, line => line.Text.Contains("nowhere"));

        told.Clear();
        Scenes.Load("c", LoadSceneMode.Additive);
        world.Step(0.1f);
        // An additive load leaves "b" active and its objects untouched: "new" is neither disabled
        // nor started again, and just gets its next frame.
        Assert.Equal(["more created (b)", "more enabled (b)", "notice c Additive", "more started (b)", "new frame (b)", "more frame (b)"], told);
    }

    /// <summary>
    /// Adds an object at an awkward moment, while the load is destroying the old scene. That object
    /// belongs to the old scene too and must not be left over.
    /// </summary>
    private sealed class Heir : Script
    {
        protected override void WhenDestroyed()
        {
            if (Name == "parent")
                World.Current.Add("heir");
        }
    }

    [Fact]
    public void AddingATransformReturnsTheOneThatTheObjectHas()
    {
        using var world = World.Create();
        var thing = world.Add();
        // An object has its transform from the beginning, and adding one through either overload
        // gives back that one instead of a second.
        Assert.Same(thing.Transform, thing.Add<Transform>());
        Assert.Same(thing.Transform, thing.Add(typeof(Transform)));
        Assert.Single(thing.Components);
    }

    [Fact]
    public void OnlyKeptObjectsSurviveALoad()
    {
        using var files = new ContentFiles().With("a.scene", """{ "objects": [ { "name": "a" } ] }""");
        using var world = files.Open();
        world.Add("parent").Add<Heir>();
        var kept = world.Add("kept");
        kept.KeepAcrossLoads();
        Scenes.Load("a");
        world.Step(0.1f);
        // Neither the parent nor the heir that was added during its destruction may be in the
        // list.
        Assert.Equal(["kept", "a"], world.Objects.Select(thing => thing.Name));
        // From here on the object belongs to the scene again, so the next load removes it along
        // with the earlier "a".
        kept.GiveBackToScene();
        Scenes.Load("a");
        world.Step(0.1f);
        Assert.Equal(["a"], world.Objects.Select(thing => thing.Name));
    }

    [Fact]
    public void CopiesAreLinkedAmongThemselvesAndToTheRestOfTheWorld()
    {
        // In the level, the first object places the template and changes some of its values. The
        // second has a "node" and so stands for the Hub that the template brings along, to which
        // it only adds a tag.
        using var files = new ContentFiles()
            .With("Templates/pair.template", Start)
            .With("level.scene", """
                { "objects": [
                  { "id": 1, "template": "Templates/pair.template", "name": "Pair", "position": [0, 0, 9],
                    "components": [ { "type": "SceneSpinner", "fields": { "speed": 5 } } ] },
                  { "id": 2, "parent": 1, "node": "Hub", "tag": "found" } ] }
                """);
        using var world = files.Open();
        var template = Assets.Load<WorldObject>("Templates/pair.template")!;
        // Both kinds of slashes must lead to the same loaded template, or else changes made to one
        // would be missing in the other.
        Assert.Same(template, Assets.Load<WorldObject>("Templates\\pair.template"));
        var outside = world.Add("outside").Add<SceneSpinner>();
        // The template now holds a link to itself and, in its child, one to an object outside. A
        // copy has to turn the first towards the copy and leave the second as it is.
        template.Get<SceneSpinner>()!.template = template;
        template.Child("Hub")!.Get<SceneSpinner>()!.other = outside;

        var copy = world.Copy(template, new(3, 0, 0), Quaternion.Identity);
        var (top, below) = (copy.Get<SceneSpinner>()!, copy.Child("Hub")!.Get<SceneSpinner>()!);
        Assert.Equal(("Wheel(Clone)", new Vector3(3, 0, 0)), (copy.Name, copy.Transform.Position));
        // The copy's wheel points to the copied hub instead of the template's, the hub still
        // points outside, and the plain value 30 is carried over.
        Assert.Equal((below, outside, 30f), (top.other, below.other, top.speed));
        Assert.Same(copy, top.template);
        // The template itself isn't part of the world, and the copy has another name, so nothing
        // called "Wheel" is found.
        Assert.Null(world.Find("Wheel"));

        Scenes.Load("level");
        world.Step(0.1f);
        var placed = world.Find("Pair")!;
        // The level's spinner entry has no id but changes the one from the template to 5. A count
        // of 2 would mean that it was added as another component.
        Assert.Equal((5f, 1), (placed.Get<SceneSpinner>()!.speed, placed.GetAll<SceneSpinner>().Count));
        Assert.Same(placed.Child("Hub"), world.FindWithTag("found"));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void NoWrongValueAnywhereInAFileCrashesTheLoad()
    {
        const string scene = """
            { "names": ["first"], "objects": [
              { "id": 1, "name": "Wheel", "tag": "t", "layer": 3, "active": true, "position": [0, 1, 5], "rotation": [0, 90, 0], "scale": [1, 1, 1],
                "components": [ { "id": 2, "type": "SceneSpinner", "enabled": true, "fields": {
                  "speed": 30, "other": { "id": 2 }, "template": { "asset": "pair.template" } } },
                  { "type": "Light", "fields": { "kind": "Sun", "color": "#ffffff", "mask": [1, 2] } } ] },
              { "id": 3, "parent": 1, "template": "pair.template" },
              { "id": 4, "parent": 3, "node": "Hub" } ] }
            """;
        using var files = new ContentFiles().With("pair.template", Start);
        // Each value is put in each place, whether or not it happens to fit there, as "x" does for
        // a name. So the test expects only that the load gets to its end, not that something is
        // logged.
        string[] wrong = ["null", "true", "-1", "1e99", "\"\"", "\"x\"", "[]", "[[]]", "{}", """{ "id": "x" }""", """{ "asset": 5 }"""];
        var places = new List<(int Start, int End)>();
        CollectValues(new Utf8JsonReader(Encoding.UTF8.GetBytes(scene)), places);
        // Guards the test itself: if the search found hardly any places, the loops below would
        // pass without trying much.
        Assert.InRange(places.Count, 40, 80);
        foreach (var (start, end) in places)
            foreach (var value in wrong)
            {
                files.With("level.scene", scene[..start] + value + scene[end..]);
                using var world = files.Open();
                Scenes.Load("level");
                world.Step(0.1f);
                Assert.Equal("level", Scenes.Active.Name);
            }
    }

    /// <summary>Finds where each value is in the text: the index of its first character, and the index after its last.</summary>
    private static void CollectValues(Utf8JsonReader reader, List<(int, int)> places)
    {
        while (reader.Read())
        {
            if (reader.TokenType is JsonTokenType.PropertyName or JsonTokenType.EndArray or JsonTokenType.EndObject)
                continue;
            // The copy skips to the end of a list or object, while the reader itself goes on into
            // it. So [0, 1, 5] gives four places: the whole list and each of its numbers.
            var whole = reader;
            whole.Skip();
            places.Add(((int)reader.TokenStartIndex, (int)whole.BytesConsumed));
        }
    }

    [Fact]
    public void ATemplateCannotContainItself()
    {
        // The two templates contain each other. Copying "a" must still give one "B" and a single
        // message, instead of going round forever.
        using var files = new ContentFiles()
            .With("a.template", """{ "objects": [ { "id": 1, "name": "A" }, { "parent": 1, "template": "b.template" } ] }""")
            .With("b.template", """{ "objects": [ { "id": 1, "name": "B" }, { "parent": 1, "template": "a.template" } ] }""");
        using var world = files.Open();
        var copy = world.Copy(Assets.Load<WorldObject>("a.template")!);
        Assert.NotNull(copy.Child("B"));
        Assert.Contains("contain itself", Assert.Single(EngineLog.Lines).Text);
    }

    /// <summary>
    /// Each row holds a broken object, a text that tells where the mistake is, and a text that
    /// helps to mend it. For the misspelt "postion", the message has to name both that word and the
    /// right "position".
    /// </summary>
    [Theory]
    [InlineData("""{ "name": "Wheel", "layer": 40 }""", "layer", "0 to 31")]
    [InlineData("""{ "name": "Wheel", "postion": [0, 0, 0] }""", "postion", "position")]
    [InlineData("""{ "name": "Wheel", "position": [0, "up", 0] }""", "position", "[x, y, z]")]
    [InlineData("""{ "name": "Wheel", "parent": 77 }""", "Wheel", "77")]
    [InlineData("""{ "name": "Wheel", "template": "Templates/none.template" }""", "Wheel", "Templates/none.template")]
    [InlineData("""{ "name": "Wheel", "template": "../outside.template" }""", "Wheel", "../outside.template")]
    [InlineData("""{ "name": "Wheel", "components": [ { "type": "Spiner" } ] }""", "Wheel", "Spiner")]
    [InlineData("""{ "name": "Wheel", "components": [ { "type": "SceneSpinner", "fields": { "speed": "fast" } } ] }""", "SceneSpinner, speed", "a number")]
    [InlineData("""{ "name": "Wheel", "components": [ { "type": "SceneSpinner", "fields": { "sped": 3 } } ] }""", "SceneSpinner, sped", "speed")]
    [InlineData("""{ "name": "Wheel", "components": [ { "type": "SceneSpinner", "fields": { "other": { "id": 9 } } } ] }""", "SceneSpinner, other", "9")]
    [InlineData("""{ "name": "Wheel", "components": [ { "type": "SceneSpinner", "fields": { "other": 9 } } ] }""", "SceneSpinner, other", "id")]
    [InlineData("""{ "name": "Wheel", "components": 5 }""", "Wheel", "list")]
    [InlineData("""7""", "level.scene", "{ … }")]
    public void AMistakeIsLoggedWithItsPlaceAndTheRestIsLoaded(string broken, string place, string expected)
    {
        using var files = new ContentFiles().With("level.scene",
            $$"""{ "objects": [ {{broken}}, { "name": "Rest", "components": [ { "type": "SceneSpinner" } ] } ] }""");
        using var world = files.Open();
        Scenes.Load("level");
        world.Step(0.1f);

        // Exactly one line may be logged, so a mistake must not cause further messages down the
        // road. The line begins with the file's name.
        var line = Assert.Single(EngineLog.Lines);
        Assert.StartsWith("level.scene", line.Text);
        Assert.Contains(place, line.Text);
        Assert.Contains(expected, line.Text);
        Assert.NotNull(world.Find("Rest")?.Get<SceneSpinner>());
    }

    [Fact]
    public void ABrokenModelIsLoggedAndTheRestIsLoaded()
    {
        // The broken model is used twice, as the mesh of a collider and as an object of its own,
        // and the object after them must still appear.
        using var files = new ContentFiles().With("x.glb", "garbage").With("a.scene", """
            { "objects": [
              { "name": "ground", "components": [ { "type": "MeshCollider", "fields": { "mesh": { "asset": "x.glb" } } } ] },
              { "model": "x.glb" }, { "name": "last" } ] }
            """);
        using var world = files.Open();
        Scenes.Load("a");
        world.Step(0.1f);
        Assert.NotNull(world.Find("last"));
        // Both uses together may report the broken file just once. The condition looks at that
        // message alone, so other lines don't matter here.
        Assert.Single(EngineLog.Lines, line => line.Level == LogLevel.Error && line.Text.StartsWith("x.glb: expected a model"));
    }
}
