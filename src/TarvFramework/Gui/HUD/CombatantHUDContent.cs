using System;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>A box that shows one combatant.</summary>
public class CombatantHUDContent : GUIBoxContent
{
    public CombatantHUDContent(HUDSetting template, CombatantHUDSetting setting) => throw new NotImplementedException();

    public CombatantHUDContent(HUDSetting template, TurnOrderHUDSetting setting) => throw new NotImplementedException();

    /// <summary>Keeps its combatant when the box closes.</summary>
    public CombatantHUDContent(HUDSetting template, LatestTurnHUDSetting setting) => throw new NotImplementedException();

    public Combatant? Combatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void SetPortraitPosition(PortraitPosition? portraitPosition) => throw new NotImplementedException();

    /// <summary>Lays the box out anew in the next frame.</summary>
    public void Recalculate() => throw new NotImplementedException();
}
