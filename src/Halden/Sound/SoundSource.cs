using System;
using System.Collections.Generic;

namespace Halden;

public enum RollOff { Logarithmic = 0, Linear = 1, Custom = 2 }

/// <summary>An audio source at the position of its object. It plays one clip of its own, and any number of one-shots over it.</summary>
public sealed class SoundSource : Component
{
    [Stored] private SoundClip? clip;
    [Stored] private float volume = 1, pitch = 1, pan, spatialBlend, minDistance = 1, maxDistance = 500;

    private readonly List<Voice> oneShots = [];
    private Voice? own;
    private double restPosition;

    /// <summary>The clip that <see cref="Play"/> starts. Setting another one stops the old clip, but doesn't start the new one.</summary>
    [Living]
    public SoundClip? Clip
    {
        get => clip.Alive();
        set
        {
            if (clip == value)
                return;
            EndOwn();
            clip = value;
            restPosition = 0;
        }
    }

    public float Volume { get => volume; set => volume = Math.Clamp(value, 0, 1); }

    /// <summary>Playback speed, from 0 to 3; 1 for the clip's own. Also applies to one-shots that are still playing.</summary>
    public float Pitch { get => pitch; set => pitch = Math.Clamp(value, 0, 3); }

    /// <summary>Whether the clip starts again when it ends. One-shots never do.</summary>
    [field: Stored] public bool Loop { get; set; }

    /// <summary>
    /// How important the source is, from 0 (most important) to 256 (least). If too many sources play at
    /// once, only the most important ones are heard.
    /// </summary>
    [field: Stored] public int Priority { get; set; } = 128;

    /// <summary>Balance between the speakers, from −1 (left) to 1 (right).</summary>
    public float Pan { get => pan; set => pan = Math.Clamp(value, -1, 1); }

    /// <summary>
    /// How much the object's position affects the sound: 0 to sound the same everywhere, 1 to sound from where the object is.
    /// </summary>
    public float SpatialBlend { get => spatialBlend; set => spatialBlend = Math.Clamp(value, 0, 1); }

    /// <summary>Distance below which the source gets no louder, in world units.</summary>
    public float MinDistance { get => minDistance; set => minDistance = Math.Max(0, value); }

    /// <summary>The distance beyond which the source gets no softer, in world units. With linear roll-off, it is silent there.</summary>
    public float MaxDistance { get => maxDistance; set => maxDistance = Math.Max(0, value); }
    [field: Stored] public RollOff RollOff { get; set; }

    /// <summary>Loudness by distance, for custom roll-off. A time of 1 on the curve stands for the maximum distance.</summary>
    [field: Stored] public Curve? CustomRollOff { get; set; }

    /// <summary>Whether the source ignores <see cref="Mixer.Volume"/>.</summary>
    [field: Stored] public bool IgnoresListenerVolume { get; set; }
    [Living][field: Stored] public SoundGroup? Group { get => field.Alive(); set; }

    /// <summary>
    /// Whether the source plays its clip whenever it is enabled. A source added by code has no clip yet at
    /// that moment: set one, then call <see cref="Play"/>.
    /// </summary>
    [field: Stored] public bool PlaysAtStart { get; set; } = true;

    /// <summary>Whether the clip or a one-shot is playing. True from the call that starts it, even without a sound device.</summary>
    public bool IsPlaying => own is { Ended: false, Paused: false } || oneShots.Exists(voice => !voice.Ended);

    /// <summary>Position in the clip, in seconds.</summary>
    public float Time
    {
        get => clip.IsAlive() ? (float)(Position / clip.Rate) : 0;
        set => Position = clip.IsAlive() ? value * (double)clip.Rate : 0;
    }

    /// <summary>Position in the clip, in samples.</summary>
    public int TimeSamples { get => (int)Position; set => Position = value; }

    private double Position
    {
        get => own is { Ended: false } ? own.Position : restPosition;
        set
        {
            restPosition = clip.IsAlive() ? Math.Clamp(value, 0, clip.Count) : 0;
            if (own is { Ended: false })
                own.Seek(restPosition);
        }
    }

    /// <summary>Plays the clip from <see cref="Time"/>. Continues a paused clip, and restarts one that is already playing.</summary>
    public void Play()
    {
        if (own is { Ended: false, Paused: true })
        {
            Resume();
            return;
        }
        var from = own is { Ended: false } ? 0 : restPosition;
        EndOwn();
        if (!clip.IsAlive() || !IsActiveAndEnabled || clip.Count == 0)
            return;
        own = new Voice(this, clip, 1, from >= clip.Count ? 0 : from, isOwn: true);
        Sound.Start(own);
    }

    /// <summary>
    /// Plays a clip without stopping what the source is already playing. <paramref name="scale"/> multiplies the source's volume.
    /// </summary>
    public void PlayOneShot(SoundClip? shot, float scale = 1)
    {
        if (!shot.IsAlive() || !IsActiveAndEnabled || shot.Count == 0)
            return;
        oneShots.RemoveAll(voice => voice.Ended);
        var started = new Voice(this, shot, scale, 0, isOwn: false);
        oneShots.Add(started);
        Sound.Start(started);
    }

    /// <summary>Stops the clip and all one-shots.</summary>
    public void Stop()
    {
        EndOwn();
        foreach (var voice in oneShots)
            voice.End();
        oneShots.Clear();
    }

    /// <summary>Pauses the clip. One-shots play on.</summary>
    public void Pause()
    {
        if (own != null)
            own.Paused = true;
    }

    public void Resume()
    {
        if (own != null)
            own.Paused = false;
    }

    private Mixer Sound => World.Sound;

    private void EndOwn()
    {
        own?.End();
        own = null;
        restPosition = 0;
    }

    internal override void SwitchedOn()
    {
        if (PlaysAtStart && World.IsPlaying)
            Play();
    }

    internal override void SwitchedOff() => Stop();
}
