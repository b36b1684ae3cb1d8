using Content;
using Halden;
using TarvFramework;

/// <summary>The journey's road, which a duel can interrupt: it goes on where it was left.</summary>
public static class Road
{
    /// <summary>The player has come to the running duel by the road, not by the list of duels.</summary>
    public static bool IsInterrupted => Tarv.Initialized && Tarv.Game.GetStoredScene() != null;

    /// <summary>What the kept journey remembers of a duel that was fought to its end.</summary>
    private const string HasEnded = "duel has ended";

    /// <summary>Percent of his whole life that is left to whom a duel has felled.</summary>
    private const int Left = 25;

    /// <summary>Who closes the game over the result has fought all the same: he finds himself on the road.</summary>
    public static void KeepResult()
    {
        if (!IsInterrupted)
            return;
        Tarv.Game.Variables.Set(HasEnded, true);
        Journey.KeepNews();
        // Who stays may try again.
        Tarv.Game.Variables.Set(HasEnded, false);
    }

    /// <summary>The journey was kept at a duel's result, and goes on from there.</summary>
    public static bool IsOver => IsInterrupted && Tarv.Game.Variables.GetBool(HasEnded);

    public static void GoOn()
    {
        if (Tarv.Game.GetStoredScene() is not { } place)
            return;
        Tarv.Game.ClearStoredScene();
        Tarv.Game.Variables.Set(HasEnded, false);
        GetUp();
        // Behind the last gate there is more to see than the meadow.
        if (Tarv.Game.Variables.GetBool(GameVariables.Won("level4")) && !Tarv.Game.Variables.GetBool(GameVariables.CameDown))
            place = new("Temple", 0);
        var change = World.Current.Add("Road").Add<SceneChanger>();
        change.target = [place];
        change.StartEvent(null);
    }

    /// <summary>Nobody walks on without life.</summary>
    internal static void GetUp()
    {
        if (Tarv.Game.ActiveGroup.Leader is not { Dead: true } beaten)
            return;
        beaten.Status.Regenerate(true);
        var life = beaten.Status[(int)StatusValueID.Health];
        life.SetValue(life.GetMaxValue() * Left / 100, ignoreBarrier: true);
    }
}
