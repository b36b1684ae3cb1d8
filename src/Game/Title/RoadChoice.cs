using Halden;
using TarvFramework;

/// <summary>
/// Leads from the title onto the road. A player who already has a journey chooses whether to continue the newest one or to begin another.
/// </summary>
public class RoadChoice : FadingScreen
{
    private const string FirstPlace = "Town";

    public OpenPanel? question;

    /// <summary>The answer that continues the journey. Hidden if no journey can go on.</summary>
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

    /// <summary>Begins a new journey. Everything that the player has saved is kept.</summary>
    public void BeginAnew()
    {
        // Keys still reach the buttons while the screen is dark. They must not replace a journey that is already being loaded.
        if (IsDark)
            return;
        Journey.Begin();
        fadeIn(FirstPlace);
    }

    protected override void GoOnWith(string scene)
    {
        if (Journey.IsRunning)
            // Where nothing can be saved, the journey stays in memory while the player fights other duels. If he
            // has lost the last one, he needs some life back.
            Road.GetUp();
        else if (Tarv.SaveGame.Continue())
            return;
        base.GoOnWith(scene);
    }
}
