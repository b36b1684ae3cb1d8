using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Lets the player choose an action's targets, and then hands the action over to the combatant.
public partial class ActiveBattleMenu
{
    private BaseAction? rayAction;

    /// <summary>The object that marks the point at which the player is aiming. <see cref="TargetRaycast"/> creates it.</summary>
    internal WorldObject? aimingCursor;

    /// <summary>The object that marks the menu's owner while the player is aiming. <see cref="TargetRaycast"/> creates it.</summary>
    internal WorldObject? aimingUserCursor;

    private bool ListsCombatants => Mode is BattleMenuMode.Target or BattleMenuMode.Command;

    /// <summary>
    /// Selects an entry of the open box, which then calls <see cref="SelectionChanged"/>. Returns false if no box is open.
    /// </summary>
    private bool Select(int index)
    {
        if (!GUIBox.IsActive(Box) || Box!.Content is not { } content)
            return false;
        content.Selection = index;
        return true;
    }

    #region Keys

    /// <summary>
    /// Updates the open list or the player's aim, and reacts to the keys for selecting targets. Returns whether a key has selected another
    /// target. Called every frame by the menu's box, or by the combatant while the player aims at a point.
    /// </summary>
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

    /// <summary>Returns the index of the next or previous target, skipping the back button.</summary>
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

    /// <summary>
    /// The action for which the player is choosing a point in the scene; null if there is none. Setting an action begins
    /// this choice, and setting null ends it.
    /// </summary>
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

    /// <summary>
    /// Whether the combatant has to call <see cref="Tick"/> every frame. While the player aims at a point, no menu box does this.
    /// </summary>
    public bool IsSpecialTick => rayAction != null;

    /// <summary>Whether the player is leaving the choice of a point with the cancel key in this frame.</summary>
    internal bool IsCancellingAim => rayAction != null && !Tarv.Control.IsAnswering
        && Tarv.InputKeys.IsPressed((Box?.Controls ?? Tarv.GameControls.menuControls).cancelKeyID);

    private void TickAiming(BaseAction action)
    {
        if (Tarv.Control.IsAnswering)
            return;
        if (!IsCancellingAim)
        {
            action.targetRaycast.Tick(owner);
            return;
        }
        (Box?.Audio ?? Tarv.MenuSettings.audio).PlayCancel();
        StopAiming();
        Back();
    }

    /// <summary>
    /// Ends the aiming and removes its cursors. Returns the action for which the player was aiming, or null if there was none.
    /// </summary>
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

    #region Choices that begin outside the menu

    /// <summary>
    /// Lets the player choose a target for an ability or item that was chosen outside the menu. If it needs no choice, it is used
    /// immediately. Returns false if there is no possible target.
    /// </summary>
    public bool StartTargetSelection(IShortcut shortcut, bool blockBattleCamera = false)
    {
        var isStored = ExternalStoreCurrent(BattleMenuMode.Target);
        var (list, aimed) = (items, StopAiming());
        // The open list was stored above. If it stayed in this field, opening the list of targets would store it a second time.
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

    /// <summary>
    /// Called when the player's new choice can't be used. Returns to what the player was doing before, for example choosing a cell.
    /// </summary>
    private void Resume(BaseAction? aimed)
    {
        // The attempt to choose something else has removed the highlights of the selected entry, so they are shown again.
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
                // When a box has closed, it calls Closed, which then calls Leave. Without a box, Leave has to be called here.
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

    /// <summary>Gives a chosen action to the combatant. If the settings say so, the player has to confirm the action first.</summary>
    /// <param name="action">The action; null if the AI has found nothing to do.</param>
    public void AddAction(BaseAction? action)
    {
        TargetHighlight.Clear();
        if (action is TargetedAction && Tarv.BattleSettings is { showTargetConfirmation: true, targetConfirmation: { } confirmation }
            && confirmation.battleSystemCheck.Check())
        {
            var wasChoosing = owner.Actions.IsChoosing;
            confirmation.Show(action, accepted =>
            {
                // The combatant may have died or lost the turn while the question was open. Then there is nothing left to confirm.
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
        // Another member has given the owner this command. The owner carries it out in their next turn, instead of choosing an action.
        owner.Actions.AddNextAction(action, NextBattleActionChange.Set);
        owner.EndBattleMenu(cancel: true);
    }

    #endregion

    #region Selections on the battle grid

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

    /// <summary>Lets the player choose a cell of the battle grid as the target of an ability or item.</summary>
    public void StartGridTargetCellSelection(IShortcut shortcut, bool blockBattleCamera)
    {
        SetMode(BattleMenuMode.Target);
        TargetHighlight.Clear();
        Take();
        Grid.targetCellSelection.Start(owner, shortcut, EndGridTargetCellSelection, blockBattleCamera);
    }

    /// <summary>
    /// Called when the player has accepted or cancelled a move on the grid. Only a cancelled move leads back to the menu.
    /// </summary>
    public void EndGridMoveSelection(bool accepted)
    {
        if (accepted || owner.Actions.IsForcedAfterMove())
            return;
        // Without an earlier list, Back() would close the menu, and the player would be asked for the same move again.
        if (before.Count == 0 && owner.Actions.IsAsked)
            Show(reset: false);
        else
            Back();
    }

    public void EndGridMoveSelectionClose(bool accepted)
    {
        if (!accepted && !owner.Actions.IsForcedAfterMove())
            IsOpen = false;
    }

    /// <summary>
    /// Called when the player has accepted or cancelled a direction. Leads back to the menu in both cases, since turning isn't an action.
    /// </summary>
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
