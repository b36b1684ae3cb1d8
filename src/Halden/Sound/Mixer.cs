using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading;

namespace Halden;

/// <summary>
/// Mixes all sound sources of a world, in stereo at 48,000 samples per second. Runs in real time, even without a sound device, and ignores time
/// scale and pause.
/// </summary>
public sealed class Mixer : IDisposable
{
    public const int Rate = 48000;

    /// <summary>Maximum number of voices that can be heard at once. If there are more, the priority of their sources decides.</summary>
    private const int MaxAudible = 48;
    private const float HighestPitch = 100;

    private readonly World world;
    private readonly List<Voice> voices = [];
    private Voice[] audible = [];
    private long lastRead = long.MinValue / 2;

    internal Mixer(World world) => this.world = world;

    /// <summary>
    /// The overall volume, from 0 to 1. It doesn't affect sources whose <see cref="SoundSource.IgnoresListenerVolume"/> is true.
    /// </summary>
    public float Volume { get; set; } = 1;

    /// <summary>Fills a buffer with left and right samples in turn. Called on the sound device's thread.</summary>
    public void Read(Span<float> buffer)
    {
        Volatile.Write(ref lastRead, Environment.TickCount64);
        buffer.Clear();
        // Safe on this thread, since the main thread replaces the array instead of changing it.
        foreach (var voice in Volatile.Read(ref audible))
            if (!voice.Silent)
                voice.TryMix(buffer);
        foreach (ref var sample in buffer)
            sample = SoftLimit(sample);
    }

    internal void Start(Voice voice)
    {
        Aim(voice);
        voices.Add(voice);
        Publish();
    }

    internal void Run()
    {
        // A sound device asks for samples all the time, so half a second without a request means that there is no device.
        var hasDevice = Environment.TickCount64 - Volatile.Read(ref lastRead) < 500;
        var over = 0;
        foreach (var voice in voices)
        {
            if (voice.TakeFault() is { } fault)
                EngineLog.Error(fault, voice.Source);
            Aim(voice);
            voice.Advance(world.Time.RealDelta, hasDevice);
            if (IsOver(voice, hasDevice))
                over++;
        }
        if (over > 0)
            DropOver(hasDevice);
    }

    /// <summary>Returns whether a voice has ended and can be removed. A voice that a sound device is playing has to fade out first.</summary>
    private static bool IsOver(Voice voice, bool hasDevice) => voice.Ended && (voice.Silent || !hasDevice || !voice.IsHeard);

    // A separate method, because its lambda would make the caller allocate memory every frame.
    private void DropOver(bool hasDevice)
    {
        voices.RemoveAll(voice => IsOver(voice, hasDevice));
        Publish();
    }

    public void Dispose()
    {
        voices.Clear();
        Publish();
    }

    private void Publish()
    {
        if (voices.Count > MaxAudible)
            voices.Sort((a, b) => a.Source.Priority.CompareTo(b.Source.Priority));
        for (var i = 0; i < voices.Count; i++)
            voices[i].IsHeard = i < MaxAudible;
        Volatile.Write(ref audible, voices.GetRange(0, Math.Min(voices.Count, MaxAudible)).ToArray());
    }

    /// <summary>
    /// Sets a voice's loudness, direction and speed, depending on its source's settings and its position relative to the listener.
    /// </summary>
    private void Aim(Voice voice)
    {
        var source = voice.Source;
        voice.Speed = source.Pitch > 0 ? MathF.Min(source.Pitch, HighestPitch) * voice.ClipRate / Rate : 0;
        if (!source.IsAlive())
        {
            voice.End();
            return;
        }
        var gain = source.Volume * voice.Scale * (source.Group?.volume ?? 1) * (source.IgnoresListenerVolume ? 1 : Volume);
        var pan = source.Pan;
        // The main camera is the listener.
        if (source.SpatialBlend > 0 && world.Drawing.MainCamera?.Transform is { } listener)
        {
            var way = source.Transform.Position - listener.Position;
            var distance = way.Length();
            gain *= Maths.Lerp(1, Loudness(source, distance), source.SpatialBlend);
            if (distance > 0.01f)
                pan = Math.Clamp(pan + Vector3.Dot(way / distance, listener.Right) * 0.8f * source.SpatialBlend, -1, 1);
        }
        if (!float.IsFinite(gain * pan))
            gain = pan = 0;
        voice.TargetLeft = gain * Math.Min(1, 1 - pan);
        voice.TargetRight = gain * Math.Min(1, 1 + pan);
    }

    private static float Loudness(SoundSource source, float distance)
    {
        var (min, max) = (source.MinDistance, Math.Max(source.MinDistance, source.MaxDistance));
        return source.RollOff switch
        {
            RollOff.Linear => max > min ? Maths.Clamp01((max - distance) / (max - min)) : distance <= min ? 1 : 0,
            RollOff.Custom => source.CustomRollOff?.At(max > 0 ? distance / max : 0) ?? 1,
            _ => distance <= min ? 1 : min / Math.Min(distance, max),
        };
    }

    /// <summary>Returns the sample, but softens it if it is very loud, instead of cutting it off.</summary>
    private static float SoftLimit(float sample)
    {
        var loud = MathF.Abs(sample);
        return loud <= 0.8f ? sample : MathF.CopySign(0.8f + 0.2f * MathF.Tanh((loud - 0.8f) / 0.2f), sample);
    }
}
