/*
 * Fill gives each cell of a square grid a random type and writes the matching cost into an array,
 * so both benchmarks search the same terrain from the first cell to the last. OnTheGrid asks the
 * engine's path finder, while Plain runs A* on cell numbers, counted row by row. Both reuse their
 * lists and return the length of the way, so the search has a result that is used.
 */
using System;
using System.Collections.Generic;
using BenchmarkDotNet.Attributes;
using Halden;
using TarvFramework;

/// <summary>Measures the search for a path across a large battle grid, compared with plain A* on an array.</summary>
[MemoryDiagnoser, MinColumn]
public class GridWayBenchmark
{
    private const int Size = 50;

    private readonly float[] costs = new float[Size * Size], known = new float[Size * Size];
    private readonly int[] cameFrom = new int[Size * Size];
    private readonly PriorityQueue<int, float> open = new();
    private readonly List<int> plainWay = [];
    private readonly List<BattleGridCellComponent> way = [];
    private World world = null!;
    private BattleGridPathFinder finder = null!;
    private Combatant walker = null!;
    private BattleGridCellComponent goal = null!;

    [GlobalSetup]
    public void Fill()
    {
        world = World.Create();
        new ProjectBuilder()
            .With<BattleGridCellTypesSettings>(section => section.data = [new("Free"), new("Grass") { moveCost = new(2) }, new("Mud") { moveCost = new(3) }])
            .With<CombatantsSettings>(section => section.data = [new("Walker")])
            .Start(world);
        var grid = world.Add("Grid").Add<BattleGridComponent>();
        (grid.rows, grid.columns, grid.rayLayerMask) = (Size, Size, default);
        BattleGridGenerator.Generate(grid);
        // The fixed seed gives each run the same terrain.
        var chance = new Random(1);
        for (var i = 0; i < costs.Length; i++)
        {
            grid.GetCell(i / Size, i % Size)!.cellTypeID = chance.Next(3);
            // Must agree with the move costs set above: type 1, Grass, costs 2 and type 2, Mud,
            // costs 3.
            costs[i] = 1 + grid.GetCell(i / Size, i % Size)!.cellTypeID;
        }
        walker = Tarv.Combatants.Create(0, new Group(1))!;
        walker.GridCell = grid.GetCell(0, 0);
        goal = grid.GetCell(Size - 1, Size - 1)!;
        finder = new();
    }

    [GlobalCleanup]
    public void Close() => world.Dispose();

    [Benchmark]
    public int OnTheGrid()
    {
        finder.CreatePathTo(walker, goal);
        finder.GetPath(goal, way);
        return way.Count;
    }

    [Benchmark(Baseline = true)]
    public int Plain()
    {
        // Forgets the costs of the previous search. The array cameFrom can keep its old values,
        // because the way back only passes cells that this search has entered.
        Array.Fill(known, float.MaxValue);
        open.Clear();
        known[0] = 0;
        open.Enqueue(0, 0);
        while (open.TryDequeue(out var cell, out _) && cell != costs.Length - 1)
        {
            var (row, column) = (cell / Size, cell % Size);
            // The checks of the column keep a step from wrapping into another row: cell 49 + 1
            // would be the start of row 1.
            if (row > 0)
                Enter(cell, cell - Size);
            if (column < Size - 1)
                Enter(cell, cell + 1);
            if (row < Size - 1)
                Enter(cell, cell + Size);
            if (column > 0)
                Enter(cell, cell - 1);
        }
        plainWay.Clear();
        // Follows the cells back from the goal. The start is left out, so the count is the number
        // of steps.
        for (var cell = costs.Length - 1; cell != 0; cell = cameFrom[cell])
            plainWay.Add(cell);
        plainWay.Reverse();
        return plainWay.Count;
    }

    private void Enter(int from, int cell)
    {
        var cost = known[from] + costs[cell];
        if (cost >= known[cell])
            return;
        (known[cell], cameFrom[cell]) = (cost, from);
        // Adds the steps still needed without obstacles, 49 + 49 = 98 from cell 0. As a step costs
        // at least 1, this never overestimates, so the way found is a cheapest one. A cell can be
        // queued twice; its outdated entry improves nothing later.
        open.Enqueue(cell, cost + (Size - 1 - cell / Size) + (Size - 1 - cell % Size));
    }
}
