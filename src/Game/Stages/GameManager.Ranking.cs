using Halden;

// Methods for the ranking of the stages and for advertising banners. The methods for banners do nothing, since the stages show none.
public sealed partial class GameManager
{
    /// <summary>Whether the player is signed in to the ranking.</summary>
    public bool isAuthored;

    public void initRanking() => Services.Ranking.SignIn(success =>
    {
        if (success)
            HandleAuthenticated();
    });

    public void submitRanking()
    {
        if (!isAuthored)
            return;
        EngineLog.Message("submitting score...");
        ReportScore(Const.LEADER_BOARD_ID, Data.bestScore);
    }

    public void ReportScore(string leaderboardId, long score)
    {
        EngineLog.Message($"Reporting score {score} on leaderboard {leaderboardId}");
        if (Services.Ranking.IsSignedIn)
            Services.Ranking.ReportScore(leaderboardId, score);
    }

    public void ReportProgress(string achievementId, double progress)
    {
        if (Services.Ranking.IsSignedIn)
            Services.Ranking.ReportProgress(achievementId, progress);
    }

    public void ShowAchievements()
    {
        if (Services.Ranking.IsSignedIn)
            Services.Ranking.ShowAchievements();
    }

    public void ShowLeaderboard()
    {
        EngineLog.Message("showLeaderboard");
        if (Services.Ranking.IsSignedIn)
            Services.Ranking.ShowScores();
    }

    // These methods do nothing, since the stages show no advertising banners.
    public void showBanner() { }

    public void hideBanner() { }

    public void initAds() { }

    private void HandleAuthenticated()
    {
        Services.Ranking.LoadFriends(_ => { });
        isAuthored = true;
        submitRanking();
    }
}
