using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The content of a box that shows a page about one combatant.</summary>
public class BestiaryHUDContent : GUIBoxContent
{
    /// <param name="portraitType">−1 means none.</param>
    public BestiaryHUDContent(Combatant? combatant, string name, int portraitType, IChoice? controller, List<HUDStatus>? element, bool showOkCancel) =>
        throw new NotImplementedException();

    public Combatant? Combatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Shows only what the bestiary knows.</summary>
    public bool UseBestiaryInfo { get; set; } = true;

    /// <summary>Shows another page in the same box.</summary>
    public void Update(Combatant? combatant, string name, int portraitType, IChoice? controller, List<HUDStatus>? element) =>
        throw new NotImplementedException();

    public void SetPortraitPosition(PortraitPosition? portraitPosition) => throw new NotImplementedException();

    /// <summary>Asks for a new layout.</summary>
    public void Recalculate() => throw new NotImplementedException();
}
