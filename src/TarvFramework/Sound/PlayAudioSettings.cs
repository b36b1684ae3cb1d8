using Halden;

namespace TarvFramework;

/// <summary>How a sound is played on an object's sound source.</summary>
public class PlayAudioSettings : BaseData
{
    /// <summary>
    /// Whether the sound is played in addition to the current clip of the object's sound source. Otherwise it replaces this clip.
    /// </summary>
    public bool oneShot;

    /// <summary>
    /// Whether the settings below replace those of the object's sound source, for example how the sound fades with distance.
    /// </summary>
    public bool advSet;

    /// <summary>
    /// How loud the sound is, from 0 to 1; used only if <see cref="oneShot"/> or <see cref="advSet"/> is true. With
    /// both, it is applied twice, so 0.5 sounds like 0.25.
    /// </summary>
    public float volume = 1;

    /// <summary>The distance up to which the sound is at its loudest, in units.</summary>
    public float minD;

    /// <summary>The distance beyond which the sound doesn't get any quieter, in units. With linear roll-off, it is silent there.</summary>
    public float maxD = 100;
    public RollOff rolloff = RollOff.Linear;
    public float pitch = 1;
    public bool loop;

    /// <summary>Whether the sound stays equally loud when the whole game is made quieter.</summary>
    public bool ignoreLV;

    /// <summary>Whether to use <see cref="panLevel"/> and <see cref="pan"/>; used only if <see cref="advSet"/> is true.</summary>
    public bool setPan;

    /// <summary>How much the sound's distance and direction can be heard, from 0 (not at all) to 1 (fully).</summary>
    public float panLevel;

    /// <summary>The side from which the sound is heard: −1 is left, 0 the middle, 1 right.</summary>
    public float pan;

    /// <summary>Plays a sound on an object, and adds a sound source if the object has none. Returns the sound's length in seconds.</summary>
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
        source.Volume = loudness;
        source.Pitch = pitch;
        source.Loop = loop;
        source.IgnoresListenerVolume = ignoreLV;
        (source.MinDistance, source.MaxDistance, source.RollOff) = (minD, maxD, rolloff);
        if (setPan)
            (source.SpatialBlend, source.Pan) = (panLevel, pan);
    }
}

/// <summary>A sound that comes from a combatant's position.</summary>
public class PlayAudioCombatant : BaseData
{
    /// <summary>
    /// Whether to play the combatant's own sound of the type <see cref="soundTypeID"/>, instead of <see cref="audioClip"/>.
    /// </summary>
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
