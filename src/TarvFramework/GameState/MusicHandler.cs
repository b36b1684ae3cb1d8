using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Plays the game's music on numbered channels, which sound at once. Reached by <see cref="Tarv.Music"/>.</summary>
public class MusicHandler : ISaveData
{
    private static readonly PerWorld<MusicHandler> instance = new();

    private readonly Dictionary<int, MusicChannel> channels = [];

    // Registered first, since what it sets up already asks for it.
    private MusicHandler() => instance.Value = this;

    public static MusicHandler Instance => instance.Value ?? new MusicHandler();

    /// <summary>Makes the channel when it is missing; any number will do.</summary>
    public MusicChannel this[int channel] => throw new NotImplementedException();

    public bool IsPlaying() => throw new NotImplementedException();

    public bool IsPlaying(int clipID) => throw new NotImplementedException();

    public void UpdateVolume()
    {
        foreach (var channel in channels.Values)
            channel.UpdateVolume();
    }

    public void Stop()
    {
        foreach (var channel in channels.Values)
            channel.Stop();
    }

    public void Tick() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
