using System.Collections.Generic;
using System.Globalization;
using Halden;

namespace TarvFramework;

/// <summary>Plays the game's music on numbered channels, which can play at the same time. Available as <see cref="Tarv.Music"/>.</summary>
public class MusicHandler : ISaveData
{
    private static readonly PerWorld<MusicHandler> instance = new();

    private readonly OrderedDictionary<int, MusicChannel> channels = [];
    private readonly WorldObject place;

    private MusicHandler()
    {
        // Set first, since the code that is called next already uses this instance.
        instance.Value = this;
        place = TarvCore.Instance.AddOwn("Music");
        for (var i = 0; i < Tarv.GameSettings.initialMusicChannels; i++)
            channels[i] = new(place, i);
        TarvCore.Instance.Join(Turn.Music, Tick);
    }

    public static MusicHandler Instance => instance.Value ?? new MusicHandler();

    /// <summary>The channel with this number. It is created when it is first used; any number is allowed.</summary>
    public MusicChannel this[int channel]
    {
        get
        {
            if (!channels.TryGetValue(channel, out var found))
                channels[channel] = found = new(place, channel);
            return found;
        }
    }

    public bool IsPlaying()
    {
        foreach (var (_, channel) in channels)
            if (channel.IsPlaying())
                return true;
        return false;
    }

    public bool IsPlaying(int clipID)
    {
        foreach (var (_, channel) in channels)
            if (channel.IsPlaying(clipID))
                return true;
        return false;
    }

    public void UpdateVolume()
    {
        foreach (var (_, channel) in channels)
            channel.UpdateVolume();
    }

    /// <summary>Called when the game ends: restores the volumes of channels that events have faded.</summary>
    internal void EndFades()
    {
        foreach (var (_, channel) in channels)
            channel.EndFade();
    }

    public void Stop()
    {
        foreach (var (_, channel) in channels)
            channel.Stop();
    }

    public void Tick()
    {
        foreach (var (_, channel) in channels)
            channel.Tick();
    }

    /// <summary>Whether any channel has something to save.</summary>
    internal bool IsToBeSaved
    {
        get
        {
            foreach (var (_, channel) in channels)
                if (channel.IsToBeSaved)
                    return true;
            return false;
        }
    }

    /// <summary>
    /// Saves the music of each channel that is playing. If a menu or shop has interrupted a channel's
    /// music, saves the interrupted music instead.
    /// </summary>
    public DataObject SaveGame()
    {
        var data = new DataObject();
        foreach (var (number, channel) in channels)
            if (channel.IsToBeSaved)
                data.Set(number.ToString(CultureInfo.InvariantCulture), channel.SaveGame());
        return data;
    }

    /// <summary>Loads the saved channels. Channels that weren't saved keep playing their current music.</summary>
    public void LoadGame(DataObject? data)
    {
        if (data?.GetData<DataObject>() is not { } files)
            return;
        foreach (var (key, file) in files)
            if (int.TryParse(key, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
                this[number].LoadGame(file);
    }
}
