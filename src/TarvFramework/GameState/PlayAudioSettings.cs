using Halden;

namespace TarvFramework;

/// <summary>How a sound is played on an object's source.</summary>
public class PlayAudioSettings : BaseData
{
    /// <summary>Beside what the source plays already.</summary>
    public bool oneShot;

    /// <summary>Set up the source first, with the fields below <see cref="volume"/>.</summary>
    public bool advSet;
    public float volume = 1;

    /// <summary>Nearer than this it grows no louder.</summary>
    public float minD;

    /// <summary>Farther than this it grows no softer.</summary>
    public float maxD = 100;
    public RollOff rolloff = RollOff.Linear;
    public float pitch = 1;
    public bool loop;

    /// <summary>Not lowered by the listener's volume.</summary>
    public bool ignoreLV;

    /// <summary>Set the next two as well.</summary>
    public bool setPan;

    /// <summary>From 0, the same everywhere, to 1, heard from its place.</summary>
    public float panLevel;

    /// <summary>From −1, left, to 1, right.</summary>
    public float pan;

    /// <summary>Answers the sound's length in seconds.</summary>
    public float PlayAudio(WorldObject obj, SoundClip clip)
    {
        var source = obj.Get<SoundSource>() ?? AddSource(obj);
        var loudness = volume * Tarv.Game.SoundVolume;
        if (advSet)
            SetUp(source, loudness);
        if (oneShot)
            source.PlayOneShot(clip, loudness);
        else
        {
            source.Clip = clip;
            source.Play();
        }
        return clip.Length;
    }

    private static SoundSource AddSource(WorldObject obj)
    {
        var source = obj.Add<SoundSource>();
        source.PlaysAtStart = false;
        return source;
    }

    private void SetUp(SoundSource source, float loudness)
    {
        (source.Volume, source.Pitch, source.Loop, source.IgnoresListenerVolume) = (loudness, pitch, loop, ignoreLV);
        (source.MinDistance, source.MaxDistance, source.RollOff) = (minD, maxD, rolloff);
        if (setPan)
            (source.SpatialBlend, source.Pan) = (panLevel, pan);
    }
}

/// <summary>A sound that is heard from where a combatant stands.</summary>
public class PlayAudioCombatant : BaseData
{
    /// <summary>The combatant's own sound of a type instead of <see cref="audioClip"/>.</summary>
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public SoundClip? audioClip;
    public float volume = 1;

    public void Play(Combatant? combatant)
    {
        var clip = useSoundType ? combatant?.Animations.GetAudioClip(soundTypeID) : audioClip;
        if (clip.IsAlive() && combatant?.GetAudioSource().Alive() is { } source)
            source.PlayOneShot(clip, volume * Tarv.Game.SoundVolume);
    }
}
