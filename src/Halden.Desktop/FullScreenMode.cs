using System;
using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Switches the window to full screen and back, and keeps it on a connected screen.</summary>
internal sealed unsafe class FullScreenMode
{
    /// <summary>Minimum time between two checks of the connected screens. A check takes too long to be made every frame.</summary>
    private static readonly TimeSpan betweenLooks = TimeSpan.FromSeconds(0.5);

    /// <summary>How long the window's reported position and size can be out of date after a change.</summary>
    private static readonly TimeSpan toSettle = TimeSpan.FromSeconds(0.5);

    private readonly Stopwatch sinceLook = Stopwatch.StartNew();
    private long toggledAt;

    private bool wasMaximized;

    /// <summary>
    /// When the window or the screens last changed in a way that can leave the window outside all screens.
    /// Null once the window's position has been checked.
    /// </summary>
    private long? movedAt;

    private (Vector2 Place, Vector2 Size)[] screens = [];

    private (Vector2 Place, Vector2 Size) screen;

    /// <summary>The window's position and size before it filled the screen. The position counts from that screen's upper left corner.</summary>
    private (Vector2 Place, Vector2 Size) before;

    private Vector2 formerScreen;

    public void Toggle()
    {
        if (OperatingSystem.IsLinux() && AskManager())
        {
            movedAt = Stopwatch.GetTimestamp();
            return;
        }
        if (Raylib.GetMonitorCount() == 0)
            return;
        var wasFull = (bool)Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        if (!wasFull && Stopwatch.GetElapsedTime(toggledAt) > toSettle)
        {
            screen = FindScreen();
            formerScreen = screen.Size;
            before = (Raylib.GetWindowPosition() - screen.Place, new(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()));
        }
        toggledAt = Stopwatch.GetTimestamp();
        Raylib.ToggleBorderlessWindowed();
        // Raylib would keep the window above all others, even above one that the player has switched to.
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
        screen = FindScreen();
        // Restores the window's own place and size. After quick switches, Raylib may restore those of the full screen instead.
        if (wasFull)
            Put(FindPlace(before, formerScreen, screen));
    }

    /// <summary>Returns the position and size of a window on its new screen. This screen may be smaller than the former one.</summary>
    /// <param name="window">The window's size, and its position relative to the upper left corner of the former screen.</param>
    /// <param name="formerScreen">The size of the former screen; infinite if it is unknown.</param>
    internal static (Vector2 Place, Vector2 Size) FindPlace((Vector2 Place, Vector2 Size) window, Vector2 formerScreen, (Vector2 Place, Vector2 Size) screen)
    {
        // The share of the screen that stays free on each side, which leaves room for the title bar.
        const float rim = 0.06f;
        var (place, size) = window;
        if (screen.Size.X < formerScreen.X || screen.Size.Y < formerScreen.Y)
        {
            size = Vector2.Min(size, screen.Size * (1 - 2 * rim));
            place = Vector2.Clamp(place, screen.Size * rim, screen.Size * (1 - rim) - size);
        }
        return (screen.Place + place, size);
    }

    /// <summary>Called every frame. Keeps the window on a screen even if the resolution changes or a screen is unplugged.</summary>
    public void Follow()
    {
        var isMaximized = (bool)Raylib.IsWindowMaximized();
        if (wasMaximized && !isMaximized)
            movedAt = Stopwatch.GetTimestamp();
        wasMaximized = isMaximized;
        // The window has no position while it is minimised or while all screens are off.
        if (Raylib.GetMonitorCount() == 0 || Raylib.IsWindowMinimized())
            return;
        if (sinceLook.Elapsed > betweenLooks)
            LookForScreens();
        if (movedAt is { } then && Stopwatch.GetElapsedTime(then) > toSettle)
        {
            movedAt = null;
            BringBack();
        }
    }

    private void LookForScreens()
    {
        sinceLook.Restart();
        var former = screens;
        screens = FindScreens();
        if (!screens.AsSpan().SequenceEqual(former))
            movedAt = Stopwatch.GetTimestamp();
        if (!Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode) || FindScreen() is var now && now == screen)
            return;
        screen = now;
        Put(now);
    }

    /// <summary>Moves the window to the nearest screen if no screen shows enough of it.</summary>
    private static void BringBack()
    {
        var (place, size) = (Raylib.GetWindowPosition(), new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()));
        if (Array.Exists(FindScreens(), screen => IsReachable((place, size), screen)))
            return;
        var nearest = FindScreen();
        // The size of the old screen is unknown. With an infinite size, the new screen counts as
        // smaller, so that the window is made to fit.
        Put(FindPlace((place - nearest.Place, size), Vector2.PositiveInfinity, nearest));
    }

    /// <summary>Returns whether the screen shows enough of the window for the player to take hold of it.</summary>
    internal static bool IsReachable((Vector2 Place, Vector2 Size) window, (Vector2 Place, Vector2 Size) screen)
    {
        var shown = Vector2.Min(window.Place + window.Size, screen.Place + screen.Size) - Vector2.Max(window.Place, screen.Place);
        return Vector2.GreaterThanOrEqualAll(shown, new(100, 50));
    }

    private static void Put((Vector2 Place, Vector2 Size) at)
    {
        Raylib.SetWindowPosition((int)at.Place.X, (int)at.Place.Y);
        Raylib.SetWindowSize((int)at.Size.X, (int)at.Size.Y);
    }

    private static (Vector2 Place, Vector2 Size)[] FindScreens()
    {
        var found = new (Vector2, Vector2)[Raylib.GetMonitorCount()];
        for (var monitor = 0; monitor < found.Length; monitor++)
            found[monitor] = FindScreen(monitor);
        return found;
    }

    private static (Vector2 Place, Vector2 Size) FindScreen() => FindScreen(Raylib.GetCurrentMonitor());

    private static (Vector2 Place, Vector2 Size) FindScreen(int monitor) =>
        (Raylib.GetMonitorPosition(monitor), new(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor)));

    /// <summary>
    /// Asks the window manager on Linux to switch full screen on or off. Returns false if the window manager can't do this. In full screen,
    /// the window manager also keeps the window above the desktop's panels.
    /// </summary>
    private static bool AskManager()
    {
        const int clientMessage = 33, toggle = 2, fromProgram = 1;
        const nint toManager = 1 << 20 | 1 << 19;
        var display = XOpenDisplay(0);
        if (display == 0)
            return false;
        var (root, fullScreen) = (XDefaultRootWindow(display), XInternAtom(display, "_NET_WM_STATE_FULLSCREEN", 0));
        var isManaged = Read(display, root, "_NET_SUPPORTED").Contains(fullScreen);
        // The focused window is our own, because the player has just pressed a key in it.
        _ = XGetInputFocus(display, out var window, out _);
        // A client message: its type, three fields that the system fills in, the window, the message's kind, the size of
        // each value in bits, and the values.
        var message = stackalloc nint[24] { clientMessage, 0, 0, 0, window, XInternAtom(display, "_NET_WM_STATE", 0), 32, toggle, fullScreen, 0, fromProgram, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0 };
        if (isManaged)
            _ = XSendEvent(display, root, 0, toManager, message);
        _ = XCloseDisplay(display);
        return isManaged;
    }

    private static nint[] Read(nint display, nint window, string property)
    {
        const int mostParts = 1024;
        _ = XGetWindowProperty(display, window, XInternAtom(display, property, 0), 0, mostParts, 0, 0, out _, out _, out var count, out _, out var parts);
        var read = new ReadOnlySpan<nint>(parts, (int)count).ToArray();
        if (parts != null)
            _ = XFree(parts);
        return read;
    }

    private const string X = "libX11.so.6";
    [DllImport(X)] private static extern nint XOpenDisplay(nint name);
    [DllImport(X)] private static extern int XCloseDisplay(nint display);
    [DllImport(X)] private static extern nint XDefaultRootWindow(nint display);
    [DllImport(X)] private static extern nint XInternAtom(nint display, string name, int onlyIfExists);
    [DllImport(X)] private static extern int XGetInputFocus(nint display, out nint window, out int returnsTo);
    [DllImport(X)] private static extern int XSendEvent(nint display, nint window, int propagate, nint mask, nint* message);
    [DllImport(X)] private static extern int XFree(void* data);
    [DllImport(X)]
    private static extern int XGetWindowProperty(
        nint display, nint window, nint property, nint offset, nint length, int delete, nint type, out nint actualType, out int format, out nuint count, out nuint left, out void* data);
}
