using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Several labels that are placed, moved and drawn together.</summary>
public abstract class LabelGroup : BaseLabel
{
    private List<BaseLabel> labels = [];

    public override int Length => 0;

    /// <summary>Whether the group shows nothing, because it and the groups in it contain no other labels.</summary>
    internal bool IsEmpty => labels.TrueForAll(static label => label is LabelGroup { IsEmpty: true });

    /// <summary>
    /// Sets the group's labels, and makes its area just large enough for them. If there are no labels, the area stays the same.
    /// </summary>
    protected void Hold(List<BaseLabel> labels) => Hold(labels, labels is [var first, ..] ? first.bounds : bounds);

    /// <param name="least">The minimum area of the group. It is enlarged to include all labels.</param>
    protected void Hold(List<BaseLabel> labels, Rect least)
    {
        (this.labels, bounds) = (labels, least);
        foreach (var label in labels)
            CheckLabelBounds(label);
    }

    public override void Show(GuiStyle style, int length)
    {
        foreach (var label in labels)
            label.Show(style, length);
    }

    public override void ShowAt(Vector2 position, GuiStyle style)
    {
        foreach (var label in labels)
            label.ShowAt(position, style);
    }

    public override void ChangeX(float add)
    {
        bounds.X += add;
        foreach (var label in labels)
            label.ChangeX(add);
    }

    public override void ChangeY(float add)
    {
        bounds.Y += add;
        foreach (var label in labels)
            label.ChangeY(add);
    }

    public override void SetSize(float width, float height)
    {
        base.SetSize(width, height);
        if (allowResize)
            foreach (var label in labels)
                label.SetSize(width, height);
    }

    public override void SetHeight(float height)
    {
        base.SetSize(bounds.Width, height);
        if (allowResize)
            foreach (var label in labels)
                label.SetHeight(height);
    }

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash = false, bool poolUnregister = false)
    {
        foreach (var label in labels)
            label.CreateObject(box, parent, addNoFlash, poolUnregister);
    }

    public override void NewUITyping(int length, bool show)
    {
        foreach (var label in labels)
            label.NewUITyping(length, show);
    }

    /// <summary>Returns the choice that the player can drag from a position; null if there is none.</summary>
    protected ChoiceContent? FindDrag(Vector2 position)
    {
        if (bounds.Contains(position))
            foreach (var label in labels)
                if (label.bounds.Contains(position) && label.GetDragOnPosition(position) is { } choice)
                    return choice;
        return null;
    }
}

/// <summary>Several labels that share a tooltip.</summary>
public class TooltipLabel : LabelGroup
{
    private IContentSimple? tooltip;

    public TooltipLabel(IContentSimple? tooltip, List<BaseLabel> labels) => Update(tooltip, labels);

    public void Update(IContentSimple? tooltip, List<BaseLabel> labels)
    {
        this.tooltip = tooltip;
        Hold(labels);
    }

    public override ChoiceContent? GetDragOnPosition(Vector2 position) => FindDrag(position);

    public override IContentSimple? GetTooltip(Vector2 position) => bounds.Contains(position) ? tooltip : null;
}
