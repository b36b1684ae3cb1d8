using System;
using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to a stage: hides the hints for the player while a panel stops the duel, and from the deciding blow on.</summary>
public class LessonHint : Script
{
    protected override void EveryFrame() => Change(static box => box.hidden = Tarv.Game.Paused || GameData.getInstance().isLock || LastStroke.HasFallen);

    protected override void WhenDestroyed() => End();

    /// <summary>Shows a hint for some seconds, and removes the previous one if it is still visible.</summary>
    /// <param name="line">The key of the line in the text table.</param>
    public static void Say(string line, float seconds)
    {
        End();
        var box = Tarv.GUIBoxes.Create((int)GUIBoxID.DuelHint);
        box.CloseAfter(seconds, controlable: false);
        box.Content = new DialogueContent(TextTable.Get(line));
        box.InitIn();
    }

    public static void End() => Change(static box => box.SetOutDone());

    private static void Change(Action<GUIBox> change)
    {
        if (!Tarv.Initialized)
            return;
        var boxes = Tarv.GUI.GetBoxes((int)GUILayerID.Boxes);
        for (var i = boxes.Count - 1; i >= 0; i--)
            if (boxes[i].settings is var kind && (kind == Tarv.GUIBoxes.Get((int)GUIBoxID.DuelHint) || kind == Tarv.GUIBoxes.Get((int)GUIBoxID.RingHint)))
                change(boxes[i]);
    }
}
