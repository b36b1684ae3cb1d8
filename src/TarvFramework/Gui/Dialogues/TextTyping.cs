using Halden;

namespace TarvFramework;

/// <summary>Makes the text of a box appear letter by letter, with a sound.</summary>
internal sealed class TextTyping
{
    /// <summary>How many letters have appeared so far.</summary>
    private int typed;

    /// <summary>Seconds until the next letters appear.</summary>
    private float interval;

    /// <summary>Seconds until the typing sound is played again.</summary>
    private float soundInterval;

    public bool IsRunning { get; private set; }

    /// <summary>Begins a new text. The whole text appears immediately if the box doesn't use typing, or if the text speed is 0.</summary>
    public void Begin(GUIBoxSetting settings)
    {
        var speed = Tarv.Game.TextSpeed;
        IsRunning = settings.useTextTyping && speed > 0;
        (typed, soundInterval) = (0, 0);
        interval = IsRunning ? settings.typingInterval / speed : 0;
    }

    public void Tick(GUIBoxSetting settings, MultiContent content, float delta)
    {
        var speed = Tarv.Game.TextSpeed;
        if (!IsRunning || !settings.useTextTyping)
            return;
        // The player may have set the text speed to 0 during the typing. The rest then appears immediately, instead of never.
        if (speed <= 0)
        {
            Finish(content);
            return;
        }
        interval -= delta;
        if (interval <= 0)
        {
            // Counts from the time when the letters were due, not from this frame. Otherwise text would appear faster at a higher frame
            // rate. After a long frame, several letters appear at once.
            var pause = settings.typingInterval / speed;
            var steps = pause > 0 ? 1 + (int)(-interval / pause) : 1;
            typed += settings.typingIncrease * steps;
            interval = pause > 0 ? interval + pause * steps : 0;
            // Only the canvas has to be updated here. The immediate-mode GUI draws the text again every frame.
            if (Tarv.GUI.IsNewUI)
                IsRunning = content.TypeObjects(ref typed, ref interval, ref soundInterval);
        }
        if (!settings.typingClip.IsAlive())
            return;
        if (soundInterval > 0)
        {
            soundInterval -= delta;
            return;
        }
        MenuAudioClips.Play(settings.typingClip, settings.typingVolume);
        soundInterval = settings.typingAudioInterval / speed;
    }

    /// <summary>Draws the text in the immediate-mode GUI, up to the last letter that has appeared.</summary>
    public void Show(MultiContent content)
    {
        if (IsRunning)
            IsRunning = content.ShowTyped(ref typed, ref interval, ref soundInterval);
        else
            content.Show();
    }

    /// <summary>Creates the text's objects on the canvas after a layout. Only letters that had already appeared are visible.</summary>
    public void CreateObjects(MultiContent content, GUIBox box, WorldObject panel)
    {
        content.CreateObjects(box, panel);
        if (IsRunning)
            content.TypeObjects(ref typed, ref interval, ref soundInterval);
    }

    /// <summary>Shows the rest of the text immediately. Returns false if the whole text was already visible.</summary>
    public bool Finish(MultiContent content)
    {
        if (!IsRunning)
            return false;
        IsRunning = false;
        if (Tarv.GUI.IsNewUI)
            content.NewUIFullTyped();
        return true;
    }
}
