using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The fingers of this frame, and who has claimed them: a finger drives one thing only. The mouse stands in as finger −2.</summary>
public class TouchControl
{
    public void Tick() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    /// <summary>So many fingers began in this frame, and nobody has claimed one.</summary>
    public bool CanStart(int count) => throw new NotImplementedException();

    public List<int> GetStarted(bool useFingers) => throw new NotImplementedException();

    public void Use(int fingerID) => throw new NotImplementedException();

    /// <summary>−1 for none.</summary>
    public int GetStartWithin(Rect bounds, TarvGUILayer layer) => throw new NotImplementedException();

    public Vector2 GetPosition(int fingerID) => throw new NotImplementedException();

    public bool HasFingerID(int fingerID) => throw new NotImplementedException();

    public bool IsPhase(int fingerID, InputHandling handling) => throw new NotImplementedException();

    public bool IsPhase(List<int> fingerIDs, InputHandling handling) => throw new NotImplementedException();
}

/// <summary>The moment of a gesture that counts.</summary>
public enum MouseTouch { Start = 0, Move = 1, End = 2, Hold = 3 }

/// <summary>A click, tap or drag.</summary>
public class MouseTouchControl : BaseData
{
    public bool useClick;

    /// <summary>0 left, 1 right, 2 middle.</summary>
    public int mouseClick;

    public bool useTouch;

    /// <summary>Fingers.</summary>
    public int touchCount = 1;

    /// <summary>2 for a double click or tap.</summary>
    public int clickCount = 1;

    /// <summary>Start, move and end all count.</summary>
    public bool allModes;

    public MouseTouch mode;

    public MouseTouchControl() { }

    public MouseTouchControl(bool active) => useClick = useTouch = active;

    public MouseTouchControl(bool useClick, int mouseClick, bool useTouch, int touchCount, int clickCount, MouseTouch mode) 
    {
        (this.useClick, this.mouseClick, this.useTouch) = (useClick, mouseClick, useTouch);
        (this.touchCount, this.clickCount, this.mode) = (touchCount, clickCount, mode);
    }

    public bool Active() => useClick || useTouch;

    /// <summary>Ask once per frame, since each call counts clicks. The point is one of the screen.</summary>
    public bool Interacted(out Vector3 point) => throw new NotImplementedException();

    /// <summary>The last movement of a drag, in pixels.</summary>
    public Vector3 GetLastChange() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public bool Started(out Vector3 point) => throw new NotImplementedException();

    public bool Moved(out Vector3 point) => throw new NotImplementedException();

    public bool Ended(out Vector3 point) => throw new NotImplementedException();
}
