using Halden;
using TarvFramework;

/// <summary>The title's way onto the road: whoever has a journey chooses whether the newest goes on or another one begins.</summary>
public class RoadChoice : FadingScreen
{
    private const string Road = "Town";

    public OpenPanel? question;

    public void Ask()
    {
        if (question.IsAlive() && Journey.Exists)
            question.Open();
        else
            BeginAnew();
    }

    public void GoOn() => fadeIn(Road);

    /// <summary>What the player has saved stays in its place.</summary>
    public void BeginAnew()
    {
        Journey.Begin();
        fadeIn(Road);
    }

    protected override void GoOnWith(string scene)
    {
        if (Journey.IsRunning || !Tarv.SaveGame.Continue())
            base.GoOnWith(scene);
    }
}
