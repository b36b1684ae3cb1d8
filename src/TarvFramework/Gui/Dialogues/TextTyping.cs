using System;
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
        if (interval > 0)
            interval -= delta;
        else
        {
            interval = settings.typingInterval / speed;
            // After a long frame, several letters appear at once. Otherwise a message might close before its whole text has appeared.
            typed += settings.typingIncrease * (interval > 0 ? Math.Max(1, (int)(delta / interval)) : 1);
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
