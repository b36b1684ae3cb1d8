using System;

namespace Halden.Desktop;

/// <summary>
/// Gives up soft shadows and smooth edges, then pixels of the 3D picture, where the machine can't draw them in time, and
/// takes them back when it can.
/// </summary>
/// <param name="isFine">Begins with four samples for each pixel.</param>
internal sealed class Sharpness(bool isFine = false)
{
    /// <summary>Seconds whose frames are judged together, and those after a load that tell nothing.</summary>
    private const float Judged = 0.5f, Settling = 1;

    /// <summary>
    /// Times of what a frame should take. A step changes the cost by less than lies between the two, or the picture would go
    /// to and fro; and a screen that waits for whole refreshes shows frames at 1 or 2, never near either.
    /// </summary>
    private const float TooSlow = 1.5f, Quick = 1.1f;

    /// <summary>Four samples for each pixel are the first to go: nobody would have quick frames for them.</summary>
    private const float TooFine = 1.25f;

    /// <summary>Slower than so many times it is a slideshow, and each frame that comes sooner counts, also one that chance made slow.</summary>
    private const float Playable = 3;

    /// <summary>Quick seconds before a better picture is tried; each one that was too much makes them longer so many times.</summary>
    private const float FirstPatience = 2, Doubt = 4;

    /// <summary>Below half of the width and height nobody recognises anything.</summary>
    public const float Least = 0.5f;

    /// <summary>From the best picture to the cheapest. Soft shadows and smooth edges go before anything that one sees at once.</summary>
    private static readonly (float Share, bool IsPlain)[] steps =
        [(2, false), (1, false), (1, true), (0.89f, true), (0.79f, true), (0.7f, true), (0.63f, true), (0.56f, true), (Least, true)];

    /// <summary>The step that draws each pixel, and once.</summary>
    private const int Whole = 1;

    private readonly int best = isFine ? 0 : Whole;
    private int step = isFine ? 0 : Whole, frames;
    private float sum, slowest, settling = Settling, calm, patience = FirstPatience;
    private bool isTrying;

    /// <summary>The one before four samples are tried: a card that can't draw them in one place can't in another.</summary>
    private float finePatience = FirstPatience;

    /// <summary>What frames took with the whole picture, in times of what they should.</summary>
    private float whole;

    /// <summary>The cheapest picture has only just come.</summary>
    private bool isLastResort;

    /// <summary>It was hardly quicker than the whole one: something else holds the frames up, and nothing more is given up for it.</summary>
    private bool isInVain;

    /// <summary>Of the picture's width and height; 2 are four samples for each pixel.</summary>
    public float Share => steps[step].Share;

    public bool IsPlain => steps[step].IsPlain;

    /// <summary>Another place has come: its first frames are slow on every machine, and it may bear more than the last one.</summary>
    public void Settle()
    {
        (settling, patience) = (Settling, FirstPatience);
        if (step > Whole)
            (calm, isTrying) = (0, false);
        isLastResort = isInVain = false;
        (sum, slowest, frames) = (0, 0, 0);
    }

    /// <param name="seconds">What the last frame took.</param>
    /// <param name="wanted">What it should take at most.</param>
    public void Judge(float seconds, float wanted)
    {
        if (settling > 0)
        {
            // One long frame doesn't end it: what comes first is made ready over several.
            settling -= MathF.Min(seconds, Settling / 4);
            return;
        }
        (sum, slowest, frames) = (sum + seconds, MathF.Max(slowest, seconds), frames + 1);
        // A single slow frame changes nothing.
        if (sum - slowest < Judged)
            return;
        var mean = (sum - slowest) / (frames - 1) / wanted;
        (sum, slowest, frames) = (0, 0, 0);
        var isFirstLook = isLastResort;
        isLastResort = false;
        if (isFirstLook && whole < Playable && mean > TooSlow && mean > 0.8f * whole)
            (step, isInVain) = (Whole, true);
        else if (mean > (step < Whole ? TooFine : TooSlow) && !(isInVain && mean < 1.25f * whole))
            GiveUp(mean);
        else if (mean < Quick && step > best)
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

    /// <summary>Where one step up went well, the next one follows at once, except to four samples.</summary>
    private void Regain()
    {
        calm += Judged;
        isTrying = calm >= (step == Whole ? finePatience : isTrying ? 0 : patience);
        if (!isTrying)
            return;
        step--;
        calm = 0;
    }

    /// <summary>As if all of it went with the pixels: what doesn't is found out by the next look. The rest of the picture costs a fifth.</summary>
    private static float Cost(int step) => steps[step].Share * steps[step].Share * (steps[step].IsPlain ? 0.8f : 1);
}
