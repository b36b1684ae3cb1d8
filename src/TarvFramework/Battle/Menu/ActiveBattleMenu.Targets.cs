using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Whom an action is for, and how it leaves the menu.
public partial class ActiveBattleMenu
{
    private BaseAction? rayAction;

    // Marks at the aimed point and at the owner, placed by whoever aims.
    internal WorldObject? aimingCursor, aimingUserCursor;

    private bool ListsCombatants => Mode is BattleMenuMode.Target or BattleMenuMode.Command;

    /// <summary>Moves the selection of an open list, which tells it back.</summary>
    private bool Select(int index)
    {
        if (!GUIBox.IsActive(Box) || Box!.Content is not { } content)
            return false;
        content.Selection = index;
        return true;
    }

    #region Keys

    /// <summary>Called by the box, or by the combatant while there is none.</summary>
    public bool Tick(GUIBox? origin)
    {
        if (rayAction != null)
            TickAiming(rayAction);
        else if (Clock.Now - lastUpdate > Settings.updateInterval)
            CheckList();
        if (!ListsCombatants || items is not { Count: > 0 } || !GUIBox.IsActive(Box) || FindByKey(items) is not { } index)
            return false;
        Box!.Audio.PlayCursorMove();
        return Select(index);
    }

    private int? FindByKey(List<BMItem> items)
    {
        var settings = Tarv.BattleSettings;
        if (Tarv.InputKeys.IsPressed(settings.targetNextKey))
            return Step(items, 1);
        if (Tarv.InputKeys.IsPressed(settings.targetPreviousKey))
            return Step(items, -1);
        if (!Tarv.InputKeys.IsPressed(settings.targetNearestKey)
            || TargetHelper.GetNearestTarget(owner, TargetHighlight.AvailableTargets, Consider.Ignore) is not { } nearest)
            return null;
        for (var i = 0; i < items.Count; i++)
            if (i != currentSelection && items[i].Contains(owner, nearest))
                return i;
        return null;
    }

    /// <summary>Passes over the way back.</summary>
    private int Step(List<BMItem> items, int way)
    {
        var index = Wrap(currentSelection + way);
        return items[index] is BackBMItem ? Wrap(index + way) : index;

        int Wrap(int index) => index < 0 ? items.Count - 1 : index >= items.Count ? 0 : index;
    }

    #endregion

    #region The pointer over combatants

    public bool CombatantClicked(Combatant combatant)
    {
        if (items == null || !ListsCombatants)
            return Tarv.Battle.System?.CombatantClicked(combatant) ?? false;
        for (var i = 0; i < items.Count; i++)
            if (items[i].Contains(owner, combatant))
            {
                if (Tarv.BattleSettings.targetAcceptOnlySelected && i != currentSelection)
                    Select(i);
                else
                {
                    TargetHighlight.Clear();
                    currentSelection = i;
                    CloseBox();
                }
                return true;
            }
        return false;
    }

    public bool CombatantCursorOver(Combatant? combatant, bool changed)
    {
        if (Mode == BattleMenuMode.Target && TargetHighlight.Shortcut is { } shortcut)
            ShowTargetCursor(combatant, shortcut);
        else if (Mode != BattleMenuMode.Target && changed)
        {
            if (combatant != null)
                Cursor.ShowAttackRangeCursorOver(owner, combatant);
            else
                Cursor.RemoveAttackRangeCursorOver(owner);
        }
        var settings = Tarv.BattleSettings;
        return settings.targetCursorOverSelection && combatant != null && items != null && ListsCombatants
            && (changed || settings.targetCursorOverMouseMoveOnly && Tarv.Control.MouseMoved) && SelectHovered(combatant, items);
    }

    private void ShowTargetCursor(Combatant? combatant, IShortcut shortcut)
    {
        var settings = TargetSettings.Get(shortcut);
        if (combatant == null)
        {
            if (!Cursor.ShowTargetOverBox(owner, shortcut))
                Cursor.ShowTargetNone(settings);
        }
        else if (TargetHighlight.AvailableTargets.Contains(combatant))
            Cursor.ShowTargetValid(settings);
        else
            Cursor.ShowTargetInvalid(settings);
    }

    private bool SelectHovered(Combatant combatant, List<BMItem> items)
    {
        for (var i = 0; i < items.Count; i++)
        {
            if (!items[i].Contains(owner, combatant))
                continue;
            if (Tarv.BattleSettings.rotateToTargetCursorOver)
                TargetHighlight.RotateToTarget();
            if (i != currentSelection && Select(i))
                return true;
        }
        return false;
    }

    #endregion

    #region Aiming at a point

    /// <summary>The action whose target point is being aimed at; setting it begins the aiming.</summary>
    public BaseAction? RayAction
    {
        get => rayAction;
        set
        {
            StopAiming();
            if (value == null)
                return;
            rayAction = value;
            SetMode(BattleMenuMode.Target);
            Take();
            if (Tarv.Battle.Grid.IsAlive())
                Grid.CloseAlwaysActiveExamineTarget();
            owner.Shortcuts.Active = value.Shortcut;
            value.targetRaycast.Start(owner);
        }
    }

    /// <summary>No box ticks the menu now, so that the combatant has to.</summary>
    public bool IsSpecialTick => rayAction != null;

    private void TickAiming(BaseAction action)
    {
        if (!Tarv.InputKeys.IsPressed((Box?.Controls ?? Tarv.GameControls.menuControls).cancelKeyID))
        {
            action.targetRaycast.Tick(owner);
            return;
        }
        (Box?.Audio ?? Tarv.MenuSettings.audio).PlayCancel();
        StopAiming();
        Back();
    }

    /// <summary>Gives back what aiming has taken, and answers the action that it was for.</summary>
    private BaseAction? StopAiming()
    {
        if (rayAction is not { } action)
            return null;
        rayAction = null;
        action.targetRaycast.Stop(owner);
        HaldenWrapper.Destroy(aimingCursor);
        HaldenWrapper.Destroy(aimingUserCursor);
        aimingCursor = aimingUserCursor = null;
        return action;
    }

    public void SetRayPoint(Vector3 point)
    {
        if (StopAiming() is not { } action)
            return;
        (action.rayTargetSet, action.rayPoint) = (true, point);
        AddAction(action);
    }

    #endregion

    #region From outside the menu

    /// <summary>Begins the choice of a target for an ability or item from outside the menu.</summary>
    public bool StartTargetSelection(IShortcut shortcut, bool blockBattleCamera = false)
    {
        var isStored = ExternalStoreCurrent(BattleMenuMode.Target);
        var (list, aimed) = (items, StopAiming());
        // Else the list of targets would store the present one, too.
        items = null;
        BMItem? entry = shortcut switch
        {
            AbilityShortcut ability => new AbilityBMItem(null, ability, blockBattleCamera),
            ItemShortcut item => new ItemBMItem(null, item, blockBattleCamera),
            _ => null,
        };
        if (entry?.Accepted(owner) == true)
            return true;
        if (isStored)
            before.Pop();
        items = list;
        Resume(aimed);
        return false;
    }

    /// <summary>Nothing came of the other choice: what ran before goes on.</summary>
    private void Resume(BaseAction? aimed)
    {
        // The other choice has cleared the marks.
        Current?.Selected(owner);
        if (Mode == BattleMenuMode.GridExamine)
            Grid.examine.Restart(owner);
        else if (Mode == BattleMenuMode.GridOrientation)
            Grid.orientationSelection.Restart(owner);
        else if (Mode == BattleMenuMode.GridMove)
            Grid.moveCommand.Restart(owner);
        else if (aimed != null)
            RayAction = aimed;
    }

    public void StopTargetSelection()
    {
        switch (Mode)
        {
            case BattleMenuMode.Target:
                StopAiming();
                SetMode(BattleMenuMode.None);
                TargetHighlight.Clear();
                if (before.Count == 0 && CanLeave)
                {
                    owner.EndBattleMenu(cancel: true);
                    return;
                }
                currentSelection = before.Count == 0 ? ToClosing : ToListBefore;
                // Without a box nothing else would lead on.
                if (Box == null)
                    Leave(currentSelection);
                else
                    CloseBox();
                break;
            case BattleMenuMode.GridMove or BattleMenuMode.GridOrientation or BattleMenuMode.GridExamine:
                Grid.CancelSelection(owner);
                break;
        }
    }

    #endregion

    #region The chosen action

    /// <summary>Hands a chosen action on, once the player has confirmed it where that is asked for.</summary>
    /// <param name="action">None when the AI has found nothing to do.</param>
    public void AddAction(BaseAction? action)
    {
        TargetHighlight.Clear();
        if (action is TargetedAction && Tarv.BattleSettings is { showTargetConfirmation: true, targetConfirmation: { } confirmation }
            && confirmation.battleSystemCheck.Check())
        {
            var wasChoosing = owner.Actions.IsChoosing;
            confirmation.Show(action, accepted =>
            {
                // Who has died or lost its turn meanwhile has nothing to confirm any more.
                if (!wasChoosing || owner.Actions.IsChoosing)
                    Confirmed(action, accepted);
            });
        }
        else
            HandOn(action);
    }

    private void Confirmed(BaseAction action, bool accepted)
    {
        if (accepted)
            HandOn(action);
        else
            Back();
    }

    private void HandOn(BaseAction? action)
    {
        owner.Shortcuts.Active = null;
        TargetOriginBox = null;
        if (CommandedBy == null)
        {
            owner.Actions.Add(action);
            return;
        }
        // Who was only given a command does it in his own turn.
        owner.Actions.AddNextAction(action, NextBattleActionChange.Set);
        owner.EndBattleMenu(cancel: true);
    }

    #endregion

    #region The battle grid takes over, and gives back

    public void StartGridMoveSelection(GridMoveShortcut? gridMoveShortcut, bool backToMenu)
    {
        BeginGridMode(BattleMenuMode.GridMove);
        Grid.moveCommand.Start(owner, gridMoveShortcut, backToMenu ? EndGridMoveSelection : null);
    }

    public void StartGridOrientationSelection(GridOrientationShortcut? gridOrientationShortcut, bool backToMenu)
    {
        BeginGridMode(BattleMenuMode.GridOrientation);
        Grid.orientationSelection.Start(owner, gridOrientationShortcut, backToMenu ? EndGridOrientationSelection : null);
    }

    public void StartGridExamine(BattleGridCellComponent? selectedCell, bool backToMenu)
    {
        BeginGridMode(BattleMenuMode.GridExamine);
        Grid.examine.Start(owner, selectedCell, backToMenu ? Back : null);
    }

    private void BeginGridMode(BattleMenuMode mode)
    {
        SetMode(mode);
        TargetHighlight.Clear();
        items = null;
        Take();
    }

    /// <summary>The list stays, since the box that shows it closes only afterwards.</summary>
    public void StartGridTargetCellSelection(IShortcut shortcut, bool blockBattleCamera)
    {
        SetMode(BattleMenuMode.Target);
        TargetHighlight.Clear();
        Take();
        Grid.targetCellSelection.Start(owner, shortcut, EndGridTargetCellSelection, blockBattleCamera);
    }

    /// <summary>An accepted move has added its action already.</summary>
    public void EndGridMoveSelection(bool accepted)
    {
        if (accepted || owner.Actions.IsForcedAfterMove())
            return;
        // No list has led here: his turn began with the move, and out of the menu he would be asked for it again.
        if (before.Count == 0)
            Show(reset: false);
        else
            Back();
    }

    public void EndGridMoveSelectionClose(bool accepted)
    {
        if (!accepted && !owner.Actions.IsForcedAfterMove())
            IsOpen = false;
    }

    /// <summary>Turning is no action, so the menu comes back either way.</summary>
    public void EndGridOrientationSelection(bool accepted) => Back();

    public void EndGridOrientationSelectionClose(bool accepted) => IsOpen = false;

    public void EndGridExamineClose() => IsOpen = false;

    public void EndGridTargetCellSelection(bool accepted)
    {
        if (accepted)
            return;
        TargetHighlight.Clear();
        Back();
    }

    #endregion
}
