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

    /// <summary>How much lower they lie on the book and on the merchant's goods, where nothing is written or asked.</summary>
    private const float Lower = 200;

    /// <summary>Where forecasts stand in this frame.</summary>
    private readonly List<Rect> forecasts = [];

    protected override void LateInFrame()
    {
        if (!Tarv.Initialized)
            return;
        SpreadForecasts();
        var isOnSheet = IsSheetOpen;
        var floor = isOnSheet ? float.PositiveInfinity : TopOfWords();
        var boxes = Tarv.GUI.GetBoxes((int)GUILayerID.Front);
        for (var i = 0; i < boxes.Count; i++)
        {
            var box = boxes[i];
            // Those that a pause hides wait in their places to be read afterwards.
            if (!IsNotice(box) || box.hidden)
                continue;
            floor = MathF.Min(floor, box.bounds.Y + (isOnSheet ? Lower : 0));
            var rise = box.bounds.Y - (isOnSheet ? floor : AboveQuestions(box, floor));
            rise = MathF.Max(rise, -box.BaseOffset.Y - Speed * Clock.RealDelta);
            box.BaseOffset = new(0, -rise);
            floor = box.bounds.Y - rise - box.bounds.Height - Gap;
        }
    }

    /// <summary>What would happen to each of several neighbours: the numbers stand above each other instead of covering one another.</summary>
    private void SpreadForecasts()
    {
        forecasts.Clear();
        var boxes = Tarv.GUI.GetBoxes((int)GUILayerID.HUD);
        for (var i = 0; i < boxes.Count; i++)
        {
            var box = boxes[i];
            if (box.hidden || box.settings != Tarv.GUIBoxes.Get((int)GUIBoxID.BattleTarget))
                continue;
            var home = Tarv.BattleSettings.targetInformation[0].targetPositionOffset;
            var usual = new Rect(box.windowRect.Position - box.BaseOffset + home, box.windowRect.Size);
            var area = usual;
            for (var other = 0; other < forecasts.Count; other++)
                if (area.Overlaps(forecasts[other]))
                    // Above this one it may meet another.
                    (area.Y, other) = (forecasts[other].Y - area.Height - Gap / 2, -1);
            forecasts.Add(area);
            box.BaseOffset = home + area.Position - usual.Position;
        }
    }

    private static bool IsSheetOpen
    {
        get
        {
            var boxes = Tarv.GUI.GetBoxes((int)GUILayerID.Boxes);
            for (var i = 0; i < boxes.Count; i++)
                // One of the two can be gone a moment sooner.
                if (boxes[i].settings == Tarv.GUIBoxes.Get((int)GUIBoxID.Dusk) || boxes[i].settings == Tarv.GUIBoxes.Get((int)GUIBoxID.Sheet))
                    return true;
            return false;
        }
    }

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
