/*
 * Plays sounds without a device and checks what comes out: tests step the world to let time pass,
 * or read samples straight from world.Sound, where left and right take turns. Most clips come from
 * Tone, whose samples all have one level, so that a sample read back directly shows the gain
 * applied to it. The music test compares the output with a full decoding of the same file instead.
 * For this it can first build a variant with large tags by writing Ogg pages by hand.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading;
using NVorbis;
using Xunit;

namespace Halden.Tests;

public sealed class SoundTests : IDisposable
{
    private readonly string covered = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid()}.ogg");

    /// <summary>
    /// Most tests don't create this file. Deleting a file that isn't there does no harm, so no
    /// check is needed.
    /// </summary>
    public void Dispose() => File.Delete(covered);

    private static SoundClip Tone(float seconds, float level = 0.5f) =>
        new(Enumerable.Repeat(level, (int)(seconds * Mixer.Rate)).ToArray(), 1, Mixer.Rate);

    [Theory]
    [InlineData(1, 1.9f, true)]
    [InlineData(1, 2.1f, false)]
    [InlineData(2, 0.9f, true)]
    [InlineData(2, 1.1f, false)]
    public void AClipPlaysItsLengthWithoutADeviceAndWhileTimeStandsStill(float pitch, float seconds, bool playing)
    {
        using var world = World.Create();
        Clock.Scale = 0;
        var source = world.Add().Add<SoundSource>();
        source.Clip = Tone(2);
        source.Pitch = pitch;
        source.Play();
        Assert.True(source.IsPlaying);
        // The last step covers only what is left, so 1.9 seconds are really 1.9. The small margin
        // keeps rounding errors from adding one more tiny step.
        for (var passed = 0f; passed < seconds - 0.001f; passed += 0.1f)
            world.Step(Math.Min(0.1f, seconds - passed));
        Assert.Equal(playing, source.IsPlaying);
    }

    [Fact]
    public void StoppingASourceEndsItsOneShotsToo()
    {
        using var world = World.Create();
        var source = world.Add().Add<SoundSource>();
        // Both play at once on the same source, so stopping has to end more than the latest.
        source.PlayOneShot(Tone(1));
        source.PlayOneShot(Tone(1));
        world.Step(0.1f);
        source.Stop();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void ASourceOnTheRightIsHeardOnTheRightAndFadesWithDistance()
    {
        using var world = World.Create();
        var ears = world.Add().Add<Camera>();
        ears.WorldObject.Tag = "MainCamera";
        var source = world.Add().Add<SoundSource>();
        source.Clip = Tone(2);
        source.SpatialBlend = 1;
        source.RollOff = RollOff.Linear;
        (source.MinDistance, source.MaxDistance) = (0, 10);
        source.Transform.Position = new(5, 0, 0);
        source.Play();
        world.Step(0.01f);

        var buffer = new float[4800];
        world.Sound.Read(buffer);
        // The camera is at 0, the source at 5 and silence at 10, so half of the level 0.5 remains:
        // 0.25. The last sample is the right side and the one before it the left.
        Assert.Equal(0.25f, buffer[^1], 2);
        Assert.InRange(buffer[^2], 0, 0.1f);
    }

    /// <summary>A fade would take the force out of a knock. But a loop, or a sound that starts in its middle, would click without one.</summary>
    [Theory]
    [InlineData(0, false, 0.5f)]
    [InlineData(0, true, 0)]
    [InlineData(1, false, 0)]
    public void OnlyLoopsAndSoundsThatStartInTheirMiddleFadeIn(float from, bool loops, float heard)
    {
        using var world = World.Create();
        var source = world.Add().Add<SoundSource>();
        (source.Clip, source.Loop) = (Tone(2), loops);
        source.Time = from;
        source.Play();

        var buffer = new float[4800];
        world.Sound.Read(buffer);
        // The first sample shows whether there was a fade, the last that the full level is reached
        // by the end of the buffer. The comparison adds up both differences and allows less than
        // 0.01 in all.
        Assert.Equal((heard, 0.5f), (buffer[0], buffer[^1]), (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 0.01f);
    }

    [Fact]
    public void ManyLoudSoundsStayWithinADevicesLimitsOnBothSides()
    {
        using var world = World.Create();
        // Simply added up, the eight sounds would reach 8 * 0.9 = 7.2, far above the limit of 1.
        for (var i = 0; i < 8; i++)
            world.Add().Add<SoundSource>().PlayOneShot(Tone(1, level: 0.9f));
        world.Step(0.01f);
        var heard = new float[Mixer.Rate / 5];
        world.Sound.Read(heard);
        // Even places hold the left side and odd ones the right. The lower bound makes sure that
        // the sum is held at the limit rather than turned down too far.
        Assert.InRange(heard.Where((_, i) => i % 2 == 0).Max(), 0.9f, 1);
        Assert.InRange(heard.Where((_, i) => i % 2 == 1).Max(), 0.9f, 1);
    }

    [Fact]
    public void ThePlayingTimeCanBeReadAndSetAndALoopStartsAgain()
    {
        using var world = World.Create();
        var source = world.Add().Add<SoundSource>();
        source.Clip = Tone(2);
        source.Loop = true;
        source.Play();
        source.Time = 1.75f;
        world.Step(0.5f);
        // From 1.75 half a second leads to 2.25, which is 0.25 into the next round of the 2-second
        // loop.
        Assert.Equal(0.25f, source.Time, 3);
        Assert.Equal(Mixer.Rate / 4, source.TimeSamples);
        Assert.True(source.IsPlaying);
    }

    /// <summary>Music is decoded while it plays. Even so, no sample may be missing where the loop begins again, or after a jump.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MusicLoopsAndJumpsWithoutAGap(bool hasCover)
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ModelTests.Content });
        var file = Path.Combine(ModelTests.Content, "Resources/sound/bgfight.ogg");
        if (hasCover)
        {
            AddCover(file, covered);
            file = covered;
        }
        using var ogg = new VorbisReader(file);
        var (count, channels) = ((int)ogg.TotalSamples, ogg.Channels);
        var samples = new float[count * channels];
        // The decoder may return fewer samples than asked for, so it is called until the array is
        // full.
        for (var done = 0; done < samples.Length;)
            done += ogg.ReadSamples(samples, done, samples.Length - done);
        var source = world.Add().Add<SoundSource>();
        (source.Clip, source.Loop, source.Volume) = (SoundClip.FromFile(file), true, 0.5f);
        source.Play();
        world.Step(0);
        var buffer = new float[960];
        // The places are the start, a jump into the middle, and one second before the end. As two
        // seconds are compared from each, the last one runs across the point where the loop begins
        // again.
        HearFrom(0);
        HearFrom(count / 3);
        HearFrom(count - Mixer.Rate);

        void HearFrom(int place)
        {
            source.TimeSamples = place;
            // The first buffer fades in, so it isn't compared.
            for (var heard = -480; heard < 2 * Mixer.Rate;)
            {
                var from = source.TimeSamples;
                world.Sound.Read(buffer);
                world.Step(0);
                // While the music is still being decoded, nothing can be heard and its position doesn't change. So the length is 0.
                var length = (source.TimeSamples - from + count) % count;
                // The output has two channels, the file perhaps one: i / 2 is the moment, and i %
                // channels picks the channel, which is 0 throughout for mono. The remainder by
                // count leads from the end back to the start. Halving accounts for the volume of
                // 0.5.
                for (var i = 0; i < length * 2 && heard >= 0; i++)
                    Assert.Equal(samples[(from + i / 2) % count * channels + i % channels] / 2, buffer[i], 0.001f);
                heard += length;
                // Nothing was heard, so the decoder gets a moment to catch up before the next try.
                if (length == 0)
                    Thread.Sleep(1);
            }
        }
    }

    /// <summary>Copies a music file and adds a cover picture to its tags. It is so large that they need a second page.</summary>
    private static void AddCover(string from, string to)
    {
        // An Ogg page lists its content in at most 255 pieces of at most 255 bytes.
        const int longestPage = 255 * 255;
        // A Vorbis comment packet: its type and name, an empty vendor text, the number 1 for one
        // tag, the tag's length, the tag and a closing 1. That makes 100,020 bytes, so the pages
        // get 65,025 and 34,995 of them.
        byte[] tags = [3, .. "vorbis"u8, 0, 0, 0, 0, 1, 0, 0, 0, .. BitConverter.GetBytes(100_000), .. new byte[100_000], 1];
        var music = File.ReadAllBytes(from);
        using var copy = File.Create(to);
        var pages = 0;
        for (int at = 0, end; at < music.Length; at = end)
        {
            // The first 22 bytes of a page go up to its checksum. Byte 26 tells how many lengths
            // follow from byte 27 on, and the content comes after those.
            var header = music[at..(at + 22)];
            var lengths = music[(at + 27)..(at + 27 + music[at + 26])];
            end = at + 27 + lengths.Length + lengths.Sum(static length => length);
            if (pages == 1)
            {
                // This page begins with the old tags.
                lengths = lengths[(Array.FindIndex(lengths, static length => length < 255) + 1)..];
                // A length below 255 ends a packet, so the old tags reach up to the first such
                // length. The lengths after it belong to what follows them in this page, which is
                // written as a page of its own below.
                foreach (var part in tags.Chunk(longestPage))
                {
                    header[5] = (byte)(pages == 1 ? 0 : 1);     // whether the page continues a packet
                    // A full page consists of 255s alone, which means that the packet goes on. The
                    // last page ends with a shorter piece: 34,995 bytes give 137 times 255 and
                    // then 60.
                    WritePage([.. Enumerable.Repeat<byte>(255, part.Length / 255), .. part.Length < longestPage ? [(byte)(part.Length % 255)] : Array.Empty<byte>()], part);
                }
                header[5] = 0;
            }
            // Counting back from the end by the lengths that are left skips the old tags in the
            // second page, and takes the whole content of the others.
            WritePage(lengths, music[(end - lengths.Sum(static length => length))..end]);

            void WritePage(byte[] lengths, byte[] body)
            {
                // The added pages shift the numbers of those after them, so each page is numbered
                // anew.
                BitConverter.TryWriteBytes(header.AsSpan(18), pages++);
                // The four zeros hold the place of the checksum, which is calculated as if it were
                // 0 and filled in at byte 22 afterwards.
                byte[] page = [.. header, 0, 0, 0, 0, (byte)lengths.Length, .. lengths, .. body];
                var sum = 0u;
                foreach (var value in page)
                {
                    sum ^= (uint)value << 24;
                    // Ogg's checksum is a CRC-32 that takes the highest bit first: if the bit that
                    // is shifted out is 1, the polynomial is applied.
                    for (var bit = 0; bit < 8; bit++)
                        sum = sum << 1 ^ (sum >> 31) * 0x04c11db7;
                }
                BitConverter.TryWriteBytes(page.AsSpan(22), sum);
                copy.Write(page);
            }
        }
    }

    [Fact]
    public void PlayingAPausedClipResumesIt()
    {
        using var world = World.Create();
        var source = world.Add().Add<SoundSource>();
        source.Clip = Tone(2);
        source.Play();
        world.Step(0.5f);
        source.Pause();
        world.Step(1);
        source.Play();
        // The second that passed during the pause doesn't count, so the clip goes on at 0.5.
        Assert.Equal((true, 0.5f), (source.IsPlaying, source.Time));
        // Now the clip is already playing, and the same call starts it from the beginning.
        source.Play();
        Assert.Equal(0, source.Time);
    }
}
