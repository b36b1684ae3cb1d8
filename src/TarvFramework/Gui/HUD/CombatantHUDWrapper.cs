/*
 * Gives HUD wrappers one common set of calls for display updates, clicks, tooltips, ticks and
 * drops. The methods are virtual rather than abstract, so a subclass compiles without overriding
 * them; CombatantHUDWrapper overrides only CheckClick and adds public state about one combatant.
 */
using System;
using System.Numerics;

namespace TarvFramework;

public abstract class HUDWrapper
{
    public virtual bool RegisterDisplayUpdate(Notify notify) => throw new NotImplementedException();

    public virtual bool UnregisterDisplayUpdate(Notify notify) => throw new NotImplementedException();

    public virtual bool CheckClick(Vector3 position, Area area) => throw new NotImplementedException();

    public virtual IContentSimple GetTooltip(Vector3 position) => throw new NotImplementedException();

    public virtual bool CheckTickUpdate() => throw new NotImplementedException();

    public virtual bool CheckDrop(DragInfo drag, Vector3 position) => throw new NotImplementedException();
}

public class CombatantHUDWrapper : HUDWrapper
{
    public Combatant? combatant;
    public bool isBestiary;
    public bool isUpdateTurnOrder;
    public bool isUpdatePreviewBlink;
    public bool isCheckTickUpdate;
    public bool isUpdateCombatantConsole;
    /// <summary>
    /// Starts with length 0, so even index 0 is out of range until a longer array is assigned.
    /// </summary>
    public bool[] elementDisplayed = [];

    public Combatant Combatant => throw new NotImplementedException();

    public override bool CheckClick(Vector3 position, Area area) => throw new NotImplementedException();
}
