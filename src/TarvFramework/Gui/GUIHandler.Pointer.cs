using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Which box, and which thing in the scene, is under the pointer.
public partial class GUIHandler
{
    /// <summary>The pointer was over a box at the last update.</summary>
    public bool IsCursorOver { get; private set; }

    /// <summary>The scene object under the pointer, and what it stands for.</summary>
    public Transform? CursorTransform { get; private set; }

    public IContentSimple? CursorContent { get; private set; }

    public void ClearCursor() => (CursorTransform, CursorContent) = (null, null);

    private void FindUnderCursor()
    {
        if (Camera.Main is not { } camera)
            return;
        if (CheckCursorOver(Tarv.Control.MousePosition))
        {
            ClearCursor();
            return;
        }
        var ray = RaycastHelper.FromScreen(camera, Input.MousePosition);
        if (!RaycastHelper.Cast(ray.Origin, ray.Direction, out var hit, Tarv.MenuSettings.hudDistance, Tarv.MenuSettings.hudMask))
            ClearCursor();
        else if (hit.Transform != CursorTransform)
            (CursorTransform, CursorContent) = (hit.Transform, ComponentHelper.GetContent(hit.Transform.Alive()?.WorldObject, false));
    }

    public void UpdateCursorOver() => IsCursorOver = CheckCursorOver(Tarv.Control.MousePosition);

    public bool CheckCursorOver(Vector2 point) => GetCursorOverBox(point) != null;

    /// <summary>For a box that gives way to others.</summary>
    public bool IsCursorOverOther(GUIBox than) => IsCursorOver && GetCursorOverBox(Tarv.Control.MousePosition, than) != null;

    /// <param name="except">Doesn't count; what lies below it does.</param>
    public GUIBox? GetCursorOverBox(Vector2 point, GUIBox? except = null)
    {
        foreach (var (box, content, at) in new TopDown(levels, point))
            if (box != except && box.settings.cursorOver && content.InBox(at))
                return box;
        return null;
    }

    /// <summary>
    /// A click goes to the topmost box there; all boxes beside it hear that it missed them. One that misses all of them can lead
    /// on in what the player reads.
    /// </summary>
    /// <returns>True when a box took the click.</returns>
    public bool CheckClick(Vector2 point)
    {
        // Whoever hears of it may open and close boxes.
        var hits = new List<(GUIBoxContent Content, Vector2 At, bool IsHit)>();
        foreach (var (_, content, at) in new TopDown(levels, point))
            hits.Add((content, at, content.InBox(at)));
        var (isTaken, isAnswered) = (false, false);
        foreach (var (content, at, isHit) in hits)
            if (!isHit)
                content.OutOfBoxClick(at);
            else if (!isAnswered)
                (isTaken, isAnswered) = (content.CheckClick(at), true);
        // Who only reads needn't aim.
        return isTaken || !isAnswered && Focus?.Content?.AcceptByClick() == true;
    }

    /// <summary>A press gives its box the focus.</summary>
    private void CheckUnfocusedClick(Vector2 point)
    {
        foreach (var (_, content, at) in new TopDown(levels, point))
            if (content.InBox(at))
            {
                content.CheckUnfocusedClick();
                return;
            }
    }

    private GUIBox? FindPressed(Vector2 point)
    {
        foreach (var (box, content, at) in new TopDown(levels, point))
            if (box.controlable && content.InBox(at))
                return box;
        return null;
    }

    public void MouseOverSelection()
    {
        foreach (var (_, content, at) in new TopDown(levels, Tarv.Control.MousePosition))
            if (content.MouseOverSelection(at))
                return;
    }

    /// <summary>The choice that can be dragged from there. Without one, the pointer may take the whole box.</summary>
    public ChoiceContent? GetDrag(Vector2 point)
    {
        foreach (var (box, content, at) in new TopDown(levels, point))
        {
            if (!content.InBox(at))
                continue;
            if (content.GetDragOnPosition(at) is { } choice)
                return choice;
            if (content.CheckDragWindow(at))
                Tarv.Game.Drag.DragWindow = box;
            return null;
        }
        return null;
    }

    public bool CheckDrop(DragInfo drag, out GUIBox? box)
    {
        foreach (var (under, content, at) in new TopDown(levels, Tarv.Control.MousePosition))
            if (content.CheckDrop(drag, at))
            {
                box = under;
                return true;
            }
        box = null;
        return false;
    }

    /// <summary>Walks all visible boxes with a content, the topmost first, each with the point in the coordinates of its layer.</summary>
    private struct TopDown(Level[] levels, Vector2 point)
    {
        private int level = levels.Length;
        private int box;
        private Vector2 at;

        public (GUIBox Box, GUIBoxContent Content, Vector2 At) Current { get; private set; }

        public readonly TopDown GetEnumerator() => this;

        public bool MoveNext()
        {
            while (true)
            {
                while (--box < 0)
                {
                    if (--level < 0)
                        return false;
                    box = levels[level].Boxes.Count;
                    at = levels[level].Layer.GetPoint(point);
                }
                // A box may have closed since the last step.
                if (box < levels[level].Boxes.Count && levels[level].Boxes[box] is { hidden: false, blocked: false, Content: { } content } found)
                {
                    Current = (found, content, at);
                    return true;
                }
            }
        }
    }
}
