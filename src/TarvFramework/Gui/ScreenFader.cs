using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Covers the whole screen with a colour, for changes of scene and for flashes.</summary>
public class ScreenFader
{
    private static readonly PerWorld<ScreenFader> instance = new();

    private FadeColorSettings settings = new();
    private Color color, start;
    private Texture? white;
    private CanvasImage? image;

    /// <summary>Seconds since the current fade began. A flash consists of two fades.</summary>
    private float time;

    /// <summary>How long the current fade takes, in seconds.</summary>
    private float length;

    private bool isFading;

    /// <summary>Whether the colour fades away again as soon as the current fade has ended.</summary>
    private bool isFlash;
    private bool isReverting;

    // The instance is set first, so that code that the constructor calls can already use it.
    private ScreenFader()
    {
        instance.Value = this;
        TarvCore.Instance.Join(Turn.ScreenFader, Tick);
    }

    public static ScreenFader Instance => instance.Value ?? new ScreenFader();

    /// <summary>Stops a fade. The screen keeps its current colour.</summary>
    public void Clear() => isFading = isFlash = isReverting = false;

    /// <summary>Stops a fade and removes the colour from the screen.</summary>
    public void Reset()
    {
        Clear();
        color = default;
        UpdateImage();
    }

    public void FadeScreen(FadeColorSettings fade) => Begin(fade, fade.time);

    /// <summary>Fades to the end colour and back again. Each of the two fades takes half of the settings' time.</summary>
    public void FlashScreen(FadeColorSettings fade)
    {
        Begin(fade, fade.time / 2);
        isFlash = true;
    }

    private void Begin(FadeColorSettings fade, float length)
    {
        Clear();
        settings = fade;
        time = 0;
        this.length = length;
        isFading = true;
        start = fade.fromCurrent ? color : Color.Clear;
        fade.GetStart(ref start);
        // A fade may change only some of the colour channels. On a clear screen, the other channels would still have the values of an
        // earlier fade. So all channels are first set to the start colour.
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
        {
            time = 0;
            isReverting = isFlash;
            isFading = isFlash;
            isFlash = false;
        }
    }

    public void ShowGUI()
    {
        if (color.A <= 0)
            return;
        if (!white.IsAlive())
            white = MakeWhite();
        // The colour has to cover all other GUIs, and a GUI with a lower depth is drawn in front.
        Gui.Depth = -1000;
        using var frame = new BoxFrame();
        Gui.Matrix = TarvCore.Instance.FullScreenMatrix;
        Gui.Color = color;
        // Covers a bit more than the screen, since scaling can leave a gap at the edges.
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

    /// <summary>Creates the fader's image on the canvas.</summary>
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

/// <summary>Changes a number over time, for example a volume.</summary>
/// <param name="time">How long the change takes, in seconds.</param>
public class SimpleFader(EaseType interpolation, float time)
{
    private readonly Function? ease = Interpolate.Ease(interpolation);
    private float start, distance, elapsed;

    public bool Fading { get; private set; }

    public void Start(float start, float end)
    {
        this.start = start;
        distance = end - start;
        elapsed = 0;
        Fading = true;
    }

    public void Fade(ref float value, float delta)
    {
        elapsed += delta;
        value = ease?.Invoke(start, distance, elapsed, time) ?? value;
        Fading = elapsed < time;
    }
}
