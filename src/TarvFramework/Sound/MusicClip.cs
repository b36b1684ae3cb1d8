using Halden;

namespace TarvFramework;

/// <summary>A piece of music. Channels play copies of it.</summary>
public class MusicClip : BaseIndexData
{
    public string name = "";
    public SoundClip? clip;

    /// <summary>How loud the piece is at full music volume, from 0 to 1.</summary>
    public float maxVolume = 1;

    /// <summary>Whether the piece begins again at its end.</summary>
    public bool doLoop;

    /// <summary>
    /// Jumps within the piece, for example from its end back to the end of its intro. They are used in this order, again and again.
    /// </summary>
    public MusicClipLoop[] clipLoop = [];

    public MusicClip() { }

    public MusicClip(string name) => this.name = name;
}

public class MusicClipLoop : BaseData
{
    /// <summary>Whether the positions between which the piece jumps are given in samples, instead of seconds.</summary>
    public bool usePCM;

    /// <summary>The position at which the music jumps to <see cref="setPCM"/>, in samples; only with <see cref="usePCM"/>.</summary>
    public int checkPCM;

    /// <summary>The position to which the music jumps, in samples; only with <see cref="usePCM"/>.</summary>
    public int setPCM;

    /// <summary>The position at which the music jumps to <see cref="setTime"/>, in seconds; only without <see cref="usePCM"/>.</summary>
    public float checkTime;

    /// <summary>The position to which the music jumps, in seconds; only without <see cref="usePCM"/>.</summary>
    public float setTime;
}

public class MusicClipsSettings(TarvProjectAsset project) : ListSettings<MusicClip>(project)
{
    public MusicClip[] data = [new("Default Music")];

    public override string FILENAME => "musicClips";
    public override TarvDataType DataType => TarvDataType.MusicClip;
    protected override ref MusicClip[] Entries => ref data;

    protected override MusicClip NewEntry() => new("New");

    protected override string NameOf(MusicClip entry) => entry.name;
}
