using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A head-up display on the screen: it owns its boxes and keeps them in step with the game.</summary>
public class HUD
{
    /// <summary>Opens nothing yet.</summary>
    public HUD(HUDSetting setting) => throw new NotImplementedException();

    public HUDSetting Settings => throw new NotImplementedException();

    /// <summary>The boxes are open.</summary>
    public bool Displaying => throw new NotImplementedException();

    /// <summary>It was closed, and its combatant must be given again.</summary>
    public bool ResetIndividual => throw new NotImplementedException();

    /// <summary>Set in each frame by the combatant that it belongs to.</summary>
    public bool Visible { get; set; } = true;

    /// <summary>The player is near enough to the combatant; kept between two distances, so that nothing flickers.</summary>
    public bool InPlayerRange { get; set; }

    public void Tick() => throw new NotImplementedException();

    public void CloseHUD() => throw new NotImplementedException();

    public void CloseAndUnregister() => throw new NotImplementedException();

    public string GetTitle(IContentSimple? content) => throw new NotImplementedException();

    /// <summary>One box for each.</summary>
    public void SetCombatants(List<Combatant> list) => throw new NotImplementedException();

    public void SetCombatant(Combatant? c) => throw new NotImplementedException();

    public void SetInteraction(BaseInteraction? interaction) => throw new NotImplementedException();

    /// <summary>The boxes follow the object on the screen.</summary>
    public void SetTargetObject(WorldObject? obj, Vector3 offset) => throw new NotImplementedException();

    public bool CheckCursorOver() => throw new NotImplementedException();
}
