using System.Collections.Generic;
using Halden;

/// <summary>
/// Plays the dojo's music and sounds. For each sound, it chooses one of several recordings at random, and varies the pitch slightly.
/// </summary>
public class SoundPlayer : Script
{
    public SoundClip? Zubasound1, Zubasound2, DieZubasound1, DieZubasound2;
    public SoundClip? KakeSound1, KakeSound2, KakeSound3;
    public SoundClip? BGMLevel2, BGMLevel3, BGMLevel4, BGMLevel5, BGMLevel6, BGMLevel7, BGMLevel8, BGMLevel9, BGMLevel10;
    public SoundClip? TsubaseriSound1, TsubaseriSound2;
    public SoundClip? TsubaseriInSound1, TsubaseriInSound2, TsubaseriInSound3;

    /// <summary>The sound source that gets a random pitch before each cut or shout.</summary>
    public SoundSource? audiopitch;

    [NotStored] public SoundSource? TsubaseriSoundManager;

    protected override void WhenStarted() => TsubaseriSoundManager = WorldObject.Child("TsubaseriSoundManager")?.Get<SoundSource>();

    public void ZubaPlay() => PlayOnce(0.95f, 1, Zubasound1, Zubasound2);

    public void DieZubaPlay() => PlayOnce(0.95f, 1, DieZubasound1, DieZubasound2);

    public void KakeSoundPlay() => PlayOnce(1.1f, 1.2f, KakeSound1, KakeSound2, KakeSound3);

    private void PlayOnce(float lowest, float highest, params SoundClip?[] clips)
    {
        var clip = clips[Chance.Int(0, clips.Length)];
        if (audiopitch.IsAlive())
            audiopitch.Pitch = Chance.Float(lowest, highest);
        WorldObject.Get<SoundSource>()?.PlayOneShot(clip);
    }

    /// <summary>Starts or stops the sound of two locked swords that grind against each other.</summary>
    public void TsubaseriPlay(bool Start)
    {
        if (!TsubaseriSoundManager.IsAlive())
            return;
        var source = TsubaseriSoundManager;
        if (!Start)
        {
            source.Loop = false;
            source.Clip = null;
            return;
        }
        if (source.IsPlaying)
            return;
        source.Clip = Chance.Int(1, 3) == 1 ? TsubaseriSound1 : TsubaseriSound2;
        source.Loop = true;
        var starts = new[] { TsubaseriInSound1, TsubaseriInSound2, TsubaseriInSound3 };
        var start = starts[Chance.Int(0, starts.Length)];
        source.Pitch = Chance.Float(1, 1.2f);
        source.PlayOneShot(start);
        source.Play();
    }

    /// <summary>Starts the music of a level from 2 to 10 after a delay in seconds. Does nothing for other levels.</summary>
    public IEnumerator<Wait> BGMChange(int Level, float DelayTime)
    {
        var clips = new[] { BGMLevel2, BGMLevel3, BGMLevel4, BGMLevel5, BGMLevel6, BGMLevel7, BGMLevel8, BGMLevel9, BGMLevel10 };
        if (WorldObject.Child("BGM")?.Get<SoundSource>() is not { } source || Level < 2 || Level > 10)
            yield break;
        yield return Wait.Seconds(DelayTime);
        if (!source.IsAlive())
            yield break;
        source.Clip = clips[Level - 2];
        source.Play();
    }
}
