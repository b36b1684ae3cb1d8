using Content;
using TarvFramework;

/// <summary>A short message at the edge of the screen, which disappears by itself. <see cref="NoticePile"/> places it.</summary>
internal static class Notice
{
    /// <summary>Shows a message until the player has had time to read it. Returns the message's box.</summary>
    public static GUIBox Show(string text)
    {
        var box = Tarv.GUI.CreateInfoBox(text, "", (int)GUIBoxID.Notice, ReadingTime.Of(text));
        // Menus and shops pause the game. A notice about them would otherwise appear only after they have closed.
        box.inPause = Tarv.Game.Paused;
        box.InitIn();
        return box;
    }
}
