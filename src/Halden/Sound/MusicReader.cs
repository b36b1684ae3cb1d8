using System;
using System.Collections.Generic;
using System.IO;
using NVorbis;
using NVorbis.Contracts;
using NVorbis.Ogg;
using IPacketProvider = NVorbis.Contracts.IPacketProvider;

namespace Halden;

/// <summary>
/// Decodes an Ogg Vorbis file from any position, exact to the sample. The library's own seeking
/// misses some positions, and fails near the end.
/// </summary>
internal sealed class MusicReader
{
    /// <summary>Number of packets at the beginning of the file that describe the sound but contain none of it.</summary>
    private const int Headers = 3;

    // The whole file, still compressed. This takes only a megabyte or two of memory, and the file needn't stay open.
    private readonly List<Packet> packets = [];
    private readonly int channels;
    private readonly float[] skipped = new float[1 << 12];
    private StreamDecoder decoder;
    private long place;

    public MusicReader(string path)
    {
        using var container = new ContainerReader(new MemoryStream(File.ReadAllBytes(path)), true);
        if (!container.TryInit())
            throw new InvalidDataException("It is not an Ogg file.");
        var source = container.GetStreams()[0];
        while (source.GetNextPacket() is { } packet)
        {
            packets.Add(new Packet(packet));
            packet.Done();
        }
        decoder = new StreamDecoder(new Packets(packets, Headers));
        channels = decoder.Channels;
    }

    /// <summary>Reads samples and returns their number, which is smaller than requested only at the end of the file.</summary>
    /// <param name="from">Position of the first sample to read, counted per channel.</param>
    /// <param name="samples">The buffer to fill, with the channels interleaved.</param>
    public int Read(long from, Span<float> samples)
    {
        if (from != place)
            GoTo(from);
        var read = ReadOn(samples);
        place = from + read / channels;
        return read;
    }

    private void GoTo(long to)
    {
        // Begins at an earlier packet whose position in the music is known. The packet after it must have the same block length. Otherwise
        // the first decoded sample wouldn't be the one at that position.
        var first = packets.Count - 2;
        while (first > Headers && !(packets[first].GranulePosition <= to && packets[first].Kind == packets[first + 1].Kind))
            first--;
        first = Math.Max(first, Headers);
        decoder = new StreamDecoder(new Packets(packets, first));
        for (var left = (to - (first == Headers ? 0 : packets[first].GranulePosition!.Value)) * channels; left > 0;)
        {
            var read = ReadOn(skipped.AsSpan(0, (int)Math.Min(left, skipped.Length)));
            if (read == 0)
                break;
            left -= read;
        }
    }

    private int ReadOn(Span<float> samples)
    {
        var done = 0;
        while (done < samples.Length && decoder.Read(samples[done..], 0, samples.Length - done) is > 0 and var read)
            done += read;
        return done;
    }

    private sealed class Packet : DataPacket
    {
        private readonly byte[] data;
        private int next;

        public Packet(IPacket packet)
        {
            // BitsRemaining can't be used here: it leaves out the later pages of a long packet, such as tags with a cover picture.
            var bytes = new List<byte>();
            for (var next = packet.ReadBits(8); !packet.IsShort; next = packet.ReadBits(8))
                bytes.Add((byte)next);
            data = [.. bytes];
            (GranulePosition, IsEndOfStream, IsResync) = (packet.GranulePosition, packet.IsEndOfStream, packet.IsResync);
        }

        /// <summary>The first two bits of the packet, which tell short blocks from long ones; −1 for an empty packet.</summary>
        public int Kind => data.Length > 0 ? data[0] & 3 : -1;

        protected override int TotalBits => data.Length * 8;

        protected override int ReadNextByte() => next < data.Length ? data[next++] : -1;

        public override void Reset()
        {
            next = 0;
            base.Reset();
        }
    }

    /// <summary>
    /// The packets that the decoder reads: the file's headers, and then all packets from the index <paramref name="first"/> on.
    /// </summary>
    private sealed class Packets(List<Packet> all, int first) : IPacketProvider
    {
        private int next;

        public bool CanSeek => false;
        public int StreamSerial => 0;

        public IPacket? PeekNextPacket()
        {
            if (next >= all.Count)
                return null;
            all[next].Reset();
            return all[next];
        }

        public IPacket? GetNextPacket()
        {
            var packet = PeekNextPacket();
            next = next == Headers - 1 ? first : next + 1;
            return packet;
        }

        public long GetGranuleCount() => all[^1].GranulePosition ?? 0;

        public long SeekTo(long place, int before, GetPacketGranuleCount count) => throw new NotSupportedException();
    }
}
