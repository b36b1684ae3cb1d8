using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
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

/// <summary>Lists a character's clips and plays the chosen one.</summary>
public class MotionKakunin : Script
{
    public ClipPlayer? CharAni;

    [NotStored] public List<ClipState> aniList = [];
    [NotStored] public Vector2 scrollPosition;

    private const float RowHeight = 32;

    protected override void WhenStarted()
    {
        if (!CharAni.IsAlive())
            return;
        CharAni.Stop();
        aniList = [.. CharAni.States];
    }

    protected override void EveryGuiPass()
    {
        var area = new Rect(0, 0, Display.Width / 3, Display.Height);
        scrollPosition = Gui.BeginScrollView(area, scrollPosition, new(0, 0, area.Width - 20, aniList.Count * RowHeight));
        for (var i = 0; i < aniList.Count; i++)
            if (Gui.Button(new(0, i * RowHeight, area.Width - 20, RowHeight), aniList[i].Name) && CharAni.IsAlive())
            {
                CharAni.Stop();
                CharAni.Play(aniList[i].Name);
            }
        Gui.EndScrollView();
    }
}

/// <summary>A message from one object to others.</summary>
public class Notification(object? sender, string name, object? data = null)
{
    public object? sender = sender;
    public string name = name;
    public object? data = data;
}

/// <summary>Marks the object that stands for the number of enemies; it counts nothing itself.</summary>
public class EnemyCounter : Script;
