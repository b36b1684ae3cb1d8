using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>The native window: feeds a world with input, steps it, draws it and plays its sound.</summary>
public static class GameWindow
{
    /// <summary>Slow frames pass at most this much game time, or bodies would fly through walls.</summary>
    private const float LongestStep = 0.1f;

    /// <summary>Plays until the player closes the window. Answers false, with one line in the log, where no window can open.</summary>
    public static bool Run(World world, WindowOptions options)
    {
        if (!Open(options))
        {
            EngineLog.Error("There is no screen to open a window on. Start the game on a desktop, or under a virtual screen.");
            return false;
        }
        using (var painter = new Painter())
        using (new SoundDevice(world.Sound))
        {
            var input = new WindowInput(world);
            var frameRate = 0;
            var pictures = new List<(string File, Action<bool> Answer)>();
            world.PageAsked += WebPages.Open;
            world.PictureAsked += (file, answer) => pictures.Add((file, answer));
            var watch = Stopwatch.StartNew();
            for (var frame = 1; !Raylib.WindowShouldClose() && !world.HasQuit; frame++)
            {
                input.Read();
                // Loading is no time of the game, or the fade that follows would be over before anybody sees it.
                var passed = Math.Max(0, (float)watch.Elapsed.TotalSeconds - world.LoadingTime);
                watch.Restart();
                world.Step(options.Frames > 0 ? 1f / 60 : passed, LongestStep);
                if (frameRate != world.TargetFrameRate)
                    AimAt(frameRate = world.TargetFrameRate, options);
                Raylib.BeginDrawing();
                Raylib.ClearBackground(Raylib_cs.Color.Black);
                painter.Draw(world, Quality.Of(world.QualityLevel));
                var isLast = frame == options.Frames;
                if (isLast && options.Shot != null)
                    Save(options.Shot);
                foreach (var (file, answer) in pictures)
                    answer(Save(file));
                pictures.Clear();
                Raylib.EndDrawing();
                if (isLast)
                    break;
            }
        }
        Raylib.CloseWindow();
        return true;
    }

    private static bool Open(WindowOptions options)
    {
        if (OperatingSystem.IsLinux())
        {
            if (string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))
                && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY")))
                return false;
            KeepMemory();
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | (options.Frames > 0 ? 0 : ConfigFlags.VSyncHint));
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        if (!Raylib.IsWindowReady())
            return false;
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(320, 240);
        AimAt(0, options);
        return true;
    }

    /// <summary>0 is the pace of the screen, but at least 60; runs of counted frames never wait.</summary>
    private static void AimAt(int frameRate, WindowOptions options) => Raylib.SetTargetFPS(options.Frames > 0 ? 0
        : frameRate > 0 ? frameRate : Math.Max(60, Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor())));

    private static bool Save(string file)
    {
        var picture = Raylib.LoadImageFromScreen();
        bool isSaved = Raylib.ExportImage(picture, System.IO.Path.GetFullPath(file));
        if (!isSaved)
            EngineLog.Error($"The picture can't be saved as {file}.");
        Raylib.UnloadImage(picture);
        return isSaved;
    }

    /// <summary>
    /// Software drawing asks the system for large blocks in every frame and gives them back; keeping them halves
    /// the time of a frame.
    /// </summary>
    internal static void KeepMemory()
    {
        const int trimThreshold = -1, topPad = -2, mapThreshold = -3;
        try
        {
            mallopt(trimThreshold, 1 << 30);
            mallopt(mapThreshold, 1 << 30);
            mallopt(topPad, 64 << 20);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Not every C library on Linux has the call, and all works without it.
        }
    }

    [DllImport("libc")]
    private static extern int mallopt(int parameter, int value);
}
