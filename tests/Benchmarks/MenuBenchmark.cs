/*
 * Open fills a scrolling box with choices and lets it run for a while, then Frame measures single
 * steps of the world with the box still open. The setup runs for each combination of entry count
 * and GUI system, because the system is chosen before the world starts.
 */
using System.Linq;
using BenchmarkDotNet.Attributes;
using Halden;
using TarvFramework;

/// <summary>Measures a frame with an open bag, in each of the two GUI systems. About twelve of the bag's entries are visible.</summary>
[MemoryDiagnoser, MinColumn]
public class MenuBenchmark
{
    private World world = null!;

    [Params(10, 1000)]
    public int Entries { get; set; }

    [Params(GUISystemType.LegacyGUI, GUISystemType.NewUI)]
    public GUISystemType Gui { get; set; }

    [GlobalSetup]
    public void Open()
    {
        world = World.Create();
        new ProjectBuilder()
            .With<MenuSettings>(settings => settings.guiSystemType = Gui)
            .With<GUIBoxesSettings>(section => section.data = [new("Bag") { heightAdjustment = BoxHeightAdjustment.Scroll, boxBounds = new(100, 100, 500, 800) }])
            .Start(world);
        world.Step(0.02f);
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new DialogueContent("", "Bag", [.. Enumerable.Range(0, Entries).Select(static id => new ChoiceContent($"Thing {id}", info: $"{id % 99}"))]);
        box.InitIn();
        // One second of game time, 50 steps of 0.02, passes here, which keeps the opening of the
        // box out of the measurement.
        for (var i = 0; i < 50; i++)
            world.Step(0.02f);
    }

    [GlobalCleanup]
    public void Close() => world.Dispose();

    [Benchmark]
    public void Frame() => world.Step(0.02f);
}
