using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// The labels of a HUD element. If the element cuts off labels at its edges, their positions are relative to the element.
/// Otherwise they are relative to the content of the HUD's box.
/// </summary>
public class MultiHUDContent(HUDElement setting)
{
    private List<BaseLabel>? labels;
    private Rect bounds;

    /// <summary>
    /// The areas of the HUD's whole content and of the previous element. The element's position is measured from one of them.
    /// </summary>
    private (Rect Content, Rect Previous) around;

    public HUDElement Setting => setting;

    public Rect Bounds => bounds;

    /// <summary>Whether the element shows anything.</summary>
    public bool HasLabels => labels != null;

    // Each UpdateContent method creates the labels again, for a different kind of content, such as a combatant or an interaction.

    public void UpdateContent(GUIBox box, Rect contentBounds, Rect previousBounds) => UpdateContent((Combatant?)null, box, contentBounds, previousBounds);

    public void UpdateContent(Combatant? combatant, GUIBox box, Rect contentBounds, Rect previousBounds) =>
        Lay(World.Current.IsPlaying ? setting.CreateLabels(box, combatant, Begin(contentBounds, previousBounds))
            : setting.CreateLabelsEditor(box, combatant, Begin(contentBounds, previousBounds)));

    public void UpdateContent(Combatant? combatant, bool isBestiary, GUIBox box, Rect contentBounds, Rect previousBounds)
    {
        if (setting is HUDStatus status)
            Lay(status.CreateLabels(box, combatant, isBestiary, Begin(contentBounds, previousBounds)));
        else
            UpdateContent(combatant, box, contentBounds, previousBounds);
    }

    public void UpdateContent(BaseInteraction? interaction, GUIBox box, Rect contentBounds, Rect previousBounds)
    {
        if (setting is HUDInteraction element)
            Lay(World.Current.IsPlaying ? element.CreateLabels(box, interaction, Begin(contentBounds, previousBounds))
                : element.CreateLabelsEditor(box, interaction, Begin(contentBounds, previousBounds)));
        else
            UpdateContent(box, contentBounds, previousBounds);
    }

    public void UpdateContent(IShortcut? shortcut, Combatant? combatant, GUIBox box, Rect contentBounds, Rect previousBounds)
    {
        if (setting is HUDLevelPoints points)
            Lay(points.CreateLabels(box, shortcut, combatant, Begin(contentBounds, previousBounds)));
        else
            UpdateContent(box, contentBounds, previousBounds);
    }

    public void UpdateContent(ResearchItem item, Combatant? combatant, GUIBox box, Rect contentBounds, Rect previousBounds)
    {
        if (setting is HUDResearchItem research)
            Lay(research.CreateLabels(box, item, combatant, Begin(contentBounds, previousBounds)));
        else
            UpdateContent(box, contentBounds, previousBounds);
    }

    /// <summary>
    /// Calculates where the element is. Returns an area of the same size that begins at (0, 0), since the
    /// positions of the labels are relative to the element.
    /// </summary>
    private Rect Begin(Rect contentBounds, Rect previousBounds)
    {
        around = (contentBounds, previousBounds);
        bounds = setting.bounds.GetBounds(contentBounds, previousBounds);
        return new(Vector2.Zero, bounds.Size);
    }

    private void Lay(List<BaseLabel>? made)
    {
        labels = made is { Count: > 0 } ? made : null;
        FitSize();
    }

    /// <summary>Places the element and its labels again, once the size of the HUD's whole content is known.</summary>
    public void RecalculateSize(Rect contentBounds, Rect previousBounds)
    {
        around = (contentBounds, previousBounds);
        Refit(setting.bounds.isPercentHeight);
    }

    /// <param name="setsHeight">Whether to make the labels as tall as the element.</param>
    protected void Refit(bool setsHeight)
    {
        if (setting.Frame.CountsFromContent)
            Move(-bounds.Position);
        bounds = setting.bounds.GetBounds(around.Content, around.Previous);
        if (setsHeight && labels != null)
            foreach (var label in labels)
                label.SetHeight(bounds.Height);
        FitSize();
    }

    private void FitSize()
    {
        var size = labels == null ? Vector2.Zero : Arrange(labels);
        if (setting.bounds.adjustWidth)
            bounds.Width = size.X;
        if (setting.bounds.adjustHeight)
            bounds.Height = size.Y;
        setting.Frame.Expand(ref bounds, setting.expandBoundsBG);
        setting.bounds.ApplyAnchor(ref bounds);
        if (setting.Frame.CountsFromContent)
            Move(bounds.Position);
    }

    /// <summary>Returns how far the labels extend to the right and down. An override can move the labels first.</summary>
    protected virtual Vector2 Arrange(List<BaseLabel> labels)
    {
        var size = Vector2.Zero;
        foreach (var label in labels)
            size = Vector2.Max(size, label.bounds.Position + label.bounds.Size);
        return size;
    }

    internal void MoveDown(float way)
    {
        bounds.Y += way;
        if (setting.Frame.CountsFromContent)
            Move(new(0, way));
    }

    private void Move(Vector2 way)
    {
        if (labels == null)
            return;
        foreach (var label in labels)
        {
            label.ChangeX(way.X);
            label.ChangeY(way.Y);
        }
    }

    /// <summary>Draws the element in the immediate-mode GUI.</summary>
    public void Show(GuiStyle style) => setting.Frame.Show(labels, bounds, style);

    /// <summary>Creates the element's objects on the canvas.</summary>
    public void CreateObjects(GUIBox box, WorldObject parent) => setting.Frame.CreateObjects(box, box, labels, bounds, parent);

    #region Finding what is at a position

    public IContentSimple? GetTooltip(Vector2 position)
    {
        if (Enter(ref position))
            foreach (var label in labels!)
                if (label.GetTooltip(position) is { } tooltip)
                    return tooltip;
        return null;
    }

    public virtual ChoiceContent? GetDragOnPosition(Vector2 position) => bounds.Contains(position) ? FindDrag(position) : null;

    protected ChoiceContent? FindDrag(Vector2 position)
    {
        position = ToLabels(position);
        foreach (var label in labels ?? [])
            if (label.GetDragOnPosition(position) is { } choice)
                return choice;
        return null;
    }

    public bool CheckDrop(Combatant? combatant, DragInfo drag, Vector2 position)
    {
        if (Enter(ref position))
            foreach (var label in labels!)
                if (label.CheckDrop(combatant, drag, position))
                    return true;
        return false;
    }

    private bool Enter(ref Vector2 position)
    {
        if (labels == null || !bounds.Contains(position))
            return false;
        position = ToLabels(position);
        return true;
    }

    /// <summary>Converts a position in the content of the HUD's box into the coordinates of the labels.</summary>
    private Vector2 ToLabels(Vector2 position) => setting.Frame.CountsFromContent ? position : position - bounds.Position;

    #endregion
}
