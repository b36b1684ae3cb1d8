/*
 * Checks which cells a combatant can reach on a small square grid, what the way costs, and where
 * the AI's move settings lead. BattleGridPathFinder must create a range before its targets, paths
 * and costs are read, and again after the cells or settings change. Turning a range into a move
 * action reserves the goal, and ending its path puts the combatant there without playing any
 * frames. GridField.Write turns cells into text such as "01 02", row before column, which keeps
 * the expected paths readable.
 */
using System.Collections.Generic;
using Xunit;

namespace TarvFramework.Tests;

public class GridWayTests
{
    /// <summary>
    /// The player starts in the corner, so that a few cells are enough to block or lengthen every
    /// way out.
    /// </summary>
    [Fact]
    public void PathsLeadRoundWallsAndAvoidMud()
    {
        using var field = new GridField();
        var player = field.Put(field.Fight.Player, 0, 0);
        // Mud costs 2 and free cells cost 1. Through the mud, the way to [1, 2] costs 2 + 1 + 1 =
        // 4; the way round the other side of the wall would take five free cells.
        field[0, 1].cellTypeID = GridField.Mud;
        field[1, 1].cellTypeID = GridField.Wall;
        var finder = new BattleGridPathFinder(keepBlockedCells: true);
        finder.CreateMoveRange(player, MoveRangeType.Current, null, null);
        Assert.Equal(("01 02 12", 4f), (GridField.Write(finder.GetPath(field[1, 2])), finder.GetMoveCost(field[1, 2])));
        // The range is 5. The cell five steps down is just affordable, and the sixth is not.
        Assert.Equal((5f, false), (finder.GetMoveCost(field[5, 0]), finder.CheckCosts(field[6, 0])));
        // The player's own cell can be crossed but is no goal, so it is listed as passable and is
        // missing from the targets.
        Assert.Equal((true, "00"), (finder.BlockedCells.Contains(field[1, 1]), GridField.Write(finder.PassableCells)));
        Assert.DoesNotContain(field[0, 0], finder.AvailableTargets);

        // A friend blocks the path unless combatants may walk over the cells of their allies.
        field.AddFriend(1, 0);
        // The corner has only two neighbours. With a friend on one and an enemy on the other, no
        // target is left.
        field.AddEnemy(0, 1);
        finder.CreateMoveRange(player, MoveRangeType.All, null, null);
        Assert.Empty(finder.AvailableTargets);
        Tarv.BattleSystem.gridSettings.moveCommand.moveOverAllies = true;
        // The range has to be created again to take the new setting into account. The friend's
        // cell now leads to [2, 0], but is still no goal itself.
        finder.CreateMoveRange(player, MoveRangeType.Max, null, null);
        Assert.Equal((true, false), (finder.AvailableTargets.Contains(field[2, 0]), finder.AvailableTargets.Contains(field[1, 0])));
    }

    /// <summary>
    /// The obstacle on [0, 1] touches the diagonal from [0, 0] to [1, 1]. If it blocks diagonal
    /// moves, the path needs the extra step over [1, 0].
    /// </summary>
    [Theory]
    [InlineData(true, "10 11")]
    [InlineData(false, "11")]
    public void APathCutsACornerOnlyPastALowObstacle(bool isHigh, string way)
    {
        using var field = new GridField(system => system.gridSettings.moveCommand.squareDiagonalMove = true);
        var player = field.Put(field.Fight.Player, 0, 0);
        (field[0, 1].ownBlockedSettings, field[0, 1].blocked, field[0, 1].blockDiagonalMove) = (true, true, isHigh);
        var finder = new BattleGridPathFinder();
        finder.CreateMoveRange(player, MoveRangeType.Current, null, null);
        Assert.Equal(way, GridField.Write(finder.GetPath(field[1, 1])));
    }

    /// <summary>
    /// When steps cost nothing, a detour is as cheap as the direct way, and a search that compares
    /// only costs could link cells in a ring.
    /// </summary>
    [Fact]
    public void CellsWithoutAMoveCostDoNotLeadInCircles()
    {
        using var field = new GridField(system => (system.gridSettings.moveCommand.squareDiagonalMove, system.gridSettings.moveCommand.useShortestPath) = (true, true));
        var cells = new List<BattleGridCellComponent>();
        field.Grid.GetCells(cells, null);
        cells.ForEach(cell => cell.cellTypeID = GridField.Nothing);
        var player = field.Put(field.Fight.Player, 3, 3);
        var finder = new BattleGridPathFinder();
        finder.CreateMoveRange(player, MoveRangeType.Current, null, null);
        // The grid has 49 cells, and all but the player's own are targets. A path of more than 48
        // steps would be a sign of cells visited twice.
        Assert.Equal(48, finder.AvailableTargets.Count);
        Assert.All(cells, cell => Assert.InRange(finder.GetPath(cell).Count, 1, 48));
    }

    /// <summary>
    /// One of three actions is left (3 - 2 = 1), which pays for the muddy cell at a cost of 1 but
    /// for no free cell.
    /// </summary>
    [Fact]
    public void OnlyCellsThatTheTurnsActionsPayForAreOffered()
    {
        using var field = new GridField();
        var player = field.Put(field.Fight.Player, 3, 3);
        var finder = new BattleGridPathFinder();
        Tarv.BattleGridCellTypes.Get(GridField.Free).actionCost = new(1);
        field[3, 4].cellTypeID = GridField.Mud;
        (player.Battle.ActionBar, player.Battle.UsedActionBar) = (3, 2);
        finder.CreateMoveRange(player, MoveRangeType.Current, null, null);
        // Outside a turn-based battle the used actions don't limit the range, so the same player
        // is offered more than one cell.
        Assert.True(finder.AvailableTargets.Count > 1);
        Tarv.Battle.SetType(BattleSystemType.TurnBased);
        finder.CreateMoveRange(player, MoveRangeType.Current, null, null);
        Assert.Equal("34", GridField.Write(finder.AvailableTargets));
        Assert.Equal(1, finder.GetActionCost(field[3, 4]));
    }

    /// <summary>
    /// No turn has begun, so the current range doesn't include [0, 5]. The maximum range does, as
    /// the cell is exactly five steps away.
    /// </summary>
    [Fact]
    public void AWholeTurnsRangeIsKnownEvenBetweenTwoTurns()
    {
        using var field = new GridField();
        var player = field.Put(field.Fight.Player, 0, 0);
        Tarv.Battle.SetType(BattleSystemType.TurnBased);
        var finder = new BattleGridPathFinder();
        foreach (var (range, isShown) in new[] { (MoveRangeType.Current, false), (MoveRangeType.Max, true) })
        {
            finder.CreateMoveRange(player, range, null, null);
            Assert.Equal(isShown, finder.AvailableTargets.Contains(field[0, 5]));
        }
    }

    [Fact]
    public void TheGoalOfAMoveIsReservedUntilTheMoveIsDropped()
    {
        using var field = new GridField();
        var player = field.Put(field.Fight.Player, 0, 0);
        var enemy = field.AddEnemy(0, 4);
        // Move runs before TargetsOf is entered, so the goal is already reserved when the enemy's
        // range is created.
        Assert.DoesNotContain(field[0, 2], TargetsOf(enemy, Move()));
        var dropped = Move();
        // Taking the path away from the action drops the move and must free the goal for the
        // enemy.
        dropped.GridPath = null;
        Assert.Contains(field[0, 2], TargetsOf(enemy, null));

        Assert.Equal(0, player.Battle.GridMoveRangeMax - 5);
        Move().GridPath!.End();
        // Ending the path does all the bookkeeping at once: the player occupies the goal, the
        // reservation is gone, and two steps leave 5 - 2 = 3 of the range.
        Assert.Equal((player, null, 3), (field[0, 2].Combatant, field[0, 2].MarkedForCombatant, player.Battle.GridMoveRange));
        Assert.Equal(field[0, 2].Transform.Position, player.SpawnedObject!.Transform.Position);

        // The enemy reaches the cell while the player is still on the way there.
        player.GridCell = field[0, 0];
        // The player still has 3 points of range, enough to walk the two cells a second time.
        var late = Move();
        enemy.GridCell = field[0, 2];
        late.GridPath!.End();
        // The enemy keeps the cell that it took first. The player who arrives late is only a guest
        // there and must not push it out.
        Assert.Equal((enemy, true), (field[0, 2].Combatant, field[0, 2].IsGuest(player)));

        // Creates a fresh range each time, since the player's cell and remaining range change
        // between the calls.
        GridMoveAction Move()
        {
            var finder = new BattleGridPathFinder();
            finder.CreateMoveRange(player, MoveRangeType.Current, null, null);
            return finder.GetMoveAction(field[0, 2], null);
        }

        // Drops the other move only after the range is known, so its reservation counts for the
        // result but not for later steps of the test.
        List<BattleGridCellComponent> TargetsOf(Combatant user, GridMoveAction? other)
        {
            var finder = new BattleGridPathFinder();
            finder.CreateMoveRange(user, MoveRangeType.All, null, null);
            other?.GridPath = null;
            return finder.AvailableTargets;
        }
    }

    /// <summary>
    /// From [1, 3] the player can step straight to the last cell, so the two before it are dropped
    /// and one remains. From [6, 6] no cell of the path is next to it: the path is invalid and
    /// gives up its goal.
    /// </summary>
    [Fact]
    public void APushedWalkerSkipsTheCellsBehindIt()
    {
        using var field = new GridField();
        var player = field.Put(field.Fight.Player, 0, 0);
        var path = new GridPath(player, [field[0, 1], field[0, 2], field[0, 3]], 3);
        player.GridCell = field[1, 3];
        Assert.Equal((true, 1), (path.CheckValidStart(), path.GetRemainingPathLength()));
        player.GridCell = field[6, 6];
        Assert.Equal((false, true), (path.CheckValidStart(), field[0, 3].IsEmpty));
    }

    /// <summary>
    /// The hunter starts beside the enemy that it should avoid, and must still be able to walk away
    /// from there.
    /// </summary>
    [Fact]
    public void AHunterLeavesAnAvoidedEnemyAndStopsBesideItsTarget()
    {
        using var field = new GridField();
        var hunter = field.AddEnemy(3, 0);
        var target = field.Put(field.Fight.Player, 3, 3);
        var near = field.AddFriend(2, 0);
        var settings = new GridMoveSettings { avoidEnemies = true, enemyAvoidRange = new(1), targetCells = new(1) };
        Assert.True(settings.GetMoveAction(hunter, [target], null, [near], out var action, null));
        action!.GridPath!.End();
        Assert.Equal(1, hunter.GridCell!.CubeCoord.Distance(target.GridCell!.CubeCoord));
        // The second call finds the hunter where it wants to be: it succeeds but has no move to
        // make. The call must come first in the tuple, as it sets the action that is read after
        // it.
        Assert.Equal((true, null), (settings.GetMoveAction(hunter, [target], null, [near], out action, null), action));
    }

    /// <summary>
    /// The hunter is in its own list of allies. If it counted, it would have to keep away from the
    /// cells around itself.
    /// </summary>
    [Fact]
    public void AvoidingAlliesDoesNotIncludeOneself()
    {
        using var field = new GridField();
        var (hunter, target) = (field.AddEnemy(3, 0), field.Put(field.Fight.Player, 3, 5));
        var settings = new GridMoveSettings { avoidAllies = true, allyAvoidRange = new(1), targetCells = new(1) };
        Assert.True(settings.GetMoveAction(hunter, [target], [hunter], null, out var action, null));
        Assert.NotNull(action);
    }

    /// <summary>Two guards each see one side of a fence. The hunter must avoid the cells that either of them sees.</summary>
    [Fact]
    public void AvoidingTheSightOfEnemiesIncludesAllOfThem()
    {
        using var field = new GridField(rows: 2, columns: 9);
        field[0, 6].cellTypeID = field[1, 6].cellTypeID = GridField.Fence;
        var (hunter, target) = (field.AddEnemy(1, 0), field.Put(field.Fight.Player, 1, 5));
        // The last guard stands behind the fence. If its view replaced that of the first guard,
        // the cells on the hunter's side would wrongly look unseen.
        List<Combatant> guards = [field.AddFriend(0, 2), field.AddFriend(0, 8)];
        var sight = new GridRangeSetting { gridShapeType = GridShapeType.Range, useLineOfSight = true, lineOfSight = new() { losPassableCells = true } };
        var settings = new GridMoveSettings
        {
            avoidEnemies = true, enemyAvoidRange = new() { type = AIGridMoveRangeType.Custom, gridRange = sight }, targetCells = new(1),
        };
        // No cell beside the target is out of sight of both guards, so there is no move.
        Assert.False(settings.GetMoveAction(hunter, [target], null, guards, out _, null));
    }

    /// <summary>
    /// The corner [6, 6] is 12 steps from one enemy and 9 from the other, and no cell is farther
    /// from either. Fleeing has nothing to gain, so no action is made.
    /// </summary>
    [Fact]
    public void AFleeingCombatantStaysOnTheFarthestCell()
    {
        using var field = new GridField();
        var user = field.AddEnemy(6, 6);
        List<Combatant> enemies = [field.Put(field.Fight.Player, 0, 0), field.AddFriend(3, 0)];
        Assert.False(new GridMoveSettings { moveType = AIGridMove.FleeFromTarget }.GetMoveAction(user, enemies, null, null, out var action, null));
        Assert.Null(action);
    }

    /// <summary>
    /// Fleeing with a range of 5 raises the distance from 3 to at least 8. A random move may end at
    /// any distance, and 9 is the largest that the grid allows from [3, 0].
    /// </summary>
    [Theory]
    [InlineData(AIGridMove.FleeFromTarget, 8)]
    [InlineData(AIGridMove.Random, 0)]
    public void AIsCanFleeOrMoveAtRandom(AIGridMove type, int distance)
    {
        using var field = new GridField();
        var user = field.AddEnemy(3, 3);
        field.Put(field.Fight.Player, 3, 0);
        Assert.True(new GridMoveSettings { moveType = type }.GetMoveAction(user, [field.Fight.Player], null, null, out var action, null));
        action!.GridPath!.End();
        Assert.InRange(user.GridCell!.CubeCoord.Distance(field[3, 0].CubeCoord), distance, 9);
        Assert.NotSame(field[3, 3], user.GridCell);
        // A combatant that has already made its move gets no other one, whatever the type.
        user.Battle.GridMoveState = GridMoveState.Performed;
        Assert.False(new GridMoveSettings { moveType = type }.GetMoveAction(user, [field.Fight.Player], null, null, out _, null));
    }
}
