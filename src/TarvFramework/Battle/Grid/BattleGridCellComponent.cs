using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public delegate bool GridCellCheck(BattleGridCellComponent cell);

/// <summary>True when the cell blocks the view from the origin.</summary>
public delegate bool GridCellOriginCheck(BattleGridCellComponent origin, BattleGridCellComponent cell);

public delegate bool CombatantCheck(Combatant? combatant);

public delegate void SelectGridCell(BattleGridCellComponent? cell);

public delegate void SelectGridCellBool(BattleGridCellComponent? cell, bool isHover);

public delegate void SelectGridDirection(int direction);

public delegate bool InRangeCombatant(Combatant user, Combatant target);

public delegate bool InRangeGridCell(Combatant user, BattleGridCellComponent target);

/// <summary>A cell of a battle grid.</summary>
public class BattleGridCellComponent : Script
{
    public BattleGridComponent? parentGrid;
    public int row;
    public int column;
    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int cellTypeID;

    /// <summary>Overrules the cell type.</summary>
    public bool ownDeployment;

    public GridDeploymentCell? deployment;

    /// <summary>Who is placed here turns to the rotation below.</summary>
    public bool setSpawnRotation;

    /// <summary>Degrees.</summary>
    public float spawnRotation;

    /// <summary>The three below overrule the cell type.</summary>
    public bool ownBlockedSettings;

    /// <summary>Nobody can stop here.</summary>
    public bool blocked;

    /// <summary>A blocked cell can be crossed.</summary>
    public bool passable;

    /// <summary>A blocked cell can't be cut at its corner.</summary>
    public bool blockDiagonalMove = true;

    /// <summary>After those of the cell type.</summary>
    public GridCellEvent[] cellEvent = [];

    public void Init(BattleGridComponent parentGrid, int row, int column) => (this.parentGrid, this.row, this.column) = (parentGrid, row, column);

    /// <summary>The cell's type.</summary>
    public BattleGridCellType Settings => Tarv.BattleGridCellTypes.Get(cellTypeID);

    public CubeCoord CubeCoord => field ??= CubeCoord.FromOffset(row, column);

    public bool IsBlocked => ownBlockedSettings ? blocked : Settings.blocked;

    public bool IsPassable => !IsBlocked || (ownBlockedSettings ? passable : Settings.passable);

    public bool BlockDiagonalMove => IsBlocked && (ownBlockedSettings ? blockDiagonalMove : Settings.blockDiagonalMove);

    private GridDeploymentCell? Deployment => ownDeployment ? deployment : Settings.deployment;

    public bool CanDeploy(Combatant combatant) => !IsBlocked && Combatant == null && Deployment?.CanDeploy(combatant) == true;

    public bool IsDeployment => Deployment is { type: not GridDeploymentType.None };

    /// <summary>Nobody stands here or is about to.</summary>
    public virtual bool IsEmpty => throw new NotImplementedException();

    public bool HasGuests => throw new NotImplementedException();

    /// <summary>Who stands here; the combatant knows the cell in turn.</summary>
    public virtual Combatant? Combatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Who is on the way here.</summary>
    public Combatant? MarkedForCombatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Who stands here beside the occupant; none before the first.</summary>
    public List<Combatant>? GetGuests() => throw new NotImplementedException();

    public bool IsGuest(Combatant combatant) => throw new NotImplementedException();

    public void AddGuest(Combatant combatant) => throw new NotImplementedException();

    public void RemoveGuest(Combatant combatant) => throw new NotImplementedException();

    public virtual void GetCombatants(List<Combatant> list, CombatantCheck? check) => throw new NotImplementedException();

    /// <summary>The check accepts the occupant, which can be none, or a guest.</summary>
    public bool CheckOccupants(CombatantCheck? check) => throw new NotImplementedException();

    public void SwapCombatants(BattleGridCellComponent other, bool placeAtCell) => throw new NotImplementedException();

    public void RemoveCombatant(Combatant combatant) => throw new NotImplementedException();

    /// <summary>The object that shows the cell.</summary>
    public WorldObject? TemplateInstance => throw new NotImplementedException();

    public void ShowTemplate() => throw new NotImplementedException();

    public void HideTemplate() => throw new NotImplementedException();

    public void DestroyTemplate() => throw new NotImplementedException();

    /// <summary>Of several highlights the newest shows.</summary>
    public void Highlight(GridHighlightType type) => throw new NotImplementedException();

    public void StopHighlight(GridHighlightType type) => throw new NotImplementedException();

    public void StopAllHighlights() => throw new NotImplementedException();

    public void HideHighlights(bool hide) => throw new NotImplementedException();

    public WorldObject? HighlightTemplateInstance { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void GetCellEvents(List<GridCellEventCall> list, GridCellEventStartType startType) => throw new NotImplementedException();

    public bool HasEvents => cellEvent.Length > 0 || Settings.cellEvent.Length > 0;
}
