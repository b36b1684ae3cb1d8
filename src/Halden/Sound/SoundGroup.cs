namespace Halden;

/// <summary>Sound sources whose volume is changed together.</summary>
public sealed class SoundGroup : DataAsset
{
    /// <summary>Volume of all sources in the group, from 0 to 1.</summary>
    public float volume = 1;
}
