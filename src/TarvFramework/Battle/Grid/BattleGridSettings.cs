using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum GridSelectionType { None = 0, Placement = 1, Orientation = 2, Move = 3, Examine = 4, Target = 5 }

/// <summary>The form of battle grids, and how the player selects their cells.</summary>
public class BattleGridSettings : BaseData
{
    public BattleGridType type;

    /// <summary>Cells that touch only at a corner count as one cell away, not two; only on square grids.</summary>
    public bool squareDiagonalDistanceOne;

    public HexagonalGridType hexagonalType = HexagonalGridType.HorizontalEven;

    /// <summary>How wide a cell is, in units.</summary>
    public float cellSize = 1;

    /// <summary>How much space lies between columns (X) and rows (Y), in units.</summary>
    public Vector2 cellOffset;

    /// <summary>The layers on which the mouse or a finger can find a cell.</summary>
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

    /// <summary>From side to side, where from point to point is 1.</summary>
    private const float HexagonWidth = 0.8660254f;

    // Along the columns and along the rows.

    public Vector2 CellSize => cellSize * new Vector2(IsHorizontalHex ? HexagonWidth : 1, IsVerticalHex ? HexagonWidth : 1);

    public Vector2 CellDistance => cellSize * (IsHorizontalHex ? new(HexagonWidth, 0.75f) : IsVerticalHex ? new(0.75f, HexagonWidth) : Vector2.One);

    public Vector2 CellOffset => CellDistance + cellOffset;

    /// <summary>How far from its centre a point still belongs to a cell.</summary>
    public float CellRadius => IsSquare ? MathF.Sqrt(2 * cellSize * cellSize) / 2 : HexagonWidth * cellSize;

    private Combatant? selectingCombatant;

    private GridFacingChoices Facing => field ??= new(this);

    /// <summary>
    /// Whose selections had to make way for those of others, and who waits for them: most often a menu that has no box open, so that
    /// nothing else would lead back to it.
    /// </summary>
    private readonly List<(Combatant Combatant, NotifyBool Starter)> displaced = [];

    /// <summary>What the player selects on the grid now.</summary>
    public GridSelectionType SelectionType { get; set; }

    public BattleGridCellComponent? SelectedCell { get; set; }

    /// <summary>For whom; the battle's leader of the player if nobody selects.</summary>
    public Combatant? SelectingCombatant { get => selectingCombatant ?? Tarv.Game.ActiveGroup.BattleLeader; set => selectingCombatant = value; }

    public void InitSelection(GridSelectionType type, Combatant? combatant)
    {
        selectingCombatant?.Shortcuts.Active = null;
        // The choice of where to look is left out, which begins anew by itself.
        if (selectingCombatant is { } other && other != combatant && Running?.Starter is { } starter && !Facing.IsChoosing)
            displaced.Add((other, starter));
        ClearSelection();
        examine.ExternalExamine(null);
        (SelectionType, selectingCombatant) = (type, combatant);
    }

    /// <summary>None also while combatants are placed.</summary>
    private GridCommandSettings? Running => SelectionType switch
    {
        GridSelectionType.Orientation => orientationSelection,
        GridSelectionType.Move => moveCommand,
        GridSelectionType.Examine => examine,
        GridSelectionType.Target => targetCellSelection,
        _ => null,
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

    /// <summary>None closes it whoever selects.</summary>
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
    /// The battle is over, perhaps with its scene: whatever the player was selecting ends. Only those are told whose turn or event
    /// waits for where they look.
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

    /// <summary>Nobody selects a cell. Looking round needn't end first.</summary>
    internal bool IsFree => SelectionType == GridSelectionType.None || SelectionType == GridSelectionType.Examine && examine.IsAlwaysActiveOn;

    /// <summary>Lets the player choose where the combatant looks, once nobody else chooses anything.</summary>
    /// <param name="told">Called in any case, also when nothing comes of it.</param>
    internal void ChooseFacing(Combatant combatant, Notify told, bool canCancel) => Facing.Add(combatant, told, canCancel);

    /// <summary>As if the player had cancelled it.</summary>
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
            // As if the player had cancelled it, which brings back the menu behind it.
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

    /// <summary>Or any phase, where that is enough; none while phases change.</summary>
    private bool IsPlayerPhase => Tarv.BattleSystem.phase is var phase && !phase.PhaseEventRunning
        && (!examine.alwaysActiveOnlyPlayerPhase || phase.CurrentFactionID == Tarv.Game.ActiveGroup.FactionID);

    public void TargetCellSelectionCursor(BattleGridCellComponent? cell)
    {
        if (SelectionType == GridSelectionType.Target)
            targetCellSelection.TargetCellCursor(cell);
    }
}
