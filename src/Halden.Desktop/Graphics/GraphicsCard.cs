using System;
using System.Runtime.InteropServices;

namespace Halden.Desktop;

/// <summary>Tells a graphics card from the processor that draws in place of one.</summary>
internal static unsafe class GraphicsCard
{
    private const int Renderer = 0x1F01;

    /// <summary>Parts of the names under which the software renderers of all systems go.</summary>
    private static readonly string[] stands = ["llvmpipe", "softpipe", "swrast", "software", "swiftshader", "gdi generic", "basic render"];

    /// <summary>Ask when a window is open. A driver that doesn't tell its name belongs to a card.</summary>
    public static bool IsThere()
    {
        var name = Name();
        return !Array.Exists(stands, stand => name.Contains(stand, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>One of OpenGL's functions; 0 where the library has none of that name.</summary>
    public static nint Find(string function)
    {
        var library = OperatingSystem.IsWindows() ? "opengl32.dll"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";
        return NativeLibrary.TryLoad(library, out var opened) && NativeLibrary.TryGetExport(opened, function, out var found) ? found : 0;
    }

    private static string Name() => Find("glGetString") is var ask and not 0
        ? Marshal.PtrToStringUTF8(((delegate* unmanaged<int, nint>)ask)(Renderer)) ?? "" : "";
}
