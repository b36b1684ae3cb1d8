using Halden;

/// <summary>Attached to a text object: shows the best score of a ranking list, or a dash if there is none yet.</summary>
public class BestScore : Script
{
    /// <summary>The name of the ranking list; empty for the list of the duels.</summary>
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
