using System;
using System.Globalization;
using Halden;

namespace Support;

/// <summary>
/// Runs all tests at the frame rate in the environment variable FRAME_RATE. Tests that count frames fail then. All test
/// projects name this class as an assembly fixture, which is created before the first test.
/// </summary>
public sealed class FrameRate
{
    public FrameRate()
    {
        if (Environment.GetEnvironmentVariable("FRAME_RATE") is { } rate)
            World.TestRate = float.Parse(rate, CultureInfo.InvariantCulture);
    }
}
