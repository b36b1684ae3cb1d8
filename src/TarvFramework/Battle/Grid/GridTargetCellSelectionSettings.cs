using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Lets the player choose the cell on which an ability or item is used.</summary>
public class GridTargetCellSelectionSettings : GridCellCommandSettings
{
    /// <summary>
    /// Whether the player can return to the battle menu with the cancel key. If there is no cell to choose, the key always works.
    /// </summary>
    public bool allowCancel;

    /// <summary>Whether the combatant can't use abilities, items or commands while the player is choosing a cell.</summary>
    public bool blockActionUse;

    /// <summary>Whether the combatant's own cell is selected first, instead of the cell that the player selected last.</summary>
    public bool startFromUser = true;

    /// <summary>
    /// Whether the combatant turns to each cell that the player selects. A range whose shape depends
    /// on the combatant's direction turns as well.
    /// </summary>
    public bool rotateToCell;

    /// <summary>
    /// Whether the combatant looks in the nearest direction of the grid, for example along a row, instead of straight at the
    /// selected cell; used only if <see cref="rotateToCell"/> is true.
    /// </summary>
    public bool gridRotation;

    private readonly List<BattleGridCellComponent> useRangeCells = [], affectRangeCells = [];
    private IShortcut? shortcut;
    private TargetSettings? targetSettings;
    private bool blockBattleCamera;

    private protected override bool CanCancel => allowCancel;

    private protected override bool HasNoChoice => useRangeCells.Count == 0;

    private protected override ReadOnlySpan<GridHighlightType> SelectionHighlights =>
    [
        GridHighlightType.TargetCellSelection, GridHighlightType.NoTargetCellSelection, GridHighlightType.TargetCellSelectionPlayer,
        GridHighlightType.TargetCellSelectionAlly, GridHighlightType.TargetCellSelectionEnemy,
    ];

    /// <summary>
    /// Lets the player choose the cell on which the ability or item is used. Then calls <paramref name="notify"/>,
    /// with true if a cell was chosen.
    /// </summary>
    public void Start(Combatant combatant, IShortcut shortcut, NotifyBool? notify = null, bool blockBattleCamera = false)
    {
        var last = Grid.SelectedCell;
        Begin(GridSelectionType.Target, combatant, shortcut, notify, blockActionUse);
        (this.shortcut, targetSettings, this.blockBattleCamera) = (shortcut, TargetSettings.Get(shortcut), blockBattleCamera);
        combatant.Actions.SelectingGridHighlight(Highlights.selectingCombatantTargetSelection);
        ShowInfoBox();
        ShowUseRange(combatant);
        Grid.SelectedCell = null;
        SelectCell(startFromUser || !last.IsAlive() ? combatant.GridCell : last, isHover: true);
    }

    private void ShowUseRange(Combatant user)
    {
        HideRange(useRangeCells, GridHighlightType.UseRange);
        useRangeCells.AddRange(targetSettings?.GetUseRangeCells(user, null) ?? []);
        // Some ranges don't define any cells, for example an unlimited one. All unblocked cells within the range are highlighted then.
        if (useRangeCells.Count == 0 && targetSettings is { } settings)
            Tarv.Battle.Grid.Alive()?.GetCells(useRangeCells, cell => !cell.IsBlocked && settings.InRange(user, cell));
        ShowArea(useRangeCells, GridHighlightType.UseRange);
    }

    private static void HideRange(List<BattleGridCellComponent> cells, GridHighlightType type)
    {
        BattleGridHelper.StopHighlight(cells, type);
        cells.Clear();
    }

    private protected override void CellSelected(BattleGridCellComponent? cell)
    {
        if (User is not { } user || shortcut == null)
            return;
        var targets = new List<Combatant>();
        if (cell.IsAlive())
        {
            if (rotateToCell)
            {
                Grid.RotateToSelectedCell(gridRotation);
                // The range may have turned with the combatant.
                ShowUseRange(user);
            }
            if (CheckAcceptCell(cell))
                ShowAffectRange(user, cell, targets);
            ShowSelection(cell, CheckAcceptCell(cell) ? GridHighlightType.TargetCellSelection : GridHighlightType.NoTargetCellSelection);
        }
        Tarv.GUI.ForcedPreviewShortcut = new(user, targets, shortcut);
        Tarv.BattleSettings.ShowTargetInformation(user, targets, shortcut);
    }

    private void ShowAffectRange(Combatant user, BattleGridCellComponent cell, List<Combatant> targets)
    {
        affectRangeCells.AddRange(targetSettings?.GetAffectRangeCells(user, cell, null) ?? []);
        ShowArea(affectRangeCells, GridHighlightType.AffectRange);
        foreach (var affected in affectRangeCells)
            affected.GetCombatants(targets, CanTarget);
    }

    private protected override void StopSelectionHighlight()
    {
        base.StopSelectionHighlight();
        HideRange(affectRangeCells, GridHighlightType.AffectRange);
    }

    public bool CanTarget(Combatant? target) => shortcut?.CanTarget(User, target) == true;

    public override bool CheckAcceptCell(BattleGridCellComponent? cell) => cell.IsAlive() && useRangeCells.Contains(cell);

    private protected override void UseSelectedCell()
    {
        // Remembers the user, because the property User can return somebody else after Close.
        var (user, cell) = (User!, Grid.SelectedCell!);
        var action = TargetedAction.Create(user, shortcut);
        if (action != null)
        {
            action.rayTargetSet = true;
            action.rayPoint = cell.Transform.Position;
            action.rayObject = cell.WorldObject;
            action.blockBattleCamera = blockBattleCamera;
        }
        Close(accepted: true);
        if (action != null && user.BattleMenu is { } menu)
            menu.AddAction(action);
        else
            user.Actions.Add(action);
    }

    private protected override string FillInfo(string text) => base.FillInfo(text).FillContent(shortcut, "a");

    /// <summary>
    /// Shows the mouse cursor that tells the player whether the cell can be chosen. The cell is null if the pointer isn't over one.
    /// </summary>
    public void TargetCellCursor(BattleGridCellComponent? cell)
    {
        if (!IsSelecting)
            return;
        if (!cell.IsAlive())
        {
            if (!Tarv.Control.Cursor.ShowTargetOverBox(User!, shortcut!))
                Tarv.Control.Cursor.ShowTargetNone(targetSettings);
        }
        else if (useRangeCells.Contains(cell))
            Tarv.Control.Cursor.ShowTargetValid(targetSettings);
        else
            Tarv.Control.Cursor.ShowTargetInvalid(targetSettings);
    }

    public override void Clear()
    {
        if (IsSelecting)
            Tarv.GUI.ForcedPreviewShortcut = null;
        Tarv.BattleSettings.CloseTargetInformation();
        base.Clear();
        HideRange(useRangeCells, GridHighlightType.UseRange);
        (shortcut, targetSettings, blockBattleCamera) = (null, null, false);
    }
}
