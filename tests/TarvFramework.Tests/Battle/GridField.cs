using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Tests;

/// <summary>A fight on a generated grid. Neighbouring cells are two units apart.</summary>
internal sealed class GridField : IDisposable
{
    /// <summary>The indexes of the cell types. Combatants can walk over a fence, but not stop on it.</summary>
    public const int Free = 0, Mud = 1, Wall = 2, Fence = 3, Nothing = 4;

    public GridField(
        Action<BattleSystemSettings>? fill = null, int rows = 7, int columns = 7, BattleSystemType type = BattleSystemType.RealTime,
        Action<CombatantSetting>? fighters = null)
    {
        Fight = new(project => project
            .With<BattleGridCellTypesSettings>(section => section.data =
            [
                new("Free"), new("Mud") { moveCost = new(2) }, new("Wall") { blocked = true },
                new("Fence") { blocked = true, passable = true }, new("Nothing") { moveCost = new(0) },
            ]), type, fighters);
        var system = Tarv.BattleSystem;
        system.gridSettings.cellSize = 2;
        system.gridSettings.moveCommand.moveRange = new(5);
        fill?.Invoke(system);
        Grid = Fight.World.Add("Grid").Add<BattleGridComponent>();
        (Grid.rows, Grid.columns) = (rows, columns);
        Grid.rayLayerMask = default;
        BattleGridGenerator.Generate(Grid);
    }

    public ArenaFight Fight { get; }

    public BattleGridComponent Grid { get; }

    public BattleGridCellComponent this[int row, int column] => Grid.GetCell(row, column)!;

    /// <summary>Places a combatant on a cell, and restores how far the combatant can move in this turn.</summary>
    public Combatant Put(Combatant combatant, int row, int column)
    {
        combatant.GridCell = this[row, column];
        combatant.Battle.InitGridMoveRange();
        return combatant;
    }

    public Combatant AddEnemy(int row, int column) => Put(ArenaFight.Make(ArenaFight.Enemy, new Group(1)), row, column);

    public Combatant AddFriend(int row, int column) => Put(ArenaFight.Make(ArenaFight.Enemy, Tarv.Game.ActiveGroup), row, column);

    /// <summary>Writes each cell as its row and column: "23" is the cell in row 2 and column 3.</summary>
    public static string Write(IEnumerable<BattleGridCellComponent> cells) => string.Join(" ", cells.Select(cell => $"{cell.row}{cell.column}"));

    public void Dispose() => Fight.Dispose();
}
