using System;
using System.IO;
using NAudio.Wave;
using NVorbis;

namespace Halden;

/// <summary>
/// An audio clip. Its file is opened when the clip is first needed. Long OGG files are decoded while
/// they play, all other files completely beforehand.
/// </summary>
public sealed class SoundClip : EngineObject
{
    /// <summary>
    /// Maximum length of an OGG file that is decoded completely before it plays, in seconds. Longer ones are decoded while they play.
    /// </summary>
    private const float SecondsKept = 2;

    /// <summary>Maximum number of samples in all channels together: half an hour in stereo.</summary>
    private const int MaxSamples = 2 * 48000 * 1800;

    /// <param name="Whole">All samples; null for music, which is decoded while it plays.</param>
    private readonly record struct Content(SoundPages? Whole, int Count, int Channels, int Rate);

    private static readonly FileCache<Content> files = new(Read);

    private readonly string? file;
    private bool isOpen;
    private SoundPages? whole;
    private int count, channels, rate;

    /// <param name="samples">Samples from −1 to 1, with the channels interleaved.</param>
    /// <param name="channels">1 for mono, 2 for stereo.</param>
    /// <param name="rate">Samples per second and channel.</param>
    public SoundClip(float[] samples, int channels, int rate)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(channels);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(rate);
        (whole, count, this.channels, this.rate) = Keep(samples, channels, rate);
    }

    private SoundClip(string file) : this([], 1, Mixer.Rate) => this.file = file;

    /// <summary>
    /// The samples for playing the clip. For music, each call returns a new stream, since each playback decodes the music by itself.
    /// </summary>
    internal SoundPages Pages { get { Open(); return whole ?? new StreamedPages(file!, count, channels); } }

    public int Channels { get { Open(); return channels; } }

    /// <summary>Samples per second and channel.</summary>
    public int Rate { get { Open(); return rate; } }

    /// <summary>Samples in each channel.</summary>
    public int Count { get { Open(); return count; } }

    /// <summary>Length at normal pitch, in seconds.</summary>
    public float Length => (float)Count / Rate;

    /// <summary>Returns a clip that plays an ".ogg" or ".wav" file.</summary>
    public static SoundClip FromFile(string path) => new(path) { Name = Path.GetFileNameWithoutExtension(path) };

    private void Open()
    {
        if (isOpen || file is not { } path)
            return;
        isOpen = true;
        try
        {
            (whole, count, channels, rate) = files.Get(path);
        }
        catch (Exception error)
        {
            (whole, count, channels, rate) = Keep([], 1, Mixer.Rate);
            EngineLog.Error($"{Path.GetFileName(path)}: the sound can't be read and stays silent: {error.Message}");
        }
    }

    private static Content Keep(ReadOnlySpan<float> samples, int channels, int rate)
    {
        var whole = SoundPages.Whole(samples, channels);
        return new(whole, whole.Count, channels, rate);
    }

    private static Content Read(string path) => Path.GetExtension(path).Equals(".ogg", StringComparison.OrdinalIgnoreCase) ? ReadOgg(path) : ReadWav(path);

    /// <summary>
    /// Throws if the header of a sound file states values that can't be played: too many samples or channels, or an impossible sample rate.
    /// </summary>
    private static void Check(long count, int channels, int rate)
    {
        if (channels is < 1 or > 8 || rate is < 1000 or > 1_000_000 || count is < 0 or > MaxSamples || count * channels > MaxSamples)
            throw new InvalidDataException($"Its header states {count} samples in {channels} channels at {rate} samples per second, which can't be played.");
    }

    private static Content ReadOgg(string path)
    {
        using var ogg = new VorbisReader(path);
        Check(ogg.TotalSamples, ogg.Channels, ogg.SampleRate);
        if (ogg.TotalSamples > ogg.SampleRate * SecondsKept)
            return new(null, (int)ogg.TotalSamples, ogg.Channels, ogg.SampleRate);
        var samples = new float[ogg.TotalSamples * ogg.Channels];
        for (int done = 0, read; done < samples.Length && (read = ogg.ReadSamples(samples, done, samples.Length - done)) > 0;)
            done += read;
        return Keep(samples, ogg.Channels, ogg.SampleRate);
    }

    private static Content ReadWav(string path)
    {
        using var wav = new WaveFileReader(path);
        var format = wav.WaveFormat;
        Check(wav.SampleCount, format.Channels, format.SampleRate);
        var samples = new float[wav.SampleCount * format.Channels];
        wav.ToSampleProvider().Read(samples);
        return Keep(samples, format.Channels, format.SampleRate);
    }
}
