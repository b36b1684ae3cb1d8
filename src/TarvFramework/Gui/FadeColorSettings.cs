using System;
using Halden;

namespace TarvFramework;

/// <summary>A change of colour over time, of the chosen channels.</summary>
public class FadeColorSettings : BaseData
{
    /// <summary>Seconds.</summary>
    public float time = 0.25f;
    public EaseType interpolation;
    public bool alpha = true;
    public bool red;
    public bool green;
    public bool blue;

    /// <summary>Starts from the colour that there is, instead of <see cref="startColor"/>.</summary>
    public bool fromCurrent;
    public Color startColor;
    public Color endColor = new(0, 0, 0, 1);

    public FadeColorSettings() { }

    /// <summary>Fades black from one alpha to another.</summary>
    public FadeColorSettings(float time, float startAlpha, float endAlpha) =>
        (this.time, startColor, endColor) = (time, new(0, 0, 0, startAlpha), new(0, 0, 0, endAlpha));

    public void GetStart(ref Color start) => throw new NotImplementedException();

    /// <param name="elapsed">Seconds.</param>
    /// <returns>True when the fade has ended.</returns>
    public bool Fade(ref Color color, Color start, float elapsed) => Fade(ref color, start, elapsed, time);

    public bool Fade(ref Color color, Color start, float elapsed, float duration) => throw new NotImplementedException();

    /// <summary>The way back.</summary>
    public bool RevertFade(ref Color color, Color start, float elapsed) => RevertFade(ref color, start, elapsed, time);

    public bool RevertFade(ref Color color, Color start, float elapsed, float duration) => throw new NotImplementedException();
}
