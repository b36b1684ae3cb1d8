using Halden;

namespace TarvFramework;

/// <summary>How a sound is played on an object's source.</summary>
public class PlayAudioSettings : BaseData
{
    /// <summary>The sound plays beside others that come from the same object; otherwise it replaces them.</summary>
    public bool oneShot;

    /// <summary>How the sound is heard from afar and from the side is said by the fields below <see cref="volume"/>.</summary>
    public bool advSet;
    public float volume = 1;

    /// <summary>The distance in units up to which the sound is at its loudest.</summary>
    public float minD;

    /// <summary>The distance in units from which on the sound grows no softer.</summary>
    public float maxD = 100;
    public RollOff rolloff = RollOff.Linear;
    public float pitch = 1;
    public bool loop;

    /// <summary>The sound stays as loud when the whole game is made softer.</summary>
    public bool ignoreLV;

    /// <summary>Where the sound seems to come from is set, too, by the next two fields.</summary>
    public bool setPan;

    /// <summary>How much the place counts from which the sound comes: 0 is the same everywhere, 1 as in the world.</summary>
    public float panLevel;

    /// <summary>From which side the sound is heard: −1 is left, 0 the middle, 1 right.</summary>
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
    /// <summary>Plays the combatant's own sound of a type, not <see cref="audioClip"/>.</summary>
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
