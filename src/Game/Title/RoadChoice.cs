using Halden;

/// <summary>The title's way onto the road: whoever has a journey chooses whether it goes on or a new one begins.</summary>
public class RoadChoice : FadingScreen
{
    private const string Road = "Town";

    public OpenPanel? question;

    public void Ask()
    {
        if (question.IsAlive() && Wanderer.HasJourney)
            question.Open();
        else
            GoOn();
    }

    public void GoOn() => fadeIn(Road);

    /// <summary>What was noted down stays in its place.</summary>
    public void BeginAnew()
    {
        Wanderer.BeginJourney();
        fadeIn(Road);
    }
}
