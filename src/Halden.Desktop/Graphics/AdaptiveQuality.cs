using System;

namespace Halden.Desktop;

/// <summary>
/// Lowers the quality of the 3D image while the machine is too slow for it, and raises it again later. Soft shadows and
/// smooth edges go first, and then the number of pixels.
/// </summary>
/// <param name="isFine">Whether to begin with four samples for each pixel.</param>
internal sealed class AdaptiveQuality(bool isFine = false)
{
    /// <summary>How long frames are measured before each decision, and how long they are ignored after loading, in seconds.</summary>
    private const float Judged = 0.5f, Settling = 1;

    /// <summary>
    /// The frame times at which the quality is lowered and raised, relative to the wanted time. The gap between them is greater
    /// than the effect of a single step. Otherwise the quality would keep changing. With vertical sync, frames take 1 or 2
    /// times the wanted time, which is never near these limits.
    /// </summary>
    private const float TooSlow = 1.5f, Quick = 1.1f;

    /// <summary>
    /// The frame time from which four samples per pixel are too slow, relative to the wanted time.
    /// Smoother edges aren't worth slower frames than that.
    /// </summary>
    private const float TooFine = 1.25f;

    /// <summary>
    /// The frame time above which the game is hardly playable, relative to the wanted time. The quality then stays low even if that seems
    /// to gain little, because a measurement can be slow by chance.
    /// </summary>
    private const float Playable = 3;

    /// <summary>
    /// Seconds of fast frames before a better quality is tried, and the factor by which this wait
    /// grows whenever the better quality was too slow.
    /// </summary>
    private const float FirstPatience = 2, Doubt = 4;

    /// <summary>
    /// The smallest share of the window's width and height at which the image is drawn. With fewer
    /// pixels, players couldn't recognise anything.
    /// </summary>
    public const float MinShare = 0.5f;

    /// <summary>
    /// All steps, from the best quality to the fastest. Soft shadows and smooth edges are given up
    /// before anything that players notice at once.
    /// </summary>
    private static readonly (float Share, bool IsPlain)[] steps =
        [(2, false), (1, false), (1, true), (0.89f, true), (0.79f, true), (0.7f, true), (0.63f, true), (0.56f, true), (MinShare, true)];

    /// <summary>The step that draws each pixel exactly once.</summary>
    private const int Whole = 1;

    private readonly int best = isFine ? 0 : Whole;
    private int step = isFine ? 0 : Whole, frames;
    private float sum, slowest, settling = Settling, calm, patience = FirstPatience;
    private bool isTrying;

    /// <summary>Whether parts of an earlier image were reused in any of the measured frames.</summary>
    private bool isEased;

    /// <summary>
    /// How long to wait before four samples per pixel are tried, in seconds. A new scene doesn't reset it, because a card
    /// that is too slow for them in one scene is too slow in all.
    /// </summary>
    private float finePatience = FirstPatience;

    /// <summary>The frame time at full quality, relative to the wanted time.</summary>
    private float whole;

    /// <summary>Whether the lowest quality has only just been reached.</summary>
    private bool isLastResort;

    /// <summary>
    /// Whether the lowest quality was hardly faster than the full one. Then something other than drawing slows the
    /// frames down, and the quality isn't lowered for it again.
    /// </summary>
    private bool isInVain;

    /// <summary>The share of the width and height at which the image is drawn; 2 for four samples per pixel.</summary>
    public float Share => steps[step].Share;

    public bool IsPlain => steps[step].IsPlain;

    /// <summary>
    /// Called when a new scene has been loaded. Its first frames are slow on every machine, and it
    /// may allow a better quality than the last one.
    /// </summary>
    public void Settle()
    {
        (settling, patience) = (Settling, FirstPatience);
        if (step > Whole)
            (calm, isTrying) = (0, false);
        isLastResort = isInVain = isEased = false;
        (sum, slowest, frames) = (0, 0, 0);
    }

    /// <param name="seconds">How long the last frame took, in seconds.</param>
    /// <param name="wanted">How long a frame should take at most, in seconds.</param>
    /// <param name="reuses">
    /// Whether parts of an earlier image were reused in the frame. Then it can be fast although the quality is already as high
    /// as the machine allows.
    /// </param>
    public void Judge(float seconds, float wanted, bool reuses = false)
    {
        if (settling > 0)
        {
            // A single long frame can't end the wait after loading, since the first frames of a scene all have things to prepare.
            settling -= MathF.Min(seconds, Settling / 4);
            return;
        }
        sum += seconds;
        isEased |= reuses;
        slowest = MathF.Max(slowest, seconds);
        frames++;
        // Leaves out the slowest frame, so that a single one changes nothing.
        if (sum - slowest < Judged)
            return;
        var mean = (sum - slowest) / (frames - 1) / wanted;
        (sum, slowest, frames) = (0, 0, 0);
        var canRegain = !isEased;
        isEased = false;
        var isFirstLook = isLastResort;
        isLastResort = false;
        if (isFirstLook && whole < Playable && mean > TooSlow && mean > 0.8f * whole)
            (step, isInVain) = (Whole, true);
        else if (mean > (step < Whole ? TooFine : TooSlow) && !(isInVain && mean < 1.25f * whole))
            GiveUp(mean);
        else if (mean < Quick && step > best && canRegain)
            Regain();
        else
            (calm, isTrying) = (0, false);
    }

    private void GiveUp(float mean)
    {
        var from = step;
        while (step < steps.Length - 1 && (step == from || !isTrying && mean * Cost(step) / Cost(from) > TooSlow))
            step++;
        if (from <= Whole)
            (whole, isInVain) = (mean, false);
        isLastResort = !isTrying && step > from && step == steps.Length - 1;
        if (isTrying && from < Whole)
            finePatience *= Doubt;
        else if (isTrying)
            patience *= Doubt;
        (calm, isTrying) = (0, false);
    }

    /// <summary>
    /// Tries a better quality after enough fast frames. If one step went well, the next one
    /// follows at once, except the step to four samples.
    /// </summary>
    private void Regain()
    {
        calm += Judged;
        isTrying = calm >= (step == Whole ? finePatience : isTrying ? 0 : patience);
        if (!isTrying)
            return;
        step--;
        calm = 0;
    }

    /// <summary>
    /// Returns the estimated cost of a step, as if all of it depended on the number of pixels. If that is wrong, the next measurement shows
    /// it. Without soft shadows and smooth edges, a step costs a fifth less.
    /// </summary>
    private static float Cost(int step) => steps[step].Share * steps[step].Share * (steps[step].IsPlain ? 0.8f : 1);
}
