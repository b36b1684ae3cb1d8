using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class GridExamineShortcut : GridCommandShortcut
{
    protected override LanguageInfo[] Texts => Tarv.BattleTexts.gridExamineCommandText;

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => CanAct(user)
        && user!.IsPlayerControlled() && !user.IsAIControlled() && user.BattleMenu is not { Mode: BattleMenuMode.GridExamine };

    /// <summary>
    /// Lets the player examine the grid, beginning at the first target that stands on it. If there is
    /// none, does nothing, but still returns true.
    /// </summary>
    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        if (user == null || !CanUse(user, checkTime: false, checkUseCosts: false))
            return false;
        if (targets.Find(target => CanTarget(user, target)) is { } first && user.BattleMenu is { } menu)
        {
            menu.ExternalStoreCurrent(BattleMenuMode.GridExamine);
            menu.StartGridExamine(first.GridCell, menu.IsOpen);
        }
        return true;
    }
}

/// <summary>Lets the player examine the cells of the battle grid and the combatants on them.</summary>
public class GridExamineSettings : GridCommandSettings
{
    /// <summary>
    /// Whether the player can stop examining the grid with the cancel key. The key always works if the
    /// combatant who examines the grid has no cell of their own.
    /// </summary>
    public bool allowCancel;

    /// <summary>Whether the combatant can't use abilities, items or commands while the player examines the grid.</summary>
    public bool blockActionUse;

    /// <summary>
    /// Whether the player can examine the grid at any time, without choosing the command for it in the battle menu. This isn't possible
    /// while the player is selecting a cell for another purpose. The next three fields define further exceptions.
    /// </summary>
    public bool alwaysActive;

    /// <summary>
    /// Whether the player can also examine the grid while choosing a target in the battle menu; used
    /// only if <see cref="alwaysActive"/> is true.
    /// </summary>
    public bool alwaysActiveDuringTargetSelection;

    /// <summary>
    /// Whether the player can also examine the grid while a combatant is performing an action; used
    /// only if <see cref="alwaysActive"/> is true.
    /// </summary>
    public bool alwaysActiveDuringActions;

    /// <summary>
    /// Whether the player can examine the grid only during the phases of the player's own faction. Otherwise, this is possible in
    /// all phases. Used only if <see cref="alwaysActive"/> is true.
    /// </summary>
    public bool alwaysActiveOnlyPlayerPhase;

    /// <summary>
    /// Whether the boxes in <see cref="cellInfo"/> also show the target's cell while the player is choosing a target in the battle menu.
    /// </summary>
    public bool targetExamineCell;

    /// <summary>
    /// Whether the boxes in <see cref="combatantInfoDisplay"/> also show the target while the player is choosing one in the battle menu.
    /// </summary>
    public bool targetExamineCellCombatant;

    public GridCellInfoChoice[] cellInfo = [];
    public bool showMoveRange;

    /// <summary>Whether to show how far enemies can move in a whole turn, instead of in the rest of the current one.</summary>
    public bool moveRangeMaxEnemy = true;

    /// <summary>Whether to show how far allies can move in a whole turn, instead of in the rest of the current one.</summary>
    public bool moveRangeMaxAlly = true;

    /// <summary>
    /// Whether a combatant's move range appears as soon as the combatant's cell is selected, instead of when the player presses
    /// a key; used only if <see cref="showMoveRange"/> is true.
    /// </summary>
    public bool moveRangeAuto;

    [TarvEditorInfo(TarvDataType.InputKey)] public int moveRangeKeyID;
    public SoundClip? moveRangeAudio;
    public float moveRangeVolume = 1;
    public bool showAttackRange;
    public bool attackRangeAuto;
    [TarvEditorInfo(TarvDataType.InputKey)] public int attackRangeKeyID;
    public SoundClip? attackRangeAudio;
    public float attackRangeVolume = 1;

    /// <summary>
    /// Whether the boxes about a combatant open as soon as the player selects the combatant's cell, instead of when the player accepts it.
    /// </summary>
    public bool combatantAutoShow;

    public GridExamineBestiaryChoice[] combatantInfoDisplay = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.TryRead("showCellInfo", out bool showCellInfo))
            return;
        if (showCellInfo)
        {
            cellInfo = [new()];
            if (data.GetFile("cellInfo") is { } box)
                cellInfo[0].SetData(box);
        }
        combatantInfoDisplay = [new()];
        if (data.GetFile("combatantInfoDisplay") is { } info)
            combatantInfoDisplay[0].SetData(info);
    }

    private readonly List<BattleGridCellComponent> useRangeCells = [];
    private BattleGridPathFinder? path;
    private NotifyCheck? infoTick;
    private bool isAlwaysActive, isExternalCall;

    private protected override bool CanCancel => allowCancel && !isAlwaysActive && !isExternalCall;

    /// <summary>
    /// Whether the combatant who examines the grid has no cell of their own. Accepting that cell would end the examination.
    /// Without it, the player can always use the cancel key instead.
    /// </summary>
    private protected override bool HasNoChoice =>
        !isAlwaysActive && User is { } user && (!user.GridCell.IsAlive() || user.GridCell.Combatant != user);

    private protected override ReadOnlySpan<GridHighlightType> SelectionHighlights =>
    [
        GridHighlightType.ExamineSelection, GridHighlightType.ExamineSelectionBlocked, GridHighlightType.ExamineSelectionPlayer,
        GridHighlightType.ExamineSelectionAlly, GridHighlightType.ExamineSelectionEnemy,
    ];

    public void Start(Combatant combatant, BattleGridCellComponent? selectedCell, Notify? notify)
    {
        var menu = combatant.BattleMenu;
        if (notify == null && menu is { IsOpen: true })
            notify = menu.EndGridExamineClose;
        Begin(GridSelectionType.Examine, combatant, combatant.Shortcuts.GridExamineShortcut, _ => notify?.Invoke(), blockActionUse);
        menu?.CloseSilent();
        Look(selectedCell);
    }

    /// <summary>
    /// Lets the player examine the grid without choosing the command for it, as <see cref="alwaysActive"/> allows. This ends
    /// when the player has to select a cell for another purpose.
    /// </summary>
    public void StartAlwaysActive(Combatant combatant, BattleGridCellComponent? selectedCell)
    {
        Begin(GridSelectionType.Examine, combatant);
        isAlwaysActive = true;
        Look(selectedCell);
    }

    private void Look(BattleGridCellComponent? cell)
    {
        ShowInfoBox();
        Grid.SelectedCell = null;
        SelectCell(cell, isHover: true);
    }

    public bool IsAlwaysActiveOn => isAlwaysActive && IsSelecting;

    /// <summary>
    /// Whether the boxes about cells or combatants open while the player chooses a target in the battle menu. False if
    /// the player can examine the grid at that time anyway.
    /// </summary>
    public bool ExamineTarget => (targetExamineCell || targetExamineCellCombatant) && !(alwaysActive && alwaysActiveDuringTargetSelection);

    public override void Tick()
    {
        base.Tick();
        if (IsSelecting && CanSelect && !ToggleMoveRangeByKey())
            ToggleAttackRangeByKey();
    }

    #region Cells and combatants

    private static Combatant? Examined => Grid.SelectedCell.Alive()?.Combatant;

    private protected override void CellSelected(BattleGridCellComponent? cell)
    {
        var combatant = Examined;
        if (combatant == null)
            CloseCombatantInfo();
        else
        {
            if (combatantAutoShow)
                ShowCombatantInfo(combatant, canCancel: false, null);
            if (showMoveRange && moveRangeAuto)
                ToggleMoveRange();
            if (showAttackRange && attackRangeAuto)
                ToggleAttackRange();
        }
        if (cell.IsAlive())
            ShowSelection(cell, cell.IsBlocked || Highlights.examineCombatantIsBlocked && !cell.IsEmpty
                ? GridHighlightType.ExamineSelectionBlocked : GridHighlightType.ExamineSelection);
        ShowCellInfo(cell);
        ShowInfoBox();
    }

    private void ShowCellInfo(BattleGridCellComponent? cell)
    {
        foreach (var box in cellInfo)
            box.Show(User, cell);
    }

    private void ShowCombatantInfo(Combatant combatant, bool canCancel, NotifyBool? callback)
    {
        var user = User ?? Tarv.Game.ActiveGroup.Leader;
        foreach (var box in combatantInfoDisplay)
            if (combatant == user && box.hideForUser)
                box.Close();
            else
                box.Show(box.useUser ? user : combatant, canCancel: canCancel, callback: callback, customTick: infoTick ??= CombatantInfoTick);
    }

    private void CloseCombatantInfo()
    {
        foreach (var box in combatantInfoDisplay)
            box.Close();
    }

    /// <summary>
    /// Called every frame while a box about a combatant is open. Returns whether the box has to ignore all keys in this frame.
    /// </summary>
    private bool CombatantInfoTick()
    {
        if (isExternalCall)
            return false;
        if (combatantAutoShow && CloseByKey() || ToggleMoveRangeByKey())
            return true;
        ToggleAttackRangeByKey();
        return false;
    }

    private protected override bool IsBeside => isAlwaysActive;

    /// <summary>
    /// Returns whether the player can accept the cell, either to read about the combatant there or to end the examination.
    /// </summary>
    public override bool CheckAcceptCell(BattleGridCellComponent? cell) => cell.IsAlive() && cell.Combatant is { } combatant
        && (isAlwaysActive ? combatant != User && !combatantAutoShow && combatantInfoDisplay.Length > 0 : !combatantAutoShow || combatant == User);

    private protected override void UseSelectedCell()
    {
        if (Examined is not { } combatant || combatant == User)
            Close(accepted: true);
        else if (combatantInfoDisplay.Length == 0)
            // Without boxes about the combatant, there is nothing that the player has to close. So the selection continues immediately.
            AcceptQuestionClosed(accepted: false);
        else
        {
            ShowCellInfo(null);
            ShowCombatantInfo(combatant, canCancel: true, _ => AcceptQuestionClosed(accepted: false));
        }
    }

    private protected override string FillInfo(string text) => GridCellInfoChoice.CellInfoReplace(text, Grid.SelectedCell, User);

    /// <summary>
    /// Shows the boxes about a cell that the player has selected for another purpose, for example as a target.
    /// If <paramref name="cell"/> is null, closes them.
    /// </summary>
    public void ExternalExamine(BattleGridCellComponent? cell, bool showCellInfo = false, bool showCombatantInfo = false)
    {
        if (IsAlwaysActiveOn)
        {
            isAlwaysActive = false;
            Close();
        }
        isExternalCall = cell.IsAlive();
        if (showCombatantInfo && cell.Alive()?.Combatant is { } combatant)
            ShowCombatantInfo(combatant, canCancel: false, null);
        else
            CloseCombatantInfo();
        ShowCellInfo(isExternalCall && showCellInfo ? Grid.SelectedCell : null);
    }

    #endregion

    #region Ranges

    private bool ToggleMoveRangeByKey()
    {
        if (!showMoveRange || moveRangeAuto || !IsPressed(moveRangeKeyID))
            return false;
        MenuAudioClips.Play(moveRangeAudio, moveRangeVolume);
        ToggleMoveRange();
        return true;
    }

    private void ToggleAttackRangeByKey()
    {
        if (!showAttackRange || attackRangeAuto || !IsPressed(attackRangeKeyID))
            return;
        MenuAudioClips.Play(attackRangeAudio, attackRangeVolume);
        ToggleAttackRange();
    }

    private static bool IsPressed(int keyID)
    {
        if (Examined == null || !Tarv.InputKeys.Get(keyID).GetButton())
            return false;
        Tarv.InputKeys.ResetInputAxes();
        return true;
    }

    private void ToggleMoveRange()
    {
        if (path is { MoveRangeCreated: true })
        {
            HideMoveRange();
            return;
        }
        if (Examined is not { } combatant)
            return;
        path ??= new(Highlights.moveRangeBlockedHighlight.enable || Highlights.moveRangePassableHighlight.enable);
        var isMax = User is not { } user || (user.IsEnemy(combatant) ? moveRangeMaxEnemy : moveRangeMaxAlly);
        path.CreateMoveRange(combatant, isMax ? MoveRangeType.Max : MoveRangeType.Current, null, null);
        // The combatant's own cell is the selected one, so it already has another highlight.
        path.PassableCells.Remove(Grid.SelectedCell!);
        ShowArea(path.AvailableTargets, GridHighlightType.ExamineMoveRange);
        ShowArea(path.BlockedCells, GridHighlightType.ExamineMoveRangeBlocked);
        ShowArea(path.PassableCells, GridHighlightType.ExamineMoveRangePassable);
    }

    private void HideMoveRange()
    {
        if (path == null)
            return;
        BattleGridHelper.StopHighlight(path.AvailableTargets, GridHighlightType.ExamineMoveRange);
        BattleGridHelper.StopHighlight(path.BlockedCells, GridHighlightType.ExamineMoveRangeBlocked);
        BattleGridHelper.StopHighlight(path.PassableCells, GridHighlightType.ExamineMoveRangePassable);
        path.Clear();
    }

    /// <summary>Shows or hides the range of the examined combatant's base attack.</summary>
    private void ToggleAttackRange()
    {
        if (useRangeCells.Count > 0)
        {
            HideAttackRange();
            return;
        }
        if (Examined is not { } combatant || TargetSettings.Get(combatant.Abilities.GetCurrentBaseAttack()) is not { } settings)
            return;
        useRangeCells.AddRange(settings.GetUseRangeCells(combatant, null) ?? []);
        useRangeCells.Remove(Grid.SelectedCell!);
        ShowArea(useRangeCells, GridHighlightType.ExamineUseRange);
    }

    private void HideAttackRange()
    {
        BattleGridHelper.StopHighlight(useRangeCells, GridHighlightType.ExamineUseRange);
        useRangeCells.Clear();
    }

    private protected override void StopSelectionHighlight()
    {
        base.StopSelectionHighlight();
        HideMoveRange();
        HideAttackRange();
    }

    #endregion

    public void Close() => Close(accepted: true);

    public override void Clear()
    {
        base.Clear();
        ShowCellInfo(null);
        CloseCombatantInfo();
        isAlwaysActive = isExternalCall = false;
    }
}

/// <summary>A box that shows what the player knows about the combatant on the selected cell of the battle grid.</summary>
public class GridExamineBestiaryChoice : BestiaryChoice
{
    /// <summary>Whether the box is about the combatant who is examining the grid, instead of the one on the selected cell.</summary>
    public bool useUser;

    /// <summary>Whether the box is hidden while the combatant who is examining the grid stands on the selected cell.</summary>
    public bool hideForUser;
}
