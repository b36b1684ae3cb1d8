using TarvFramework;

namespace Content;

/// <summary>Creates the battle grid of the practice yard as a template, which the yard's scene contains.</summary>
internal static class Board
{
    /// <summary>
    /// The cells, as seen from the gate. Fighters of the player's side can begin on "P", and enemies on
    /// "E". <see cref="Fill"/> explains the other signs.
    /// </summary>
    private static readonly string[] map =
    [
        ". E . E E . E .",
        ". . E . . E . .",
        ". # . m m . # .",
        "* . . m m . . .",
        ". . . m m . . *",
        ". # . . . . # .",
        ". . P . + P . .",
        ". P . P P . P .",
    ];

    public static void Write() => Templates.Get("board", static board =>
    {
        var grid = board.Add<BattleGridComponent>();
        grid.rows = map.Length;
        grid.columns = map.Length;
        // The yard is level, so the board needs no rays to find the ground below its cells.
        grid.rayLayerMask = default;
        grid.autoShowGrid = true;
        BattleGridGenerator.Generate(grid);
        foreach (var row in grid.cellRow)
            foreach (var cell in row.cell)
                Fill(cell!, map[cell!.row][2 * cell.column]);
    });

    private static void Fill(BattleGridCellComponent cell, char mark)
    {
        cell.cellTypeID = (int)(mark switch
        {
            'm' => BoardCellID.Mud,
            '#' => BoardCellID.Straw,
            '*' => BoardCellID.Embers,
            '+' => BoardCellID.Herbs,
            _ => BoardCellID.Ground,
        });
        if (mark is not ('P' or 'E'))
            return;
        cell.ownDeployment = true;
        cell.deployment = new() { type = mark == 'P' ? GridDeploymentType.Player : GridDeploymentType.Enemy };
        cell.setSpawnRotation = true;
        cell.spawnRotation = mark == 'P' ? 0 : 180;
    }
}
