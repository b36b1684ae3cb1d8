using System;
using System.Runtime.InteropServices;

namespace Halden.Desktop;

/// <summary>
/// Finds clicks that begin and end between two frames. Raylib only tells which buttons are down when a frame begins,
/// so on a slow machine a quick click would be lost. X11 is asked for the buttons themselves; elsewhere this knows nothing.
/// </summary>
internal sealed unsafe class QuickClicks : IDisposable
{
    private const int GenericEvent = 35, AllMasters = 1, RawPress = 15, RawRelease = 16;

    /// <summary>The library's numbers for left, right and middle.</summary>
    private static readonly int[] buttons = [1, 3, 2];

    private readonly nint display;
    private readonly bool[] pressed = new bool[3], released = new bool[3];

    public QuickClicks()
    {
        try
        {
            display = OperatingSystem.IsLinux() ? XOpenDisplay(0) : 0;
            if (display == 0)
                return;
            var (major, minor) = (2, 2);
            _ = XIQueryVersion(display, ref major, ref minor);
            var bits = stackalloc byte[3];
            bits[RawPress / 8] |= 1 << RawPress % 8;
            bits[RawRelease / 8] |= 1 << RawRelease % 8;
            var mask = new EventMask { Device = AllMasters, Length = 3, Bits = bits };
            _ = XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
            _ = XFlush(display);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Without the extension clicks are as long as they are.
        }
    }

    /// <summary>Once in a frame, before asking for single buttons.</summary>
    public void Read()
    {
        if (display == 0)
            return;
        var next = stackalloc long[24];
        while (XPending(display) > 0)
        {
            _ = XNextEvent(display, next);
            var about = (EventCookie*)next;
            if (about->Type != GenericEvent || XGetEventData(display, about) == 0)
                continue;
            var button = Array.IndexOf(buttons, about->Data->Detail);
            if (button >= 0 && about->Kind == RawPress)
                (pressed[button], released[button]) = (true, false);
            else if (button >= 0 && pressed[button])
                released[button] = true;
            XFreeEventData(display, about);
        }
    }

    /// <summary>True once for a click that is over and that Raylib never showed.</summary>
    /// <param name="isShown">Raylib says that the button is or was down in this frame.</param>
    public bool Take(int button, bool isShown)
    {
        var isMissed = pressed[button] && released[button] && !isShown;
        if (isShown || released[button])
            pressed[button] = released[button] = false;
        return isMissed;
    }

    public void Dispose()
    {
        if (display != 0)
            _ = XCloseDisplay(display);
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask
    {
        public int Device, Length;
        public byte* Bits;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct EventCookie
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension, Kind;
        public uint Cookie;
        public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct RawEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension, Kind;
        public nuint Time;
        public int Device, Source, Detail;
    }

    private const string X = "libX11.so.6", Input = "libXi.so.6";
    [DllImport(X)] private static extern nint XOpenDisplay(nint name);
    [DllImport(X)] private static extern int XCloseDisplay(nint display);
    [DllImport(X)] private static extern nint XDefaultRootWindow(nint display);
    [DllImport(X)] private static extern int XFlush(nint display);
    [DllImport(X)] private static extern int XPending(nint display);
    [DllImport(X)] private static extern int XNextEvent(nint display, void* next);
    [DllImport(X)] private static extern int XGetEventData(nint display, EventCookie* about);
    [DllImport(X)] private static extern void XFreeEventData(nint display, EventCookie* about);
    [DllImport(Input)] private static extern int XIQueryVersion(nint display, ref int major, ref int minor);
    [DllImport(Input)] private static extern int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
