using System;
using Halden;

namespace Support;

/// <summary>Lets a test's world run for some time, and presses keys in it.</summary>
public static class PlayedTime
{
    /// <summary>Runs the world until this many seconds have passed.</summary>
    /// <param name="frame">Length of each frame, in seconds.</param>
    public static void Pass(this World world, float seconds, float frame = 0.02f)
    {
        // Rounding errors must not add a frame.
        for (var left = MathF.Ceiling(seconds / frame - 0.01f); left > 0; left--)
            world.Step(frame);
    }

    /// <summary>Presses a key for one frame, and then lets some seconds pass.</summary>
    public static void Tap(this World world, Key key, float seconds = 0.3f)
    {
        world.Press(key);
        world.Step(0.02f);
        world.Release(key);
        world.Pass(seconds);
    }
}
