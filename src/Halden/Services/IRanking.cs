using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>Compares players by their scores and achievements. Callbacks with a bool receive whether the call succeeded.</summary>
public interface IRanking
{
    bool IsSignedIn { get; }

    void SignIn(Action<bool>? answer = null);

    void ReportScore(string list, long score, Action<bool>? answer = null);

    /// <param name="percent">The progress so far; 100 completes the achievement.</param>
    void ReportProgress(string achievement, double percent, Action<bool>? answer = null);

    void ShowScores();

    void ShowAchievements();

    void LoadFriends(Action<IReadOnlyList<string>> answer);
}

/// <summary>Keeps the player's own best scores and achievements in the data folder. There are no other players.</summary>
public sealed class LocalRanking : IRanking
{
    private readonly PlayerDataFile<Best> file = new(World.Current.Data, "ranking.json", "The scores");

    /// <summary>The scores and achievements as they are stored. Any part of the file may be missing.</summary>
    private sealed class Best
    {
        public Dictionary<string, long> Scores { get; init => field = value ?? []; } = [];
        public Dictionary<string, double> Achievements { get; init => field = value ?? []; } = [];
    }

    private Best Known => file.Content;

    public bool IsSignedIn { get; private set; }

    /// <summary>The player's best scores. The keys are the names of the ranking's lists.</summary>
    public IReadOnlyDictionary<string, long> Scores => Known.Scores;

    public void SignIn(Action<bool>? answer = null) => Services.InNextFrame(() =>
    {
        IsSignedIn = true;
        answer.Tell(true);
    });

    public void ReportScore(string list, long score, Action<bool>? answer = null)
    {
        if (!Known.Scores.TryGetValue(list, out var old) || score > old)
            Known.Scores[list] = score;
        Write(answer);
    }

    public void ReportProgress(string achievement, double percent, Action<bool>? answer = null)
    {
        Known.Achievements[achievement] = Math.Max(percent, Known.Achievements.GetValueOrDefault(achievement));
        Write(answer);
    }

    public void ShowScores() => RankingView.Open("Best scores", Known.Scores, "");

    public void ShowAchievements() => RankingView.Open("Achievements", Known.Achievements, " %");

    public void LoadFriends(Action<IReadOnlyList<string>> answer) => Services.InNextFrame(() => answer([]));

    /// <summary>
    /// Writes all scores and achievements, and reports whether that succeeded. Never throws, so that the caller can
    /// still report other results if the file can't be written.
    /// </summary>
    private void Write(Action<bool>? answer)
    {
        var isWritten = file.Write(static (own, latest) =>
        {
            foreach (var (list, score) in own.Scores)
                latest.Scores[list] = Math.Max(score, latest.Scores.GetValueOrDefault(list, score));
            foreach (var (achievement, percent) in own.Achievements)
                latest.Achievements[achievement] = Math.Max(percent, latest.Achievements.GetValueOrDefault(achievement));
        });
        if (answer != null)
            Services.InNextFrame(() => answer(isWritten));
    }
}
