using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public delegate bool GridCellOriginCheck(BattleGridCellComponent origin, BattleGridCellComponent cell);

public class BattleGridCellRow : BaseData;

public class BattleGridComponent : Script
{
    public int rows = 10;
    public int columns = 10;
    public TextAnchor positionAnchor = (TextAnchor)4;
    public bool generateKeepOldCells;
    public bool useSlope;
    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int cellTypeID;
    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int emptyCellTypeID;
    public bool useBlockedType;

    /// <summary>Degrees.</summary>
    public float blockedTypeSlope = 45;
    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int blockedCellTypeID;
    public Layers rayLayerMask = Layers.All;
    public Vector3 raySourceOffset;
    public float rayDistance = 100;
    public Vector3 rayHitOffset;
    public bool showEditorGrid;
    public bool showEditorTemplates;
    public bool showEditorUnselected;
    public bool editorTemplatesShowing;
    public bool autoShowGrid;
    public BattleGridCellRow[] cellRow = [];
    public bool highlightsHidden;
    public List<BattleGridCellComponent>? deploymentCells;
    public Notify? gridChangedHandler;

    public event Notify GridChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public void ClearDeploymentCells() => throw new NotImplementedException();

    public bool HighlightsHidden => throw new NotImplementedException();

    public void RemoveGrid() => throw new NotImplementedException();
}

/// <summary>A cell of a battle grid.</summary>
public class BattleGridCellComponent : Script
{
    public BattleGridComponent? parentGrid;
    public int row;
    public int column;
    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int cellTypeID;
    public bool ownDeployment;
    public GridDeploymentCell? deployment;
    public bool setSpawnRotation;

    /// <summary>Degrees.</summary>
    public float spawnRotation;
    public bool ownBlockedSettings;
    public bool blocked;
    public bool passable;
    public bool blockDiagonalMove = true;
    public GridCellEvent[] cellEvent = [];
    public TarvDataFile? serialize_cellEvent;
    public BattleGridCellType? settings;
    public WorldObject? templateInstance;
    public CubeCoord? cubeCoord;
    public Combatant? combatant;
    public Combatant? markedForCombatant;
    public List<Combatant>? guestCombatants;
    public GridHighlightType currentHighlight;
    public GridHighlightType priorityHighlight;
    public List<GridHighlightType>? highlightStack;
    public Dictionary<GridHighlightType, WorldObject>? highlight;

    public void Init(BattleGridComponent parentGrid, int row, int column) => throw new NotImplementedException();

    public BattleGridCellType Settings => throw new NotImplementedException();

    public CubeCoord CubeCoord => throw new NotImplementedException();

    public bool IsBlocked(UseBlockType useBlockType, int id) => throw new NotImplementedException();

    public bool IsPassable => throw new NotImplementedException();

    public bool BlockDiagonalMove => throw new NotImplementedException();

    public bool CanDeploy(Combatant combatant) => throw new NotImplementedException();

    public bool IsDeployment => throw new NotImplementedException();

    public virtual bool IsEmpty => throw new NotImplementedException();

    public bool HasGuests => throw new NotImplementedException();

    /// <summary>Who stands on the cell.</summary>
    public virtual Combatant? Combatant => throw new NotImplementedException();

    public Combatant MarkedForCombatant => throw new NotImplementedException();

    public void AddGuest(Combatant combatant) => throw new NotImplementedException();

    public void RemoveGuest(Combatant combatant) => throw new NotImplementedException();

    public virtual void GetCombatants(List<Combatant> list, Func<Combatant, bool>? check) => throw new NotImplementedException();

    public bool CheckOccupants(GridCellCheck? check) => throw new NotImplementedException();

    public void SwapCombatants(IShortcut other, bool placeAtCell) => throw new NotImplementedException();

    public void RemoveCombatant(Combatant combatant) => throw new NotImplementedException();

    public WorldObject TemplateInstance => throw new NotImplementedException();

    public void StopAllHighlights() => throw new NotImplementedException();

    public void HideHighlights(bool hide) => throw new NotImplementedException();

    public bool HasEvents => throw new NotImplementedException();
}

public delegate bool GridCellCheck(BattleGridCellComponent cell);

public delegate bool CombatantCheck(Combatant combatant);

public delegate void SelectGridCell(BattleGridCellComponent cell);

public delegate bool InRangeCombatant(Combatant user, Combatant target);
