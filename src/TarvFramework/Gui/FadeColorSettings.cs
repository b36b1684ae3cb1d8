using Halden;

namespace TarvFramework;

/// <summary>A change of colour over time. Each colour channel can be included or left out.</summary>
public class FadeColorSettings : BaseData
{
    /// <summary>How long the change of colour takes, in seconds.</summary>
    public float time = 0.25f;
    public EaseType interpolation;
    public bool alpha = true;
    public bool red;
    public bool green;
    public bool blue;

    /// <summary>Whether the change begins with the current colour, instead of <see cref="startColor"/>.</summary>
    public bool fromCurrent;
    public Color startColor;
    public Color endColor = new(0, 0, 0, 1);

    public FadeColorSettings() { }

    /// <summary>Creates a fade that changes only the alpha, from one value to another.</summary>
    public FadeColorSettings(float time, float startAlpha, float endAlpha) =>
        (this.time, startColor, endColor) = (time, new(0, 0, 0, startAlpha), new(0, 0, 0, endAlpha));

    /// <summary>
    /// Sets the colour channels that take part in the fade to their start values. Does nothing if the fade begins with the current colour.
    /// </summary>
    public void GetStart(ref Color start)
    {
        if (!fromCurrent)
            Set(ref start, startColor);
    }

    /// <param name="elapsed">Seconds since the fade began.</param>
    /// <returns>Whether the fade has ended.</returns>
    public bool Fade(ref Color color, Color start, float elapsed) => Fade(ref color, start, elapsed, time);

    public bool Fade(ref Color color, Color start, float elapsed, float duration) => Fade(ref color, start, endColor, elapsed, duration);

    /// <summary>Fades from the end colour back to <paramref name="start"/>. Returns whether the fade has ended.</summary>
    public bool RevertFade(ref Color color, Color start, float elapsed) => RevertFade(ref color, start, elapsed, time);

    public bool RevertFade(ref Color color, Color start, float elapsed, float duration) => Fade(ref color, endColor, start, elapsed, duration);

    private bool Fade(ref Color color, Color from, Color to, float elapsed, float duration)
    {
        if (duration <= 0)
            Set(ref color, to);
        else if (Interpolate.Ease(interpolation) is { } ease)
            Set(ref color, from + (to - from) * ease(0, 1, elapsed, duration));
        return elapsed >= duration;
    }

    private void Set(ref Color color, Color value) => color = new(
        red ? value.R : color.R, green ? value.G : color.G, blue ? value.B : color.B, alpha ? value.A : color.A);
}
