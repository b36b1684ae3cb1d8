using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// A method that sets how long a fade has been running, in seconds, and whether it is fading back.
/// Faders that use the same method blink together.
/// </summary>
public delegate void GetColorFade(ref float time, ref bool reverting);

/// <summary>
/// Fades the colours of an object's materials, sprites and floating texts. It can fade to a
/// colour, flash once, or blink until it is stopped.
/// </summary>
public class ColorFader : Script, ITimedChange
{
    // The materials, sprites and texts in the current fade, each with the colour from which it starts.
    private readonly List<(EngineObject Thing, Color Start)> fading = [];

    // The colours that RestoreCurrentColors restores.
    private readonly List<(EngineObject Thing, Color Color)> stored = [];
    private List<Component>? known;

    private FadeColorSettings? settings;
    private string property = "_Color";
    private bool isFloat, isShared, withChildren, returns, repeats, isReverting;
    private float time, length;

    /// <summary>
    /// Sets the time and direction of the fade every frame, so that several faders blink together;
    /// null if this fader measures its own time.
    /// </summary>
    public GetColorFade? LinkedTime { get; set; }

    protected virtual float Delta => Tarv.Game.DeltaTime;

    /// <param name="shared">Whether to change the shared materials, and so all objects that use them. Otherwise the
    /// object gets its own copies of the materials.</param>
    /// <param name="matProp">The material property to fade.</param>
    /// <param name="isFloat">Whether the property is a number instead of a colour. It then gets the alpha of the fading colour.</param>
    public void Fade(FadeColorSettings settings, bool fadeChildren = false, bool shared = false, string matProp = "_Color", bool isFloat = false) =>
        Begin(settings, fadeChildren, shared, matProp, isFloat, settings.time);

    /// <summary>Fades to the colour and back. Both directions together take the time in the settings.</summary>
    public void Flash(FadeColorSettings settings, bool fadeChildren = false, bool shared = false, string matProp = "_Color", bool isFloat = false)
    {
        Begin(settings, fadeChildren, shared, matProp, isFloat, settings.time / 2);
        // Set after Begin, because Begin first uses the previous fade's value of this field, and then resets it.
        returns = true;
    }

    /// <summary>Fades to the colour and back, repeatedly. Each direction takes the time in the settings.</summary>
    public void Blink(FadeColorSettings settings, bool fadeChildren = false)
    {
        Begin(settings, fadeChildren, shared: false, "_Color", isFloat: false, settings.time);
        returns = repeats = true;
    }

    /// <summary>Stops blinking and returns to the colours from which it started. Doesn't stop other fades.</summary>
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
        this.settings = settings;
        withChildren = fadeChildren;
        isShared = shared;
        property = matProp;
        this.isFloat = isFloat;
        (this.length, time) = (length, 0);
        returns = repeats = isReverting = false;
        var start = Color.White;
        settings.GetStart(ref start);
        fading.Clear();
        foreach (var thing in FindThings())
            fading.Add((thing, settings.fromCurrent ? GetColor(thing) : start));
        // Remembers the colours from before the fade, for RestoreCurrentColors.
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
        {
            isReverting = !isReverting;
            time -= length;
        }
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

    /// <summary>
    /// Restores the start colours if the current fade would have returned to them later. Without this method,
    /// the next fade would begin with half-faded colours.
    /// </summary>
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

    #region Remembered colours

    /// <summary>
    /// Finds the object's renderers and texts now, so that fades don't have to search for them each time.
    /// Renderers and texts that are added later don't fade.
    /// </summary>
    public void OneTimeInit() => known = FindParts();

    /// <summary>
    /// Remembers the current colours for <see cref="RestoreCurrentColors"/>, unless some are already remembered.
    /// A fade that runs to its end forgets them.
    /// </summary>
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

    #region Parts that have a colour: sprites, floating texts, and the materials of other renderers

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

/// <summary>The fader that events use.</summary>
public class EventFader : ColorFader;

/// <summary>The fader for selected targets. It uses real time, so slow motion doesn't slow it down.</summary>
public class TargetBlinker : ColorFader
{
    protected override float Delta => Clock.RealDelta;
}
