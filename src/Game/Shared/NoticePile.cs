using System;
using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Lays notices that are shown at the same time above each other, and all of them above what somebody says or asks. In narrow
/// windows they would lie under the questions in the middle, too.
/// </summary>
public class NoticePile : Script
{
    /// <summary>Between two notices, and how fast one sinks when the room below it is free again.</summary>
    private const float Gap = 12, Speed = 600;

    /// <summary>What was hidden when the pause began.</summary>
    private readonly List<GUIBox> waiting = [];

    protected override void LateInFrame()
    {
        if (!Tarv.Initialized)
            return;
        HideInPause();
        var floor = TopOfWords();
        var boxes = Tarv.GUI.GetBoxes((int)GUILayerID.HUD);
        for (var i = 0; i < boxes.Count; i++)
        {
            var box = boxes[i];
            if (!IsNotice(box))
                continue;
            var rise = MathF.Max(0, box.bounds.Y - AboveQuestions(box, MathF.Min(floor, box.bounds.Y)));
            rise = MathF.Max(rise, -box.BaseOffset.Y - Speed * Clock.Delta);
            box.BaseOffset = new(0, -rise);
            floor = box.bounds.Y - rise - box.bounds.Height - Gap;
        }
    }

    protected override void WhenDestroyed() => ShowAgain();

    private static float AboveQuestions(GUIBox notice, float floor)
    {
        var boxes = Tarv.GUI.GetBoxes((int)GUILayerID.Boxes);
        for (var i = 0; i < boxes.Count; i++)
            if (boxes[i] is { settings.boxAnchor: TextAnchor.MiddleCenter, windowRect: var area } && area.X < notice.windowRect.XMax
                && area.XMax > notice.windowRect.X && area.Y < floor && area.YMax > floor - notice.bounds.Height)
                floor = area.Y - Gap;
        return floor;
    }

    private static bool IsNotice(GUIBox box) =>
        box.settings == Tarv.GUIBoxes.Get((int)GUIBoxID.Notice) || box.settings == Tarv.GUIBoxes.Get((int)GUIBoxID.News);

    /// <summary>What stands still in a pause comes back after it: until then its end would look out from behind the book, or lie on it.</summary>
    private void HideInPause()
    {
        if (!Tarv.Game.Paused)
        {
            var hasWaited = waiting.Count > 0;
            ShowAgain();
            // What has closed could give the keys back to nobody.
            if (hasWaited && Tarv.GUI.Focus == null)
                Tarv.GUI.FocusNewestBox();
            return;
        }
        HideOn(GUILayerID.HUD);
        HideOn(GUILayerID.Boxes);
    }

    private void ShowAgain()
    {
        foreach (var box in waiting)
            box.hidden = false;
        waiting.Clear();
    }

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

    /// <summary>They stand along the lower edge, and the more answers there are, the higher.</summary>
    private static float TopOfWords()
    {
        var top = float.PositiveInfinity;
        var boxes = Tarv.GUI.GetBoxes((int)GUILayerID.Boxes);
        for (var i = 0; i < boxes.Count; i++)
            if (boxes[i].settings.boxAnchor == TextAnchor.LowerCenter)
                top = MathF.Min(top, boxes[i].bounds.Y - boxes[i].bounds.Height - Gap);
        return top;
    }
}
