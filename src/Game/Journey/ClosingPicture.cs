using System.Globalization;
using Halden;
using TarvFramework;

/// <summary>The journey's last picture tells what he did on his way.</summary>
public class ClosingPicture : Script
{
    public CanvasText? time, fights, errands;

    /// <summary>The place's name, which would look out beside it.</summary>
    public WorldObject? place;

    protected override void WhenEnabled()
    {
        if (!Tarv.Initialized)
            return;
        // Whoever closes the game over it comes home the next time.
        Journey.KeepNews();
        time.Alive()?.Text = Tarv.Game.GetTimeString();
        fights.Alive()?.Text = Culture.Text(Tarv.Statistic.wonBattles);
        errands.Alive()?.Text = string.Format(CultureInfo.InvariantCulture, TextTable.Get("endOf"), CountErrands(), Tarv.Quests.Count);
        if (WorldObject.Get<CanvasBranch>() is not { } whole)
            return;
        // The press that ended the last words must not end the picture too.
        whole.Interactable = false;
        var name = place.Alive()?.GetOrAdd<CanvasBranch>();
        Tweens.Value(WorldObject, 0, 1, 2, opacity =>
        {
            whole.Opacity = opacity;
            name.Alive()?.Opacity = 1 - opacity;
        }, realTime: true).Then(() => whole.Interactable = true);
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
