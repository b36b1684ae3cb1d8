using System;

namespace Halden;

/// <summary>The window that the world is shown in.</summary>
public static class Display
{
    /// <summary>The window's current width, in pixels.</summary>
    public static int Width => World.Current.Width;
    public static int Height => World.Current.Height;

    /// <summary>Frames per second that the window aims at; 0 for the refresh rate of the screen, but at least 60.</summary>
    public static int TargetFrameRate
    {
        get => World.Current.TargetFrameRate;
        set => World.Current.TargetFrameRate = Math.Max(0, value);
    }

    /// <summary>The quality of the graphics. 0 is the plainest and fastest.</summary>
    public static int QualityLevel
    {
        get => World.Current.QualityLevel;
        set => World.Current.QualityLevel = Math.Max(0, value);
    }
}
