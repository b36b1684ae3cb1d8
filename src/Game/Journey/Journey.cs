using Content;
using Halden;
using TarvFramework;

/// <summary>The player's way through the places where one walks. It is kept by itself, beside what he saves on his own.</summary>
public static class Journey
{
    /// <summary>What the journey remembers once it has begun.</summary>
    private const string Begun = "journey";

    public static bool IsRunning => Tarv.Initialized && Tarv.Game.Variables.GetBool(Begun);

    /// <summary>One that goes on, or one that is kept.</summary>
    public static bool Exists => IsRunning || Tarv.Initialized && Tarv.SaveGame.HasContinue();

    /// <summary>One that was kept is lost to the player, also where another one can go on.</summary>
    public static bool IsDamaged => Tarv.Initialized && Tarv.SaveGame.HasDamaged();

    /// <summary>One that was kept can only go on in a later version of the game.</summary>
    public static bool IsNewer => Tarv.Initialized && Tarv.SaveGame.HasNewer();

    /// <summary>Each duel on the way to the temple takes him into the next one, and when he has come down again it is spring.</summary>
    public static string Season => Has(GameVariables.CameDown) ? "spring" : Has(GameVariables.Won("level3")) ? "winter" : Has(GameVariables.Won("level2")) ? "autumn" : Has(GameVariables.Won("level1")) ? "summer" : "spring";

    /// <summary>The next place in which he walks is the first of a new one, and nothing of what was played before follows him there.</summary>
    public static void Begin()
    {
        End();
        Tarv.Game.Variables.Set(Begun, true);
    }

    /// <summary>Who was brought here by a saved one is on it, whatever that remembers.</summary>
    public static void GoOn() => Tarv.Game.Variables.Set(Begun, true);

    /// <summary>Whatever is played next has nothing to do with it.</summary>
    public static void End()
    {
        Tarv.Clear();
        Tarv.Game.Running = false;
    }

    private static bool Has(string variable) => Tarv.Game.Variables.GetBool(variable);

    /// <summary>Into the automatic place, never over what the player has saved. Answers whether it is kept.</summary>
    public static bool Keep() => Tarv.SaveGame.Save(SaveGameHandler.AUTOSAVE_INDEX);

    /// <summary>It was kept in another window since it was here.</summary>
    public static bool IsOvertaken => Tarv.SaveGame.IsOvertaken(SaveGameHandler.AUTOSAVE_INDEX);

    /// <summary>For who leaves it. What he has played since in another window stays: here it was only left open.</summary>
    public static bool KeepForNow() => IsOvertaken || Keep();

    /// <summary>For who plays on: he learns what becomes of the other window's.</summary>
    public static void KeepNews()
    {
        var isTwice = IsOvertaken;
        if (Keep() && isTwice)
            Tarv.GUI.CreateInfoBox(TextTable.Get("journeyTwice"), "", (int)GUIBoxID.Notice, time: 5).InitIn();
    }
}
