using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Halden;

/// <summary>Base of world objects, components and assets: compared by identity, usable as a key also after its end.</summary>
public abstract class EngineObject
{
    /// <summary>Ended for good; every kept reference to it counts as none.</summary>
    internal bool Gone;

    /// <summary>Marked for the end of the frame: readable, but no look-up or callback meets it any more.</summary>
    internal bool Doomed;

    /// <summary>Is ending now: whoever hears of it and asks for the same has nothing left to do.</summary>
    internal bool Ending;

    private List<IDisposable>? bonds;

    public virtual string Name { get; set; } = "";

    /// <summary>The object itself or the one that the component hangs on; none for assets.</summary>
    [Living] internal WorldObject? Host => this as WorldObject ?? (this as Component)?.WorldObject;

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>Ends an object or a component at the end of the frame, or after some scaled seconds. Ending none does nothing.</summary>
    public static void Destroy(EngineObject? thing, float seconds = 0)
    {
        if (!thing.IsAlive())
            return;
        if (seconds > 0)
            World.Current.Agenda.Ask(new DelayedEnd(thing, seconds));
        else
            thing.Doom();
    }

    /// <summary>Ends an object or a component inside this call.</summary>
    public static void DestroyNow(EngineObject? thing)
    {
        if (thing.IsAlive())
            thing.End();
    }

    /// <summary>Marks the thing for the end of the frame; what holds resources only, like an asset, ends at once.</summary>
    internal virtual void Doom() => End();

    internal virtual void End() => Die();

    /// <summary>From here on it counts as none, and what was bound to its life ends.</summary>
    internal void Die()
    {
        Gone = true;
        if (bonds == null)
            return;
        foreach (var bond in bonds)
            bond.Dispose();
        bonds = null;
    }

    /// <summary>Disposes something together with this object.</summary>
    public void Bind(IDisposable bond)
    {
        if (Gone)
        {
            bond.Dispose();
            return;
        }
        bonds ??= [];
        // Somebody who lives long and waits for one thing after the other must not keep them all.
        if (bonds.Count == bonds.Capacity)
            // Subscriptions tell under this name that they are over, but share no type that does.
            bonds.RemoveAll(static bond => bond.GetType().GetProperty("IsDisposed")?.GetValue(bond) is true);
        bonds.Add(bond);
    }

    private sealed class DelayedEnd(EngineObject thing, float seconds) : DueWork(seconds)
    {
        protected internal override bool Run()
        {
            Destroy(thing);
            return true;
        }
    }
}

/// <summary>
/// This property or field never points at a destroyed object, but at none instead: <c>?.</c>, <c>??</c> and
/// <c>== null</c> are right on it.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class LivingAttribute : Attribute;

public static class EngineObjects
{
    /// <summary>The one test of a reference: <c>?.</c>, <c>??</c> and <c>== null</c> do not see a destroyed object.</summary>
    public static bool IsAlive([NotNullWhen(true)] this object? reference) =>
        reference is EngineObject thing ? !thing.Gone : reference != null;

    /// <summary>It lives, and doesn't end with this frame.</summary>
    public static bool IsStaying([NotNullWhen(true)] this EngineObject? thing) => thing is { Gone: false, Doomed: false };

    /// <summary>None for a destroyed object, so that one can go on with it: <c>label.Alive()?.Text = name</c>.</summary>
    public static T? Alive<T>(this T? reference) where T : class => reference.IsAlive() ? reference : null;
}
