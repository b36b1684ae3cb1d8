using Halden;

/// <summary>On the line under a lesson's tallies: says at first what they count, and holds the lesson while the player takes a breath.</summary>
public class LessonLine : Script
{
    public Lesson? lesson;

    /// <summary>Takes the strokes.</summary>
    public WorldObject? strokes;

    /// <summary>Seconds for which the rules can be read.</summary>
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

    /// <summary>Time goes on for whoever leaves meanwhile.</summary>
    protected override void WhenDestroyed()
    {
        if (isPaused)
            GameData.StopTime(false);
    }
}
