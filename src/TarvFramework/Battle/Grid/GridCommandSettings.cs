using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of commands for which the player selects a cell of the grid. <see cref="Close"/> and <see cref="Clear"/> both end the
/// selection, but only Close notifies the code that has started it.
/// </summary>
public abstract class GridCommandSettings : BaseData
{
    /// <summary>Whether the camera moves to the cells that the player selects with keys, and returns at the end of the selection.</summary>
    public bool cameraControlTarget;

    /// <summary>
    /// Whether the command defines with <see cref="controlTargetTransition"/> how the camera moves to a cell and back, instead of the
    /// general settings.
    /// </summary>
    public bool ownControlTargetTransition;
    public CameraControlTargetTransition? controlTargetTransition;

    /// <summary>Whether a box informs the player during the selection.</summary>
    public bool showInfo;
    public InfoBoxChoice? info;

    /// <summary>Whether the command defines with <see cref="selection"/> how the player selects cells, instead of the general settings.</summary>
    public bool ownCellSelection;
    public GridCellSelectionSettings? selection;

    private SelectGridCellBool? selectCell;
    private SelectGridCell? acceptCell;
    private GridCellCheck? checkCell;
    private Combatant? blockedUser;
    private NotifyBool? notify;
    private IShortcut? shortcut;

    /// <summary>
    /// The cell with the selection highlight; null for none. Stored separately, because the selected
    /// cell can change before its highlight is removed.
    /// </summary>
    private BattleGridCellComponent? highlightedCell;

    /// <summary>Whether the player can select cells. False while a question, a menu screen or another box is open.</summary>
    private protected bool CanSelect { get => field && !Tarv.Control.IsAnswering; set; } = true;

    private protected bool IsSelecting { get; private set; }

    /// <summary>The callback for the end of the current selection; null if no code waits for it.</summary>
    internal NotifyBool? Starter => notify;

    private protected static BattleGridSettings Grid => BattleGridHelper.Settings;

    private protected static BattleGridHighlightSettings Highlights => Tarv.BattleSystem.gridHighlights;

    private protected static Combatant? User => Grid.SelectingCombatant;

    private protected GridCellSelectionSettings Cursor => OwnOrDefault.Of(ownCellSelection, selection, Grid.cellSelection);

    /// <summary>Begins a selection for the combatant. If another selection is open on the grid, the new one replaces it.</summary>
    private protected void Begin(
        GridSelectionType type, Combatant combatant, IShortcut? shortcut = null, NotifyBool? notify = null, bool blocksActions = false)
    {
        Grid.InitSelection(type, combatant);
        this.notify = notify;
        if (shortcut != null)
            combatant.Shortcuts.Active = this.shortcut = shortcut;
        if (blocksActions)
        {
            blockedUser = combatant;
            combatant.Actions.BlockActionUse = true;
        }
        IsSelecting = true;
    }

    #region Selecting a cell

    private protected abstract bool CanCancel { get; }

    /// <summary>
    /// Whether the player can leave the selection even if <see cref="CanCancel"/> is false, for example because there is no cell to accept.
    /// </summary>
    private protected virtual bool HasNoChoice => false;

    private protected virtual bool OnlyNeighbours => false;

    private protected virtual SelectGridDirection? SelectDirection => null;

    /// <summary>
    /// Whether a menu can be open during the selection. A press that accepts no cell then makes no
    /// error sound, since it may be meant for the menu.
    /// </summary>
    private protected virtual bool IsBeside => false;

    public virtual void Tick()
    {
        if (!CanSelect || !IsSelecting || User is not { } user)
            return;
        if (CloseByKey())
            return;
        if (!Grid.SelectedCell.IsAlive())
            SelectFirst(user);
        Cursor.SelectCell(
            user.GridCell.Alive(), Grid.SelectedCell, selectCell ??= SelectCell, acceptCell ??= AcceptOrLeave, checkCell ??= CanAcceptOrLeave,
            SelectDirection, OnlyNeighbours, IsBeside);
    }

    private bool CanLeave => CanCancel || HasNoChoice;

    private bool IsLeavePressed => CanLeave && Tarv.InputKeys.IsPressed(Tarv.GameControls.menuControls.cancelKeyID);

    /// <summary>Whether the player is leaving the selection with the cancel key in this frame.</summary>
    internal bool IsCancelling => CanSelect && IsSelecting && IsLeavePressed;

    /// <summary>
    /// Returns whether the player can accept the cell, or can cancel the selection by choosing the combatant's own cell. A
    /// mouse has no cancel key, so it needs this second way.
    /// </summary>
    private bool CanAcceptOrLeave(BattleGridCellComponent? cell) => CheckAcceptCell(cell) || cell.IsAlive() && cell == User?.GridCell && CanLeave;

    private void AcceptOrLeave(BattleGridCellComponent? cell)
    {
        if (CheckAcceptCell(cell))
            AcceptCell(cell);
        else
            Close(accepted: false);
    }

    private protected bool CloseByKey()
    {
        if (!IsLeavePressed)
            return false;
        Cursor.PlayCancelAudio();
        Close(accepted: false);
        return true;
    }

    private protected virtual void SelectFirst(Combatant user) => SelectCell(user.GridCell.Alive(), isHover: true);

    public virtual void SelectCell(BattleGridCellComponent? cell, bool isHover)
    {
        if (cell == Grid.SelectedCell)
            return;
        StopSelectionHighlight();
        Grid.SelectedCell = cell;
        if (!cell.IsAlive())
            ResetCameraTarget();
        else if (cameraControlTarget && !isHover)
            MoveCamera(GetCameraTarget(cell));
        CellSelected(cell.Alive());
        Examine(cell);
    }

    private protected virtual WorldObject GetCameraTarget(BattleGridCellComponent cell) => cell.WorldObject;

    private protected abstract void CellSelected(BattleGridCellComponent? cell);

    /// <summary>Shows information about the selected cell, if the settings ask for that; null closes it.</summary>
    private protected virtual void Examine(BattleGridCellComponent? cell) { }

    /// <summary>Highlights the selected cell, if the settings enable this type of highlight.</summary>
    private protected void ShowSelection(BattleGridCellComponent cell, GridHighlightType type)
    {
        if (Highlights.GetHighlight(type) is not { enable: true })
            return;
        highlightedCell = cell;
        cell.Highlight(Highlights.GetSelectionHighlight(type, cell));
    }

    /// <summary>
    /// Highlights several cells, if the settings enable this type of highlight. Otherwise the cells keep the highlights that they have.
    /// </summary>
    private protected static void ShowArea(List<BattleGridCellComponent> cells, GridHighlightType type)
    {
        if (Highlights.GetHighlight(type) is { enable: true })
            BattleGridHelper.Highlight(cells, type);
    }

    private protected abstract ReadOnlySpan<GridHighlightType> SelectionHighlights { get; }

    private protected virtual void StopSelectionHighlight()
    {
        if (highlightedCell.IsAlive())
            foreach (var type in SelectionHighlights)
                highlightedCell.StopHighlight(type);
        highlightedCell = null;
    }

    public abstract bool CheckAcceptCell(BattleGridCellComponent? cell);

    public virtual void AcceptCell(BattleGridCellComponent? cell)
    {
        if (!CheckAcceptCell(cell))
        {
            SelectCell(cell, isHover: true);
            return;
        }
        CanSelect = false;
        SelectCell(cell, isHover: true);
        CloseInfoBox();
        // Without this, the same key press would also answer the question that opens now.
        Tarv.InputKeys.ResetInputAxes();
        if (Question is { } question)
            question.Show(User!.GetName(), AcceptQuestionClosed);
        else
            UseSelectedCell();
    }

    public void AcceptQuestionClosed(bool accepted)
    {
        // The battle continues while the question is open. The selection may have ended, or somebody may have taken the cell.
        if (!IsSelecting)
            return;
        if (accepted && CheckAcceptCell(Grid.SelectedCell))
            UseSelectedCell();
        else
        {
            ShowInfoBox();
            CanSelect = true;
        }
    }

    /// <summary>The question that the player has to answer before a cell is accepted; null for no question.</summary>
    private protected virtual QuestionChoice? Question => null;

    private protected abstract void UseSelectedCell();

    /// <summary>
    /// Selects the current cell again, so that its highlights come back. Does nothing if the player
    /// isn't selecting a cell for this combatant.
    /// </summary>
    public void Restart(Combatant combatant)
    {
        if (combatant != User)
            return;
        var cell = Grid.SelectedCell;
        StopSelectionHighlight();
        Grid.SelectedCell = null;
        SelectCell(cell, isHover: true);
    }

    #endregion

    #region The info box

    private protected void ShowInfoBox()
    {
        if (showInfo && info != null)
            info.Show(info.useTitle ? FillInfo(info.title.Spoken()) : "", FillInfo(info.infoText.Spoken()), null);
    }

    private protected virtual string FillInfo(string text) => text.FillContent(User, "u");

    private protected void CloseInfoBox() => info?.Close();

    #endregion

    #region Ending the selection

    public virtual void Close(bool accepted)
    {
        // This selection may have ended already. The lines below would then end the selection that has replaced it.
        if (!IsSelecting)
            return;
        // Remembers the callback, since Clear sets the field to null. The call comes last, because it
        // may begin the next selection immediately.
        var told = notify;
        if (shortcut != null && User is { } user && user.Shortcuts.Active == shortcut)
            user.Shortcuts.Active = null;
        // Without this, the menu that comes back now would react to the same key press.
        Tarv.InputKeys.ResetInputAxes();
        Clear();
        Grid.ClearCellSelection();
        told?.Invoke(accepted);
    }

    public virtual void Clear()
    {
        CloseInfoBox();
        Question?.Close();
        if (!KeepsCamera)
            ResetCameraTarget();
        StopSelectionHighlight();
        blockedUser?.Actions.BlockActionUse = false;
        (blockedUser, notify, shortcut) = (null, null, null);
        (IsSelecting, CanSelect) = (false, true);
    }

    #endregion

    #region The camera

    private bool hasMovedCamera;

    /// <summary>The object to which this selection has moved the camera; null if it hasn't moved the camera.</summary>
    private WorldObject? cameraTarget;

    /// <summary>The object to which the camera returns after the selection; null for the player.</summary>
    private WorldObject? previousCameraTarget;

    /// <summary>Whether the camera keeps its target at the end of the selection, because another selection follows immediately.</summary>
    private protected virtual bool KeepsCamera => false;

    private CameraControlTargetTransition? Transition => ownControlTargetTransition ? controlTargetTransition : null;

    private void MoveCamera(WorldObject target)
    {
        if (!hasMovedCamera)
            (hasMovedCamera, previousCameraTarget) = (true, Tarv.Control.CameraControlTarget);
        cameraTarget = target;
        Tarv.Control.SetCameraControlTarget(target, Transition);
    }

    /// <summary>Lets the camera follow its old target again, unless something else has changed the target meanwhile.</summary>
    private protected void ResetCameraTarget()
    {
        if (hasMovedCamera && ReferenceEquals(Tarv.Control.CameraControlTarget, cameraTarget))
            Tarv.Control.SetCameraControlTarget(previousCameraTarget.Alive(), Transition);
        (hasMovedCamera, cameraTarget, previousCameraTarget) = (false, null, null);
    }

    #endregion
}

/// <summary>Base class of commands that use the cell that the player accepts, for example as the destination of a move.</summary>
public abstract class GridCellCommandSettings : GridCommandSettings
{
    /// <summary>Whether the player sees information about the selected cell, in the boxes that also appear when the player examines the grid.</summary>
    public bool examineCell;

    /// <summary>
    /// Whether the player sees information about the combatant on the selected cell, in the boxes that also appear when the player
    /// examines the grid.
    /// </summary>
    public bool examineCellCombatant;

    /// <summary>Whether the player has to answer a question before a cell is accepted.</summary>
    public bool showAcceptQuestion;
    public QuestionChoice? acceptQuestion;

    private protected override QuestionChoice? Question => showAcceptQuestion ? acceptQuestion : null;

    private protected override void Examine(BattleGridCellComponent? cell)
    {
        if (examineCell || examineCellCombatant)
            Grid.examine.ExternalExamine(cell, examineCell, examineCellCombatant);
    }
}

/// <summary>Base class of the grid commands in battle menus and shortcuts, for example the command to move.</summary>
public abstract class GridCommandShortcut : CommandShortcut
{
    private protected static bool CanAct(Combatant? user) =>
        user is { Dead: false, Battle.InBattle: true, Actions: { BlockActionUse: false, ActionState: CombatantActionState.Available } };

    /// <summary>
    /// Returns whether the player chooses the cell or direction for the command. This is the case if the player controls
    /// the user, and the user is the command's only target.
    /// </summary>
    private protected static bool IsChosenByPlayer(Combatant user, List<Combatant> targets) =>
        user.IsPlayerControlled() && !user.IsAIControlled() && targets is [var target] && target == user;

    public override bool CanTarget(Combatant? user, Combatant? target) => target is { Battle.InBattle: true } && target.GridCell.IsAlive();

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available)
    {
        var targets = new List<Combatant>();
        foreach (var target in available ?? [])
            if (CanTarget(user, target))
                // A grid command always acts on its user, so the list contains only the user. The user is added once for each possible
                // target, so that the length of the list still shows how many there are.
                targets.Add(user);
        return targets;
    }
}
