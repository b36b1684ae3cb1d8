/*
 * Checks that cells are laid out on the ground, that a cell and its combatant stay in step, which
 * cells a side may be deployed on, and which template or highlight a cell shows. Each test builds
 * its own GridField, which holds the fight and the grid, and disposes it at the end. Some pass a
 * lambda that changes the battle system's settings. The settings are also reached through the
 * static Tarv, so a test must create its field before it touches them there.
 */
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class GridCellTests
{
    [Fact]
    public void AGridIsPlacedOnTheGroundBelowIt()
    {
        using var field = new GridField();
        var ground = field.Fight.World.Add("Ground");
        // The box is 1 high and centred at -0.5, so its top lies at y = 0. The grid itself is at y
        // = 5, and the cells are expected at the height of the ground instead.
        ground.Transform.Position = new(0, -0.5f, 0);
        ground.Add<BoxCollider>().Size = new(100, 1, 100);
        field.Fight.World.Step();
        var grid = field.Fight.World.Add("Hill").Add<BattleGridComponent>();
        grid.Transform.Position = new(0, 5, 0);
        BattleGridGenerator.Generate(grid);
        var (first, last) = (grid.GetCell(0, 0)!, grid.GetCell(9, 9)!);
        Assert.Equal(("Cell 0, 0", "Cell 9, 9"), (first.WorldObject.Name, last.WorldObject.Name));
        // Ten cells from -9 to 9 leave nine gaps of 2 units. Cell 0, 0 is the corner with the
        // lowest x and the highest z.
        Assert.True(Near.Equal(new(-9, 0, 9), first.Transform.Position), $"The first cell is at {first.Transform.Position}.");
        Assert.True(Near.Equal(new(9, 0, -9), last.Transform.Position), $"The last cell is at {last.Transform.Position}.");
        Assert.Same(first, grid.GetNearestCell(new(-8.8f, 0, 8.7f), Tarv.BattleSystem.gridSettings.CellRadius, null));
        Assert.Same(grid.GetCell(4, 6), grid.GetNearestCell(grid.GetCell(4, 6)!.Transform.Position, 1, null));
        // The grid lies at y = 0, so a point at y = 50 is farther from every cell than the 10
        // units allowed.
        Assert.Null(grid.GetNearestCell(new(0, 50, 0), 10, null));
        Assert.Equal((null, null, null), (grid.GetCell(-1, 0), grid.GetCell(10, 0), grid.GetCell(0, 10)));
    }

    /// <summary>
    /// 0.8660254 is half the square root of 3, which is half the width of a hexagon whose corners
    /// are 1 unit from its centre. The even layouts shift the first cell by that much, along x or
    /// z, and the odd one leaves it in place.
    /// </summary>
    [Theory]
    [InlineData(HexagonalGridType.HorizontalEven, 0.8660254f, 0)]
    [InlineData(HexagonalGridType.HorizontalOdd, 0, 0)]
    [InlineData(HexagonalGridType.VerticalEven, 0, -0.8660254f)]
    public void HexagonsAreShiftedInEveryOtherRowOrColumn(HexagonalGridType layout, float x, float z)
    {
        using var field = new GridField(system => (system.gridSettings.type, system.gridSettings.hexagonalType) = (BattleGridType.Hexagonal, layout));
        // With this anchor an unshifted cell 0, 0 lies at the origin, so its position is the shift
        // itself. The grid must be generated again for the anchor to count.
        field.Grid.positionAnchor = TextAnchor.UpperLeft;
        BattleGridGenerator.Generate(field.Grid);
        Assert.True(Near.Equal(new(x, 0, z), field[0, 0].Transform.Position), $"The first cell is at {field[0, 0].Transform.Position}.");
    }

    [Fact]
    public void CellsAndTheirCombatantsReferToEachOther()
    {
        using var field = new GridField();
        var player = field.Put(field.Fight.Player, 1, 1);
        var enemy = field.AddEnemy(2, 2);
        var changes = 0;
        field.Grid.GridChanged += () => changes++;

        // A mark reserves the cell: it no longer counts as empty although nobody stands there, and
        // GridChanged is raised once.
        field[1, 2].MarkedForCombatant = player;
        Assert.Equal((false, 1), (field[1, 2].IsEmpty, changes));
        // Setting the cell on the combatant must update both sides: the old cell lets go, the new
        // one takes the player and drops its mark.
        player.GridCell = field[1, 2];
        Assert.Equal((null, player, null), (field[1, 1].Combatant, field[1, 2].Combatant, field[1, 2].MarkedForCombatant));

        // Cell 2, 2 is taken, so the player becomes a guest there. The enemy remains its
        // combatant, and the cell the player came from is already free.
        player.SetMoveCell(field[2, 2]);
        Assert.Equal((enemy, true, true), (field[2, 2].Combatant, field[2, 2].IsGuest(player), field[1, 2].IsEmpty));
        enemy.GridCell = null;
        // This time the link is made from the cell. The player's GridCell must follow, and its
        // entry as a guest must go.
        field[2, 2].Combatant = player;
        Assert.Equal((player, false), (player.GridCell!.Combatant, field[2, 2].HasGuests));

        field.Put(enemy, 4, 4);
        field[4, 4].SwapCombatants(field[2, 2], placeAtCell: true);
        Assert.Equal((player, enemy), (field[4, 4].Combatant, field[2, 2].Combatant));
        Assert.Equal((field[4, 4], field[2, 2]), (player.GridCell, enemy.GridCell));
        Assert.Equal(field[4, 4].Transform.Position, player.SpawnedObject!.Transform.Position);
        // A wall cannot take the player, so the swap must leave both cells as they were.
        field[0, 0].cellTypeID = GridField.Wall;
        field[4, 4].SwapCombatants(field[0, 0], placeAtCell: true);
        Assert.Same(player, field[4, 4].Combatant);
    }

    [Fact]
    public void CombatantsAreDeployedOnlyWhereTheirSideIsAllowed()
    {
        using var field = new GridField();
        (field[5, 5].ownDeployment, field[5, 5].deployment) = (true, new() { type = GridDeploymentType.Enemy });
        (field[0, 0].ownDeployment, field[0, 0].deployment) = (true, new() { type = GridDeploymentType.Player });
        var enemy = ArenaFight.Make(ArenaFight.Enemy, new Group(1));
        Assert.Equal((field[0, 0], field[5, 5]), (field.Grid.GetNearestDeploymentCell(field.Fight.Player), field.Grid.GetNearestDeploymentCell(enemy)));
        field.Put(enemy, 5, 5);
        // The enemy now fills the only cell open to its side, so there is none left to offer.
        Assert.Null(field.Grid.GetNearestDeploymentCell(enemy));
    }

    [Fact]
    public void AHiddenGridCanBeShownAgain()
    {
        using var field = new GridField(system => system.gridHighlights.moveRangeHighlight = new()
        {
            enable = true, ownHighlight = true, highlight = new() { useTemplate = true, replaceCellTemplate = true, template = new() },
        });
        var tile = field.Fight.World.Add("Tile");
        Tarv.BattleGridCellTypes.Get(GridField.Free).template.template = tile;
        // The tile belongs to the field's own world, so the templates can be set only after the
        // field exists.
        Tarv.BattleSystem.gridHighlights.moveRangeHighlight.highlight!.template!.template = tile;
        var cell = field[0, 0];
        field.Grid.ShowGridTemplates();
        // Shown gives two values: whether the cell's own template is active, and whether another
        // child of the cell is, which is the highlight. With replaceCellTemplate only one of them
        // may be visible at a time.
        Assert.Equal((true, false), Shown());
        cell.Highlight(GridHighlightType.MoveRange);
        Assert.Equal((false, true), Shown());
        field.Grid.HideGridTemplates();
        Assert.Equal((false, false), Shown());
        field.Grid.ShowGridTemplates();
        // The highlight was never stopped, so showing the grid again must bring back the highlight
        // and not the template it replaces.
        Assert.Equal((false, true), Shown());
        cell.StopHighlight(GridHighlightType.MoveRange);
        Assert.Equal((true, false), Shown());
        field.Grid.RemoveGridTemplates();
        field.Fight.World.Step();
        // The tile is left out because its own name starts with the same word as those of its
        // copies.
        Assert.DoesNotContain(field.Fight.World.Objects, thing => thing != tile && thing.Name.StartsWith("Tile"));

        (bool Cell, bool Highlight) Shown() => (cell.TemplateInstance!.Active, cell.WorldObject.Transform.Children
            .Any(child => child.WorldObject != cell.TemplateInstance && child.WorldObject.Active));
    }

    /// <summary>
    /// The four words are what the cell shows with the selecting highlight alone, with the move
    /// range added, with the selecting highlight stopped, and after all highlights were stopped and
    /// the move range was started again.
    /// </summary>
    [Theory]
    [InlineData(true, "selecting selecting range range")]
    [InlineData(false, "selecting range range range")]
    public void TheHighlightOfTheSelectingCombatantCanStayOnTop(bool priority, string shown)
    {
        using var field = new GridField(system =>
        {
            system.gridHighlights.selectingPriority = priority;
            system.gridHighlights.selectingPlayerHighlight = Own();
            system.gridHighlights.moveRangeHighlight = Own();
        });
        var highlights = Tarv.BattleSystem.gridHighlights;
        highlights.selectingPlayerHighlight.highlight!.template!.template = field.Fight.World.Add("selecting");
        highlights.moveRangeHighlight.highlight!.template!.template = field.Fight.World.Add("range");
        var cell = field[1, 1];
        cell.Highlight(GridHighlightType.SelectingPlayer);
        var seen = Shown();
        cell.Highlight(GridHighlightType.MoveRange);
        seen += " " + Shown();
        cell.StopHighlight(GridHighlightType.SelectingPlayer);
        seen += " " + Shown();
        cell.Highlight(GridHighlightType.SelectingPlayer);
        // If this left the selecting highlight registered, its priority would bring it up again in
        // the last step.
        cell.StopAllHighlights();
        cell.Highlight(GridHighlightType.MoveRange);
        Assert.Equal(shown, seen + " " + Shown());

        static GridHighlight Own() => new() { enable = true, ownHighlight = true, highlight = new() { useTemplate = true, template = new() } };

        // A copy's name is cut at the first bracket to get the template's name. Two visible
        // highlights would be joined by a plus sign and fail the comparison.
        string Shown() => string.Join("+", cell.Transform.Children.Where(child => child.WorldObject.Active)
            .Select(child => child.WorldObject.Name.Split('(')[0].Trim()));
    }
}
