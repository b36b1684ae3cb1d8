using System;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace Window.Tests;

/// <summary>A screen without a monitor, which has its own mouse and keyboard and shows a single window.</summary>
internal sealed unsafe class VirtualScreen : IDisposable
{
    private readonly Process server;
    private readonly nint display;
    private nint window;

    static VirtualScreen() =>
        // Requests about windows that are just closing cause an error, which would end the program.
        XSetErrorHandler(&Ignore);

    /// <param name="scaling">How much larger than usual the system shows texts and windows, in percent.</param>
    public VirtualScreen(int width, int height, int scaling = 100)
    {
        // The X server chooses a free display number itself and prints it, so that several servers can start at the same time.
        server = Process.Start(new ProcessStartInfo("Xvfb",
            ["-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-noreset", "-nolisten", "tcp"])
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        Name = ":" + server.StandardOutput.ReadLine();
        display = XOpenDisplay(Name);
        if (display == 0)
            throw new InvalidOperationException($"The virtual screen {Name} can't be opened.");
        const nint text = 31;
        var setting = Encoding.ASCII.GetBytes($"Xft.dpi: {96 * scaling / 100}\n");
        Do(XChangeProperty(display, XDefaultRootWindow(display), Atom("RESOURCE_MANAGER"), text, 8, 0, setting, setting.Length));
    }

    public string Name { get; }

    /// <summary>
    /// The environment variables with which a program opens its window on this screen. They let the graphics driver refuse everything that
    /// is wrong in OpenGL 3.3, even what is allowed in later versions, and print each error.
    /// </summary>
    public (string Name, string Value)[] Environment =>
        [("DISPLAY", Name), ("MESA_GL_VERSION_OVERRIDE", "3.3"), ("MESA_EXTENSION_OVERRIDE", "-GL_ARB_ES2_compatibility"), ("MESA_DEBUG", "1")];

    /// <summary>Lets this process open its next window on this screen.</summary>
    public void Use()
    {
        // The window library reads the native environment, which .NET's own methods don't change.
        foreach (var (name, value) in Environment)
            if (setenv(name, value, 1) != 0)
                throw new InvalidOperationException($"The environment variable {name} can't be set.");
    }

    /// <summary>Finds the window with this title, and gives it the keyboard focus. Returns false if no window has been found yet.</summary>
    public bool FindWindow(string title)
    {
        XQueryTree(display, XDefaultRootWindow(display), out _, out _, out var children, out var count);
        for (var i = 0; i < count; i++)
            if (XFetchName(display, children[i], out var name) != 0 && Marshal.PtrToStringUTF8(name) == title)
                window = children[i];
        if (window == 0)
            return false;
        // Without a window manager, nothing else gives the window the keyboard focus.
        XSetInputFocus(display, window, 1, 0);
        XSync(display, 0);
        return true;
    }

    /// <summary>Takes the keyboard focus away from the window, as if another window had come to the front.</summary>
    public void TakeFocus() => Do(XSetInputFocus(display, 0, 0, 0));

    public ScreenPicture Look()
    {
        var root = XDefaultRootWindow(display);
        XGetGeometry(display, root, out _, out _, out _, out var width, out var height, out _, out _);
        var image = XGetImage(display, root, 0, 0, width, height, ~0u, 2);
        var picture = new ScreenPicture((int)width, (int)height, new ReadOnlySpan<uint>(image->Data, (int)(width * height)).ToArray());
        XFree(image->Data);
        XFree(image);
        return picture;
    }

    public void Move(int x, int y) => Do(XTestFakeMotionEvent(display, -1, x, y, 0));

    /// <summary>Moves the mouse by a distance, in pixels to the right and down. This also works if its pointer is locked.</summary>
    public void MoveBy(int x, int y) => Do(XTestFakeRelativeMotionEvent(display, x, y, 0));

    public void Press(uint button, bool down) => Do(XTestFakeButtonEvent(display, button, down ? 1 : 0, 0));

    /// <summary>Swaps the left and right mouse buttons. Many left-handed players use the mouse like this.</summary>
    public void SwapButtons()
    {
        var mapping = new byte[256];
        var count = XGetPointerMapping(display, mapping, mapping.Length);
        (mapping[0], mapping[2]) = (mapping[2], mapping[0]);
        Do(XSetPointerMapping(display, mapping, count));
    }

    public void Press(string key, bool down)
    {
        fixed (byte* name = Encoding.ASCII.GetBytes(key + '\0'))
            Do(XTestFakeKeyEvent(display, XKeysymToKeycode(display, XStringToKeysym(name)), down ? 1 : 0, 0));
    }

    public void Resize(int width, int height) => Do(XResizeWindow(display, window, (uint)width, (uint)height));

    /// <summary>Sends the message that a window's close button sends.</summary>
    public void AskToClose()
    {
        var message = stackalloc nint[24];
        new Span<nint>(message, 24).Clear();
        message[0] = 33;
        message[4] = window;
        message[5] = Atom("WM_PROTOCOLS");
        message[6] = 32;
        message[7] = Atom("WM_DELETE_WINDOW");
        Do(XSendEvent(display, window, 0, 0, message));
    }

    public void Dispose()
    {
        XCloseDisplay(display);
        server.Kill();
        server.Dispose();
    }

    private void Do(int _) => XSync(display, 0);

    private nint Atom(string name)
    {
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return XInternAtom(display, text, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    private static int Ignore(nint display, void* error) => 0;

    /// <summary>
    /// The beginning of the struct with the same name in the X11 library. It contains only the fields that are needed here.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct XImage
    {
        public int Width, Height, Offset, Format;
        public void* Data;
    }

    private const string X = "libX11.so.6", Test = "libXtst.so.6";
    [DllImport(X)] private static extern nint XOpenDisplay(string name);
    [DllImport(X)] private static extern int XCloseDisplay(nint display);
    [DllImport(X)] private static extern nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, void*, int> handler);
    [DllImport(X)] private static extern nint XDefaultRootWindow(nint display);
    [DllImport(X)] private static extern int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out uint count);
    [DllImport(X)] private static extern int XFetchName(nint display, nint window, out nint name);
    [DllImport(X)] private static extern int XSetInputFocus(nint display, nint window, int revertTo, nint time);
    [DllImport(X)] private static extern int XSync(nint display, int discard);
    [DllImport(X)] private static extern int XGetGeometry(nint display, nint window, out nint root, out int x, out int y, out uint width, out uint height, out uint border, out uint depth);
    [DllImport(X)] private static extern XImage* XGetImage(nint display, nint window, int x, int y, uint width, uint height, nuint planes, int format);
    [DllImport(X)] private static extern int XFree(void* data);
    [DllImport(X)] private static extern int XResizeWindow(nint display, nint window, uint width, uint height);
    [DllImport(X)] private static extern nint XInternAtom(nint display, byte* name, int onlyIfExists);
    [DllImport(X)] private static extern int XSendEvent(nint display, nint window, int propagate, nint mask, void* message);
    [DllImport(X)] private static extern int XChangeProperty(nint display, nint window, nint property, nint type, int format, int mode, byte[] data, int count);
    [DllImport(X)] private static extern int XGetPointerMapping(nint display, byte[] mapping, int count);
    [DllImport(X)] private static extern int XSetPointerMapping(nint display, byte[] mapping, int count);
    [DllImport(X)] private static extern nuint XStringToKeysym(byte* name);
    [DllImport(X)] private static extern byte XKeysymToKeycode(nint display, nuint key);
    [DllImport(Test)] private static extern int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);
    [DllImport(Test)] private static extern int XTestFakeRelativeMotionEvent(nint display, int x, int y, nuint delay);
    [DllImport(Test)] private static extern int XTestFakeButtonEvent(nint display, uint button, int down, nuint delay);
    [DllImport(Test)] private static extern int XTestFakeKeyEvent(nint display, uint key, int down, nuint delay);
    [DllImport("libc")] private static extern int setenv(string name, string value, int overwrite);
}

/// <summary>A screenshot of the virtual screen.</summary>
/// <param name="Pixels">The pixels row by row from the top, with blue in the lowest byte.</param>
internal sealed record ScreenPicture(int Width, int Height, uint[] Pixels)
{
    /// <summary>The number of clearly different colours. An empty screen has one or two.</summary>
    public int Colors
    {
        get
        {
            var seen = new System.Collections.Generic.HashSet<uint>();
            foreach (var pixel in Pixels)
                seen.Add(pixel & 0xE0E0E0);
            return seen.Count;
        }
    }

    /// <summary>
    /// Returns the middle of the longest vermilion line on the screen, which marks the selected
    /// button; null if no line is longer than 150 pixels.
    /// </summary>
    public (int X, int Y)? FindStroke()
    {
        var (longest, found) = (150, default((int, int)?));
        for (var y = 0; y < Height; y++)
            for (int x = 0, length = 0; x < Width; x++)
            {
                length = IsVermilion(Pixels[y * Width + x]) ? length + 1 : 0;
                if (length > longest)
                    (longest, found) = (length, (x - length / 2, y));
            }
        return found;
    }

    private static bool IsVermilion(uint pixel) =>
        Math.Abs((int)(pixel >> 16 & 255) - 200) < 8 && Math.Abs((int)(pixel >> 8 & 255) - 64) < 8 && Math.Abs((int)(pixel & 255) - 43) < 8;

    public bool IsBright(int x, int y)
    {
        var pixel = Pixels[y * Width + x];
        return Math.Min(pixel >> 16 & 255, pixel >> 8 & 255) > 215;
    }
}
