using System;
using Halden;

namespace TarvFramework;

/// <summary>Lets a box's text appear letter by letter, with a sound.</summary>
internal sealed class TextTyping
{
    private int typed;

    // Seconds until the next letters and until the next sound.
    private float interval, soundInterval;

    public bool IsRunning { get; private set; }

    /// <summary>A new text begins. At a speed of 0 it is there at once.</summary>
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
        // Chosen while it types: half a text would stand there for good.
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
            // A long frame types all that was due in it, or a message that closes by itself would do so half typed.
            typed += settings.typingIncrease * (interval > 0 ? Math.Max(1, (int)(delta / interval)) : 1);
            // On the canvas only here, when letters come; the immediate GUI draws what is typed in each pass.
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

    /// <summary>Draws the text as far as it is there, in the immediate GUI.</summary>
    public void Show(MultiContent content)
    {
        if (IsRunning)
            IsRunning = content.ShowTyped(ref typed, ref interval, ref soundInterval);
        else
            content.Show();
    }

    /// <summary>The same on the canvas, after a layout.</summary>
    public void CreateObjects(MultiContent content, GUIBox box, WorldObject panel)
    {
        content.CreateObjects(box, panel);
        if (IsRunning)
            content.TypeObjects(ref typed, ref interval, ref soundInterval);
    }

    /// <summary>Shows the rest at once; false when all was there.</summary>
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
