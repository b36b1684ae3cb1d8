/*
 * Fill puts items into a hero's bag, ten times for each kind, so a larger bag has more kinds. Even
 * kinds use the type Add and odd ones AutoStack, and each benchmark uses a kind from the middle of
 * one sort. Both take out the 2 items they put in, so the bag doesn't grow from call to call.
 */
using System.Linq;
using BenchmarkDotNet.Attributes;
using Halden;
using TarvFramework;

/// <summary>Adds and removes stacks in bags of 100 and of 10,000 stacks. This must take the same time in both bags.</summary>
[MemoryDiagnoser]
public class InventoryBenchmark
{
    private const int StacksOfOne = 10;

    private World world = null!;
    private Inventory bag = null!;
    private int middle;

    [Params(100, 10_000)]
    public int Stacks { get; set; }

    [GlobalSetup]
    public void Fill()
    {
        world = World.Create();
        var kinds = Stacks / StacksOfOne;
        new ProjectBuilder()
            .With<ItemsSettings>(section => section.data = [.. Enumerable.Range(0, kinds).Select(id => new Item($"Item {id}")
                { overrideInventoryAddType = true, inventoryAddType = id % 2 == 0 ? InventoryAddType.Add : InventoryAddType.AutoStack })])
            .With<CombatantsSettings>(section => section.data = [new("Hero") { noStatusDevelopment = true }])
            .Start(world);
        Tarv.Game.Running = true;
        var hero = Tarv.Combatants.Create(0, Tarv.Game.ActiveGroup)!;
        hero.Init();
        bag = hero.Inventory;
        for (var i = 0; i < Stacks; i++)
            bag.Add(new ItemShortcut(i % kinds, 3), markNewContent: true);
        // Rounds down to an even number: 10 kinds give 5 / 2 * 2 = 4, and 1000 give 500. The next
        // kind, middle + 1, is therefore odd and still exists.
        middle = kinds / 2 / 2 * 2;
    }

    [GlobalCleanup]
    public void Clean() => world.Dispose();

    [Benchmark]
    public void AddAndRemove()
    {
        var stack = new ItemShortcut(middle, 2);
        bag.Add(stack, markNewContent: true);
        bag.Remove(stack, 2);
    }

    [Benchmark]
    public void MergeAndTakeOut()
    {
        bag.Add(new ItemShortcut(middle + 1, 2), markNewContent: true);
        bag.Remove(new ItemShortcut(middle + 1, 2), 2);
    }
}
