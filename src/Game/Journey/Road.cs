using Content;
using Halden;
using TarvFramework;

/// <summary>Remembers where on the road a duel has interrupted the journey, and lets the player continue there.</summary>
public static class Road
{
    /// <summary>Whether the current duel has interrupted the journey, instead of being chosen from the list of duels.</summary>
    public static bool IsInterrupted => Tarv.Initialized && Tarv.Game.GetStoredScene() != null;

    /// <summary>The variable in a saved journey that says that the current duel is over.</summary>
    private const string HasEnded = "duel has ended";

    /// <summary>The life that the player has left after a lost duel, in percent of his maximum.</summary>
    private const int LifeAfterDefeat = 25;

    /// <summary>Saves the journey as soon as a duel is decided, so that its result counts even if the player closes the game.</summary>
    public static void KeepResult()
    {
        if (!IsInterrupted)
            return;
        Tarv.Game.Variables.Set(HasEnded, true);
        Journey.KeepNews();
        // Only the saved journey may say that the duel is over. In the running game, the player can still decide to repeat the duel.
        Tarv.Game.Variables.Set(HasEnded, false);
    }

    /// <summary>
    /// Whether the duel's result was already known when the journey was saved. The loaded journey then
    /// continues on the road, instead of repeating the duel.
    /// </summary>
    public static bool IsOver => IsInterrupted && Tarv.Game.Variables.GetBool(HasEnded);

    /// <summary>Leaves the duel and continues the interrupted journey. Does nothing if the duel hasn't interrupted one.</summary>
    public static void GoOn()
    {
        if (Tarv.Game.GetStoredScene() is not { } place)
            return;
        Tarv.Game.ClearStoredScene();
        Tarv.Game.Variables.Set(HasEnded, false);
        GetUp();
        // After the last duel, the journey continues in the temple instead of the meadow.
        if (Tarv.Game.Variables.GetBool(GameVariables.Won("level4")) && !Tarv.Game.Variables.GetBool(GameVariables.CameDown))
            place = new("Temple", 0);
        var change = World.Current.Add("Road").Add<SceneChanger>();
        change.target = [place];
        change.StartEvent(null);
    }

    /// <summary>Gives a defeated player some life back, so that he can walk on.</summary>
    internal static void GetUp()
    {
        if (Tarv.Game.ActiveGroup.Leader is not { Dead: true } beaten)
            return;
        beaten.Status.Regenerate(true);
        var life = beaten.Status[(int)StatusValueID.Health];
        life.SetValue(life.GetMaxValue() * LifeAfterDefeat / 100, ignoreBarrier: true);
    }
}
