using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// What passes with time: its frame, its displays and its death.
public partial class Combatant
{
    /// <summary>Writing changes nothing else, so this is also how it is revived.</summary>
    public bool Dead { get; set; }

    /// <summary>Which status effect a display for a single one shows.</summary>
    public int HUDEffectIndex { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public Color HUDColor => throw new NotImplementedException();

    /// <param name="time">Seconds of the game.</param>
    /// <param name="battleTime">Seconds of the battle, which can run at another speed.</param>
    public void Tick(float time, float battleTime) => throw new NotImplementedException();

    /// <summary>Answers whether one of its control maps has acted.</summary>
    public bool ControlMapTick() => throw new NotImplementedException();

    public void OpenHUD() => throw new NotImplementedException();

    public void ClearHUD() => throw new NotImplementedException();

    public void CheckHUD() => throw new NotImplementedException();

    public void HUDNextEffect() => throw new NotImplementedException();

    /// <param name="blink">Repeat until <see cref="HUDStopFade"/>.</param>
    public void HUDStartFade(FadeColorSettings? f, bool blink) => throw new NotImplementedException();

    public void HUDStopFade() => throw new NotImplementedException();

    public void HUDDoFade() => throw new NotImplementedException();

    public bool IsHUDFade() => throw new NotImplementedException();

    /// <summary>Answers whether it dies now.</summary>
    public bool CheckDeath() => throw new NotImplementedException();

    /// <summary>Dead from now on; the action that shows it is still to come.</summary>
    public void Death() => throw new NotImplementedException();

    /// <summary>For the death action, at its end.</summary>
    public void Died() => throw new NotImplementedException();

    /// <summary>Adds what its defeat yields.</summary>
    public void GetLoot(List<IShortcut> list, bool useAddType) => throw new NotImplementedException();
}
