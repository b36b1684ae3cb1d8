using Halden;
using TarvFramework;

/// <summary>The journey's road, which a duel can interrupt: it goes on where it was left.</summary>
public static class Road
{
    /// <summary>The player has come to the running duel by the road, not by the list of duels.</summary>
    public static bool IsInterrupted => Tarv.Initialized && Tarv.Game.GetStoredScene() != null;

    public static void GoOn()
    {
        if (Tarv.Game.GetStoredScene() is not { } place)
            return;
        Tarv.Game.ClearStoredScene();
        var change = World.Current.Add("Road").Add<SceneChanger>();
        change.target = [place];
        change.StartEvent(null);
    }
}
