using System;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Halden;

/// <summary>
/// Holds a separate object for each world, unlike a static field, which all worlds would share.
/// The object is released together with its world.
/// </summary>
public sealed class PerWorld<T> where T : class
{
    private readonly int slot = World.ReserveSlot();

    /// <summary>The current world's object. Null until it has been set, after it has been destroyed, and while there is no world.</summary>
    [Living]
    public T? Value
    {
        // This getter is called thousands of times per frame, so Unsafe.As skips the type check. That is safe,
        // because only the setter below writes to the slot.
        get => World.GetFromSlot(slot) is var value && value is not EngineObject { IsDestroyed: true } ? Unsafe.As<T?>(value) : null;
        set => World.Current.PutInSlot(slot, value);
    }
}

public sealed partial class World
{
    private static int slotCount;
    private object?[] slots = [];

    internal static int ReserveSlot() => Interlocked.Increment(ref slotCount) - 1;

    /// <summary>Returns the content of a slot in the current world; null if the slot is empty or there is no world.</summary>
    internal static object? GetFromSlot(int place) => current?.slots is { } held && place < held.Length ? held[place] : null;

    internal void PutInSlot(int place, object? value)
    {
        if (place >= slots.Length)
            Array.Resize(ref slots, Math.Max(place + 1, slotCount));
        slots[place] = value;
    }
}
