using System.Collections.Generic;
using Halden;

/// <summary>Gives every sound a source (an audio source) on the object "music".</summary>
public class musicScript : Script
{
    private const int Most = 30;

    /// <summary>Sources of sounds that play once, oldest first.</summary>
    public List<SoundSource> asgroups = [];

    protected override void WhenStarted()
    {
        WorldObject.KeepAcrossLoads();
        asgroups.Clear();
        StartRoutine(recycle(), nameof(recycle));
    }

    /// <summary>Music that has a source goes on there; everything else gets a new one.</summary>
    /// <param name="group">With what it is set louder or softer; what loops is music, unless it says otherwise.</param>
    public SoundSource? PlayAudioClip(SoundClip? clip, bool isloop, SoundGroup? group = null)
    {
        if (!clip.IsAlive())
            return null;
        if (isloop && WorldObject.AllInChildren<SoundSource>().Find(source => source.Clip?.Name == clip.Name) is { } known)
        {
            // It may have sunk at the end of a fight.
            Tweens.Cancel(known);
            known.Volume = 1;
            known.Play();
            return known;
        }
        var source = WorldObject.Add<SoundSource>();
        (source.Clip, source.Group) = (clip, group.Alive() ?? (isloop ? Loudness.Music : Loudness.Effects));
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
            if (asgroups.Count <= Most)
                continue;
            foreach (var source in asgroups.GetRange(0, Most / 2))
                Destroy(source);
            asgroups.RemoveRange(0, Most / 2);
        }
    }
}
