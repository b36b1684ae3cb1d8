using System.Numerics;

namespace Halden;

public enum GuiEventKind { Layout, Press, Release, Drag, Scroll, KeyDown, Repaint, Used }

/// <summary>What one pass of the GUI is about.</summary>
public sealed class GuiEvent
{
    public GuiEventKind Kind { get; internal set; }

    /// <summary>Mouse button of a press, release or drag.</summary>
    public int Button { get; internal init; }

    /// <summary>The turn of the wheel, positive towards the player.</summary>
    public float Scroll { get; internal init; }
    public Key Key { get; internal init; }

    /// <summary>What the key types; Enter types a line feed.</summary>
    public char Character { get; internal init; }

    /// <summary>In pixels from the window's upper left.</summary>
    internal Vector2 Pointer { get; init; }

    /// <summary>The pointer in the space of the current group and matrix.</summary>
    public Vector2 MousePosition => World.Current.Gui.ToLocal(Pointer);

    /// <summary>Nobody after the caller reacts to it.</summary>
    public void Use()
    {
        if (Kind is not (GuiEventKind.Layout or GuiEventKind.Repaint))
            Kind = GuiEventKind.Used;
    }
}
