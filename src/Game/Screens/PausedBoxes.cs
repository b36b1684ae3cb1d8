using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Hides the GUI boxes that can't be used during a pause. Otherwise they would be visible behind the pause menu, or on top of it.
/// Also removes the colour of a fade, since the pause would stop the fade and leave the menu in the dark.
/// </summary>
public class PausedBoxes : Script
{
    private readonly List<GUIBox> waiting = [];
    private bool wasPaused;

    protected override void LateInFrame()
    {
        if (!Tarv.Initialized)
            return;
        if (Tarv.Game.Paused && !wasPaused)
            Tarv.ScreenFader.Reset();
        wasPaused = Tarv.Game.Paused;
        if (wasPaused)
        {
            HideOn(GUILayerID.HUD);
            HideOn(GUILayerID.Boxes);
            HideOn(GUILayerID.Front);
        }
        else if (waiting.Count > 0)
        {
            ShowAgain();
            // If the box with the focus closed during the pause, no other box got the focus, since all others were hidden.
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
