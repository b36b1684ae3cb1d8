using System.Collections.Generic;
using System.Numerics;

namespace Halden;

internal enum ControlKind { None, Button, Slider, Text }

/// <summary>
/// Identifies a control of the immediate-mode GUI from one frame to the next. A control with a name is identified by
/// this name, and any other control by its kind and place.
/// </summary>
/// <param name="Place">For a control without a name, its rectangle in the window's pixels. Empty for a control with a
/// name, which stays the same control when it moves.</param>
/// <param name="Turn">Distinguishes controls that are otherwise identical: 0 for the first, 1 for the second, and so on.</param>
internal readonly record struct ControlId(ControlKind Kind, string Name, Rect Place, long Window, int Turn);

/// <summary>
/// Remembers which control of the immediate-mode GUI is pressed and which one receives the keys, since the controls aren't objects.
/// </summary>
internal sealed class GuiControls
{
    private readonly HashSet<ControlId> seen = [];
    private List<SeenControl> laidOut = [], laidOutBefore = [];
    private bool isLayout;

    /// <param name="Area">The control's rectangle, relative to the GUI group that contains the control.</param>
    private readonly record struct SeenControl(ControlId Control, Rect Area);

    /// <summary>The control that was pressed and hasn't been released yet.</summary>
    public ControlId Hot { get; set; }

    /// <summary>The control that receives the keys.</summary>
    public ControlId Focus { get; set; }

    public TextEditor Editor { get; } = new();

    /// <summary>Name for the next control; empty for none.</summary>
    public string NextName { get; set; } = "";

    /// <summary>Name of a control that receives the keys as soon as it appears; empty for none.</summary>
    public string WantedFocus { get; set; } = "";

    public bool IsTyping => Focus != default && Editor.Control == Focus;

    public ControlId Next(ControlKind kind, Rect area, Rect pixels, long window)
    {
        var control = NextName != "" ? new ControlId(kind, NextName, default, 0, 0) : new ControlId(kind, "", pixels, window, 0);
        NextName = "";
        while (!seen.Add(control))
            control = control with { Turn = control.Turn + 1 };
        if (control.Name != "" && control.Name == WantedFocus)
            (Focus, WantedFocus) = (control, "");
        if (isLayout)
            laidOut.Add(new(control, area));
        return control;
    }

    public void BeginPass(GuiEventKind kind)
    {
        seen.Clear();
        isLayout = kind == GuiEventKind.Layout;
        if (!isLayout)
            return;
        (laidOut, laidOutBefore) = (laidOutBefore, laidOut);
        laidOut.Clear();
    }

    public void EndPass(GuiEventKind kind)
    {
        if (isLayout)
        {
            if (Hot != default && !seen.Contains(Hot))
                Hot = Follow(Hot);
            if (Focus != default && !seen.Contains(Focus))
                Focus = Editor.Control = Follow(Focus);
        }
        // A control no longer receives keys when it disappears, or when the player presses somewhere else.
        if (kind == GuiEventKind.Repaint && !seen.Contains(Focus) || kind == GuiEventKind.Press && Hot != Focus)
            DropFocus();
    }

    public void DropFocus() => Focus = Editor.Control = default;

    /// <summary>
    /// Finds a control whose identity has changed because it has moved, for example in a box that is being dragged. Returns the
    /// new identity, or default if the control has disappeared.
    /// </summary>
    private ControlId Follow(ControlId control)
    {
        var (found, nearest) = (default(ControlId), float.MaxValue);
        var area = laidOutBefore.Find(sight => sight.Control == control).Area;
        foreach (var (other, otherArea) in laidOut)
        {
            if (other.Kind != control.Kind || other.Name != control.Name || otherArea != area || laidOutBefore.Exists(sight => sight.Control == other))
                continue;
            var way = Vector2.Distance(other.Place.Position, control.Place.Position);
            if (way < nearest)
                (found, nearest) = (other, way);
        }
        return found;
    }
}
