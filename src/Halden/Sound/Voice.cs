using System;
using System.Threading;

namespace Halden;

/// <summary>One sound that is playing. The main thread controls it; the device's thread mixes it and reports how far it has come.</summary>
internal sealed class Voice(SoundSource source, SoundClip clip, float scale, double start, bool isOwn)
{
    // The volume changes by at most this much per sample, since a sound that begins in its middle or stops abruptly would click.
    private const float FadePerSample = 1f / 240;

    private readonly SoundPages pages = clip.Pages;
    private readonly int channels = clip.Channels, count = clip.Count;
    private double playedTo = start;
    private float left, right;
    private double seekTarget = -1;
    private volatile bool ended, silent;
    private Exception? fault;

    public SoundSource Source => source;
    public float Scale => scale;
    public int ClipRate => clip.Rate;

    /// <summary>Position in the clip, in samples per channel.</summary>
    public double Position { get; private set; } = start;
    public volatile bool Paused;

    /// <summary>The volume on the left and on the right that the main thread has asked for.</summary>
    public float TargetLeft, TargetRight;

    /// <summary>The speed that the main thread has asked for, in clip samples per device sample.</summary>
    public float Speed;

    public volatile bool Loop = isOwn && source.Loop;

    /// <summary>Whether the sound is mixed. If too many play at once, the least important ones continue without being heard.</summary>
    public bool IsHeard;

    public bool Ended => ended;

    /// <summary>Whether the sound has ended and needn't be mixed any more.</summary>
    public bool Silent => silent;

    public void End() => ended = true;

    public void Seek(double position)
    {
        Position = position;
        Interlocked.Exchange(ref seekTarget, position);
    }

    /// <summary>
    /// Updates <see cref="Position"/>. While a device plays the sound, this is the point that the device has reached.
    /// Otherwise the position advances by <paramref name="seconds"/>.
    /// </summary>
    public void Advance(float seconds, bool hasDevice)
    {
        Loop = isOwn && source.Loop;
        if (ended || Paused)
            return;
        // The clocks of the device and of the game don't run equally fast. While the sound is heard, its position comes
        // from the device alone, so that it never jumps back.
        var isMixed = hasDevice && IsHeard;
        if (isMixed)
        {
            // After a jump to another part of the clip, Position keeps its new value until the device plays from there.
            if (Volatile.Read(ref seekTarget) < 0)
                Position = Volatile.Read(ref playedTo);
        }
        else
            Position += seconds * (double)Mixer.Rate * Speed;
        if (Position >= count && !Loop)
            ended = true;
        Position %= count;
        // If the sound is mixed again later, it continues from this position.
        if (!isMixed)
            Interlocked.Exchange(ref seekTarget, Position);
    }

    /// <summary>
    /// Mixes the sound on the device's thread, where an error would end the whole game. After an error the sound stays silent instead.
    /// </summary>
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

    /// <summary>Returns the error that has ended the sound early, but only once; otherwise null. Called on the main thread.</summary>
    public Exception? TakeFault() => fault == null ? pages.TakeFault() : Interlocked.Exchange(ref fault, null);

    /// <summary>Adds the sound's samples to a stereo buffer. Called on the thread of the sound device.</summary>
    private void Mix(Span<float> buffer)
    {
        var at = playedTo;
        var to = Volatile.Read(ref seekTarget);
        // After a jump to another position, the old part plays on until the new one is decoded, so that there is no gap.
        var isThere = pages.Prefetch((int)(to >= 0 ? to : at) % count, (int)at % count);
        // Jumps now, unless the main thread has just asked for yet another jump. That one then follows with the next buffer.
        if (to >= 0 && isThere && Interlocked.CompareExchange(ref seekTarget, -1, to) == to)
        {
            at = to;
            to = -1;
        }
        var stop = ended || Paused;
        // A sound that ends or pauses is still mixed until it has faded out.
        var (goalLeft, goalRight) = stop ? (0f, 0f) : (TargetLeft, TargetRight);
        // A sound that begins at its first sample doesn't fade in, since a knock is loudest within its first milliseconds. But a loop such as
        // wind has no real beginning, so it would click.
        if (at == 0 && isThere && !Loop)
            (left, right) = (goalLeft, goalRight);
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
            // If the music isn't decoded yet, the rest of this buffer stays silent. The music continues from here in a later buffer.
            if (pages.Of(index) is not { } page || pages.Of(next) is not { } nextPage)
                break;
            // Interpolates between two samples, so that clips can have any rate and pitch.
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
        Volatile.Write(ref playedTo, at);
        if (ended)
            silent = true;
    }

    private static float Approach(float value, float goal) =>
        MathF.Abs(goal - value) <= FadePerSample ? goal : value + MathF.CopySign(FadePerSample, goal - value);
}
