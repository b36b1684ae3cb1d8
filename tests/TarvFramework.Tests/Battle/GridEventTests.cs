/*
 * Checks what happens around single cells: the events that hurt combatants, the text describing a
 * cell, and the selection of cells by mouse and axis. Selection goes through
 * GridCellSelectionSettings, which gets the user's cell, the current cell and callbacks, so the
 * tests read its results from what those callbacks receive. The mouse tests first call LookDownOn,
 * because a pixel can be matched to a cell only with a known camera and ground.
 */
using System.Collections.Generic;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class GridEventTests
{
    private static GridCellEvent Hurt(GridCellEventStartType startType, bool animate = false) => new()
    {
        startType = startType, combatantSetting = new() { id = ArenaFight.Enemy }, factionID = 1, animateAbility = animate,
    };

    [Fact]
    public void CellsHurtCombatantsWhoBeginOrEndTheirTurnThere()
    {
        using var field = new GridField();
        var player = field.Put(field.Fight.Player, 1, 1);
        field[1, 1].cellTypeID = GridField.Mud;
        field[1, 1].Settings.cellEvent = [Hurt(GridCellEventStartType.Any)];
        field[1, 1].cellEvent = [Hurt(GridCellEventStartType.StartTurn), new() { startType = GridCellEventStartType.StartTurn, type = GridCellEventType.GameEvent }];
        // The calls run from left to right on the same player, so the losses add up. Each hit
        // costs 10. StartTurn triggers two hits (100 to 80), EndTurn only the one marked Any (to
        // 70), and the occasion Any both again (to 50).
        Assert.Equal((80, 70, 50), (After(GridCellEventStartType.StartTurn), After(GridCellEventStartType.EndTurn), After(GridCellEventStartType.Any)));

        int After(GridCellEventStartType occasion)
        {
            var ends = 0;
            new GridCellEventHandler([field[1, 1], field[1, 2]], occasion).Start(player, () => ends++);
            // The handler reports its end once, however many events or cells it was given, and
            // also with a game event for which nothing is set.
            Assert.Equal(1, ends);
            return ArenaFight.HealthOf(player);
        }
    }

    [Fact]
    public void TheTextOfACellShowsItsMoveCost()
    {
        using var field = new GridField();
        field[1, 1].cellTypeID = GridField.Mud;
        var player = field.Put(field.Fight.Player, 1, 1);
        // A bare % is also the beginning of the longer codes, so those must be matched first. The
        // last code, %mcn, becomes empty here, which leaves the space at the end.
        Assert.Equal("Hero on Mud: 2.0, 2 ", GridCellInfoChoice.CellInfoReplace("%cn on %n: %1, % %mcn", field[1, 1], player));
        // Without a combatant all the codes become empty and only the colon remains.
        Assert.Equal(":", GridCellInfoChoice.CellInfoReplace("%mcn:%cn%2%", field[1, 1], null));
    }

    /// <summary>
    /// By default a click accepts a cell at once, and the condition passed to SelectCell rejects
    /// (0,0). With mouseAcceptOnlySelected the first click on a cell only selects it, even (0,0),
    /// and a second click on the same cell accepts it.
    /// </summary>
    [Theory]
    [InlineData(false, "reject 00, accept 11")]
    [InlineData(true, "select 00, select 11, accept 11")]
    public void AClickAcceptsACellOrSelectsItFirst(bool onlySelected, string expected)
    {
        using var field = new GridField();
        var world = LookDownOn(field);
        var cursor = new GridCellSelectionSettings { mouseAcceptOnlySelected = onlySelected, mouseTouch = new(useClick: true, mouseClick: 1) };
        var log = new List<string>();
        BattleGridCellComponent? current = null;
        Click(field[0, 0]);
        Click(field[1, 1]);
        if (onlySelected)
            Click(field[1, 1]);
        Assert.Equal(expected, string.Join(", ", log));

        void Click(BattleGridCellComponent cell)
        {
            var pixel = Camera.Main!.WorldToScreen(cell.Transform.Position);
            world.Move(new(pixel.X, pixel.Y));
            world.PressMouse(1);
            world.Step(0.05f);
            cursor.SelectCell(field[3, 3], current, (found, _) => Record(onlySelected ? "select" : "reject", current = found), found => Record("accept", found), found => found != field[0, 0]);
            world.ReleaseMouse(1);
            world.Step(0.05f);
            // Asks the mouse settings once more after the release, so that they see the button up
            // before the next click. The second that follows keeps the clicks apart.
            cursor.mouseTouch.Interacted(out var _);
            world.Step(1);
        }

        void Record(string what, BattleGridCellComponent? cell) => log.Add($"{what} {GridField.Write([cell!])}");
    }

    [Fact]
    public void ThePointerSelectsTheCellUnderIt()
    {
        using var field = new GridField();
        var world = LookDownOn(field);
        // The player's object is a child of the ground. Pointing at the ground must not select the player's cell.
        field.Fight.Player.SpawnedObject!.Transform.Parent = world.Find("Ground")!.Transform;
        var pixel = Camera.Main!.WorldToScreen(field[1, 2].Transform.Position);
        world.Move(new(pixel.X, pixel.Y));
        world.Step(0.05f);
        BattleGridCellComponent? selected = null;
        new GridCellSelectionSettings { mouseHoverSelect = true }
            .SelectCell(field[3, 3], field[3, 3], (found, _) => selected = found, _ => { });
        Assert.Equal("12", GridField.Write([selected!]));
    }

    /// <summary>The camera looks along the world's Z axis. The cells are two units apart.</summary>
    [Theory]
    [InlineData(0, BattleGridType.Square), InlineData(90, BattleGridType.Square), InlineData(-135, BattleGridType.Square)]
    [InlineData(0, BattleGridType.Hexagonal), InlineData(120, BattleGridType.Hexagonal)]
    public void TheUpKeySelectsTheCellFartherAwayFromTheCamera(float turn, BattleGridType type)
    {
        using var field = new GridField(system =>
        {
            (system.gridSettings.type, system.gridSettings.hexagonalType) = (type, HexagonalGridType.VerticalOdd);
            system.gridSettings.squareDiagonalDistanceOne = true;
        });
        // Turning the grid under a fixed camera changes which neighbour is "up". At -135 degrees
        // that is a diagonal one, which squareDiagonalDistanceOne counts as a single step.
        field.Grid.Transform.EulerAngles = new(0, turn, 0);
        Tarv.InputKeys.Get(2).SetAxis(1);
        field.Fight.World.Step(0.1f);
        BattleGridCellComponent? selected = null;
        new GridCellSelectionSettings { useInputSelection = true, useCameraDirection = true, horizontalAxisID = 1, verticalAxisID = 2 }
            .SelectCell(field[3, 3], field[3, 3], (found, _) => selected = found, _ => { });
        var way = selected!.Transform.Position - field[3, 3].Transform.Position;
        Assert.Equal(0, way.X, 0.01f);
        // A straight neighbour is 2 units away and a diagonal one about 2.83. The limits admit
        // both but not a cell two steps away at 4.
        Assert.InRange(way.Z, 1.5f, 3);
    }

    /// <summary>
    /// Puts the camera 20 units above the grid, looking straight down, and makes the field's grid
    /// the current one. The ground is 1 unit thick with its centre at -0.5, so its surface lies
    /// exactly at height 0.
    /// </summary>
    private static World LookDownOn(GridField field)
    {
        var world = field.Fight.World;
        var ground = world.Add("Ground");
        ground.Transform.Position = new(0, -0.5f, 0);
        ground.Add<BoxCollider>().Size = new(100, 1, 100);
        Camera.Main!.Transform.SetPlace(new(0, 20, 0), Maths.FromEuler(new(90, 0, 0)));
        Tarv.Battle.Grid = field.Grid;
        return world;
    }
}
