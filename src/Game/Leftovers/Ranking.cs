using System;
using Halden;

/// <summary>Calls the ranking service, on every platform despite the name of this class.</summary>
public static class iOSRankingUtility
{
    public static void Auth(Action<bool>? callback = null) => Services.Ranking.SignIn(callback ?? Log("認証成功", "認証失敗"));

    public static void ShowLeaderboardUI() => Services.Ranking.ShowScores();

    public static void ReportScore(string leaderboardID, long score, Action<bool>? callback = null) =>
        Services.Ranking.ReportScore(leaderboardID, score, callback ?? Log("スコア送信成功", "スコア送信失敗"));

    public static void ShowAchievementsUI() => Services.Ranking.ShowAchievements();

    public static void ReportProgress(string achievementKey, float percent, Action<bool>? callback = null) =>
        Services.Ranking.ReportProgress(achievementKey, percent, callback ?? Log("進捗送信成功", "進捗送信失敗"));

    private static Action<bool> Log(string success, string failure) => isDone => EngineLog.Message(isDone ? success : failure);
}

/// <summary>Signs the player in to the ranking when the scene begins.</summary>
public class RankingLoginPresenter : Script
{
    protected override void WhenStarted() => iOSRankingUtility.Auth();
}
