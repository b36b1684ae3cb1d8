using System;
using System.IO;
using NAudio.Wave;
using NVorbis;

namespace Halden;

/// <summary>A sound, decoded when it is first needed.</summary>
public sealed class SoundClip : EngineObject
{
    private Func<(float[] Samples, int Channels, int Rate)>? load;
    private float[] samples = [];
    private int channels = 1, rate = Mixer.Rate;

    /// <param name="samples">Channels interleaved.</param>
    public SoundClip(float[] samples, int channels, int rate) => (this.samples, this.channels, this.rate) = (samples, channels, rate);

    internal SoundClip(Func<(float[], int, int)> load) => this.load = load;

    /// <summary>Interleaved when there are two channels.</summary>
    internal float[] Samples { get { Decode(); return samples; } }
    public int Channels { get { Decode(); return channels; } }

    /// <summary>Samples per second and channel.</summary>
    public int Rate { get { Decode(); return rate; } }

    /// <summary>Samples per channel.</summary>
    public int Count { get { Decode(); return samples.Length / channels; } }

    /// <summary>Seconds at normal pitch.</summary>
    public float Length => (float)Count / Rate;

    /// <summary>Reads ".ogg" and ".wav" files.</summary>
    public static SoundClip FromFile(string path) => new(() => Read(path)) { Name = Path.GetFileNameWithoutExtension(path) };

    private void Decode()
    {
        if (load == null)
            return;
        var read = load;
        load = null;
        try
        {
            (samples, channels, rate) = read();
        }
        catch (Exception error) when (error is IOException or InvalidDataException or ArgumentException or FormatException or NotSupportedException)
        {
            EngineLog.Error($"The sound \"{Name}\" can't be read and stays silent: {error.Message}");
        }
    }

    private static (float[], int, int) Read(string path)
    {
        if (Path.GetExtension(path).Equals(".ogg", StringComparison.OrdinalIgnoreCase))
        {
            using var ogg = new VorbisReader(path);
            var all = new float[ogg.TotalSamples * ogg.Channels];
            var filled = 0;
            for (int got; filled < all.Length && (got = ogg.ReadSamples(all, filled, all.Length - filled)) > 0; filled += got) { }
            return (all, ogg.Channels, ogg.SampleRate);
        }
        using var wav = new WaveFileReader(path);
        var provider = wav.ToSampleProvider();
        var read = new float[wav.SampleCount * wav.WaveFormat.Channels];
        provider.Read(read);
        return (read, wav.WaveFormat.Channels, wav.WaveFormat.SampleRate);
    }
}
