/*
 * Checks the data behind the grid: settings read from older keys, the copying of a cell's events
 * and the size of a shape mask. The tests share no state of their own; each creates a world and
 * disposes of it.
 */
using Halden;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class GridDataTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // One old key leads to two forms. A stopDistance of 1 becomes a plain distance, while 3
        // becomes a custom range of 3 cells.
        var near = Read<GridMoveSettings>(("stopDistance", 1)).targetCells;
        var ring = Read<GridMoveSettings>(("stopDistance", 3)).targetCells;
        var use = Read<UseRangeSettings>(("field", true), ("fieldRange", Tree(("range", 7f))), ("phaseMin", true));
        var examine = Read<GridExamineSettings>(("showCellInfo", true), ("cellInfo", Tree(("guiBoxID", 4))));

        // Runs all checks even if one fails, so a single run shows every key that has lost its
        // meaning.
        Assert.Multiple(
            () => Assert.Equal((AIGridMoveRangeType.Distance, 1), (near.type, near.distance)),
            () => Assert.Equal((AIGridMoveRangeType.Custom, 3), (ring.type, ring.gridRange!.gridRange)),
            () => Assert.Equal((7, true), (use.rangeField!.custom!.maxRange!.range, use.rangePhase!.custom!.useMin)),
            () => Assert.Equal((4, 1), (examine.cellInfo[0].guiBoxID, examine.combatantInfoDisplay.Length)),
            () => Assert.Equal(2, Read<BattleRangeSetting>(("gridRange", 2)).gridSettings.gridRange),
            () => Assert.False(Read<GridRangeSetting>(("losBlockedCells", false)).lineOfSight.losBlockedCells),
            () => Assert.False(Read<Range>(("ignoreYDistance", false)).ignoreHeightDistance),
            () => Assert.Equal("Swamp", Read<BattleGridCellType>(("name", "Swamp")).languageInfo![0].name));
    }

    /// <summary>
    /// Two cells sharing one event object would change together when either is edited. The copy
    /// needs its own object, including the nested status effect with its values.
    /// </summary>
    [Fact]
    public void ACopiedCellHasEventsOfItsOwn()
    {
        using var world = World.Create();
        var cell = world.Add("Cell").Add<BattleGridCellComponent>();
        cell.cellEvent = [new() { abilityID = 3, statusEffect = new() { effectID = 5 } }];

        var copy = world.Copy(cell.WorldObject).Get<BattleGridCellComponent>()!;

        Assert.NotSame(cell.cellEvent[0], copy.cellEvent[0]);
        Assert.Equal((3, 5), (copy.cellEvent[0].abilityID, copy.cellEvent[0].statusEffect!.effectID));
    }

    /// <summary>
    /// The cell itself counts too: 1 + 8 neighbours on squares and 1 + 6 on hexagons. The mask
    /// takes no type as an argument, so the project's settings must be started before it is
    /// created.
    /// </summary>
    [Theory]
    [InlineData(BattleGridType.Square, 9)]
    [InlineData(BattleGridType.Hexagonal, 7)]
    public void AMaskContainsACellAndItsNeighbours(BattleGridType type, int cells)
    {
        using var world = World.Create();
        new ProjectBuilder().With<BattleSystemSettings>(settings => settings.gridSettings.type = type).Start(world);
        Assert.Equal(cells, new GridShapeMask().cell.Length);
    }
}
