using System.Globalization;
using Halden;

/// <summary>Attached to a screen text: shows how many frames per second the game draws.</summary>
public class FrameRate : Script
{
    /// <summary>Time between two updates of the text, in seconds.</summary>
    public float updateInterval = 0.5f;

    private float accum;
    private int frames;
    private float timeleft;
    private ScreenText? text;

    protected override void WhenStarted()
    {
        text = WorldObject.Get<ScreenText>();
        if (!text.IsAlive())
        {
            EngineLog.Message("FramesPerSecond needs a GUIText component!");
            Enabled = false;
        }
        timeleft = updateInterval;
    }

    protected override void EveryFrame()
    {
        // While time stands still, Clock.Delta is 0, so no frame rate can be calculated.
        if (!text.IsAlive() || Clock.Delta <= 0)
            return;
        timeleft -= Clock.Delta;
        accum += Clock.Scale / Clock.Delta;
        frames++;
        if (timeleft > 0)
            return;
        text.Text = string.Create(CultureInfo.InvariantCulture, $"FrameRate = {accum / frames:f2}");
        (accum, frames, timeleft) = (0, 0, updateInterval);
    }
}

/// <summary>A message that one object sends to others.</summary>
public class Notification(object? sender, string name, object? data = null)
{
    public object? sender = sender;
    public string name = name;
    public object? data = data;
}
