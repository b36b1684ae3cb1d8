using Content;
using Halden;

/// <summary>
/// Attached to each stage: makes the opponents lenient if the player has lost to them several times in a row. They then give him more
/// time, until he has beaten them.
/// </summary>
public class Leniency : Script
{
    /// <summary>The number of defeats in a row after which the opponents become lenient.</summary>
    private const int MinDefeats = 2;

    protected override void EveryFrame()
    {
        var opponents = LookUpEnemysCS.FindOpponents();
        if (opponents.Count == 0)
            return;
        Enabled = false;
        // The player may have fought in another window meanwhile.
        Preferences.Refresh();
        if (Preferences.GetInt(Defeats(GameData.instance.cLevel)) < MinDefeats)
            return;
        foreach (var opponent in opponents)
            opponent.Status.AddEffect((int)StatusEffectID.Lenient, opponent, force: true);
    }

    /// <summary>
    /// The preference that holds how often the player has lost a stage since he last won it. It isn't part of the saved journey, since
    /// players who load an older save after each defeat need help too.
    /// </summary>
    private static string Defeats(int stage) => $"levelDefeats_{stage}";

    /// <summary>Called when the player has lost a stage.</summary>
    public static void CountDefeat(int stage)
    {
        Preferences.Refresh();
        Preferences.SetInt(Defeats(stage), Preferences.GetInt(Defeats(stage)) + 1);
        Preferences.Flush();
    }

    /// <summary>Called when the player has won a stage.</summary>
    public static void ForgetDefeats(int stage) => Preferences.Delete(Defeats(stage));
}
