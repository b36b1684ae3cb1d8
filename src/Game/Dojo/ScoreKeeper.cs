using Halden;

public class ScoreKeeper : Script
{
    [NotStored] public int Score;

    /// <summary>Despite its name, the score before the last addition. The current score is <see cref="Score"/>.</summary>
    [NotStored] public int CurrentScore;

    public void ScorePlus(int GetScore)
    {
        CurrentScore = Score;
        Score += GetScore;
    }

    public void UpdateScoreGUI(int value)
    {
        if (WorldObject.Get<ScreenText>() is { } text)
            text.Text = value.ToString(System.Globalization.CultureInfo.InvariantCulture);
    }
}
