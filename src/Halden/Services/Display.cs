using System;

namespace Halden;

/// <summary>The window that the world is shown in.</summary>
public static class Display
{
    /// <summary>The window's current width, in pixels.</summary>
    public static int Width => World.Current.Width;
    public static int Height => World.Current.Height;

    /// <summary>
    /// Frames per second that the window aims at. With 0, the window uses the screen's refresh rate, or 60 if the refresh rate is lower.
    /// </summary>
    public static int TargetFrameRate
    {
        get => World.Current.TargetFrameRate;
        set => World.Current.TargetFrameRate = Math.Max(0, value);
    }

    /// <summary>The quality of the graphics, from 0 (the plainest and fastest) to 3 (the best).</summary>
    public static int QualityLevel
    {
        get => World.Current.QualityLevel;
        set => World.Current.QualityLevel = Math.Max(0, value);
    }
}
