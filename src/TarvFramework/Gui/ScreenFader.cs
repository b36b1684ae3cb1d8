using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The colour over the whole screen, for changes of scene and flashes.</summary>
public class ScreenFader
{
    private static readonly PerWorld<ScreenFader> instance = new();

    private FadeColorSettings settings = new();
    private Color color, start;
    private Texture? white;
    private CanvasImage? image;

    // Seconds: since the fade began, and in all.
    private float time, length;
    private bool isFading;

    /// <summary>The way back is still to come.</summary>
    private bool isFlash;
    private bool isReverting;

    // Set first, since the code that is called next already uses this instance.
    private ScreenFader()
    {
        instance.Value = this;
        TarvCore.Instance.Join(Turn.ScreenFader, Tick);
    }

    public static ScreenFader Instance => instance.Value ?? new ScreenFader();

    /// <summary>Ends a fade; the colour stays.</summary>
    public void Clear() => isFading = isFlash = isReverting = false;

    /// <summary>The picture is as it was without any fade.</summary>
    public void Reset()
    {
        Clear();
        color = default;
        UpdateImage();
    }

    public void FadeScreen(FadeColorSettings fade) => Begin(fade, fade.time);

    /// <summary>Fades, and back again.</summary>
    public void FlashScreen(FadeColorSettings fade)
    {
        Begin(fade, fade.time / 2);
        isFlash = true;
    }

    private void Begin(FadeColorSettings fade, float length)
    {
        Clear();
        (settings, time, this.length, isFading) = (fade, 0, length, true);
        start = fade.fromCurrent ? color : Color.Clear;
        fade.GetStart(ref start);
        // Channels that don't fade stay as they are seen; on a clear screen they begin at black, whatever was there before.
        if (start.A <= 0 || color.A <= 0)
            color = start;
    }

    public void Tick()
    {
        if (!isFading || Tarv.Game.Paused)
            return;
        time += Tarv.Game.DeltaTime;
        var isDone = isReverting ? settings.RevertFade(ref color, start, time, length) : settings.Fade(ref color, start, time, length);
        UpdateImage();
        if (isDone)
            (time, isReverting, isFading, isFlash) = (0, isFlash, isFlash, false);
    }

    public void ShowGUI()
    {
        if (color.A <= 0)
            return;
        if (!white.IsAlive())
            white = MakeWhite();
        // In front of all that others draw in this pass.
        Gui.Depth = -1000;
        using var frame = new BoxFrame();
        Gui.Matrix = TarvCore.Instance.FullScreenMatrix;
        Gui.Color = color;
        // Scaling can leave a strip uncovered at the edges.
        var margin = new Vector2(100);
        Gui.DrawTexture(new(-margin, TarvCore.Instance.DefaultScreenSize + 2 * margin), white);
    }

    private static Texture MakeWhite()
    {
        var texture = new Texture(1, 1);
        texture.SetPixel(0, 0, Color.White);
        texture.Apply();
        return texture;
    }

    /// <summary>The same on the canvas.</summary>
    public void CreateObject(WorldObject parent)
    {
        image = UIHelper.CreateLayer("Screen Fader", parent).Add<CanvasImage>();
        UIHelper.AddNonRaycast(image.WorldObject);
        UpdateImage();
    }

    private void UpdateImage()
    {
        if (!image.IsAlive())
            return;
        image.Color = color;
        image.Enabled = color.A > 0;
    }
}

/// <summary>Changes one number over time, as a volume.</summary>
public class SimpleFader(EaseType interpolation, float time)
{
    private readonly Function? ease = Interpolate.Ease(interpolation);
    private float start, distance, elapsed;

    public bool Fading { get; private set; }

    public void Start(float start, float end) => (this.start, distance, elapsed, Fading) = (start, end - start, 0, true);

    public void Fade(ref float value, float delta)
    {
        elapsed += delta;
        value = ease?.Invoke(start, distance, elapsed, time) ?? value;
        Fading = elapsed < time;
    }
}
