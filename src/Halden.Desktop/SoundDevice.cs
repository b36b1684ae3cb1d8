using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Plays the mixer's samples. Without a sound device, the game runs in silence.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const int Rate = 48000, Channels = 2;

    /// <summary>How many samples are kept ready, counted in both channels together. They last for a twentieth of a second.</summary>
    private const int BufferedSamples = 4800;

    // The sound device has its own thread, which reads the samples from this ring. That thread must neither allocate memory nor wait.
    private static readonly float[] ring = new float[1 << 15];
    private static int written, read;

    private readonly Mixer mixer;
    private readonly Thread? thread;
    private readonly AudioStream stream;
    private volatile bool ends, isResting;

    public SoundDevice(Mixer mixer)
    {
        this.mixer = mixer;
        OpenQuietly();
        if (!Raylib.IsAudioDeviceReady())
        {
            EngineLog.Warning("There is no sound device, so the game runs without sound.");
            return;
        }
        written = read = 0;
        stream = Raylib.LoadAudioStream(Rate, 32, Channels);
        // Raylib plays a centred stream at only 0.6875 of its volume, so the volume is raised to make up for this.
        Raylib.SetAudioStreamVolume(stream, 1 / 0.6875f);
        Raylib.SetAudioStreamCallback(stream, &Copy);
        Raylib.PlayAudioStream(stream);
        thread = new Thread(Fill) { IsBackground = true, Name = "Sound", Priority = ThreadPriority.AboveNormal };
        thread.Start();
    }

    /// <summary>Whether the sound is paused. Afterwards it continues where it stopped.</summary>
    public bool IsResting { set => isResting = value; }

    public void Dispose()
    {
        ends = true;
        thread?.Join();
        if (thread == null)
            return;
        // If the system's sound server has ended, closing the device would wait for it forever.
        var closing = new Thread(Close) { IsBackground = true, Name = "Sound's end" };
        closing.Start();
        closing.Join(TimeSpan.FromSeconds(1));
    }

    private void Close()
    {
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>
    /// Opens the sound device. Suppresses the messages with which the system's libraries would fill
    /// the player's terminal if there is no device.
    /// </summary>
    private static void OpenQuietly()
    {
        try
        {
            if (OperatingSystem.IsLinux())
                _ = snd_lib_error_set_handler(&Ignore);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Without this library, there are no messages to suppress.
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format) { }

    [DllImport("libasound.so.2")]
    private static extern int snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    private void Fill()
    {
        var block = new float[480 * Channels];
        while (!ends)
        {
            while (!isResting && Volatile.Read(ref written) - Volatile.Read(ref read) < BufferedSamples)
            {
                mixer.Read(block);
                for (var i = 0; i < block.Length; i++)
                    ring[written + i & ring.Length - 1] = block[i];
                Volatile.Write(ref written, written + block.Length);
            }
            Thread.Sleep(isResting ? 50 : 2);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Copy(void* buffer, uint frames)
    {
        var samples = new Span<float>(buffer, (int)frames * Channels);
        var ready = Math.Min(samples.Length, Volatile.Read(ref written) - read);
        for (var i = 0; i < ready; i++)
            samples[i] = ring[read + i & ring.Length - 1];
        samples[ready..].Clear();
        Volatile.Write(ref read, read + ready);
    }
}
