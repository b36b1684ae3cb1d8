using System;
using System.Runtime.InteropServices;
using System.Text;

namespace Halden.Desktop;

/// <summary>Finds out whether there is a graphics card, or whether the processor does the drawing.</summary>
internal static unsafe class GraphicsCard
{
    private const int Renderer = 0x1F01;

    /// <summary>Parts of the names of software renderers on all systems.</summary>
    private static readonly string[] softwareRenderers = ["llvmpipe", "softpipe", "swrast", "software", "swiftshader", "gdi generic", "basic render"];

    /// <summary>
    /// Returns whether a graphics card does the drawing, instead of the processor. Call this only while a window is open. If
    /// the driver doesn't report a name, the result is true.
    /// </summary>
    public static bool IsThere()
    {
        var name = Name();
        return !Array.Exists(softwareRenderers, known => name.Contains(known, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Returns the address of an OpenGL function, or 0 if there is none. Call this only while a window is open.</summary>
    public static nint Find(string function)
    {
        var library = OperatingSystem.IsWindows() ? "opengl32.dll"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";
        if (!NativeLibrary.TryLoad(library, out var opened))
            return 0;
        return NativeLibrary.TryGetExport(opened, function, out var found) ? found : AskWindowsDriver(opened, function);
    }

    /// <summary>
    /// Returns the address of a function from the graphics driver, since OpenGL's own library
    /// contains only the oldest functions on Windows.
    /// </summary>
    private static nint AskWindowsDriver(nint library, string function)
    {
        // Some drivers return one of the numbers from −1 to 3 instead of 0 for a function that they lack.
        const nint lastError = 3;
        if (!NativeLibrary.TryGetExport(library, "wglGetProcAddress", out var ask))
            return 0;
        fixed (byte* name = Encoding.ASCII.GetBytes(function + '\0'))
            return ((delegate* unmanaged<byte*, nint>)ask)(name) is > lastError and var found ? found : 0;
    }

    private static string Name() => Find("glGetString") is var ask and not 0
        ? Marshal.PtrToStringUTF8(((delegate* unmanaged<int, nint>)ask)(Renderer)) ?? "" : "";
}
