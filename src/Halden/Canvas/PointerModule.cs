using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>
/// Turns input from fingers, the mouse and keys into canvas events. Subclasses can override
/// <see cref="Process"/> to handle input in another way.
/// </summary>
public class PointerModule : Script
{
    private const double DoubleClickSeconds = 0.3;
    private const float FirstRepeat = 0.5f, NextRepeats = 0.12f;

    private Vector2 lastPush;
    private double nextPush;

    /// <summary>
    /// Whether keys and the stick were allowed to move the selection in the last frame. If they
    /// weren't, but are now, a menu has just opened.
    /// </summary>
    private bool hasNavigated;

    /// <summary>
    /// Whether the player still holds a direction from before the menu opened, for example to walk.
    /// That direction must not move the selection.
    /// </summary>
    private bool isHeldOver;

    protected EventSystem EventSystem => WorldObject.GetOrAdd<EventSystem>();

    private InputState Input => World.Input;

    /// <summary>
    /// The state of all fingers and mouse buttons, by <see cref="PointerEvent.Id"/>. All modules share it, so that one module can
    /// handle the release of a press that began under another.
    /// </summary>
    private Dictionary<int, PointerEvent> Pointers => World.Canvas.Pointers;

    /// <summary>Called every frame, even while another module is the active one.</summary>
    protected internal virtual void UpdateModule() { }

    /// <summary>Returns whether the module can work at the moment. Otherwise the event system uses another module.</summary>
    protected internal virtual bool IsModuleSupported() => true;

    /// <summary>Returns whether the event system should use this module instead of the current one.</summary>
    protected internal virtual bool ShouldActivateModule() => false;

    protected internal virtual void ActivateModule() => EventSystem.Selected ??= EventSystem.FirstSelected;

    protected internal virtual void DeactivateModule() => ClearSelection();

    /// <summary>Handles the player's keys, fingers and mouse. Called every frame while this module is the active one.</summary>
    protected internal virtual void Process()
    {
        UpdateSelected();
        Navigate();
        if (!ProcessTouches())
            ProcessMouse();
    }

    protected void UpdateSelected() =>
        CanvasHandlers.Tell<IUpdateSelected, PointerModule>(EventSystem.Selected, this, static (listener, _) => listener.UpdateSelected());

    /// <summary>Handles all fingers. Returns false if there are none, so that the mouse has to be handled instead.</summary>
    protected bool ProcessTouches()
    {
        var fingers = Input.Fingers;
        for (var i = 0; i < fingers.Count; i++)
        {
            var finger = fingers[i];
            var pointer = PointerAt(finger.Id, finger.Position);
            // When the window loses the focus, its touches are cancelled. They must not count as clicks.
            if (finger.Phase == FingerPhase.Cancelled)
                pointer.IsClick = false;
            if (finger.IsOver)
            {
                Release(pointer);
                Enter(pointer, null);
                continue;
            }
            Enter(pointer, pointer.Hit);
            if (finger.Phase == FingerPhase.Began)
                Press(pointer);
            Drag(pointer);
        }
        return fingers.Count > 0;
    }

    protected void ProcessMouse()
    {
        if (!Input.MousePresent)
            return;
        var mouse = PointerAt(-1, Input.Pointer);
        for (var button = 0; button < 3; button++)
        {
            var pointer = button == 0 ? mouse : Follow(-1 - button, mouse.Position, mouse.Hit);
            var state = Input.Mouse(button);
            // While fingers are on the screen, the mouse isn't read, so the release of a button can be missed. The button is
            // then released here, which doesn't count as a click.
            var isLost = (state.Down || !state.Held && !state.Up) && (pointer.Pressed.IsAlive() || pointer.Dragged.IsAlive());
            pointer.IsClick &= !isLost;
            if (state.Up || isLost)
                Release(pointer);
            if (state.Down)
                Press(pointer);
            if (button == 0)
                Enter(pointer, pointer.Hit);
            Drag(pointer);
        }
        mouse.Scroll = Input.Wheel;
        if (mouse.Scroll != 0)
            CanvasHandlers.Climb<IScroll, PointerEvent>(mouse.Hit, mouse, static (listener, pointer) => listener.WhenScrolled(pointer));
    }

    /// <summary>Returns the state of a finger or mouse button, updated for this frame.</summary>
    protected PointerEvent PointerAt(int id, Vector2 position) =>
        Follow(id, position, World.Canvas.At(position)?.WorldObject);

    private PointerEvent Follow(int id, Vector2 position, WorldObject? hit)
    {
        if (!Pointers.TryGetValue(id, out var pointer))
            pointer = Pointers[id] = new PointerEvent { Id = id, Position = position };
        pointer.Delta = position - pointer.Position;
        pointer.Position = position;
        pointer.Hit = hit;
        return pointer;
    }

    protected void Press(PointerEvent pointer)
    {
        (pointer.IsClick, pointer.IsDragging, pointer.UseDragThreshold) = (true, false, true);
        // A movement from before the press must not begin a drag.
        pointer.Delta = default;
        pointer.PressPosition = pointer.Position;
        pointer.PressHit = pointer.Hit;
        // A press outside the selected object clears the selection.
        if (CanvasHandlers.Of<ISelect>(pointer.Hit) != EventSystem.Selected)
            EventSystem.Selected = null;
        pointer.Pressed = CanvasHandlers.Climb<IPointerDown, PointerEvent>(pointer.Hit, pointer,
            static (listener, pointer) => listener.WhenPointerDown(pointer)) ?? CanvasHandlers.Of<IPointerClick>(pointer.Hit);
        Count(pointer);
        pointer.Dragged = CanvasHandlers.Of<IDrag>(pointer.Hit);
        CanvasHandlers.Tell<IPossibleDrag, PointerEvent>(pointer.Dragged, pointer,
            static (listener, pointer) => listener.WhenDragIsPossible(pointer));
    }

    private void Count(PointerEvent pointer)
    {
        var now = World.Time.RealNow;
        var again = pointer.Pressed == pointer.LastPressed && now - pointer.ClickTime < DoubleClickSeconds;
        pointer.ClickCount = again ? pointer.ClickCount + 1 : 1;
        pointer.ClickTime = now;
        pointer.LastPressed = pointer.Pressed;
    }

    protected void Release(PointerEvent pointer)
    {
        CanvasHandlers.Tell<IPointerUp, PointerEvent>(pointer.Pressed, pointer, static (listener, pointer) => listener.WhenPointerUp(pointer));
        if (pointer.IsClick && pointer.Pressed.IsAlive() && CanvasHandlers.Of<IPointerClick>(pointer.Hit) == pointer.Pressed)
            CanvasHandlers.Tell<IPointerClick, PointerEvent>(pointer.Pressed, pointer,
                static (listener, pointer) => listener.WhenPointerClicks(pointer));
        else if (pointer.IsDragging)
            // Notifies the object under the pointer first, since it may need data that the dragged object clears when its drag ends.
            CanvasHandlers.Climb<IDrop, PointerEvent>(pointer.Hit, pointer, static (listener, pointer) => listener.WhenDroppedOn(pointer));
        (pointer.IsClick, pointer.Pressed, pointer.PressHit) = (false, null, null);
        if (pointer.IsDragging)
            CanvasHandlers.Tell<IDragEnd, PointerEvent>(pointer.Dragged, pointer, static (listener, pointer) => listener.WhenDragEnds(pointer));
        (pointer.IsDragging, pointer.Dragged) = (false, null);
    }

    /// <summary>
    /// Sets which object the pointer is over; null for none. If this has changed, notifies the object that the
    /// pointer has left and the one that it has entered.
    /// </summary>
    protected void Enter(PointerEvent pointer, WorldObject? over)
    {
        if (over == pointer.Over)
            return;
        // The object to notify that the pointer has left. It was stored when the pointer entered, since the object
        // under the pointer may have been destroyed meanwhile.
        var left = pointer.Entered;
        var entered = CanvasHandlers.Of<IPointerEnter>(over);
        (pointer.Over, pointer.Entered) = (over, CanvasHandlers.Of<IPointerExit>(over));
        if (left == entered)
            return;
        CanvasHandlers.Tell<IPointerExit, PointerEvent>(left, pointer, static (listener, pointer) => listener.WhenPointerLeaves(pointer));
        CanvasHandlers.Tell<IPointerEnter, PointerEvent>(entered, pointer, static (listener, pointer) => listener.WhenPointerEnters(pointer));
    }

    /// <summary>
    /// Begins or continues a drag if the pointer has moved. If the player drags a list by one of its
    /// buttons, the button is released without a click.
    /// </summary>
    protected void Drag(PointerEvent pointer)
    {
        if (pointer.Delta == Vector2.Zero || !pointer.Dragged.IsAlive())
            return;
        if (!pointer.IsDragging)
        {
            if (pointer.UseDragThreshold && Vector2.Distance(pointer.Position, pointer.PressPosition) < EventSystem.DragThreshold)
                return;
            pointer.IsDragging = true;
            CanvasHandlers.Tell<IDragBegin, PointerEvent>(pointer.Dragged, pointer, static (listener, pointer) => listener.WhenDragBegins(pointer));
        }
        if (pointer.Pressed != pointer.Dragged)
        {
            CanvasHandlers.Tell<IPointerUp, PointerEvent>(pointer.Pressed, pointer, static (listener, pointer) => listener.WhenPointerUp(pointer));
            (pointer.IsClick, pointer.Pressed, pointer.PressHit) = (false, null, null);
        }
        CanvasHandlers.Tell<IDrag, PointerEvent>(pointer.Dragged, pointer, static (listener, pointer) => listener.WhenDragged(pointer));
    }

    /// <summary>
    /// Releases all pointers without a click, notifies the objects under them that the pointers have left, and clears the selection.
    /// </summary>
    protected void ClearSelection()
    {
        foreach (var pointer in new List<PointerEvent>(Pointers.Values))
        {
            pointer.IsClick = false;
            Release(pointer);
            Enter(pointer, null);
        }
        Pointers.Clear();
        EventSystem.Selected = null;
    }

    private void Navigate()
    {
        var isOpening = !hasNavigated;
        hasNavigated = EventSystem.Navigates;
        if (!hasNavigated)
            return;
        var push = ReadPush();
        // Two opposite keys cancel each other out, but they are still held.
        var isHeld = push != Vector2.Zero || Input.Button("Horizontal").Held || Input.Button("Vertical").Held;
        isHeldOver = isHeld && (isOpening || isHeldOver && !Input.HasNewPress("Horizontal") && !Input.HasNewPress("Vertical"));
        if (isHeldOver)
            push = Vector2.Zero;
        var isNew = push != lastPush;
        lastPush = push;
        var now = World.Time.RealNow;
        var isPushed = push != Vector2.Zero && (isNew || now >= nextPush);
        if (isPushed)
            nextPush = now + (isNew ? FirstRepeat : NextRepeats);
        if (EventSystem.Selected is not { } selected)
        {
            // Nothing is selected, for example after a click outside all controls. An arrow key or the
            // accept key then selects the first control.
            if ((isPushed || Input.Button("Submit").Down) && EventSystem.FirstSelected is { ActiveInHierarchy: true } first)
                EventSystem.Selected = first;
            return;
        }
        if (isPushed)
            CanvasHandlers.Tell<INavigate, Vector2>(selected, push, static (listener, push) => listener.Navigate(push));
        if (Input.Button("Submit").Down)
            CanvasHandlers.Tell<IAccept, PointerModule>(selected, this, static (listener, _) => listener.Accept());
    }

    /// <summary>
    /// Returns the direction that the player presses: left, right, up or down, with a length of 1. Returns zero if the player presses none.
    /// </summary>
    private Vector2 ReadPush()
    {
        var push = new Vector2(Input.Axis("Horizontal", smooth: false), Input.Axis("Vertical", smooth: false));
        return push.Length() < 0.5f ? Vector2.Zero
            : MathF.Abs(push.X) > MathF.Abs(push.Y) ? new(MathF.Sign(push.X), 0) : new(0, MathF.Sign(push.Y));
    }
}
