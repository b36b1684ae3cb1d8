using System.Collections.Generic;
using Halden;

/// <summary>Attached to the object "music": plays each sound through a sound source of its own.</summary>
public class musicScript : Script
{
    private const int MaxSources = 30;

    /// <summary>Sources of sounds that play once, oldest first.</summary>
    public List<SoundSource> asgroups = [];

    protected override void WhenStarted()
    {
        WorldObject.KeepAcrossLoads();
        asgroups.Clear();
        StartRoutine(recycle(), nameof(recycle));
    }

    /// <summary>
    /// Plays a sound through a new sound source. If a looping sound already has a source, that source plays it again from the beginning.
    /// </summary>
    /// <param name="group">The group that sets the sound's volume. For null, this is the music group for sounds that
    /// loop, and the effects group for all others.</param>
    public SoundSource? PlayAudioClip(SoundClip? clip, bool isloop, SoundGroup? group = null)
    {
        if (!clip.IsAlive())
            return null;
        if (isloop && WorldObject.AllInChildren<SoundSource>().Find(source => source.Clip?.Name == clip.Name) is { } known)
        {
            // Stops a fade that the end of a fight may have started. It would silence the music again.
            Tweens.Cancel(known);
            known.Volume = 1;
            known.Play();
            return known;
        }
        var source = WorldObject.Add<SoundSource>();
        source.Clip = clip;
        source.Group = group.Alive() ?? (isloop ? Loudness.Music : Loudness.Effects);
        (source.MinDistance, source.MaxDistance, source.RollOff) = (1, 50, RollOff.Linear);
        source.Loop = isloop;
        source.Play();
        if (!isloop)
            asgroups.Add(source);
        return source;
    }

    private IEnumerator<Wait> recycle()
    {
        while (true)
        {
            yield return Wait.Seconds(0.1f);
            if (asgroups.Count <= MaxSources)
                continue;
            foreach (var source in asgroups.GetRange(0, MaxSources / 2))
                Destroy(source);
            asgroups.RemoveRange(0, MaxSources / 2);
        }
    }
}
