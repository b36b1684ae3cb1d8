using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Lends its clock to other faders, so that they blink in step.</summary>
public delegate void GetColorFade(ref float time, ref bool reverting);

/// <summary>
/// Fades the colour of an object's materials, sprites and flying texts: once, there and back, or until it is stopped. It is
/// enabled while it fades.
/// </summary>
public class ColorFader : Script, ITimedChange
{
    // Each thing that fades, and the colour that it comes from.
    private readonly List<(EngineObject Thing, Color Start)> fading = [];
    private readonly List<(EngineObject Thing, Color Color)> stored = [];
    private List<Component>? known;

    private FadeColorSettings? settings;
    private string property = "_Color";
    private bool isFloat, isShared, withChildren, returns, repeats, isReverting;
    private float time, length;

    /// <summary>Another's clock instead of its own.</summary>
    public GetColorFade? LinkedTime { get; set; }

    protected virtual float Delta => Tarv.Game.DeltaTime;

    /// <param name="shared">Changes the materials of all objects that use them, not own copies.</param>
    /// <param name="matProp">The property of the materials that fades.</param>
    /// <param name="isFloat">The property is a number, which fades as the colour's alpha.</param>
    public void Fade(FadeColorSettings settings, bool fadeChildren = false, bool shared = false, string matProp = "_Color", bool isFloat = false) =>
        Begin(settings, fadeChildren, shared, matProp, isFloat, settings.time);

    /// <summary>There and back, in the time of the settings.</summary>
    public void Flash(FadeColorSettings settings, bool fadeChildren = false, bool shared = false, string matProp = "_Color", bool isFloat = false)
    {
        Begin(settings, fadeChildren, shared, matProp, isFloat, settings.time / 2);
        // Only now: to begin asks whether the former fade was still to return.
        returns = true;
    }

    /// <summary>Each way takes the time of the settings.</summary>
    public void Blink(FadeColorSettings settings, bool fadeChildren = false)
    {
        Begin(settings, fadeChildren, shared: false, "_Color", isFloat: false, settings.time);
        returns = repeats = true;
    }

    /// <summary>Also puts the colours back.</summary>
    public void StopBlink()
    {
        if (!repeats)
            return;
        PutBack();
        Stop();
    }

    private void Begin(FadeColorSettings settings, bool fadeChildren, bool shared, string matProp, bool isFloat, float length)
    {
        PutBack();
        (this.settings, withChildren, isShared, property, this.isFloat) = (settings, fadeChildren, shared, matProp, isFloat);
        (this.length, time) = (length, 0);
        returns = repeats = isReverting = false;
        var start = Color.White;
        settings.GetStart(ref start);
        fading.Clear();
        foreach (var thing in FindThings())
            fading.Add((thing, settings.fromCurrent ? GetColor(thing) : start));
        // Whoever restores the colours means those from before the fade.
        if (settings.fromCurrent)
        {
            stored.Clear();
            stored.AddRange(fading);
        }
        Enabled = true;
    }

    protected override void EveryFrame() => Go(Delta);

    void ITimedChange.EndIfDue()
    {
        const float Rounding = 1e-4f;
        var longest = ITimedChange.Lag * Delta + Rounding;
        if (Enabled && LinkedTime == null && !WillTurn && time + longest >= length)
            Go(longest);
    }

    private bool WillTurn => isReverting ? repeats : returns;

    private void Go(float delta)
    {
        if (settings == null || Tarv.Game.Paused)
            return;
        if (LinkedTime != null)
            LinkedTime(ref time, ref isReverting);
        else
            time += delta;
        foreach (var (thing, start) in fading)
        {
            if (!thing.IsAlive())
                continue;
            var color = GetColor(thing);
            _ = isReverting ? settings.RevertFade(ref color, start, time, length) : settings.Fade(ref color, start, time, length);
            SetColor(thing, color);
        }
        if (time < length)
            return;
        if (WillTurn)
            (isReverting, time) = (!isReverting, time - length);
        else
        {
            stored.Clear();
            Stop();
        }
    }

    private void Stop()
    {
        settings = null;
        returns = repeats = isReverting = Enabled = false;
    }

    /// <summary>What was on its way there and back is back; else the next flash would take its tint for the colour to return to.</summary>
    private void PutBack()
    {
        if (settings == null || !returns)
            return;
        foreach (var (thing, start) in fading)
        {
            if (!thing.IsAlive())
                continue;
            var color = GetColor(thing);
            settings.RevertFade(ref color, start, 0, 0);
            SetColor(thing, color);
        }
    }

    #region Colours that are kept

    /// <summary>Looks for the object's renderers once and for all.</summary>
    public void OneTimeInit() => known = FindParts();

    /// <summary>Once, until they are restored or a fade has ended.</summary>
    public void StoreCurrentColors()
    {
        if (stored.Count > 0)
            return;
        foreach (var thing in FindThings())
            stored.Add((thing, GetColor(thing)));
    }

    public void RestoreCurrentColors()
    {
        foreach (var (thing, color) in stored)
            if (thing.IsAlive())
                SetColor(thing, color);
    }

    #endregion

    #region What has a colour: sprites, flying texts, and all other renderers' materials

    private List<Component> FindParts() => [.. WorldObject.AllInChildren<Renderer>(), .. WorldObject.AllInChildren<DisplayText>()];

    private IEnumerable<EngineObject> FindThings()
    {
        foreach (var part in known ?? FindParts())
        {
            if (!part.IsAlive() || !withChildren && part.WorldObject != WorldObject)
                continue;
            if (part is not Renderer renderer || HasOwnColor(part))
                yield return part;
            else
                foreach (var material in isShared ? renderer.SharedMaterials : renderer.Materials)
                    if (material.IsAlive() && material.Has(property))
                        yield return material;
        }
    }

    private bool HasOwnColor(Component part) => part is SpriteRenderer && !isFloat && property == "_Color";

    private Color GetColor(EngineObject thing) => thing switch
    {
        SpriteRenderer sprite => sprite.Color,
        DisplayText text => text.Color,
        Material material => isFloat ? new(0, 0, 0, material.GetFloat(property)) : material.GetColor(property),
        _ => default,
    };

    private void SetColor(EngineObject thing, Color color)
    {
        switch (thing)
        {
            case SpriteRenderer sprite:
                sprite.Color = color;
                break;
            case DisplayText text:
                text.Color = color;
                break;
            case Material material when isFloat:
                material.SetFloat(property, color.A);
                break;
            case Material material:
                material.SetColor(property, color);
                break;
        }
    }

    #endregion
}

/// <summary>The fader of events.</summary>
public class EventFader : ColorFader;

/// <summary>The fader of selected targets, which blinks on when the game's own time stands still.</summary>
public class TargetBlinker : ColorFader
{
    protected override float Delta => Clock.RealDelta;
}
