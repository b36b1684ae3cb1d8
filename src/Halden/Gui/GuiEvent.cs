using System.Numerics;

namespace Halden;

public enum GuiEventKind { Layout, Press, Release, Drag, Scroll, KeyDown, Repaint, Used }

/// <summary>What one pass of the GUI is about. The next pass has other values in the same object.</summary>
public sealed class GuiEvent
{
    public GuiEventKind Kind { get; internal set; }

    /// <summary>Mouse button of a press, release or drag.</summary>
    public int Button { get; internal set; }

    /// <summary>The turn of the wheel, positive towards the player.</summary>
    public float Scroll { get; internal set; }
    public Key Key => Keystroke?.Key ?? Key.None;

    /// <summary>What the key types; Enter types a line feed.</summary>
    public char Character { get; internal set; }

    internal Keystroke? Keystroke { get; set; }

    /// <summary>In pixels from the window's upper left.</summary>
    internal Vector2 Pointer { get; set; }

    /// <summary>The pointer in the space of the current group and matrix.</summary>
    public Vector2 MousePosition => World.Current.Gui.ToLocal(Pointer);

    /// <summary>Nobody after the caller reacts to it.</summary>
    public void Use()
    {
        if (Kind is not (GuiEventKind.Layout or GuiEventKind.Repaint))
            Kind = GuiEventKind.Used;
    }
}
