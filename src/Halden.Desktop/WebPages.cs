using System;
using System.ComponentModel;
using System.Diagnostics;

namespace Halden.Desktop;

/// <summary>Shows web pages in the player's browser.</summary>
internal static class WebPages
{
    public static void Open(Uri page)
    {
        // The address is passed as a separate argument, so it can't become part of a command.
        var browser = OperatingSystem.IsWindows() ? "explorer.exe" : OperatingSystem.IsMacOS() ? "open" : "xdg-open";
        try
        {
            Process.Start(browser, [page.AbsoluteUri]).Dispose();
        }
        catch (Win32Exception error)
        {
            EngineLog.Warning($"The browser can't be opened to show {page}: {error.Message}");
        }
    }
}
