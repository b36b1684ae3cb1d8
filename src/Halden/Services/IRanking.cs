using System;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;

namespace Halden;

/// <summary>Compares players by scores and achievements. Callbacks hear whether it went well.</summary>
public interface IRanking
{
    bool IsSignedIn { get; }

    void SignIn(Action<bool>? answer = null);

    void ReportScore(string list, long score, Action<bool>? answer = null);

    /// <param name="percent">100 completes the achievement.</param>
    void ReportProgress(string achievement, double percent, Action<bool>? answer = null);

    void ShowScores();

    void ShowAchievements();

    void LoadFriends(Action<IReadOnlyList<string>> answer);
}

/// <summary>Keeps the player's best scores in the data folder; there are no other players.</summary>
internal sealed class LocalRanking : IRanking
{
    private const string FileName = "ranking.json";

    private sealed record Best(Dictionary<string, long> Scores, Dictionary<string, double> Achievements);

    private Best? best;

    public bool IsSignedIn { get; private set; }

    public void SignIn(Action<bool>? answer = null) => Services.InNextFrame(() =>
    {
        IsSignedIn = true;
        answer.Tell(true);
    });

    public void ReportScore(string list, long score, Action<bool>? answer = null)
    {
        if (!Read().Scores.TryGetValue(list, out var old) || score > old)
            Read().Scores[list] = score;
        Write(answer);
    }

    public void ReportProgress(string achievement, double percent, Action<bool>? answer = null)
    {
        Read().Achievements[achievement] = Math.Max(percent, Read().Achievements.GetValueOrDefault(achievement));
        Write(answer);
    }

    public void ShowScores() => RankingView.Open("Best scores", Read().Scores, "");

    public void ShowAchievements() => RankingView.Open("Achievements", Read().Achievements, " %");

    public void LoadFriends(Action<IReadOnlyList<string>> answer) => Services.InNextFrame(() => answer([]));

    private Best Read()
    {
        if (best != null)
            return best;
        try
        {
            if (DataFolder.Read(FileName) is { } text)
                best = JsonSerializer.Deserialize<Best>(text);
        }
        catch (JsonException error)
        {
            EngineLog.Error($"The scores can't be read and start anew: {error.Message}");
        }
        return best ??= new([], []);
    }

    /// <summary>A full disk must not stop who reports: progress is stored after the score.</summary>
    private void Write(Action<bool>? answer)
    {
        var isWritten = true;
        try
        {
            DataFolder.Write(FileName, JsonSerializer.Serialize(best));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The scores can't be written: {error.Message}");
            isWritten = false;
        }
        if (answer != null)
            Services.InNextFrame(() => answer(isWritten));
    }
}
