using System;
using System.IO;
using System.Threading.Tasks;
using NAudio.Wave;
using NVorbis;

namespace Halden;

/// <summary>An audio clip. A file is decoded when it is first needed: its beginning at once, the rest while it already plays.</summary>
public sealed class SoundClip : EngineObject
{
    /// <summary>Sounds up to this length are whole before they play.</summary>
    private const float SecondsAtOnce = 2;

    private string? file;
    private float[] samples;
    private int channels, rate;
    private volatile int decoded;

    /// <param name="samples">Channels interleaved.</param>
    public SoundClip(float[] samples, int channels, int rate) =>
        (this.samples, this.channels, this.rate, decoded) = (samples, channels, rate, samples.Length);

    /// <summary>Interleaved when there are two channels.</summary>
    internal float[] Samples { get { Open(); return samples; } }

    /// <summary>Samples per channel that can be played by now.</summary>
    internal int Decoded => decoded / channels;

    public int Channels { get { Open(); return channels; } }

    /// <summary>Samples per second and channel.</summary>
    public int Rate { get { Open(); return rate; } }

    /// <summary>Samples per channel.</summary>
    public int Count { get { Open(); return samples.Length / channels; } }

    /// <summary>Seconds at normal pitch.</summary>
    public float Length => (float)Count / Rate;

    /// <summary>Reads ".ogg" and ".wav" files.</summary>
    public static SoundClip FromFile(string path) =>
        new([], 1, Mixer.Rate) { file = path, Name = Path.GetFileNameWithoutExtension(path) };

    private void Open()
    {
        if (file == null)
            return;
        var path = file;
        file = null;
        try
        {
            if (Path.GetExtension(path).Equals(".ogg", StringComparison.OrdinalIgnoreCase))
                OpenOgg(new VorbisReader(path));
            else
                ReadWav(path);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or ArgumentException or FormatException or NotSupportedException)
        {
            Fail(error);
        }
    }

    private void OpenOgg(VorbisReader ogg)
    {
        (samples, channels, rate) = (new float[ogg.TotalSamples * ogg.Channels], ogg.Channels, ogg.SampleRate);
        if (!Decode(ogg, (int)(rate * SecondsAtOnce) * channels))
            Task.Run(() => Decode(ogg, samples.Length));
    }

    /// <summary>Answers whether that was all.</summary>
    private bool Decode(VorbisReader ogg, int until)
    {
        try
        {
            until = Math.Min(until, samples.Length);
            while (decoded < until)
            {
                var read = ogg.ReadSamples(samples, decoded, Math.Min(until - decoded, 1 << 14));
                decoded = read > 0 ? decoded + read : samples.Length;
            }
        }
        catch (Exception error)
        {
            Fail(error);
        }
        if (decoded < samples.Length)
            return false;
        ogg.Dispose();
        return true;
    }

    private void ReadWav(string path)
    {
        using var wav = new WaveFileReader(path);
        samples = new float[wav.SampleCount * wav.WaveFormat.Channels];
        (channels, rate) = (wav.WaveFormat.Channels, wav.WaveFormat.SampleRate);
        wav.ToSampleProvider().Read(samples);
        decoded = samples.Length;
    }

    /// <summary>What could not be decoded is silent.</summary>
    private void Fail(Exception error)
    {
        decoded = samples.Length;
        EngineLog.Error($"The sound \"{Name}\" can't be read and stays silent: {error.Message}");
    }
}
