using System.Globalization;
using Halden;
using TarvFramework;

/// <summary>
/// The last screen of the journey, which lists what the player has done. From here he walks down to the town, where people have new
/// things to say, or leaves for the title.
/// </summary>
public class ClosingPicture : Script
{
    public CanvasText? time, fights, errands;

    /// <summary>The display with the name of the place. It would be visible in front of this screen, so it is hidden.</summary>
    public WorldObject? place;

    /// <summary>Leads to the title.</summary>
    public Rest? rest;

    /// <summary>Leads down to the town.</summary>
    public SceneChanger? wayDown;

    private CanvasBranch? whole;

    protected override void WhenEnabled()
    {
        if (!Tarv.Initialized)
            return;
        // Saves now, so that a player who closes the game on this screen is back in the town the next time.
        Journey.KeepNews();
        time.Alive()?.Text = Tarv.Game.GetTimeString();
        fights.Alive()?.Text = Culture.Text(Tarv.Statistic.wonBattles);
        errands.Alive()?.Text = string.Format(CultureInfo.InvariantCulture, TextTable.Get("endOf"), CountErrands(), Tarv.Quests.Count);
        if (WorldObject.Get<CanvasBranch>() is not { } whole)
            return;
        this.whole = whole;
        // Takes no input at first. Otherwise the key that closed the last text would close this screen too.
        whole.Interactable = false;
        var name = place.Alive()?.GetOrAdd<CanvasBranch>();
        Tweens.Value(WorldObject, 0, 1, 2, opacity =>
        {
            whole.Opacity = opacity;
            name.Alive()?.Opacity = 1 - opacity;
        }, realTime: true).Then(() => whole.Interactable = true);
    }

    protected override void EveryFrame()
    {
        if (Input.ButtonDown("Cancel"))
            Leave();
    }

    public void Leave()
    {
        if (Close())
            rest.Alive()?.Leave();
    }

    public void GoDown()
    {
        if (Close())
            wayDown.Alive()?.StartEvent(null);
    }

    /// <summary>Lets the buttons work only once, since the screen takes a moment to fade. Returns whether they still worked.</summary>
    private bool Close()
    {
        if (whole is not { Interactable: true })
            return false;
        whole.Interactable = false;
        return true;
    }

    private static int CountErrands()
    {
        var done = 0;
        for (var quest = 0; quest < Tarv.Quests.Count; quest++)
            if (Tarv.Game.Quests.GetQuest(quest) is { IsFinished: true })
                done++;
        return done;
    }
}
