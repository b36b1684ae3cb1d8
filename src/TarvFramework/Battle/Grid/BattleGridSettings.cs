using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum GridSelectionType { None = 0, Placement = 1, Orientation = 2, Move = 3, Examine = 4, Target = 5 }

/// <summary>The shape of battle grids, and how the player selects their cells.</summary>
public class BattleGridSettings : BaseData
{
    public BattleGridType type;

    /// <summary>Whether cells that touch only at a corner are one cell apart, instead of two; used only on square grids.</summary>
    public bool squareDiagonalDistanceOne;

    public HexagonalGridType hexagonalType = HexagonalGridType.HorizontalEven;

    /// <summary>The width of a square cell, or the distance between opposite corners of a hexagon, in units.</summary>
    public float cellSize = 1;

    /// <summary>The additional space between columns (X) and between rows (Y), in units.</summary>
    public Vector2 cellOffset;

    /// <summary>The layers whose objects the mouse or a finger can point at to select a cell.</summary>
    public Layers rayLayerMask = Layers.All;

    public float rayDistance = 100;
    public GridCellSelectionSettings cellSelection = new();
    public GridOrientationSelectionSettings orientationSelection = new();
    public GridCombatantPlacementSettings combatantPlacement = new();
    public GridMoveCommandSettings moveCommand = new();
    public GridTargetCellSelectionSettings targetCellSelection = new();
    public GridExamineSettings examine = new();

    public bool IsSquare => type == BattleGridType.Square;

    public bool IsHorizontalHex => type == BattleGridType.Hexagonal && hexagonalType is HexagonalGridType.HorizontalEven or HexagonalGridType.HorizontalOdd;

    public bool IsVerticalHex => type == BattleGridType.Hexagonal && hexagonalType is HexagonalGridType.VerticalEven or HexagonalGridType.VerticalOdd;

    /// <summary>The distance between two opposite sides of a hexagon whose opposite corners are 1 apart.</summary>
    private const float HexagonWidth = 0.8660254f;

    // X is measured across the columns, Y across the rows. CellSize is the size of a single cell. CellDistance is the distance from one
    // column or row to the next if the cells touch. CellOffset also includes the gap between the cells, which the field cellOffset defines.

    public Vector2 CellSize => cellSize * new Vector2(IsHorizontalHex ? HexagonWidth : 1, IsVerticalHex ? HexagonWidth : 1);

    public Vector2 CellDistance => cellSize * (IsHorizontalHex ? new(HexagonWidth, 0.75f) : IsVerticalHex ? new(0.75f, HexagonWidth) : Vector2.One);

    public Vector2 CellOffset => CellDistance + cellOffset;

    /// <summary>How far from a cell's centre something can be dropped and still land on the cell, in units.</summary>
    public float CellRadius => IsSquare ? MathF.Sqrt(2 * cellSize * cellSize) / 2 : HexagonWidth * cellSize;

    private Combatant? selectingCombatant;

    private GridFacingChoices Facing => field ??= new(this);

    /// <summary>
    /// Selections that were interrupted because the player had to select something for another combatant. When the player has finished
    /// that, the interrupted selections end as if the player had cancelled them.
    /// </summary>
    private readonly List<(Combatant Combatant, NotifyBool Starter)> displaced = [];

    /// <summary>What the player is selecting on the grid, for example a target.</summary>
    public GridSelectionType SelectionType { get; set; }

    public BattleGridCellComponent? SelectedCell { get; set; }

    /// <summary>
    /// The combatant for whom the player is selecting a cell or direction. If there is none, returns the leader of the player's fighters.
    /// </summary>
    public Combatant? SelectingCombatant { get => selectingCombatant ?? Tarv.Game.ActiveGroup.BattleLeader; set => selectingCombatant = value; }

    public void InitSelection(GridSelectionType type, Combatant? combatant)
    {
        selectingCombatant?.Shortcuts.Active = null;
        // Remembers the interrupted selection. The choice of a direction needn't be remembered, since GridFacingChoices starts it again.
        if (selectingCombatant is { } other && other != combatant && Running?.Starter is { } starter && !Facing.IsChoosing)
            displaced.Add((other, starter));
        ClearSelection();
        examine.ExternalExamine(null);
        (SelectionType, selectingCombatant) = (type, combatant);
    }

    /// <summary>
    /// The settings for what the player is selecting on the grid. Null if the player isn't selecting anything, or is placing combatants.
    /// </summary>
    private GridCommandSettings? Running => SelectionType switch
    {
        GridSelectionType.Orientation => orientationSelection,
        GridSelectionType.Move => moveCommand,
        GridSelectionType.Examine => examine,
        GridSelectionType.Target => targetCellSelection,
        _ => null,
    };

    /// <summary>Whether the player is leaving a selection on the grid with the cancel key in this frame.</summary>
    internal bool IsCancelling => SelectionType switch
    {
        GridSelectionType.Placement => combatantPlacement.IsCancelling,
        GridSelectionType.Orientation when Facing.IsPaused => false,
        _ => Running?.IsCancelling == true,
    };

    private void ClearSelection()
    {
        Running?.Clear();
        Facing.PutAside();
    }

    public void ClearCellSelection()
    {
        (SelectionType, selectingCombatant) = (GridSelectionType.None, null);
        examine.ExternalExamine(null);
    }

    /// <summary>
    /// Ends the player's selection on the grid without notifying the code that started it. If a combatant is given, only a
    /// selection for this combatant ends. Two things always continue: the placement of combatants, and examining the grid without a
    /// command (<see cref="GridExamineSettings.alwaysActive"/>).
    /// </summary>
    public void CloseSelections(Combatant? combatant)
    {
        displaced.RemoveAll(one => combatant == null || one.Combatant == combatant);
        if (combatant != null && combatant != selectingCombatant || SelectionType is GridSelectionType.None or GridSelectionType.Placement
            || SelectionType == GridSelectionType.Examine && examine.IsAlwaysActiveOn)
            return;
        ClearSelection();
        ClearCellSelection();
    }

    /// <summary>
    /// Called when the battle is over. Ends all selections. Only code that waits for the choice of a direction is notified.
    /// </summary>
    internal void EndSelections()
    {
        combatantPlacement.BreakOff();
        if (SelectionType != GridSelectionType.None)
        {
            ClearSelection();
            ClearCellSelection();
        }
        displaced.Clear();
        Facing.EndAll();
    }

    /// <summary>
    /// Whether the grid is free for a new selection. If the player can examine the grid at any time, it
    /// also counts as free while the player does so.
    /// </summary>
    internal bool IsFree => SelectionType == GridSelectionType.None || SelectionType == GridSelectionType.Examine && examine.IsAlwaysActiveOn;

    /// <summary>
    /// Lets the player choose the direction in which the combatant looks. The choice waits until menus
    /// and other selections on the grid are closed.
    /// </summary>
    /// <param name="told">Called when the choice is over, even if the player has chosen nothing.</param>
    internal void ChooseFacing(Combatant combatant, Notify told, bool canCancel) => Facing.Add(combatant, told, canCancel);

    /// <summary>
    /// Cancels what the player is selecting on the grid for this combatant, if anything. Doesn't cancel the placement of combatants.
    /// </summary>
    internal void CancelSelection(Combatant combatant)
    {
        if (combatant == selectingCombatant)
            Running?.Close(accepted: false);
    }

    public void CloseAlwaysActiveExamineTarget()
    {
        if (SelectionType == GridSelectionType.Examine && examine.IsAlwaysActiveOn && !examine.alwaysActiveDuringTargetSelection)
            examine.Close();
    }

    public void RotateToSelectedCell(bool gridRotation)
    {
        if (selectingCombatant == null || !SelectedCell.IsAlive())
            return;
        selectingCombatant.LookAt(SelectedCell.Transform.Position);
        if (gridRotation && Tarv.Battle.Grid.IsAlive() && selectingCombatant.SpawnedObject.Alive()?.Transform is { } transform)
            transform.EulerAngles = transform.EulerAngles with
            {
                Y = BattleGridHelper.GetDirectionRotation(transform.WorldObject, GridDirectionRotationType.Nearest),
            };
    }

    public void Tick()
    {
        if (displaced is [.., var (_, starter)] && IsFree)
        {
            displaced.RemoveAt(displaced.Count - 1);
            // The interrupted selection ends as if the player had cancelled it, so that its menu comes back.
            starter(false);
        }
        Facing.Tick();
        switch (SelectionType)
        {
            case GridSelectionType.None:
                if (CanAlwaysExamine && (Tarv.Battle.SelectingCombatant ?? Tarv.Game.ActiveGroup.BattleLeader) is { } combatant
                    && (examine.alwaysActiveDuringTargetSelection || combatant.BattleMenu is { Mode: not BattleMenuMode.Target }))
                    examine.StartAlwaysActive(combatant, SelectedCell.Alive() ?? combatant.GridCell);
                break;
            case GridSelectionType.Placement:
                combatantPlacement.Tick();
                break;
            case GridSelectionType.Orientation:
                if (!Facing.IsPaused)
                    orientationSelection.Tick();
                break;
            case GridSelectionType.Move:
                moveCommand.Tick();
                break;
            case GridSelectionType.Examine:
                if (!examine.IsAlwaysActiveOn || CanAlwaysExamine
                    && (examine.alwaysActiveDuringTargetSelection || selectingCombatant?.BattleMenu is not { Mode: BattleMenuMode.Target }))
                    examine.Tick();
                else
                    examine.Close();
                break;
            case GridSelectionType.Target:
                targetCellSelection.Tick();
                break;
        }
    }

    private bool CanAlwaysExamine => examine.alwaysActive && Tarv.Battle.IsBattleRunning
        && (examine.alwaysActiveDuringActions || !Tarv.Battle.Actions.HasActive()) && (!Tarv.Battle.IsPhase || IsPlayerPhase);

    /// <summary>
    /// Whether the settings let the player examine the grid in the current phase. Always false while the
    /// event at the start or end of a phase is running.
    /// </summary>
    private bool IsPlayerPhase => Tarv.BattleSystem.phase is var phase && !phase.PhaseEventRunning
        && (!examine.alwaysActiveOnlyPlayerPhase || phase.CurrentFactionID == Tarv.Game.ActiveGroup.FactionID);

    public void TargetCellSelectionCursor(BattleGridCellComponent? cell)
    {
        if (SelectionType == GridSelectionType.Target)
            targetCellSelection.TargetCellCursor(cell);
    }
}
