using System;

namespace Halden.Desktop;

/// <summary>
/// Gives up soft shadows and smooth edges, then pixels of the 3D picture, where the machine can't draw them in time, and
/// takes them back when it can.
/// </summary>
internal sealed class Sharpness
{
    /// <summary>Frames that are judged together, so that a single slow one changes nothing.</summary>
    private const int Judged = 45;

    /// <summary>A step changes the cost by less than lies between too slow and quick, or the picture would go to and fro.</summary>
    private const float Step = 0.85f, TooSlow = 2, Quick = 1.2f;

    /// <summary>Below half of the width and height nobody recognises anything.</summary>
    public const float Least = 0.5f;

    private float sum;
    private int frames;

    /// <summary>Of the picture's width and height, at most 1.</summary>
    public float Share { get; private set; } = 1;

    /// <summary>Soft shadows and smooth edges cost a fifth of a frame, and go before anything that one sees at once.</summary>
    public bool IsPlain { get; private set; }

    /// <param name="seconds">What the last frame took.</param>
    /// <param name="wanted">What it should take at most.</param>
    public void Judge(float seconds, float wanted)
    {
        sum += MathF.Min(seconds, wanted * 10);
        if (++frames < Judged)
            return;
        var mean = sum / frames / wanted;
        (sum, frames) = (0, 0);
        if (mean > TooSlow && !IsPlain)
            IsPlain = true;
        else if (mean > TooSlow)
            Share = MathF.Max(Least, Share * Step);
        else if (mean < Quick && Share == 1)
            IsPlain = false;
        else if (mean < Quick)
            Share = MathF.Min(1, Share / Step);
    }
}
