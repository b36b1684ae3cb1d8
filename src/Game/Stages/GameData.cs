using System;
using System.Collections.Generic;
using System.Globalization;
using Halden;
using TarvFramework;

/// <summary>What the stages, the stage select and their panels share. There is one record; it outlives the scenes.</summary>
public sealed class GameData
{
    /// <summary>The stages' scenes are "level1" to "level4".</summary>
    public const int totalLevel = 4;

    /// <summary>Seconds for three stars, from "level1" on.</summary>
    private static readonly int[] referenceSeconds =
        [300, 300, 300, 300, 3, 11, 13, 5, 4, 10, 4, 3, 4, 6, 9, 5, 6, 9, 3, 2, 10];

    private static readonly PerWorld<GameData> single = new();

    /// <summary>The highest unlocked stage; the first one is always open.</summary>
    public int levelPassed;

    /// <summary>The running stage, from 1 on. The stage select leaves the one before it here.</summary>
    public int cLevel;

    /// <summary>The stage that was fought last; 0 if there was none, or if its victory has opened the next one.</summary>
    internal int LastFought;

    /// <summary>The best scores of all stages together.</summary>
    public int bestScore;

    /// <summary>Not 0: the music is off.</summary>
    public int isSoundOn;

    /// <summary>Not 0: the effects are off.</summary>
    public int isSfxOn;

    public int tipRemain;
    public int coin = 20;
    public MainScript? main;

    /// <summary>Hears the button "btnAction"; none of the stages has one.</summary>
    public WorldObject? maing;

    /// <summary>The running stage is cleared. The fight's camera takes this back when it turns to the player.</summary>
    public bool isWin;
    public bool isFail;
    public bool islock;

    /// <summary>The start of the tip clock in whole seconds; "0" before it runs.</summary>
    public string tickStartTime = "0";

    /// <summary>Best stars by stage number; entry 0 belongs to no stage.</summary>
    public List<int> lvStar = [];

    /// <summary>The tip of the running stage was shown and is free from now on.</summary>
    public bool cLvShowedTip;

    /// <summary>How many strokes wait for their turn.</summary>
    public int attackCount;

    public static GameData instance => single.Value ??= new GameData();

    public bool isLock => islock;

    /// <summary>The present time as the tip clock counts it.</summary>
    internal static long Seconds(DateTime time) => time.Ticks / TimeSpan.TicksPerSecond;

    /// <summary>The stage that the stage select offers first: the one that was just fought, or the furthest one.</summary>
    internal int FirstChoice
    {
        get
        {
            var furthest = Math.Clamp(levelPassed, 1, totalLevel);
            return LastFought > 0 ? Math.Min(LastFought, furthest) : furthest;
        }
    }

    public static GameData getInstance() => instance;

    /// <summary>Forgets the stage before.</summary>
    public void resetData()
    {
        islock = isWin = isFail = cLvShowedTip = false;
        tipRemain = Preferences.Has("tipRemain") ? Preferences.GetInt("tipRemain") : 1;
        tickStartTime = Preferences.Has("tickStartTime") ? Preferences.GetText("tickStartTime") : "0";
        if (tickStartTime != "0")
            return;
        // So long ago that the first tip is there at once.
        tickStartTime = Seconds(Clock.Local.AddDays(-50)).ToString(CultureInfo.InvariantCulture);
        Preferences.SetText("tickStartTime", tickStartTime);
    }

    /// <param name="stopTime">The game's time stands still as long as it is locked.</param>
    public void lockGame(bool _lock, bool stopTime)
    {
        islock = _lock;
        if (stopTime)
            StopTime(_lock);
    }

    /// <summary>What people say waits too, though its boxes live in real time.</summary>
    internal static void StopTime(bool stop)
    {
        Clock.Scale = stop ? 0 : 1;
        if (Tarv.Initialized && Tarv.Game.Paused != stop)
            Tarv.Game.PauseGame(stop);
    }

    /// <summary>The seconds in which the loaded stage is worth three stars.</summary>
    public int getLevelBestScore() =>
        StageNumber(Scenes.Active.Name) is { } number && number <= referenceSeconds.Length ? referenceSeconds[number - 1] : 10;

    /// <summary>The place of the game's language in the text table.</summary>
    public int GetSystemLaguage() => Tarv.Initialized ? Tarv.Game.Language : 0;

    /// <summary>3 for "level3"; none for scenes that are no stages.</summary>
    internal static int? StageNumber(string scene) =>
        scene.StartsWith("level", StringComparison.Ordinal)
        && int.TryParse(scene.AsSpan(5), NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number > 0 ? number : null;
}
