/*
 * Holds the project's list of music clips and two sets of settings for music on a numbered
 * channel. PlayMusic names its clip by ID, while PlayMusicStored has only a stored ID and a
 * smaller choice of types.
 */
using System;

namespace TarvFramework;

public class MusicClipsSettings(TarvProjectAsset project) : ListSettings<MusicClip>(project)
{
    public MusicClip[] data = [new("Default Music")];

    public override string FILENAME => "musicClips";
    public override TarvDataType DataType => TarvDataType.MusicClip;
    /// <summary>
    /// Returned by reference, so that the base class can replace the whole array in data, not just
    /// its elements.
    /// </summary>
    protected override ref MusicClip[] Entries => ref data;

    protected override MusicClip NewEntry() => new("New");

    protected override string NameOf(MusicClip entry) => entry.name;
}

public class PlayMusic : BaseData
{
    public int channel;
    public MusicPlayType type;
    public bool stored;
    public int storedID;
    [TarvEditorInfo(TarvDataType.MusicClip)] public int id;

    /// <summary>Seconds.</summary>
    public float fade = 1;
    public EaseType interpolation;

    public void Play() => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}

public class PlayMusicStored : BaseData
{
    public int channel;
    public int storedID;
    public MusicPlaySimpleType type;

    /// <summary>Seconds.</summary>
    public float fade = 1;
    public EaseType interpolation;

    public void Play() => throw new NotImplementedException();
}

public enum MusicPlayType { Play = 0, Stop = 1, FadeIn = 2, FadeOut = 3, FadeTo = 4 }

/// <summary>
/// The numbers don't match MusicPlayType: 1 is FadeIn here but Stop there, so a cast between the
/// two changes the meaning.
/// </summary>
public enum MusicPlaySimpleType { Play = 0, FadeIn = 1, FadeTo = 2 }
