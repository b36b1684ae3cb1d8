using Content;
using TarvFramework;

/// <summary>The part of the game in which the player walks from place to place. It is saved automatically, in a slot of its own.</summary>
public static class Journey
{
    /// <summary>The variable that says that a journey has begun.</summary>
    private const string Begun = "journey";

    public static bool IsRunning => Tarv.Initialized && Tarv.Game.Variables.GetBool(Begun);

    /// <summary>Whether the player can walk and act freely, and isn't talking, reading or fighting.</summary>
    public static bool IsPlayerFree => Tarv.Initialized && Tarv.Game.Running && Tarv.Control.CanInteract && !Tarv.Control.MenuBlocked && !Tarv.Control.InBattle;

    /// <summary>Whether a journey is running or can be continued from a saved game.</summary>
    public static bool Exists => IsRunning || Tarv.Initialized && Tarv.SaveGame.HasContinue();

    /// <summary>Whether any saved game is damaged, even if another one can still be loaded.</summary>
    public static bool IsDamaged => Tarv.Initialized && Tarv.SaveGame.HasDamaged();

    /// <summary>Whether any saved game comes from a newer version of the game and needs that version.</summary>
    public static bool IsNewer => Tarv.Initialized && Tarv.SaveGame.HasNewer();

    /// <summary>
    /// The name of the current season, for example "spring". Each duel that is won on the road to the temple leads to the next season.
    /// After the return from the mountain it is spring.
    /// </summary>
    public static string Season => Has(GameVariables.CameDown) ? "spring" : Has(GameVariables.Won("level3")) ? "winter" : Has(GameVariables.Won("level2")) ? "autumn" : Has(GameVariables.Won("level1")) ? "summer" : "spring";

    /// <summary>
    /// Clears everything from earlier games, and notes that a journey has begun. <see cref="Wanderer"/> starts
    /// the new game when the first place has been loaded.
    /// </summary>
    public static void Begin()
    {
        End();
        Tarv.Game.Variables.Set(Begun, true);
    }

    /// <summary>
    /// Called when a saved game has been loaded in a place of the journey. Notes that the journey has
    /// begun, since very old saved games don't say so.
    /// </summary>
    public static void GoOn() => Tarv.Game.Variables.Set(Begun, true);

    /// <summary>Ends the journey without saving it, so that it doesn't affect whatever is played next.</summary>
    public static void End()
    {
        Tarv.Clear();
        Tarv.Game.Running = false;
    }

    private static bool Has(string variable) => Tarv.Game.Variables.GetBool(variable);

    /// <summary>
    /// Saves the journey in the slot for automatic saves, never over the player's own saves. Returns whether that was possible.
    /// </summary>
    public static bool Keep() => Tarv.SaveGame.Save(SaveGameHandler.AUTOSAVE_INDEX);

    /// <summary>Whether the journey has been saved in another window since it was last saved or loaded here.</summary>
    public static bool IsOvertaken => Tarv.SaveGame.IsOvertaken(SaveGameHandler.AUTOSAVE_INDEX);

    /// <summary>
    /// Saves the journey. Does nothing if another window has saved it in the meantime, so that the newer save
    /// isn't replaced. Returns false only if saving fails.
    /// </summary>
    public static bool KeepForNow() => IsOvertaken || Keep();

    /// <summary>Saves the journey. Shows a notice if that replaces a newer save from another window.</summary>
    public static void KeepNews()
    {
        var isTwice = IsOvertaken;
        if (Keep() && isTwice)
            Notice.Show(TextTable.Get("journeyTwice"));
    }
}
