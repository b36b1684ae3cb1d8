using Halden;

/// <summary>Attached to the line of text below a lesson's score: shows the rules at first, and lets the player pause the lesson.</summary>
public class LessonLine : Script
{
    public Lesson? lesson;

    /// <summary>The object that receives the player's strokes. Switched off during a pause.</summary>
    public WorldObject? strokes;

    /// <summary>Seconds until the rules have disappeared. They fade out during the last second.</summary>
    public float stays = 9;

    private bool isPaused;

    protected override void WhenStarted() => Say("dojoRules");

    protected override void EveryFrame()
    {
        if (lesson is { IsOver: true })
            stays = 0;
        else if (Input.KeyDown(Key.P) || Input.ButtonDown("Pause") || Input.IsAway && !isPaused)
            Pause(!isPaused);
        stays -= Clock.Delta;
        WorldObject.GetOrAdd<CanvasBranch>().Opacity = isPaused ? 1 : Maths.Clamp01(stays);
    }

    private void Pause(bool isOn)
    {
        isPaused = isOn;
        GameData.StopTime(isOn);
        strokes.Alive()?.Active = !isOn;
        Say(isOn ? "dojoPaused" : "dojoRules");
    }

    private void Say(string key) => WorldObject.InChildren<CanvasText>()?.Text = TextTable.Get(key);

    /// <summary>Called when the player leaves the lesson. Ends a pause, so that time doesn't stand still in the next scene.</summary>
    protected override void WhenDestroyed()
    {
        if (isPaused)
            GameData.StopTime(false);
    }
}
