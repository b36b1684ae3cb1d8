using System;
using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to a stage: hides the hints for the player while a panel stops the duel, and from the deciding blow on.</summary>
public class LessonHint : Script
{
    protected override void EveryFrame() => Change(static box => box.hidden = Tarv.Game.Paused || GameData.getInstance().isLock || LastStroke.HasFallen);

    protected override void WhenDestroyed() => End();

    /// <summary>
    /// Whether a hint is visible that disappears by itself. Other hints should wait for it, so that slow readers can finish it.
    /// </summary>
    public static bool IsBeingRead
    {
        get
        {
            var isRead = false;
            Change(box => isRead |= GUIBox.IsActive(box) && box.ClosesIn is { } left && float.IsFinite(left));
            return isRead;
        }
    }

    /// <summary>Shows a hint until the player has had time to read it. Removes the previous one if it is still visible.</summary>
    /// <param name="line">The key of the line in the text table.</param>
    public static void Say(string line)
    {
        var text = TextTable.Get(line);
        Show(text, ReadingTime.Of(text));
    }

    /// <summary>Shows a hint that stays until another one replaces it.</summary>
    /// <param name="line">The key of the line in the text table.</param>
    public static void Keep(string line) => Show(TextTable.Get(line), float.PositiveInfinity);

    private static void Show(string text, float seconds)
    {
        End();
        // In the practice ring, the box for its rules leaves the stick for a finger free.
        var box = Tarv.GUIBoxes.Create((int)(GameData.getInstance().main.IsAlive() ? GUIBoxID.DuelHint : GUIBoxID.RingHint));
        // Around a short text, a box of full width would needlessly cover the fighters' feet. A long text has several lines.
        var (width, padding) = (MultiContent.Measure(text, box.settings.textFormat).X, box.settings.boxPadding);
        box.bounds.Width = MathF.Min(box.bounds.Width, MathF.Ceiling(width) + padding.X + padding.Z);
        box.CloseAfter(seconds, controlable: false);
        box.Content = new DialogueContent(text);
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
