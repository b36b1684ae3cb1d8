using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A type of cell: how it looks, who can stand on it, and what it costs to walk onto it.</summary>
public class BattleGridCellType : BaseContentData
{
    public GridCellTemplate template = new();

    /// <summary>The template that shows a cell of this type in an editor; null to use <see cref="template"/> there too.</summary>
    public WorldObject? editorTemplate;

    /// <summary>Whether no combatant can stand on a cell of this type.</summary>
    public bool blocked;

    /// <summary>Whether combatants can walk over a cell of this type although it is blocked.</summary>
    public bool passable;

    /// <summary>Whether a blocked cell of this type also prevents diagonal steps past its corners.</summary>
    public bool blockDiagonalMove = true;

    /// <summary>
    /// Which combatants can be placed on a cell of this type before a battle. Each cell can have its own settings instead.
    /// </summary>
    public GridDeploymentCell deployment = new();

    /// <summary>How much of their move range combatants use up when they walk onto a cell of this type; 1 is normal.</summary>
    public FloatValue moveCost = new(1);

    /// <summary>
    /// How many of their turn's actions combatants use up when they walk onto a cell of this type;
    /// used only in turn-based and phase battles.
    /// </summary>
    public FloatValue actionCost = new();

    /// <summary>Whether each cell of this type has its own variables.</summary>
    public bool useObjectVariables;

    public ObjectVariableSetting? objectVariables;

    /// <summary>
    /// The events for combatants who are on a cell of this type. If the cell also has its own events, those come afterwards.
    /// </summary>
    public GridCellEvent[] cellEvent = [];

    public BattleGridCellType() { }

    public BattleGridCellType(string name) : base(name) { }

    protected override string IconWord => "gridcell";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data contains a single name for all languages.
        if (data.TryRead("name", out string name))
            languageInfo = PerLanguage.Info(name);
    }

    /// <summary>
    /// Returns the cell type's name, in which "%" is replaced with the user's <see cref="moveCost"/>. If the user is null,
    /// the leader of the player's group counts as the user.
    /// </summary>
    public string GetName(Combatant? user) => ReplaceMoveCosts(base.GetName(), user);

    public string GetDescription(Combatant? user) => ReplaceMoveCosts(base.GetDescription(), user);

    public GuiContent GetContent(Combatant? user) => new(GetName(user), GetIcon());

    public override string GetName() => GetName(null);

    public override string GetDescription() => GetDescription(null);

    public override GuiContent GetContent() => GetContent(null);

    public string ReplaceMoveCosts(string text, Combatant? user)
    {
        if (!text.Contains('%'))
            return text;
        user ??= Tarv.Game.ActiveGroup.Leader;
        return text.FillNumber("%", moveCost.GetValue(user, user));
    }
}

public class BattleGridCellTypesSettings(TarvProjectAsset project) : LanguageListSettings<BattleGridCellType>(project, [new("Default")])
{
    public override string FILENAME => "battleGridCellTypes";
    public override TarvDataType DataType => TarvDataType.BattleGridCellType;

    protected override string NotFound(int index) => $"BattleGridCellType({index}) not found";
}

/// <summary>An object that is created on a cell, to show the cell or a highlight.</summary>
public class GridCellTemplate : BaseData
{
    public WorldObject? template;

    /// <summary>Whether the component that makes the object blink is added immediately, instead of when the object first blinks.</summary>
    public bool autoAddBlinker;

    public Vector3 positionOffset;

    /// <summary>Whether <see cref="positionOffset"/> follows the axes of the cell, which can be sloped, instead of the world's.</summary>
    public bool localPosition;

    /// <summary>The object's rotation relative to the cell, in degrees about each axis.</summary>
    public Vector3 rotationOffset;

    /// <summary>Whether the rotation of the template is added to <see cref="rotationOffset"/>.</summary>
    public bool useTemplateRotation;

    public bool setScale;
    public Vector3 scale = new(1, 1, 1);

    public WorldObject? CreateTemplateInstance(Transform parent) => CreateTemplateInstance(parent, template);

    public WorldObject? CreateTemplateInstance(Transform? parent, WorldObject? usedTemplate)
    {
        if (!parent.IsAlive() || !usedTemplate.IsAlive())
            return null;
        var position = localPosition ? parent.PointToWorld(positionOffset) : parent.Position + positionOffset;
        var instance = HaldenWrapper.Instantiate(usedTemplate, position, parent.Rotation);
        instance.Transform.Parent = parent;
        instance.Transform.LocalEulerAngles = rotationOffset + (useTemplateRotation ? usedTemplate.Transform.EulerAngles : Vector3.Zero);
        if (setScale)
            instance.Transform.LocalScale = scale;
        // The object isn't saved with the scene, since it is created again whenever the cell has to be shown.
        instance.NeverStored = true;
        if (autoAddBlinker)
            AddBlinker(instance).Enabled = false;
        return instance;
    }

    internal static TargetBlinker AddBlinker(WorldObject instance)
    {
        var blinker = instance.Add<TargetBlinker>();
        blinker.OneTimeInit();
        return blinker;
    }
}

/// <summary>Creates the cells of a grid, for editors.</summary>
public static class BattleGridGenerator
{
    /// <summary>
    /// Creates all cells of the grid. If it already had cells, their objects stay in the scene, but no longer belong to the grid.
    /// </summary>
    public static void Generate(BattleGridComponent gridComponent)
    {
        var start = GetGridStartPosition(gridComponent);
        gridComponent.cellRow = new BattleGridCellRow[gridComponent.rows];
        for (var row = 0; row < gridComponent.rows; row++)
        {
            gridComponent.cellRow[row] = new(gridComponent.columns);
            for (var column = 0; column < gridComponent.columns; column++)
                CreateCell(row, column, start + GetOffset(row, column), gridComponent);
        }
    }

    /// <summary>Returns the position of the cell in row 0 and column 0, at the height of the grid's object.</summary>
    private static Vector3 GetGridStartPosition(BattleGridComponent grid)
    {
        var settings = BattleGridHelper.Settings;
        // On hexagonal grids, every second row or column is shifted, which makes the grid half a cell wider or taller.
        var columns = grid.columns - (settings.IsHorizontalHex ? 0.5f : 1);
        var rows = grid.rows - (settings.IsVerticalHex ? 0.5f : 1);
        var (right, down) = ((int)grid.positionAnchor % 3 * 0.5f, (int)grid.positionAnchor / 3 * 0.5f);
        return grid.Transform.Position + new Vector3(-settings.CellOffset.X * columns * right, 0, settings.CellOffset.Y * rows * down);
    }

    private static Vector3 GetOffset(int row, int column)
    {
        var settings = BattleGridHelper.Settings;
        var even = settings.hexagonalType is HexagonalGridType.HorizontalEven or HexagonalGridType.VerticalEven ? 1 : 0;
        var x = column + (settings.IsHorizontalHex ? (row + even) % 2 * 0.5f : 0);
        var z = row + (settings.IsVerticalHex ? (column + even) % 2 * 0.5f : 0);
        return new(settings.CellOffset.X * x, 0, -settings.CellOffset.Y * z);
    }

    private static void CreateCell(int row, int column, Vector3 position, BattleGridComponent grid)
    {
        var cell = World.Current.Add($"Cell {row}, {column}").Add<BattleGridCellComponent>();
        grid.cellRow[row].cell[column] = cell;
        cell.Init(grid, row, column);
        if (RaycastHelper.Cast(position + grid.raySourceOffset, -Vector3.UnitY, out var hit, grid.rayDistance, grid.rayLayerMask))
        {
            var slope = Maths.Angle(Vector3.UnitY, hit.Normal);
            cell.cellTypeID = grid.useBlockedType && slope > grid.blockedTypeSlope ? grid.blockedCellTypeID : grid.cellTypeID;
            cell.Transform.Position = hit.Point + grid.rayHitOffset;
            if (grid.useSlope)
                cell.Transform.Rotation = Maths.AngleAxis(slope, Vector3.Cross(Vector3.UnitY, hit.Normal));
        }
        else
        {
            cell.cellTypeID = grid.emptyCellTypeID;
            cell.Transform.Position = position;
        }
        cell.Transform.Parent = grid.Transform;
    }
}
