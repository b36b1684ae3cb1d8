using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class ColorFader : Script
{
    public FadeColorSettings? settings;
    public bool inPause;
    public Renderer? rendererComponent;
    public List<Renderer>? childRenderers;
    public bool renderersInitialized;
    public GetColorFade? linkedTime;
    public float time;
    public float time2;
    public bool fadeChildren;
    public Color color;
    public Color start;
    public bool fading;
    public bool flash;
    public bool blink;
    public bool reverting;
    public bool useCurrent;
    public int currentIndex;
    public List<Color>? currentColors;
    public bool useShared;
    public string materialProperty = "_Color";
    public bool isFloat;
    public DisplayText? displayText;
    public Color displayTextStart;

    public void Fade(FadeColorSettings settings, bool fadeChildren, bool shared, string matProp, bool iflo) => throw new NotImplementedException();

    public void Flash(FadeColorSettings settings, bool fadeChildren, bool shared, string matProp, bool iflo) => throw new NotImplementedException();

    public void Blink(FadeColorSettings settings, bool fadeChildren) => throw new NotImplementedException();

    public void StopBlink() => throw new NotImplementedException();

    public event GetColorFade LinkedTime { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public void OneTimeInit() => throw new NotImplementedException();

    public void StoreCurrentColors() => throw new NotImplementedException();

    public void RestoreCurrentColors() => throw new NotImplementedException();

    public void Clear(bool initRenderers) => throw new NotImplementedException();
}

public delegate void GetColorFade(ref float time, ref bool reverting);
