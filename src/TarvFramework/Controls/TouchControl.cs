using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Keeps track of the fingers on the screen. The left mouse button also counts as a finger. Each finger can control only one thing. A
/// finger that controls nothing in its first frame is ignored until it touches the screen again.
/// </summary>
public class TouchControl
{
    // Lists are faster than dictionaries for so few fingers, and keep the order in which the fingers touched the screen.
    private readonly List<(int ID, Vector2 Position)> start = [], hold = [], end = [];
    private readonly List<int> used = [];

    public void Tick()
    {
        foreach (var id in used)
            if (Find(start, id) is >= 0 and var place && Find(hold, id) < 0)
                hold.Add(start[place]);
        used.Clear();
        start.Clear();
        end.Clear();
        foreach (var finger in Input.Fingers)
            Follow(finger);
    }

    private void Follow(Finger finger)
    {
        var place = Find(hold, finger.Id);
        if (place < 0)
        {
            if (finger.Phase == FingerPhase.Began)
                start.Add((finger.Id, finger.Position));
        }
        else if (finger.Phase is FingerPhase.Ended or FingerPhase.Cancelled)
        {
            hold.RemoveAt(place);
            end.Add((finger.Id, finger.Position));
        }
        else
            hold[place] = (finger.Id, finger.Position);
    }

    public void Clear()
    {
        start.Clear();
        hold.Clear();
        end.Clear();
        used.Clear();
    }

    /// <summary>
    /// Returns whether exactly <paramref name="count"/> fingers have started to touch the screen in this frame. Fingers that already
    /// control something don't count.
    /// </summary>
    public bool CanStart(int count)
    {
        foreach (var finger in start)
            if (!used.Contains(finger.ID))
                count--;
        return count == 0;
    }

    /// <summary>
    /// Returns the ids of the fingers that have started to touch the screen in this frame and control nothing yet. From now on, keeps
    /// track of these fingers until they are lifted.
    /// </summary>
    /// <param name="consume">Whether later calls in the same frame leave out these fingers.</param>
    public List<int> GetStarted(bool consume)
    {
        var fingers = new List<int>(start.Count);
        foreach (var finger in start)
        {
            if (used.Contains(finger.ID))
                continue;
            fingers.Add(finger.ID);
            if (Find(hold, finger.ID) < 0)
                hold.Add(finger);
        }
        if (consume)
            start.RemoveAll(finger => fingers.Contains(finger.ID));
        return fingers;
    }

    public void Use(int fingerID)
    {
        if (!used.Contains(fingerID))
            used.Add(fingerID);
    }

    /// <summary>
    /// Returns the id of a finger that has started to touch the screen within the bounds in this frame and controls nothing yet;
    /// −1 if there is none.
    /// </summary>
    /// <param name="bounds">The area to check, in the coordinates of <paramref name="layer"/>.</param>
    public int GetStartWithin(Rect bounds, TarvGUILayer layer)
    {
        foreach (var (id, position) in start)
            if (!used.Contains(id) && bounds.Contains(layer.GetScreenPosition(position)))
                return id;
        return -1;
    }

    /// <summary>Returns the position of a finger on the screen, in pixels. Both coordinates are infinite if the finger isn't tracked.</summary>
    public Vector2 GetPosition(int fingerID)
    {
        ReadOnlySpan<List<(int, Vector2 Position)>> phases = [start, hold, end];
        foreach (var phase in phases)
            if (Find(phase, fingerID) is >= 0 and var place)
                return phase[place].Position;
        return new(float.PositiveInfinity);
    }

    public bool HasFingerID(int fingerID) => IsPhase(fingerID, InputHandling.Any);

    public bool IsPhase(int fingerID, InputHandling handling) =>
        new Press(Find(start, fingerID) >= 0, Find(hold, fingerID) >= 0, Find(end, fingerID) >= 0).Is(handling);

    /// <summary>
    /// Returns whether at least one of the fingers has just come down, is held or has just been lifted, depending on
    /// <paramref name="handling"/>.
    /// </summary>
    public bool IsPhase(List<int> fingerIDs, InputHandling handling)
    {
        foreach (var id in fingerIDs)
            if (IsPhase(id, handling))
                return true;
        return false;
    }

    private static int Find(List<(int ID, Vector2)> fingers, int id)
    {
        for (var i = 0; i < fingers.Count; i++)
            if (fingers[i].ID == id)
                return i;
        return -1;
    }
}

/// <summary>Which part of a click, tap or drag counts as input: its start, its movement, its end, or the whole time until the release.</summary>
public enum MouseTouch { Start = 0, Move = 1, End = 2, Hold = 3 }

/// <summary>A click, tap or drag by which the player controls something, such as the camera.</summary>
public class MouseTouchControl : BaseData
{
    public bool useClick;

    /// <summary>The mouse button: 0 is the left, 1 the right, 2 the middle one.</summary>
    public int mouseClick;

    public bool useTouch;

    /// <summary>How many fingers have to touch the screen at the same time.</summary>
    public int touchCount = 1;

    /// <summary>How many clicks or taps are needed; 2 for a double click.</summary>
    public int clickCount = 1;

    /// <summary>Whether pressing, dragging and releasing all count as input. Otherwise only the part in <see cref="mode"/> counts.</summary>
    public bool allModes;

    /// <summary>
    /// Which part of a click, tap or drag counts as input. If <see cref="allModes"/> is true, all parts count, and only "Hold" has an
    /// additional effect: a press then also counts while the mouse or finger doesn't move.
    /// </summary>
    public MouseTouch mode;

    public MouseTouchControl() { }

    public MouseTouchControl(bool active) => useClick = useTouch = active;

    public MouseTouchControl(
        bool useClick = false, int mouseClick = 0, bool useTouch = false, int touchCount = 1, int clickCount = 1, MouseTouch mode = MouseTouch.Start)
    {
        (this.useClick, this.mouseClick, this.useTouch) = (useClick, mouseClick, useTouch);
        (this.touchCount, this.clickCount, this.mode) = (touchCount, clickCount, mode);
    }

    public bool Active() => useClick || useTouch;

    private int count;
    private float lastClickTime;
    private Vector3 lastPosition, lastChange;
    private bool isPressed;
    private List<int> fingerIDs = [];

    /// <summary>
    /// Returns whether the click, tap or drag happens in this frame, and where on the screen, in pixels. Call this only once per frame,
    /// or the same click is counted twice.
    /// </summary>
    public bool Interacted(out Vector3 point)
    {
        // Forgets the last drag. Otherwise a camera would repeat its last movement when the next drag begins.
        lastChange = default;
        CountClicks();
        if (allModes)
            return Started(out point) || isPressed && (Ended(out point) || FollowPress(out point));
        if (mode == MouseTouch.Start)
            return Started(out point);
        if (mode == MouseTouch.End)
        {
            // Remembers the fingers as soon as they touch the screen. Otherwise their release would go unnoticed.
            if (TouchStarted)
                fingerIDs = Tarv.Control.Touch.GetStarted(consume: true);
            return Ended(out point);
        }
        var began = Started(out var first);
        // Ended is called only because it resets isPressed after a release. FollowPress then no longer reacts.
        Ended(out _);
        var counts = FollowPress(out point);
        if (began)
            point = first;
        return counts;
    }

    /// <summary>
    /// Returns whether a press counts as input in this frame. In the mode "Hold", it always does. In the other
    /// modes, it does only if the finger or mouse has moved.
    /// </summary>
    private bool FollowPress(out Vector3 point)
    {
        var moved = Moved(out point);
        return mode == MouseTouch.Hold ? isPressed : moved;
    }

    private bool TouchStarted => useTouch && touchCount > 0 && Tarv.Control.Touch.CanStart(touchCount);

    private void CountClicks()
    {
        if (!(useClick && Input.MouseDown(mouseClick)) && !TouchStarted)
            return;
        count = Clock.Now - lastClickTime > Tarv.GameControls.clickTimeout ? 1 : count + 1;
        lastClickTime = Clock.Now;
    }

    /// <summary>
    /// Returns how far the finger or mouse has moved since the last call of <see cref="Interacted"/>, in pixels. Zero if nothing is dragged.
    /// </summary>
    public Vector3 GetLastChange() => lastChange;

    /// <summary>
    /// Forgets the current press. Call this when <see cref="Interacted"/> won't be called for a while, since the release could go unnoticed.
    /// </summary>
    public void Clear() => isPressed = false;

    public bool Started(out Vector3 point)
    {
        if (useClick && Input.MouseDown(mouseClick))
            point = new(Input.MousePosition, 0);
        else if (TouchStarted)
        {
            fingerIDs = Tarv.Control.Touch.GetStarted(consume: true);
            point = Middle();
        }
        else
        {
            point = default;
            return false;
        }
        // Clicks on GUI boxes don't count for the world behind them.
        var place = VectorHelper.ScreenToGUI(point);
        if (count != clickCount || Tarv.GUI.CheckCursorOver(new(place.X, place.Y)))
            return false;
        lastPosition = point;
        return isPressed = true;
    }

    public bool Moved(out Vector3 point)
    {
        point = default;
        if (!isPressed)
            return false;
        if (useClick && Input.MouseHeld(mouseClick))
            point = new(Input.MousePosition, 0);
        else if (HasPhase(InputHandling.Hold))
            point = Middle();
        else
            return false;
        lastChange = point - lastPosition;
        lastPosition = point;
        return !Near.Equal(lastChange, Vector3.Zero) && count == clickCount;
    }

    public bool Ended(out Vector3 point)
    {
        point = default;
        if (useClick && Input.MouseUp(mouseClick))
            point = new(Input.MousePosition, 0);
        else if (HasPhase(InputHandling.Up))
            point = Middle();
        else
            return false;
        if (count != clickCount)
            return false;
        fingerIDs.Clear();
        isPressed = false;
        return true;
    }

    private bool HasPhase(InputHandling handling) =>
        useTouch && fingerIDs.Count > 0 && fingerIDs.Count == touchCount && Tarv.Control.Touch.IsPhase(fingerIDs, handling);

    private Vector3 Middle()
    {
        var sum = Vector2.Zero;
        foreach (var id in fingerIDs)
            sum += Tarv.Control.Touch.GetPosition(id);
        return new(sum / fingerIDs.Count, 0);
    }
}
