using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The frame of a HUD element: the box and the picture behind its labels, and whether its edges cut the labels off.</summary>
/// <param name="Box">Whether the skin's box is drawn behind the labels.</param>
/// <param name="NoFlash">Whether the labels keep their colour while the HUD flashes.</param>
/// <param name="OutsideBounds">Whether labels in the immediate-mode GUI can extend beyond the element without
/// being cut off. On the canvas they always can.</param>
internal readonly record struct HUDFrame(bool Box, bool NoFlash, bool OutsideBounds, DisplayImage? Background)
{
    /// <summary>
    /// Whether the labels' positions are relative to the upper left corner of the HUD's whole content. Otherwise they are relative to the
    /// corner of their element, whose edges then cut the labels off.
    /// </summary>
    public bool CountsFromContent => OutsideBounds || Tarv.GUI.IsNewUI;

    /// <summary>Enlarges an element's area to include the background picture. Does nothing if there is no such picture.</summary>
    /// <param name="expands">Whether to enlarge the element in the immediate-mode GUI too. On the canvas it is always enlarged.</param>
    public void Expand(ref Rect bounds, bool expands)
    {
        if (Background != null && (expands || Tarv.GUI.IsNewUI))
            bounds.Size = Vector2.Max(bounds.Size, Background.bounds.Position + Background.bounds.Size);
    }

    /// <summary>Draws an element in the immediate-mode GUI.</summary>
    /// <param name="way">An offset that is added to the element's position.</param>
    public void Show(List<BaseLabel>? labels, Rect bounds, GuiStyle style, Vector2 way = default)
    {
        bounds.Position += way;
        if (Box)
            Gui.Box(bounds, "");
        Background?.Show(bounds.Position);
        if (labels == null)
            return;
        if (!OutsideBounds)
            Gui.BeginGroup(bounds);
        foreach (var label in labels)
            if (OutsideBounds && way != Vector2.Zero)
                label.ShowAt(way, style);
            else
                label.Show(style);
        if (!OutsideBounds)
            Gui.EndGroup();
    }

    /// <summary>Creates an element's objects on the canvas.</summary>
    /// <param name="keeper">The box that later returns the objects to the pool; null to keep them as long as their parent exists.</param>
    public void CreateObjects(GUIBox box, GUIBox? keeper, List<BaseLabel>? labels, Rect bounds, WorldObject parent)
    {
        if (Box && box.Skins.contentBoxPrefab.Alive() is { } template)
        {
            var made = UIHelper.InstantiateObject(template, "HUD Element Box", bounds, parent);
            keeper?.uiComponent.Alive()?.AddPrefab(template, made);
        }
        Background?.Create(bounds.Position)?.CreateObject(keeper, parent);
        if (labels != null)
            foreach (var label in labels)
                label.CreateObject(keeper, parent, NoFlash);
    }
}
