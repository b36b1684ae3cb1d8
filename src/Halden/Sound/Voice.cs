using System;
using System.Threading;

namespace Halden;

/// <summary>
/// One sound on its way. The main thread owns its course; the device's thread mixes it and tells how far it has come.
/// </summary>
internal sealed class Voice(SoundSource source, SoundClip clip, float scale, double start, bool isOwn)
{
    // A sound cut off at once would click.
    private const float FadePerSample = 1f / 240;

    private readonly SoundPages pages = clip.Pages;
    private readonly int channels = clip.Channels, count = clip.Count;
    private double heard = start;
    private float left, right;
    private double sought = -1;
    private volatile bool ended, silent;
    private Exception? fault;

    public SoundSource Source => source;
    public float Scale => scale;
    public int ClipRate => clip.Rate;
    public double Position { get; private set; } = start;
    public volatile bool Paused;

    /// <summary>What the main thread wants next: gain left and right, speed in clip samples per device sample.</summary>
    public float TargetLeft, TargetRight, Speed;
    public volatile bool Loop;

    /// <summary>Too many sound at once: the least important ones run on without being mixed.</summary>
    public bool IsHeard;

    public bool Ended => ended;

    /// <summary>Nothing of it is left to mix.</summary>
    public bool Silent => silent;

    public void End() => ended = true;

    public void Seek(double position)
    {
        Position = position;
        Interlocked.Exchange(ref sought, position);
    }

    /// <summary>Goes on by real time; while a device plays it, its course is the truth.</summary>
    public void Advance(float seconds, bool hasDevice)
    {
        Loop = isOwn && source.Loop;
        if (ended || Paused)
            return;
        // The device's clock and the game's drift apart; what is heard decides, so that Position never jumps back.
        var isMixed = hasDevice && IsHeard;
        if (isMixed)
        {
            // Put somewhere else, it stays there until the first sample from there is heard.
            if (Volatile.Read(ref sought) < 0)
                Position = Volatile.Read(ref heard);
        }
        else
            Position += seconds * (double)Mixer.Rate * Speed;
        if (Position >= count && !Loop)
            ended = true;
        Position %= count;
        // Whoever mixes it again goes on from here.
        if (!isMixed)
            Interlocked.Exchange(ref sought, Position);
    }

    /// <summary>On the device's thread, which an error would end together with the game: the sound falls silent instead.</summary>
    public void TryMix(Span<float> buffer)
    {
        try
        {
            Mix(buffer);
        }
        catch (Exception error)
        {
            fault = error;
            ended = silent = true;
        }
    }

    /// <summary>For the main thread, once: what ended the sound before its time.</summary>
    public Exception? TakeFault() => fault == null ? pages.TakeFault() : Interlocked.Exchange(ref fault, null);

    /// <summary>On the device's thread: adds its samples to a stereo buffer.</summary>
    private void Mix(Span<float> buffer)
    {
        var at = heard;
        var to = Volatile.Read(ref sought);
        // Until a new place is decoded the old one plays on, so that jumps leave no gap either.
        var isThere = pages.Expect((int)(to >= 0 ? to : at) % count, (int)at % count);
        // A place that the main thread seeks meanwhile waits for the next buffer.
        if (to >= 0 && isThere && Interlocked.CompareExchange(ref sought, -1, to) == to)
            (at, to) = (to, -1);
        var stop = ended || Paused;
        // A sound that ends or pauses is mixed on until it has faded out.
        var (goalLeft, goalRight) = stop ? (0f, 0f) : (TargetLeft, TargetRight);
        for (var i = 0; i < buffer.Length; i += 2)
        {
            left = Approach(left, goalLeft);
            right = Approach(right, goalRight);
            if (stop && left == 0 && right == 0)
                break;
            if (at >= count)
            {
                if (!Loop)
                {
                    ended |= to < 0;
                    break;
                }
                at %= count;
            }
            var index = (int)at;
            var next = index + 1 < count ? index + 1 : Loop ? 0 : index;
            // Music that isn't decoded yet waits.
            if (pages.Of(index) is not { } page || pages.Of(next) is not { } nextPage)
                break;
            // Clips of any rate and pitch: between two samples lies a straight line.
            var share = (float)(at - index);
            var (loudLeft, loudRight) = (left / short.MaxValue, right / short.MaxValue);
            if (channels == 1)
            {
                var (a, b) = (index % SoundPages.Length, next % SoundPages.Length);
                var value = page[a] + (nextPage[b] - page[a]) * share;
                buffer[i] += value * loudLeft;
                buffer[i + 1] += value * loudRight;
            }
            else
            {
                var (a, b) = (index % SoundPages.Length * channels, next % SoundPages.Length * channels);
                buffer[i] += (page[a] + (nextPage[b] - page[a]) * share) * loudLeft;
                buffer[i + 1] += (page[a + 1] + (nextPage[b + 1] - page[a + 1]) * share) * loudRight;
            }
            at += Speed;
        }
        Volatile.Write(ref heard, at);
        if (ended)
            silent = true;
    }

    private static float Approach(float value, float goal) =>
        MathF.Abs(goal - value) <= FadePerSample ? goal : value + MathF.CopySign(FadePerSample, goal - value);
}
