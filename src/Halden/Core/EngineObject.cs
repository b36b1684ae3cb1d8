using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Halden;

/// <summary>
/// Base class of world objects, components and assets. They are compared by identity, and can be used as
/// dictionary keys even after they have been destroyed.
/// </summary>
public abstract class EngineObject
{
    /// <summary>
    /// Whether the object has been destroyed. <see cref="EngineObjects.IsAlive"/> then returns false for it, as for null.
    /// </summary>
    internal bool IsDestroyed;

    /// <summary>
    /// Whether the object will be destroyed at the end of the frame. It can still be read, but searches and callbacks skip it.
    /// </summary>
    internal bool WillBeDestroyed;

    /// <summary>Whether the object is being destroyed right now, so that a callback that destroys it again does nothing.</summary>
    internal bool IsBeingDestroyed;

    private List<IDisposable>? disposables;

    public virtual string Name { get; set; } = "";

    /// <summary>This object if it is a world object, or the object that this component belongs to; null for assets.</summary>
    [Living] internal WorldObject? Host => this as WorldObject ?? (this as Component)?.WorldObject;

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>
    /// Destroys an object or component at the end of the frame, and an asset immediately. If <paramref name="seconds"/> is greater than 0,
    /// waits for that much game time first. Does nothing for null.
    /// </summary>
    public static void Destroy(EngineObject? thing, float seconds = 0)
    {
        if (!thing.IsAlive())
            return;
        if (seconds > 0)
            World.Current.Scheduler.Schedule(new DelayedEnd(thing, seconds));
        else
            thing.MarkForDestruction();
    }

    /// <summary>Destroys an object, component or asset immediately. Does nothing for null.</summary>
    public static void DestroyNow(EngineObject? thing)
    {
        if (thing.IsAlive())
            thing.End();
    }

    /// <summary>
    /// Destroys an asset immediately. Scene objects and components override this: they are only
    /// marked, and destroyed at the end of the frame.
    /// </summary>
    internal virtual void MarkForDestruction() => End();

    internal virtual void End() => Die();

    /// <summary>Marks the object as destroyed, and disposes everything that was passed to <see cref="Bind"/>.</summary>
    internal void Die()
    {
        IsDestroyed = true;
        if (disposables == null)
            return;
        foreach (var disposable in disposables)
            disposable.Dispose();
        disposables = null;
    }

    /// <summary>
    /// Disposes <paramref name="disposable"/> when this object is destroyed, or immediately if that has already happened.
    /// </summary>
    public void Bind(IDisposable disposable)
    {
        if (IsDestroyed)
        {
            disposable.Dispose();
            return;
        }
        disposables ??= [];
        // Removes finished subscriptions. Otherwise a long-lived object that subscribes again and again would keep all of them in memory.
        if (disposables.Count == disposables.Capacity)
            // All kinds of subscriptions have an IsDisposed property, but no common type declares it.
            disposables.RemoveAll(static disposable => disposable.GetType().GetProperty("IsDisposed")?.GetValue(disposable) is true);
        disposables.Add(disposable);
    }

    private sealed class DelayedEnd(EngineObject thing, float seconds) : ScheduledWork(seconds)
    {
        protected internal override bool Run()
        {
            Destroy(thing);
            return true;
        }
    }
}

/// <summary>
/// Marks a property or field that is null once the object in it has been destroyed. So <c>?.</c>,
/// <c>??</c> and <c>== null</c> can be used on it.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class LivingAttribute : Attribute;

public static class EngineObjects
{
    /// <summary>
    /// Returns whether a reference isn't null and its object hasn't been destroyed. Use this instead of <c>?.</c>,
    /// <c>??</c> and <c>== null</c>, which don't notice destruction.
    /// </summary>
    public static bool IsAlive([NotNullWhen(true)] this object? reference) =>
        reference is EngineObject thing ? !thing.IsDestroyed : reference != null;

    /// <summary>Returns whether a reference leads to an object that exists and won't be destroyed at the end of this frame.</summary>
    public static bool IsStaying([NotNullWhen(true)] this EngineObject? thing) => thing is { IsDestroyed: false, WillBeDestroyed: false };

    /// <summary>Returns the object, or null if it has been destroyed. Example: <c>label.Alive()?.Text = name</c>.</summary>
    public static T? Alive<T>(this T? reference) where T : class => reference.IsAlive() ? reference : null;
}
