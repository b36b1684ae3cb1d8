using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Turns what the pointer does into clicks, drags and drops on choices, on whole boxes and on objects in the scene.</summary>
public class DragHandler
{
    /// <summary>The choice on which the last press began, until the press becomes a click or a drag.</summary>
    private ChoiceContent? pressed;

    /// <summary>
    /// Where the pointer was when the last press began. While the player is moving a box, this is the
    /// pointer's latest position, in the coordinates of the box's layer.
    /// </summary>
    private Vector2 place;

    /// <summary>The item or ability that the player is dragging with the mouse button or finger held down.</summary>
    private DragInfo? drag;

    /// <summary>An item or ability that was picked up by clicks. It follows the pointer until the next press drops it.</summary>
    private DragInfo? carried;

    /// <summary>
    /// Whether the player has dropped something since the mouse button went down. If so, releasing the button doesn't count as a click.
    /// </summary>
    private bool hasDropped;

    // The number of quick clicks in a row, and the time of the last one, in seconds of real time. Clicks on different choices are counted together.
    private int clicks;
    private double lastClick = double.NegativeInfinity;

    /// <summary>The frame in which the last press began.</summary>
    private int pressFrame = int.MaxValue;

    /// <summary>The frame in which a second finger last touched the screen. Only the first finger acts as the pointer.</summary>
    private int besideFrame;

    private static Vector2 Pointer => Tarv.Control.MousePosition;

    /// <summary>The box that is being moved with the pointer; null for none.</summary>
    public GUIBox? DragWindow
    {
        get;
        set
        {
            field = value;
            if (value != null)
                place = value.guiLayer.GetPoint(Pointer);
        }
    }

    public void Tick()
    {
        if (Input.MouseDown(0) || Input.Fingers is [{ Phase: FingerPhase.Began }])
            pressFrame = Clock.Frame;
        var isLifted = Input.MouseUp(0) || Input.Fingers is [{ Phase: FingerPhase.Ended }];
        if (DragWindow is { } window)
        {
            if (isLifted)
                DragWindow = null;
            else
                Move(window);
            return;
        }
        CheckBattleCursorOver();
        // A touch that was interrupted, for example by a phone call, is neither a drop nor a click.
        if (isLifted && !HasEnded())
        {
            CancelDrag();
            hasDropped = false;
            return;
        }
        if (!isLifted && drag == null)
            TapBeside();
        if (Input.MouseDown(0))
            Press();
        if (Input.MouseUp(0))
            Release();
        else if (!Input.MouseDown(0))
            Hover();
        if (!isLifted)
            return;
        // Nothing was dropped, and no choice is waiting for more clicks. So this is an ordinary click, for the boxes first and then the scene.
        if (drag == null && pressed == null && !hasDropped)
            Click();
        (hasDropped, pressed) = (false, null);
    }

    /// <summary>Lets the player tap on a message with a second finger, while the first one holds the virtual stick.</summary>
    private void TapBeside()
    {
        foreach (var finger in Input.Fingers)
            if (finger.Phase == FingerPhase.Began && !Input.MouseDown(0))
                besideFrame = Clock.Frame;
            else if (finger.Phase == FingerPhase.Ended && Tarv.GUI.Focus is { settings.clickAccepts: true })
            {
                var first = pressFrame;
                pressFrame = besideFrame;
                var place = VectorHelper.ScreenToGUI(new(finger.Position, 0));
                Tarv.GUI.CheckClick(new(place.X, place.Y));
                pressFrame = first;
                return;
            }
    }

    /// <summary>Returns whether the last press began after the given frame.</summary>
    internal bool HasPressedSince(int frame) => pressFrame > frame;

    private static bool HasEnded()
    {
        foreach (var finger in Input.Fingers)
            if (finger.Phase == FingerPhase.Ended)
                return true;
        return false;
    }

    private void Move(GUIBox window)
    {
        var point = window.guiLayer.GetPoint(Pointer);
        window.MoveBasePosition(point - place);
        place = point;
    }

    private void Press()
    {
        hasDropped = false;
        if (carried != null)
        {
            drag = carried;
            carried = null;
            DropDrag();
            return;
        }
        place = Pointer;
        pressed = Tarv.GUI.GetDrag(place);
    }

    private void Release()
    {
        if (pressed is { clickCount: > 0 })
            CountClick(pressed);
        else
            DropDrag();
    }

    private void Hover()
    {
        if (drag == null && pressed != null && Input.MouseHeld(0) && !Near.Equal(Pointer, place))
        {
            if (pressed is { isDragable: true, data: DragInfo info })
                StartDrag(drag = info);
            pressed = null;
            return;
        }
        var settings = Tarv.MenuSettings;
        // A pointer that doesn't move must not change a selection that was made with keys.
        if (!settings.choiceMouseOver || !Tarv.Control.MouseMoved || settings.choiceMouseOverUnlocked && MouseCursor.Lock == CursorLock.Locked
            || !settings.choiceMouseOverDrag && drag != null || Tarv.GUI.Focus is not { Content: { } content } focus)
            return;
        if (settings.choiceMouseOverUnfocused && !Tarv.GUI.FocusBlocked)
            Tarv.GUI.MouseOverSelection();
        else
            content.MouseOverSelection(focus.guiLayer.GetPoint(Pointer));
    }

    /// <summary>Passes a click to the boxes. If none of them takes it, interacts with the object under the pointer.</summary>
    private static void Click()
    {
        if (Tarv.GUI.CheckClick(Pointer) || Camera.Main is not { } camera)
            return;
        var ray = RaycastHelper.FromScreen(camera, Input.MousePosition);
        foreach (var hit in RaycastHelper.RaycastAll(ray.Origin, ray.Direction, float.PositiveInfinity, Layers.All))
        {
            if (!hit.transform.IsAlive())
                continue;
            foreach (var interaction in hit.transform.WorldObject.AllInChildren<BaseInteraction>())
                if (interaction.IsAlive())
                    interaction.TouchInteract();
            // If the camera is behind the player, the player's body can hide other objects. So clicks pass through it.
            if (hit.transform.Root.WorldObject != Tarv.Game.GetPlayer())
                return;
        }
    }

    #region Clicks that use what a button contains

    private void CountClick(ChoiceContent button)
    {
        var (now, timeout) = (Clock.ExactRealNow, Tarv.GameControls.clickTimeout);
        clicks = now - lastClick < timeout ? clicks + 1 : 1;
        lastClick = now;
        if (clicks != button.clickCount || timeout <= 0)
            return;
        (clicks, lastClick) = (0, double.NegativeInfinity);
        if (button.data is DragInfo info)
            Use(button, info);
        pressed = null;
    }

    private void Use(ChoiceContent button, DragInfo info)
    {
        carried = info;
        var isUsed = info.Origin?.Clicked(info);
        if (isUsed == null && info.User is { } user)
        {
            var canAct = user.Actions.CanChoose || user.Actions.IsChoosing;
            if (FindTarget(button, user, info.Shortcut) is { } target)
                isUsed = info.UseOn(target, true);
            else if (button.useAutoTarget && canAct && info.AutoUse())
                isUsed = true;
            else if (button.useClickUse)
                isUsed = canAct && info.ClickUse();
        }
        if (isUsed == false)
            info.Audio.PlayFail();
        else
            info.Audio.PlayAccept();
        // There was no target, so the item or ability follows the pointer until the player clicks on a target.
        if (isUsed == null)
            StartDrag(info);
        else
            carried = null;
    }

    private static Combatant? FindTarget(ChoiceContent button, Combatant user, IShortcut shortcut) =>
        (button.useOnGroupTarget ? user.Group.SelectedTargets.GetShortcutTarget(user, shortcut) : null)
            ?? (button.useOnIndividualTarget ? user.SelectedTargets.GetShortcutTarget(user, shortcut) : null);

    #endregion

    #region Drags and drops

    public void StartDrag(DragInfo info)
    {
        if (Tarv.MenuSettings.preview.dragPreview)
            Tarv.GUI.ForcedPreviewShortcut = new(info.User, info.Shortcut);
        if (!Tarv.MenuSettings.showDrag)
            return;
        var box = Tarv.GUIBoxes.Create(Tarv.MenuSettings.dragBoxID);
        box.Content = new DragContent(info);
        (box.controlable, box.inPause) = (false, info.InPause);
        box.InitIn();
        Tarv.GUI.DragInfo = box;
    }

    public void StopDrag()
    {
        if (Tarv.MenuSettings.preview.dragPreview)
            Tarv.GUI.ForcedPreviewShortcut = null;
        if (Tarv.MenuSettings.showDrag)
            Tarv.GUI.DragInfo = null;
    }

    /// <summary>
    /// Drops the dragged item or ability on whatever is under the pointer. If nothing there accepts the drop, the menu or HUD where the
    /// drag began decides what happens. For example, the equipment menu can drop an item into the scene.
    /// </summary>
    public void DropDrag()
    {
        if (drag is not { } dropped)
            return;
        StopDrag();
        var settings = Tarv.MenuSettings;
        // Boxes come first, since they are in front of the scene. Interactions and combatants are checked next, and the ground last.
        if (Tarv.GUI.CheckDrop(dropped, out var box))
            box!.Audio.PlayAccept();
        else if (CheckDropInteraction(new(Input.MousePosition, 0), dropped, out var dropPosition, settings.dropRayDistance, settings.dropLayerMask))
            dropped.Audio.PlayAccept();
        else if (dropped.Origin?.DroppedToWorld(dropPosition, dropped) != true)
            dropped.Audio.PlayFail();
        (drag, hasDropped) = (null, true);
    }

    /// <summary>
    /// Drops an item or ability at a point of the screen. Returns whether the interaction or
    /// combatant that the player sees there accepts it.
    /// </summary>
    /// <param name="point">A position on the screen, in pixels.</param>
    /// <param name="dropPosition">The place in the scene that the player sees at <paramref name="point"/>;
    /// <paramref name="point"/> itself if there is no object.</param>
    public bool CheckDropInteraction(Vector3 point, DragInfo info, out Vector3 dropPosition, float distance, Layers mask)
    {
        dropPosition = point;
        if (Camera.Main is not { } camera)
            return false;
        var ray = RaycastHelper.FromScreen(camera, new(point.X, point.Y));
        if (!RaycastHelper.Cast(ray.Origin, ray.Direction, out var hit, distance, mask))
            return false;
        dropPosition = hit.Point;
        var root = hit.Transform.Root.WorldObject;
        foreach (var interaction in root.AllInChildren<BaseInteraction>())
            if (interaction.IsAlive() && interaction.DropInteract(info))
                return true;
        return hit.Transform.IsAlive() && ComponentHelper.Carrier(hit.Transform.WorldObject) is { } combatant && combatant.DropInteract(info);
    }

    private bool IsBusy => drag != null || carried != null || pressed != null;

    public void CheckCancelDragKey()
    {
        if (!IsBusy || !Tarv.InputKeys.Get(Tarv.MenuSettings.dragCancelKeyID).GetButton())
            return;
        Tarv.InputKeys.Get(Tarv.MenuSettings.dragCancelKeyID).Received = false;
        ((Tarv.MenuSettings.showDrag ? Tarv.GUI.DragInfo?.Audio : null) ?? Tarv.MenuSettings.audio).PlayCancel();
        CancelDrag();
    }

    /// <summary>Cancels a drag or an unfinished click.</summary>
    public void CancelDrag()
    {
        if (!IsBusy)
            return;
        (drag, carried, pressed) = (null, null, null);
        StopDrag();
    }

    #endregion

    /// <summary>
    /// Tells the battle which combatant or grid cell is under the pointer, and whether the player has clicked on the combatant.
    /// </summary>
    public void CheckBattleCursorOver()
    {
        if (drag != null || carried != null)
            return;
        var isClicked = Tarv.BattleSettings.targetMouseTouch.Interacted(out var point);
        // While one finger steers with the virtual stick, another can tap on the screen. The pointer then stays with the first finger.
        // So the position of the tap is used, not that of the pointer.
        var place = isClicked ? VectorHelper.ScreenToGUI(point) : default;
        var isOverBox = isClicked ? Tarv.GUI.CheckCursorOver(new(place.X, place.Y)) : Tarv.GUI.IsCursorOver;
        var (hasHit, combatant) = isOverBox ? default : FindCombatant(isClicked ? new(point.X, point.Y) : Input.MousePosition);
        var battle = Tarv.Battle;
        if (combatant == null)
        {
            battle.CombatantCursorOver(null);
            if (!hasHit && Tarv.Control.InBattle && battle.Grid.IsAlive())
                Tarv.BattleSystem.gridSettings.TargetCellSelectionCursor(null);
            return;
        }
        // The preview blinks between the current values and the new ones. For a new target, it starts with the current ones.
        if (Tarv.MenuSettings.preview is { blinkPreview: true, blinkTargetCursorOverReset: true }
            && combatant != battle.CursorOverCombatant && Tarv.GUI.PreviewShortcut != null)
            Tarv.GUI.PreviewBlinkVisible = false;
        if (isClicked && battle.CombatantClicked(combatant))
            Tarv.MenuSettings.audio.PlayAccept();
        else if (!isClicked && battle.CombatantCursorOver(combatant))
            Tarv.MenuSettings.audio.PlayCursorMove();
    }

    /// <summary>
    /// Finds the object at a position on the screen, and moves the grid's target cursor to the cell there. Returns whether there is an
    /// object. Also returns the combatant who is at this position or on this cell; null if there is none.
    /// </summary>
    private static (bool HasHit, Combatant? Combatant) FindCombatant(Vector2 screenPoint)
    {
        var (settings, grid) = (Tarv.BattleSettings, Tarv.BattleSystem.gridSettings);
        if (Camera.Main is not { } camera)
            return default;
        var ray = RaycastHelper.FromScreen(camera, screenPoint);
        if (!RaycastHelper.Cast(ray.Origin, ray.Direction, out var hit, settings.targetRayDistance, settings.targetLayerMask))
            return default;
        if (ComponentHelper.Carrier(hit.Transform.WorldObject) is { } carrier)
        {
            grid.TargetCellSelectionCursor(carrier.combatant?.GridCell);
            return (true, carrier.combatant);
        }
        if (!Tarv.Battle.Grid.IsAlive())
            return (true, null);
        var cell = Tarv.Battle.Grid.GetNearestCell(hit.Point, grid.CellRadius, null);
        grid.TargetCellSelectionCursor(cell);
        return (true, settings.targetUseGridCell ? cell.Alive()?.Combatant : null);
    }
}
