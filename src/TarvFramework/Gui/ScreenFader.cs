using System;
using Halden;

namespace TarvFramework;

/// <summary>The colour over the whole screen, for changes of scene and flashes.</summary>
public class ScreenFader
{
    private static readonly PerWorld<ScreenFader> instance = new();

    // Registered first, since what it sets up already asks for it.
    private ScreenFader() => instance.Value = this;

    public static ScreenFader Instance => instance.Value ?? new ScreenFader();

    public void Clear() => throw new NotImplementedException();

    public void FadeScreen(FadeColorSettings fade) => throw new NotImplementedException();

    /// <summary>Fades, and back again.</summary>
    public void FlashScreen(FadeColorSettings fade) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void ShowGUI() => throw new NotImplementedException();

    public void CreateObject(WorldObject parent) => throw new NotImplementedException();
}

/// <summary>Changes one number over time, as a volume.</summary>
public class SimpleFader
{
    public SimpleFader(EaseType interpolation, float time) => throw new NotImplementedException();

    public bool Fading => throw new NotImplementedException();

    public void Start(float start, float end) => throw new NotImplementedException();

    public void Fade(ref float value, float delta) => throw new NotImplementedException();
}
