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

    /// <summary>Half an hour in two channels.</summary>
    private const int MostSamples = 2 * 48000 * 1800;

    private string? file;
    private bool isOpen;
    private short[] samples;
    private int channels, rate;
    private volatile int decoded;

    /// <param name="samples">Channels interleaved.</param>
    public SoundClip(float[] samples, int channels, int rate) =>
        (this.samples, this.channels, this.rate, decoded) = (Array.ConvertAll(samples, Pack), channels, rate, samples.Length);

    /// <summary>Half as large as floats, and music is the largest thing in memory.</summary>
    private static short Pack(float sample) => (short)MathF.Round(Math.Clamp(sample, -1, 1) * short.MaxValue);

    /// <summary>Full at 32,767; interleaved when there are two channels.</summary>
    internal short[] Samples { get { Open(); return samples; } }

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
        if (isOpen || file is not { } path)
            return;
        isOpen = true;
        try
        {
            if (Path.GetExtension(path).Equals(".ogg", StringComparison.OrdinalIgnoreCase))
                OpenOgg(new VorbisReader(path));
            else
                ReadWav(path);
        }
        catch (Exception error)
        {
            (samples, channels, rate) = ([], 1, Mixer.Rate);
            Fail(error);
        }
    }

    /// <summary>Whatever the file says of itself, the mixer must be able to count with it.</summary>
    private void Prepare(long count, int channels, int rate)
    {
        if (channels is < 1 or > 8 || rate is < 1000 or > 1_000_000 || count is < 0 or > MostSamples)
            throw new InvalidDataException($"It claims {count} samples in {channels} channels, {rate} a second.");
        (samples, this.channels, this.rate) = (new short[count], channels, rate);
    }

    private void OpenOgg(VorbisReader ogg)
    {
        Prepare(ogg.TotalSamples * ogg.Channels, ogg.Channels, ogg.SampleRate);
        if (!Decode(ogg, (int)(rate * SecondsAtOnce) * channels))
            Task.Run(() => Decode(ogg, samples.Length));
    }

    /// <summary>Answers whether that was all.</summary>
    private bool Decode(VorbisReader ogg, int until)
    {
        try
        {
            until = Math.Min(until, samples.Length);
            var block = new float[1 << 14];
            while (decoded < until)
            {
                var read = ogg.ReadSamples(block, 0, Math.Min(until - decoded, block.Length));
                Take(block.AsSpan(0, read));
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
        Prepare(wav.SampleCount * wav.WaveFormat.Channels, wav.WaveFormat.Channels, wav.WaveFormat.SampleRate);
        var block = new float[samples.Length];
        Take(block.AsSpan(0, wav.ToSampleProvider().Read(block)));
        decoded = samples.Length;
    }

    /// <summary>Adds what was decoded; nothing more means that this was the end.</summary>
    private void Take(ReadOnlySpan<float> block)
    {
        for (var i = 0; i < block.Length; i++)
            samples[decoded + i] = Pack(block[i]);
        decoded = block.Length > 0 ? decoded + block.Length : samples.Length;
    }

    /// <summary>What could not be decoded is silent.</summary>
    private void Fail(Exception error)
    {
        decoded = samples.Length;
        EngineLog.Error($"{Path.GetFileName(file)}: the sound can't be read and stays silent: {error.Message}");
    }
}
