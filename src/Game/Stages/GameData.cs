using System;
using System.Collections.Generic;
using System.Globalization;
using Halden;
using TarvFramework;

/// <summary>
/// Data that the stages, the stage select and their panels share. There is only one instance, and it stays when the scene changes.
/// </summary>
public sealed class GameData
{
    /// <summary>The number of stages. Their scenes are called "level1" to "level4".</summary>
    public const int totalLevel = 4;

    /// <summary>The time within which each stage has to be won for three stars, in seconds. Only the first four numbers are used.</summary>
    private static readonly int[] referenceSeconds =
        [300, 300, 300, 300, 3, 11, 13, 5, 4, 10, 4, 3, 4, 6, 9, 5, 6, 9, 3, 2, 10];

    private static readonly PerWorld<GameData> single = new();

    /// <summary>The number of the highest unlocked stage; 0 until the first victory, although the first stage is always open.</summary>
    public int levelPassed;

    /// <summary>
    /// The number of the running stage, counted from 1. After a click in the stage select, it is one too low until the stage starts.
    /// </summary>
    public int cLevel;

    /// <summary>The number of the stage that was fought last; 0 if there is none, or if a victory has just opened a new stage.</summary>
    internal int LastFought;

    /// <summary>The sum of the best scores of all stages.</summary>
    public int bestScore;

    /// <summary>Whether the music is off, despite the name: 0 if it is on, any other value if it is off.</summary>
    public int isSoundOn;

    /// <summary>Whether sound effects are off, despite the name: 0 if they are on, any other value if they are off.</summary>
    public int isSfxOn;

    public int tipRemain;
    public int coin = 20;
    public MainScript? main;

    /// <summary>
    /// The object that receives the message "action" from a button with the name "btnAction". No stage has such a button.
    /// </summary>
    public WorldObject? maing;

    /// <summary>Whether the player has won the current stage. Becomes true a second after the victory, when the result appears.</summary>
    public bool isWin;
    public bool isFail;
    /// <summary>Whether the player can't fight, because the stage has ended or a panel other than the pause panel is open.</summary>
    public bool islock;

    /// <summary>
    /// The time from which the wait for a new tip is counted, in seconds since the year 1; "0" until <see cref="resetData"/> sets it.
    /// </summary>
    public string tickStartTime = "0";

    /// <summary>
    /// The player's stars in each stage, by its number. Only a victory with a new best score can add stars. Entry 0 is unused.
    /// </summary>
    public List<int> lvStar = [];

    /// <summary>
    /// Whether the tip of the running stage has been shown. The player can then see it again without paying, but only
    /// while he has at least as many coins as the tip costs.
    /// </summary>
    public bool cLvShowedTip;

    /// <summary>How many cuts the player has made by tapping. The game itself no longer uses this number.</summary>
    public int attackCount;

    public static GameData instance => single.Value ??= new GameData();

    public bool isLock => islock;

    /// <summary>Converts a time to seconds since the year 1, as <see cref="tickStartTime"/> stores it.</summary>
    internal static long Seconds(DateTime time) => time.Ticks / TimeSpan.TicksPerSecond;

    /// <summary>
    /// The stage that is selected first in the list. This is <see cref="LastFought"/>, or the last open stage if that is 0.
    /// </summary>
    internal int FirstChoice
    {
        get
        {
            var furthest = Math.Clamp(levelPassed, 1, totalLevel);
            return LastFought > 0 ? Math.Min(LastFought, furthest) : furthest;
        }
    }

    public static GameData getInstance() => instance;

    /// <summary>Clears the state of the last stage. Also reads from the preferences how many tips the player can still ask for.</summary>
    public void resetData()
    {
        islock = isWin = isFail = cLvShowedTip = false;
        tipRemain = Preferences.Has("tipRemain") ? Preferences.GetInt("tipRemain") : 1;
        tickStartTime = Preferences.Has("tickStartTime") ? Preferences.GetText("tickStartTime") : "0";
        if (tickStartTime != "0")
            return;
        // This time is so far in the past that the first tip is available immediately.
        tickStartTime = Seconds(Clock.Local.AddDays(-50)).ToString(CultureInfo.InvariantCulture);
        Preferences.SetText("tickStartTime", tickStartTime);
    }

    /// <param name="stopTime">Whether to stop the game's time as well when locking, and to let it continue when unlocking.</param>
    public void lockGame(bool _lock, bool stopTime)
    {
        islock = _lock;
        if (stopTime)
            StopTime(_lock);
    }

    /// <summary>Stops the game's time or lets it continue. Also pauses the framework, since its speech boxes work in real time.</summary>
    internal static void StopTime(bool stop)
    {
        Clock.Scale = stop ? 0 : 1;
        if (Tarv.Initialized && Tarv.Game.Paused != stop)
            Tarv.Game.PauseGame(stop);
    }

    /// <summary>
    /// Returns the time limit for three stars in the loaded stage, in seconds; 10 in other scenes.
    /// Despite the method's name, this isn't a score.
    /// </summary>
    public int getLevelBestScore() =>
        StageNumber(Scenes.Active.Name) is { } number && number <= referenceSeconds.Length ? referenceSeconds[number - 1] : 10;

    /// <summary>
    /// Returns the number of the game's language, which is also its position in the text table. 0 before the framework has started.
    /// </summary>
    public int GetSystemLaguage() => Tarv.Initialized ? Tarv.Game.Language : 0;

    /// <summary>Returns the number of a stage's scene, such as 3 for "level3"; null for other scenes.</summary>
    internal static int? StageNumber(string scene) =>
        scene.StartsWith("level", StringComparison.Ordinal)
        && int.TryParse(scene.AsSpan(5), NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number > 0 ? number : null;
}
