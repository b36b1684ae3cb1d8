/*
 * Checks where navigation markers appear when their goal lies in another scene: at the exits of
 * the current scene that lead there, by the chosen kind of search. Start builds a small network of
 * scenes and enters scene A. The tests then set a marker and read the visible places through
 * Shown. They also change conditions, quests or objects, because the markers have to follow such
 * changes.
 */
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class NavigationTests
{
    /// <summary>
    /// The X of an exit serves as its name in the expected results, so the exits of scene A need
    /// different values.
    /// </summary>
    private static SceneConnectionSceneChanger Exit(float x, params string[] scenes) =>
        new() { position = new(x, 0, 0), target = [.. scenes.Select(scene => new SceneTarget(scene, 0))] };

    /// <summary>
    /// From A, exits 1 and 4 lead to B, 2 to D, and 3 to X or C. B and D lead on to C. The tests
    /// give no files for the other scenes, so the search has to work from the connections alone.
    /// </summary>
    private static World Start(ContentFiles files, SceneConnectionSearch search)
    {
        var world = files.With("A.scene", """{ "objects": [] }""").Open();
        new ProjectBuilder().With<SceneConnectionSettings>(section =>
        {
            var barred = Exit(1, "B");
            // With isValid = false, the exit is open until "barred" becomes true.
            barred.variableCondition.gameVariable = [new() { key = new("barred"), type = GameVariableType.Bool, isValid = false }];
            section.connectionSearch = search;
            section.connections = [new("A", [barred, Exit(2, "D"), Exit(3, "X", "C")]), new("B", [Exit(9, "A", "C")])];
            // Scanned connections add to those entered by hand: exit 4 joins the others of scene A
            // and comes after them.
            section.scannedConnections = [new("D", [Exit(9, "C")]), new("A", [Exit(4, "B")])];
        }).Start(world);
        Scenes.Load("A");
        world.Step(0.02f);
        world.Step(0.02f);
        return world;
    }

    /// <summary>
    /// One marker can stand for several places, so the places of all markers are put into one list,
    /// in their order.
    /// </summary>
    private static float[] Shown() =>
        [.. Tarv.Game.Scene.GetNavigationMarkers("goal").SelectMany(marker => Enumerable.Range(0, marker.Count).Select(index => marker[index].X))];

    /// <summary>
    /// One gives the first of the shortest ways, and Multi gives all that are equally short. All
    /// adds the longer ones behind: exit 3 reaches C directly, while 1, 2 and 4 need a second
    /// scene. A goal in the current scene is shown at its own place, 7.
    /// </summary>
    [Theory]
    [InlineData(SceneConnectionSearch.One, "C", new float[] { 3 })]
    [InlineData(SceneConnectionSearch.Multi, "C", new float[] { 3 })]
    [InlineData(SceneConnectionSearch.All, "C", new float[] { 3, 1, 2, 4 })]
    [InlineData(SceneConnectionSearch.One, "B", new float[] { 1 })]
    [InlineData(SceneConnectionSearch.Multi, "B", new float[] { 1, 4 })]
    [InlineData(SceneConnectionSearch.All, "nowhere", new float[0])]
    [InlineData(SceneConnectionSearch.One, "A", new float[] { 7 })]
    public void AMarkerInAnotherSceneIsShownAtTheExitsThatLeadThere(SceneConnectionSearch search, string scene, float[] expected)
    {
        using var files = new ContentFiles();
        using var world = Start(files, search);
        Tarv.Game.Scene.SetNavigationMarker("m", new() { markerType = "goal", sceneName = scene, position = new Vector3(7, 0, 0) });
        Assert.Equal(expected, Shown());
    }

    [Fact]
    public void ABlockedExitIsNotShownAndMarkersAreSaved()
    {
        using var files = new ContentFiles();
        using var world = Start(files, SceneConnectionSearch.Multi);
        Tarv.Game.Scene.SetNavigationMarker("m", new() { markerType = "goal", sceneName = "B" });
        Tarv.Game.Variables.Set("barred", true);
        Assert.Equal([4], Shown());
        var saved = Tarv.Game.Scene.SaveGame();
        // The marker is removed before loading, so it can only come back from the saved data.
        Tarv.Game.Scene.RemoveNavigationMarker("m");
        Assert.Empty(Shown());
        Tarv.Game.Scene.LoadGame(saved);
        Assert.Equal([4], Shown());
    }

    /// <summary>
    /// The quest has no marker of its own. But it opens another exit when it begins, and the markers then have to lead there.
    /// </summary>
    [Fact]
    public void AQuestCanOpenAnExit()
    {
        using var files = new ContentFiles();
        using var world = Start(files, SceneConnectionSearch.One);
        Tarv.SceneConnections.connections[0].sceneChanger[0].questCondition.questStatus = [new()];
        Tarv.Game.Scene.SetNavigationMarker("m", new() { markerType = "goal", sceneName = "B" });
        // Exit 1 waits for the quest, so the equally short exit 4 takes its place. Once the quest
        // has begun, exit 1 is first again.
        Assert.Equal([4], Shown());
        Tarv.Game.Running = true;
        Tarv.Game.Quests.AddQuest(0);
        world.Step(0.02f);
        Assert.Equal([1], Shown());
    }

    [Fact]
    public void APickedHerbHasNoMarkerAnyMore()
    {
        using var files = new ContentFiles();
        using var world = Start(files, SceneConnectionSearch.One);
        for (var x = 1; x <= 3; x++)
            world.Add("Herb").Transform.Position = new(x, 0, 0);
        // With multiple set, each object called Herb gets a place of its own.
        Tarv.Game.Scene.SetNavigationMarker(
            "m", new() { markerType = "goal", sceneName = "A", isFindObject = true, findObject = new() { name = "Herb", multiple = true } });
        Assert.Equal([1, 2, 3], Shown());
        EngineObject.Destroy(world.Find("Herb")!);
        // The destroyed herb is gone after a frame, and its marker must go with it.
        world.Step(0.02f);
        Assert.Equal([2, 3], Shown());
    }
}
