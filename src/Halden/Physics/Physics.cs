using System;
using System.Collections.Generic;
using System.Numerics;

namespace Halden;

/// <summary>Ray casts, replacements and settings for the physics of the current world.</summary>
public static class Physics
{
    /// <summary>
    /// Gravity, in units per second squared. Can be read before there is a world, since settings take their defaults from it.
    /// </summary>
    public static Vector3 Gravity => new(0, -9.81f, 0);

    /// <summary>
    /// Whether rays also hit triggers. If not, objects that have only a trigger can't be clicked, since clicks are found with rays.
    /// </summary>
    public static bool RaysMeetTriggers
    {
        get => World.Current.Physics.RaysMeetTriggers;
        set => World.Current.Physics.RaysMeetTriggers = value;
    }

    /// <summary>
    /// Finds the nearest 3D collider or character mover on a ray. Ignores colliders in which the ray starts. Also ignores layer 2 if the mask is
    /// null or contains all layers.
    /// </summary>
    public static bool Cast(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity, Layers? mask = null) =>
        World.Current.Physics.Cast(new Ray(origin, direction), length, mask ?? Layers.All, out hit);

    public static bool Cast(Ray ray, out RayHit hit, float length = float.PositiveInfinity, Layers? mask = null) =>
        World.Current.Physics.Cast(ray, length, mask ?? Layers.All, out hit);

    /// <summary>Returns a new list of all 3D colliders on a ray, each only once, the nearest first.</summary>
    public static List<RayHit> CastAll(Vector3 origin, Vector3 direction, float length = float.PositiveInfinity, Layers? mask = null) =>
        World.Current.Physics.CastAll(new Ray(origin, direction), length, mask ?? Layers.All);

    /// <summary>Finds the nearest 3D collider on the line from one point to another.</summary>
    public static bool CastLine(Vector3 from, Vector3 to, out RayHit hit, Layers? mask = null) =>
        Cast(from, to - from, out hit, Vector3.Distance(from, to), mask);

    /// <summary>Sets whether the solid colliders of two layers pass through each other. Triggers report contacts in either case.</summary>
    public static void IgnoreLayers(int a, int b, bool ignore = true) => World.Current.Physics.IgnoreLayers(a, b, ignore);

    public static bool LayersIgnored(int a, int b) => World.Current.Physics.LayersIgnored(a, b);

    /// <summary>
    /// Replaces an object with another one that stands for the same person or thing, for example when somebody draws a sword. The new object takes
    /// over the contacts of the old one, in 3D and 2D. Even if it is larger, everything that it touches now counts as touched before, see
    /// <see cref="Contact.IsTakenOver"/> and <see cref="Contact.TakesOver"/>. The scripts on the touched objects are notified of the new object
    /// first, and then that the old one has vanished. If the old object had just reached something whose scripts haven't been notified yet, the
    /// new one reaches it in the usual way.
    /// </summary>
    /// <param name="exchange">Destroys the old object, and returns the new one; null if there is none.</param>
    public static void Replace(WorldObject old, Func<WorldObject?> exchange) => World.Current.Physics.Contacts.Replace(old, exchange);
}

/// <summary>Where a ray has hit a collider.</summary>
public readonly record struct RayHit(ColliderBase Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    /// <summary>The transform of the body that carries the collider. A collider without a body uses its own transform.</summary>
    public Transform Transform => Collider.Carrier is { } body ? body.Transform : Collider.Transform;
}
