using System;
using Halden;

namespace TarvFramework;

public class ScreenFader
{
    private static readonly PerWorld<ScreenFader> instance = new();

    // Registered first, since what it sets up already asks for it.
    private ScreenFader() => instance.Value = this;

    public static ScreenFader Instance => instance.Value ?? new ScreenFader();

    public FadeColorSettings settings = new(); // TODO starts as: the running fade
    public float time;
    public float time2;
    public Color color;
    public Color start;
    public Texture? texture;
    public Rect bounds;
    public bool fadingScreen;
    public bool flash;
    public bool reverting;
}

public class ImageFader : BaseData
{
    public TarvGUILayer? guiLayer;
    public int id; // TODO which kind of data?
    public BaseImage image = new(); // TODO starts as: the image definition
    public Rect bounds;
    public Rect boundsDistance;
    public Rect boundsStart;
    public bool isFadingPosition;
    public Color color = Color.White;
    public Color colorStart = Color.White;
    public bool fadeColorSettings;
    public bool isFadingColor;
    public float timeColor;

    public int ID => throw new NotImplementedException();

    public void SetPosition(Rect bounds) => throw new NotImplementedException();

    public void FadeToColor(bool fadeColorSettings) => throw new NotImplementedException();

    public void Tick(float t) => throw new NotImplementedException();

    public void ShowGUI() => throw new NotImplementedException();

    public void ClearObject() => throw new NotImplementedException();
}

public class SimpleFader
{
    public bool fading;
    public Function? ease;
    public float start;
    public float distance;
    public float time;
    public float time2;
}
