using System;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Halden;

/// <summary>A singleton that isn't static: it holds one object for each world, and lets go of it with the world.</summary>
public sealed class PerWorld<T> where T : class
{
    private readonly int place = World.TakePlace();

    /// <summary>The current world's object. Null until it has been set, and while there is no world.</summary>
    [Living]
    public T? Value
    {
        // Read thousands of times per frame, hence the unchecked cast. It is safe, since only the setter below writes to this place.
        get => World.HeldNow(place) is var value && value is not EngineObject { IsDestroyed: true } ? Unsafe.As<T?>(value) : null;
        set => World.Current.Hold(place, value);
    }
}

public sealed partial class World
{
    private static int places;
    private object?[] held = [];

    internal static int TakePlace() => Interlocked.Increment(ref places) - 1;

    /// <summary>Returns what the current world holds at a place, or null if there is no world.</summary>
    internal static object? HeldNow(int place) => current?.held is { } held && place < held.Length ? held[place] : null;

    internal void Hold(int place, object? value)
    {
        if (place >= held.Length)
            Array.Resize(ref held, Math.Max(place + 1, places));
        held[place] = value;
    }
}
