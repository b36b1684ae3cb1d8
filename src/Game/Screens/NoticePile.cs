using System;
using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Stacks notices that are shown at the same time, so that none covers another. The whole stack is placed higher on
/// the screen than the boxes for speech and questions. Each notice stays until the player has had time to read it.
/// </summary>
public class NoticePile : Script
{
    /// <summary>The space between two notices, in pixels of the GUI, not of the window.</summary>
    private const float Gap = 12;

    /// <summary>How fast a notice sinks when the room below it is free again, in pixels of the GUI per second.</summary>
    private const float SinkSpeed = 600;

    /// <summary>
    /// How far notices move down while the book or a merchant's goods are open, in pixels of the GUI. They can
    /// then use the space that dialogues otherwise need.
    /// </summary>
    private const float BookOffset = 200;

    /// <summary>
    /// The screen areas of the boxes that show how an attack would change the health of its targets. Filled again every frame.
    /// </summary>
    private readonly List<Rect> forecasts = [];

    /// <summary>The visible notices whose time is already set.</summary>
    private readonly HashSet<GUIBox> timed = [];

    protected override void LateInFrame()
    {
        if (!Tarv.Initialized)
            return;
        SpreadForecasts();
        timed.RemoveWhere(static notice => notice.IsClosed);
        var isOnSheet = IsSheetOpen;
        var floor = isOnSheet ? float.PositiveInfinity : TopOfWords();
        var boxes = Tarv.GUI.GetBoxes((int)GUILayerID.Front);
        for (var i = 0; i < boxes.Count; i++)
        {
            var box = boxes[i];
            // Doesn't move notices that are hidden during a pause. After the pause, the player finds them in the same place.
            if (!IsNotice(box) || box.hidden)
                continue;
            // Names are inserted into many notices, so the data can't say how long their texts are.
            if (timed.Add(box) && box.Content is DialogueContent words && ReadingTime.Of(words.Text) is var needed && box.ClosesIn < needed)
                box.CloseAfter(needed, controlable: false);
            floor = MathF.Min(floor, box.bounds.Y + (isOnSheet ? BookOffset : 0));
            var rise = box.bounds.Y - (isOnSheet ? floor : AboveQuestions(box, floor));
            rise = MathF.Max(rise, -box.BaseOffset.Y - SinkSpeed * Clock.RealDelta);
            box.BaseOffset = new(0, -rise);
            floor = box.bounds.Y - rise - box.bounds.Height - Gap;
        }
    }

    /// <summary>Arranges the forecasts for several targets one above the other, so that they don't cover each other's numbers.</summary>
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
                {
                    // Moves the forecast up. It may cover another one there, so all are checked again.
                    area.Y = forecasts[other].Y - area.Height - Gap / 2;
                    other = -1;
                }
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
                // The sheet is the paper behind the journal and a merchant's goods. It counts as open until the sheet itself and the
                // box that darkens everything behind it are both gone.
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

    /// <summary>
    /// Returns how far down notices can reach without covering speech or questions: a Y position in pixels of
    /// the GUI. Infinity if there is nothing to cover.
    /// </summary>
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
