using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The HUDs that belong to this combatant alone, and their colours.
public partial class Combatant
{
    private List<HUD> displays = [];

    /// <summary>One of the combatant's renderers. The HUDs are visible only while the camera sees this renderer.</summary>
    private Renderer? renderer;

    // When CheckHUD last ran, and what it found: the combatant's faction (−2 before the first call), and
    // whether the combatant was an enemy of the player.
    private float lastCheckTime;
    private int lastFaction = -2;
    private bool wasPlayersEnemy;

    /// <summary>Seconds until <see cref="HUDEffectIndex"/> changes to the next status effect.</summary>
    private float effectTime;

    private FadeColorSettings? fade;
    private Color fadeStart = Color.White;
    private float fadeTime;
    private bool blinks;
    private bool fadesBack;

    /// <summary>The index of the status effect to show in HUDs that have room for only one. An index that is too high becomes 0.</summary>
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

    /// <summary>Replaces the combatant's HUDs if the combatant has changed sides, since each side can have HUDs of its own.</summary>
    public void CheckHUD()
    {
        if (!SpawnedObject.IsAlive())
            return;
        // The HUDs are visible only while the camera sees this renderer. If it is switched off,
        // another of the combatant's renderers replaces it.
        if (!IsShown(renderer))
            renderer = Figure.AllInChildren<Renderer>().Find(IsShown) ?? renderer;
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

    /// <summary>
    /// Called every frame. HUDs with room for only one status effect show the effects one after the other: this switches to the
    /// next effect when the current one has been shown long enough.
    /// </summary>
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

    /// <param name="blink">Whether to repeat the fade until <see cref="HUDStopFade"/> is called.</param>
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

    /// <summary>
    /// Called every frame: continues the fade that <see cref="HUDStartFade"/> has begun. The colour changes in the first
    /// half of the fade's time, and changes back in the second.
    /// </summary>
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
