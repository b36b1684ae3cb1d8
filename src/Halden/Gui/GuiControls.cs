using System.Collections.Generic;
using System.Numerics;

namespace Halden;

internal enum ControlKind { None, Button, Slider, Text }

/// <summary>
/// Who a control is. Immediate controls are no objects, and others come and go around them: they are known by their
/// name or else by kind and place.
/// </summary>
/// <param name="Place">In the window's pixels; nothing for named ones, which may move.</param>
/// <param name="Turn">Counts those that are alike in all else.</param>
internal readonly record struct ControlId(ControlKind Kind, string Name, Rect Place, long Window, int Turn);

/// <summary>Which control was pressed and which one hears the keys, from pass to pass and from frame to frame.</summary>
internal sealed class GuiControls
{
    private readonly HashSet<ControlId> seen = [];
    private List<Sight> laidOut = [], laidOutBefore = [];
    private bool isLayout;

    /// <param name="Area">In the control's own group.</param>
    private readonly record struct Sight(ControlId Control, Rect Area);

    /// <summary>The control that was pressed and waits for its release.</summary>
    public ControlId Hot { get; set; }

    /// <summary>The control that hears the keys.</summary>
    public ControlId Focus { get; set; }

    public TextEditor Editor { get; } = new();

    /// <summary>For the next control.</summary>
    public string NextName { get; set; } = "";

    /// <summary>Gets the focus as soon as it appears.</summary>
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
        // A control that is gone must not keep the keyboard, nor one beside which somebody has pressed.
        if (kind == GuiEventKind.Repaint && !seen.Contains(Focus) || kind == GuiEventKind.Press && Hot != Focus)
            DropFocus();
    }

    public void DropFocus() => Focus = Editor.Control = default;

    /// <summary>A control that is no longer in its place may have moved with its group, as those of a dragged box do.</summary>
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
