using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Holds what is selected on the canvases and lets one of its modules turn input into their events. A world has one
/// from the start; another one takes its place while it is switched on. Without a module of its own it uses the usual one.
/// </summary>
public sealed class EventSystem : Component
{
    private readonly List<PointerModule> modules = [];
    private PointerModule? active;
    private WorldObject? selected;
    private bool isSelecting;

    public static EventSystem Current => World.Current.Canvas.Events;

    /// <summary>What takes the pointers at a pixel, counted from the lower left; none where they reach the scene.</summary>
    public static WorldObject? Under(System.Numerics.Vector2 pixel) => World.Current.Canvas.At(pixel)?.WorldObject;

    /// <summary>How many pixels a pointer moves before its press becomes a drag.</summary>
    [field: Stored] public int DragThreshold { get; set; } = 10;

    /// <summary>Arrows and stick move the selection, the accept key uses what is selected.</summary>
    [field: Stored] public bool Navigates { get; set; } = true;

    /// <summary>Selected as soon as a module becomes active.</summary>
    [Living][field: Stored] public WorldObject? FirstSelected { get => field.Alive(); set; }

    /// <summary>Keys go to it. Writing it tells the old object and the new one.</summary>
    [Living]
    public WorldObject? Selected
    {
        get => selected.IsAlive() && !selected.Doomed ? selected : null;
        set
        {
            // Who hears of it must not turn the choice round and round.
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

    /// <summary>No press on the object that has begun becomes a click.</summary>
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

    /// <summary>Modules can be replaced in parts: an error in one is logged and counts as no.</summary>
    private static bool Ask(PointerModule module, Func<PointerModule, bool> what) => Guard.Ask(module, module, what, otherwise: false);
}
