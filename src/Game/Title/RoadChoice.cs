using Halden;
using TarvFramework;

/// <summary>The title's way onto the road: whoever has a journey chooses whether the newest goes on or another one begins.</summary>
public class RoadChoice : FadingScreen
{
    private const string FirstPlace = "Town";

    public OpenPanel? question;

    /// <summary>The question's first answer; it isn't there when nothing can go on.</summary>
    public WorldObject? goingOn;

    public TextLocalizer? note;

    public void Ask()
    {
        var canGoOn = Journey.Exists;
        var lost = Journey.IsDamaged ? "journeyDamaged" : Journey.IsNewer ? "journeyNewer" : null;
        if (!question.IsAlive() || !canGoOn && lost == null)
        {
            BeginAnew();
            return;
        }
        goingOn.Alive()?.Active = canGoOn;
        note.Alive()?.key = lost ?? "journeyNote";
        question.Open();
    }

    public void GoOn() => fadeIn(FirstPlace);

    /// <summary>What the player has saved stays in its place.</summary>
    public void BeginAnew()
    {
        // The dark stops the mouse, but not the keys: a journey that is on its way there goes on.
        if (IsDark)
            return;
        Journey.Begin();
        fadeIn(FirstPlace);
    }

    protected override void GoOnWith(string scene)
    {
        if (Journey.IsRunning)
            // It wasn't kept, and lay in memory while he fought duels of the list.
            Road.GetUp();
        else if (Tarv.SaveGame.Continue())
            return;
        base.GoOnWith(scene);
    }
}
