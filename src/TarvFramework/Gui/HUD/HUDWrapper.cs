using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>HUD elements inside a choice or a dialogue.</summary>
public abstract class HUDWrapper(HUDElement[]? elements = null)
{
    /// <summary>In drawing order.</summary>
    protected readonly HUDElement[] hudElement = elements ?? [];

    /// <summary>What the last layout showed.</summary>
    protected readonly List<MultiHUDContent> hudContent = [];

    // Told when the content must be laid out anew; false when nothing can change.

    public virtual bool RegisterDisplayUpdate(Notify notify) => false;

    public virtual bool UnregisterDisplayUpdate(Notify notify) => false;

    /// <summary>Lays the elements out; the area can grow to their size.</summary>
    public virtual void CreateHUDContent(
        GUIBox box, bool adjustWidth, bool adjustHeight, ref Rect bounds) => throw new NotImplementedException();

    /// <summary>Draws the elements in the immediate GUI.</summary>
    public void Show(GUIBox box, GuiStyle style)
    {
        foreach (var content in hudContent)
        {
            box.SetGUIColor(content.Setting.noFlash);
            content.Show(style);
        }
        box.SetGUIColor(false);
    }

    /// <summary>Makes the elements' objects on the canvas.</summary>
    public void CreateObjects(GUIBox box, WorldObject parent)
    {
        foreach (var content in hudContent)
            content.CreateObjects(box, parent);
    }

    public virtual bool CheckClick(Vector2 position) => throw new NotImplementedException();

    public virtual IContentSimple? GetTooltip(Vector2 position) => null;

    /// <summary>Asked in each frame: an element must appear or disappear.</summary>
    public virtual bool CheckTickUpdate() => false;

    public virtual bool CheckDrop(DragInfo drag, Vector2 position) => false;
}

/// <param name="isBestiary">Hides what the player doesn't know yet.</param>
public class CombatantHUDWrapper(Combatant combatant, HUDElement[] elements, bool isBestiary = false) : HUDWrapper(elements)
{
    public Combatant Combatant => combatant;

    public bool IsBestiary => isBestiary;

    public override bool RegisterDisplayUpdate(Notify notify) => throw new NotImplementedException();

    public override bool UnregisterDisplayUpdate(Notify notify) => throw new NotImplementedException();

    public override IContentSimple? GetTooltip(Vector2 position) => throw new NotImplementedException();

    public override bool CheckTickUpdate() => throw new NotImplementedException();

    public override bool CheckDrop(DragInfo drag, Vector2 position) => throw new NotImplementedException();
}
