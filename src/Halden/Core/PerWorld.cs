using System;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Halden;

/// <summary>A singleton that isn't static: one object for each world, so that what is single in a game ends with its world.</summary>
public sealed class PerWorld<T> where T : class
{
    private readonly int place = World.TakePlace();

    /// <summary>None before it was set, and without a world.</summary>
    [Living]
    public T? Value
    {
        // Asked thousands of times in a frame, and holds nothing but what was set below.
        get => World.HeldNow(place) is var value && value is not EngineObject { Gone: true } ? Unsafe.As<T?>(value) : null;
        set => World.Current.Hold(place, value);
    }
}

public sealed partial class World
{
    private static int places;
    private object?[] held = [];

    internal static int TakePlace() => Interlocked.Increment(ref places) - 1;

    /// <summary>None without a world, too.</summary>
    internal static object? HeldNow(int place) => current?.held is { } held && place < held.Length ? held[place] : null;

    internal void Hold(int place, object? value)
    {
        if (place >= held.Length)
            Array.Resize(ref held, Math.Max(place + 1, places));
        held[place] = value;
    }
}
