using System;

namespace Halden.Desktop;

/// <summary>Lowers the quality of the 3D image while the machine is too slow for it, and raises it again later.</summary>
/// <param name="isFine">Whether to begin with four samples for each pixel.</param>
internal sealed class AdaptiveQuality(bool isFine = false)
{
    /// <summary>How long frames are measured before each decision, in seconds.</summary>
    private const float Judged = 0.5f;

    /// <summary>How long frames are ignored after loading, in seconds.</summary>
    private const float Settling = 1;

    /// <summary>
    /// The frame time above which the quality is lowered, as a multiple of the wanted time. With
    /// vertical sync, a frame that is slightly late takes 2 times as long, so this must be between 1 and 2.
    /// </summary>
    private const float TooSlow = 1.5f;

    /// <summary>
    /// The frame time below which the quality is raised, as a multiple of the wanted time. With vertical sync, frame times never fall below
    /// 1, so this must be higher. It must also be far below <see cref="TooSlow"/>, so that the quality doesn't keep changing.
    /// </summary>
    private const float Quick = 1.1f;

    /// <summary>
    /// The frame time above which edges are no longer smoothed with four samples per pixel, as a multiple of the wanted time.
    /// </summary>
    private const float TooFine = 1.25f;

    /// <summary>
    /// The frame time above which the game is hardly playable, as a multiple of the wanted time. The quality then stays low, even if that
    /// seems to gain little.
    /// </summary>
    private const float Playable = 3;

    /// <summary>How long frames have to be fast before a better quality is tried for the first time, in seconds.</summary>
    private const float FirstPatience = 2;

    /// <summary>Whenever a better quality turns out to be too slow, the wait before the next attempt is multiplied by this.</summary>
    private const float Doubt = 4;

    /// <summary>
    /// The smallest share of the window's width and height at which the image is drawn. With fewer
    /// pixels, players couldn't recognise anything.
    /// </summary>
    public const float MinShare = 0.5f;

    /// <summary>
    /// All steps, from the best quality to the fastest. <c>Share</c> is the image's width and height relative to the window's;
    /// <c>IsPlain</c> leaves out soft shadows and smooth edges, which players miss less than a sharp image.
    /// </summary>
    private static readonly (float Share, bool IsPlain)[] steps =
        [(2, false), (1, false), (1, true), (0.89f, true), (0.79f, true), (0.7f, true), (0.63f, true), (0.56f, true), (MinShare, true)];

    /// <summary>The index of the step at which the image has as many pixels as the window.</summary>
    private const int Whole = 1;

    private readonly int best = isFine ? 0 : Whole;
    private int step = isFine ? 0 : Whole, frames;
    private float sum, slowest, settling = Settling, calm, patience = FirstPatience;
    private bool isTrying;

    /// <summary>
    /// Whether any of the measured frames reused parts of an earlier image. Such frames are faster than
    /// usual, so the quality isn't raised after them.
    /// </summary>
    private bool isEased;

    /// <summary>
    /// How long the frames must be fast before four samples per pixel are tried, in seconds. A new scene doesn't reset this, since a slow
    /// graphics card stays slow.
    /// </summary>
    private float finePatience = FirstPatience;

    /// <summary>
    /// The average frame time when the game last proved too slow at full quality, as a multiple of the target frame time. For example,
    /// 2 means that the frames took twice as long as they should.
    /// </summary>
    private float whole;

    /// <summary>
    /// Whether the quality has only just fallen to the lowest level. The next frames show whether this has made the game faster.
    /// </summary>
    private bool isLastResort;

    /// <summary>
    /// Whether even the lowest quality hardly made the frames faster, because something other than drawing is slow. The quality
    /// is then lowered again only if frames become much slower.
    /// </summary>
    private bool isInVain;

    /// <summary>
    /// The width and height at which the image is drawn, relative to the window's. With 2, there are four samples for each pixel.
    /// </summary>
    public float Share => steps[step].Share;

    public bool IsPlain => steps[step].IsPlain;

    /// <summary>
    /// Called when a new scene has been loaded. Ignores its first frames, which are slow on every machine, and gives
    /// better qualities another chance.
    /// </summary>
    public void Settle()
    {
        (settling, patience) = (Settling, FirstPatience);
        if (step > Whole)
            (calm, isTrying) = (0, false);
        isLastResort = isInVain = isEased = false;
        (sum, slowest, frames) = (0, 0, 0);
    }

    /// <summary>Called every frame: lowers the quality if frames are too slow, and raises it if they have been fast for a while.</summary>
    /// <param name="seconds">How long the last frame took, in seconds.</param>
    /// <param name="wanted">How long a frame should take at most, in seconds.</param>
    /// <param name="reuses">Whether the frame reused parts of an earlier image. Such a frame can be fast even on a
    /// machine that is too slow for a higher quality.</param>
    public void Judge(float seconds, float wanted, bool reuses = false)
    {
        if (settling > 0)
        {
            // A single frame shortens the wait by at most a quarter. The first frames of a scene are all
            // slow, so one long frame must not end the wait.
            settling -= MathF.Min(seconds, Settling / 4);
            return;
        }
        sum += seconds;
        isEased |= reuses;
        slowest = MathF.Max(slowest, seconds);
        frames++;
        // The slowest frame doesn't count, so that a single slow frame can't lower the quality.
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

    /// <summary>Called while frames are fast: tries the next better quality, usually after a wait.</summary>
    private void Regain()
    {
        calm += Judged;
        isTrying = calm >= (step == Whole ? finePatience : isTrying ? 0 : patience);
        if (!isTrying)
            return;
        step--;
        calm = 0;
    }

    /// <summary>Estimates how much work a frame is at one step of quality, so that steps can be compared.</summary>
    private static float Cost(int step) => steps[step].Share * steps[step].Share * (steps[step].IsPlain ? 0.8f : 1);
}
