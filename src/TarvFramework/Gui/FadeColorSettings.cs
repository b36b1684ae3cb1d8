using Halden;

namespace TarvFramework;

/// <summary>A change of colour over time, of the chosen channels.</summary>
public class FadeColorSettings : BaseData
{
    /// <summary>Seconds that the change of colour takes.</summary>
    public float time = 0.25f;
    public EaseType interpolation;
    public bool alpha = true;
    public bool red;
    public bool green;
    public bool blue;

    /// <summary>The change begins with the colour that there is, not with <see cref="startColor"/>.</summary>
    public bool fromCurrent;
    public Color startColor;
    public Color endColor = new(0, 0, 0, 1);

    public FadeColorSettings() { }

    /// <summary>Fades black from one alpha to another.</summary>
    public FadeColorSettings(float time, float startAlpha, float endAlpha) =>
        (this.time, startColor, endColor) = (time, new(0, 0, 0, startAlpha), new(0, 0, 0, endAlpha));

    /// <summary>Gives the channels that fade their start, unless they go on from where they are.</summary>
    public void GetStart(ref Color start)
    {
        if (!fromCurrent)
            Set(ref start, startColor);
    }

    /// <param name="elapsed">Seconds.</param>
    /// <returns>True when the fade has ended.</returns>
    public bool Fade(ref Color color, Color start, float elapsed) => Fade(ref color, start, elapsed, time);

    public bool Fade(ref Color color, Color start, float elapsed, float duration) => Fade(ref color, start, endColor, elapsed, duration);

    /// <summary>The way back.</summary>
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
