using Halden;

namespace TarvFramework;

/// <summary>A piece of music. Channels play copies of it.</summary>
public class MusicClip : BaseNamedData
{
    public SoundClip? clip;

    /// <summary>How loud the piece is at full music volume, from 0 to 1.</summary>
    public float maxVolume = 1;

    /// <summary>Whether the piece begins again at its end.</summary>
    public bool doLoop;

    /// <summary>
    /// The loops within the piece. Each loop jumps from one position to another, for example from the end back to the end of the intro. The
    /// loops are used one after the other, and then again from the first.
    /// </summary>
    public MusicClipLoop[] clipLoop = [];

    public MusicClip() { }

    public MusicClip(string name) => this.name = name;
}

public class MusicClipLoop : BaseData
{
    /// <summary>Whether the positions between which the piece jumps are given in samples, instead of seconds.</summary>
    public bool usePCM;

    /// <summary>
    /// The position at which the music jumps to <see cref="setPCM"/>, in samples; used only if <see cref="usePCM"/> is true.
    /// </summary>
    public int checkPCM;

    /// <summary>The position to which the music jumps, in samples; used only if <see cref="usePCM"/> is true.</summary>
    public int setPCM;

    /// <summary>
    /// The position at which the music jumps to <see cref="setTime"/>, in seconds; used only if <see cref="usePCM"/> is false.
    /// </summary>
    public float checkTime;

    /// <summary>The position to which the music jumps, in seconds; used only if <see cref="usePCM"/> is false.</summary>
    public float setTime;
}

public class MusicClipsSettings(TarvProjectAsset project) : ListSettings<MusicClip>(project, [new("Default Music")])
{
    public override string FILENAME => "musicClips";
    public override TarvDataType DataType => TarvDataType.MusicClip;
}
