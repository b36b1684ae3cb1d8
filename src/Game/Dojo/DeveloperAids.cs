using System.Globalization;
using Halden;

/// <summary>Shows on its screen text how many pictures a second the game draws.</summary>
public class FrameRate : Script
{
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
        // While the time stands still there is nothing to divide by.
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

/// <summary>A message from one object to others.</summary>
public class Notification(object? sender, string name, object? data = null)
{
    public object? sender = sender;
    public string name = name;
    public object? data = data;
}
