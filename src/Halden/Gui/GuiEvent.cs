using System.Numerics;

namespace Halden;

public enum GuiEventKind { Layout, Press, Release, Drag, Scroll, KeyDown, Repaint, Used }

/// <summary>The event that the GUI handles in the current pass. All passes use the same object.</summary>
public sealed class GuiEvent
{
    public GuiEventKind Kind { get; internal set; }

    /// <summary>Mouse button of a press, release or drag.</summary>
    public int Button { get; internal set; }

    /// <summary>How far the mouse wheel has turned, in notches, positive towards the player.</summary>
    public float Scroll { get; internal set; }
    public Key Key => Keystroke?.Key ?? Key.None;

    /// <summary>The character that the key types: a line feed for Enter, and '\0' for keys that type nothing.</summary>
    public char Character { get; internal set; }

    internal Keystroke? Keystroke { get; set; }

    /// <summary>Position of the pointer, in pixels from the window's upper left.</summary>
    internal Vector2 Pointer { get; set; }

    /// <summary>
    /// Position of the pointer in the same coordinates as the areas of controls: relative to the current
    /// group, and not yet scaled by the GUI's matrix.
    /// </summary>
    public Vector2 MousePosition => World.Current.Gui.ToLocal(Pointer);

    /// <summary>Marks the event as used, so that no later control reacts to it.</summary>
    public void Use()
    {
        if (Kind is not (GuiEventKind.Layout or GuiEventKind.Repaint))
            Kind = GuiEventKind.Used;
    }
}
