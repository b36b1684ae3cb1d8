/*
 * Runs the public, concrete components of the engine through storing, loading, copying and
 * destroying. Reflection finds them, so a new component is covered without a change here. The
 * second test relies on weak references and a separate method, so that the test itself keeps no
 * copy alive.
 */
using System;
using System.Linq;
using System.Runtime.CompilerServices;
using Xunit;

namespace Halden.Tests;

public class AllComponentsTests
{
    /// <summary>
    /// Transform is left out because an object has one from the start.
    /// </summary>
    public static TheoryData<string> Components => [.. typeof(World).Assembly.GetTypes()
        .Where(type => typeof(Component).IsAssignableFrom(type) && type is { IsAbstract: false, IsPublic: true } && type != typeof(Transform))
        .Select(type => type.Name)];

    [Theory]
    [MemberData(nameof(Components))]
    public void EveryComponentCanBeStoredLoadedAndCopied(string name)
    {
        var type = typeof(World).Assembly.GetType("Halden." + name)!;
        using var files = new ContentFiles();
        using (var tool = files.Open(editor: true))
        {
            tool.Add("thing").Add(type);
            Scenes.Store("a.scene");
        }
        using var world = files.Open();
        Scenes.Load("a");
        world.Step(0.02f);
        world.Copy(world.Find("thing")!).Name = "copy";
        world.Step(0.02f);
        Assert.NotNull(world.Find("copy")!.Get(type));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    private sealed class Busy : Script
    {
        /// <summary>
        /// This call is still repeating when the copy is destroyed, and it must not keep the script
        /// in memory.
        /// </summary>
        protected override void WhenStarted() => CallEvery("Nothing", 0, 0.1f);

        private void Nothing() { }
    }

    [Fact]
    public void DestroyedObjectsAreReleasedFromMemory()
    {
        using var world = World.Create();
        var original = world.Add("original");
        original.Add<Busy>();
        foreach (var type in typeof(World).Assembly.GetTypes())
            if (typeof(Component).IsAssignableFrom(type) && type is { IsAbstract: false, IsPublic: true } && type != typeof(Transform))
                world.Add(type.Name, original).Add(type);
        var copies = MakeAndDestroy(world, original);
        world.Pass(0.5f, frame: 0.1f);
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // The second collection frees objects that were only waiting for their finalizers.
        GC.Collect();
        // Comparing names instead of a count makes a failure show which components survived.
        Assert.Equal([], copies.Where(copy => copy.IsAlive).Select(copy => copy.Target!.ToString()).Distinct());
    }

    /// <summary>
    /// Must not be inlined: its locals would then belong to the caller and could keep the copies
    /// reachable during the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference[] MakeAndDestroy(World world, WorldObject original)
    {
        var copies = Enumerable.Range(0, 5).Select(_ => world.Copy(original)).ToArray();
        world.Step(0.1f);
        world.Step(0.1f);
        var all = copies.SelectMany(copy => copy.AllInChildren<Component>()).Select(part => new WeakReference(part)).ToArray();
        foreach (var copy in copies)
            EngineObject.Destroy(copy);
        world.Step(0.1f);
        return all;
    }
}
