using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading;
using Halden;
using Xunit;

namespace Window.Tests;

/// <summary>
/// The real game in a window on a virtual screen. Tests steer it with mouse and keyboard, and wait
/// for what it shows instead of for a fixed time.
/// </summary>
internal sealed partial class PlayedGame : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);
    private readonly VirtualScreen screen;
    private readonly Process game;
    private readonly List<string> lines = [];
    private readonly string data = Directory.CreateTempSubdirectory("played-game").FullName;

    /// <summary>
    /// The path of the game's program, in its own build folder. The copy in the folder of these tests wouldn't find the game's packages.
    /// </summary>
    private static string Program
    {
        get
        {
            var root = Path.GetDirectoryName(ContentFolder.Find())!;
            var build = Path.GetRelativePath(Path.Combine(root, "tests/Window.Tests"), AppContext.BaseDirectory);
            return Path.Combine(root, "src/Game", build, "Game.dll");
        }
    }

    /// <param name="options">The program's command-line options, the same as those of <c>./play</c>.</param>
    public PlayedGame(params string[] options) : this(1280, 720, options) { }

    public PlayedGame(int width, int height, params string[] options) : this(width, height, new ProcessStartInfo("dotnet", ["exec", Program, .. options])) { }

    /// <param name="start">How to start the program. This can also be a build for another system.</param>
    /// <param name="title">The title of the window for which the test waits.</param>
    public PlayedGame(int width, int height, ProcessStartInfo start, string title = "One Stroke")
    {
        screen = new VirtualScreen(width, height);
        game = Process.Start(OnScreen(start, screen, data))!;
        game.ErrorDataReceived += (_, line) =>
        {
            if (line.Data != null)
                lock (lines)
                    lines.Add(line.Data);
        };
        game.BeginErrorReadLine();
        WaitUntil(() => screen.FindWindow(title), "its window to open");
    }

    /// <summary>Starts the game on a screen with an old graphics driver. Returns its exit code and what it has written.</summary>
    public static (int Code, string Log) StartWithOldDriver()
    {
        using var screen = new VirtualScreen(640, 480);
        var start = OnScreen(new("dotnet", ["exec", Program, "--frames", "1"]), screen, Path.GetTempPath());
        start.Environment["MESA_GL_VERSION_OVERRIDE"] = "2.1";
        using var game = Process.Start(start)!;
        var log = game.StandardError.ReadToEnd();
        game.WaitForExit();
        return (game.ExitCode, log);
    }

    private static ProcessStartInfo OnScreen(ProcessStartInfo start, VirtualScreen screen, string data)
    {
        start.RedirectStandardError = true;
        foreach (var (name, value) in screen.Environment)
            start.Environment[name] = value;
        start.Environment["XDG_DATA_HOME"] = data;
        start.Environment.Remove("WAYLAND_DISPLAY");
        return start;
    }

    /// <summary>The time at which the journey was last saved automatically, in UTC; the default value if it never was.</summary>
    public DateTime SavedAt => Path.Combine(data, "Halden/savegameAUTO.save") is var file && File.Exists(file) ? File.GetLastWriteTimeUtc(file) : default;

    /// <summary>What the game has written into its log beside the saved games. Can only be read when the game has ended.</summary>
    public string KeptLog => File.ReadAllText(Path.Combine(data, "Halden/log.txt"));

    /// <summary>Everything that the game has written to its error output so far.</summary>
    public string Log
    {
        get
        {
            lock (lines)
                return string.Join('\n', lines);
        }
    }

    /// <summary>Returns what the screen shows now.</summary>
    public ScreenPicture Look() => screen.Look();

    /// <param name="times">How often the game must have written the text since its start.</param>
    public void WaitForLog(string text, int times = 1) =>
        WaitUntil(() => Log.Split(text).Length > times, $"\"{text}\" in its log, {times} time(s)");

    /// <summary>Clicks the selected button, wherever it is. The game marks it with the stroke of a brush.</summary>
    /// <param name="button">The mouse button, counted from the left; 1 for the left one.</param>
    public void ClickChosen(uint button = 1)
    {
        (int X, int Y)? at = null;
        WaitUntil(screen => (at = screen.FindStroke()) != null, "a chosen button");
        Click(at!.Value.X, at.Value.Y, button);
    }

    /// <summary>Goes from the title to the list of duels.</summary>
    public void OpenDuels()
    {
        ChooseDuels();
        ClickChosen();
        WaitForLog("Scene \"LevelMenu\" has begun");
    }

    /// <summary>Waits for the title screen, and selects "Duels". This button is above the one that is selected at first.</summary>
    public void ChooseDuels()
    {
        var first = 0;
        WaitUntil(screen => (first = screen.FindStroke()?.Y ?? 0) > 0, "the title");
        Type("Up");
        WaitUntil(screen => screen.FindStroke()?.Y < first - 10, "\"Duels\" chosen");
    }

    /// <summary>Waits until a point of the screen is as bright as paper. Before that, the screen is still dark.</summary>
    public void WaitForPaper(int x, int y) => WaitUntil(screen => screen.IsBright(x, y), $"paper at {x}, {y}");

    /// <summary>
    /// Waits until the function returns true for what the screen shows. The test fails after a minute or if the game
    /// ends, with <paramref name="what"/> in its message.
    /// </summary>
    public void WaitUntil(Func<ScreenPicture, bool> shows, string what) => WaitUntil(() => shows(Look()), what);

    public void WaitUntil(Func<bool> holds, string what)
    {
        var watch = Stopwatch.StartNew();
        while (!holds())
        {
            if (game.HasExited || watch.Elapsed > Patience)
                Assert.Fail($"The game {(game.HasExited ? "ended" : "was given a minute")} before we saw {what}. It wrote:\n{Log}");
            Thread.Sleep(30);
        }
    }

    /// <summary>
    /// Clicks a point, in pixels from the window's upper left. The click is as short as a tap on a
    /// touchpad, which can fall between two frames.
    /// </summary>
    public void Click(int x, int y, uint button = 1)
    {
        screen.Move(x, y);
        screen.Press(button, true);
        Thread.Sleep(10);
        screen.Press(button, false);
    }

    /// <summary>Moves the mouse from place to place, slowly enough for the game to notice.</summary>
    public void Move(params (int X, int Y)[] places)
    {
        foreach (var (x, y) in places)
        {
            screen.Move(x, y);
            Thread.Sleep(60);
        }
    }

    public void SwapMouseButtons()
    {
        screen.SwapButtons();
        // The game notices the swapped mouse buttons only in its next frame.
        Thread.Sleep(500);
    }

    /// <summary>Clicks and moves the mouse away immediately, as people do.</summary>
    public void ClickAndLeave(int x, int y, int toX, int toY)
    {
        screen.Move(x, y);
        Thread.Sleep(100);
        screen.Press(button: 1, true);
        screen.Press(button: 1, false);
        screen.Move(toX, toY);
    }

    /// <summary>Draws a stroke with a pressed mouse button.</summary>
    /// <param name="rests">How long the button is held before the mouse begins to move, in milliseconds.</param>
    public void Stroke((int X, int Y) from, (int X, int Y) to, int rests = 0)
    {
        screen.Move(from.X, from.Y);
        screen.Press(button: 1, true);
        Thread.Sleep(rests);
        for (var i = 1; i <= 10; i++)
        {
            Thread.Sleep(10);
            screen.Move(from.X + (to.X - from.X) * i / 10, from.Y + (to.Y - from.Y) * i / 10);
        }
        screen.Press(button: 1, false);
    }

    /// <summary>
    /// Holds a key for some milliseconds. The key is given by its name in X11, for example "Escape", "Return", "w" or "Left".
    /// </summary>
    public void Type(string key, int milliseconds = 120)
    {
        Hold(key);
        Thread.Sleep(milliseconds);
        Release(key);
    }

    public void Hold(string key) => screen.Press(key, true);

    public void Release(string key) => screen.Press(key, false);

    /// <summary>Switches to another window.</summary>
    public void Leave() => screen.TakeFocus();

    /// <summary>Switches back to the game without clicking into its window.</summary>
    public void ComeBack() => screen.FindWindow("One Stroke");

    /// <summary>Clicks into the game's window while another window has the focus. This brings the game to the front again.</summary>
    public void ClickBack(int x, int y)
    {
        screen.Move(x, y);
        screen.Press(button: 1, true);
        Thread.Sleep(100);
        screen.FindWindow("One Stroke");
        Thread.Sleep(100);
        screen.Press(button: 1, false);
    }

    public void Resize(int width, int height) => screen.Resize(width, height);

    /// <summary>Asks the window to close, like its close button, and expects a normal end without an error in the log.</summary>
    public void Close()
    {
        screen.AskToClose();
        ExpectEnd();
    }

    /// <summary>Sends the signal that the system sends to all programs when the player logs out.</summary>
    public void LogOut() => _ = kill(game.Id, 15);

    /// <summary>Waits until the game ends by itself, and checks that it ends without an error.</summary>
    public void ExpectEnd()
    {
        Assert.True(game.WaitForExit(Patience), $"The game does not end. It wrote:\n{Log}");
        game.WaitForExit();
        Assert.True(game.ExitCode == 0, $"The game ended with code {game.ExitCode}. It wrote:\n{Log}");
        Assert.DoesNotContain(Log.Split('\n'),
            line => line.StartsWith("Error:", StringComparison.Ordinal) || line.StartsWith("Mesa: User error", StringComparison.Ordinal));
    }

    public void Dispose()
    {
        if (!game.HasExited)
            game.Kill();
        game.Dispose();
        screen.Dispose();
        Directory.Delete(data, recursive: true);
    }

    [LibraryImport("libc")]
    private static partial int kill(int process, int signal);
}
