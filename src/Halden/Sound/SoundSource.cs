using System;
using System.Collections.Generic;

namespace Halden;

public enum RollOff { Logarithmic = 0, Linear = 1, Custom = 2 }

/// <summary>Sources that are set louder or softer together.</summary>
public sealed class SoundGroup : DataAsset
{
    /// <summary>0 to 1.</summary>
    public float volume = 1;
}

/// <summary>An audio source: plays sounds from its object's place: one clip of its own and any number of one-shots over it.</summary>
public sealed class SoundSource : Component
{
    [Stored] private SoundClip? clip;
    [Stored] private float volume = 1, pitch = 1, pan, spatialBlend, minDistance = 1, maxDistance = 500;

    private readonly List<Voice> oneShots = [];
    private Voice? own;
    private double restPosition;

    /// <summary>The sound that <see cref="Play"/> starts. Setting another clip silences the old one and starts nothing.</summary>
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

    /// <summary>1 is the clip's own speed; one-shots that still sound change with it.</summary>
    public float Pitch { get => pitch; set => pitch = Math.Clamp(value, 0, 3); }
    [field: Stored] public bool Loop { get; set; }

    /// <summary>0 is heard first when too many sources sound at once, 256 last.</summary>
    [field: Stored] public int Priority { get; set; } = 128;

    /// <summary>−1 left, 1 right.</summary>
    public float Pan { get => pan; set => pan = Math.Clamp(value, -1, 1); }

    /// <summary>0: heard alike everywhere; 1: from the object's place.</summary>
    public float SpatialBlend { get => spatialBlend; set => spatialBlend = Math.Clamp(value, 0, 1); }

    /// <summary>Within it the source grows no louder.</summary>
    public float MinDistance { get => minDistance; set => minDistance = Math.Max(0, value); }

    /// <summary>Linear roll-off is silent there; logarithmic grows no softer beyond.</summary>
    public float MaxDistance { get => maxDistance; set => maxDistance = Math.Max(0, value); }
    [field: Stored] public RollOff RollOff { get; set; }

    /// <summary>For custom roll-off: loudness over the share of the maximum distance.</summary>
    [field: Stored] public Curve? CustomRollOff { get; set; }
    [field: Stored] public bool IgnoresListenerVolume { get; set; }
    [Living][field: Stored] public SoundGroup? Group { get => field.Alive(); set; }

    /// <summary>
    /// Whether the source plays its clip whenever it is switched on. One added by code has no clip yet at that moment:
    /// set the clip, then call <see cref="Play"/>.
    /// </summary>
    [field: Stored] public bool PlaysAtStart { get; set; } = true;

    /// <summary>True from the call that plays to the clip's end, with or without a device; one-shots count.</summary>
    public bool IsPlaying => own is { Ended: false, Paused: false } || oneShots.Exists(voice => !voice.Ended);

    /// <summary>Seconds into the clip.</summary>
    public float Time
    {
        get => clip.IsAlive() ? (float)(Position / clip.Rate) : 0;
        set => Position = clip.IsAlive() ? value * (double)clip.Rate : 0;
    }

    /// <summary>Samples into the clip.</summary>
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

    /// <summary>From the set position, or from the beginning; a playing clip starts again, a paused one goes on.</summary>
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

    /// <summary>Plays a clip over everything else; the scale multiplies the source's volume.</summary>
    public void PlayOneShot(SoundClip? shot, float scale = 1)
    {
        if (!shot.IsAlive() || !IsActiveAndEnabled || shot.Count == 0)
            return;
        oneShots.RemoveAll(voice => voice.Ended);
        var started = new Voice(this, shot, scale, 0, isOwn: false);
        oneShots.Add(started);
        Sound.Start(started);
    }

    /// <summary>Ends the clip and all one-shots.</summary>
    public void Stop()
    {
        EndOwn();
        foreach (var voice in oneShots)
            voice.End();
        oneShots.Clear();
    }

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
