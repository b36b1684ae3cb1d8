using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>Keeps track of the selected canvas object. If there are several event systems, the one that was enabled last is used.</summary>
public sealed class EventSystem : Component
{
    private readonly List<PointerModule> modules = [];
    private PointerModule? active;
    private WorldObject? selected;
    private bool isSelecting;

    public static EventSystem Current => World.Current.Canvas.Events;

    /// <summary>
    /// Returns the canvas object that receives pointer events at this point of the window; null if there is none. The
    /// point is measured in pixels from the lower left corner.
    /// </summary>
    public static WorldObject? Under(System.Numerics.Vector2 pixel) => World.Current.Canvas.At(pixel)?.WorldObject;

    /// <summary>How far a pointer has to move before its press becomes a drag, in pixels.</summary>
    [field: Stored] public int DragThreshold { get; set; } = 10;

    /// <summary>Whether arrow keys and the stick move the selection, and the accept key uses the selected object.</summary>
    [field: Stored] public bool Navigates { get; set; } = true;

    /// <summary>
    /// The object that is selected at first, and again if the player presses an arrow key or the accept key while nothing is selected.
    /// </summary>
    [Living][field: Stored] public WorldObject? FirstSelected { get => field.Alive(); set; }

    /// <summary>
    /// The object that receives keys; null for none. Setting this notifies the old object and the new one. While they are
    /// being notified, the selection can't be changed again.
    /// </summary>
    [Living]
    public WorldObject? Selected
    {
        get => selected.IsAlive() && !selected.WillBeDestroyed ? selected : null;
        set
        {
            // Ignores changes by the handlers that are notified below. Otherwise two of them could keep changing the selection forever.
            if (value == selected || isSelecting)
                return;
            isSelecting = true;
            var old = selected;
            selected = value;
            CanvasHandlers.Tell<IDeselect, EventSystem>(old, this, static (listener, _) => listener.WhenDeselected());
            CanvasHandlers.Tell<ISelect, EventSystem>(value, this, static (listener, _) => listener.WhenSelected());
            isSelecting = false;
        }
    }

    /// <summary>Makes sure that the current press on an object doesn't count as a click when the pointer is released.</summary>
    public void ForgetPress(WorldObject pressed)
    {
        foreach (var pointer in World.Canvas.Pointers.Values)
            pointer.IsClick &= pointer.Pressed != pressed;
    }

    internal override void SwitchedOn() => World.Canvas.EventSystems.Add(this);

    internal override void SwitchedOff() => World.Canvas.EventSystems.Remove(this);

    internal void Run()
    {
        modules.Clear();
        WorldObject.GetAll(modules);
        if (modules.Count == 0)
            modules.Add(WorldObject.Add<PointerModule>());
        foreach (var module in modules)
            Ask(module, static module => { module.UpdateModule(); return true; });
        if (!active.IsAlive() || !modules.Contains(active) || !CanRun(active))
            Activate(modules.Find(CanRun));
        foreach (var module in modules)
            if (module != active && CanRun(module) && Ask(module, static module => module.ShouldActivateModule()))
            {
                Activate(module);
                break;
            }
        if (active.IsAlive())
            Ask(active, static module => { module.Process(); return true; });
    }

    private static bool CanRun(PointerModule module) =>
        module.Live && Ask(module, static module => module.IsModuleSupported());

    private void Activate(PointerModule? module)
    {
        if (module == active)
            return;
        if (active.IsAlive())
            Ask(active, static module => { module.DeactivateModule(); return true; });
        active = module;
        if (module.IsAlive())
            Ask(module, static module => { module.ActivateModule(); return true; });
    }

    /// <summary>Calls a method of a module. An error in the method is logged and counts as false.</summary>
    private static bool Ask(PointerModule module, Func<PointerModule, bool> what) => Safely.Get(module, module, what, otherwise: false);
}
