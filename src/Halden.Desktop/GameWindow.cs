using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>The native window: passes input to a world, steps it, draws it and plays its sound.</summary>
public sealed class GameWindow : IDisposable
{
    /// <summary>Maximum game time that passes in one frame, in seconds. In longer steps, objects would fly through walls.</summary>
    private const float LongestStep = 0.1f;

    /// <summary>
    /// If at least this many seconds pass between two frames, the player was probably away, for example with
    /// the laptop closed. The game then ignores this time.
    /// </summary>
    private const float LongestGap = 10;

    /// <summary>Time between two questions for the screen's refresh rate.</summary>
    private static readonly TimeSpan betweenQuestions = TimeSpan.FromSeconds(1);

    private readonly World world;
    private readonly WindowOptions options;
    private readonly Painter painter;
    private readonly SoundDevice sound;
    private readonly WindowInput input;
    private readonly WindowCursor cursor;
    private readonly List<(string File, Action<bool> Answer)> pictures = [];
    private readonly Stopwatch watch = Stopwatch.StartNew(), clock = Stopwatch.StartNew(), sinceAsked = Stopwatch.StartNew();
    private readonly AdaptiveQuality adaptiveQuality;
    private readonly PosixSignalRegistration[] signals;
    private int frameRate = -1, refreshRate = 60;
    private float loading;
    private DateTime lastFrame;

    /// <summary>Seconds from one frame to the next; 0 to draw without waiting.</summary>
    private double interval;

    /// <summary>The earliest time at which the next frame may be shown, in seconds on <see cref="clock"/>.</summary>
    private double due;
    private volatile bool hasSignal;

    private GameWindow(World world, WindowOptions options, Task firstScene)
    {
        (this.world, this.options) = (world, options);
        painter = new Painter(options.HasCard, options.HasPaper);
        adaptiveQuality = new AdaptiveQuality(isFine: painter.HasCard && (options.IsFine || options.Frames == 0));
        firstScene.Wait();
        sound = new SoundDevice(world.Sound);
        input = new WindowInput(world);
        cursor = new WindowCursor(world, input);
        world.PageAsked += WebPages.Open;
        world.PictureAsked += KeepForPicture;
        // Logging out or pressing Ctrl+C ends the game like its window's close button does, so that everything can still be saved.
        signals = Array.ConvertAll([PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT],
            signal => PosixSignalRegistration.Create(signal, EndSoon));
    }

    /// <summary>Opens a window, and runs the game until it ends. If OpenGL 3.3 is missing, the whole program exits.</summary>
    /// <returns>False if no window can be opened or a requested screenshot can't be saved; the reason is in the log.</returns>
    public static bool Run(World world, WindowOptions options)
    {
        var screen = FindScreen();
        // Loading the first scene takes about as long as opening the window, so both happen at the same time.
        var firstScene = screen == null ? Task.CompletedTask : world.BeginAhead(1f / 60);
        if (options.HasPaper)
            PaperGrain.Prepare();
        if (screen == null || !Open(options, screen.Value))
        {
            firstScene.Wait();
            EngineLog.Error("There is no screen to open a window on. Start the game on a desktop, or under a virtual screen.");
            return false;
        }
        var hasShot = true;
        using (var window = new GameWindow(world, options, firstScene))
            window.Play(isSaved => hasShot = isSaved);
        Raylib.CloseWindow();
        return hasShot;
    }

    public void Dispose()
    {
        world.PageAsked -= WebPages.Open;
        world.PictureAsked -= KeepForPicture;
        foreach (var signal in signals)
            signal.Dispose();
        input.Dispose();
        sound.Dispose();
        painter.Dispose();
    }

    private void Play(Action<bool> tellShot)
    {
        watch.Restart();
        lastFrame = DateTime.UtcNow;
        for (var frame = 1; ; frame++)
        {
            input.Read();
            var passed = TakeTime();
            sound.IsResting = IsHidden;
            if (IsHidden)
            {
                Thread.Sleep(100);
                Raylib.PollInputEvents();
                continue;
            }
            if (options.Frames == 0)
                Judge(passed);
            loading = world.StepPicture(passed, LongestStep);
            KeepPace();
            var isLast = frame == options.Frames || world.HasQuit || MustEnd;
            if (isLast)
                world.TellClosing();
            if (isLast && options.Shot != null)
                KeepForPicture(options.Shot, tellShot);
            Draw();
            if (isLast)
                return;
        }
    }

    /// <summary>Whether the window is minimised. The game pauses then, because nobody sees or hears it.</summary>
    private bool IsHidden => options.Frames == 0 && !MustEnd && Raylib.IsWindowMinimized();

    private bool MustEnd => hasSignal || Raylib.WindowShouldClose();

    /// <summary>
    /// Returns the time since the last frame, in seconds. Time that was spent on loading doesn't count. Returns 0 if the player was away.
    /// </summary>
    private float TakeTime()
    {
        // A run with a fixed number of frames has to produce the same images on every machine.
        if (options.Frames > 0)
            return 1f / 60;
        // Leaves out loading times: otherwise a fade that follows would be over before anybody sees it.
        var passed = Math.Max(0, (float)watch.Elapsed.TotalSeconds - loading);
        watch.Restart();
        // Uses the time of day, because the stopwatch can stop while the machine sleeps.
        var gap = (float)(DateTime.UtcNow - lastFrame).TotalSeconds - loading;
        lastFrame = DateTime.UtcNow;
        if (gap < LongestGap)
            return passed;
        world.LoseFocus();
        return 0;
    }

    private void Judge(float seconds)
    {
        if (loading > 0)
            adaptiveQuality.Settle();
        adaptiveQuality.Judge(seconds, 1f / Math.Min(world.TargetFrameRate > 0 ? world.TargetFrameRate : 60, refreshRate), painter.ReusesImage);
    }

    private void EndSoon(PosixSignalContext signal) => signal.Cancel = hasSignal = true;

    private void Draw()
    {
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        cursor.Show();
        painter.Draw(world, adaptiveQuality.IsPlain ? Quality.Of(world.QualityLevel).Plain : Quality.Of(world.QualityLevel), adaptiveQuality.Share);
        foreach (var (file, answer) in pictures)
            answer(Save(file));
        pictures.Clear();
        Show();
    }

    /// <summary>
    /// Shows the frame and waits for the next one. Replaces Raylib's EndDrawing, which would also save screenshots and
    /// recordings in the current folder when F12 is pressed.
    /// </summary>
    private void Show()
    {
        Raylib.SwapScreenBuffer();
        var now = clock.Elapsed.TotalSeconds;
        if (due > now)
            Raylib.WaitTime(due - now);
        // Counts from the time at which this frame was due, not from now. Each wait takes a little too long, and these delays would add up.
        due = Math.Max(due, now) + interval;
        Raylib.PollInputEvents();
    }

    private void KeepForPicture(string file, Action<bool> answer) => pictures.Add((file, answer));

    private static bool Save(string file)
    {
        var picture = ReadImage();
        RenderPass.End();
        var isSaved = TrySave(picture, file);
        if (!isSaved)
            EngineLog.Error($"The picture can't be saved as {file}. Choose a name that ends in .png, in a folder that exists and isn't read-only.");
        Raylib.UnloadImage(picture);
        return isSaved;
    }

    /// <summary>
    /// Returns the image in the window. Raylib's own function would return too large an image on screens with scaling, with the window's
    /// image in one corner.
    /// </summary>
    internal static unsafe Image ReadImage()
    {
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        return new() { Data = Rlgl.ReadScreenPixels(width, height), Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
    }

    /// <summary>Saves an image without Raylib's own function, which can't open folders whose names contain non-Latin letters.</summary>
    private static unsafe bool TrySave(Image picture, string file)
    {
        var size = 0;
        sbyte* data;
        fixed (byte* kind = Encoding.ASCII.GetBytes(Path.GetExtension(file).ToLowerInvariant() + '\0'))
            data = (sbyte*)Raylib.ExportImageToMemory(picture, (sbyte*)kind, &size);
        if (data == null)
            return false;
        try
        {
            File.WriteAllBytes(file, new ReadOnlySpan<byte>(data, size));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
        finally
        {
            Raylib.MemFree(data);
        }
    }

    /// <summary>
    /// Adjusts the time between two frames to the target frame rate and the screen. Asks for the screen's refresh rate now and then, since
    /// the player can move the window to another screen.
    /// </summary>
    private void KeepPace()
    {
        if (options.Frames > 0 || frameRate == world.TargetFrameRate && sinceAsked.Elapsed < betweenQuestions)
            return;
        frameRate = world.TargetFrameRate;
        sinceAsked.Restart();
        // Some screens don't report their refresh rate, and while all screens are off there is none to ask.
        if (Raylib.GetMonitorCount() > 0 && Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()) is > 0 and var told)
            refreshRate = told;
        interval = 1.0 / FindMaxRate(frameRate, refreshRate, painter.HasCard);
    }

    /// <summary>Returns the maximum number of frames per second.</summary>
    /// <param name="wanted">The target frame rate; 0 for the screen's refresh rate, or for 60 if that is lower.</param>
    /// <param name="refreshRate">The refresh rate that the screen reports, in frames per second. The real one can be slightly higher.</param>
    internal static int FindMaxRate(int wanted, int refreshRate, bool hasCard)
    {
        var rate = wanted > 0 ? wanted : Math.Max(60, refreshRate);
        // A graphics card waits for the screen, which can be slightly faster than it reports. If the game waited for its own clock at the
        // same rate, it would miss a refresh now and then.
        return hasCard && rate == refreshRate ? rate + 1 : rate;
    }

    private static bool Open(WindowOptions options, nint screen)
    {
        if (OperatingSystem.IsLinux())
            KeepMemory();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Only macOS needs HighDpiWindow. On other systems, the flag would make mouse positions wrong after a change of the window's size.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow
            | (OperatingSystem.IsMacOS() ? ConfigFlags.HighDpiWindow : 0) | (options.Frames > 0 ? 0 : ConfigFlags.VSyncHint));
        WatchForCard(true);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        WatchForCard(false);
        // A virtual screen restarts when its last connection closes, and the window couldn't find the screen then. So the program keeps its
        // own connection to the screen until the window has been opened.
        if (screen != 0)
            _ = XCloseDisplay(screen);
        if (!Raylib.IsWindowReady())
            return false;
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(320, 240);
        if (!OperatingSystem.IsMacOS())
        {
            ShowIcon(options.Icon);
            if (!options.KeepsSize && options.Frames == 0)
                Enlarge(options);
        }
        return true;
    }

    /// <summary>
    /// Enlarges the window by the scaling factor of a high-resolution screen, but never so much that the title bar would leave the screen.
    /// </summary>
    private static void Enlarge(WindowOptions options)
    {
        const float mostOfScreen = 0.88f;
        var monitor = Raylib.GetCurrentMonitor();
        var (room, size) = (new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor)), new Vector2(options.Width, options.Height));
        var most = room * mostOfScreen / size;
        var scale = MathF.Min(Raylib.GetWindowScaleDPI().X, MathF.Min(most.X, most.Y));
        if (scale <= 1)
            return;
        size *= scale;
        var place = Raylib.GetMonitorPosition(monitor) + (room - size) / 2;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)place.X, (int)place.Y);
    }

    /// <summary>Sets the icon for the title bar and the taskbar.</summary>
    private static unsafe void ShowIcon(string? file)
    {
        if (!File.Exists(file))
            return;
        var icons = stackalloc Image[4];
        for (var i = 0; i < 4; i++)
        {
            icons[i] = Raylib.LoadImageFromMemory(".png", File.ReadAllBytes(file));
            Raylib.ImageFormat(&icons[i], PixelFormat.UncompressedR8G8B8A8);
            Raylib.ImageResize(&icons[i], 16 << i, 16 << i);
        }
        Raylib.SetWindowIcons(icons, 4);
        for (var i = 0; i < 4; i++)
            Raylib.UnloadImage(icons[i]);
    }

    /// <summary>Sets whether the program exits when Raylib reports that OpenGL 3.3 is missing. Otherwise Raylib would crash.</summary>
    private static unsafe void WatchForCard(bool on) => Raylib.SetTraceLogCallback(on ? &EndWithoutCard : null);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void EndWithoutCard(int level, sbyte* text, sbyte* values)
    {
        const uint errorSign = 0x10;
        var message = Logging.GetLogMessage((nint)text, (nint)values);
        EngineLog.Warning(message);
        // These are GLFW's errors for a missing or too old OpenGL, and for an unsuitable screen format. On Windows,
        // 65544 can stand for other refusals by the driver.
        if (!message.Contains("Error: 65542") && !message.Contains("Error: 65543") && !message.Contains("Error: 65545")
            && !(message.Contains("Error: 65544") && message.Contains("WGL")))
            return;
        const string reason = "The game needs OpenGL 3.3, which this screen or its graphics driver doesn't support. Install the newest driver for your graphics card.";
        EngineLog.Error(reason);
        // Players who start the game by a double click see no log, so they get a message box.
        if (OperatingSystem.IsWindows())
            _ = MessageBoxW(0, reason, null, errorSign);
        Environment.Exit(1);
    }

    /// <summary>
    /// Checks whether there is a screen, because opening a window without a screen would crash. On Linux, returns a connection to the
    /// screen, or null if there is no screen. On other systems, always returns 0.
    /// </summary>
    private static nint? FindScreen()
    {
        if (!OperatingSystem.IsLinux())
            return 0;
        try
        {
            return XOpenDisplay(0) is var screen and not 0 ? screen : null;
        }
        catch (DllNotFoundException)
        {
            return null;
        }
    }

    /// <summary>
    /// Makes the C library keep freed memory for later use, instead of returning it to the system. This halves the time of
    /// software rendering, which allocates large blocks every frame.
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
            // Some C libraries on Linux lack this function. The game also works without it.
        }
    }

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    private static extern int XCloseDisplay(nint display);

    [DllImport("user32.dll", CharSet = CharSet.Unicode)]
    private static extern int MessageBoxW(nint window, string text, string? title, uint kind);

    [DllImport("libc")]
    private static extern int mallopt(int parameter, int value);
}
