using System;
using Halden;

namespace TarvFramework;

/// <summary>Lends its clock to other faders, so that they blink in step.</summary>
public delegate void GetColorFade(ref float time, ref bool reverting);

/// <summary>Fades the colour of an object's materials: once, there and back, or until it is stopped.</summary>
public class ColorFader : Script
{
    /// <summary>Another's clock instead of its own.</summary>
    public GetColorFade? LinkedTime { get; set; }

    public void Fade(FadeColorSettings settings, bool fadeChildren, bool shared, string matProp, bool isFloat) => throw new NotImplementedException();

    public void Flash(FadeColorSettings settings, bool fadeChildren, bool shared, string matProp, bool isFloat) => throw new NotImplementedException();

    public void Blink(FadeColorSettings settings, bool fadeChildren) => throw new NotImplementedException();

    /// <summary>Also puts the colours back.</summary>
    public void StopBlink() => throw new NotImplementedException();

    /// <summary>Looks for the object's renderers once and for all.</summary>
    public void OneTimeInit() => throw new NotImplementedException();

    public void StoreCurrentColors() => throw new NotImplementedException();

    public void RestoreCurrentColors() => throw new NotImplementedException();

    public void Clear(bool initRenderers) => throw new NotImplementedException();
}

/// <summary>The fader of events.</summary>
public class EventFader : ColorFader;

/// <summary>The fader of selected targets, which blinks in pauses too.</summary>
public class TargetBlinker : ColorFader;
