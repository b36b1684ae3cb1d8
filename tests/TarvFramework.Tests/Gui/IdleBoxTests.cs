/*
 * Checks the per-frame cost of an open GUI box under both GUI systems. One test compares the bytes
 * a frame allocates before and after a box opens, the other compares vertex counts of a short and
 * a long list. Worlds are disposed after use, so that nothing drawn earlier is counted.
 */
using System;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class IdleBoxTests
{
    /// <summary>A player may read in a box for minutes, so even a little garbage every frame would add up.</summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void AnUnchangedBoxAllocatesNothing(GUISystemType type)
    {
        using var world = BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = type), () => new GUIBoxSetting("Menu"));
        // Taken before the box exists. Both values must be 0, so a failure shows whether the world
        // or the box allocates.
        var quiet = Measure(world);
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new DialogueContent("Choose #game.time#", "Kenji", [new("Rice"), new("Tea")]);
        box.InitIn();
        Assert.Equal((0, 0), (quiet, Measure(world)));
    }

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void ContentScrolledOutOfSightIsNotDrawn(GUISystemType type)
    {
        // This holds only if 20 entries already overflow the box.
        Assert.Equal(Corners(20), Corners(200));

        int Corners(int entries)
        {
            using var world = BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = type),
                () => new GUIBoxSetting("Bag") { heightAdjustment = BoxHeightAdjustment.Scroll });
            var box = Tarv.GUIBoxes.Create(0);
            box.Content = new DialogueContent("", "", [.. Enumerable.Range(0, entries).Select(static _ => new ChoiceContent("Rice"))]);
            box.InitIn();
            world.Pass(0.4f);
            // Adding both sources lets one count serve either GUI system.
            return world.Drawing.Canvases.Vertices.Length + world.Drawing.Gui.Vertices.Length;
        }
    }

    /// <summary>Returns how many bytes a typical frame allocates: the median of 61 frames.</summary>
    internal static long Measure(World world)
    {
        var frames = new long[61];
        for (var i = 0; i < frames.Length; i++)
            frames[i] = Allocated.By(() => world.Step(0.02f));
        Array.Sort(frames);
        // The middle of 61 sorted values: up to 30 allocating frames still give 0.
        return frames[30];
    }
}
