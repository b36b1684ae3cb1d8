using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Finds the box, or the object in the scene, under the pointer.
public partial class GUIHandler
{
    /// <summary>Whether the pointer was over a box when <see cref="UpdateCursorOver"/> was last called.</summary>
    public bool IsCursorOver { get; private set; }

    /// <summary>
    /// The object in the scene under the pointer; null for none, or while a box covers it. <see cref="CursorContent"/> is the content
    /// that this object represents.
    /// </summary>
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

    /// <summary>Returns whether the pointer is over a GUI box other than <paramref name="than"/>.</summary>
    public bool IsCursorOverOther(GUIBox than) => IsCursorOver && GetCursorOverBox(Tarv.Control.MousePosition, than) != null;

    /// <param name="except">A box to ignore, so that a box below it can be found; null for none.</param>
    public GUIBox? GetCursorOverBox(Vector2 point, GUIBox? except = null)
    {
        foreach (var (box, content, at) in new TopDown(levels, point))
            if (box != except && box.settings.cursorOver && content.InBox(at))
                return box;
        return null;
    }

    /// <summary>
    /// Passes a click to the topmost box at a point. Boxes that aren't at this point are notified too, since the click may close them.
    /// </summary>
    /// <returns>Whether a box has taken the click.</returns>
    public bool CheckClick(Vector2 point)
    {
        // The boxes are collected first, since a click can open and close some.
        var hits = new List<(GUIBoxContent Content, Vector2 At, bool IsHit)>();
        foreach (var (_, content, at) in new TopDown(levels, point))
            hits.Add((content, at, content.InBox(at)));
        var (isTaken, isAnswered) = (false, false);
        foreach (var (content, at, isHit) in hits)
            if (!isHit)
                content.OutOfBoxClick(at);
            else if (!isAnswered)
                (isTaken, isAnswered) = (content.CheckClick(at), true);
        // A click outside all boxes works like a click on the OK button of the focused box, if that box allows this.
        return isTaken || !isAnswered && Focus?.Content?.AcceptByClick() == true;
    }

    /// <summary>
    /// Called when the player presses the mouse button or touches the screen. Gives the focus to the topmost box
    /// at this point, if the player can control that box.
    /// </summary>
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

    /// <summary>
    /// Returns the choice at a point if it can be dragged or clicked, otherwise null. Without such a choice, starts to drag the whole box
    /// if its template allows this. Returns null while the box opens or closes.
    /// </summary>
    public ChoiceContent? GetDrag(Vector2 point)
    {
        foreach (var (box, content, at) in new TopDown(levels, point))
        {
            if (!content.InBox(at))
                continue;
            // While a box opens, the player may still mean what was there before.
            if (!box.IsOpened)
                return null;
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

    /// <summary>
    /// Enumerates all visible boxes that have content, the topmost first. The point is converted to the coordinates of each box's layer.
    /// </summary>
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
                // A box may have closed since the last step, so the index may no longer be valid.
                if (box < levels[level].Boxes.Count && levels[level].Boxes[box] is { hidden: false, blocked: false, Content: { } content } found)
                {
                    Current = (found, content, at);
                    return true;
                }
            }
        }
    }
}
