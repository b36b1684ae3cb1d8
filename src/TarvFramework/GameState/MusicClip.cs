using Halden;

namespace TarvFramework;

/// <summary>A piece of music. Channels play copies of it.</summary>
public class MusicClip : BaseIndexData
{
    public string name = "";
    public SoundClip? clip;

    /// <summary>The volume at full level.</summary>
    public float maxVolume = 1;

    /// <summary>The whole clip begins again at its end.</summary>
    public bool doLoop;

    /// <summary>Jumps inside the clip, one after the other.</summary>
    public MusicClipLoop[] clipLoop = [];

    public MusicClip() { }

    public MusicClip(string name) => this.name = name;
}

public class MusicClipLoop : BaseData
{
    /// <summary>Count in samples instead of seconds.</summary>
    public bool usePCM;

    /// <summary>Where it jumps.</summary>
    public int checkPCM;

    /// <summary>Where it jumps to.</summary>
    public int setPCM;

    /// <summary>Where it jumps.</summary>
    public float checkTime;

    /// <summary>Where it jumps to.</summary>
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
