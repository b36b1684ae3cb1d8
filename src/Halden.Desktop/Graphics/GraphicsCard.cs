using System;
using System.Runtime.InteropServices;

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

    /// <summary>Returns the address of an OpenGL function, or 0 if the library doesn't have it.</summary>
    public static nint Find(string function)
    {
        var library = OperatingSystem.IsWindows() ? "opengl32.dll"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";
        return NativeLibrary.TryLoad(library, out var opened) && NativeLibrary.TryGetExport(opened, function, out var found) ? found : 0;
    }

    private static string Name() => Find("glGetString") is var ask and not 0
        ? Marshal.PtrToStringUTF8(((delegate* unmanaged<int, nint>)ask)(Renderer)) ?? "" : "";
}
