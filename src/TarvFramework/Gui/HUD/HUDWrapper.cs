using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>HUD elements inside a choice or a dialogue.</summary>
public abstract class HUDWrapper(HUDElement[]? elements = null)
{
    /// <summary>In drawing order.</summary>
    protected HUDElement[] hudElement = elements ?? [];

    /// <summary>What the last layout showed.</summary>
    protected readonly List<MultiHUDContent> hudContent = [];
    private bool isLaidOut;

    // Told when the content must be laid out anew; false when nothing can change.

    public virtual bool RegisterDisplayUpdate(Notify notify) => false;

    public virtual bool UnregisterDisplayUpdate(Notify notify) => false;

    /// <summary>Without what the elements are about, nothing is laid out.</summary>
    private protected virtual bool HasSubject => Subject != null;

    /// <summary>Whose click it is on an element.</summary>
    private protected virtual Combatant? Subject => null;

    private protected virtual void Lay(MultiHUDContent content, GUIBox box, Rect area, Rect previous) =>
        content.UpdateContent(Subject, box, area, previous);

    /// <summary>Lays the elements out; the area can grow to their size.</summary>
    public virtual void CreateHUDContent(GUIBox box, bool adjustWidth, bool adjustHeight, ref Rect bounds)
    {
        if (!HasSubject || hudElement.Length == 0)
            return;
        hudContent.Clear();
        isLaidOut = true;
        var area = new Rect(Vector2.Zero, bounds.Size);
        var (previous, bottom) = (area, 0f);
        foreach (var element in hudElement)
        {
            var content = new MultiHUDContent(element);
            Lay(content, box, area, previous);
            if (!content.HasLabels)
                continue;
            previous = content.Bounds;
            bottom = MathF.Max(bottom, previous.YMax);
            hudContent.Add(content);
        }
        // What is given in percent needs the height that came of it.
        area.Height = bottom;
        previous = area;
        foreach (var content in hudContent)
        {
            content.RecalculateSize(area, previous);
            previous = content.Bounds;
            if (adjustWidth)
                bounds.Width = MathF.Max(bounds.Width, previous.XMax);
            if (adjustHeight)
                bounds.Height = MathF.Max(bounds.Height, previous.YMax);
        }
    }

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

    /// <returns>True once there are elements, also where none of them takes the click.</returns>
    public virtual bool CheckClick(Vector2 position)
    {
        for (var i = hudContent.Count - 1; i >= 0; i--)
            if (hudContent[i].Bounds.Contains(position) && hudContent[i].Setting.CheckClick(Subject, position))
                break;
        return isLaidOut;
    }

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
