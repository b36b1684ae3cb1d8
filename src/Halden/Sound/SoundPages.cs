using System;
using System.IO;
using System.Threading;

namespace Halden;

/// <summary>
/// The samples of a clip, divided into pages. Each sample is a 16-bit number from −32,767 to 32,767, and the channels are interleaved.
/// </summary>
internal class SoundPages(int count, int channels)
{
    /// <summary>Samples per channel in a page: a third of a second of music.</summary>
    public const int Length = 1 << 14;

    protected readonly short[]?[] pages = new short[]?[(int)(((long)count + Length - 1) / Length)];

    public int Count => count;
    public int Channels => channels;

    /// <summary>Returns the page that contains a sample, or null if that page isn't decoded at the moment.</summary>
    public short[]? Of(int index) => Volatile.Read(ref pages[(uint)index / Length]);

    /// <summary>
    /// Returns whether the sample <paramref name="next"/> is already decoded and can be played. If necessary, starts decoding it and the
    /// following samples in the background. Called on the device's thread for each buffer.
    /// </summary>
    /// <param name="current">The sample that is being played. After a jump in the sound, this is still the
    /// old position until the new one is decoded.</param>
    public virtual bool Prefetch(int next, int current) => true;

    /// <summary>
    /// Returns the error that has ended the decoding, or null if there is none. Each error is
    /// returned only once. Called on the main thread.
    /// </summary>
    public virtual Exception? TakeFault() => null;

    /// <summary>Converts a sample to 16 bits, half the size of a float.</summary>
    protected static short Pack(float sample) => (short)MathF.Round(Math.Clamp(sample, -1, 1) * short.MaxValue);

    public static SoundPages Whole(ReadOnlySpan<float> samples, int channels)
    {
        var whole = new SoundPages(samples.Length / channels, channels);
        for (var i = 0; i < whole.pages.Length; i++)
        {
            var part = samples[(i * Length * channels)..];
            var page = whole.pages[i] = new short[Math.Min(part.Length, Length * channels)];
            for (var j = 0; j < page.Length; j++)
                page[j] = Pack(part[j]);
        }
        return whole;
    }
}

/// <summary>
/// Streams music: decodes it while it plays, and keeps only the pages that are about to be heard. Each voice needs its own stream.
/// </summary>
internal sealed class StreamedPages(string path, int count, int channels) : SoundPages(count, channels), IThreadPoolWorkItem
{
    /// <summary>
    /// How many pages are decoded in advance. Together they last more than 1.5 seconds, since loading a
    /// scene may keep all processors busy for a while.
    /// </summary>
    private const int Ahead = 5;

    private readonly float[] block = new float[Length * channels];
    private MusicReader? music;

    /// <summary>
    /// Indexes of the page from which the sound has to continue, and of the page that is being played. After a jump in the sound,
    /// the old page is still played until the new one is decoded.
    /// </summary>
    private int expected, playing;
    private int busy;
    private Exception? fault;
    private bool isBroken;

    public override bool Prefetch(int next, int current)
    {
        var first = next / Length;
        Volatile.Write(ref expected, first);
        Volatile.Write(ref playing, current / Length);
        for (var i = 0; i < Ahead; i++)
            if (Volatile.Read(ref pages[(first + i) % pages.Length]) == null)
            {
                if (Interlocked.Exchange(ref busy, 1) == 0)
                    ThreadPool.UnsafeQueueUserWorkItem(this, preferLocal: false);
                break;
            }
        return Volatile.Read(ref pages[first]) != null;
    }

    /// <summary>Decodes the next pages. Runs on any thread, but never on two at once.</summary>
    void IThreadPoolWorkItem.Execute()
    {
        var first = Volatile.Read(ref expected);
        for (var i = 0; i < Ahead; i++)
        {
            var page = (first + i) % pages.Length;
            if (pages[page] == null)
                Volatile.Write(ref pages[page], Decode(page));
        }
        for (var page = 0; page < pages.Length; page++)
            if (!IsAhead(page, first) && !IsAhead(page, Volatile.Read(ref playing)))
                Volatile.Write(ref pages[page], null);
        Volatile.Write(ref busy, 0);
    }

    private bool IsAhead(int page, int first) => (page - first + pages.Length) % pages.Length < Ahead;

    /// <summary>Returns the samples of a page, or silence if it can't be decoded.</summary>
    private short[] Decode(int page)
    {
        var samples = new short[Math.Min(Length, Count - page * Length) * Channels];
        try
        {
            if (!isBroken)
                Read(page, samples);
        }
        catch (Exception error)
        {
            isBroken = true;
            fault = new InvalidDataException($"{Path.GetFileName(path)}: the rest of the sound can't be read and stays silent: {error.Message}", error);
        }
        return samples;
    }

    private void Read(int page, short[] samples)
    {
        music ??= new MusicReader(path);
        var read = music.Read((long)page * Length, block.AsSpan(0, samples.Length));
        for (var i = 0; i < read; i++)
            samples[i] = Pack(block[i]);
    }

    public override Exception? TakeFault() => fault == null ? null : Interlocked.Exchange(ref fault, null);
}
