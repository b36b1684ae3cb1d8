using Halden;

/// <summary>Shows the best score of one of the ranking's lists on its text, and a dash where there is none yet.</summary>
public class BestScore : Script
{
    /// <summary>As scores are reported; empty: that of the duels.</summary>
    public string list = "";

    protected override void WhenEnabled()
    {
        if (WorldObject.Get<CanvasText>() is not { } text)
            return;
        var name = list == "" ? Const.LEADER_BOARD_ID : list;
        var best = Services.Ranking is LocalRanking ranking && ranking.Scores.TryGetValue(name, out var score) ? score : 0;
        text.Text = best > 0 ? Culture.Text(best) : "–";
    }
}
