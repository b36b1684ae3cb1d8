using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>Hides boxes that stand still during a pause. Otherwise they would stick out from behind the book, or lie on it.</summary>
public class PausedBoxes : Script
{
    private readonly List<GUIBox> waiting = [];

    protected override void LateInFrame()
    {
        if (!Tarv.Initialized)
            return;
        if (Tarv.Game.Paused)
        {
            HideOn(GUILayerID.HUD);
            HideOn(GUILayerID.Boxes);
            HideOn(GUILayerID.Front);
        }
        else if (waiting.Count > 0)
        {
            ShowAgain();
            // A box that closed during the pause couldn't pass the focus on to another box, since all were hidden.
            if (Tarv.GUI.Focus == null)
                Tarv.GUI.FocusNewestBox();
        }
    }

    protected override void WhenDestroyed() => ShowAgain();

    private void HideOn(GUILayerID layer)
    {
        var boxes = Tarv.GUI.GetBoxes((int)layer);
        for (var i = 0; i < boxes.Count; i++)
            if (boxes[i] is { inPause: false, hidden: false } box)
            {
                box.hidden = true;
                waiting.Add(box);
            }
    }

    private void ShowAgain()
    {
        foreach (var box in waiting)
            box.hidden = false;
        waiting.Clear();
    }
}
