using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What surrounds the labels of an element in a HUD.</summary>
/// <param name="Box">The skin's box behind them.</param>
/// <param name="NoFlash">They keep their colour while the HUD flashes.</param>
/// <param name="OutsideBounds">They aren't cut off; only for the immediate GUI.</param>
internal readonly record struct HUDFrame(bool Box, bool NoFlash, bool OutsideBounds, DisplayImage? Background)
{
    /// <summary>The labels count from the content's corner; else from the element's, to which they are cut.</summary>
    public bool CountsFromContent => OutsideBounds || Tarv.GUI.IsNewUI;

    /// <summary>Makes room for the background.</summary>
    /// <param name="expands">On the canvas it always does.</param>
    public void Expand(ref Rect bounds, bool expands)
    {
        if (Background != null && (expands || Tarv.GUI.IsNewUI))
            bounds.Size = Vector2.Max(bounds.Size, Background.bounds.Position + Background.bounds.Size);
    }

    /// <summary>Draws an element in the immediate GUI.</summary>
    /// <param name="way">How far it is moved.</param>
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

    /// <summary>The same on the canvas.</summary>
    /// <param name="keeper">The box that gives the objects back; none for objects that live as long as their parent.</param>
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
