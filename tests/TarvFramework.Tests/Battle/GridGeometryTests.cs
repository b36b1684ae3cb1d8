/*
 * Compares the geometry of small generated grids with cells and angles worked out by hand:
 * coordinates, neighbours, directions, ranges, rings, masks, lines and line of sight. A test
 * builds its own GridField, changes settings or single cells, asks a helper or a range setting for
 * cells, and compares them, often as text from GridField.Write, so the order of the cells counts
 * too. Settings that shape the cells go into the constructor's callback, because it runs before
 * the cells are generated. Cell types and the rules for distance or sight can also change later,
 * and some tests depend on such changes adding up.
 */
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace TarvFramework.Tests;

public class GridGeometryTests
{
    /// <summary>
    /// The last two values are the coordinates of the cells below and to the right of cell 00.
    /// Hexagonal coordinates add up to 0, so one step changes two parts, while a square grid leaves
    /// z at 0.
    /// </summary>
    [Theory]
    [InlineData(BattleGridType.Square, HexagonalGridType.HorizontalEven, "(x=1,y=0,z=0)", "(x=0,y=1,z=0)")]
    [InlineData(BattleGridType.Hexagonal, HexagonalGridType.HorizontalEven, "(x=-1,y=0,z=1)", "(x=1,y=-1,z=0)")]
    [InlineData(BattleGridType.Hexagonal, HexagonalGridType.HorizontalOdd, "(x=0,y=-1,z=1)", "(x=1,y=-1,z=0)")]
    [InlineData(BattleGridType.Hexagonal, HexagonalGridType.VerticalEven, "(x=0,y=-1,z=1)", "(x=1,y=0,z=-1)")]
    [InlineData(BattleGridType.Hexagonal, HexagonalGridType.VerticalOdd, "(x=0,y=-1,z=1)", "(x=1,y=-1,z=0)")]
    public void NeighboursLieOneCellApartInEveryLayout(BattleGridType type, HexagonalGridType layout, string below, string right)
    {
        using var field = new GridField(system => (system.gridSettings.type, system.gridSettings.hexagonalType) = (type, layout));
        Assert.Equal((below, right), (field[1, 0].CubeCoord.ToString(), field[0, 1].CubeCoord.ToString()));
        var cells = new List<BattleGridCellComponent>();
        field.Grid.GetCells(cells, null);
        foreach (var cell in cells)
        {
            // Looking up a cell by its own coordinate has to lead back to the same object, so no
            // two cells may share a coordinate.
            Assert.Same(cell, field.Grid.GetCell(cell.CubeCoord));
            var neighbours = new List<BattleGridCellComponent>();
            // Diagonals stay out, because on a square grid they would lie about 2.83 units away
            // and fail the distance check below.
            BattleGridHelper.GetNeighbourCells(cell, neighbours, addBlocked: true, addNotPassable: true, allowSquareDiagonal: false);
            foreach (var neighbour in neighbours)
            {
                Assert.Equal(1, cell.CubeCoord.Distance(neighbour.CubeCoord));
                // Cells are two units apart. The extra 0.01 only absorbs rounding.
                Assert.True(Vector3.Distance(cell.Transform.Position, neighbour.Transform.Position) < 2.01f);
            }
        }
    }

    [Fact]
    public void DirectionsAndAnglesTurnClockwise()
    {
        using var field = new GridField();
        var settings = Tarv.BattleSystem.gridSettings;
        // A square grid has four directions here, 90 degrees apart: -10 is nearest to direction 0,
        // 90 is direction 1, and direction -1 wraps to 270. 315 / 90 is 3.5, and the expected 4
        // shows that a result can be one full turn instead of 0.
        Assert.Equal((0, 1, 4, 270), (BattleGridHelper.AngleToDirection(-10, allowSquareDiagonal: false), BattleGridHelper.AngleToDirection(90, allowSquareDiagonal: false),
            BattleGridHelper.AngleToDirection(315, allowSquareDiagonal: true), BattleGridHelper.DirectionToAngle(-1)));
        // With diagonals as single steps there are eight directions, 45 degrees apart, so 315
        // becomes direction 7 and direction 1 becomes 45 degrees.
        settings.squareDiagonalDistanceOne = true;
        Assert.Equal((7, 45), (BattleGridHelper.AngleToDirection(315, allowSquareDiagonal: true), BattleGridHelper.DirectionToAngle(1)));
        settings.type = BattleGridType.Hexagonal;
        Assert.Equal(330, BattleGridHelper.DirectionToAngle(0));
        // Rotate(1) is one step clockwise. The last pass asks for direction 6, which has to wrap
        // to direction 0.
        for (var i = 0; i < 6; i++)
            Assert.Equal(BattleGridHelper.GetDirection(i + 1).ToString(), BattleGridHelper.GetDirection(i).Rotate(1).ToString());
        // The point lies halfway between two cells. Rounding each part alone could give a sum
        // other than 0, so one part has to be corrected; here x goes down to 0 and y goes up to 1.
        Assert.Equal("(x=0,y=1,z=-1)", CubeCoord.Round(new(0.5f, 0.5f, -1)).ToString());
        settings.hexagonalType = HexagonalGridType.VerticalOdd;
        // Direction 0 points to 0 degrees in this layout and covers 30 degrees to each side, so 29
        // still belongs to it and 31 to direction 1.
        Assert.Equal((0, 0, 1), (BattleGridHelper.DirectionToAngle(0), BattleGridHelper.AngleToDirection(29, allowSquareDiagonal: true), BattleGridHelper.AngleToDirection(31, allowSquareDiagonal: true)));
    }

    /// <summary>
    /// If a diagonal step counts as two, only the four straight neighbours lie at distance 1. If it
    /// counts as one, the corners join them, unless blockDiagonalDistance1 removes them again. A
    /// range contains its origin and comes row by row; a ring leaves the origin out and runs
    /// clockwise from the left side.
    /// </summary>
    [Theory]
    [InlineData(false, false, "23 32 33 34 43", "32 23 34 43")]
    [InlineData(true, false, "22 23 24 32 33 34 42 43 44", "42 32 22 23 24 34 44 43")]
    [InlineData(true, true, "23 32 33 34 43", "32 23 34 43")]
    public void RangesAndRingsDependOnWhatADiagonalStepCounts(bool diagonalIsOne, bool blockDiagonal, string range, string ring)
    {
        using var field = new GridField(system => system.gridSettings.squareDiagonalDistanceOne = diagonalIsOne);
        Assert.Equal((range, ring), (Cells(GridShapeType.Range), Cells(GridShapeType.Ring)));

        string Cells(GridShapeType type)
        {
            var cells = new List<BattleGridCellComponent>();
            new GridRangeSetting { gridShapeType = type, blockDiagonalDistance1 = blockDiagonal }.GetCells(field[3, 3], cells, null);
            return GridField.Write(cells);
        }
    }

    [Fact]
    public void AHexagonalRingHasSixSides()
    {
        using var field = new GridField(system => system.gridSettings.type = BattleGridType.Hexagonal);
        var (ring, range) = (new List<BattleGridCellComponent>(), new List<BattleGridCellComponent>());
        BattleGridHelper.GetRing(field[3, 3], 2, ring, addOrigin: true, addBlocked: true, addNotPassable: true, allowSquareDiagonal: true);
        BattleGridHelper.GetRange(field[3, 3], 2, range, addOrigin: true, addBlocked: true, addNotPassable: true, allowSquareDiagonal: true);
        // A ring at distance 2 has 6 * 2 = 12 cells, and the range has 1 + 6 + 12 = 19. The ring
        // leaves out its middle although addOrigin is true.
        Assert.Equal((12, 19), (ring.Count, range.Count));
        Assert.All(ring, cell => Assert.Equal(2, field[3, 3].CubeCoord.Distance(cell.CubeCoord)));
    }

    [Fact]
    public void DiagonalStepsDontCutBlockedCorners()
    {
        using var field = new GridField();
        field[2, 3].cellTypeID = GridField.Wall;
        // The wall on 23 is missing itself, and it also removes 22 and 24, because a step to them
        // would cut its corner.
        Assert.Equal("34 44 43 42 32", Neighbours());
        (field[2, 3].ownBlockedSettings, field[2, 3].blocked, field[2, 3].blockDiagonalMove) = (true, true, false);
        // The cell's own settings now replace those of its type. 23 is still blocked, but no
        // longer stops diagonal steps, so only 22 and 24 return.
        Assert.Equal("24 34 44 43 42 32 22", Neighbours());

        string Neighbours()
        {
            var cells = new List<BattleGridCellComponent>();
            BattleGridHelper.GetNeighbourCells(field[3, 3], cells, addBlocked: false, addNotPassable: false, allowSquareDiagonal: true);
            return GridField.Write(cells);
        }
    }

    [Fact]
    public void LinesNeverStepDiagonallyAndEndAtBlockedCells()
    {
        using var field = new GridField();
        // A diagonal step is split in two through a cell beside it: 00 to 11 goes through 01, and
        // 11 to 22 through 12.
        Assert.Equal("00 01 11 12 22", Line());
        field[1, 1].cellTypeID = GridField.Wall;
        // The blocked cell 11 isn't part of the line, and nothing behind it is either.
        Assert.Equal("00 01", Line());
        // Next and previous run through the grid row by row: after 56 comes 60, before 10 comes
        // 06, and before the first cell comes the last.
        Assert.Equal(("60", "06", "66"), (Write(BattleGridHelper.GetNextCell(field[5, 6])), Write(BattleGridHelper.GetPreviousCell(field[1, 0])),
            Write(BattleGridHelper.GetPreviousCell(field[0, 0]))));

        string Line()
        {
            var cells = new List<BattleGridCellComponent>();
            BattleGridHelper.GetLine(field[0, 0], field[2, 2], cells, ignoreBlocked: false);
            return GridField.Write(cells);
        }

        static string Write(BattleGridCellComponent? cell) => GridField.Write([cell!]);
    }

    [Fact]
    public void AMaskTurnsWithTheCombatantInItsMiddle()
    {
        using var field = new GridField();
        var range = new UseRangeSettings
        {
            rangeDefault = new()
            {
                type = BattleRangeType.Custom,
                custom = new() { gridSettings = new() { gridShapeType = GridShapeType.Mask, shapeLocalSpace = true, gridShapeMask = new() } },
            },
        };
        // This mask cell lies ahead of a user who looks along 0 degrees, which would be 23. Turned
        // by 90 degrees with the user, it covers 34 instead.
        range.rangeDefault.custom.gridSettings.gridShapeMask.cell[1].selected = true;
        var user = field.Put(field.Fight.Player, 3, 3);
        user.SpawnedObject!.Transform.EulerAngles = new(0, 90, 0);
        Tarv.Battle.Grid = field.Grid;
        Assert.Equal((true, false), (range.InRange(user, field[3, 4]), range.InRange(user, field[2, 3])));
        // A combatant has to get the same answer as the cell on which he stands.
        Assert.Equal((true, false), (range.InRange(user, field.AddEnemy(3, 4)), range.InRange(user, field.AddEnemy(2, 3))));
    }

    /// <summary>
    /// The arena that contains the grid can be turned, for example in the direction in which the player looks. The
    /// hero turns to each neighbouring cell, and an attack on the cell in front of him has to hit exactly that cell.
    /// </summary>
    [Theory]
    [InlineData(0, BattleGridType.Square), InlineData(90, BattleGridType.Square), InlineData(180, BattleGridType.Square)]
    [InlineData(30, BattleGridType.Square), InlineData(-110, BattleGridType.Square)]
    [InlineData(0, BattleGridType.Hexagonal), InlineData(90, BattleGridType.Hexagonal), InlineData(-110, BattleGridType.Hexagonal)]
    public void CombatantsFaceAndHitTheirTargetsOnATurnedGrid(float turn, BattleGridType type)
    {
        using var field = new GridField(system => system.gridSettings.type = type);
        field.Grid.Transform.EulerAngles = new(0, turn, 0);
        var hero = field.Put(field.Fight.Player, 3, 3);
        var body = hero.SpawnedObject!.Transform;
        var attack = new GridRangeSetting { gridShapeType = GridShapeType.Mask, shapeLocalSpace = true, gridShapeMask = new() };
        // Only the mask cell in direction 0 is selected. In local space that is the cell straight
        // ahead, whichever way the hero looks.
        foreach (var cell in attack.gridShapeMask.cell)
            cell.selected = $"{cell.coord}" == $"{BattleGridHelper.GetDirection(0)}";
        // The angle between neighbours gives the number of directions: 360 / 90 = 4 on the square
        // grid, 360 / 60 = 6 on the hexagonal one.
        for (var direction = 0; direction < 360 / BattleGridHelper.GetNeighbourAngle(); direction++)
        {
            var ahead = BattleGridHelper.GetNeighbourCell(hero.GridCell, direction)!;
            BattleGridHelper.RotateToPosition(hero, ahead.Transform.Position);
            AssertFaces();
            // Without this reset, the next check would pass on the rotation left by
            // RotateToPosition, even if RotateToDirection did nothing.
            body.EulerAngles = Vector3.Zero;
            BattleGridHelper.RotateToDirection(hero, direction);
            AssertFaces();
            // 20 degrees is less than half a step on both grids (45 and 30), so the nearest
            // direction is still the one he had.
            body.EulerAngles += new Vector3(0, 20, 0);
            body.EulerAngles = new(0, BattleGridHelper.GetDirectionRotation(body.WorldObject, GridDirectionRotationType.Nearest), 0);
            AssertFaces();

            void AssertFaces()
            {
                // The target is the offset between the two cells, added to the body's position, so
                // the check holds even if the body isn't exactly in the middle of its cell.
                Assert.Equal(0, VectorHelper.HorizontalAngle(body, body.Position + ahead.Transform.Position - hero.GridCell!.Transform.Position, HorizontalPlaneType.XZ), 0.1f);
                var hit = new List<BattleGridCellComponent>();
                attack.GetCells(hero.GridCell, hit, null);
                Assert.Equal([ahead], hit);
            }
        }
    }

    /// <summary>A shape is turned to one of four directions, and a diagonal lies exactly between two of them.</summary>
    [Fact]
    public void ADiagonalLookMeansTheSameDirectionOnEveryTurnedGrid()
    {
        using var field = new GridField(system => system.gridSettings.squareDiagonalDistanceOne = true);
        var hero = field.Put(field.Fight.Player, 3, 3);
        // A step of 7.5 has an exact float value, so the 48 turns from -180 to 172.5 don't drift.
        for (var turn = -180f; turn < 180; turn += 7.5f)
        {
            field.Grid.Transform.EulerAngles = new(0, turn, 0);
            BattleGridHelper.RotateToDirection(hero, 3);
            // Direction 3 of eight is 135 degrees, halfway between directions 1 and 2 of four. The
            // tie has to go to 2 on each turn, although rounding can push the computed angle to
            // either side.
            Assert.Equal((3, 2), (BattleGridHelper.GetCombatantDirection(hero, allowSquareDiagonal: true), BattleGridHelper.GetCombatantDirection(hero, allowSquareDiagonal: false)));
        }
    }

    /// <summary>Cells are always created along the world's axes, even if the arena is already turned.</summary>
    [Fact]
    public void OnlyTurnsAfterTheCellsWereCreatedCount()
    {
        using var field = new GridField();
        field.Grid.RemoveGrid();
        field.Grid.Transform.EulerAngles = new(0, 30, 0);
        // The grid is already turned by 30 degrees here, so that turn becomes the zero point for
        // directions: 33 to 35 still is direction 1 at 90 degrees.
        BattleGridGenerator.Generate(field.Grid);
        var hero = field.Put(field.Fight.Player, 3, 3);
        BattleGridHelper.RotateToPosition(hero, field[3, 5].Transform.Position);
        Assert.Equal(1, BattleGridHelper.GetCombatantDirection(hero, allowSquareDiagonal: false));
        Assert.Equal(90, hero.SpawnedObject!.Transform.EulerAngles.Y, 0.1f);
        // This combatant stands beside the grid, but can also look only in the grid's directions.
        Tarv.Battle.Grid = field.Grid;
        var guest = field.Fight.Begin()[0];
        guest.GridCell = null;
        // Only the 15 degrees since the cells were created count, so the directions lie at 15,
        // 105, 195 and 285. A look along the world's Z axis, 0 degrees, snaps to 15.
        field.Grid.Transform.EulerAngles = new(0, 45, 0);
        Tarv.Battle.UserLookAt(guest, guest.SpawnedObject!.Transform.Position + Vector3.UnitZ);
        Assert.Equal(15, guest.SpawnedObject.Transform.EulerAngles.Y, 0.1f);
    }

    [Fact]
    public void CombatantsAndWallsBlockTheLineOfSight()
    {
        using var field = new GridField();
        var sight = new GridRangeSetting { gridShapeType = GridShapeType.All, useLineOfSight = true };
        field.Put(field.Fight.Player, 3, 0);
        Assert.True(Sees());
        field.AddFriend(3, 2);
        Assert.False(Sees());
        // The friend on 32 is two cells from 30, just near enough to be ignored. This stays set,
        // so the later wall is the only reason why the view fails.
        sight.lineOfSight.losAlliedIgnoreDistance = 2;
        Assert.True(Sees());
        // A fence is blocked but passable, and doesn't stop the view. The wall below is blocked
        // and not passable, and does.
        field[3, 3].cellTypeID = GridField.Fence;
        Assert.True(Sees());
        field[3, 3].cellTypeID = GridField.Wall;
        Assert.False(Sees());
        field.AddEnemy(3, 5);
        (sight.gridShapeType, sight.gridRange) = (GridShapeType.Range, 6);
        var seen = new List<Combatant>();
        sight.GetCellCombatants(field[3, 0], seen, null);
        // Range 6 would reach the enemy on 35, but the wall on 33 hides him. The player on the
        // origin and the friend on 32 remain.
        Assert.Equal(2, seen.Count);

        bool Sees()
        {
            var cells = new List<BattleGridCellComponent>();
            sight.GetCells(field[3, 0], cells, null);
            return cells.Contains(field[3, 5]);
        }
    }
}
