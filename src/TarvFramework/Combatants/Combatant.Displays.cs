using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The displays that belong to it alone, and how they look.
public partial class Combatant
{
    private List<HUD> displays = [];

    /// <summary>The displays show only while it is seen.</summary>
    private Renderer? renderer;

    // What the last look at its displays found; −2 before the first.
    private float lastCheckTime;
    private int lastFaction = -2;
    private bool wasPlayersEnemy;
    private float effectTime;

    private FadeColorSettings? fade;
    private Color fadeStart = Color.White;
    private float fadeTime;
    private bool blinks;
    private bool fadesBack;

    /// <summary>Which status effect a display for a single one shows.</summary>
    public int HUDEffectIndex { get; set => field = value < Status.GetHUDEffectsCount() ? value : 0; }

    public Color HUDColor { get; private set; } = Color.White;

    private void TickDisplays()
    {
        HUDDoFade();
        HUDNextEffect();
        if (!SpawnedObject.IsAlive())
            return;
        if (lastCheckTime == 0 || Clock.Now - lastCheckTime > Tarv.MenuSettings.hudCheckTime)
            CheckHUD();
        foreach (var display in displays)
        {
            var isInRange = display.InPlayerRange;
            display.Settings.settings.CheckPlayerRangeStatus(this, ref isInRange);
            display.InPlayerRange = isInRange;
            display.Visible = isInRange && renderer.IsAlive() && renderer.IsSeen && display.Settings.settings.CheckCombatant(this);
            display.Tick();
            if (display.ResetIndividual)
                display.SetCombatant(this);
        }
    }

    public void OpenHUD()
    {
        displays = Tarv.HUDs.Create(true, lastFaction);
        foreach (var display in displays)
            display.SetCombatant(this);
    }

    public void ClearHUD()
    {
        foreach (var display in displays)
            display.CloseHUD();
        displays.Clear();
    }

    /// <summary>Others may be due when it has changed sides.</summary>
    public void CheckHUD()
    {
        if (!SpawnedObject.IsAlive())
            return;
        // A part of the body can be switched off, and the displays would go with it.
        if (!IsShown(renderer))
            renderer = GetRealRootObject()!.AllInChildren<Renderer>().Find(IsShown) ?? renderer;
        lastCheckTime = Clock.Now;
        var isEnemy = IsEnemy(Tarv.Game.ActiveGroup.Leader);
        if (lastFaction == Group.FactionID && wasPlayersEnemy == isEnemy)
            return;
        (lastFaction, wasPlayersEnemy) = (Group.FactionID, isEnemy);
        ClearHUD();
        OpenHUD();
        FireHUDUpdate();
    }

    private static bool IsShown(Renderer? renderer) => renderer.IsAlive() && renderer.IsActiveAndEnabled;

    /// <summary>Shows the next of several effects when the present one had its time.</summary>
    public void HUDNextEffect()
    {
        if (Status.Effects.Count < 2)
            return;
        effectTime -= Clock.Delta;
        if (effectTime > 0)
            return;
        HUDEffectIndex++;
        effectTime = Tarv.MenuSettings.hudSETime;
        FireHUDUpdate();
    }

    /// <param name="blink">Repeat until <see cref="HUDStopFade"/>.</param>
    public void HUDStartFade(FadeColorSettings? settings, bool blink = false)
    {
        HUDStopFade();
        (fade, blinks) = (settings, blink);
        if (settings == null)
            return;
        fadeStart = Color.White;
        settings.GetStart(ref fadeStart);
        HUDColor = fadeStart;
    }

    public void HUDStopFade()
    {
        (fade, fadeTime, fadesBack) = (null, 0, false);
        HUDColor = Color.White;
    }

    /// <summary>There and back, each in half the time.</summary>
    public void HUDDoFade()
    {
        if (fade == null)
            return;
        fadeTime += Clock.Delta;
        var color = HUDColor;
        var hasEnded = fadesBack
            ? fade.RevertFade(ref color, fadeStart, fadeTime, fade.time * 0.5f)
            : fade.Fade(ref color, fadeStart, fadeTime, fade.time * 0.5f);
        HUDColor = color;
        if (!hasEnded)
            return;
        fadeTime = 0;
        if (fadesBack && !blinks)
            fade = null;
        fadesBack = !fadesBack;
    }

    public bool IsHUDFade() => fade != null;
}
